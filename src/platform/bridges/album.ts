/** The device's picture album. */
export interface Album {
  /** Lets the user choose one picture. Undefined if the user cancels. */
  pick(): Promise<File | undefined>;
}

/** Safari forgets an input and its events if nothing refers to it while the user chooses. */
let input: HTMLInputElement;

export const album: Album = {
  pick: () =>
    new Promise((resolve) => {
      input = document.createElement('input');
      input.type = 'file';
      // Each type is named because phones then convert their own formats to one of these.
      input.accept = 'image/jpeg,image/png,image/webp,image/gif';
      input.addEventListener('change', () => resolve(input.files?.[0]));
      input.addEventListener('cancel', () => resolve(undefined));
      input.click();
    }),
};
