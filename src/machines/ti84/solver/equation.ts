import {
  checkTimeBudget,
  compileOrEvaluate,
  DEC_ZERO,
  DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  type ExprNode,
  parseInEnv,
  refineRoot,
  requireApart,
  requireSolvable,
  round14,
  solveFromGuess,
  tidyRoot,
  withTimeBudget,
} from "../../../numeric/index.ts";
import { guardNumeric, Ti84Error } from "../errors.ts";
import { isFunctionSlot } from "../graph/slots.ts";
import type { Ti84Machine } from "../machine.ts";
import { decimalOf } from "../numberText.ts";
import { partOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";

/** Functions that name each other are followed so far. */
const MAX_REFERENCES = 4;

/** Parts of x: what the digits of a root may leave, and a step to where the sides are apart. */
const LAST_DIGITS = 1e-11;
const BESIDE = 1e-6;

/** The variables of an equation and of the functions that it names, in order of appearance. */
export function solverVariables(machine: Ti84Machine, equation: readonly Token[]): Token[] {
  const names = new Set<Token>();
  const collect = (tokens: readonly Token[], references: number): void => {
    for (const token of tokens) {
      if (/^[A-Zθ]$/.test(token)) names.add(token);
      else if (isFunctionSlot(token) && references < MAX_REFERENCES) {
        collect(machine.yeq[token]?.toks ?? [], references + 1);
      }
    }
  };
  collect(equation, 0);
  return [...names];
}

/** The sides of an equation, or the whole of an expression that is to become zero. */
export function equationSides(equation: readonly Token[]): Token[][] {
  let depth = 0;
  const equals = equation.findIndex((token) => {
    if (token.endsWith("(") || token === "{") depth++;
    else if (token === ")" || token === "}") depth--;
    return token === "=" && depth === 0;
  });
  return equals < 0 ? [partOf(equation, 0)] : [partOf(equation, 0, equals), partOf(equation, equals + 1)];
}

/**
 * Throws for a mistake in the text, with its place. The search takes every failure for a gap in the function
 * and would blame the guess.
 */
function checkText(machine: Ti84Machine, side: readonly Token[]): void {
  try {
    machine.evalToks(side, false);
  } catch (error) {
    if (error instanceof Ti84Error && ["SYNTAX", "UNDEFINED"].includes(error.kind)) throw error;
  }
}

/**
 * What remains between the sides at x; nothing when they meet within the last digits that x can have. `found` is the
 * search's own value, for an x whose last digit lies beyond the end of the curve.
 */
function remainingDifference(differenceAt: (x: DecNum) => DecNum, x: DecNum, found: number): DecNum {
  const valueAt = (place: DecNum): DecNum | undefined => {
    try {
      return differenceAt(place);
    } catch {
      return undefined;
    }
  };
  const difference = valueAt(x) ?? decimalOf(found);
  const changeOver = (part: number): DecNum => {
    const beside = [-part, part].map((step) => valueAt(x.plus(x.times(step))) ?? difference);
    return DecNum.max(...beside.map((value) => value.minus(difference).abs()));
  };
  const isRounding = difference.abs().lte(changeOver(LAST_DIGITS));
  // Beside a pole and at a jump the last digit makes out much, but the values farther away are no larger.
  return isRounding && difference.abs().lt(changeOver(BESIDE).times(0.01)) ? DEC_ZERO : difference;
}

/** Solves for one variable, stores its value and gives what remains between the sides. */
export function solveEquation(machine: Ti84Machine, equation: readonly Token[], unknown: Token): DecNum {
  const sides = equationSides(equation);
  const [left = [], right] = sides;
  const expression = right ? ["(", ...left, ")", "−", "(", ...right, ")"] : left;
  const value = machine.env.vars[unknown];
  const guess = value?.k === "real" ? value.v.toNumber() : 0;

  return withTimeBudget(EVALUATION_MILLISECONDS, () => {
    for (const side of sides) checkText(machine, side);
    const { x, leftMinusRight } = guardNumeric(() => {
      const evaluator = new Evaluator(machine.env);
      const compile = (node: ExprNode) => compileOrEvaluate(node, unknown, evaluator);
      const difference = parseInEnv(machine.toSrc(expression).src, machine.env);
      const f = compile(difference);
      try {
        const found = solveFromGuess(f, guess, ...machine.solverBound);
        requireSolvable(f, found);
        requireApart(difference, compile, found.x);
        return { ...found, x: tidyRoot(f, found.x, ...machine.solverBound) };
      } finally {
        // Without time the search saw nothing but gaps, and its result or error means nothing.
        checkTimeBudget();
      }
    });
    const differenceAt = (at: DecNum): DecNum =>
      machine.withVariable(unknown, at, () => machine.evalDec(expression));
    const refined = refineRoot(differenceAt, decimalOf(x));
    const [lower, upper] = machine.solverBound;
    // Where the bounds hold no root, refining would walk to one outside of them.
    const root = round14(refined.lt(lower) || refined.gt(upper) ? decimalOf(x) : refined);
    machine.setVar(unknown, root);
    return remainingDifference(differenceAt, root, leftMinusRight);
  });
}
