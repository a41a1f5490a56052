import { usePage } from '@/platform/pages/index.ts';
import type { Root } from './roots.ts';

/** True while the pupil returns to the graded words, which are further down on the learning page. */
let isWanted = false;
export const wanted = {
  take() {
    const was = isWanted;
    isWanted = false;
    return was;
  },
};

/** Goes back to the page on which the root is learned, or opens that page if it is not in the page stack. */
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
