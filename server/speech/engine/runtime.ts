export type Files = Map<string, Buffer>;

const done = 0;
const badFile = 8;
const noSuchFile = 44;
const folder = 3;

/**
 * The part of a WASI system that the engine needs: read-only files in memory. Node's own `node:wasi` is experimental
 * and sometimes ends the whole process.
 */
export function runtime(files: Files, memory: () => Buffer) {
  const open: { bytes: Buffer; at: number }[] = [];
  const opened = (file: number) => open[file - folder - 1];

  const system: Record<string, (...args: never[]) => number> = {
    fd_prestat_get(file: number, answer: number) {
      if (file !== folder) return badFile;
      memory().writeUInt32LE(0, answer);
      memory().writeUInt32LE('/'.length, answer + 4);
      return done;
    },
    fd_prestat_dir_name(_: number, name: number) {
      memory().write('/', name);
      return done;
    },
    fd_fdstat_get(_: number, answer: number) {
      memory().fill(0, answer, answer + 8); // a regular file
      memory().fill(0xff, answer + 8, answer + 24); // with all rights
      return done;
    },
    fd_filestat_get(file: number, answer: number) {
      memory().fill(0, answer, answer + 64);
      memory().writeUInt32LE(opened(file)?.bytes.length ?? 0, answer + 32);
      return done;
    },
    path_open(...args: number[]) {
      const [, , path, length, , , , , answer] = args as unknown as [
        number,
        number,
        number,
        number,
        ...number[],
      ];
      const bytes = files.get(memory().toString('latin1', path, path + length));
      if (!bytes) return noSuchFile;
      memory().writeUInt32LE(folder + open.push({ bytes, at: 0 }), answer!);
      return done;
    },
    fd_read(file: number, parts: number, count: number, answer: number) {
      const source = opened(file);
      if (!source) return badFile;
      const before = source.at;
      for (let part = parts; part < parts + 8 * count; part += 8) {
        const start = memory().readUInt32LE(part);
        const room = memory().readUInt32LE(part + 4);
        source.at += source.bytes.copy(memory(), start, source.at, source.at + room);
      }
      memory().writeUInt32LE(source.at - before, answer);
      return done;
    },
    fd_seek(file: number, offset: bigint, from: number, answer: number) {
      const source = opened(file);
      if (!source) return badFile;
      source.at = Number(offset) + [0, source.at, source.bytes.length][from]!;
      memory().writeBigUInt64LE(BigInt(source.at), answer);
      return done;
    },
    fd_write(_: number, parts: number, count: number, answer: number) {
      let total = 0;
      for (let part = parts; part < parts + 8 * count; part += 8) total += memory().readUInt32LE(part + 4);
      memory().writeUInt32LE(total, answer);
      return done;
    },
    environ_sizes_get(count: number, size: number) {
      memory().writeUInt32LE(0, count);
      memory().writeUInt32LE(0, size);
      return done;
    },
    environ_get: () => done,
    clock_time_get: () => done,
    fd_close: () => done,
    fd_fdstat_set_flags: () => done,
    fd_pread: () => badFile,
    proc_exit(code: number) {
      throw new Error(`The speech engine ended with code ${code}.`);
    },
  };
  return { wasi_snapshot_preview1: system };
}
