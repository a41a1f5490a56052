/*
 * Runs the `olderBrowsers` plugin on one small style sheet per row and compares only what it adds.
 * White space is stripped from both sides, so the expected text can be laid out freely.
 */
import postcss from 'postcss';
import { expect, test } from 'vitest';
import { olderBrowsers } from './olderBrowsers.ts';

const tight = (css: string) => css.replaceAll(/\s/g, '');
/**
 * Cutting the input out of the output works only while the plugin leaves that input unchanged. A
 * row with `align-items: start` would be rewritten in place, and the whole sheet would count as
 * added.
 */
const added = (css: string) =>
  tight(postcss([olderBrowsers]).process(css, { from: undefined }).css.replace(css, ''));

// An empty second value means that nothing is added.
test.each([
  ['.a { color: red; height: 10px }', ''],
  [
    '.a { color: red; width: min(92cqw, 50cqh) }',
    '@supports not (width: 1cqw) { .a { width: min(calc(92 * var(--page-w)), calc(50 * var(--page-h))) } }',
  ],
  // Without the last declaration, the copied `padding` would override it.
  [
    '.a { padding: 2cqw; color: red; padding-top: 0 }',
    '@supports not (width: 1cqw) { .a { padding: calc(2 * var(--page-w)); padding-top: 0 } }',
  ],
  [
    ':root { --rpx: calc(100cqw / 750); --ink: red; --text: calc(30 * var(--rpx)) }',
    '@supports not (width: 1cqw) { :root, .turned { --rpx: calc(calc(100 * var(--page-w)) / 750); --text: calc(30 * var(--rpx)) } }',
  ],
  [
    '@container (min-width: 600px) { .a { gap: 2cqw } }',
    '@supports not (width: 1cqw) { @media (min-width: 600px) { .a { gap: calc(2 * var(--page-w)) } } ' +
      '@media (orientation: portrait) and (min-height: 600px) { .turned .a { gap: calc(2 * var(--page-w)) } } }',
  ],
])('%s adds %j', (css, expected) => expect(added(css)).toBe(tight(expected)));
