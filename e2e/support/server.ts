import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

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

interface ServerSettings {
  host?: string;
  port?: number;
  gameSpeed?: number;
  /** Where the records lie; without it the server begins afresh, and leaves nothing behind. */
  data?: string;
  /** More settings, by their variables. */
  env?: Record<string, string>;
}

/** Starts the servers as `npm start` does, on the built app. */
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
    child.once('exit', (code) => reject(new Error(`The server ended with ${code}.`))); // too late once it is open
    child.stdout.on('data', (text: Buffer) => text.includes('is open at') && resolve());
  });
  const end = (signal: NodeJS.Signals) =>
    new Promise<void>((resolve) => {
      if (child.exitCode !== null || child.signalCode) return resolve(); // it is already gone
      child.once('exit', () => resolve());
      child.kill(signal);
    });
  return {
    address: `http://${host}:${ownPort}`,
    host,
    port: ownPort,
    pid: child.pid,
    stop: () => end('SIGTERM'),
    /** Gives the server no time to put anything in order. */
    kill: () => end('SIGKILL'),
  };
}
