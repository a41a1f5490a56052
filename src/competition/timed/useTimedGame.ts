import { computed, onScopeDispose, reactive, ref, toRef } from 'vue';
import { refusedCode } from '@contract/index.ts';
import type { GamePlace, TimedAlias } from '@contract/records/stage.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { usePageVoice } from '@/games/index.ts';
import { isOnline } from '@/platform/network.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { usePage } from '@/platform/pages/index.ts';
import { useTimers } from '@/platform/timers.ts';
import type { NetworkChangeEvent } from '@/widgets/network/NetworkMonitor.vue';
import { insist, useAnswerSubmit } from '@/widgets/network/useAnswerSubmit.ts';
import { useMatchLink } from '../match/useMatchLink.ts';
import { newTimedState, timedEngine, type Venue } from './engine.ts';
import { keepProgress } from './keptGame.ts';
import { kinds } from './kinds.ts';
import type { NextGame } from './useNextGame.ts';
import { venues } from './venues.ts';

const success = (streak: number) => `/static/mp3/game/success_0${Math.min(5, streak)}.mp3`;

/** Connects the engine with its page: the sounds, the requests, and the stored game. */
export function useTimedGame(alias: TimedAlias, at: Venue, nextGame: NextGame) {
  const page = usePage();
  const { after, every } = useTimers();
  const venue = venues[at];
  const kind = kinds[alias];
  const game = stored.get('ai_gameObject');
  const id = page.query[venue.query] ?? '';
  if (game?.game_alias !== alias || !game.test_wordlist?.length || !venue.isOwn(game, id)) return undefined;

  const state = reactive(newTimedState(game, kind));
  let whenHeard: (() => void) | undefined;
  const voice = usePageVoice({
    effect(isRight) {
      if (!isRight) return '/static/mp3/error.mp3';
      return kind.isOneGrid ? '/static/mp3/success.mp3' : success(state.streak);
    },
    onTrouble() {
      // Without a network the game waits. It plays the clip again when the network is back.
      if (!voice.clip && isOnline()) whenHeard?.();
    },
  });
  const answers = useAnswerSubmit(venue.submit, {
    downtime: toRef(state, 'downtime'),
    onResent: () => engine.resent(),
    onRefused: () => engine.refuse(),
  });

  /** Ends the stage for a player who can no longer start or end a game. False for a game played alone. */
  function endStage() {
    if (at === 'stage') engine.submitAll();
    return at === 'stage';
  }

  /** Why the stage has ended early for this player. */
  const reason = ref('');

  const engine = timedEngine(game, kind, at, state, {
    after,
    every,
    say(url, pause, onHeard) {
      whenHeard = onHeard;
      voice.say(url, url === venue.clip(word.value, 'definition') ? 'definition' : 'word', onHeard, pause);
    },
    saying: () => voice.clip,
    hush: voice.stop,
    judge: (isRight) => voice.judge(isRight),
    tell: (text) => toast(text, { top: '50%' }),
    clip: venue.clip,
    isPaused: () => answers.timerPaused.value,
    isSending: () => answers.submitting.value,
    async start() {
      let place = { status: 2, current_index: 0 } as GamePlace;
      const isDone = await insist(async () => {
        const reply = await venue.start(game, id);
        if (reply.code === 200) place = reply.data;
        return reply;
      }, endStage);
      return isDone && place;
    },
    end: () =>
      insist(
        async () => {
          const reply = await venue.end(game, id);
          if (reply.code !== refusedCode || !endStage()) return reply;
          reason.value = reply.msg;
          return { ...reply, code: 200 };
        },
        () => true,
      ),
    submit: (answer) => answers.submitAnswer({ ...venue.owner(game, id), ...answer } as never),
    giveUp: answers.giveUp,
    async check(code) {
      const reply = await $http.checkWord({ code }).catch(() => undefined);
      if (reply?.code !== 200) return undefined;
      const [first] = reply.data ?? [];
      return first ? (first.answer.toLowerCase().includes('yes') ? 'yes' : 'no') : 'silent';
    },
    next: nextGame.open,
    remember: (progress) => keepProgress(game, progress),
  });
  const word = computed(() => game.test_wordlist[state.index] ?? game.test_wordlist.at(-1)!);
  onScopeDispose(engine.close);

  if (at === 'stage') {
    useMatchLink({
      query: () => ({ match_id: id }),
      heart: { game: 'jspc', every: 5000 },
      onPush: ({ content }) => content === 'submit_all' && engine.submitAll(),
    }).connect();
  }
  engine.begin();

  return reactive({
    ...engine,
    at,
    game,
    state,
    kind,
    word,
    voice,
    onNetworkChange(event: NetworkChangeEvent) {
      engine.catchUp();
      const { isConnected, disconnectDuration: away } = event;
      // The clock of a word may have started later than the failure, or not yet.
      answers.onNetworkChange({ ...event, disconnectDuration: Math.min(away, engine.clockAge()) });
      if (isConnected && away) engine.goOn();
    },
    reason,
    title: venue.title(game),
    header: venue.header(game),
    /** In a grid the bee does not react, because there is always another word. */
    mascot: computed(() => (kind.isOneGrid ? 'donghua_daiji' : voice.mascot)),
    percentage: computed(() => Math.trunc((state.downtime / game.test_time_length) * 100)),
    isQuiet: computed(() => voice.mascot !== 'donghua_daiji' || ['intro', 'finished'].includes(state.phase)),
    progress: computed(() => {
      const { length } = game.test_wordlist;
      return `${Math.min(state.index + 1, length)}/${length}`;
    }),
    /** The right answer, only in games played alone: in a stage, other players may still get the same words. */
    solution: computed(() =>
      at === 'ai' && state.verdict === 'error' && !kind.isOneGrid ? word.value.word : undefined,
    ),
    /** A request has failed, and the player has to send it again. */
    isWaiting: computed(() => state.isStuck || state.phase === 'held'),
    /** The player can type. */
    isOpen: computed(() => state.phase === 'answering' && state.isTyping),
    /** Opens the next page after the last message. */
    finish() {
      if (state.phase !== 'finished') return;
      if (reason.value || (at === 'stage' && kind.endsInLobby)) void page.back();
      else void page.redirect(venue.results, { [venue.query]: id });
    },
  });
}
export type TimedGame = NonNullable<ReturnType<typeof useTimedGame>>;
