import { closingBracket } from "../../base/closingBracket.ts";
import type { GraphSpec } from "../../machines/contract.ts";
import { lowerDigits, tokenizeExpr, withDecimalPoints } from "../../numeric/index.ts";
import { hasLostExponent } from "../../numeric/typed/copied.ts";
import { withJoinedDigits } from "../../numeric/typed/formulaNumbers.ts";
import { withMixedNumbers, withTypedFractions } from "../../numeric/typed/fractions.ts";
import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import { graphFunctions, sampleSpecCurves } from "../examples/sampleSpecCurves.ts";
import { LONGEST_EXPRESSION } from "./classSetup.ts";
import { writtenFunction } from "./writtenFunction.ts";

type Mode = GraphSpec["mode"];

const variables: Readonly<Record<Mode, string>> = { func: "X", par: "T", pol: "θ" };

/** What a schoolbook writes before a function: y=, f(x)=, s(t)=, r1=. */
const leftSides: Readonly<Record<Mode, RegExp>> = {
  func: /^(?:[yfgh]\d?|[a-z]\d?\([xt]\))\s*=/i,
  par: /^[xy]\d?(?:\(t\))?\s*=/i,
  pol: /^r\d?(?:\((?:θ|theta|t)\))?\s*=/i,
};

const bars = /\|([^|]+)\|/g;

const spellings: readonly (readonly [typed: RegExp, read: string])[] = [
  // Word processors put blanks of their own beside a sign.
  [/\s/g, " "],
  [/\*\*/g, "^"],
  // Side by side with X it would be one name on some models.
  [/pi/gi, "π"],
  // Ten to a power, as on every computer. 2e - 3 has blanks.
  [/(?<=\d\.?)e(?=[-+−]?\d)/g, "E"],
  [/³√|cbrt(?=\()/gi, "∛"],
  // In parentheses for ln|x|, and once more for ||x|-2|.
  [bars, "(abs($1))"],
  [bars, "(abs($1))"],
  [/arc(?=sin|sen|cos|tan|tg)/gi, "a"],
  // As schoolbooks of many countries have them.
  [/sen(?=h?[(²³^])/gi, "sin"],
  [/(?<!co?)tg(?=h?[(²³^])/gi, "tan"],
  [/(?<=sin|cos|tan)\^(?:-1|\(-1\))(?=\()/gi, "⁻¹"],
  [/lg(?=\()/gi, "log"],
];

const raisedName = /((?:sin|cos|tan|ln|log)h?)(\^\d+|[²³])(?=\()/i;

/** sin²(x) as calculators write it, sin(x)². */
function withPowersBehind(text: string): string {
  const found = raisedName.exec(text);
  if (!found) return text;
  const [whole, name = "", power] = found;
  const open = found.index + whole.length;
  const end = closingBracket(text, open) + 1;
  if (end === 0) return text;
  const called = text.slice(0, found.index) + name + text.slice(open, end);
  return withPowersBehind(called + power + text.slice(end));
}

/** x⁴ and x⁻² with typed exponents. */
const withTypedPowers = (text: string): string =>
  text.replace(/⁻?[⁰¹²³⁴-⁹]+/g, (raised) =>
    /^(?:²|³|⁻¹)$/.test(raised) ? raised : `^(${lowerDigits(raised)})`,
  );

interface Words {
  /** The names of functions by their small letters. */
  readonly names: ReadonlyMap<string, string>;
  /** Finds a function's name, or else a variable. */
  readonly pattern: RegExp;
}

let words: Words | undefined;

function makeWords(): Words {
  const spelled = [...graphFunctions.spellings().keys()].filter((name) => /^[a-z]{2,}$/i.test(name));
  const names = new Map(spelled.map((name) => [name.toLowerCase(), name]));
  const known = [...names.keys()].sort((a, b) => b.length - a.length).join("|");
  // Some models know more functions than all do: the t of cot( is no variable either.
  const other = `(?:(?!${known}|theta)[a-z]){3,}(?=\\()`;
  return { names, pattern: new RegExp(`(${known}|${other})|theta|[xtθ]`, "gi") };
}

function calculatorText(typed: string, mode: Mode): string {
  words ??= makeWords();
  const { names, pattern } = words;
  const spelled = spellings.reduce(
    (text, [written, read]) => text.replace(written, read),
    withMixedNumbers(withJoinedDigits(withTypedFractions(withPlainSigns(typed.trim())))),
  );
  return withTypedPowers(withPowersBehind(spelled))
    .replace(leftSides[mode], "")
    .trim()
    .replace(pattern, (_, name?: string) =>
      name ? (names.get(name.toLowerCase()) ?? name) : variables[mode],
    );
}

/** x²-4x+3=0 would draw where that is true. Only in parentheses, people mean it so. */
const isEquation = (part: string): boolean => /^(?:[^()=]|\((?:[^()]|\([^()]*\))*\))*(?<![<>!])=/.test(part);

/** Nobody knows how far the sine of sin 2x goes. */
function isForCalculators(part: string): boolean {
  try {
    return (
      !isEquation(part) &&
      !hasLostExponent(part) &&
      tokenizeExpr(part, graphFunctions).every(
        ({ type, paren, pos }) => type !== "fn" || paren || !/[a-z]/i.test(part[pos]!),
      )
    );
  } catch {
    return false;
  }
}

function draws(expr: string, graph: Omit<GraphSpec, "fns">): boolean {
  return (
    expr.length <= LONGEST_EXPRESSION &&
    sampleSpecCurves({ ...graph, fns: [{ expr }] }).some(({ segs }) => segs.length > 0)
  );
}

export interface TypedFunction {
  /** As the models read it. */
  readonly expr: string;
  /** Whether it has a curve in the graph's window. */
  readonly isDrawn: boolean;
}

function readParts(parts: readonly string[], graph: Omit<GraphSpec, "fns">): TypedFunction {
  if (!parts.every(isForCalculators)) return { expr: parts.join(";"), isDrawn: false };
  const expr = parts.map(writtenFunction).join(";");
  return { expr, isDrawn: draws(expr, graph) };
}

/** Far beyond any function, so that a pasted page doesn't hold up this one. */
const longestTyped = 10 * LONGEST_EXPRESSION;

export function readTypedFunction(typed: string, graph: Omit<GraphSpec, "fns">): TypedFunction {
  if (typed.length > longestTyped) return { expr: typed, isDrawn: false };
  const texts = graph.mode === "par" ? typed.split(";") : [typed];
  const parts = texts.map((part) => calculatorText(part, graph.mode));
  const read = readParts(parts, graph);
  if (read.isDrawn) return read;
  // Only now, since the comma of max(1,2) is no decimal comma.
  const withPoints = parts.map((part) => withDecimalPoints(part));
  return readParts(withPoints, graph);
}
