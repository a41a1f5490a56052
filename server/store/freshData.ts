import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll } from 'vitest';

/** Gives each test file an empty data folder, as a new server has, and the demo accounts. */
const folder = mkdtempSync(join(tmpdir(), 'data-'));
process.env.DATA = folder;
process.env.DEMO = '1';
afterAll(() => rmSync(folder, { recursive: true, force: true }));
