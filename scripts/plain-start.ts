import { parse } from 'acorn';
import { analyze } from 'eslint-scope';
import { createHash } from 'node:crypto';
import { globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { minifySync } from 'rolldown/utils';

/** Texts under the names of their files. */
type Files = ReadonlyMap<string, string>;

/**
 * Browsers keep the compiled code of plain scripts from one day to the next, but compile modules anew at each start,
 * which on a slow phone is more than a quarter of it. So the start's module becomes a plain script. It leaves on the page what it
 * exports, and the modules of later screens take it from there:
 *
 *     main.js      let a=1;export{a as b};           ->  (function(){"use strict";let a=1;self.startParts={b:a};})()
 *     chunk.js     import{b as c}from"./main.js";    ->  const{b:c}=self.startParts;
 *     index.html   <script src="main.js" type="module">  ->  <script src="main.js" defer>
 *
 * Where the start holds what only a module can, it stays one: that works as well, only slower.
 */
export function makeStartPlain(folder: string): void {
  const scripts = globSync('{main,chunk}*.js', { cwd: folder });
  const files = new Map(
    ['index.html', ...scripts].map((name) => [name, readFileSync(join(folder, name), 'utf8')]),
  );
  const changed = withPlainStart(files);
  if (changed === files) return;
  for (const name of files.keys()) rmSync(join(folder, name));
  for (const [name, text] of changed) writeFileSync(join(folder, name), text);
}

export function withPlainStart(files: Files): Files {
  const odd = [...files.keys()].find((name) => name !== 'index.html' && !/^\w+-[\w-]{8}\.js$/.test(name));
  if (odd) throw new Error(`${odd} should have a hash of 8 signs in its name: phones keep scripts by it.`);
  try {
    const [, start] = /<script src="([^"]+)" type="module">/.exec(files.get('index.html')!) ?? [];
    if (!start) throw new Error('index.html loads it in another way than before.');
    return nameAnew(
      new Map(
        [...files].map(([name, text]) => {
          if (name === 'index.html')
            return [name, text.replace(`"${start}" type="module"`, `"${start}" defer`)];
          return [name, name === start ? toPlainScript(text) : takeParts(text, start)];
        }),
      ),
    );
  } catch (error) {
    console.warn(`The start stays a module, which phones compile anew each day.\n${String(error)}`);
    return files;
  }
}

function toPlainScript(module: string): string {
  const [statement, names] = /export\{([^}]*)\};\s*$/.exec(module) ?? ['', ''];
  const parts = names.split(',').map((part) => part.split(' as '));
  const listed = parts.map(([variable, name = variable]) => `${name}:${variable}`).join();
  const code = module.slice(0, module.length - statement.length);
  const script = `(function(){"use strict";${code};self.startParts={${listed}}})()`;
  refuseLateChanges(
    script,
    parts.map(([variable]) => variable),
  );
  // What was at the top of a module has kept its long names.
  const { code: short, errors } = minifySync('start.js', script);
  if (errors.length) throw new Error(errors[0].message);
  // The mark has browsers that know it compile all at once beside the main thread, instead of function by function
  // when the first screen wants to be drawn, and keep all of it.
  return `//# allFunctionsCalledOnLoad\n${short}`;
}

/**
 * Modules share variables, but here the screens get what is in them once the start's code has run. Reading the script
 * also fails for whatever only a module may hold, such as an import.
 */
function refuseLateChanges(script: string, variables: string[]): void {
  const tree = parse(script, { ecmaVersion: 2024, ranges: true });
  // Both packages describe the same tree, each in types of its own.
  const scopes = analyze(tree as Parameters<typeof analyze>[0], { ecmaVersion: 2024 });
  const [start] = scopes.globalScope!.childScopes;
  const change = variables
    .flatMap((name) => start.set.get(name)?.references ?? [])
    .find((use) => use.isWrite() && use.from.variableScope !== start);
  if (!change) return;
  // Its name is short by now: the code around it tells where it comes from.
  const [place] = change.identifier.range!;
  throw new Error(
    `It changes an exported variable later: ${script.slice(Math.max(0, place - 80), place + 80)}`,
  );
}

function takeParts(module: string, start: string): string {
  const code = module
    .replaceAll(`import"./${start}";`, '')
    .replaceAll(/import\{([^}]*)\}from"\.\/([^"]+)";/g, (statement, names: string, file) =>
      file === start ? `const{${names.replaceAll(' as ', ':')}}=self.startParts;` : statement,
    );
  if (code.includes(start)) throw new Error('A later module needs it in another way than by names.');
  return code;
}

/**
 * Phones keep a script for as long as it has the same name, which tells what it was before it was rewritten here.
 * Rewritten in another way, it needs another name: an old script in a new page would leave the app dead for good.
 */
function nameAnew(files: Files): Files {
  const way = readFileSync(import.meta.filename);
  const names = new Map(
    [...files.keys()].map((name) => {
      const hash = createHash('sha256').update(name).update(way).digest('base64url').slice(0, 8);
      return [name, name.replace(/[\w-]{8}\.js$/, `${hash}.js`)];
    }),
  );
  const rename = (text: string) =>
    text.replaceAll(/\b\w+-[\w-]{8}\.js\b/g, (name) => names.get(name) ?? name);
  return new Map([...files].map(([name, text]) => [rename(name), rename(text)]));
}
