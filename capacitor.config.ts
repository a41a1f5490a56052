import type { CapacitorConfig } from '@capacitor/cli';
import { manifest } from './phone/manifest.ts';

export default {
  appId: manifest.appId,
  appName: manifest.name,
  webDir: 'dist',
  backgroundColor: '#fdd52f',
  android: { path: 'native/android', allowMixedContent: true },
  ios: { path: 'native/ios' },
} satisfies CapacitorConfig;
