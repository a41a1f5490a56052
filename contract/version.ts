/** The app's version: its packages carry it, and the app compares it with what the server announces. */
export const appVersion = '6.0.0';
export const appVersionCode = 141;
