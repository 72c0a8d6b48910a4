import { isParametricSlot } from "./graph/slots.ts";
import { machineVariable } from "./machineVariables.ts";
import type { Ti84State } from "./state.ts";
import { type Token, tokenizeEntry } from "./tokens.ts";

/** Source text for the evaluator, with the index of the token behind each character and one entry for the end. */
export interface SourceText {
  readonly src: string;
  readonly map: readonly number[];
}

/** Stands in source text for a value that doesn't exist. */
export const UNDEFINED_MARK = "§";

/** Parametric slots that name each other end here as undefined instead of running away. */
const MAX_EXPANSIONS = 8;

/** A number as source text: 14 digits, the exponent marked so that it can't be read as the constant e. */
export function decimalLiteral(x: number): string {
  if (!Number.isFinite(x)) return UNDEFINED_MARK;
  return x === 0 ? "0" : Number(x.toPrecision(14)).toExponential().replace("e", "ᴇ");
}

const replacements: Readonly<Record<Token, string>> = {
  "*": "×",
  "►F◄►D": "►Frac",
  "nDeriv(": "nDeriv84(",
  // Spelled out, the digits would run into a number before them.
  "10^(": "tenpow(",
  // Outside a running program no key waits to be read.
  getKey: "0",
};

const isDigit = (token: Token | undefined): boolean => token !== undefined && /^[0-9.]$/.test(token);

/** In 12°30'15" the last mark means seconds and opens no text. */
function isSecondsMark(tokens: readonly Token[], index: number): boolean {
  let before = index - 1;
  while (isDigit(tokens[before])) before--;
  return before < index - 1 && (tokens[before] === "'" || tokens[before] === "°");
}

/** Whether a token opens or closes quoted text. */
export const isTextMark = (tokens: readonly Token[], index: number, inText: boolean): boolean =>
  tokens[index] === '"' && (inText || !isSecondsMark(tokens, index));

/** `[`, a letter and `]` typed one by one name a matrix, but inside a matrix they are a row of one entry. */
const isRowOfOneVariable = (tokens: readonly Token[], index: number, openBrackets: number): boolean =>
  tokens[index] === "[" && openBrackets > 0 && /^[A-J]$/.test(tokens[index + 1] ?? "");

/** The text of a name that stands for a value, or undefined when the evaluator knows the name itself. */
function valueText(state: Ti84State, token: Token, expansions: number): string | undefined {
  if (/^[0-9A-Z.]$/.test(token)) return undefined;
  const isEquation = token === "RegEQ";
  if (isEquation || isParametricSlot(token)) {
    const tokens = isEquation ? tokenizeEntry(state.regEq) : (state.yeq[token]?.toks ?? []);
    if (tokens.length === 0 || expansions >= MAX_EXPANSIONS) return UNDEFINED_MARK;
    return `(${expand(state, tokens, expansions + 1).src})`;
  }
  const value = machineVariable(state, token);
  if (value === undefined) return undefined;
  return value === null ? UNDEFINED_MARK : `(${decimalLiteral(value)})`;
}

function expand(state: Ti84State, tokens: readonly Token[], expansions: number): SourceText {
  let src = "";
  const map: number[] = [];
  const write = (text: string, index: number): void => {
    src += text;
    for (let unit = 0; unit < text.length; unit++) map.push(index);
  };
  let inText = false;
  let inListName = false;
  let openBrackets = 0;
  // Within an expression a colon can only divide, as in a scale or a ratio; behind a store it parts statements.
  const dividesByColon = !tokens.includes("→");

  tokens.forEach((token, index) => {
    const previous = tokens[index - 1];
    if (isTextMark(tokens, index, inText)) {
      inText = !inText;
      write(token, index);
      return;
    }
    if (inText) {
      // The arrow ends a text that was left open: "AB→Str1.
      if (token === "→") write('"', index);
      inText = token !== "→";
      write(token, index);
      return;
    }
    inListName = token === "∟" || (inListName && /^[A-Z0-9θ]$/.test(token));
    if (inListName) {
      write(token, index);
      return;
    }
    if (token === ":" && dividesByColon) {
      write("/", index);
      return;
    }
    const value = valueText(state, token, expansions);
    if (value !== undefined) {
      // rand and a list name would take the parenthesis as theirs.
      write(previous === "rand" ? ` ×${value}` : ` ${value}`, index);
      return;
    }
    // Without a blank, tokens would join: 3 and 10^( to 310^(, ! and = to !=, 2 and the variable E to 2E,
    // the variable L and 1 to the list L1, the keys 1, 0, ^ and ( to the key 10ˣ.
    const needsBlank =
      token.length > 1 ||
      previous === "!" ||
      (token === "E" && isDigit(previous)) ||
      (isDigit(token) && /^[A-Z]$/.test(previous ?? "")) ||
      (token === "(" && previous === "^" && tokens[index - 2] === "0") ||
      (previous === "[" && isRowOfOneVariable(tokens, index - 1, openBrackets - 1));
    write(
      needsBlank && src !== "" ? ` ${replacements[token] ?? token}` : (replacements[token] ?? token),
      index,
    );
    if (token === "[") openBrackets++;
    if (token === "]") openBrackets--;
  });
  map.push(tokens.length);
  return { src, map };
}

/** Turns tokens into source text: machine variables become their values, quoted text stays as typed. */
export const tokensToSource = (state: Ti84State, tokens: readonly Token[]): SourceText =>
  expand(state, tokens, 0);
