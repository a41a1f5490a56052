import { system } from './system.ts';

export type InstallOutcome =
  /** The new version is installed, and the app restarts. */
  | 'installed'
  /** The system's browser downloads the package, and its installer asks the user. */
  | 'handed over'
  /** The package could not be downloaded. */
  | 'unreachable'
  /** The package is damaged, not signed by us, or the user refused it. */
  | 'refused';

/** Replaces the running app with a newer version. */
export interface PackageInstaller {
  /**
   * An implementation downloads over https only, and installs only packages with the signature of the running
   * app. `onProgress` gets the bytes written so far and, if the server sends it, the total.
   */
  install(
    address: string,
    onProgress: (written: number, total: number | undefined) => void,
  ): Promise<InstallOutcome>;
}

export const packageInstaller: PackageInstaller = {
  async install(address) {
    return system.openInBrowser(address) ? 'handed over' : 'unreachable';
  },
};
