import { bakery } from './bakery.ts';
import { clientOrganizations } from './clients.ts';
import { coffee } from './coffee.ts';
import { foodCourt } from './food-court.ts';
import { grill } from './grill.ts';
import type { DemoOrganization } from './organization.ts';
import { pizza } from './pizza.ts';
import { warehouse } from './warehouse.ts';

/** Brands that between them show every side of the app. The first one is where a visitor starts. */
export const mainOrganizations: DemoOrganization[] = [coffee, bakery, grill, pizza, foodCourt];

export const organizations: DemoOrganization[] = [...mainOrganizations, ...clientOrganizations, ...warehouse];
