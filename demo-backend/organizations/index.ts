import { coffee } from './coffee.ts';
import { grill } from './grill.ts';
import type { DemoOrganization } from './organization.ts';

export const organizations: DemoOrganization[] = [coffee, grill];
