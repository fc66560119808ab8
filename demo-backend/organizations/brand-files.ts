import type { DemoOrganization } from './organization.ts';
import { type Brand, brandLogo, brandPicture } from './brand.ts';

const invitation = { title: 'Войдите и копите бонусы', text: 'Первые 100 — за знакомство' };

/**
 * The files that a client's cards name at fixed addresses: `<client>/<role>-<width>x<height>.svg`, where the
 * role is "logo", "auth" (invites a guest to log in) or "main" (lies behind the balances).
 */
export function brandFile(path: string, organizations: Iterable<DemoOrganization>): string | null {
  const found = /^(\w+)\/(logo|auth|main)-(\d{1,4})x(\d{1,4})\.svg$/.exec(path);
  if (!found) return null;
  const [, client, role, width, height] = found;
  let brand: Brand | undefined;
  for (const entry of organizations) if (entry.client === client) brand = entry.brand;
  if (!brand) return null;
  const size: [number, number] = [Number(width), Number(height)];
  if (role === 'logo') return brandLogo(brand, brand.text, size);
  return role === 'auth'
    ? brandPicture(brand, 'banner', size, invitation)
    : brandPicture(brand, 'pattern', size);
}
