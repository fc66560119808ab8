const UNKNOWN = ['промокод не найден', 'истёк срок действия промокода'];
const USED = 'вы уже использовали этот промокод';

const isAbout = (message: string, phrases: readonly string[]) =>
  phrases.some((phrase) => message.toLowerCase().includes(phrase));

/** The backend's words for a promo code that it does not take. */
export const isPromocodeError = (message: string) => isAbout(message, [...UNKNOWN, USED]);

/** Said at the promo code's field, and nowhere else. */
export const isSaidAtPromocode = (message: string) => isAbout(message, UNKNOWN);
