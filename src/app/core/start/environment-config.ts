/** The backend's hosts: behind its proxy, and the hosts that take operations without it. */
export const BackendHosts = {
  production: 'app.brolt.example',
  staging: 'stage.brolt.example',
  productionDirect: 'direct.brolt.example',
  stagingDirect: 'direct-stage.brolt.example',
} as const;

export const proxyPath = '/api/public/v1/proxy';

/** Where the backend is, unless the host page or a trusted address says otherwise. */
export const EnvironmentConfig = {
  p: 'https',
  h: BackendHosts.production + proxyPath,
  port: null as number | null,
  defp: 'https',
  defh: BackendHosts.production + proxyPath,
  defport: null as number | null,
} as const;
