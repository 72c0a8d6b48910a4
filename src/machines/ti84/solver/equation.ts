import {
  checkTimeBudget,
  compileFloat,
  DEC_ZERO,
  type DecNum,
  EVALUATION_MILLISECONDS,
  refineRoot,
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

/** A difference this small is what rounding left of an exact solution. */
const ROUNDING = 1e-12;
/** Of a stored number, relative to its size. */
const LAST_DIGIT = 1e-13;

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

/** The expression as a function of doubles, evaluated in decimals where it can't be compiled. */
function functionOf(
  machine: Ti84Machine,
  expression: readonly Token[],
  variable: Token,
): (x: number) => number {
  try {
    return compileFloat(machine.toSrc(expression).src, machine.env, variable);
  } catch {
    return (x) => machine.withVariable(variable, x, () => machine.evalNum(expression));
  }
}

/** What remains between the sides at x; nothing when they meet within the last digit that x can have. */
function remainingDifference(differenceAt: (x: DecNum) => DecNum, x: DecNum, found: number): DecNum {
  try {
    const difference = differenceAt(x);
    if (difference.abs().lt(ROUNDING)) return DEC_ZERO;
    const lastDigit = x.abs().times(LAST_DIGIT);
    const [left, right] = [differenceAt(x.minus(lastDigit)), differenceAt(x.plus(lastDigit))];
    // Beside a pole the signs differ too, but the values are large.
    const isSmall = difference.abs().lte(left.minus(right).abs()) && difference.abs().lt(1);
    return isSmall && left.isNeg() !== right.isNeg() ? DEC_ZERO : difference;
  } catch {
    return decimalOf(found);
  }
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
    const f = functionOf(machine, expression, unknown);
    const budgeted = (x: number): number => {
      checkTimeBudget();
      return f(x);
    };
    const { x, leftMinusRight } = guardNumeric(() => {
      try {
        const found = solveFromGuess(budgeted, guess, ...machine.solverBound);
        requireSolvable(budgeted, found);
        return { ...found, x: tidyRoot(budgeted, found.x, ...machine.solverBound) };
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
