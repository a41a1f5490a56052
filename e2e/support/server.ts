import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** A loopback address for this test run only, because the room servers use fixed ports. */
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

interface ServerSettings {
  host?: string;
  port?: number;
  gameSpeed?: number;
  /** The folder of the records. By default a new one is created, and deleted when the server stops. */
  data?: string;
  /** More environment variables. */
  env?: Record<string, string>;
}

/** Starts the server with the built app, as `npm start` does. */
export async function startServer({
  host = ownLoopback(),
  port,
  gameSpeed = 20,
  data,
  env,
}: ServerSettings = {}) {
  const ownPort = port ?? (await freePort(host));
  const folder = data ?? mkdtempSync(join(tmpdir(), 'tavrin-'));
  const child = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    env: {
      ...process.env,
      HOST: host,
      PORT: String(ownPort),
      GAME_SPEED: String(gameSpeed),
      DATA: folder,
      DEMO: '1',
      ...env,
    },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  if (!data) child.once('exit', () => rmSync(folder, { recursive: true, force: true }));
  await new Promise<void>((resolve, reject) => {
    // has no effect after the server is open
    child.once('exit', (code) => reject(new Error(`The server ended with ${code}.`)));
    child.stdout.on('data', (text: Buffer) => text.includes('is open at') && resolve());
  });
  const end = (signal: NodeJS.Signals) =>
    new Promise<void>((resolve) => {
      if (child.exitCode !== null || child.signalCode) return resolve(); // the server has already ended
      child.once('exit', () => resolve());
      child.kill(signal);
    });
  return {
    address: `http://${host}:${ownPort}`,
    host,
    port: ownPort,
    pid: child.pid,
    stop: () => end('SIGTERM'),
    /** Ends the server at once, without time to save anything. */
    kill: () => end('SIGKILL'),
  };
}
