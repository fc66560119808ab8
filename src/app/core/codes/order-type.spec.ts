/*
 * Runs five codes through OrderType, among them 60, which is in no table and so has no name but
 * still asks for an address.
 */
import { OrderType } from './order-type';

it.each([
  { code: 10, value: 'delivery', needSalePoint: false, needAddress: true },
  { code: 20, value: 'takeaway', needSalePoint: true, needAddress: true },
  { code: 40, value: 'booking', needSalePoint: true, needAddress: true },
  { code: 50, value: 'in_institution', needSalePoint: false, needAddress: false },
  { code: 60, value: undefined, needSalePoint: false, needAddress: true },
])('knows what order type $code asks for', ({ code, value, needSalePoint, needAddress }) => {
  const type = new OrderType(code);
  expect([type.value, type.needSalePoint, type.needAddress]).toEqual([value, needSalePoint, needAddress]);
  // For 60 both sides are undefined, so the way back from name to code is checked for the known
  // types alone.
  expect(value && OrderType.getCodeByValue(value)).toBe(value && code);
});
