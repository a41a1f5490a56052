// Small functions and tables for all pages. Facts about the device are in other files: `isOnline` in
// platform/network.ts, `measureDeviceType` in platform/device.ts, `isLoggedIn` in core/stored.ts. The bottom
// inset of the screen is `env(safe-area-inset-bottom)` in the styles.
//
// `deepClone`, `fnShowLoading`, `isContains` and `isallowInput` have no caller yet. Keep them and their names: new
// pages may use them.
export * from './days.ts';
export * from './hints.ts';
export * from './input.ts';
export * from './numbers.ts';
export * from './plans.ts';
export * from './records.ts';
export * from './school.ts';
export * from './sounds.ts';
export * from './user.ts';
export * from './waiting.ts';
