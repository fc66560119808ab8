import browserslist from 'browserslist';
import { build as bundle } from 'esbuild';
import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, globSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import { brotliCompress } from 'node:zlib';
import { makeStartPlain } from './plain-start.ts';

const pack = promisify(brotliCompress);
const run = promisify(execFile);
const root = fileURLToPath(new URL('..', import.meta.url));
/** What a deployment serves. */
export const builtApp = join(root, 'dist', 'app', 'browser');
/** The development server knows nothing of the scripts that stand beside the app. */
export const developedScripts = join(root, 'dist', 'page-scripts');
export const scriptPolicy = join(root, 'dist', 'app', 'script-policy.txt');
// Beside the files, so that every other build of them takes it away.
const stamp = join(root, 'dist', 'app', 'built-from');

const sources = [
  'src/**/*',
  'public/**/*',
  'angular.json',
  'package-lock.json',
  'scripts/{build,plain-start}.ts',
  'tsconfig.json',
  'tsconfig.app.json',
  '.browserslistrc',
];

/** The app's own build reads the same list of browsers. It begins with the newest, so the oldest of each remains. */
const oldestBrowsers = Object.fromEntries(
  browserslist(null, { path: root }).map((browser) => browser.replace('ios_saf', 'ios').split(/[ -]/)),
) as Record<string, string>;

/** How all scripts are built that the app's own build doesn't know. */
const alone = {
  bundle: true,
  format: 'iife',
  minify: true,
  target: Object.entries(oldestBrowsers).map(([name, version]) => name + version),
} as const;

/** By content: a checkout of another commit and back changes every file's time, but not the result. */
function hashOf(patterns: string[]): string {
  const hash = createHash('sha256');
  const files = globSync(patterns, { cwd: root, withFileTypes: true })
    .filter((entry) => entry.isFile() && !entry.name.endsWith('.spec.ts'))
    .map((entry) => join(entry.parentPath, entry.name))
    .sort();
  for (const file of files) hash.update(file.slice(root.length)).update(readFileSync(file));
  return hash.digest('hex');
}

/** The scripts that stand beside the app, with their styles. Each works alone, so they are no part of its build. */
export async function buildPageScripts(folder: string): Promise<void> {
  await bundle({
    entryPoints: [
      { in: join(root, 'src/widget-js/index.ts'), out: 'widget-js/bundle' },
      { in: join(root, 'src/widget-js/index.css'), out: 'widget-js/assets/styles/widgetBundle' },
    ],
    ...alone,
    loader: { '.woff2': 'file' },
    assetNames: 'widget-js/assets/fonts/[name]-[hash]',
    outdir: folder,
    logLevel: 'warning',
  });
}

/** Puts the start's first questions to the backend into the page itself, so that they need not wait for the app. */
async function askAhead(): Promise<void> {
  const { outputFiles } = await bundle({
    entryPoints: [join(root, 'src', 'app', 'core', 'first-start', 'ask-ahead.ts')],
    ...alone,
    write: false,
  });
  const file = join(builtApp, 'index.html');
  const page = readFileSync(file, 'utf8');
  const place = '<script id="ask-ahead"></script>';
  if (!page.includes(place)) throw new Error(`index.html has lost its ${place}.`);
  // Given as a function, since a plain text may hold signs that stand for parts of the page.
  writeFileSync(
    file,
    page.replace(place, () => `<script>${outputFiles[0].text.trim()}</script>`),
  );
}

/** The policy under which a browser runs the app's own scripts and no others, with those that stand in the page. */
function writeScriptPolicy(): void {
  const page = readFileSync(join(builtApp, 'index.html'), 'utf8');
  const inPage = [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(([, script]) => script);
  const hashes = inPage.map((script) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`);
  const policy = [`script-src 'self' ${hashes.join(' ')}`, "object-src 'none'", "base-uri 'self'"];
  writeFileSync(scriptPolicy, policy.join('; '));
}

/** Packs every text file as small as it gets, once: a server sends what stands beside the file as `.br`. */
export async function packFiles(folder: string): Promise<void> {
  const files = globSync('**/*.{css,js,svg}', { cwd: folder }).map((name) => join(folder, name));
  await Promise.all(files.map(async (file) => writeFileSync(`${file}.br`, await pack(readFileSync(file)))));
}

/**
 * Builds the app for production, unless the last build had the same sources. `makeStartPlain` and `askAhead` only make
 * starts faster: the README tells by how much, and what to do when an update of Angular gets in their way.
 */
export async function buildApp(): Promise<void> {
  const hash = hashOf(sources);
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === hash) return;
  rmSync(stamp, { force: true });
  console.log('Building the app ...');
  const ng = join(root, 'node_modules', '@angular', 'cli', 'bin', 'ng.js');
  const { stderr: warnings } = await run(process.execPath, [ng, 'build'], { cwd: root }).catch(
    ({ stdout, stderr }: Record<string, string>) => {
      throw new Error(`The app does not build.\n${stdout}${stderr}`);
    },
  );
  if (warnings) console.warn(warnings);
  makeStartPlain(builtApp);
  await askAhead();
  writeScriptPolicy();
  await buildPageScripts(builtApp);
  await packFiles(builtApp);
  writeFileSync(stamp, hash);
}

if (import.meta.main) await buildApp();
