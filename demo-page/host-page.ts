import { brandLogo } from '../demo-backend/organizations/brand.ts';
import type { DemoOrganization } from '../demo-backend/organizations/organization.ts';
import { paths } from '../demo-backend/paths.ts';
import type { AppWindow } from '../src/app/core/start/app-window.ts';
import type { World } from '../demo-backend/world.ts';
import { phoneBook } from './phone-book.ts';

interface AppPath {
  organization: DemoOrganization;
  path: string;
  /** Whether the organisation shares its app with the other regions of its brand. */
  hasRegions: boolean;
}

/**
 * One server shows every demo brand: each is an app of its own in a folder named after its organisation,
 * as if it had been deployed there. The first brand also answers at the root. As each folder keeps its own data,
 * the page of all cards has two more of them, for a guest and a member beside each other.
 */
export function appPath(world: World, pathname: string): AppPath {
  const [, folder, id, path] = /^\/(app|guest|member)\/([\w-]+)(\/.*)$/.exec(pathname) ?? [];
  const organization = world.organizations.get(id);
  return organization
    ? { organization, path, hasRegions: folder === 'app' }
    : { organization: [...world.organizations.values()][0], path: pathname, hasRegions: true };
}

/** What a deployment's own environment script would set, for this brand and under the name the page was asked at. */
export function environmentScript(
  world: World,
  { organization, hasRegions }: Omit<AppPath, 'path'>,
  origin: string,
): string {
  const regions = hasRegions
    ? [...world.organizations.values()].filter(({ app }) => app === organization.app)
    : [organization];
  const settings: Partial<AppWindow> = {
    API_URL: origin + paths.proxy,
    DEFAULT_API_URL: origin + paths.proxy,
    LIVERELOAD: true,
    TAVIK_API_URL: origin + paths.events,
    IMAGE_PROXY_URL: origin + paths.images,
    BRAND_FILES_URL: origin + paths.brandFiles,
    // What follows is for the page itself, and never reaches the server.
    TAXI_URL: `${origin}/demo/taxi/#`,
    TABLE_BOOKING_URL: `${origin}${paths.partner}`,
    TEST_TABLE_CODE: 'T7',
    VK_ID_CLIENT_ID: '1',
    ORGANIZATION_ID: organization.id,
    ORGANIZATIONS: JSON.stringify(
      regions.map(({ id, region, countryCode }) => ({ id, name: region, countryCode })),
    ),
  };
  const ecom = {
    widgetUrl: origin + paths.widgets,
    leadUrl: `${origin}/api/`,
    youtubeApiUrl: `${origin}${paths.film}player.js`,
    youtubeEmbedUrl: `${origin}${paths.film}#youtube/`,
    vimeoEmbedUrl: `${origin}${paths.film}#vimeo/`,
  };
  return `Object.assign(window, ${JSON.stringify(settings, null, 2)});
window.ecom = { ...window.ecom, ...${JSON.stringify(ecom, null, 2)} };
// The demo page around the app says which phone it plays.
window.DEMO_DEVICE = {
  answers: ${JSON.stringify({ 'Contacts.getContacts': { contacts: phoneBook } })},
  ...JSON.parse(window.frameElement?.dataset.device ?? '{}'),
};
// Only the mini-app host has to be there before the app starts.
const isMiniApp = !!window.frameElement?.dataset.miniApp;
document.write(\`<script src="/demo/outside.js" \${isMiniApp ? 'defer' : 'async'}></\` + 'script>');
// The first screen seldom has a map, so this one leaves the connection to the app's own scripts.
addEventListener('DOMContentLoaded', () => {
  document.head.append(Object.assign(document.createElement('script'), { src: '/demo/maps/script.js' }));
});
`;
}

/** The host page as this brand's deployment would have it: in its colours from the first moment. */
export function hostPage(page: string, { brand }: DemoOrganization): string {
  return page
    .replace(/(--splash-color: )[^;"]+/, `$1${brand.accent}`)
    .replace(/(--splash-text: )[^;"]+/, `$1${brand.onAccent}`)
    .replace(/(<meta name="theme-color" content=")[^"]+/, `$1${brand.accent}`)
    .replace(/(<title>)[^<]*/, `$1${brand.name}`);
}

export function logoAddress({ brand }: DemoOrganization): string {
  return brandLogo(brand, brand.onAccent);
}
