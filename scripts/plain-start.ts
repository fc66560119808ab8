import { parse } from 'acorn';
import { analyze } from 'eslint-scope';
import { globSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/**
 * Browsers keep the compiled code of plain scripts from one day to the next, but compile modules anew at each start,
 * which on a slow phone is a fifth of it. So the start's module becomes a plain script, which leaves its parts on the
 * page for the screens that come later.
 */
export function makeStartPlain(folder: string): void {
  const [name] = globSync('main-*.js', { cwd: folder });
  const edit = (file: string, change: (text: string) => string) => {
    const path = join(folder, file);
    writeFileSync(path, change(readFileSync(path, 'utf8')));
  };
  edit(name, (module) => {
    const { code, parts } = splitParts(module);
    const listed = [...parts].map(([part, variable]) => `${part}:${variable}`).join();
    // The mark has browsers that know it compile all at once beside the main thread, instead of function by function
    // when the first screen wants to be drawn, and keep all of it.
    return `//# allFunctionsCalledOnLoad\n(function(){"use strict";${code};self.startParts={${listed}}})()`;
  });
  for (const chunk of globSync('chunk-*.js', { cwd: folder })) edit(chunk, (code) => takeParts(code, name));
  edit('index.html', (page) => {
    const module = `<script src="${name}" type="module"></script>`;
    if (!page.includes(module)) throw new Error(`index.html has lost its ${module}.`);
    return page.replace(module, `<script src="${name}" defer></script>`);
  });
}

/** Lets a later module find on the page what it has imported from the start's. */
export function takeParts(module: string, start: string): string {
  const code = module.replaceAll(
    /import(?:\{([^}]*)\}from)?"\.\/([^"]+)";/g,
    (statement, names: string | undefined, file) => {
      if (file !== start) return statement;
      return names ? `const{${names.replaceAll(' as ', ':')}}=self.startParts;` : '';
    },
  );
  if (code.includes(start)) throw new Error(`A later module needs ${start} in another way than by names.`);
  return code;
}

/** Takes the exports off a module: what is left, and the variable behind each exported name. */
export function splitParts(module: string): { code: string; parts: Map<string, string> } {
  const program = parse(module, { ecmaVersion: 2024, sourceType: 'module', ranges: true });
  const parts = new Map<string, string>();
  let code = module;
  for (const statement of program.body.toReversed()) {
    if (!/^(Im|Ex)port/.test(statement.type)) continue;
    if (statement.type !== 'ExportNamedDeclaration' || statement.declaration || statement.source)
      throw new Error(`No plain script can have this: ${module.slice(statement.start, statement.end)}`);
    code = code.slice(0, statement.start) + code.slice(statement.end);
    for (const { local, exported } of statement.specifiers)
      if (local.type === 'Identifier' && exported.type === 'Identifier') parts.set(exported.name, local.name);
  }
  // Both packages describe the same tree, each in types of its own.
  const tree = program as Parameters<typeof analyze>[0];
  const [scope] = analyze(tree, { ecmaVersion: 2024, sourceType: 'module' }).globalScope!.childScopes;
  // Modules share variables, but here the screens get what is in them once the start's code has run.
  const changes = [...parts.values()].flatMap((name) =>
    (scope.set.get(name)?.references ?? []).filter(
      (use) => use.isWrite() && use.from.variableScope !== scope,
    ),
  );
  if (changes.length) {
    // Names are short by now: the code around them tells where they come from.
    const places = changes.map(({ identifier: { range } }) =>
      module.slice(Math.max(0, range![0] - 80), range![1] + 80),
    );
    throw new Error(`Later screens would not see these changes of exported variables:\n${places.join('\n')}`);
  }
  return { code, parts };
}
