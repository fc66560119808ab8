import { createServer } from 'node:http';
import { createBackend } from './backend.ts';

/** The demo backend alone, for work on it or beside a development server. */
const backend = createBackend();
const port = Number(process.env.PORT ?? 8100);

createServer((req, res) => {
  void backend(req, res).then((answered) => {
    if (!answered) res.writeHead(404).end();
  });
}).listen(port, () => console.log(`Demo backend: http://localhost:${port}`));
