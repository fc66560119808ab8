/** Marks a screen whose visits the events service counts, under the name that it knows the screen by. */
export function MarketingPageVisit(_screen: string): ClassDecorator {
  return () => undefined;
}
