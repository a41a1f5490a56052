/**
 * The app's version. The phone packages carry it, and the app compares it with the latest version that the server
 * names.
 */
export const appVersion = '6.0.0';
export const appVersionCode = 141;
