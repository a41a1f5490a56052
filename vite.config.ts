import { fileURLToPath } from 'node:url';
import vue from '@vitejs/plugin-vue';
import icons from 'unplugin-icons/vite';
import { defineConfig } from 'vitest/config';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  plugins: [vue(), icons({ compiler: 'vue3', scale: 1 })],
  resolve: { alias: { '@': here('./src'), '@contract': here('./contract') } },
  build: { target: 'es2022', chunkSizeWarningLimit: 700 },
  test: {
    projects: [
      { extends: true, test: { name: 'app', environment: 'happy-dom', include: ['src/**/*.test.ts'] } },
      {
        extends: true,
        test: { name: 'server', environment: 'node', include: ['{server,contract}/**/*.test.ts'] },
      },
      {
        extends: true,
        test: {
          name: 'roads',
          environment: 'node',
          include: ['e2e/**/*.road.ts'],
          globalSetup: 'e2e/support/start.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
          fileParallelism: true,
          maxWorkers: 4,
        },
      },
    ],
  },
});
