/*
 * Runs the textbook calculator. The input is a list of tokens, which press extends or trims key by
 * key and input replaces as a whole; the = key and input both lead to evaluate, which joins the
 * tokens, computes in degrees and stores the answer. screen lays the same tokens out as math with
 * the answer or error below. While a result is set the line counts as finished, and the next token
 * starts a new one or goes on from Ans.
 */
import { isBoolean, isListOf, isNumber, isOneOf, isRecordOf, isText } from "../../../base/checks.ts";
import type { Screen, ScreenLine } from "../../screen.ts";
import { evaluateText } from "../language/evaluate.ts";
import { ExpressionError } from "../language/expression.ts";
import { normalizeTyped } from "../language/typedText.ts";
import { type PreviewKind, type PreviewState, remember } from "../previewMachine.ts";
import { isHistory } from "../savedFields.ts";
import { textbookLayout, withCursor } from "./layout.ts";
import { textbookResult } from "./results.ts";
import { continuesAnswer, tokenOf } from "./tokens.ts";

interface TextbookState extends PreviewState {
  /** The tokens of the input. */
  readonly entry: readonly string[];
  readonly shift: boolean;
  readonly alpha: boolean;
  /**
   * Typing, DEL and AC clear it, while ans keeps the value for later lines.
   */
  readonly result: { readonly v: number } | null;
  readonly err: string;
  /** The result is shown as a decimal. */
  readonly dec: boolean;
  readonly ans: number;
}

const fresh: TextbookState = {
  entry: [],
  shift: false,
  alpha: false,
  result: null,
  err: "",
  dec: false,
  history: [],
  ans: 0,
};

const isResult = isRecordOf<{ readonly v: number }>({ v: isNumber });
const isNothing = isOneOf(null);

function evaluate(state: TextbookState, decimal: boolean): TextbookState {
  const { entry, ans, history } = state;
  const text = entry.join("");
  // With nothing typed, = adds no history and leaves the last answer alone.
  if (text === "") return state;
  try {
    const v = evaluateText(text, { vars: { Ans: ans }, deg: true });
    // History gets the fraction even when a decimal is asked for: 1÷4 is recorded as 1/4.
    const shown = textbookResult(v, false).text;
    return { ...state, ans: v, result: { v }, dec: decimal, history: remember(history, text, shown) };
  } catch (error) {
    // Faults in the expression become a message; an error of another kind is passed on.
    if (!(error instanceof ExpressionError)) throw error;
    // The entry and ans stay, so the line can be corrected once the message is gone.
    return { ...state, err: error.fault === "SYNTAX" ? "Syntax ERROR" : "Math ERROR" };
  }
}

function typeToken(state: TextbookState, token: string): TextbookState {
  // With a result shown, + begins the line "Ans+", while 3 begins a line with 3 alone.
  const kept = !state.result ? state.entry : continuesAnswer.has(token) ? ["Ans"] : [];
  return { ...state, entry: [...kept, token], result: null };
}

function closeParenthesis(state: TextbookState): TextbookState {
  const text = state.entry.join("");
  // Counts in the joined text because tokens such as "sin(" bring their own parenthesis. Splitting
  // gives one piece more than there are signs: "sin(30" has two pieces against one and is open.
  const isOpen = text.split("(").length > text.split(")").length;
  return isOpen && !state.result ? typeToken(state, ")") : state;
}

function press(before: TextbookState, key: string): TextbookState {
  const { shift, alpha, err } = before;
  // SHIFT and ALPHA last for one key: both are cleared here, and the values read above decide what
  // this key does.
  const state: TextbookState = { ...before, shift: false, alpha: false, err: "" };
  // The key that clears an error does nothing else, except for AC, which empties the line too.
  if (err !== "" && key !== "ac") return state;
  switch (key) {
    case "shift":
      return { ...state, shift: !shift };
    case "alpha":
      return { ...state, alpha: !alpha };
    case "ac":
      return { ...state, entry: [], result: null };
    case "del":
      // The first DEL after a result reopens the line with its tokens intact; the next one removes
      // a whole token, such as "sin(".
      return state.result ? { ...state, result: null } : { ...state, entry: state.entry.slice(0, -1) };
    case "sd":
      return { ...state, dec: !state.dec };
    case "right":
      return closeParenthesis(state);
    case "eq":
      return evaluate(state, shift);
  }
  const token = tokenOf(key, shift);
  return token === undefined ? state : typeToken(state, token);
}

function input(state: TextbookState, text: string): TextbookState {
  // Typed text is split into single characters, so DEL later takes off one at a time.
  const entry = Array.from(normalizeTyped(text).replaceAll("*", "×"));
  return evaluate({ ...state, shift: false, alpha: false, err: "", entry, result: null }, false);
}

function answerLines({ err, result, dec }: TextbookState): ScreenLine[] {
  if (err !== "") {
    return [
      { text: err, align: "center" },
      { text: "[AC] :Cancel", align: "center", dim: true },
    ];
  }
  return [{ ...(result ? textbookResult(result.v, dec) : { text: "" }), align: "right" }];
}

function screen(state: TextbookState): Screen {
  const { entry, shift, alpha, err, result } = state;
  const text = entry.join("");
  const layout = textbookLayout(text);
  // The cursor shows only while the line is still being typed, not beside a result or an error.
  const math = result || err !== "" ? layout : withCursor(layout);
  return {
    kind: "text",
    ind: { shift, alpha, angle: "DEG", extra: ["Math"] },
    lines: [{ text, math, align: "left" }, ...answerLines(state)],
  };
}

export const textbookPreview: PreviewKind<TextbookState> = {
  fresh,
  saved: {
    entry: isListOf(isText),
    result: (value): value is TextbookState["result"] => isNothing(value) || isResult(value),
    dec: isBoolean,
    history: isHistory,
    ans: isNumber,
  },
  savedForm: { version: 0, named: [], unfinished: ["entry", "result", "dec"] },
  press,
  input,
  screen,
  failed: (state) => ({ ...state, err: "Math ERROR" }),
};
