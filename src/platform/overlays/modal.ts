import { shallowReactive, shallowRef, watch } from 'vue';
import { topPage } from '../pages/stack.ts';

export interface ModalQuestion {
  title?: string;
  text: string;
  confirm?: string;
  /** Without this text there is no cancel button. */
  cancel?: string;
  /** When this becomes true, the question closes by itself, and the answer is false. */
  isObsolete?: () => boolean;
}

export interface OpenModal extends ModalQuestion {
  answer: (confirmed: boolean) => void;
}

export const openModals = shallowReactive<OpenModal[]>([]);

/**
 * Asks a question above all pages. Other questions wait until it is answered. If the page that was on top
 * closes, the answer is false.
 */
export const askModal = (question: ModalQuestion) =>
  new Promise<boolean>((resolve) => {
    const page = topPage.value;
    const modal: OpenModal = {
      ...question,
      answer: (confirmed) => {
        stopWatching();
        openModals.splice(openModals.indexOf(modal), 1);
        resolve(confirmed);
      },
    };
    const stopWatching = watch(
      () => page?.closed || question.isObsolete?.(),
      () => modal.answer(false),
      { flush: 'sync' },
    );
    openModals.push(modal);
  });

export const picturePreview = shallowRef<{ pictures: string[]; start: number }>();

export const previewPictures = (pictures: string[], start = 0) =>
  (picturePreview.value = { pictures, start });
