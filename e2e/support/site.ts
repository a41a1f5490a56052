import { afterAll } from 'vitest';
import { deskOf } from './desk.ts';
import { startServer } from './server.ts';

/**
 * The server of the road file that imports this. Each has its own, so that what the pupils of one road do changes
 * nothing for those of another; a road that needs special settings starts its server itself.
 */
const server = await startServer({ env: { VITE_SCAN_LOGIN_PASSWORD: 'honey' } });
afterAll(server.stop);

export const { address } = server;
export const desk = deskOf(address);
