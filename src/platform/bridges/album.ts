/** The device's picture album. */
export interface Album {
  /** Lets the user choose one picture; nothing when he changes his mind. */
  pick(): Promise<File | undefined>;
}

export const album: Album = {
  pick: () =>
    new Promise((resolve) => {
      const input = document.createElement('input');
      input.type = 'file';
      // Named one by one, because phones then turn their own formats into one of these.
      input.accept = 'image/jpeg,image/png,image/webp,image/gif';
      input.addEventListener('change', () => resolve(input.files?.[0]));
      input.addEventListener('cancel', () => resolve(undefined));
      input.click();
    }),
};
