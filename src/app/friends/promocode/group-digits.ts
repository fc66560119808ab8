/** Codes are printed in groups, "123-456-789", and mostly typed without them. */
export const groupDigits = (code: string): string => code.replace(/(\d{3})(\d{3})(\d{3})/, '$1-$2-$3');
