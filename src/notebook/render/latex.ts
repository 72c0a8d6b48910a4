/*
 * Turns maths into LaTeX by two routes, and tidies nodes for drawing on the page. Computed values
 * go from valueToLatex through mathNodeToLatex down to their strings, where numbers and words get
 * their commands. Typed text goes through linearMathToLatex to convertText, which asks convertAt
 * for one piece after another and goes on at the end that it reports; the inside of a bracket or
 * an exponent is converted by convertText again. Both routes share the tables of signs and names.
 */
import { closingBracket } from "../../base/closingBracket.ts";
import type { MathNode } from "../../base/mathNode.ts";
import { type Expr, toMathNode } from "../../cas/index.ts";
import { lowerDigits } from "../../numeric/index.ts";
import { latexFunctions, latexSigns, spacedCommand } from "../../ui/math/latexNames.ts";
import { withoutBarePoints } from "../numberText.ts";

/**
 * The entries below the spread win over those of latexSigns with the same sign.
 */
const LATEX_SYMBOLS: ReadonlyMap<string, string> = new Map(
  Object.entries({
    ...latexSigns,
    Σ: "\\sum",
    Π: "\\prod",
    ω: "\\omega",
    φ: "\\phi",
    "⁻¹": "^{-1}",
  }),
);

const LATEX_TEXT_WORDS = new Set("Done undef true false or and not".split(" "));

const symbolLatex = (sign: string): string => spacedCommand(LATEX_SYMBOLS.get(sign) ?? sign);

function wordLatex(word: string): string {
  if (latexFunctions.has(word)) return `\\${word} `;
  if (LATEX_TEXT_WORDS.has(word)) return `\\text{${word}}`;
  // One letter with digits is a variable with an index, so x2 becomes x_{2}. Longer names such as
  // ab2 don't match and stay upright as a whole.
  const [, letter, index] = /^([A-Za-z])(\d*)$/.exec(word) ?? [];
  if (letter === undefined) return `\\mathrm{${word}}`;
  return index ? `${letter}_{${index}}` : letter;
}

/** A run of symbols without a layout of its own. */
export function symbolTextToLatex(text: string): string {
  // The order of the alternatives matters: ⁻¹ has to be tried before the single character, or its
  // two signs would be looked up one by one.
  return text.replace(/[A-Za-z][A-Za-z\d]*|⁻¹|./gsu, (token) => {
    if (/^[A-Za-z]/.test(token)) return wordLatex(token);
    return token === " " ? "\\ " : symbolLatex(token);
  });
}

/** The part before the exponent, the exponent's sign and digits, and what follows. */
const scientificNumber = /^(.*\d)[Eᴇ]([-−+]?)(\d+)(.*)$/su;

function leafLatex(text: string): string {
  // The first group is greedy, so the split is at the last power of ten. In 1E2+3E4 that leaves
  // 1E2+3 in front, which the recursion splits again.
  const parts = scientificNumber.exec(text);
  if (!parts) return symbolTextToLatex(text);
  const [, before = "", sign = "", digits = "", after = ""] = parts;
  const exponent = `${sign === "" || sign === "+" ? "" : "-"}${digits}`;
  return `${leafLatex(before)}\\times 10^{${exponent}}${leafLatex(after)}`;
}

/** A sign that stands alone in a row, but not before it, is one between two terms. */
const spacedSign = (node: MathNode, place: number): MathNode =>
  place > 0 && (node === "+" || node === "−") ? ` ${node} ` : node;

/** Without the points that mark a number as decimal, and with the minus sign and the spaces of a textbook. */
export function tidyMathNode(node: MathNode): MathNode {
  if (typeof node === "string") return withoutBarePoints(node).replaceAll("-", "−");
  switch (node.t) {
    case "row":
      // Tidying comes first, as spacedSign knows just the long minus. In x − y the sign gets
      // blanks, in a leading −x it doesn't.
      return { t: "row", c: node.c.map(tidyMathNode).map(spacedSign) };
    case "frac":
      return { t: "frac", n: tidyMathNode(node.n), d: tidyMathNode(node.d) };
    case "sup":
      return { t: "sup", b: tidyMathNode(node.b), e: tidyMathNode(node.e) };
    case "sub":
      return { t: "sub", b: tidyMathNode(node.b), s: tidyMathNode(node.s) };
    case "root":
      return { t: "root", i: tidyMathNode(node.i), c: tidyMathNode(node.c) };
    case "sqrt":
    case "abs":
    case "hl":
      return { t: node.t, c: tidyMathNode(node.c) };
    case "cursor":
      return node;
  }
}

export function mathNodeToLatex(node: MathNode): string {
  if (typeof node === "string") return leafLatex(withoutBarePoints(node));
  switch (node.t) {
    case "row":
      return node.c.map(mathNodeToLatex).join("");
    case "frac":
      return `\\frac{${mathNodeToLatex(node.n)}}{${mathNodeToLatex(node.d)}}`;
    case "sup":
      return `{${mathNodeToLatex(node.b)}}^{${mathNodeToLatex(node.e)}}`;
    case "sub":
      return `{${mathNodeToLatex(node.b)}}_{${mathNodeToLatex(node.s)}}`;
    case "sqrt":
      return `\\sqrt{${mathNodeToLatex(node.c)}}`;
    case "root":
      return `\\sqrt[${mathNodeToLatex(node.i)}]{${mathNodeToLatex(node.c)}}`;
    case "abs":
      return `\\left|${mathNodeToLatex(node.c)}\\right|`;
    case "hl":
      return mathNodeToLatex(node.c);
    case "cursor":
      return "";
  }
}

export function valueToLatex(value: Expr): string {
  if (value.k === "mat") {
    const rows = value.rows.map((row) => row.map(valueToLatex).join(" & "));
    return `\\begin{bmatrix}${rows.join(" \\\\ ")}\\end{bmatrix}`;
  }
  if (value.k === "list") return `\\left\\{${value.a.map(valueToLatex).join(",\\ ")}\\right\\}`;
  return mathNodeToLatex(toMathNode(value)).trimEnd();
}

const operandPattern = /[-−]?(?:\d+(?:\.\d+)?|\.\d+|(?:[A-Za-z∞]|\p{Script=Greek})[A-Za-z]*\d*)/uy;

/** The end of what a sign such as ^ or √ applies to when it stands at `start`. */
function operandEnd(text: string, start: number): number {
  // The pattern is sticky: it matches exactly at lastIndex or not at all, so lastIndex has to be
  // set before each use.
  operandPattern.lastIndex = start;
  const operand = operandPattern.exec(text)?.[0];
  if (operand === undefined) return -1;
  const end = start + operand.length;
  // A name directly before a bracket takes its argument along: in 2^sin(x)y the operand is sin(x).
  // If the bracket is never closed, the operand is the name alone.
  const isCall = /\p{L}$/u.test(operand) && text[end] === "(";
  const close = isCall ? closingBracket(text, end) : -1;
  return close < 0 ? end : close + 1;
}

const superscripts = /[⁰¹²³⁴⁵⁶⁷⁸⁹]+/uy;

/** The end of an exponent, which has its own exponents with it: e^x^2 is e to the x². */
function exponentEnd(text: string, start: number): number {
  const end = text[start] === "(" ? closingBracket(text, start) + 1 : operandEnd(text, start);
  // Covers a missing operand as well as an unclosed bracket; -1 makes the caller treat the ^ as an
  // ordinary sign.
  if (end <= start) return -1;
  const raised = end + runAt(superscripts, text, end).length;
  // For e^x^2 the inner call returns the end of the 2, so x^2 is one exponent. The maximum keeps
  // the end found so far when nothing usable follows the second ^.
  return text[raised] === "^" ? Math.max(raised, exponentEnd(text, raised + 1)) : raised;
}

interface Converted {
  readonly latex: string;
  /** Where the text goes on. */
  readonly end: number;
}

/** What stands in brackets at `open`, as the argument of a LaTeX command. */
function bracketed(text: string, open: number, command: string): Converted | null {
  const close = text[open] === "(" ? closingBracket(text, open) : -1;
  if (close < 0) return null;
  return { latex: `${command}{${convertText(text.slice(open + 1, close))}}`, end: close + 1 };
}

function unbracketed(text: string, start: number, end: number, command: string): Converted | null {
  return end > start ? { latex: `${command}{${convertText(text.slice(start, end))}}`, end } : null;
}

const runAt = (pattern: RegExp, text: string, at: number): string => {
  pattern.lastIndex = at;
  return pattern.exec(text)?.[0] ?? "";
};

/**
 * Tries the layouts first and falls back to a single character. The end has to lie behind `at` in
 * every case, or the loop in convertText would not finish.
 */
function convertAt(text: string, at: number): Converted {
  const sign = text.charAt(at);
  if (sign === "√") {
    const start = at + 1;
    const end = start + runAt(/[\p{L}\d.]+/uy, text, start).length;
    const root = bracketed(text, start, "\\sqrt") ?? unbracketed(text, start, end, "\\sqrt");
    if (root) return root;
  }
  if (sign === "^") {
    const end = exponentEnd(text, at + 1);
    // The brackets are dropped when they hold the whole exponent: e^(2x) gives e^{2x}. In e^(x)^2y
    // the exponent ends behind the 2, not at the closing bracket, so the brackets stay.
    const isBracketed = end > 0 && closingBracket(text, at + 1) === end - 1;
    const power = isBracketed ? bracketed(text, at + 1, "^") : unbracketed(text, at + 1, end, "^");
    if (power) return power;
  }
  const digits = runAt(superscripts, text, at);
  if (digits !== "") return { latex: `^{${lowerDigits(digits)}}`, end: at + digits.length };
  const word = runAt(/[A-Za-z][A-Za-z\d]*/y, text, at);
  if (word !== "") {
    // Without a closing bracket, sqrt is written like any other name.
    const root = word === "sqrt" ? bracketed(text, at + word.length, "\\sqrt") : null;
    return root ?? { latex: symbolTextToLatex(word), end: at + word.length };
  }
  if (sign === "*") return { latex: "\\cdot ", end: at + 1 };
  const character = String.fromCodePoint(text.codePointAt(at)!);
  return { latex: symbolLatex(character), end: at + character.length };
}

function convertText(text: string): string {
  let latex = "";
  for (let at = 0; at < text.length; ) {
    const part = convertAt(text, at);
    latex += part.latex;
    at = part.end;
  }
  return latex.trim();
}

/**
 * Bounds the recursion. For ^ it is compared with the number of parts, one more than there are
 * signs, so 99 of them are still converted and 100 are not.
 */
const DEEPEST_NESTING = 100;

function nesting(text: string): number {
  let depth = 0;
  let deepest = 0;
  for (const sign of text) {
    if (sign === "(") deepest = Math.max(deepest, ++depth);
    else if (sign === ")") depth--;
  }
  return deepest;
}

/** Math as people type it in a line of text, such as x^2/sqrt(3). */
export function linearMathToLatex(source: string): string {
  // Each bracket is read again for the one around it, and no reader of LaTeX would take that many.
  if (nesting(source) > DEEPEST_NESTING || source.split("^").length > DEEPEST_NESTING)
    return symbolTextToLatex(source);
  return convertText(source.replaceAll("**", "^"));
}
