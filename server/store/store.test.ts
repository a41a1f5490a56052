import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';

/** The store after a restart of the server. */
async function restart() {
  vi.resetModules();
  return import('./index.ts');
}

beforeEach(() => {
  vi.unstubAllEnvs();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
});

test('entries survive a restart, and deleted ones do not come back', async () => {
  const before = await restart();
  const pens = new before.KeptMap<string, { owner: number; seen: Set<string>; key: Buffer }>('pens');
  pens.set('b', { owner: 1, seen: new Set(['x']), key: Buffer.from('secret') });
  pens.set('a', { owner: 2, seen: new Set(), key: Buffer.from('other') });
  pens.set('c', { owner: 3, seen: new Set(), key: Buffer.alloc(0) });
  pens.delete('c');
  const switches = before.keptRecord('switches', { crowded: false, title: 'old' });
  switches.crowded = true;
  expect([before.newId('plans', 10), before.newId('plans', 10)]).toEqual([10, 11]);
  await before.saved();

  const after = await restart();
  expect([...new after.KeptMap('pens')]).toEqual([
    ['a', { owner: 2, seen: new Set(), key: Buffer.from('other') }],
    ['b', { owner: 1, seen: new Set(['x']), key: Buffer.from('secret') }],
  ]);
  expect(after.keptRecord('switches', { crowded: false, title: 'new' })).toEqual({
    crowded: true,
    title: 'new', // never set, so the new default holds
  });
  expect(after.newId('plans', 10)).toBe(12);
});

test('every owner has separate entries', async () => {
  const before = await restart();
  const plays = before.keptMaps<number, string>('plays');
  plays(7).set(1, 'seven');
  plays(7).set(2, 'gone').delete(2);
  plays(77).set(1, 'seventy-seven');
  expect(() => before.keptMaps('plays')).toThrow('already');
  await before.saved();

  const { keptMaps } = await restart();
  const read = keptMaps<number, string>('plays');
  expect([7, 77, 8].map((owner) => [...read(owner)])).toEqual([[[1, 'seven']], [[1, 'seventy-seven']], []]);
});

test('a record that cannot be read is set aside and leaves the others alone', async () => {
  const before = await restart();
  new before.KeptMap<number, { size: number }>('boxes').set(1, { size: 1 }).set(2, { size: 2 });
  await before.saved();

  const read = (box: { size: number }) => {
    if (box.size === 1) throw new Error('no such size');
    return box;
  };
  const after = await restart();
  expect([...new after.KeptMap('boxes', read).keys()]).toEqual([2]);
  expect(console.error).toHaveBeenCalledWith(
    expect.stringContaining('The record boxes/1 cannot be read and is set aside in'),
    expect.anything(),
  );
  await after.saved();

  const later = await restart();
  expect([...new later.KeptMap('boxes').keys()]).toEqual([2]);
  const [aside] = new later.KeptMap<number, unknown>('set aside').values();
  expect(aside).toEqual({ size: 1 });
});

test('a damaged database file is kept beside a new one', async () => {
  const folder = join(process.env.DATA!, 'damaged');
  mkdirSync(folder);
  writeFileSync(join(folder, 'records.mdb'), 'no database '.repeat(1000));
  vi.stubEnv('DATA', folder);
  const { KeptMap, saved } = await restart();
  new KeptMap<number, string>('pens').set(1, 'new');
  await saved();
  const [aside] = readdirSync(folder).filter((name) => /^records\.mdb\.\d+$/.test(name));
  expect(readFileSync(join(folder, aside!), 'utf8')).toMatch(/^no database/);
});

/** Opens the store in a process of its own, as another server does. */
async function openElsewhere(env: Record<string, string>) {
  const script = `import('./server/store/index.ts')
    .then(({ leaveReadPages }) => leaveReadPages())
    .then(() => setInterval(() => {}, 1000) && console.log('open'), ({ message }) => console.log(message))`;
  const server = spawn(process.execPath, ['--import', 'tsx', '-e', script], {
    env: { ...process.env, ...env },
  });
  onTestFinished(() => void server.kill('SIGKILL'));
  const [output] = await once(server.stdout, 'data');
  return { server, output: String(output).trim() };
}

test('only one of several servers can use a data folder, and after a crash the next one can', async () => {
  const DATA = join(process.env.DATA!, 'shared');
  const started = await Promise.all(
    ['127.0.0.1', '127.0.0.2', '127.0.0.3'].map((HOST) => openElsewhere({ DATA, HOST })),
  );
  const [open, ...more] = started.filter(({ output }) => output === 'open');
  expect(more).toHaveLength(0);
  const late = await openElsewhere({ DATA });
  expect(late.output).toMatch(/^Another server uses the data in .* Open http:\/\/127\.0\.0\.\d:\d+, or stop/);

  open!.server.kill('SIGKILL');
  await once(open!.server, 'exit');
  expect((await openElsewhere({ DATA })).output).toBe('open');
});

test('a data folder that cannot be used is named', async () => {
  const file = join(process.env.DATA!, 'file');
  writeFileSync(file, '');
  vi.stubEnv('DATA', join(file, 'data'));
  await expect(restart()).rejects.toThrow(`The data folder "${join(file, 'data')}" cannot be used`);
});

test('changes that a full disk refuses are written once there is room, and calls without changes succeed', async () => {
  let isFull = false;
  vi.doMock('lmdb', async (original) => {
    const { open } = await original<typeof import('lmdb')>();
    return {
      open(options: Parameters<typeof open>[0]) {
        const records = open(options);
        const batch = records.batch.bind(records);
        records.batch = (act) => (isFull ? Promise.reject(new Error('No space left')) : batch(act));
        return records;
      },
    };
  });
  const { apart, KeptMap, saved, troubleOfDisk } = await restart();
  vi.doUnmock('lmdb');
  const pens = new KeptMap<string, number>('full');
  pens.set('a', 1).set('b', 1);
  await saved();

  isFull = true;
  const change = () => {
    pens.set('a', 2).delete('b');
    return saved();
  };
  await expect(apart(change)).rejects.toThrow('No space left');
  await expect(apart(saved)).resolves.toBeUndefined();
  expect(troubleOfDisk()).toBe('No space left');

  isFull = false;
  pens.set('c', 3);
  await saved();
  expect(troubleOfDisk()).toBeUndefined();
  const after = await restart();
  expect([...new after.KeptMap('full')]).toEqual([
    ['a', 2],
    ['c', 3],
  ]);
});
