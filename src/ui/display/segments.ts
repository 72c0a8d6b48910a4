/** The middle of the room beside a character. */
export const POINT_X = 10.75;

/**
 * The x positions on which the upright segments are centred. With half a stroke on either side the
 * outlines reach from −0.175 to 8.175.
 */
const left = 0.6;
const middle = 4;
const right = 7.4;

const halfStroke = 0.775;
const halfDiagonal = 0.651;

export type Corner = readonly [x: number, y: number];

/**
 * A bar centred on `y` whose ends taper to points at `x1` and `x2`. The two must lie at least two
 * half strokes apart, or the shoulders cross. Segment a runs from 1.05 to 6.95 and has its
 * shoulders at 1.825 and 6.175.
 */
function horizontal(x1: number, x2: number, y: number): Corner[] {
  const h = halfStroke;
  return [
    [x1, y],
    [x1 + h, y - h],
    [x2 - h, y - h],
    [x2, y],
    [x2 - h, y + h],
    [x1 + h, y + h],
  ];
}

/**
 * The upright counterpart, with `y1` as the smaller value. The tapered ends let neighbours face
 * each other across a slanted gap: a ends at (6.95, 0.8) and b starts at (7.4, 1.25).
 */
function vertical(x: number, y1: number, y2: number): Corner[] {
  const h = halfStroke;
  return [
    [x, y1],
    [x + h, y1 + h],
    [x + h, y2 - h],
    [x, y2],
    [x - h, y2 - h],
    [x - h, y1 + h],
  ];
}

function diagonal(x1: number, y1: number, x2: number, y2: number): Corner[] {
  const length = Math.hypot(x2 - x1, y2 - y1);
  // The direction of the line turned by a right angle and scaled to `halfDiagonal`. Adding and
  // subtracting it at both ends gives a rectangle 1.302 wide with flat ends. The end points must
  // differ, since `length` is a divisor.
  const nx = (halfDiagonal * (y1 - y2)) / length;
  const ny = (halfDiagonal * (x2 - x1)) / length;
  return [
    [x1 + nx, y1 + ny],
    [x2 + nx, y2 + ny],
    [x2 - nx, y2 - ny],
    [x1 - nx, y1 - ny],
  ];
}

/** Each segment's letter and outline; its place in the list is its bit in a mask. */
export const SEGMENTS: readonly { readonly letter: string; readonly corners: readonly Corner[] }[] = [
  { letter: "a", corners: horizontal(left + 0.45, right - 0.45, 0.8) },
  { letter: "b", corners: vertical(right, 1.25, 8.55) },
  { letter: "c", corners: vertical(right, 9.45, 16.75) },
  { letter: "d", corners: horizontal(left + 0.45, right - 0.45, 17.2) },
  { letter: "e", corners: vertical(left, 9.45, 16.75) },
  { letter: "f", corners: vertical(left, 1.25, 8.55) },
  { letter: "1", corners: horizontal(left + 0.45, middle - 0.27, 9) },
  { letter: "2", corners: horizontal(middle + 0.27, right - 0.45, 9) },
  { letter: "h", corners: diagonal(left + 1.4, 2.35, middle - 0.95, 7.45) },
  { letter: "i", corners: vertical(middle, 2.18, 8.55) },
  { letter: "j", corners: diagonal(right - 1.4, 2.35, middle + 0.95, 7.45) },
  { letter: "k", corners: diagonal(left + 1.4, 15.65, middle - 0.95, 10.55) },
  { letter: "l", corners: vertical(middle, 9.45, 15.82) },
  { letter: "m", corners: diagonal(right - 1.4, 15.65, middle + 0.95, 10.55) },
];

/** The bits of a string of segment letters; "g" is the whole middle bar. */
export function segmentMask(letters: string): number {
  let mask = 0;
  // SEGMENTS has no g of its own, so "bcfg" is read as "bcf12". Here 1 and 2 are the half bars,
  // not digits. Only the first g is replaced, so a string may name it once.
  for (const letter of letters.replace("g", "12")) {
    // "ad" gives 1 << 0 | 1 << 3, which is 9. Reordering SEGMENTS therefore changes every mask.
    mask |= 1 << SEGMENTS.findIndex((segment) => segment.letter === letter);
  }
  return mask;
}

/** The segments that form each character. */
export const SEGMENT_CHARS: Readonly<Record<string, string>> = {
  " ": "",
  "0": "abcdef",
  "1": "bc",
  "2": "abdeg",
  "3": "abcdg",
  "4": "bcfg",
  "5": "acdfg",
  "6": "acdefg",
  "7": "abc",
  "8": "abcdefg",
  "9": "abcdfg",
  A: "abcefg",
  B: "abcd2il",
  C: "adef",
  D: "abcdil",
  E: "adef1",
  F: "aef1",
  G: "acdef2",
  H: "bcefg",
  I: "adil",
  J: "bcde",
  K: "ef1jm",
  L: "def",
  M: "bcefhj",
  N: "bcefhm",
  O: "abcdef",
  P: "abefg",
  Q: "abcdefm",
  R: "abefgm",
  S: "acdfg",
  T: "ail",
  U: "bcdef",
  V: "efjk",
  W: "bcefkm",
  X: "hjkm",
  Y: "hjl",
  Z: "adjk",
  "-": "g",
  "−": "g",
  "+": "gil",
  "*": "ghijklm",
  "/": "jk",
  "=": "dg",
  _: "d",
  "(": "jm",
  ")": "hk",
  "<": "jm",
  ">": "hk",
  "'": "j",
  '"': "fi",
  "?": "ab2l",
  "°": "abfg",
  "↓": "gil",
  "↑": "gil",
  r: "e1",
  o: "cdeg",
  u: "cde",
  n: "ceg",
  c: "deg",
  h: "cefg",
  i: "l",
  t: "def1",
  d: "bcdeg",
  b: "cdefg",
  y: "bcdfg",
};
