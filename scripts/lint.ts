import { spawn } from 'node:child_process';
import { join } from 'node:path';

const root = join(import.meta.dirname, '..');

/** Runs one of the project's tools and tells whether it was content. */
export function runTool(path: string, ...args: string[]): Promise<boolean> {
  const tool = spawn(process.execPath, [join(root, 'node_modules', path), ...args], {
    cwd: root,
    stdio: 'inherit',
  });
  return new Promise((done) => tool.on('exit', (code) => done(code === 0)));
}

/** Everything that can be found without running the app: faults, types, form, and imports that go astray. */
export async function lint(): Promise<boolean> {
  const holds = await Promise.all([
    runTool('eslint/bin/eslint.js', '--max-warnings=0', '.'),
    runTool('prettier/bin/prettier.cjs', '--check', '--log-level=warn', '.'),
    runTool('@angular/compiler-cli/bundles/src/bin/ngc.js', '-p', 'tsconfig.app.json', '--noEmit'),
    runTool('typescript/bin/tsc', '-p', 'tsconfig.spec.json', '--noEmit'),
    runTool('typescript/bin/tsc', '-p', 'tsconfig.node.json'),
    runTool('typescript/bin/tsc', '-p', 'tsconfig.widget.json'),
    runTool('../scripts/check-imports.ts'),
  ]);
  return holds.every(Boolean);
}

if (import.meta.main) process.exit((await lint()) ? 0 : 1);
