import { readdir, readFile, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import vue from '@vitejs/plugin-vue';
import icons from 'unplugin-icons/vite';
import { defineConfig } from 'vitest/config';
import { olderBrowsers } from './phone/olderBrowsers.ts';

const brotli = promisify(brotliCompress);
const gzipped = promisify(gzip);

/** theme.css has another font for these characters, and for the dash U+2013 and the apostrophe U+2019. */
const isLatin = (range: string) => parseInt(range.replace('U+', ''), 16) < 0x100;

/** Renames the display font to the name in our styles, and keeps only the format that all our browsers read. */
const displayFont = {
  name: 'display-font',
  enforce: 'pre' as const,
  transform: (code: string, id: string) =>
    id.includes('zcool-kuaile')
      ? code
          .replaceAll('ZCOOL KuaiLe', 'hzgb')
          .replaceAll(/, url\(\S+\.woff\) format\('woff'\)/g, '')
          .replaceAll(/U\+[^;]+/g, (ranges) =>
            ranges
              .split(',')
              .filter((range) => !isLatin(range))
              .join()
              .replace('U+2000-206F', 'U+2014-2018,U+201A-206F'),
          )
      : undefined,
};

/**
 * Stores compressed copies beside the text files of the built app, so that the server need not compress them
 * for each request.
 */
const compressedCopies = {
  name: 'compressed-copies',
  apply: 'build' as const,
  async writeBundle({ dir }: { dir?: string }) {
    const texts = (await readdir(dir!, { recursive: true })).filter((name) =>
      /\.(html|js|css|svg)$/.test(name),
    );
    const copy = async (name: string) => {
      const text = await readFile(join(dir!, name));
      await writeFile(join(dir!, `${name}.br`), await brotli(text));
      await writeFile(join(dir!, `${name}.gz`), await gzipped(text, { level: 9 }));
    };
    await Promise.all(texts.map(copy));
  },
};

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  plugins: [displayFont, vue(), icons({ compiler: 'vue3', scale: 1 }), compressedCopies],
  resolve: { alias: { '@': here('./src'), '@contract': here('./contract') } },
  css: { postcss: { plugins: [olderBrowsers] } },
  build: {
    target: ['chrome92', 'safari15.4'],
    chunkSizeWarningLimit: 700,
    rolldownOptions: {
      checks: { bundlerTimings: false }, // a slow machine is not an error
      // Importing one component from a feature's `index.ts` must not load all others.
      treeshake: { moduleSideEffects: [{ test: /\/src\/.*(\.vue|\/index\.ts)$/, sideEffects: false }] },
      output: {
        // Code that many pages share is loaded with the app, and code that game rooms share with the first
        // room. Otherwise pages would load dozens of small files, which takes long on a slow connection.
        codeSplitting: {
          groups: [
            {
              name: 'base',
              test: /\/src\/(platform|core|widgets)\/|~icons|\/vant\//,
              minShareCount: 9,
              maxModuleSize: 30_000,
            },
            {
              // The home page needs some modules that these modules import. If this group contained them, the
              // home page would load the whole group.
              includeDependenciesRecursively: false,
              name: 'room',
              test: /\/src\/games\/(boards|header|keys|room|spelling|voice)\//,
              minShareCount: 4,
            },
          ],
        },
      },
    },
    // The parts of the display font are not inlined in the list that names them, because a page needs only a
    // few.
    assetsInlineLimit: (path) => (path.endsWith('.woff2') ? false : undefined),
  },
  test: {
    testTimeout: 30_000, // busy machines are slow to load the first component of a file
    projects: [
      {
        extends: true,
        test: {
          name: 'app',
          environment: 'happy-dom',
          include: ['src/**/*.test.ts'],
          server: { deps: { inline: ['vant'] } }, // vant imports its own styles
        },
      },
      {
        extends: true,
        test: {
          name: 'server',
          environment: 'node',
          include: ['{server,contract,sounds,phone}/**/*.test.ts'],
          setupFiles: 'server/store/freshData.ts',
        },
      },
      {
        extends: true,
        test: {
          name: 'roads',
          environment: 'node',
          include: ['e2e/**/*.road.ts'],
          globalSetup: 'e2e/support/start.ts',
          testTimeout: 60_000,
          retry: process.env.CI ? 1 : 0, // CI machines are busy; developers see each failure
          expect: { poll: { timeout: 10_000 } },
          hookTimeout: 60_000,
          fileParallelism: true,
          maxWorkers: Math.min(4, availableParallelism()),
        },
      },
    ],
  },
});
