import type { Component } from 'vue';
import type { TimedAlias } from '@contract/records/stage.ts';
import ChoiceView from './ChoiceView.vue';
import ClueView from './ClueView.vue';
import GridView from './GridView.vue';
import WordView from './WordView.vue';

/** The view of each kind of game, with the question and the answer. */
export const views: Record<TimedAlias, Component> = {
  jspc: WordView,
  cytz: WordView,
  hysc: ChoiceView,
  jggpc: GridView,
  xspc: ClueView,
};
