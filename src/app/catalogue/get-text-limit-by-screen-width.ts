import { toPlainText } from '../core/texts/plain-text.pipe';
import { cutText } from '../state/library/cut-text.pipe';

/** A name as far as tiles have room for it. What is cut loses its markup, which might be cut in two. */
export function getTextLimitByScreenWidth(name: string, screenWidth: number): string {
  const limit = screenWidth >= 414 ? 45 : screenWidth >= 360 ? 35 : 32;
  const words = toPlainText(name);
  return words.length > limit ? cutText(words, limit) : name;
}
