/*
 * Times the drawing of a small graph document while its view moves. The document is analysed once,
 * and a single cache and a single counter serve the whole run, so each picture carries on where
 * the one before it ended. After a warm-up come single timings and then a series of sixty
 * pictures, held to limits that are parts or multiples of FRAME.
 */
import { bench, benchSet } from "../../../scripts/bench/bench.ts";
import { FRAME } from "../../../scripts/bench/report.ts";
import { analyzeDocument } from "../analysis/index.ts";
import { newExprItem, newGraphDoc } from "../document/items.ts";
import { GESTURE_QUALITY, GeometryCache, type ItemGeometry } from "./index.ts";

const lines = [
  "y = 2x + 1",
  "y = a x^2 - 4",
  "a = 0.5",
  "y = 3sin(x)",
  "y = 1/x",
  "y = tan(x)",
  "y = e^x",
  "f(x) = x^3 - 3x",
  "y = f'(a)(x - a) + f(a)",
  "r = 3sin(4θ)",
  "x^2 + y^2 = 16",
];
const doc = newGraphDoc(lines.map((text) => newExprItem(text)));
const items = [...analyzeDocument(doc).byId.values()];
const size = { W: 1280, H: 800 };
const cache = new GeometryCache();
let moves = 0;

/** One picture of a graph that a hand moves and zooms. */
function moveOn(): readonly ItemGeometry[] {
  // The zoom swings between 0.5 and 1.5 while the centre drifts 0.02 to the right a picture, so no
  // view comes twice. At zoom 1 the view is 20 by 12.5, in the proportion of 1280 to 800.
  const zoom = 1 + 0.5 * Math.sin(++moves / 40);
  const x = moves / 50;
  const view = { x0: x - 10 * zoom, x1: x + 10 * zoom, y0: -6.25 * zoom, y1: 6.25 * zoom };
  return items.map((item) => cache.geometry(item, view, size, GESTURE_QUALITY));
}

function tracePoints(geometries: readonly ItemGeometry[]): number {
  let length = 0;
  for (const { curves } of geometries) {
    for (const { segs } of curves) {
      for (const line of segs) {
        for (let i = 1; i < line.length; i++) {
          length += Math.hypot(line[i]![0] - line[i - 1]![0], line[i]![1] - line[i - 1]![1]);
        }
      }
    }
  }
  return length;
}

// What is measured is a page in use, not its first second.
for (let frame = 0; frame < 200; frame++) moveOn();
const still = moveOn();

bench("ten curves: going along the points that are there", () => tracePoints(still));
bench("ten curves: computing them for a moved view", moveOn, { under: FRAME / 2 });
bench("ten curves: the whole document after a slider's step", () => analyzeDocument(doc), {
  under: FRAME / 4,
});
// All sixty entries are the same function, but each call advances the counter and so draws another
// view.
benchSet({
  name: "Sixty pictures of ten curves under a moving hand",
  works: new Map(Array.from({ length: 60 }, (_, frame) => [`picture ${frame + 1}`, moveOn])),
  nineInTen: FRAME,
  all: 2 * FRAME,
});
