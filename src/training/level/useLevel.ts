import { computed, reactive, ref, shallowRef } from 'vue';
import type { ApiResponse } from '@contract/index.ts';
import type { Numeric } from '@contract/records/room.ts';
import {
  reviewNames,
  type GroupDetail,
  type LevelGroup,
  type TrainingWord,
} from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { useSystemStore } from '@/core/store.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import type { LevelKind } from './kinds.ts';

/** The id of the group that stands for the final test of a level. */
const finalTest = '0';

/** The words that a pupil learns group by group, and his progress in each group. */
export function useLevel(kind: LevelKind) {
  const { query } = usePage();
  const system = useSystemStore();

  const names = ref<{ title: string; en_title: string } | undefined>(
    kind === 'review' ? reviewNames : undefined,
  );
  const groups = shallowRef<LevelGroup[]>([]);
  const wordCount = ref(0);
  /** Undefined until the words are loaded. A review has only one group. */
  const groupId = ref<string>();
  const isTest = computed(() => groupId.value === finalTest);

  const words = shallowRef<TrainingWord[]>([]);
  const playId = ref<Numeric>('');
  const index = ref(0);
  /** The words of each group that were drilled in its current pass, today or earlier. */
  const finished = reactive(new Map<string | undefined, Set<string>>());
  const finishedHere = computed(() => finished.get(groupId.value)?.size ?? 0);

  function open(id: string, reply: ApiResponse<GroupDetail>) {
    const { code, msg, data } = reply;
    if (code !== 200) toast(msg);
    else {
      groupId.value = id;
      words.value = data.word_list;
      playId.value = data.play_id;
      finished.set(id, new Set(data.done_words));
      const next = data.word_list.findIndex(({ word }) => !data.done_words.includes(word));
      index.value = next < 0 ? Math.max(0, data.word_list.length - 1) : next;
      if (data.word_list.length === 0) toast('当前组词库中还未录入单词！');
    }
    return reply;
  }

  async function openGroup(id: Numeric): Promise<ApiResponse<unknown>> {
    if (String(id) !== finalTest) return open(String(id), await $http.getGroupDetail({ group_id: id }));
    groupId.value = finalTest;
    return { code: 200, msg: '', data: null };
  }

  /** The group to open first. Without it, the one that the pupil has reached opens. */
  let wanted = query.group_id;

  async function loadLevel() {
    const reply = await $http.getLevelDetailList({ level_id: query.level_id ?? '' });
    if (reply.code !== 200) return reply;
    const { data } = reply;
    names.value = data;
    groups.value = data.groups;
    wordCount.value = data.word_count;
    // A test that was passed can be taken again, unless a later group is in progress.
    const inHand = ({ id, progress }: LevelGroup) =>
      progress === '1' || (String(id) === finalTest && progress === '2');
    const reached = data.groups.findLast(inHand)?.id ?? finalTest;
    if (!groupId.value) return openGroup(wanted || reached);
    return isTest.value || (await isStillOpen(groupId.value)) ? reply : openGroup(reached);
  }

  /**
   * The server finishes a group with its last answer, even if the drill could not report this to the page. It then has
   * a new play for the group.
   */
  async function isStillOpen(id: string) {
    const { code, data } = await $http.getGroupDetail({ group_id: id });
    return code !== 200 || data.play_id === playId.value;
  }

  async function loadReview() {
    const reply = await $http.create_words_review({ words: query.wordArrayList ?? '' });
    if (reply.code === 200) system.globalBannerLogoUrl = reply.data.logo;
    return open('review', reply);
  }

  const level = reactive({
    names,
    groups,
    groupId,
    isTest,
    words,
    playId,
    index,
    word: computed(() => words.value[index.value]),
    /** The pupil can step forward to the first word that he has not drilled yet. */
    hasNext: computed(() => index.value < Math.min(finishedHere.value, words.value.length - 1)),
    isComplete: computed(
      () =>
        words.value.length > 0 && finishedHere.value === new Set(words.value.map(({ word }) => word)).size,
    ),
    counter: computed(() =>
      isTest.value
        ? `1/${wordCount.value}`
        : `${words.value.length && index.value + 1}/${words.value.length}`,
    ),

    load: kind === 'review' ? loadReview : loadLevel,
    openGroup,

    step(by: -1 | 1) {
      index.value = Math.min(words.value.length - 1, Math.max(0, index.value + by));
      if (by < 0 && index.value === 0) toast('当前是第一个词');
      if (by > 0 && index.value === words.value.length - 1) toast('当前是最后一个词');
    },

    /** Called after the drill of a word. */
    finishWord(word: string) {
      const done = finished.get(groupId.value) ?? new Set();
      if (done.has(word)) return;
      finished.set(groupId.value, new Set([...done, word]));
      index.value = Math.min(words.value.length - 1, index.value + 1);
    },

    /** Called after the drill of all words. The next `load` opens the group that the pupil has reached. */
    finishGroup() {
      groupId.value = wanted = undefined;
      words.value = [];
    },
  });
  return level;
}
