import { build } from 'esbuild';
import { globSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import ts from 'typescript';

const root = join(import.meta.dirname, '..');
const app = 'src/app/';
/** Plain rules that also go into the scripts beside the app. */
const common = 'src/markup/';
const files = globSync('src/**/*.ts', {
  cwd: root,
  exclude: ['**/*.spec.ts', '**/*.d.ts', 'src/testing/**'],
});

interface Import {
  path: string;
  /** Fetched only when it is needed, as pages and sheets are. */
  isLazy: boolean;
}

/** Which file needs which others. Types count in the app as well: they tie files together like code does. */
async function readImports(): Promise<Map<string, Import[]>> {
  const { metafile } = await build({
    absWorkingDir: root,
    entryPoints: files,
    bundle: true,
    format: 'esm',
    splitting: true,
    packages: 'external',
    loader: { '.html': 'empty', '.scss': 'empty' },
    outdir: 'unused',
    write: false,
    metafile: true,
    logLevel: 'error',
  }).catch(() => process.exit(1));
  return new Map(
    Object.entries(metafile.inputs).map(([file, { imports }]) => {
      const loaded = imports
        .filter(({ external }) => !external)
        .map(({ path, kind }) => ({ path, isLazy: kind === 'dynamic-import' }));
      const types = file.startsWith(app) ? readNeighbours(file) : [];
      const others = types.filter((type) => !loaded.some(({ path }) => path === type));
      return [file, [...loaded, ...others.map((path) => ({ path, isLazy: false }))]];
    }),
  );
}

/** Also those that the bundler leaves out, as only their types are used. */
function readNeighbours(file: string): string[] {
  return ts
    .preProcessFile(readFileSync(join(root, file), 'utf8'))
    .importedFiles.filter(({ fileName }) => fileName.startsWith('.'))
    .map(({ fileName }) => `${join(file, '..', fileName)}.ts`);
}

/** Each group of files that need one another in a circle, with one such circle as the example. */
function findCycles(imports: Map<string, Import[]>): string[] {
  const cycles: string[] = [];
  const done = new Set<string>();
  const visit = (file: string, path: string[]): void => {
    const start = path.indexOf(file);
    if (start >= 0) {
      cycles.push([...path.slice(start), file].join('\n    -> '));
      return;
    }
    if (done.has(file)) return;
    for (const { path: next, isLazy } of imports.get(file) ?? []) {
      if (!isLazy) visit(next, [...path, file]);
    }
    done.add(file);
  };
  for (const file of imports.keys()) visit(file, []);
  return cycles.map((cycle) => `Import cycle:\n       ${cycle}`);
}

const isRegistry = (file: string) => file === `${app}shell/routes.ts` || basename(file) === 'screens.ts';
/** The folder of a script that works alone, or nothing for the app itself. */
const pageScriptOf = (file: string) => /^src\/[a-z]+-js\//.exec(file)?.[0];
const isComponent = (file: string) => /[.-](page|modal|component|block)\.ts$/.test(file);

/** Keeps the folders apart as the README describes them. */
function findForbidden(imports: Map<string, Import[]>): string[] {
  const pairs = [...imports].flatMap(([from, list]) =>
    list.map(({ path, isLazy }) => ({ from, to: path, isLazy })),
  );
  const screens = new Set(
    pairs.filter(({ from, to }) => isRegistry(from) && isComponent(to)).map(({ to }) => to),
  );
  return pairs.flatMap(({ from, to }) => {
    const say = (reason: string) => [`${from}\n    imports ${to}\n    ${reason}`];
    if (pageScriptOf(from) !== pageScriptOf(to) && !to.startsWith(common))
      return say('Scripts that stand beside the app meet it only through the page.');
    if (screens.has(to) && !isRegistry(from))
      return say('Pages and sheets are opened by name, through the route table and the list of sheets.');
    return [];
  });
}

/** The app's floors from the ground up. Every folder without a name here holds screens. */
const floors = ['core', 'state', 'the screens', 'shell'];

function floorOf(file: string): string {
  const [folder] = file.slice(app.length).split('/');
  return floors.includes(folder) ? folder : 'the screens';
}

function findUpwardImports(imports: Map<string, Import[]>): string[] {
  return [...imports]
    .filter(([file]) => file.startsWith(app))
    .flatMap(([file, list]) => {
      const from = floorOf(file);
      return list
        .map(({ path }) => path)
        .filter((path) => !path.startsWith(common) && floors.indexOf(floorOf(path)) > floors.indexOf(from))
        .map((path) => {
          const reason = `No import runs up from ${from} to ${floorOf(path)}: announce it below, and listen above.`;
          return `${file}\n    imports ${path}\n    ${reason}`;
        });
    });
}

const imports = await readImports();
const faults = [...findCycles(imports), ...findForbidden(imports), ...findUpwardImports(imports)];
if (faults.length > 0) {
  console.error(faults.join('\n\n'));
  process.exit(1);
}
