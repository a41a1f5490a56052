import { readdir, readFile, writeFile } from 'node:fs/promises';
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

/** Characters that theme.css gives a clearer face than the display font. */
const isLatin = (range: string) => parseInt(range.replace('U+', ''), 16) < 0x100;

/** The display font under the name that the pages use, and in the one format that all our browsers read. */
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
              .join(),
          )
      : undefined,
};

/** Lays compressed copies beside the texts of the built app, so that the server need not make them at each request. */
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
      checks: { bundlerTimings: false }, // a slow machine is no fault
      // Who takes one component from a feature's index does not load all the others with it.
      treeshake: { moduleSideEffects: [{ test: /\/src\/.*(\.vue|\/index\.ts)$/, sideEffects: false }] },
      output: {
        // What many pages share comes with the app, and what game rooms share with the first of them: dozens of little
        // files take long on a slow line.
        codeSplitting: {
          groups: [
            {
              name: 'base',
              test: /\/src\/(platform|core|widgets)\/|~icons|\/vant\//,
              minShareCount: 9,
              maxModuleSize: 30_000,
            },
            {
              // The home page needs some of what these modules import: with it in here, it would load them all.
              includeDependenciesRecursively: false,
              name: 'room',
              test: /\/src\/games\/(boards|header|keys|room|spelling|voice)\//,
              minShareCount: 4,
            },
          ],
        },
      },
    },
    // Slices of the display font stay out of the list that names them: few are ever needed.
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
          server: { deps: { inline: ['vant'] } }, // it imports its own styles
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
          retry: process.env.CI ? 1 : 0, // browsers on a busy machine; whoever works on a road sees each failure
          expect: { poll: { timeout: 10_000 } },
          hookTimeout: 60_000,
          fileParallelism: true,
          maxWorkers: 4,
        },
      },
    ],
  },
});
