import { reactive } from 'vue';
import type { FinalPhase } from '@contract/finals.ts';
import type { WordAudio } from '@contract/records/stage.ts';
import type { ClipKind } from '@/games/index.ts';
import { tilesOf } from '../tiles.ts';

/** The state that the page of a group match shows. */
export function newGroupState() {
  const state = reactive({
    /** Undefined until the server has sent it. */
    phase: undefined as FinalPhase | undefined,
    word: '',
    audio: {} as WordAudio,
    /** The pieces of the word, if it is not typed, and the positions of those in the answer. */
    pieces: [] as string[],
    tiles: [] as number[],
    answer: '',
    /** The answer was typed on this page, so the server may not have received all of it. */
    isTypedHere: false,
    isSubmitted: false,
    verdict: undefined as 'success' | 'error' | undefined,

    /** Seconds until the word is read, or 0 without a countdown. */
    readyIn: 0,
    /** Seconds left, and the full time. */
    seconds: 0,
    total: 0,
    percentage: 100,

    /** A clip of the word plays, and the player cannot answer. */
    isSpeaking: false,
    /** The clip that the player has requested, until it plays. */
    asked: undefined as ClipKind | undefined,
    hasRoundEnded: false,
    /** A message after which the page closes. */
    alert: '',
    isLeaving: false,

    /** The player has to answer, and the page knows the word. */
    get isAsked(): boolean {
      return state.phase === 'ANSWERING' && state.word !== '';
    },
    get mayAnswer(): boolean {
      return state.isAsked && !state.isSubmitted && !state.isSpeaking;
    },
    /** The next round begins with the next player, also on devices that do not get that player's word. */
    enter(phase: FinalPhase | undefined) {
      state.phase = phase;
      if (phase !== 'RESULT') state.hasRoundEnded = false;
    },
    /** Another word begins, which the page has to load. */
    forgetWord() {
      Object.assign(state, { word: '', pieces: [] });
      state.takeAnswer('', false);
    },
    /** Shows the server's state of the answer to the current word. */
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
