/*
 * Cuts typed text into numbers, names, constants, operators and parentheses. A loop tries the
 * patterns at the current position, lets the first branch that fits add its tokens, and moves on
 * by the length it took. There are two results to choose from: the tokens as they were typed, or
 * with chains of measures turned into sums, as evaluation needs them.
 */
import { lowerDigits } from "../../../numeric/index.ts";
import { withPlainOperators } from "../../../numeric/typed/plainSigns.ts";
import { withSums } from "./measures.ts";
import { UnitsError } from "./quantity.ts";

export type UnitsToken =
  | { readonly kind: "num"; readonly text: string; readonly value: number; readonly isRaised?: true }
  | { readonly kind: "id"; readonly text: string }
  /** The name without its brackets. */
  | { readonly kind: "const"; readonly text: string }
  /** `neg` is the sign of a raised exponent, which binds like a typed one. */
  | { readonly kind: "op"; readonly text: "+" | "-" | "*" | "/" | "^" | "neg" }
  | { readonly kind: "lp" | "rp"; readonly text: "(" | ")" };

/**
 * The e belongs to the number only with digits behind it: 2e3 is 2000, but 2eV is a 2 and the name
 * eV.
 */
const number = /^(?:\d+(?:\.\d*)?|\.\d+)(?:[eE][+-]?\d+)?/;
/** °C, and the units with a blank in their symbol. */
const specialName = /^(?:°[CF]|(?:US|imp) (?:gal|qt|pt|fl oz)(?![\p{L}\d_]))/u;
const identifier = /^[\p{L}°_][\p{L}\p{M}\d_]*/u;
/**
 * ¹, ² and ³ lie apart from the other raised digits in Unicode, so one range can't cover them all.
 */
const exponent = /^[⁻⁰¹²³⁴-⁹]+/;

/**
 * Turns ⁻² into "^", "neg" and a raised 2. A raised minus without digits is refused.
 */
function raisedTokens(run: string): UnitsToken[] {
  const digits = lowerDigits(run.replace(/^⁻/, ""));
  if (!/^\d+$/.test(digits)) throw new UnitsError("syntax", run);
  return [
    { kind: "op", text: "^" },
    ...(run.startsWith("⁻") ? [{ kind: "op", text: "neg" } as const] : []),
    { kind: "num", text: digits, value: Number(digits), isRaised: true },
  ];
}

/** The tokens as they stand there. */
export function readTokens(typed: string): UnitsToken[] {
  const text = withPlainOperators(typed);
  const tokens: UnitsToken[] = [];
  let at = 0;
  while (at < text.length) {
    const rest = text.slice(at);
    const character = rest[0]!;
    const last = tokens.at(-1);
    let length = 1;
    const digits = number.exec(rest)?.[0];
    const raised = exponent.exec(rest)?.[0];
    // Special names go first, because the general pattern would take only the US of "US gal".
    const name = (specialName.exec(rest) ?? identifier.exec(rest))?.[0];
    if (/\s/.test(character)) {
      // Separates, nothing more.
    } else if (digits) {
      // As a product, 10 000 m would be 0 m.
      if (last?.kind === "num" && !last.isRaised) throw new UnitsError("syntax", digits);
      tokens.push({ kind: "num", text: digits, value: Number(digits) });
      length = digits.length;
    } else if (character === "[") {
      // Everything up to the first closing bracket is the name. Whether such a constant exists is
      // decided only when it is looked up.
      const end = rest.indexOf("]");
      if (end < 0) throw new UnitsError("syntax", "[");
      tokens.push({ kind: "const", text: rest.slice(1, end).trim() });
      length = end + 1;
    } else if (raised) {
      tokens.push(...raisedTokens(raised));
      length = raised.length;
    } else if (name) {
      tokens.push({ kind: "id", text: name });
      length = name.length;
    } else if (character === "(" || character === ")") {
      tokens.push({ kind: character === "(" ? "lp" : "rp", text: character });
    } else if (isOperator(character)) {
      tokens.push({ kind: "op", text: character });
    } else {
      // Takes the whole code point, since an emoji, for instance, fills two places in the string
      // and one alone would be unreadable.
      throw new UnitsError("syntax", String.fromCodePoint(rest.codePointAt(0)!));
    }
    at += length;
  }
  return tokens;
}

/**
 * Stricter than reading alone: "2 h 15" is refused here, whereas the search for a conversion must
 * be able to read it in "2 h 15 in min".
 */
export const tokenizeUnits = (text: string): UnitsToken[] => withSums(readTokens(text));

const isOperator = (character: string): character is "+" | "-" | "*" | "/" | "^" =>
  "+-*/^".includes(character);
