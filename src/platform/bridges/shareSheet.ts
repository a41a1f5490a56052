import { copyText } from '../clipboard.ts';

export interface Shared {
  text: string;
  url: string;
}

/** The system's own sheet, where the user chooses whom to send something. */
export interface ShareSheet {
  /** Where the system has no such sheet, or it fails, text and link go to the clipboard instead. */
  open(what: Shared): Promise<'shared' | 'copied' | 'cancelled'>;
}

export const shareSheet: ShareSheet = {
  async open({ text, url }) {
    try {
      if (navigator.share) {
        await navigator.share({ text, url });
        return 'shared';
      }
    } catch (problem) {
      if ((problem as Error).name === 'AbortError') return 'cancelled'; // by the user
    }
    return (await copyText(`${text} ${url}`)) ? 'copied' : 'cancelled';
  },
};
