import { copyText } from '../clipboard.ts';

export interface Shared {
  text: string;
  url: string;
}

/** The system's share sheet, where the user chooses an app or a person to send something to. */
export interface ShareSheet {
  /**
   * If the system has no share sheet, or the sheet fails, the text and the link are copied to the clipboard.
   */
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
