import { followToEnd } from "../../numeric/index.ts";
import type { RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { GraphPoint } from "../evaluate/index.ts";
import type { CanvasSize, HoleMark, Polyline } from "./itemGeometry.ts";

const MOST_MARKS = 200;
const MOST_CANDIDATES = 20_000;
const MOST_ANGLES = 2000;

/** So many pixels from a place the curve is where it is there, and its values aren't rounding yet. */
const CLOSE = 1 / 512;

const toDigits = (value: number, digits = 12) => Number(value.toPrecision(digits));

/** Graph units per pixel. */
interface Pixel {
  readonly x: number;
  readonly y: number;
}

const pixelOf = (view: ViewRect, { W, H }: CanvasSize): Pixel => ({
  x: (view.x1 - view.x0) / Math.max(1, W),
  y: (view.y1 - view.y0) / Math.max(1, H),
});

const isInside = ({ x, y }: GraphPoint, { x0, x1, y0, y1 }: ViewRect, pixel: Pixel) =>
  x >= x0 && x <= x1 && y >= y0 - 2 * pixel.y && y <= y1 + 2 * pixel.y;

/** The value that f comes near on both sides of a, where it has none itself. */
function limitAt(f: RealFunction, a: number, pixel: Pixel): number | undefined {
  const step = CLOSE * pixel.x;
  const [left, right] = [f(a - step), f(a + step)];
  if (!Number.isFinite(left) || !Number.isFinite(right)) return undefined;
  const limit = toDigits((left + right) / 2);
  const isNear = (y: number) => Math.abs(y - limit) <= 2 * pixel.y;
  // A curve that swings or rises is near there by chance, but not all the way.
  const isLevel = [-8, -4, -2, -1, 1, 2, 4, 8].every((steps) => isNear(f(a + steps * step)));
  const staysNear = (x: number, y: number) => isNear(followToEnd(f, [x, y], a, pixel.y)[1]);
  return isLevel && staysNear(a - step, left) && staysNear(a + step, right) ? limit : undefined;
}

/** The places from `from` to `to` where a typed function may have a hole: short decimals, thirds, parts of π. */
function* candidates(from: number, to: number, exponent: number): Generator<number> {
  // One division gives the nearest double to a decimal, which repeated steps would miss.
  const place = (k: number, parts: number) =>
    exponent < 0 ? k / (parts * 10 ** -exponent) : (k * 10 ** exponent) / parts;
  const step = 10 ** exponent;
  if ((to - from) / step <= MOST_CANDIDATES) {
    for (const parts of [1, 3]) {
      const last = Math.floor((parts * to) / step);
      for (let k = Math.ceil((parts * from) / step); k <= last; k++) {
        if (parts === 1 || k % 3 !== 0) yield place(k, parts);
      }
    }
  }
  const [firstAngle, lastAngle] = [Math.ceil((12 * from) / Math.PI), Math.floor((12 * to) / Math.PI)];
  if (lastAngle - firstAngle > MOST_ANGLES) return;
  for (let k = firstAngle; k <= lastAngle; k++) {
    const parts = [1, 2, 3, 4, 6, 12].find((count) => k % (12 / count) === 0)!;
    if (k !== 0) yield (Math.PI * ((k * parts) / 12)) / parts;
  }
}

/** The holes found so far in a stretch of x. Moving the view, only what is new has to be searched. */
export interface KnownHoles {
  readonly exponent: number;
  readonly from: number;
  readonly to: number;
  readonly holes: readonly GraphPoint[];
}

const VIEWS_TO_REMEMBER = 20;

/** The places in the view where f has no value but could have one, added to those that are known. */
export function searchHoles(
  f: RealFunction,
  view: ViewRect,
  size: CanvasSize,
  known: KnownHoles | undefined,
): KnownHoles {
  const pixel = pixelOf(view, size);
  const { x0, x1 } = view;
  const exponent = Math.floor(Math.log10((x1 - x0) / 400));
  const isUsable =
    known?.exponent === exponent &&
    known.to >= x0 &&
    known.from <= x1 &&
    Math.max(known.to, x1) - Math.min(known.from, x0) <= VIEWS_TO_REMEMBER * (x1 - x0);
  const holes = isUsable ? [...known.holes] : [];
  const strips: [number, number][] = isUsable
    ? [
        [x0, known.from],
        [known.to, x1],
      ]
    : [[x0, x1]];
  for (const [from, to] of strips) {
    if (from >= to) continue;
    let last = Number.NaN;
    for (const x of candidates(from, to, exponent)) {
      const value = f(x);
      const goesOn = (beside: number) => Math.abs(value - beside) <= 2 * pixel.y;
      // Where 0.3 or a third makes both sides of a fraction 0, it does so only nearly, and has some value by rounding.
      const isOrdinary = goesOn(last) || goesOn(f(x + CLOSE * pixel.x));
      last = value;
      if (isOrdinary) continue;
      const y = limitAt(f, x, pixel);
      if (y !== undefined) holes.push({ x, y });
    }
  }
  return {
    exponent,
    from: isUsable ? Math.min(x0, known.from) : x0,
    to: isUsable ? Math.max(x1, known.to) : x1,
    holes,
  };
}

interface Jump {
  readonly x: number;
  readonly left: number;
  readonly right: number;
}

/** Narrows the gap between two pieces down to the place where f jumps. */
function locateJump(
  f: RealFunction,
  [leftX, leftY]: readonly [number, number],
  [rightX, rightY]: readonly [number, number],
  pixel: Pixel,
): Jump | undefined {
  let [a, b, left, right] = [leftX, rightX, leftY, rightY];
  const unit = 10 ** Math.ceil(Math.log10(b - a));
  const shortest = toDigits(Math.round((a + b) / 2 / unit) * unit);
  // A single place without a value, as between x < 1 and x > 1, leaves both ends open.
  const openAt = (x: number): Jump => {
    const endFrom = (start: number, y: number) => followToEnd(f, [start, y], x, pixel.y)[1];
    return { x, left: endFrom(a, left), right: endFrom(b, right) };
  };
  // Halving the gap may miss that place, and right beside it the values may be only rounding.
  if (shortest > a && shortest < b && !Number.isFinite(f(shortest))) return openAt(shortest);
  for (let step = 0; step < 80; step++) {
    const middle = (a + b) / 2;
    if (middle <= a || middle >= b) break;
    const value = f(middle);
    if (!Number.isFinite(value)) return openAt(middle);
    if (Math.abs(value - leftY) <= Math.abs(value - rightY)) [a, left] = [middle, value];
    else [b, right] = [middle, value];
  }
  const step = 10 ** Math.floor(Math.log10(pixel.x / 1000));
  const short = toDigits(Math.round(b / step) * step);
  // A short number right beside the gap is the place that was meant: x = 1 also holds a little beyond 1.
  const isThere = Math.abs(short - b) <= 1e-11 * Math.max(1, Math.abs(b));
  return { x: isThere ? short : b, left, right };
}

function marksOfJump(f: RealFunction, { x, left, right }: Jump, pixel: Pixel): readonly HoleMark[] {
  const value = f(x);
  const tolerance = Math.max(1e-9 * Math.max(Math.abs(left), Math.abs(right)), 1e-6 * pixel.y);
  const isTaken = (end: number) => Math.abs(value - end) <= tolerance;
  const takesLeft = isTaken(left);
  const takesRight = !takesLeft && isTaken(right);
  const ends: HoleMark[] = [
    { x, y: toDigits(left), open: !takesLeft },
    { x, y: toDigits(right), open: !takesRight },
  ];
  const isElsewhere = Number.isFinite(value) && !takesLeft && !takesRight;
  return isElsewhere ? [...ends, { x, y: toDigits(value), open: false }] : ends;
}

function jumpMarks(
  f: RealFunction,
  pieces: readonly Polyline[],
  view: ViewRect,
  size: CanvasSize,
): readonly HoleMark[] {
  const pixel = pixelOf(view, size);
  const gaps = pieces.slice(1).flatMap((next, index) => {
    const [from, to] = [pieces[index]!.at(-1)!, next[0]!];
    const isGap =
      to[0] > from[0] && to[0] - from[0] <= 2 * pixel.x && Math.abs(to[1] - from[1]) > 1.5 * pixel.y;
    const isSeen = [from, to].some(([x, y]) => isInside({ x, y }, view, pixel));
    return isGap && isSeen ? [[from, to] as const] : [];
  });
  // Steps closer than their own dots would hide the curve.
  if (gaps.length > size.W / 12) return [];
  return gaps.flatMap(([from, to]) => {
    const jump = locateJump(f, from, to, pixel);
    if (!jump) return [];
    const height = Math.abs(from[1] - to[1]);
    const isKept =
      Math.abs(jump.left - jump.right) > 1.5 * pixel.y &&
      Math.abs(jump.left - from[1]) <= 0.25 * height &&
      Math.abs(jump.right - to[1]) <= 0.25 * height;
    return isKept ? marksOfJump(f, jump, pixel) : [];
  });
}

/**
 * The value that f has in a hole, as {x=2: 5, x} has. One by rounding doesn't count: right beside such a hole, the values
 * are neither the same nor the curve's.
 */
function valueIn(f: RealFunction, hole: GraphPoint, pixel: Pixel): number | undefined {
  const value = f(hole.x);
  if (!Number.isFinite(value)) return undefined;
  // The condition x=2 also holds a little beside 2, further than values by rounding stay the same.
  const nextDouble = Number.EPSILON * Math.max(Math.abs(hole.x), pixel.x);
  const isMeant = [-500, -3, -1, 1, 3, 500].every((steps) => {
    const beside = f(hole.x + steps * nextDouble);
    return toDigits(beside) === toDigits(value) || Math.abs(beside - hole.y) <= pixel.y / 1000;
  });
  return isMeant ? toDigits(value) : undefined;
}

/** The dots of y = f(x), which was drawn as the given pieces: its holes and the ends of its jumps, one a pixel. */
export function findHoles(
  f: RealFunction,
  pieces: readonly Polyline[],
  view: ViewRect,
  size: CanvasSize,
  holes: readonly GraphPoint[],
): HoleMark[] {
  const pixel = pixelOf(view, size);
  const marks = new Map<string, HoleMark>();
  const inHoles = holes.flatMap((hole): HoleMark[] => {
    const value = valueIn(f, hole, pixel);
    return [{ ...hole, open: true }, ...(value === undefined ? [] : [{ x: hole.x, y: value, open: false }])];
  });
  const jumps = jumpMarks(f, pieces, view, size).filter(
    ({ x }) => !holes.some((hole) => Math.abs(x - hole.x) <= CLOSE * pixel.x),
  );
  for (const mark of [...inHoles, ...jumps]) {
    if (!isInside(mark, view, pixel)) continue;
    const key = `${Math.round(mark.x / pixel.x)} ${Math.round(mark.y / pixel.y)}`;
    if (marks.size >= MOST_MARKS && !marks.has(key)) break;
    if (!marks.has(key) || !mark.open) marks.set(key, mark);
  }
  return [...marks.values()];
}
