/*
 * Compares the pipe's whole output as a string, so the links, the escaping of the text around them
 * and the line breaks are checked together.
 */
import { LinkyTextExtPipe } from './linky-text-ext.pipe';

describe('LinkyTextExtPipe', () => {
  const link = (address: string, name = address) => `<a href="${address}">${name}</a>`;

  it.each([
    ['Скидки: https://a.example/x?y=1.', `Скидки: ${link('https://a.example/x?y=1')}.`],
    [
      '(см. www.a.example, и FTP://b.example)',
      `(см. ${link('http://www.a.example', 'www.a.example')}, и ${link('FTP://b.example')})`,
    ],
    [
      'ann@a.example; mailto:bob@a.example',
      `${link('mailto:ann@a.example', 'ann@a.example')}; ${link('mailto:bob@a.example', 'bob@a.example')}`,
    ],
    ['«https://a.example/?a=1&b=2”', `«${link('https://a.example/?a=1&amp;b=2')}”`],
    ['https:// и www. и @дом', 'https:// и www. и @дом'],
    ['раз\r\nдва', 'раз<br>два'],
    ['<img src=x onerror="alert(1)">', '&lt;img src=x onerror=&quot;alert(1)&quot;&gt;'],
    ['http://a"onclick="b', link('http://a&quot;onclick=&quot;b')],
    ['javascript:alert(1)', 'javascript:alert(1)'],
    ['', ''],
  ])('shows "%s" with its links', (text, markup) => {
    expect(new LinkyTextExtPipe().transform(text)).toBe(markup);
  });
});
