import type { Operations } from '../operation.ts';

export const startOperations: Operations = {
  'app-start': ({ organization, world }) => ({
    style: organization.style,
    app_variables: organization.texts,
    app_settings: {
      ...organization.appSettings,
      ...(world.majorAppVersion === null ? {} : { major_app_version: world.majorAppVersion }),
    },
    shop_settings: organization.shopSettings,
    signup_settings: {
      delay_type: 'today',
      is_address_required: true,
      service_list: 'Столик у окна\nДегустация\nДетский мастер-класс',
      time_from: '10:00',
      time_till: '21:00',
      time_step: 30,
    },
    integration_settings: { tavik_project_key: 'demo', rocket_retail_enabled: false, vkid_enabled: false },
  }),

  'main-menu': ({ organization, session }) => ({
    // Guests have no profile to leave and no messages to read.
    side_menu: organization.sideMenu.filter((entry) => session.buyer || entry.action !== 'messages'),
    bottom_menu: organization.bottomMenu,
  }),
};
