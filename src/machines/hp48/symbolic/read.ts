import {
  approximate,
  autoSimplify,
  CasError,
  callOf,
  checkArity,
  containsKind,
  containsSymbol,
  type Expr,
  halfExpr,
  knownFunctions,
  mapChildren,
  minusOneExpr,
  type NumNode,
  notOf,
  type ParseHooks,
  parse,
  powOf,
  productOf,
  twoExpr,
  withSettings,
} from "../../../cas/index.ts";
import { NAME_SOURCE } from "../objects/names.ts";
import { checkExpression } from "../objects/size.ts";
import { angleFunctions, argumentCounts, engineFunction } from "./functions.ts";
import { isEncodedSymbol, nameToSymbol } from "./names.ts";
import { counted, isCalculation } from "./truth.ts";
import { waiting } from "./waiting.ts";
import { algebraicText } from "./write.ts";

const syntaxError = (): never => {
  throw new CasError("Syntax error");
};

const wordOperators: ReadonlySet<string> = new Set(["AND", "OR", "XOR", "NOT"]);

const otherSigns: Readonly<Record<string, string>> = {
  "×": "*",
  "·": "*",
  "÷": "/",
  "−": "-",
  "==": "=",
  "∂": "derivative",
};

const PIECES = new RegExp(
  `(\\d+)(\\.\\d*)?(?:[Ee]([+-]?\\d+))?|(\\.\\d+)(?:[Ee]([+-]?\\d+))?|(${NAME_SOURCE})(?=\\s*(\\()?)|==|[×·÷−]|∂(?=\\s*\\()`,
  "g",
);

function engineWord(word: string, isCall: boolean, locals: readonly string[]): string {
  if (wordOperators.has(word)) return word.toLowerCase();
  if (isCall) {
    const known = engineFunction(word.toUpperCase());
    if (known) return known;
    if (knownFunctions.has(word.toLowerCase())) return word.toLowerCase();
  }
  const isConstant = (word === "e" || word === "i") && !locals.includes(word);
  return isConstant ? word : nameToSymbol(word);
}

/** The text of an algebraic in the language of the symbolic engine. */
function algebraicToCasText(text: string, locals: readonly string[]): string {
  return text.replace(
    PIECES,
    (piece, whole, fraction = "", exponent, small, smallExponent, word, call, at) => {
      // There the engine's parser doesn't look for a condition, and takes the word for a name.
      if (word === "NOT" && call && /[-+*/^]\s*$/.test(text.slice(0, at))) return "rplnot";
      if (word) return engineWord(word, call !== undefined, locals);
      const digits = small ?? whole;
      if (digits === undefined) return otherSigns[piece] ?? piece;
      // "2.*X" would be an operation on arrays there.
      const mantissa = fraction === "." ? digits : digits + fraction;
      const power = exponent ?? smallExponent;
      return power === undefined ? mantissa : `${mantissa}E${power}`;
    },
  );
}

/** A closing bracket too many or too few; the engine would add missing ones. */
function requireBalance(text: string): void {
  let depth = 0;
  for (const char of text) {
    if (char === "(") depth++;
    if (char === ")" && --depth < 0) syntaxError();
  }
  if (depth !== 0) syntaxError();
}

const ownCalls: ReadonlySet<string> = new Set(["rplsq", "rplinv", "rplneg", "rplnot", "xor"]);
const hooks: ParseHooks = { isUserFn: (name) => ownCalls.has(name) || isEncodedSymbol(name) };

function requireArguments(name: string, count: number): void {
  const [least, most] = argumentCounts.get(name) ?? [0, Number.POSITIVE_INFINITY];
  if (count < least || count > most) syntaxError();
  checkArity(name, count);
}

const MOST_EXACT = 10n ** 15n;

/** 2.0 is the whole number 2, but 1E300 is not one with 301 digits. */
function typedNumber(number: NumNode): Expr {
  const { n, d } = number.q;
  return d === 1n && n < MOST_EXACT && n > -MOST_EXACT ? number : approximate(number);
}

/**
 * Numbers, and the functions that only algebraics have, in place of the calls that the engine's parser makes.
 * `hasTests`: what it reads as an equation may have been typed as the test ==.
 */
function translated(parsed: Expr, hasTests: boolean): Expr {
  const inside = mapChildren(parsed, (part) => translated(part, hasTests));
  const e = isCalculation(inside) ? mapChildren(inside, (part) => counted(part, hasTests)) : inside;
  if (e.k === "mat" || e.k === "str") return syntaxError();
  if (e.k !== "fn") return e;
  const [first] = e.a;
  if (e.f === "_dec" && first?.k === "num") return typedNumber(first);
  if (e.f.startsWith("_") && !isEncodedSymbol(e.f)) return syntaxError();
  requireArguments(e.f, e.a.length);
  if (!first) return e;
  if (e.f === "sqrt") return powOf(first, halfExpr);
  if (e.f === "rplsq") return powOf(first, twoExpr);
  if (e.f === "rplinv") return powOf(first, minusOneExpr);
  if (e.f === "rplneg") return productOf([minusOneExpr, first]);
  if (e.f === "rplnot") return notOf(first);
  return e;
}

function readExpression(text: string, locals: readonly string[]): Expr {
  requireBalance(text);
  // The engine would take 1.2.3 for a product.
  if (/\.\d*\./.test(text)) syntaxError();
  return checkExpression(translated(parse(algebraicToCasText(text, locals), hooks), text.includes("==")));
}

const HELD = "#";

function renamed(e: Expr, rename: (name: string) => string): Expr {
  const inside = mapChildren(e, (part) => renamed(part, rename));
  if (inside.k !== "fn") return inside;
  const name = rename(inside.f);
  return name === inside.f ? inside : callOf(name, inside.a);
}

/**
 * Simplifies everything that holds in any angle mode. What has no value stays as typed, so that evaluating it can
 * tell why.
 */
function simplified(e: Expr): Expr {
  try {
    const held = renamed(waiting(e), (name) => (angleFunctions.has(name) ? name + HELD : name));
    const result = withSettings({ complex: "rect" }, () => autoSimplify(held));
    const isLost = containsKind(result, "undef") || containsKind(result, "bool");
    if (isLost || (containsSymbol(result, "∞") && !containsSymbol(e, "∞"))) return e;
    return renamed(result, (name) => (name.endsWith(HELD) ? name.slice(0, -HELD.length) : name));
  } catch (failure) {
    if (failure instanceof CasError || failure instanceof RangeError) return e;
    throw failure;
  }
}

/** What a person typed between single quotes. Every failure is a `CasError`. */
export function parseAlgebraic(text: string, locals: readonly string[] = []): Expr {
  return simplified(readExpression(text, locals));
}

/** An algebraic from its own text: X=X stays an equation. */
export function restoreAlgebraic(text: string, locals: readonly string[]): Expr {
  const typed = readExpression(text, locals);
  const tidy = simplified(typed);
  return algebraicText(tidy) === text ? tidy : typed;
}
