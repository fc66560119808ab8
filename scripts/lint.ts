import { spawn } from 'node:child_process';
import { join } from 'node:path';

const root = join(import.meta.dirname, '..');

/**
 * Runs one of the project's tools and tells whether it was content. What it has to say comes at its end in one piece,
 * since others run beside it.
 */
export function runTool(path: string, ...args: string[]): Promise<boolean> {
  const tool = spawn(process.execPath, [join(root, 'node_modules', path), ...args], {
    cwd: root,
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...process.env, ...(process.stdout.isTTY ? { FORCE_COLOR: '1' } : {}) },
  });
  const said: Buffer[] = [];
  for (const stream of [tool.stdout, tool.stderr]) stream.on('data', (text: Buffer) => said.push(text));
  return new Promise((done) =>
    tool.on('close', (code) => {
      process.stdout.write(Buffer.concat(said));
      done(code === 0);
    }),
  );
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
