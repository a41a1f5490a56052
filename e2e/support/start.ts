import type { TestProject } from 'vitest/node';
import { findBrowser } from './browser.ts';
import { startServer } from './server.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
    browser: string;
  }
}

/** One server for all roads; each road brings pupils of its own. */
export default async function start({ provide }: TestProject) {
  provide('browser', findBrowser());
  const server = await startServer({ env: { VITE_SCAN_LOGIN_PASSWORD: 'honey' } });
  provide('address', server.address);
  return server.stop;
}
