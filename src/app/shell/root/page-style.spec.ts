/*
 * Pins the style text for one small brand, from the raw settings through readStyle to the
 * variables and the final rules.
 */
import { readStyle } from '../../core/style/style-settings';
import { pageStyle, pageVariables } from './page-style';

/**
 * What is expected below but not set here, such as the 800px or the white element text, comes out
 * of readStyle. The icon size is a text here and must be a number by the time pageVariables adds
 * to it: 24 gives 26px and 22px.
 */
const style = readStyle({
  elementBackgroundColor: 'rgb(10,20,30)',
  elementTextColor: '',
  navBackgroundColor: '#fff',
  bottomMenu: { icon_size: '24' },
  customCss: 'ion-card { color: red }',
});

it('writes the brand as page variables and leaves out what the brand does not say', () => {
  expect(pageVariables(style)).toEqual({
    '--app-max-width': '800px',
    '--app-nav-background-color': '#fff',
    '--app-next-button-color': '#fff',
    '--app-bottommenu-icon-size': '26px',
    '--app-bottommenu-icon-size-font': '22px',
    '--app-element-background-color': '#0a141e',
    '--app-element-tapped-background-color': '#25292f',
    '--app-opacited-element-background-color': '#0a141e31',
    '--app-element-text-color': '#fff',
  });
});

it("puts the organisation's own rules last, where they win", () => {
  expect(pageStyle(style)).toMatch(/^app-root \{ .* \} ion-card \{ color: red \}$/);
});
