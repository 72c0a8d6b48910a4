type Segment = readonly [x1: number, y1: number, x2: number, y2: number];

/** The part of a segment inside a rectangle; none when it lies outside or an end is no point. */
export function clipSegment(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  xmin: number,
  ymin: number,
  xmax: number,
  ymax: number,
): Segment | undefined {
  if (![x1, y1, x2, y2].every(Number.isFinite)) return undefined;
  const [dx, dy] = [x2 - x1, y2 - y1];
  let [enter, leave] = [0, 1];
  // For each side, how fast the segment leaves through it and how far away it is at the start.
  for (const [speed, distance] of [
    [-dx, x1 - xmin],
    [dx, xmax - x1],
    [-dy, y1 - ymin],
    [dy, ymax - y1],
  ] as const) {
    if (speed === 0 && distance < 0) return undefined;
    if (speed < 0) enter = Math.max(enter, distance / speed);
    if (speed > 0) leave = Math.min(leave, distance / speed);
  }
  if (enter > leave) return undefined;
  return [x1 + enter * dx, y1 + enter * dy, x1 + leave * dx, y1 + leave * dy];
}
