const backendHost = 'app.brolt.example';

/** Where the backend is, unless the host page or a trusted address says otherwise. */
export const EnvironmentConfig = {
  production: true,
  p: 'https',
  h: `${backendHost}/api/public/v1/proxy`,
  port: null as number | null,
  defp: 'https',
  defh: `${backendHost}/api/public/v1/proxy`,
  defport: null as number | null,
  devCaptchaKey: null as string | null,
} as const;
