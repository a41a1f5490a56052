import { reactive } from 'vue';
import type { FinalPhase } from '@contract/finals.ts';
import type { WordAudio } from '@contract/records/stage.ts';
import type { ClipKind } from '@/games/index.ts';
import { tilesOf } from '../tiles.ts';

/** What the page of a group match shows. */
export function newGroupState() {
  const state = reactive({
    /** Nothing until the server has told it. */
    phase: undefined as FinalPhase | undefined,
    word: '',
    audio: {} as WordAudio,
    /** What a word is laid of, where it is not typed, and the pieces that lie in the answer. */
    pieces: [] as string[],
    tiles: [] as number[],
    answer: '',
    /** The answer was typed on this page: the server may not have heard all of it yet. */
    isTypedHere: false,
    isSubmitted: false,
    verdict: undefined as 'success' | 'error' | undefined,

    /** Seconds until the word is read; 0 while nobody counts. */
    readyIn: 0,
    /** Seconds left, and the full time. */
    seconds: 0,
    total: 0,
    percentage: 100,

    /** The pronouncer has the word: players listen. */
    isSpeaking: false,
    /** The clip that was asked for and has not come yet. */
    asked: undefined as ClipKind | undefined,
    hasRoundEnded: false,
    /** Words that leave only the way back. */
    alert: '',
    isLeaving: false,

    /** The player is asked for a word, and the page knows for which one. */
    get isAsked(): boolean {
      return state.phase === 'ANSWERING' && state.word !== '';
    },
    get mayAnswer(): boolean {
      return state.isAsked && !state.isSubmitted && !state.isSpeaking;
    },
    /** With the next player the next round begins, also for those who never hear his word. */
    enter(phase: FinalPhase | undefined) {
      state.phase = phase;
      if (phase !== 'RESULT') state.hasRoundEnded = false;
    },
    /** Another word begins, which the page has to ask for. */
    forgetWord() {
      Object.assign(state, { word: '', pieces: [] });
      state.takeAnswer('', false);
    },
    /** What the server knows of the answer to the present word. */
    takeAnswer(answer: string, isSubmitted: boolean) {
      const isRight = answer.toLowerCase() === state.word.toLowerCase();
      const verdict = isSubmitted && state.word ? (isRight ? 'success' : 'error') : undefined;
      const tiles = tilesOf(answer, state.pieces) ?? [];
      Object.assign(state, { answer, isSubmitted, verdict, tiles, isTypedHere: false });
    },
    resetClock() {
      Object.assign(state, { seconds: state.total, percentage: 100 });
    },
  });
  return state;
}
export type GroupState = ReturnType<typeof newGroupState>;
