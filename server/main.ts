import { spawnSync } from 'node:child_process';
import { address, addresses, onLoopback, settings } from './settings.ts';
import { StartError } from './startError.ts';

const { host, port } = settings;

async function developmentServer() {
  const { createServer } = await import('vite');
  const vite = await createServer({ server: { middlewareMode: true, hmr: { port: port + 1, host } } });
  return vite.middlewares;
}

/** Builds the app in a separate process, which returns its memory. */
function buildApp() {
  const vite = ['node_modules/vite/bin/vite.js', 'build', '--logLevel', 'warn'];
  if (spawnSync(process.execPath, vite, { stdio: 'inherit' }).status !== 0) process.exit(1);
}

/**
 * Errors of the system and of wrong settings are printed in one line. All others are faults of the code and are
 * printed with their stack.
 */
function giveUp(problem: NodeJS.ErrnoException & { port?: number }): never {
  const { code, syscall, message, port: taken } = problem;
  const isExpected = problem instanceof StartError || syscall !== undefined || typeof code === 'number';
  // The ports for rooms and matches are fixed.
  const remedy = taken === port ? 'PORT to another port' : 'HOST to another address';
  if (code === 'EADDRINUSE')
    console.error(
      `${host}:${taken} is taken, perhaps by another server. Stop that server, or set ${remedy}.`,
    );
  else console.error(isExpected ? message : problem);
  process.exit(1);
}

// npm sends a signal only to the shell in which it has started this process. The shell then ends, and this
// process would go on.
if (process.env.npm_lifecycle_event) {
  const shell = process.ppid;
  setInterval(() => process.ppid === shell || process.kill(process.pid), 500).unref();
}

// Imported here, because these modules read the stored records while they load.
const { createApp } = await import('./app.ts').catch(giveUp);
const { matchServer } = await import('./competition/channel.ts');
const { roomServer } = await import('./rooms/server.ts');
const { openDemo } = await import('./demo.ts');
const { leaveReadPages } = await import('./store/index.ts');
const { tidyUploads } = await import('./uploads/leftovers.ts');

await leaveReadPages().catch(giveUp);
const socketServers = [roomServer, matchServer];
for (const server of socketServers) await server.open().catch(giveUp);
// Not earlier: while the app is built, pupils cannot open it, and another server may be running.
if (process.argv.includes('--build')) buildApp();
const hasDemo = await openDemo();
const app = await createApp(process.argv.includes('--dev') ? await developmentServer() : undefined);
for (const server of socketServers) app.addHook('onClose', server.close);
await app.listen({ host, port }).catch(giveUp);
tidyUploads();

const isDeskOpen = onLoopback || settings.deskPassword;
console.log(`
  Tavrin is open at   ${addresses.join('\n                      ')}
  ${
    hasDemo
      ? 'Demo account        13900000001, password tavrin'
      : 'New users           log in with an SMS code, which appears here and on the desk'
  }
  The server's desk   ${isDeskOpen ? `${address}/desk` : 'is closed: set DESK_PASSWORD to open it'}
`);
