/*
 * Gives the app what it needs to start: style, texts and settings of the organization, and then
 * its menus. Most of it is passed on as configured, while café details and a few settings are
 * worked out for each call.
 */
import type { Operations } from '../operation.ts';
import { briefSalePoint } from '../organizations/sale-point.ts';
import { followsOrders } from './active-orders.ts';

/**
 * Fields written after a spread win over configured ones, so the order matters.
 */
export const startOperations = {
  'app-start': ({ organization, world }) => ({
    style: organization.style,
    app_variables: organization.texts,
    app_settings: {
      ...organization.appSettings,
      ...(world.majorAppVersion === null ? {} : { major_app_version: world.majorAppVersion }),
    },
    shop_settings: {
      ...organization.shopSettings,
      is_active_order_enabled: followsOrders({ organization, world }),
      sale_points: organization.venues.map((venue) => briefSalePoint(venue, world.now())),
    },
    signup_settings: organization.signupSettings,
    integration_settings: { tavik_project_key: 'demo', rocket_retail_enabled: false, vkid_enabled: false },
  }),

  'main-menu': ({ organization, session, body }) => {
    // With no city chosen, entries tied to a city are hidden. The `city` field only serves this
    // filter and is taken out of the answer.
    const chosen = body.optionalText('city_id');
    return {
      // Guests have no messages to read, and some entries make sense in one city only.
      side_menu: organization.sideMenu
        .filter(({ action, city }) => (session.buyer || action !== 'messages') && (!city || city === chosen))
        .map(({ city: _, ...entry }) => entry),
      bottom_menu: organization.bottomMenu,
    };
  },
} satisfies Operations;
