import { reviewNames } from '@contract/records/training.ts';
import { effectsVolume, voiceVolume } from '@/widgets/sound/volumes.ts';
import { groundOf, reviewGroundOf } from '../art/index.ts';

/** How the drills of the course differ from those of a review. */
export const drillKinds = {
  element: {
    title: undefined,
    ground: groundOf,
    name: undefined, // the server sends the names of the level and the group
    enName: undefined,
    emptyAnswer: '',
    effectVolume: effectsVolume,
    /** Seconds before the first clock starts. */
    lookAround: 10,
  },
  review: {
    title: reviewNames.title,
    ground: reviewGroundOf,
    name: '跟读训练',
    enName: 'Repeat Training',
    emptyAnswer: '点击输入答题内容',
    effectVolume: voiceVolume,
    lookAround: 0,
  },
} as const;

export type DrillOwner = keyof typeof drillKinds;
