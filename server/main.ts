import { createApp } from './app.ts';
import { closeRoomServer, openRoomServer } from './rooms/server.ts';
import { settings } from './settings.ts';

const { host, port } = settings;

async function developmentServer() {
  const { createServer } = await import('vite');
  const vite = await createServer({ server: { middlewareMode: true, hmr: { port: port + 1, host } } });
  return vite.middlewares;
}

const app = await createApp(process.argv.includes('--dev') ? await developmentServer() : undefined);
app.addHook('onClose', closeRoomServer);
await openRoomServer().catch((problem: Error) => {
  console.error(problem.message);
  process.exit(1);
});
await app.listen({ host, port });

console.log(`
  Tavrin is open at   http://${host}:${port}
  Demo account        13900000001, password tavrin
  The server's desk   http://${host}:${port}/desk
`);
