import type { MascotState } from '../clips.ts';
import { bits, cup } from './bits.ts';
import type { Costume } from './costumes.ts';
import { acts, poseAt, type Act, type Bit, type Pose } from './poses.ts';
import * as rig from './rig.ts';
import { colour, crescent, ellipse, INK, joint, paint, type Ctx } from './shape.ts';

const SIDES = [-1, 1] as const;

/** Draws the whole figure: its feet stand at the origin. `t` runs from 0 to 1 through the act. */
export function drawFigure(ctx: Ctx, state: MascotState, t: number, wear: Costume): void {
  const act: Act = acts[state];
  const pose = poseAt(act, t);
  const beat = Math.sin(t * act.beats * 2 * Math.PI);
  const wide = 1 + (1 - pose.squash) * 0.7;
  ctx.lineJoin = ctx.lineCap = 'round';

  joint(ctx, { y: 2, wide: 1 - pose.lift / 90 }, () => paint(ctx, rig.shadow));
  drawBits(ctx, act, t, true);
  joint(ctx, { y: -pose.lift, turn: pose.lean, wide, high: pose.squash }, () => {
    const atHead = (draw: () => void) =>
      joint(ctx, { y: -116, turn: pose.tilt }, () => joint(ctx, { y: pose.nod - 57 }, draw));

    paint(ctx, wear.cape);
    for (const side of SIDES) drawWings(ctx, side, beat);
    atHead(() => paint(ctx, wear.crest));
    for (const side of SIDES) {
      joint(ctx, { x: side * 22, y: -4, wide: side }, () => paint(ctx, rig.foot(wear.boot)));
    }
    paint(ctx, [
      {
        d: rig.BODY,
        fill: rig.BEE.base,
        line: INK,
        inside: [
          ...(wear.suit ?? rig.stripes),
          crescent(-8, -72, 56, 62, wear.suit ? '#2b1a4a30' : rig.BEE.shade),
        ],
      },
    ]);
    paint(ctx, wear.skirt);
    paint(ctx, wear.collar ?? rig.fluff);
    atHead(() => drawHead(ctx, pose, wear));
    drawArm(ctx, -1, pose.leftX, pose.leftY, wear);
    if (pose.cup) joint(ctx, { x: pose.rightX, y: pose.rightY - 4, turn: 0.08 }, () => paint(ctx, cup));
    drawArm(ctx, 1, pose.rightX, pose.rightY, wear);
  });
  drawBits(ctx, act, t, false);
}

function drawWings(ctx: Ctx, side: number, beat: number) {
  joint(ctx, { x: side * 22, y: -102, wide: side }, () => {
    joint(ctx, { y: 10, turn: 0.5 + beat * 0.2 }, () => paint(ctx, rig.lowerWing));
    joint(ctx, { turn: -0.24 - beat * 0.22 }, () => paint(ctx, rig.upperWing));
  });
}

function drawHead(ctx: Ctx, pose: Pose, wear: Costume) {
  const [x, y] = wear.feelers ?? [26, -57];
  for (const side of SIDES) {
    joint(ctx, { x: side * x, y, turn: side * pose.feelers, wide: side }, () => paint(ctx, rig.feeler));
  }
  if (!wear.covered) paint(ctx, rig.tuft);
  const blush = `rgb(255 125 94 / ${0.6 * pose.blush})`;
  paint(ctx, [
    {
      d: rig.HEAD,
      fill: rig.BEE.base,
      line: INK,
      inside: [
        crescent(-5, -10, 81, 66, rig.BEE.shade),
        ...rig.gloss,
        { d: ellipse(57, 28, 12, 8), fill: blush, pair: true },
        ...(wear.hood ?? []),
      ],
    },
  ]);
  for (const side of SIDES) {
    // The light comes from one side: the shine is not mirrored with the eye.
    joint(ctx, { x: side * 34, y: 7, high: 1 - pose.lids }, () => {
      joint(ctx, { wide: side }, () => paint(ctx, rig.eyes[pose.eyes]));
      if (pose.eyes === 'open') paint(ctx, rig.shine);
    });
  }
  paint(ctx, rig.mouths[pose.mouth]);
  paint(ctx, wear.hat);
}

const SHOULDER = [43, -89] as const;
const [ARM_LENGTH, ARM_THICK, HAND] = [44, 8.5, 11.5];

/** An arm is one soft line from the open shoulder round the hand and back; a near hand bends the elbow out. */
function drawArm(ctx: Ctx, side: number, x: number, y: number, { sleeve = rig.BEE.base, glove }: Costume) {
  const [fromX, fromY] = [side * SHOULDER[0], SHOULDER[1]];
  const slack = Math.max(0, 1 - Math.hypot(x - fromX, y - fromY) / ARM_LENGTH);
  const elbowX = (fromX + x) / 2 + side * 30 * slack;
  const elbowY = (fromY + y) / 2 + 30 * slack + 3;
  const upper = Math.atan2(elbowY - fromY, elbowX - fromX);
  const lower = Math.atan2(y - elbowY, x - elbowX);
  const middle = Math.atan2(Math.sin(upper) + Math.sin(lower), Math.cos(upper) + Math.cos(lower));
  const beside = (px: number, py: number, turn: number, by: number) =>
    [px - Math.sin(turn) * by, py + Math.cos(turn) * by] as const;
  const wrist = Math.PI - Math.asin(ARM_THICK / HAND);

  const arm = new Path2D();
  arm.moveTo(...beside(fromX, fromY, upper, ARM_THICK));
  arm.quadraticCurveTo(
    ...beside(elbowX, elbowY, middle, ARM_THICK),
    x + HAND * Math.cos(lower + wrist),
    y + HAND * Math.sin(lower + wrist),
  );
  arm.arc(x, y, HAND, lower + wrist, lower - wrist, true);
  arm.quadraticCurveTo(
    ...beside(elbowX, elbowY, middle, -ARM_THICK),
    ...beside(fromX, fromY, upper, -ARM_THICK),
  );
  ctx.strokeStyle = INK;
  ctx.lineWidth = 4;
  colour(ctx, arm, sleeve);
  if (glove) {
    const hand = new Path2D();
    hand.arc(x, y, HAND, lower + wrist, lower - wrist, true);
    hand.closePath();
    colour(ctx, hand, glove);
    ctx.stroke(hand);
  }
  ctx.stroke(arm);
}

function drawBits(ctx: Ctx, act: Act, t: number, behind: boolean) {
  for (const bit of act.bits ?? []) if (Boolean(bit.behind) === behind) drawBit(ctx, bit, t);
}

function drawBit(ctx: Ctx, { kind, from, to, at, life, size = 1, falls }: Bit, t: number) {
  const age = ((t - at + 1) % 1) / life;
  if (age >= 1) return;
  const down = falls ? age * age : 1 - (1 - age) ** 2;
  const across = falls ? age : down;
  const scale = size * Math.min(1, age * 6, (1 - age) * 4);
  const [x, y] = [from[0] + (to[0] - from[0]) * across, from[1] + (to[1] - from[1]) * down];
  joint(ctx, { x, y, wide: scale, high: scale }, () => paint(ctx, bits[kind]));
}
