import {
  checkTimeBudget,
  compileOrEvaluate,
  DEC_ZERO,
  type DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  expectReal,
  parseInEnv,
  realValue,
  requireSolvable,
  rootNear,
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

/** Solves for one variable, stores its value and gives what remains between the sides. */
export function solveEquation(machine: Ti84Machine, equation: readonly Token[], unknown: Token): DecNum {
  const sides = equationSides(equation);
  const [left = [], right] = sides;
  const expression = right ? ["(", ...left, ")", "−", "(", ...right, ")"] : left;
  const value = machine.env.vars[unknown];
  const guess = value?.k === "real" ? value.v.toNumber() : 0;

  return withTimeBudget(EVALUATION_MILLISECONDS, () => {
    for (const side of sides) checkText(machine, side);
    const { root, difference } = guardNumeric(() => {
      const evaluator = new Evaluator(machine.env);
      const tree = parseInEnv(machine.toSrc(expression).src, machine.env);
      const f = compileOrEvaluate(tree, unknown, evaluator);
      const precise = (at: DecNum): DecNum =>
        evaluator.withVar(unknown, realValue(at), () => expectReal(evaluator.ev(tree)));
      try {
        const found = rootNear(precise, f, guess, ...machine.solverBound);
        if (found.root) return { root: found.root, difference: DEC_ZERO };
        requireSolvable(f, found);
        const nearest = tidyRoot(f, found.x, ...machine.solverBound);
        return { root: decimalOf(nearest), difference: decimalOf(f(nearest)) };
      } finally {
        // Without time the search saw nothing but gaps, and its result or error means nothing.
        checkTimeBudget();
      }
    });
    machine.setVar(unknown, root);
    return difference;
  });
}
