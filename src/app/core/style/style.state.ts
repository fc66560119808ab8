import { action, on, state } from '../store/define-state';
import { StyleSettings } from './style-settings';

export const SetStyle = action<{ style: Partial<StyleSettings> | null | undefined }>('[Style] Set style');

export const StyleState = state<StyleSettings>(
  'StyleState',
  {
    appMaxWidth: 800,
    style: {},
    bottomMenu: {},
    elementBackgroundColor: '#000',
    elementTextColor: '#fff',
    pageBgColor: '#f3f3f3',
    blockBgColor: '#e3e7e7',
    mainColor: '#000',
    blackColor: '#000',
    whiteColor: '#fff',
    sideMenuLogoImage: '',
    customCss: '',
    sideMenuShowDivider: false,
    sideMenuShowDevelopedBy: false,
    contentImageRateArticle: 1,
    contentImageRateProduct: 1,
    blockBalanceHorizontalMargin: 0,
    blockBalanceVerticalMargin: 0,
  },
  [on(SetStyle, (record, { style }) => ({ ...record, ...style }))],
);
