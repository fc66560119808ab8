import JsBarcode from 'jsbarcode';
import encodeQR from 'qr';
import { CodeType } from './order-code';

const picture = (svg: string): string => `<img alt="" src="data:image/svg+xml,${encodeURIComponent(svg)}">`;

/** Vectors stay sharp on every screen. The light edge around the code is part of it: scanners need it. */
function qrPicture(code: string): string {
  return picture(encodeQR(code, 'svg', { ecc: 'high', border: 4 }));
}

const digits = (code: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 351 162"><text x="50%" y="55%" text-anchor="middle" font-family="monospace" font-size="36">${code.replace(/\W/g, '')}</text></svg>`;

function ean13Picture(code: string): string {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  let isValid = false;
  JsBarcode(svg, code, {
    format: 'EAN13',
    width: 3,
    fontSize: 24,
    height: 120,
    margin: 33,
    marginTop: 12,
    marginBottom: 6,
    valid: (valid) => (isValid = valid),
  });
  // A bar code with a wrong length or check digit can't be scanned, so its figures are shown to be typed.
  if (!isValid) return picture(digits(code));
  const [width, height] = ['width', 'height'].map((side) => parseFloat(svg.getAttribute(side) ?? ''));
  svg.setAttribute('viewBox', `0 0 ${width} ${height}`);
  return picture(new XMLSerializer().serializeToString(svg));
}

export function drawCode(type: number, code: string): string {
  if (type === CodeType.QR) return qrPicture(code);
  return type === CodeType.EAN13 ? ean13Picture(code) : '';
}
