import { usePage } from '@/platform/pages/index.ts';
import type { Root } from './roots.ts';

/** The pupil is on his way to the graded words, which lie further down on the learning page. */
let isWanted = false;
export const wanted = {
  take() {
    const was = isWanted;
    isWanted = false;
    return was;
  },
};

/** The way back to the page on which a root is learned, however many pages lie above it, or whether there is none. */
export function useLearningPage({ root }: Root) {
  const { backTo, redirect } = usePage();
  const toRootLearn = async () => {
    if (!(await backTo('/pages/dome2/rootLearn'))) await redirect('/pages/dome2/rootLearn', { root });
  };
  return {
    toRootLearn,
    toWords() {
      isWanted = true;
      return toRootLearn();
    },
  };
}
