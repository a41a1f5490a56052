declare module 'espeak-ng' {
  interface Run {
    FS: { readFile(path: string): Uint8Array };
  }
  /** Runs the speech program once. Its files are in memory. */
  export default function espeak(options: { arguments: string[] }): Promise<Run>;
}
