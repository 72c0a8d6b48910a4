import { usesDecimalComma, withDecimalPoints } from "../../numeric/index.ts";
import { asPrinted } from "../../numeric/typed/copied.ts";
import { meantByCommas, unclearNumber, withDecimalsInCalls } from "../../numeric/typed/formulaNumbers.ts";
import { withMixedNumbers } from "../../numeric/typed/fractions.ts";
import { withPlainSigns } from "../../numeric/typed/plainSigns.ts";
import type { MessageKey } from "../../ui/services/texts.ts";
import { graphVariables, type ItemAnalysis, type ItemError, readLine } from "../analysis/index.ts";
import { freeVariables } from "../evaluate/index.ts";
import { FUNCTION_ALIASES, GRAPH_BUILTINS, type GraphNode, isIdNode, partsOf } from "../language/index.ts";
import { withIndexedName, withKnownNames } from "./indexedName.ts";
import { canBeRead, meantLine } from "./meantLine.ts";

export interface LineHint {
  readonly key: MessageKey;
  readonly vars?: ItemError["vars"];
}

const isEuler = (node: GraphNode | undefined) => node?.k === "const" && node.name === "e";

/** Whether e stands in the node other than as in e^x. */
function hasLoneEuler(node: GraphNode): boolean {
  if (isEuler(node)) return true;
  const parts = node.k === "bin" && node.op === "^" && isEuler(node.a) ? [node.b] : partsOf(node);
  return parts.some(hasLoneEuler);
}

/** Whether a line takes values from letters that it doesn't define itself. */
function usesLetters(node: GraphNode): boolean {
  const [left] = node.k === "rel" ? node.terms : [];
  const own = left && (isIdNode(left) || left.k === "call") ? freeVariables(left) : new Set<string>();
  return [...freeVariables(node)].some((name) => !graphVariables.includes(name) && !own.has(name));
}

/** Two values in brackets, which may hold brackets of their own, as in S(2|f(2)). */
function bracketedPair(separators: string): string {
  const value = `((?:[^()${separators}]|\\([^()]*\\))+)`;
  return `\\(${value}[${separators}]${value}\\)`;
}

/** A point as many schools write it, S(2|-1) or S(2; -1), in the way of this page. */
function pointIn(text: string, userFns: ReadonlySet<string>): string | undefined {
  const name = "(?<![A-Za-z])([A-Z](?:_\\w+)?)";
  const barred = new RegExp(`(?:${name}\\s*=?\\s*|(?<![A-Za-z]))${bracketedPair("|;")}`).exec(text);
  const called = new RegExp(`${name}\\s*${bracketedPair(",")}`).exec(text);
  const [, letter, x, y] = barred ?? (called && !userFns.has(called[1]!) ? called : []);
  if (x === undefined || y === undefined) return undefined;
  const values = [x, y].map((value) => withDecimalPoints(value.trim(), true));
  return `${letter ? `${letter}=` : ""}(${values.join(", ")})`;
}

/** Of a line that fails only because of its commas. */
function commaHint(
  text: string,
  error: ItemError,
  hasDecimalCommas: boolean,
  isNamed: (line: string) => boolean,
): LineHint | undefined {
  const mayMiss = error.key !== "grapher.err.missing";
  const meant = meantByCommas(text, (line) => canBeRead(line, mayMiss) || isNamed(line), {
    decimalComma: hasDecimalCommas,
    hasPoints: true,
  });
  if (!meant) return undefined;
  return meant.isDecimal
    ? { key: "grapher.hint.decimal" }
    : { key: "grapher.hint.meant", vars: { line: meant.line } };
}

/** Y=2X+1, as calculators write it, and د(س)=2س+1 and ص=جا(س), as Arabic schoolbooks do. */
const schoolNames: Readonly<Record<string, string>> = {
  جتا: "cos",
  جا: "sin",
  ظتا: "cot",
  ظا: "tan",
  قتا: "csc",
  قا: "sec",
  لو: "log",
  لط: "ln",
  X: "x",
  Y: "y",
  س: "x",
  ص: "y",
  د: "f",
};

/** Calculators call their functions SIN and LN. */
const functionsInCapitals = [...GRAPH_BUILTINS, ...Object.keys(FUNCTION_ALIASES)].join("|").toUpperCase();

const schoolName = new RegExp(
  `(?:${functionsInCapitals})(?=\\s*\\()|${Object.keys(schoolNames).join("|")}`,
  "g",
);

/** What means something else here: the part of a line, and how this page has it. */
const otherHabits: readonly (readonly [typed: RegExp, meant: string])[] = [
  // 100e-6 is a multiple of e, less 6, and 2e3 one of e*3.
  [/(?<![\p{L}\p{N}_.])([\d.]+)e([-−]?\d+)(?![\p{L}\d.(^])/gu, "$1E$2"],
  [/(?<!\p{L})lg(?=\s*\(|\s+[\dx])/gu, "log"],
  // Otherwise the cosine of a secant.
  [/coss?ec/gi, "csc"],
  // The whole number below a value, which would be a list of one. 2[x+1] is a product, though.
  [/(?<![\p{L}_)\]}]\w*)\[(x)\]/gu, "floor($1)"],
  [/(?<=(?:^|[=+(,])\s*)\[([^[\],;]*x[^[\],;]*)\](?=\s*(?:$|[-−+),]))/gu, "floor($1)"],
];

/** f(x)=0 as 0=f(x), which defines nothing. But k=f(x) and g(x)=f(x) do. */
function equationIn(line: string): string {
  const [, name, input, value = ""] = /^\s*(.*?)\s*\((.*?)\)\s*=\s*(.*?)\s*$/.exec(line) ?? [];
  const isDefined = /^[a-z]\w*(?:\(\w\))?$/i.test(value) && value !== "y";
  return isDefined ? `0=${name}(x)-${value.replace(`(${input})`, "(x)")}` : `${value}=${name}(x)`;
}

/** What helps with a line that follows other habits, where its message alone doesn't. */
export function lineHint(
  typed: string,
  analysis: Pick<ItemAnalysis, "kind" | "error" | "missing" | "asksWhere">,
  userFns: ReadonlySet<string>,
  hasDecimalCommas = usesDecimalComma(),
): LineHint | undefined {
  const { kind, error, asksWhere } = analysis;
  const { node } = readLine(typed, userFns);
  const text = withPlainSigns(typed);
  const named = (line: string) => error && withIndexedName(line, analysis, userFns);
  const hintOf = (line: string): LineHint => ({
    key: "grapher.hint.meant",
    vars: { line: named(line) ?? line },
  });
  const asked = (line: string): LineHint | undefined =>
    line !== text && canBeRead(line, true) ? hintOf(meantLine(line, undefined, userFns) ?? line) : undefined;
  const copied = asked(withMixedNumbers(asPrinted(text)));
  if (copied) return copied;
  // MC(x)=2x may define MC anew.
  const known = /^\s*[A-Za-z]{2,}\d*\s*\([A-Za-z]\)\s*=/.test(text) ? text : withKnownNames(text, userFns);
  const usual = asked(otherHabits.reduce((line, [part, meant]) => line.replace(part, meant), known));
  if (usual) return usual;
  if (asksWhere) return asked(equationIn(text));
  if (error) {
    const point = pointIn(text, userFns);
    if (point) return { key: "grapher.hint.point", vars: { point } };
    const isNamed = (line: string) => named(line) !== undefined;
    // In cost(x)={x<3:2,3x} the comma parts values.
    const commas = !isNamed(text) && commaHint(text, error, hasDecimalCommas, isNamed);
    if (commas) return commas;
    // ρ means r where there is a θ.
    const polar = text.includes("θ") ? text.replaceAll("ρ", "r") : text;
    const inLatin = asked(polar.replace(schoolName, (name) => schoolNames[name] ?? name.toLowerCase()));
    if (inLatin) return inLatin;
  }
  // 2.500 is two and a half here, also where it is written for 2500.
  if (withDecimalsInCalls(text, hasDecimalCommas) !== text || unclearNumber(text))
    return { key: "grapher.hint.decimal" };
  // t·g can be what someone means.
  if (/(?<![a-z])(?:arc)?sen/i.test(text) || (error && /(?<![a-z])(?:arc|co?)?tg/i.test(text))) {
    return { key: "grapher.hint.trig" };
  }
  const line = node && meantLine(text, error, userFns);
  if (line !== undefined || named(text) !== undefined) return hintOf(line ?? text);
  if (!node) return undefined;
  const names = freeVariables(node);
  if ((kind === "implicit" || kind === "region") && names.has("r") && (names.has("x") || names.has("y"))) {
    return { key: "grapher.hint.radius" };
  }
  const isDefined = node.k === "rel" && isEuler(node.terms[0]);
  return isDefined || (usesLetters(node) && hasLoneEuler(node)) ? { key: "grapher.hint.euler" } : undefined;
}
