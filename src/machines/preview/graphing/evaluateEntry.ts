/*
 * Evaluates the line of the home screen and returns the next state, with the result in the
 * variables and in both histories. Faults of an expression become the error view.
 */
import { evaluateText } from "../language/evaluate.ts";
import { ExpressionError } from "../language/expression.ts";
import { remember } from "../previewMachine.ts";
import { numberText } from "./numberText.ts";
import type { GraphingState } from "./state.ts";

const HOME_ENTRIES = 40;

/** "5→A" is the expression "5" stored in A. */
function splitStore(text: string): { readonly expression: string; readonly name?: string } {
  // Splits at the last arrow. What follows must be a single capital letter or θ, so "5→" is a
  // syntax error.
  const arrow = text.lastIndexOf("→");
  if (arrow < 0) return { expression: text };
  const name = text.slice(arrow + 1);
  if (!/^[A-Zθ]$/.test(name)) throw new ExpressionError("SYNTAX");
  return { expression: text.slice(0, arrow), name };
}

function withAnswer(state: GraphingState, text: string): GraphingState {
  const { expression, name } = splitStore(text);
  const { vars, deg, hist, history } = state;
  const value = evaluateText(expression, { vars, deg });
  const result = numberText(value);
  // "5→A" sets both Ans and A to 5, and the history keeps the whole text, so repeating it stores
  // again.
  return {
    ...state,
    vars: { ...vars, Ans: value, ...(name && { [name]: value }) },
    hist: [...hist, { i: text, o: result }].slice(-HOME_ENTRIES),
    history: remember(history, text, result),
    entry: [],
    cur: 0,
  };
}

/** ENTER on the home screen. An empty line repeats the last input. */
export function evaluateEntry(state: GraphingState): GraphingState {
  const text = state.entry.length > 0 ? state.entry.join("") : state.hist.at(-1)?.i;
  if (text === undefined) return state;
  try {
    return withAnswer(state, text);
  } catch (error) {
    // The entry is left as it was and can be corrected. Other exceptions are passed on.
    if (error instanceof ExpressionError) return { ...state, view: "error", err: error.fault };
    throw error;
  }
}
