/*
 * Puts proposed places before judgeRoot and compares its verdict: a root to twenty digits,
 * undefined, or "doubles". The tables pair true roots with curves that only look like 0 through
 * rounding, jumps or poles. The last two tests cover the state around a run, namely noted doubts
 * and the precision and rounding of DecNum.
 */
import { expect, test } from "vitest";
import { DecNum } from "../decimal.ts";
import { noteDouble, withDoubts } from "../doubts.ts";
import { withDigits } from "../moreDigits.ts";
import { judgeRoot } from "./rootJudge.ts";

type Curve = (x: DecNum) => DecNum;

/**
 * (x − 11)³ multiplied out, so that near 11 large terms cancel and few digits of the difference
 * remain.
 */
const triple: Curve = (x) => x.pow(3).minus(x.times(x).times(33)).plus(x.times(363)).minus(1331);

/**
 * Only a found root is an object; it becomes a string of at most twenty digits, while "doubles"
 * and undefined pass through unchanged.
 */
function verdictOn(f: Curve, place: number): string | undefined {
  const verdict = judgeRoot(f, place);
  return typeof verdict === "object" ? verdict.toSignificantDigits(20).toString() : verdict;
}

// Each row holds a name, the curve, the proposed place and the expected root. The place may be
// well off, as 11.00123 is for 11; where the curve is 0 all around, as |x − 5| − (x − 5) is at 17,
// the place itself is expected back.
test.each<[string, Curve, number, string]>([
  ["3x − 2", (x) => x.times(3).minus(2), 0.6666666666666666, "0.66666666666666666667"],
  ["(x − 11)³, written out", triple, 11.00123, "11"],
  ["1 − cos x", (x) => DecNum.sub(1, x.cos()), 6.2831853, "6.2831853071795864769"],
  ["|x² − 2|, with an edge", (x) => x.times(x).minus(2).abs(), Math.SQRT2, "1.4142135623730950488"],
  [
    "√(7 − x²), just beyond its end",
    (x) => real(DecNum.sub(7, x.times(x)).sqrt()),
    2.6457513110645907,
    "2.6457513110645905905",
  ],
  ["tan x − x, towards 0", (x) => x.tan().minus(x), 1e-5, "0"],
  [
    "3/(3 − x) − 1, which rounding leaves some digits at 0",
    (x) => DecNum.div(1, DecNum.sub(3, x)).times(3).minus(1),
    0,
    "0",
  ],
  ["|x − 5| − (x − 5)", (x) => x.minus(5).abs().minus(x.minus(5)), 17, "17"],
  [
    "2(x + 1) − (2x + 2) far out",
    (x) => x.plus(1).times(2).minus(x.times(2).plus(2)),
    1e30,
    `1${"0".repeat(30)}`,
  ],
  [
    "sin²x + cos²x − 1, of which rounding leaves some digits",
    (x) => x.sin().pow(2).plus(x.cos().pow(2)).minus(1),
    532,
    "532",
  ],
  ["(x − 500)(1 + e^(−x²))", (x) => x.minus(500).times(x.times(x).neg().exp().plus(1)), 500, "500"],
])("%s has a root with twenty digits", (_name, f, place, root) => {
  expect(verdictOn(f, place)).toBe(root);
});

// Here the difference is small or changes sign without a root. At 5000, e^(−x) is below 1E−2171
// and disappears beside 20 even with 480 digits, so a computed 0 proves nothing.
test.each<[string, Curve, number]>([
  ["x + 9 − x", (x) => x.plus(9).minus(x), 1e60],
  ["20 + e^(−x) − 20", (x) => x.neg().exp().plus(20).minus(20), 5000],
  ["√(x + 1) − √x", (x) => x.plus(1).sqrt().minus(x.sqrt()), 1e50],
  ["x² − 2x + 1 + 1E−14", (x) => x.times(x).minus(x.times(2)).plus(1).plus("1e-14"), 1],
  ["x·ln x beside 0", (x) => real(x.times(x.ln())), 1e-50],
  ["tan x beside its pole", (x) => x.tan(), Math.PI / 2],
  ["⌊x⌋ − 0.5 at its jump", (x) => x.floor().minus(0.5), 1],
  ["sin x − 1.41 far out", (x) => x.sin().minus(1.41), -1.5e34],
  ["e^(−x) − 0.25, as steep as in the smallest units", (x) => x.div("-2.7e-29").exp().minus(0.25), 0],
  ["e^x + 5, which hardly rises there", (x) => x.exp().plus(5), -41],
])("%s is no root", (_name, f, place) => {
  expect(verdictOn(f, place)).toBeUndefined();
});

/** A calculator's functions fail where they have no real value. */
function real(x: DecNum): DecNum {
  // A thrown error is how a curve says it has no real value, and judgeRoot treats that place as
  // undefined instead of failing.
  if (!x.isFinite()) throw new RangeError("DOMAIN");
  return x;
}

test("what only doubles know is left to them, also when a program hides it in an inner run or an error", () => {
  let runs = 0;
  const hidden: Curve = (x) => {
    runs++;
    // The double is noted within a nested run and followed by an error, so the note has to outlive
    // both to reach judgeRoot.
    withDoubts(noteDouble);
    throw new Error(`no value at ${x}`);
  };
  expect(judgeRoot(hidden, 2)).toBe("doubles");
  // Once doubles are known to be involved, no neighbouring place is tried, so the curve runs just
  // once.
  expect(runs).toBe(1);
});

test("the calculators' digits and rounding come back, also after an error inside another run", () => {
  const before = { ...settings() };
  const inner = () =>
    withDigits(100, () => {
      // Changes the settings and fails before putting them back, as an interrupted calculation
      // would.
      DecNum.set({ precision: 7, rounding: DecNum.ROUND_DOWN });
      throw new Error("in the middle of a cosine");
    });
  const digits = withDigits(60, () => {
    expect(inner).toThrow();
    // 1/3 never ends, so its count of significant digits shows the precision in force: 60 again,
    // not the inner 100 or 7.
    return DecNum.div(1, 3).sd();
  });
  expect(digits).toBe(60);
  expect(settings()).toEqual(before);
});

/**
 * Can stand below its use because the test bodies run only after the module has been evaluated.
 */
const settings = () => ({ precision: DecNum.precision, rounding: DecNum.rounding });
