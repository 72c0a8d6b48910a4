/*
 * Reorders tokens from the written order into one that a stack can compute, without parentheses.
 * Operands go straight to the steps; signs, functions and open parentheses wait until a weaker
 * operator, a closing parenthesis or the end releases them.
 */
import type { BinarySign, FormulaToken } from "./tokens.ts";

/** What computes: the operands first, then what is done with them. */
export type PostfixStep = Exclude<FormulaToken, { kind: "open" | "close" }>;

const precedence: Readonly<Record<BinarySign, number>> = { "+": 1, "-": 1, "*": 2, "/": 2, "^": 4 };
/**
 * Between × and ^: -2^2 squares first and gives -4, while -2*3 negates the 2 first.
 */
const negationPrecedence = 3;

/** Whether what waits is done before the operator that follows it: `a-b-c` from the left, `a^b^c` from the right. */
function goesFirst(waiting: FormulaToken | undefined, next: BinarySign): boolean {
  if (waiting?.kind === "negation") return negationPrecedence > precedence[next];
  if (waiting?.kind !== "operator") return false;
  const difference = precedence[waiting.sign] - precedence[next];
  return difference > 0 || (difference === 0 && next !== "^");
}

function mismatched(): Error {
  return new Error("Mismatched parentheses");
}

export function toPostfix(tokens: readonly FormulaToken[]): PostfixStep[] {
  const steps: PostfixStep[] = [];
  const waiting: FormulaToken[] = [];
  const release = () => {
    const token = waiting.pop();
    // Both mismatches end here: nothing left to match a ")", or a "(" still waiting at the end.
    if (!token || token.kind === "open" || token.kind === "close") throw mismatched();
    steps.push(token);
  };
  for (const token of tokens) {
    switch (token.kind) {
      case "number":
      case "variable":
      case "pi":
        steps.push(token);
        break;
      case "function":
      case "open":
      case "negation":
        // Nothing is released for a prefix, so in 2^-1 the power waits below the negation and gets
        // -1 as its exponent.
        waiting.push(token);
        break;
      case "operator":
        while (goesFirst(waiting.at(-1), token.sign)) release();
        waiting.push(token);
        break;
      case "close":
        while (waiting.at(-1)?.kind !== "open") release();
        waiting.pop();
        // The function waited just below its parenthesis and applies to the finished argument
        // before any operator that follows.
        if (waiting.at(-1)?.kind === "function") release();
        break;
    }
  }
  while (waiting.length > 0) release();
  return steps;
}
