import { computed, reactive, ref, shallowRef } from 'vue';
import type { GroupRecord, PlayDateEntry } from '@contract/records/training.ts';
import { $http } from '@/core/http.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';
import type { GroupStep } from '../GroupSteps.vue';

/** The pupil's record in a level, one group at a time: his latest play, or the one that he chooses. */
export function useGroupRecord() {
  const { query, open } = usePage();
  const { level_id = '', stageType } = query;

  /** Kept while the record of another group is loading. */
  const groups = shallowRef<GroupRecord['level_info']['groups']>([]);
  /** The index of the group in its level. */
  const index = ref(0);
  /** Empty until the first record is loaded. */
  const groupId = computed(() => groups.value[index.value]?.id ?? '');
  const play = shallowRef<PlayDateEntry>();

  const record = useLoad(
    () =>
      $http.get_play_record_detail({
        level_id,
        group_id: groupId.value,
        ...(play.value && { play_id: play.value.id }),
      }),
    { use: ({ level_info }) => (groups.value = level_info.groups) },
  );

  function show(place: number, chosen?: PlayDateEntry) {
    index.value = place;
    play.value = chosen;
    void record.start();
  }

  return reactive({
    record,
    play,
    choose: (chosen: PlayDateEntry | undefined) => show(index.value, chosen),
    steps: computed(() =>
      groups.value.map(({ id, name, has_track }, place): GroupStep => {
        const isHere = has_track && place === index.value;
        return { id, name, look: isHere ? 'current' : has_track ? 'done' : 'locked', isHere };
      }),
    ),
    hasLast: computed(() => index.value > 0),
    hasNext: computed(() => Boolean(groups.value[index.value + 1]?.has_track)),
    pick: (place: number) => groups.value[place]!.has_track && show(place),
    step(by: 1 | -1) {
      const next = groups.value[index.value + by];
      if (by > 0 && next && !next.has_track) return;
      if (next) show(index.value + by);
      if (by < 0 && index.value === 0) toast('当前是第一组');
      if (by > 0 && index.value >= groups.value.length - 1) toast('当前是最后一组');
    },
    learnAgain: () =>
      open('/pages/train/element/elementTrainLevel', {
        level_id,
        group_id: groupId.value,
        stageType,
        toResMatch: 'toResMatch',
      }),
  });
}
