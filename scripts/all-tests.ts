/*
 * Runs the whole suite and ends with exit code 1 if anything failed. Build, lint, unit tests and
 * backend tests run side by side; the browser tests follow only when the build succeeded. Each
 * part boils down to a `Result`, which `step` adds to the shared `total`. Runners in processes of
 * their own leave their numbers as JSON in a temporary folder, which is removed at the end.
 */
import { spawnSync } from 'node:child_process';
import { globSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';
import { provideBrowser } from './browser.ts';
import { buildApp } from './build.ts';
import { lint, runTool } from './lint.ts';

interface Result {
  passed: number;
  failed: number;
}

const reports = mkdtempSync(join(tmpdir(), 'tests-'));

/** The numbers from a runner's report. One that fails without a failed test has itself failed. */
function readResult(isContent: boolean, report: string, count: (report: never) => Result): Result {
  let result: Result = { passed: 0, failed: 0 };
  try {
    result = count(JSON.parse(readFileSync(report, 'utf8')) as never);
  } catch {
    // A missing or broken report leaves the zeros standing, so the step counts as one failure even
    // if the runner ended well.
    isContent = false;
  }
  // Three failed tests stay 3; none failed but a discontented runner gives 1.
  return { passed: result.passed, failed: result.failed || (isContent ? 0 : 1) };
}

/** A step that either holds or not: it counts only when it fails. */
const check = async (holds: Promise<boolean | void>): Promise<Result> => ({
  passed: 0,
  failed: (await holds) === false ? 1 : 0,
});

async function testApp(): Promise<Result> {
  const report = join(reports, 'app.json');
  const isContent = await runTool(
    '@angular/cli/bin/ng.js',
    'test',
    '--reporters=default',
    '--reporters=json',
    `--output-file=${report}`,
  );
  return readResult(isContent, report, (counts: { numPassedTests: number; numFailedTests: number }) => ({
    passed: counts.numPassedTests,
    failed: counts.numFailedTests,
  }));
}

async function testBackend(): Promise<Result> {
  const files = globSync('{demo-backend,demo-page,scripts}/**/*.test.ts');
  const result: Result = { passed: 0, failed: 0 };
  if (files.length === 0) return result;
  const events = run({ files, concurrency: true });
  events.on('test:summary', ({ file, counts }) => {
    // Summaries also come for single files; the one without a file covers the whole run.
    if (file) return;
    result.passed = counts.passed;
    // What was cancelled counts as failed: 10 tests with 7 passed and 1 skipped give 2.
    result.failed = counts.tests - counts.passed - counts.skipped - counts.todo;
  });
  // Gathered and written in one piece, so that the steps running meanwhile don't mix their lines
  // into it. Reading to the end also lets the last summary arrive before the return.
  let said = '';
  for await (const text of events.compose(new spec())) said += String(text);
  process.stdout.write(said);
  return result;
}

async function testInBrowser(): Promise<Result> {
  const report = join(reports, 'browser.json');
  // Playwright's configuration looks at CHROMIUM first, and the child process inherits it.
  process.env.CHROMIUM = provideBrowser();
  process.env.PLAYWRIGHT_JSON_OUTPUT_FILE = report;
  const playwright = join(import.meta.dirname, '..', 'node_modules', '@playwright', 'test', 'cli.js');
  const { status } = spawnSync(process.execPath, [playwright, 'test', '--reporter=dot,json'], {
    stdio: 'inherit',
  });
  return readResult(
    status === 0,
    report,
    ({ stats }: { stats: { expected: number; flaky: number; unexpected: number } }) => ({
      passed: stats.expected + stats.flaky,
      failed: stats.unexpected,
    }),
  );
}

const total: Result = { passed: 0, failed: 0 };
async function step(name: string, work: () => Promise<Result>): Promise<boolean> {
  const started = Date.now();
  // A step that throws becomes one failure, so `Promise.all` below still waits for the others.
  const { passed, failed } = await work().catch((error: unknown): Result => {
    console.error(error instanceof Error ? error.message : error);
    return { passed: 0, failed: 1 };
  });
  total.passed += passed;
  total.failed += failed;
  const outcome = failed ? `${failed} failed` : 'fine';
  console.log(`${name}: ${outcome}, ${Math.round((Date.now() - started) / 1000)} s`);
  return failed === 0;
}

const [isBuilt] = await Promise.all([
  step('Production build', () => check(buildApp())),
  step('Lint and types', () => check(lint())),
  step('Unit tests of the app', testApp),
  step('Tests of the demo backend', testBackend),
]);
if (isBuilt) await step('End-to-end tests', testInBrowser);
rmSync(reports, { recursive: true });
console.log(`\n${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed ? 1 : 0);
