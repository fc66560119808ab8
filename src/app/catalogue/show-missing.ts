import { isStillnessWanted } from '../core/platform/is-stillness-wanted';

/** Brings to the customer what he still has to choose in a sheet before he can go on. */
export function showMissing(sheet: HTMLElement): void {
  sheet.classList.add('tried');
  const behavior = isStillnessWanted() ? 'instant' : 'smooth';
  sheet.querySelector('.missing')?.scrollIntoView({ block: 'center', behavior });
}
