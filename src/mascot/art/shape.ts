export type Ctx = CanvasRenderingContext2D;

/** One shape of the drawing: its outline as path text, its colours, and the shapes inside it. */
export interface Shape {
  d: string;
  fill?: string;
  line?: string;
  width?: number;
  /** Also drawn mirrored, for parts that come in pairs. */
  pair?: boolean;
  /** Shading and patterns. They end at the edge of this shape, and lie below its line. */
  inside?: Shape[];
}

export const INK = '#74411c';

const paths = new Map<string, Path2D>();

export function pathOf(d: string): Path2D {
  let path = paths.get(d);
  if (!path) paths.set(d, (path = new Path2D(d)));
  return path;
}

export function ellipse(x: number, y: number, rx: number, ry = rx): string {
  return `M${x - rx} ${y}a${rx} ${ry} 0 1 1 ${2 * rx} 0a${rx} ${ry} 0 1 1 ${-2 * rx} 0z`;
}

/** Everything except an ellipse. Inside a shape this leaves a crescent of shade, on the side away from the light. */
export function crescent(x: number, y: number, rx: number, ry: number, fill: string): Shape {
  return { d: `M-160-160V160H160V-160Z${ellipse(x, y, rx, ry)}`, fill };
}

/** Draws in the coordinates of a joint: moved, turned, and stretched or mirrored. */
export function joint(ctx: Ctx, { x = 0, y = 0, turn = 0, wide = 1, high = 1 }, draw: () => void): void {
  ctx.save();
  ctx.translate(x, y);
  ctx.rotate(turn);
  ctx.scale(wide, high);
  draw();
  ctx.restore();
}

export function paint(ctx: Ctx, shapes: Shape[] = []): void {
  for (const shape of shapes) {
    paintOne(ctx, shape);
    if (!shape.pair) continue;
    ctx.scale(-1, 1);
    paintOne(ctx, shape);
    ctx.scale(-1, 1);
  }
}

export function colour(ctx: Ctx, path: Path2D, fill: string): void {
  ctx.fillStyle = fill;
  ctx.fill(path);
}

function paintOne(ctx: Ctx, { d, fill, line, width = 4, inside }: Shape): void {
  const path = pathOf(d);
  if (fill) colour(ctx, path, fill);
  if (inside) {
    ctx.save();
    ctx.clip(path);
    paint(ctx, inside);
    ctx.restore();
  }
  if (line) {
    ctx.strokeStyle = line;
    ctx.lineWidth = width;
    ctx.stroke(path);
  }
}
