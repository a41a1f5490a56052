import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll } from 'vitest';

/** Each file of tests begins with a data folder of its own, as a new server does, and may use the demo accounts. */
const folder = mkdtempSync(join(tmpdir(), 'data-'));
process.env.DATA = folder;
process.env.DEMO = '1';
afterAll(() => rmSync(folder, { recursive: true, force: true }));
