/*
 * Plays the keystrokes that the toolkits offer on each calculator family and checks that the
 * display agrees with the value the toolkit computed. The calculations are gathered once, when the
 * module loads, from real toolkit results. Each holds keystrokes for every family, and the test
 * picks the ones for the family it runs.
 */
import { expect, test } from "vitest";
import { formulaKeystrokes, type Keystrokes, keyFamilies } from "../formula/index.ts";
import { keyPlayer } from "../formula/keyPlayer.ts";
import { molarMass } from "../toolkits/chemistry/molarMass.ts";
import { countSigFigs } from "../toolkits/chemistry/significantFigures/measuredNumber.ts";
import { notationKeys } from "../toolkits/chemistry/significantFigures/SciNotationTab.tsx";
import { sigFigArithmetic } from "../toolkits/chemistry/significantFigures/sigFigArithmetic.ts";
import { convertUnit } from "../toolkits/chemistry/units.ts";
import { conicGeometry } from "../toolkits/conics/conicGeometry.ts";
import { fixedPayoffMonths } from "../toolkits/finance/creditCard.ts";
import { loanSchedule } from "../toolkits/finance/loan.ts";
import { depositForGoal, monthsToGoal, savingsGrowth } from "../toolkits/finance/savings.ts";
import { solveTriangle } from "../toolkits/triangle/solveTriangle.ts";

interface Calculation {
  /**
   * Identifies the calculation in a failure message; nothing is looked up by it.
   */
  readonly name: string;
  readonly keys: Keystrokes;
  readonly value: number;
}

/**
 * For toolkits that hand out an expression, which is turned into keys here and doubles as the
 * name.
 */
const keyed = (expr: string, value: number): Calculation => ({
  name: expr,
  keys: formulaKeystrokes(expr),
  value,
});

/**
 * Passes one set of parameters for all three kinds, so only kind varies between calls.
 */
function conicKeys(kind: "ellipse" | "hyperbola" | "parabola"): Calculation[] {
  const { eExpr, e, cExpr, c } = conicGeometry({ kind, h: 1, k: 0, a: 2, b: 7, p: -3, orient: "h" });
  return [keyed(eExpr, e), keyed(cExpr, c)];
}

/**
 * Two sides with an angle opposite one of them can fit two triangles, as 6, 8 and 0.5 rad do, so
 * the solutions are flattened and every triangle's steps are tested.
 */
const triangles = [
  solveTriangle({ a: 6, b: 8, A: 0.5 }, "rad"),
  solveTriangle({ a: 3, b: 4, c: 5 }, "rad"),
  solveTriangle({ a: 5.25, b: 7, C: 0.8 }, "rad"),
].flatMap((solution) => solution.triangles);

const loan = loanSchedule(250000, 6.5, 30);
const savings = savingsGrowth(1000, 200, 7, 20, 4);
/**
 * Both results may come without an expression; these inputs have to be ones that yield it, as the
 * list below asserts.
 */
const [deposit, time] = [depositForGoal(20000, 1000, 4, 5), monthsToGoal(20000, 1000, 4, 300)];
const payoff = fixedPayoffMonths(5000, 22.9, 250);
const glucose = molarMass("C6H12O6");

const calculations: readonly Calculation[] = [
  ...triangles.flatMap(({ steps }) => steps.map(({ expr, value }) => keyed(expr, value))),
  ...conicKeys("ellipse"),
  ...conicKeys("hyperbola"),
  ...conicKeys("parabola"),
  keyed(loan.expr, loan.payment),
  keyed(savings.expr, savings.fv),
  keyed(deposit.expr!, deposit.value),
  keyed(time.expr!, time.value),
  keyed(payoff.expr, payoff.value),
  keyed(glucose.expr, glucose.total.toNumber()),
  ...(
    [
      ["temperature", "-40.5", "F", "C"],
      ["amount", "2", "mol", "particles"],
      ["length", "12.5", "mi", "pm"],
      ["energy", "-3", "eV", "J"],
    ] as const
  ).map(([quantity, typed, from, to]) => {
    const { expr, value } = convertUnit(quantity, typed, from, to);
    return keyed(expr, value.toNumber());
  }),
  ...["12.11 + 18.0 + 1.013", "2.5 × -3.42 - 6.02e23"].map((typed) => {
    // Compares with exact, because the keys carry out the plain arithmetic.
    const { expr, exact } = sigFigArithmetic(typed, false)!;
    return keyed(expr, exact.toNumber());
  }),
  ...["0.000602", "-0.000602", "-6.02e23", "5"].map((typed) => {
    const info = countSigFigs(typed, false)!;
    // These keys come from notationKeys and not from an expression, so the typed text is the name.
    return { name: typed, keys: notationKeys(info), value: info.value.toNumber() };
  }),
];

test.each(keyFamilies)("%s keys give what the toolkits show", async (family) => {
  // One player per family serves all its calculations.
  const shownAfter = await keyPlayer(family);
  const wrong = calculations.flatMap(({ name, keys, value }) => {
    const shown = shownAfter(keys[family]);
    // A display that shows a power of ten has room for seven digits.
    const isRight = Math.abs(shown - value) <= 1e-9 + 1e-6 * Math.abs(value);
    // The margin grows with the value: about 0.00025 is allowed at 250. The fixed 1e-9 covers
    // values at or near zero, and a NaN on the display fails the comparison and is reported.
    return isRight ? [] : [`${name}: ${keys[family].join(" ")} shows ${shown} for ${value}`];
  });
  // Collecting the mismatches first lets one failure list all of them.
  expect(wrong).toEqual([]);
});
