import { computed, reactive, ref, shallowRef } from 'vue';
import type { SelfAssessment } from '@contract/records/learning.ts';
import { $http } from '@/core/http.ts';
import { getUserID } from '@/core/util/index.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { onShow, usePage, type Query } from '@/platform/pages/index.ts';
import { useLoad, type Loading } from '@/widgets/loading/useLoad.ts';
import { learner } from '../learner.ts';
import { pendingWord, type WordPlace } from '../nextWord.ts';
import { beginUnitTest } from '../unitTest.ts';
import { useFavourite } from '../useFavourite.ts';
import { wordIdOf } from '../word.ts';

/** The state of the word card. When the training of a word is over, the card shows the next word. */
export function useWordCard({ onTurn }: { onTurn: () => void }) {
  const page = usePage();
  // A visitor is led to the login page, so the card sends no requests for him.
  const query: Query = getUserID() ? page.query : {};
  const { unit_id = '', thesaurus_id = '', assignment_id = '', level_id = '', level_no = '' } = query;
  const favourites = useFavourite('word_id', thesaurus_id);

  // A word that an earlier training has left is ignored, unless a reload has closed this card during the training.
  const left = pendingWord.take();
  const { wordId, index = '', isTraining } = query;
  /** The current word, with its index in the list of the level or unit. */
  const place = shallowRef<Partial<WordPlace>>(
    isTraining && left ? left : { wordId, ...(index && { index: Number(index) }) },
  );
  page.remember(place.value);

  /** True while the card asks whether the pupil knows the word. It asks each time a word comes up. */
  const isAsking = ref(false);
  const word = useLoad(
    () => $http.getWordDetail({ ...learner(), word_id: place.value.wordId!, unit_id, thesaurus_id }),
    {
      when: place.value.wordId ? 'once' : 'later',
      trouble: '网络请求失败',
      use(data) {
        favourites.note(data.wordId, data.isFavorite);
        isAsking.value = true;
      },
    },
  );

  function turnTo(next: WordPlace) {
    place.value = next;
    page.remember({ wordId: next.wordId, index: next.index });
    isAsking.value = false;
    onTurn();
    void word.start();
  }

  const totalWords = Number(query.totalWords) || 0;
  const list = useLoad(() => $http.unitWordCards({ ...learner(), unit_id, pageNum: 1, pageSize: 100 }), {
    when: unit_id && !(wordId && totalWords) ? 'once' : 'later',
    trouble: '加载失败',
    use({ wordCards }) {
      const first = wordCards?.[0];
      if (!place.value.wordId && first) turnTo({ wordId: wordIdOf(first)!, index: 0 });
    },
  });

  /** Loaded on every show, because trainings and tests change the progress while this page is covered. */
  const unit = useLoad(() => $http.unitDetail({ ...learner(), assignment_id, unit_id, thesaurus_id }), {
    when: unit_id ? 'shown' : 'later',
  });

  onShow(() => {
    page.forget('isTraining');
    const next = pendingWord.take();
    if (next) turnTo(next);
  });

  const context = { thesaurus_id, assignment_id, level_no, level_id, unit_id };
  const isSending = ref(false);
  return reactive({
    /** The request whose state the page shows: the list of the unit until the first word is known, then the word. */
    loading: computed((): Loading<unknown> => (place.value.wordId ? word : list)),
    word: computed(() => word.data),
    isEmpty: computed(() => !place.value.wordId && list.data !== undefined),
    /** The position among all words, such as 3/10. Empty until both numbers are known. */
    counter: computed(() => {
      const total = totalWords || list.data?.total || list.data?.count;
      const { index: at } = place.value;
      return total && at !== undefined ? `${at + 1}/${total}` : '';
    }),
    isFavourite: computed(() => favourites.has(word.data?.wordId)),
    toggleFavourite: () => word.data && favourites.toggle(word.data.wordId),

    isAsking,
    isSending,
    async assess(recognition_status: SelfAssessment['items'][number]['recognition_status']) {
      if (isSending.value) return;
      isSending.value = true;
      const items = [{ word_id: Number(word.data!.wordId), recognition_status }];
      try {
        const { code, msg } = await $http.saveSelfAssessment({ ...learner(), assignment_id, unit_id, items });
        if (code === 200) isAsking.value = false;
        else toast(msg || '提交失败');
      } catch {
        toast('网络异常，请重试');
      } finally {
        isSending.value = false;
      }
    },

    train() {
      page.remember({ isTraining: 1 });
      return page.open('/pages/dome2/vocabularyTraining/vocabularyDetailTrain', {
        assessment_id: unit.data?.quiz?.assessment_id,
        wordId: place.value.wordId,
        ...context,
        index: place.value.index,
        totalWords: totalWords || list.data?.total,
      });
    },
    /** True when all words of the unit are trained. */
    canTest: computed(() => {
      const { levels = [] } = unit.data ?? {};
      return levels.length > 0 && levels.every(({ progress }) => progress.status === 'completed');
    }),
    test: () => beginUnitTest(context, page.open),
  });
}
export type WordCard = ReturnType<typeof useWordCard>;
