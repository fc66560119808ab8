import { bakery } from './bakery.ts';
import { clientOrganizations } from './clients.ts';
import { coffee } from './coffee.ts';
import { foodCourt } from './food-court.ts';
import { grill } from './grill.ts';
import type { DemoOrganization } from './organization.ts';
import { pizza } from './pizza.ts';
import { warehouse } from './warehouse.ts';

/** The first one is where a visitor starts. */
export const organizations: DemoOrganization[] = [
  coffee,
  bakery,
  grill,
  pizza,
  foodCourt,
  ...clientOrganizations,
  ...warehouse,
];
