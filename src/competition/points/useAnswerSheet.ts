import { computed, onScopeDispose, reactive, watch } from 'vue';
import type { QuestionItem } from '@contract/records/points.ts';
import { $http } from '@/core/http.ts';
import { clipOf, usePageVoice, type ClipKind } from '@/games/index.ts';
import { useSavedFiles } from '@/platform/files.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { relaunch, usePage } from '@/platform/pages/index.ts';
import { useTimers, type Stop } from '@/platform/timers.ts';
import type { NetworkChangeEvent } from '@/widgets/network/NetworkMonitor.vue';
import { useMatchLink } from '../match/useMatchLink.ts';
import { handIn } from './handIn.ts';
import { fetchFiles, lacksFiles, pause } from './prepare.ts';
import { pointsKinds } from './kinds.ts';
import { keptSet, type KeptSet } from './questionSet.ts';
import { newSheetState, sheetEngine } from './sheet.ts';
import { venueOf, type VenueName } from './venues.ts';

/** The first two attempts play the saved clip, and the third one plays it from the network. */
const savedTries = 2;
const tries = 3;

function readSet(kept: KeptSet) {
  const set = kept.read();
  if (!set) toast('题目数据加载中，请重试');
  else if (typeof set !== 'object') toast('答题数据损坏');
  else if (!set.questionList?.length) toast('题目数据不完整');
  else return set;
  return undefined;
}

/** Connects the engine with its page: the sounds, the storage on the device, and the server. */
export function useAnswerSheet(at: VenueName) {
  const { query, redirect, remember, back } = usePage();
  const { after, every } = useTimers();
  const venue = venueOf(at);
  /** Opens the next page after the last message. */
  function finish() {
    const place = venue.leadsTo(query);
    void (venue.isRelaunch?.(query) ? relaunch(...place) : redirect(...place));
  }
  if (query.isTaken) return void finish(); // the player has reloaded the page while the last message was open

  const kept = keptSet(venue.key(query));
  const set = readSet(kept);
  const header = set && venue.header(set);
  if (!set || !header) return undefined;

  const state = reactive(newSheetState());
  const questions = reactive(set.questionList);
  const question = computed(() => questions[state.index]!);
  watch(questions, () => kept.write({ ...set, questionList: questions, topicIndex: state.index }));

  const files = useSavedFiles();
  /** Ends the download of the files that were missing at the start. */
  const rest = new AbortController();
  onScopeDispose(() => rest.abort());
  const voice = usePageVoice({
    effect: (isRight) =>
      `/static/mp3/${isRight ? `game/success_0${Math.min(5, state.streak)}` : 'error'}.mp3`,
    onTrouble: () => attempt < savedTries && savedClip() && sayWord(savedTries),
  });
  let attempt = 0;
  let callOffSay: Stop | undefined;
  const savedClip = () => files.addresses.get(question.value.word_url_item ?? '');

  /** Plays the word, and tries again if the sound does not start. */
  function sayWord(from = 0) {
    attempt = from;
    callOffSay?.();
    voice.say((attempt < savedTries && savedClip()) || question.value.wordUrl, 'word');
    callOffSay = after(5000, () => {
      if (voice.clip !== 'word' || voice.mascot === 'donghua_shuohua') return;
      voice.stop();
      if (attempt + 1 < tries) callOffSay = after(1000, () => sayWord(attempt + 1));
      else toast('音频播放失败，请重试');
    });
  }

  const engine = sheetEngine(questions, state, venue.rules, {
    after,
    every,
    say() {
      callOffSay?.();
      callOffSay = after(1000, sayWord);
    },
    hush() {
      callOffSay?.();
      voice.stop();
    },
    judge(isRight) {
      callOffSay?.();
      voice.judge(isRight);
    },
    tell: (text) => toast(text),
    async handIn() {
      rest.abort();
      const trouble = await handIn(venue, query, questions);
      if (!trouble) remember({ isTaken: 1 });
      return trouble;
    },
  });

  const pictureOf = ({ item, itemPath = '' }: NonNullable<QuestionItem['childen']>[number]) =>
    files.addresses.get(itemPath) ?? item;

  /** Downloads the missing files while the player answers. */
  async function fetchRest() {
    const { folder } = kept;
    const { signal } = rest;
    while (lacksFiles(questions)) {
      await fetchFiles(questions, { folder, signal, tell: () => undefined }).catch(() => undefined);
      signal.throwIfAborted();
      await files.open(folder);
      if (lacksFiles(questions)) await pause(10_000, signal);
    }
  }

  async function open() {
    await files.open(kept.folder).catch(() => undefined); // without saved files, everything is loaded from the network
    for (const { alias, childen = [] } of questions)
      if (alias === 'chllk1') childen.forEach((option) => (new Image().src = pictureOf(option)));
    engine.begin();
    await fetchRest().catch(() => undefined); // aborted
  }
  void open();

  if (venue.channel) {
    const { match_id = '' } = query;
    void $http.ajax_jifen_start({ match_id }).catch(() => undefined); // the player can answer anyway
    useMatchLink({
      query: () => ({ from: 'app', match_id, ...venue.channel }),
      heart: { game: 'ai电竞', every: 30_000 },
      onPush: ({ content }) => void (content === 'submit_all' && engine.submitAll()),
    }).connect();
  }

  return reactive({
    ...engine,
    state,
    questions,
    question,
    kind: computed(() => pointsKinds[question.value.alias]),
    header,
    voice,
    pictureOf,
    solution: computed(() =>
      venue.rules.showsSolution && state.verdict === 'error'
        ? question.value.success_item || question.value.word
        : undefined,
    ),
    percentage: computed(() => (state.downtime / question.value.downTime) * 100),
    ask(clip: ClipKind) {
      if (clip === 'word') return sayWord();
      if (venue.hintsLast && voice.clip === clip) return undefined;
      callOffSay?.();
      attempt = tries; // no further attempts: if a hint fails, the word must not play in its place
      return voice.say(clipOf(question.value, clip), clip);
    },
    onNetworkChange({ isConnected }: NetworkChangeEvent) {
      if (isConnected) engine.networkIsBack();
      else toast('网络已断开，请检查网络设置');
    },
    leave: back,
    finish,
  });
}
export type AnswerSheetState = NonNullable<ReturnType<typeof useAnswerSheet>>;
