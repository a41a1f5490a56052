import { copyText } from '../clipboard.ts';

export interface Shared {
  text: string;
  url: string;
}

/** The system's own sheet, where the user chooses whom to send something. */
export interface ShareSheet {
  /** Where the system has no such sheet, text and link go to the clipboard instead. */
  open(what: Shared): Promise<'shared' | 'copied' | 'cancelled'>;
}

export const shareSheet: ShareSheet = {
  async open({ text, url }) {
    if (!navigator.share) return (await copyText(`${text} ${url}`)) ? 'copied' : 'cancelled';
    return navigator.share({ text, url }).then(
      () => 'shared',
      () => 'cancelled',
    );
  },
};
