import { spawn } from 'node:child_process';
import { createServer } from 'node:net';

/** An address of this machine that no other test run uses: the room servers listen on fixed ports. */
const ownLoopback = () =>
  process.platform === 'linux'
    ? `127.${[0, 0, 0].map(() => 1 + Math.floor(Math.random() * 250)).join('.')}`
    : '127.0.0.1';

const freePort = (host: string) =>
  new Promise<number>((resolve) => {
    const probe = createServer().listen(0, host, () => {
      const { port } = probe.address() as { port: number };
      probe.close(() => resolve(port));
    });
  });

export interface ServerSettings {
  host?: string;
  port?: number;
  gameSpeed?: number;
  /** More settings, by their variables. */
  env?: Record<string, string>;
}

/** Starts the servers as `npm start` does, on the built app. */
export async function startServer({ host = ownLoopback(), port, gameSpeed = 20, env }: ServerSettings = {}) {
  const ownPort = port ?? (await freePort(host));
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: { ...process.env, HOST: host, PORT: String(ownPort), GAME_SPEED: String(gameSpeed), ...env },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  await new Promise<void>((resolve, reject) => {
    child.once('exit', (code) => reject(new Error(`The server ended with ${code}.`)));
    child.stdout.on('data', (text: Buffer) => text.includes('is open at') && resolve());
  });
  return {
    address: `http://${host}:${ownPort}`,
    host,
    port: ownPort,
    stop: () =>
      new Promise<void>((resolve) => {
        if (child.exitCode !== null) return resolve(); // it has already fallen over
        child.removeAllListeners('exit');
        child.once('exit', () => resolve());
        child.kill();
      }),
  };
}
