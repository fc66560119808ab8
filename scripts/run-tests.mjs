// npm test: installs what is missing, then runs every check under a current Node.
import { spawnSync } from 'node:child_process';
import { join } from 'node:path';
import { currentNode, install, root } from './install.mjs';

install();
const { status } = spawnSync(currentNode(), [join(root, 'scripts', 'all-tests.ts')], {
  cwd: root,
  stdio: 'inherit',
});
process.exit(status ?? 1);
