/*
 * Finds the browser and provides it to the tests, which read it with inject.
 */
import type { TestProject } from 'vitest/node';
import { findBrowser } from './browser.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    browser: string;
  }
}

export default function start({ provide }: TestProject) {
  provide('browser', findBrowser());
}
