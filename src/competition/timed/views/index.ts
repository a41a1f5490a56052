import type { Component } from 'vue';
import type { TimedAlias } from '@contract/records/stage.ts';
import ChoiceView from './ChoiceView.vue';
import ClueView from './ClueView.vue';
import GridView from './GridView.vue';
import WordView from './WordView.vue';

/** What each kind of game asks, and how its answer looks. */
export const views: Record<TimedAlias, Component> = {
  jspc: WordView,
  cytz: WordView,
  hysc: ChoiceView,
  jggpc: GridView,
  xspc: ClueView,
};
