import { ownWork } from '@/core/stored.ts';
import type { Root } from './roots.ts';
import type { LevelKey } from './words.ts';

const keyOf = ({ root }: Root, level: LevelKey, word: string) => `word_master_${root}_${level}_${word}`;

/** The verdict of a word's last drill. */
export const noteMastery = (root: Root, level: LevelKey, word: string, isMaster: boolean) =>
  ownWork.set(keyOf(root, level, word), isMaster);

/** A level is complete when the pupil has mastered all its words. */
export const isComplete = (root: Root, level: LevelKey) =>
  root.levels[level].every(({ word }) => ownWork.get(keyOf(root, level, word)) === true);
