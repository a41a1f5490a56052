/*
 * Keeps the latest training result of each word under a key made of root, level and word.
 */
import { ownWork } from '@/core/stored.ts';
import type { Root } from './roots.ts';
import { levelKeys, type LevelKey } from './words.ts';

const keyOf = ({ root }: Root, level: LevelKey, word: string) => `word_master_${root}_${level}_${word}`;

/** Stores whether the pupil has mastered the word in its latest training. */
export const noteMastery = (root: Root, level: LevelKey, word: string, isMaster: boolean) =>
  ownWork.set(keyOf(root, level, word), isMaster);

/**
 * Words without a stored result are left out, just like those stored as false.
 */
export const masteredWords = (root: Root) =>
  levelKeys.flatMap((level) =>
    root.levels[level]
      .map(({ word }) => word)
      .filter((word) => ownWork.get(keyOf(root, level, word)) === true),
  );
