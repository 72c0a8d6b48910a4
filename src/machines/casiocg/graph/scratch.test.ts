/*
 * Prints how often sampleFunction evaluates a parabola and a sine over one window, and the length
 * of each segment.
 */
import { test } from "vitest";
import { sampleFunction } from "../../../numeric/index.ts";
test("count", () => {
  for (const f of [(x: number) => x * x - 4, Math.sin]) {
    let n = 0;
    const s = sampleFunction((x) => { n++; return f(x); }, { xmin: -6.3, xmax: 6.3, ymin: -3.1, ymax: 3.1 }, 378, { pixelH: 186, maxDepth: 8 });
    console.log(n, s.map((p) => p.length));
  }
});
