import type { StudyStage, StudyUnit } from '@contract/records/learning.ts';
import { lookOf } from '../status.ts';

// The map is a snake: one step in the middle, two side by side below it, and so on. Lengths are in rpx, and the drawing
// is always 690 wide.

export const mapWidth = 690;

export interface MapStep {
  key: string;
  stage: StudyStage;
  /** Missing for the test of a stage. */
  unit?: StudyUnit;
  /** The number of the unit, counted over all stages. */
  number?: number;
  look: 'completed' | 'current' | 'locked';
  /** The heights of its upper edge and of its middle. */
  top: number;
  middle: number;
  /** The distance of its middle from the left, in per cent. */
  left: number;
}

const band = 520;
const slots = [
  { left: 50, top: 0 },
  { left: 22, top: band / 2 },
  { left: 78, top: band / 2 },
] as const;

/** The distance from a step's upper edge to the middle of its platform or crown. */
const toMiddle = { unit: 64, test: 50 };

export function placeOf(index: number) {
  const slot = slots[index % slots.length]!;
  return { left: slot.left, top: 60 + band * Math.floor(index / slots.length) + slot.top };
}

const testLooks: Record<string, MapStep['look']> = { completed: 'completed', ready_for_test: 'current' };

/** All steps in their order: the units of each stage, then its test. */
export function stepsOf(stages: StudyStage[]): MapStep[] {
  let number = 0;
  const steps = stages.flatMap((stage) => [
    ...(stage.units ?? []).map((unit) => ({
      key: `unit_${unit.unit_id}`,
      stage,
      unit,
      number: ++number,
      look: lookOf(unit.progress).unit,
    })),
    ...(stage.stage_test
      ? [
          {
            key: `stage_test_${stage.stage_test.assessment_id}`,
            stage,
            look: testLooks[stage.progress?.status] ?? ('locked' as const),
          },
        ]
      : []),
  ]);
  return steps.map((step, index) => {
    const place = placeOf(index);
    return { ...step, ...place, middle: place.top + toMiddle['unit' in step ? 'unit' : 'test'] };
  });
}

export const heightOf = (steps: MapStep[]) => Math.max(1500, (steps.at(-1)?.top ?? 0) + 320);

/** For each stage the upper edges of its first and its last step. */
export function stagesOf(steps: MapStep[]) {
  const tops = new Map<StudyStage, { top: number; bottom: number }>();
  for (const { stage, top } of steps) {
    const extent = tops.get(stage) ?? { top, bottom: top };
    tops.set(stage, { ...extent, bottom: top });
  }
  return [...tops.values()];
}

/** The path between two steps, as SVG: a straight line between neighbours, and a half circle to another height. */
export function wayBetween(from: MapStep, to: MapStep) {
  const [x, toX] = [from, to].map(({ left }) => (mapWidth * left) / 100);
  if (Math.abs(to.middle - from.middle) < band / 4) return `M${x} ${from.middle}L${toX} ${to.middle}`;
  const radius = (to.middle - from.middle) / 2;
  return from.left === slots[0].left
    ? `M${x} ${from.middle}H${toX}a${radius} ${radius} 0 0 0 0 ${2 * radius}`
    : `M${x} ${from.middle}a${radius} ${radius} 0 0 1 0 ${2 * radius}H${toX}`;
}

/** The current stage: the first one with an uncompleted unit, or the last one. */
export const stageInHand = (stages: StudyStage[]) =>
  stages.find(({ units }) => units?.some(({ progress }) => progress && progress.status !== 'completed')) ??
  stages.at(-1);

const digits = [...'零一二三四五六七八九'];

/** Chinese numerals up to 99. Larger numbers are easier to read in digits. */
export function numeral(number: number) {
  if (number >= 100) return String(number);
  const [tens, ones] = [Math.floor(number / 10), number % 10];
  if (tens === 0) return digits[ones]!;
  return `${tens > 1 ? digits[tens] : ''}十${ones ? digits[ones] : ''}`;
}
