import { fileURLToPath } from 'node:url';
import vue from '@vitejs/plugin-vue';
import icons from 'unplugin-icons/vite';
import { defineConfig } from 'vitest/config';

/** The display font under the name that the pages use, and in the one format that all our browsers read. */
const displayFont = {
  name: 'display-font',
  enforce: 'pre' as const,
  transform: (code: string, id: string) =>
    id.includes('zcool-kuaile')
      ? code.replaceAll('ZCOOL KuaiLe', 'hzgb').replaceAll(/, url\(\S+\.woff\) format\('woff'\)/g, '')
      : undefined,
};

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  plugins: [displayFont, vue(), icons({ compiler: 'vue3', scale: 1 })],
  resolve: { alias: { '@': here('./src'), '@contract': here('./contract') } },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 700,
    rolldownOptions: { checks: { bundlerTimings: false } }, // a slow machine is no fault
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
          include: ['{server,contract,sounds}/**/*.test.ts'],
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
          expect: { poll: { timeout: 10_000 } },
          hookTimeout: 60_000,
          fileParallelism: true,
          maxWorkers: 4,
        },
      },
    ],
  },
});
