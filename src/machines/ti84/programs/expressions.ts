import { type CalcValue, type ExprNode, evalTree, parseInEnv, roundValue } from "../../../numeric/index.ts";
import { isFunctionSlot, isParametricSlot } from "../graph/slots.ts";
import type { Ti84Machine } from "../machine.ts";
import { isMachineVariable } from "../machineVariables.ts";
import { placeOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";

/** A loop evaluates the same tokens again and again, and reading them costs more than computing. */
const trees = new WeakMap<readonly Token[], ExprNode | "read anew">();

/** The text behind these tokens changes with the machine's settings, or the machine must hear of the store. */
const needsMachine = (token: Token, index: number, tokens: readonly Token[]): boolean =>
  token === "RegEQ" ||
  isMachineVariable(token) ||
  isParametricSlot(token) ||
  (isFunctionSlot(token) && tokens[index - 1] === "→");

function readTree(machine: Ti84Machine, tokens: readonly Token[]): ExprNode | "read anew" {
  if (tokens.some(needsMachine)) return "read anew";
  try {
    return parseInEnv(machine.toSrc(tokens).src, machine.env);
  } catch {
    // The machine finds the mistake's place in the line.
    return "read anew";
  }
}

/** Evaluates tokens that stay the same, as those of a program do. */
export function evaluateStatement(
  machine: Ti84Machine,
  tokens: readonly Token[],
  setAns: boolean,
): CalcValue {
  const tree = trees.get(tokens) ?? readTree(machine, tokens);
  trees.set(tokens, tree);
  if (tree === "read anew") return machine.evalToks(tokens, setAns);
  const { env } = machine;
  const before = env.ans;
  try {
    const value = roundValue(evalTree(tree, env));
    if (value.k !== "done") env.ans = value;
    return value;
  } catch (error) {
    throw machine.placedError(error, machine.toSrc(tokens), placeOf(tokens));
  } finally {
    if (!setAns) env.ans = before;
  }
}
