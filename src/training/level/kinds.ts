import { reviewNames } from '@contract/records/training.ts';
import { groundOf, reviewGroundOf } from '../art/index.ts';

/** How a level of the course differs from a review of words that the pupil has picked. */
export const levelKinds = {
  element: {
    title: undefined,
    ground: groundOf,
    overlay: 'train',
    drill: '/pages/train/element/elementTrainMatch',
    pickerNote: '本次训练将会从以下五个题型中随机出题',
    pickerNoteEn: 'This training will randomly select from 5 question types',
  },
  review: {
    title: reviewNames.title,
    ground: reviewGroundOf,
    overlay: 'review',
    drill: '/pages/reviewTrain/elementTrainMatch',
    pickerNote: '本次训练将会从以下题型中随机出题',
    pickerNoteEn: 'This training will randomly generate questions from the following types.',
  },
} as const;

export type LevelKind = keyof typeof levelKinds;
