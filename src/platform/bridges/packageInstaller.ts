import { system } from './system.ts';

export type InstallOutcome =
  /** The new version is in place; the app starts again. */
  | 'installed'
  /** The system's browser fetches the package, and its installer asks the user. */
  | 'handed over'
  /** The package could not be fetched. */
  | 'unreachable'
  /** The package is damaged, not signed by us, or the user said no. */
  | 'refused';

/** Puts a newer version of the app in place of the running one. */
export interface PackageInstaller {
  /**
   * An implementation fetches over https only and installs nothing that does not carry the signature of the running
   * app. `onProgress` tells the bytes written so far and, when the server says it, how many there will be.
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
