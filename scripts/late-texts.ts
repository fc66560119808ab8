import { readFileSync } from 'node:fs';
import { join } from 'node:path';

interface Import {
  path: string;
  isLazy: boolean;
}

const root = join(import.meta.dirname, '..');
const dictionary = 'src/app/core/texts/built-in-dictionary.ts';

/**
 * Most built-in texts come with the screens that follow the first one. Finds whatever could ask for such a text before:
 * by its whole key, or by the beginning of one that is put together.
 */
export function findLateTexts(imports: ReadonlyMap<string, Import[]>): string[] {
  const read = (file: string) => readFileSync(join(root, file), 'utf8');
  const keys = [...read(dictionary).matchAll(/^ {2}'?([\w.]+)'?:/gm)].map(([, key]) => key);
  const lateTexts = new Set(keys.flatMap((key) => [key, ...beginningsOf(key)]));

  const reach = (start: string, isTaken: (next: Import) => boolean): Set<string> => {
    const files = new Set([start]);
    // What is added on the way is visited, too.
    for (const file of files)
      for (const next of imports.get(file) ?? []) if (isTaken(next)) files.add(next.path);
    return files;
  };
  const bringsTexts = (file: string) => reach(file, ({ isLazy }) => !isLazy).has(dictionary);
  const early = reach('src/main.ts', ({ path, isLazy }) => !isLazy || !bringsTexts(path));
  if (early.has(dictionary)) return [`The first script would hold all of ${dictionary}.`];

  return [...early].flatMap((file) => {
    const code = read(file);
    const templates = [...code.matchAll(/templateUrl: '(.+?)'/g)].map(([, path]) =>
      read(join(file, '..', path)),
    );
    const words = [code, ...templates].flatMap((text) => [...text.matchAll(/['"`]([\w.]+)(?=['"`$])/g)]);
    return [...new Set(words.map(([, word]) => word))]
      .filter((word) => lateTexts.has(word))
      .map(
        (word) =>
          `${file}\n    asks for the text ${word}\n    It may be needed before it comes: keep it in first-texts.ts.`,
      );
  });
}

function beginningsOf(key: string): string[] {
  return [...key.matchAll(/\./g)].map(({ index }) => key.slice(0, index + 1));
}
