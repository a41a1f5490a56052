import type { MascotState } from '../clips.ts';
import { bits, cup } from './bits.ts';
import type { Costume } from './costumes.ts';
import { acts, poseAt, type Act, type Bit, type Pose } from './poses.ts';
import * as rig from './rig.ts';
import { colour, crescent, ellipse, INK, joint, paint, pathOf, type Ctx } from './shape.ts';

const SIDES = [-1, 1] as const;

/** Draws the whole figure with its feet at the origin. `t` runs from 0 to 1 during the act. */
export function drawFigure(ctx: Ctx, state: MascotState, t: number, wear: Costume): void {
  const act: Act = acts[state];
  const pose = poseAt(act, t);
  const beat = Math.sin(t * act.beats * 2 * Math.PI);
  const wide = 1 + (1 - pose.squash) * 0.7;
  const sway = Math.sin(t * Math.round(act.beats / 4) * 2 * Math.PI);
  ctx.lineJoin = ctx.lineCap = 'round';

  joint(ctx, { y: 2, wide: 1 - pose.lift / 90 }, () => paint(ctx, rig.shadow));
  drawBits(ctx, act, t, true);
  joint(ctx, { y: -pose.lift, turn: pose.lean, wide, high: pose.squash }, () => {
    const atHead = (draw: () => void) =>
      joint(ctx, { y: -116, turn: pose.tilt }, () => joint(ctx, { y: pose.nod - 57 }, draw));

    joint(ctx, { y: -118, turn: sway * 0.03, wide: 1 + sway * 0.02 + pose.lift / 200 }, () =>
      joint(ctx, { y: 118 }, () => paint(ctx, wear.cape)),
    );
    for (const side of SIDES) drawWings(ctx, side, beat, wear.wings);
    atHead(() => paint(ctx, wear.crest));
    for (const side of SIDES) {
      const foot = { x: side * 22, y: -4, turn: (side * pose.lift) / 70, wide: side };
      joint(ctx, foot, () => paint(ctx, rig.foot(wear.boot)));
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
    const size = pose.prop * 1.15;
    const held = { x: pose.leftX, y: pose.leftY, turn: -0.42, wide: size, high: size };
    if (pose.prop) joint(ctx, held, () => paint(ctx, wear.prop));
    drawArm(ctx, -1, pose.leftX, pose.leftY, wear);
    if (pose.cup) joint(ctx, { x: pose.rightX, y: pose.rightY - 4, turn: 0.14 }, () => paint(ctx, cup));
    drawArm(ctx, 1, pose.rightX, pose.rightY, wear);
  });
  drawBits(ctx, act, t, false);
}

function drawWings(ctx: Ctx, side: number, beat: number, { upper, lower } = rig.ownWings) {
  joint(ctx, { x: side * 22, y: -102, wide: side }, () => {
    joint(ctx, { y: 10, turn: 0.5 + beat * 0.2 }, () => paint(ctx, lower));
    joint(ctx, { turn: -0.24 - beat * 0.22 }, () => paint(ctx, upper));
  });
}

function drawHead(ctx: Ctx, pose: Pose, wear: Costume) {
  const [x, y] = wear.feelers ?? [26, -57];
  for (const side of SIDES) {
    joint(ctx, { x: side * x, y, turn: side * pose.feelers, wide: side }, () =>
      paint(ctx, wear.feeler ?? rig.ownFeeler),
    );
  }
  if (!wear.covered) paint(ctx, rig.tuft);
  const { outline, cheek } = rig.headWith(pose.cheeks);
  const blush = `rgb(255 125 94 / ${0.6 * pose.blush})`;
  paint(ctx, [
    {
      d: outline,
      fill: rig.BEE.base,
      line: INK,
      inside: [
        crescent(-5, -10, 81, 66, rig.BEE.shade),
        ...rig.gloss,
        { d: cheek, fill: blush, pair: true },
        ...(wear.hood ?? []),
      ],
    },
  ]);
  joint(ctx, { x: pose.look }, () => {
    for (const side of SIDES) {
      // The light comes from one side, so the shine is not mirrored with the eye.
      joint(ctx, { x: side * 34, y: 7, high: 1 - pose.lids }, () => {
        joint(ctx, { wide: side }, () => paint(ctx, rig.eyes[pose.eyes]));
        if (pose.eyes === 'open') paint(ctx, rig.shine);
      });
    }
    paint(ctx, rig.mouths[pose.mouth]);
  });
  paint(ctx, wear.hat);
}

const SHOULDER = [43, -89] as const;
const [ARM_LENGTH, ARM_THICK, HAND] = [44, 8.5, 11.5];
const LINE_ENDS = ellipse(0, ARM_THICK, 2) + ellipse(0, -ARM_THICK, 2);

/** An arm is one thick line, open at the shoulder. When the hand is near the body, the elbow moves outwards. */
function drawArm(ctx: Ctx, side: number, x: number, y: number, { sleeve = rig.BEE.base, glove }: Costume) {
  const [fromX, fromY] = [side * SHOULDER[0], SHOULDER[1]];
  const slack = Math.max(0, 1 - Math.hypot(x - fromX, y - fromY) / ARM_LENGTH);
  const elbowX = (fromX + x) / 2 + side * 30 * slack;
  const elbowY = (fromY + y) / 2 + 30 * slack + 3;

  const arm = new Path2D();
  arm.moveTo(fromX, fromY);
  arm.quadraticCurveTo(elbowX, elbowY, x, y);
  const line = (edge: number, style: string) => {
    ctx.lineWidth = 2 * (ARM_THICK + edge);
    ctx.strokeStyle = style;
    ctx.stroke(arm);
  };
  const hand = (edge: number, fill: string) =>
    joint(ctx, { x, y }, () => colour(ctx, pathOf(ellipse(0, 0, HAND + edge)), fill));

  ctx.lineCap = 'butt';
  line(2, INK);
  // The two outlines of the arm end in round points on the body.
  const turn = Math.atan2(elbowY - fromY, elbowX - fromX);
  joint(ctx, { x: fromX, y: fromY, turn }, () => colour(ctx, pathOf(LINE_ENDS), INK));
  hand(2, INK);
  // The sleeve reaches a little into the body, so that no seam is visible.
  joint(ctx, { x: -side * 1.5 }, () => line(-2, sleeve));
  // A glove has an outline of its own. A bare hand has none towards the arm.
  if (glove) hand(2, INK);
  hand(-2, glove ?? sleeve);
  ctx.lineCap = 'round';
}

function drawBits(ctx: Ctx, act: Act, t: number, behind: boolean) {
  for (const bit of act.bits ?? []) if (Boolean(bit.behind) === behind) drawBit(ctx, bit, t);
}

function drawBit(ctx: Ctx, { kind, from, to, at, life, size = 1, falls, throbs }: Bit, t: number) {
  const age = ((t - at + 1) % 1) / life;
  if (age >= 1) return;
  // A falling object first flies up a little.
  const down = falls ? 1.5 * age * age - 0.5 * age : 1 - (1 - age) ** 2;
  const across = falls ? age : down;
  const throb = throbs ? 1 + 0.12 * Math.sin(age * throbs * 2 * Math.PI) : 1;
  const scale = size * throb * Math.min(1, age * 6, (1 - age) * 4);
  const [x, y] = [from[0] + (to[0] - from[0]) * across, from[1] + (to[1] - from[1]) * down];
  joint(ctx, { x, y, wide: scale, high: scale }, () => paint(ctx, bits[kind]));
}
