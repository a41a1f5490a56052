import type { EventTrackSummary } from '@contract/records/track.ts';

type Values = Pick<EventTrackSummary['event_detail_data'], 'total_point' | 'total_use_time' | 'accuracy'>;
type Place = readonly [x: number, y: number];

/** The value at the end of each axis: points, seconds, per cent. */
const most = [100, 60, 100] as const;
const share = (value: number, all: number) => Math.min(1, Math.max(0.1, value / all));

/** The score, the speed and the accuracy as a triangle, with coordinates in pixels for this page width. */
export function chartOf({ total_point, total_use_time, accuracy }: Values, pageWidth: number) {
  const width = 0.45 * pageWidth;
  const height = 0.9 * width;
  const radius = 0.35 * Math.min(width, height);
  const [x, y] = [width / 2, height / 2];
  const corners = ([top, left, right]: readonly [number, number, number]): [Place, Place, Place] => {
    const [across, down] = [radius * Math.cos(Math.PI / 6), radius * Math.sin(Math.PI / 6)];
    return [
      [x, y - radius * top],
      [x - across * left, y + down * left],
      [x + across * right, y + down * right],
    ];
  };
  const speed = share(total_use_time, most[1]);
  const right = share(accuracy, most[2]);
  return {
    width,
    height,
    backdrop: { x: 0.2 * width, y: 0.2 * height - 12, width: 0.6 * width, height: 0.6 * height },
    axes: corners([1, 1, 1]),
    // With both values close to 0, a small difference would look like a drawing error, so both get the same length.
    values: corners([share(total_point, most[0]), speed, speed === 0.1 && right < 0.2 ? 0.1 : right]),
  };
}
