import type { CapacitorConfig } from '@capacitor/cli';
import { manifest } from './phone/manifest.ts';

export default {
  appId: manifest.appId,
  appName: manifest.name,
  webDir: 'dist',
  backgroundColor: manifest.colour,
  /** By it web pages can tell that they are shown within the app. */
  appendUserAgent: manifest.name,
  // The servers lie on other hosts than the packaged app, which only the phone's own requests may reach.
  plugins: { CapacitorHttp: { enabled: true } },
  android: { path: 'native/android', allowMixedContent: true },
  ios: { path: 'native/ios' },
} satisfies CapacitorConfig;
