import { effectsVolume, voiceVolume } from '@/widgets/sound/volumes.ts';
import { groundOf, reviewGroundOf } from '../art/index.ts';

/** What tells the drills of the course from those of a review. */
export const drillKinds = {
  element: {
    title: undefined,
    ground: groundOf,
    name: '小学组-第一关',
    enName: 'Elementary school group`s challenge',
    group: '第一组课后习题',
    groupEn: 'Group 1 Post-class Exerclss',
    emptyAnswer: '',
    effectVolume: effectsVolume,
    /** Seconds before the first clock starts. */
    lookAround: 10,
  },
  review: {
    title: '生词复习',
    ground: reviewGroundOf,
    name: '跟读训练',
    enName: 'Repeat Training',
    group: undefined,
    groupEn: undefined,
    emptyAnswer: '点击输入答题内容',
    effectVolume: voiceVolume,
    lookAround: 0,
  },
} as const;

export type DrillOwner = keyof typeof drillKinds;
