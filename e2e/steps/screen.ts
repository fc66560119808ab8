import type { Page } from '@playwright/test';

/** The page that the customer is on: neither those below it nor the one that is still leaving. */
export const screen = (page: Page) => page.locator('ion-router-outlet > :not([inert])');
