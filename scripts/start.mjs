// npm start, npm run dev: installs what is missing, then hands over to the server under a current Node.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { currentNode, giveUp, install, root } from './install.mjs';

const port = Number(process.env.PORT ?? 4200);
if (!(port > 0 && port < 65536)) giveUp(`PORT has to be a number up to 65535, not "${process.env.PORT}".`);

// Asked before anything that takes time.
await new Promise((free) => {
  const probe = createServer();
  probe.once('error', ({ code }) =>
    giveUp(
      code === 'EADDRINUSE'
        ? `Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`
        : `Port ${port} cannot be used (${code}).`,
    ),
  );
  probe.listen(port, () => probe.close(free));
});

install();
const server = spawn(
  currentNode(),
  [join(root, 'scripts', 'serve.ts'), String(port), ...process.argv.slice(2)],
  {
    cwd: root,
    stdio: 'inherit',
  },
);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal));
// When npm is told to end, it takes its shell along but not what runs in it: the server would keep the port.
const shell = process.ppid;
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || server.kill(), 500);
server.on('exit', (code) => process.exit(code ?? 1));
