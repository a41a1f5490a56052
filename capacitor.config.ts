import type { CapacitorConfig } from '@capacitor/cli';
import { manifest } from './phone/manifest.ts';

export default {
  appId: manifest.appId,
  appName: manifest.name,
  webDir: 'dist',
  backgroundColor: manifest.colour,
  /** Lets web pages see that they are shown in the app. */
  appendUserAgent: manifest.name,
  // The servers have other hosts than the phone app. Only native requests may reach them.
  plugins: { CapacitorHttp: { enabled: true } },
  android: { path: 'native/android', allowMixedContent: true },
  ios: { path: 'native/ios' },
} satisfies CapacitorConfig;
