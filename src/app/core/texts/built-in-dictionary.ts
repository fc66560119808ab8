/** The app's own texts by their dotted keys, for everything that the server does not word itself. */
export const BuiltInDictionary: Readonly<Record<string, string>> = {};
