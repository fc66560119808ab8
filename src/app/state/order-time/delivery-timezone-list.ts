/** The zones of sale points. The index is the zone's offset in whole hours east of UTC. */
export const DeliveryTimezoneList: readonly string[] = [
  '(GMT) Лондон',
  '(GMT+01:00) Центральная Европа',
  '(GMT+02:00) Калининград',
  '(GMT+03:00) Москва',
  '(GMT+04:00) Самара',
  '(GMT+05:00) Екатеринбург',
  '(GMT+06:00) Омск',
  '(GMT+07:00) Красноярск',
  '(GMT+08:00) Иркутск',
  '(GMT+09:00) Якутск',
  '(GMT+10:00) Владивосток',
  '(GMT+11:00) Магадан',
  '(GMT+12:00) Петропавловск-Камчатский',
];
