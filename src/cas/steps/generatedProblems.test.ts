/*
 * Checks explanations in bulk: for each problem set it writes entries, explains them and compares
 * the result with the engine's answer. If the two match, the steps are walked in order and each
 * shown line is tested numerically against the one before it, or against the solutions when the
 * result is a statement. Faults and unexplained entries are collected over the whole run and
 * judged at the end, so one failure shows several examples.
 */
import { expect, test } from "vitest";
import { newContext } from "../evaluate/context.ts";
import { evaluateText } from "../evaluate/evaluateText.ts";
import type { Expr } from "../tree/expr.ts";
import { containsKind, freeVars } from "../tree/traversal.ts";
import { evalComplex } from "../values/evaluate.ts";
import { stripMarkers } from "./display/displayTree.ts";
import { stepText } from "./display/stepText.ts";
import { explain } from "./explain.ts";
import { chanceOf, problemSets } from "./generatedProblems.ts";

const PROBLEMS = 300;

type Point = ReadonlyMap<string, number>;

/** The value at a point; null where a marker or an unfinished command has none. */
function valueAt(e: Expr, point: Point): number | null {
  try {
    const { re, im } = evalComplex(e, point);
    // A value that is infinite or has a real imaginary part counts as none; below 1e-9 the
    // imaginary part is taken as rounding.
    return Number.isFinite(re) && Math.abs(im) < 1e-9 ? re : null;
  } catch {
    return null;
  }
}

/**
 * A missing value never counts as a difference. The tolerance is relative above 1 and absolute
 * below: near 2000 the sides may be 0.0002 apart, near 0 just 1e-7.
 */
const differ = (a: number | null, b: number | null): boolean =>
  a !== null && b !== null && Math.abs(a - b) > 1e-7 * Math.max(1, Math.abs(a), Math.abs(b));

/** Whether a displayed statement is false for a solution. */
function isBroken(state: Expr, solution: Point): boolean {
  if (state.k === "bool") return !state.v;
  // One false part breaks an "and", but an "or" is broken when all its parts are.
  if (state.k === "logic")
    return state.op === "and"
      ? state.a.some((item) => isBroken(item, solution))
      : state.a.every((item) => isBroken(item, solution));
  return state.k === "rel" && differ(valueAt(state.a, solution), valueAt(state.b, solution));
}

const isStatement = (e: Expr): boolean => (["rel", "logic", "bool"] as const).some((k) => containsKind(e, k));

/** The points at which all states must agree: sample points, or the solutions of a statement. */
function solutionsOf(result: Expr): Point[] {
  // A result that is true holds for any x, so one sample stands in for the solutions; false has no
  // solutions and gives no points.
  if (result.k === "bool") return result.v ? [new Map([["x", 0.37]])] : [];
  // x=-2 or x=2 gives two points, while x=6 and y=4 gives a single point that holds both values.
  if (result.k === "logic" && result.op === "or") return result.a.flatMap(solutionsOf);
  const equations = result.k === "logic" ? result.a : [result];
  return [
    new Map(
      equations.flatMap((item) => {
        const value = item.k === "rel" && item.a.k === "sym" ? valueAt(item.b, new Map()) : null;
        return item.k === "rel" && item.a.k === "sym" && value !== null ? [[item.a.s, value] as const] : [];
      }),
    ),
  ];
}

/**
 * Each further variable is shifted by 1/7, so that x and y differ and a mix-up of the two can
 * show.
 */
const samplesOf = (e: Expr): Point[] =>
  [0.37, 1.31, 2.17, -0.73].map((start) => new Map(freeVars(e).map((name, i) => [name, start + i / 7])));

/** The first line that doesn't follow from the one above it, or null. */
function wrongLine(
  steps: readonly { ruleKey: string; before: Expr; work?: Expr; after: Expr }[],
  result: Expr,
) {
  let reached = steps[0]?.before;
  for (const { ruleKey, before, work, after } of steps) {
    const line = `${ruleKey}: ${stepText(before)} → ${stepText(after)}`;
    // Compared as text, since neighbouring steps need not share the same tree.
    if (stepText(before) !== stepText(reached!)) return `${line} (begins elsewhere)`;
    if (work && stepText(work) === stepText(before)) return `${line} (repeats a line)`;
    reached = after;
    // The work line is held to the same test as the line that ends the step.
    for (const shown of work ? [work, after] : [after]) {
      const [old, state] = [stripMarkers(before), stripMarkers(shown)];
      const isWrong =
        isStatement(result) && isStatement(state)
          ? solutionsOf(result).some((point) => isBroken(state, point))
          : !isStatement(state) &&
            !isStatement(old) &&
            samplesOf(old).some((point) => differ(valueAt(old, point), valueAt(state, point)));
      if (isWrong) return `${line} (${stepText(shown)})`;
    }
  }
  return reached && stepText(reached) !== stepText(result) ? `ends at ${stepText(reached)}` : null;
}

test.each(problemSets)("every line about $family is true and leads to the engine's answer", (set) => {
  // The seed is fixed by the family's name, so a failing entry comes back on the next run.
  const chance = chanceOf(set.family.length);
  const wrong: string[] = [];
  const unexplained: string[] = [];
  for (let i = 0; i < PROBLEMS; i++) {
    const entry = set.write(chance);
    const explanation = explain(entry);
    if (!explanation) {
      unexplained.push(entry);
      continue;
    }
    const { steps, result } = explanation;
    // These are the modes that explain works in; with others the two texts could differ for a
    // right answer.
    const answer = evaluateText(entry, newContext(), { mode: "exact", angle: "RAD", complex: "real" }).value;
    const fault =
      stepText(answer) === stepText(result) ? wrongLine(steps, result) : `the answer is ${stepText(answer)}`;
    if (fault) wrong.push(`${entry}: ${fault}`);
  }
  expect(wrong.slice(0, 10)).toEqual([]);
  // With a share of 0.97, 9 of the 300 entries may go unexplained; the message lists up to twenty
  // of them.
  expect(unexplained.length, unexplained.slice(0, 20).join("  ")).toBeLessThanOrEqual(
    PROBLEMS * (1 - set.explained),
  );
});
