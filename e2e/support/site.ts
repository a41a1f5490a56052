import { afterAll } from 'vitest';
import { deskOf } from './desk.ts';
import { startServer } from './server.ts';

/**
 * The server for the road file that imports this module. Each file has its own, so that the pupils of one road
 * do not affect another. A road that needs other settings starts its own server.
 */
const server = await startServer({ env: { VITE_SCAN_LOGIN_PASSWORD: 'honey' } });
afterAll(server.stop);

export const { address } = server;
export const desk = deskOf(address);
