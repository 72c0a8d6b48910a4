import type { GraphSpec } from "../../machines/contract.ts";
import { tokenizeExpr, withDecimalPoints } from "../../numeric/index.ts";
import { graphFunctions, sampleSpecCurves } from "../examples/sampleSpecCurves.ts";
import { LONGEST_EXPRESSION } from "./classSetup.ts";

type Mode = GraphSpec["mode"];

const variables: Readonly<Record<Mode, string>> = { func: "X", par: "T", pol: "θ" };

/** What a schoolbook writes before a function: y=, f(x)=, h(t)=, r1=. */
const leftSides: Readonly<Record<Mode, RegExp>> = {
  func: /^[yfgh]\d?(?:\([xt]\))?\s*=/i,
  par: /^[xy]\d?(?:\(t\))?\s*=/i,
  pol: /^r\d?(?:\((?:θ|theta|t)\))?\s*=/i,
};

const spellings: readonly (readonly [typed: RegExp, read: string])[] = [
  [/–/g, "-"],
  [/⋅/g, "*"],
  [/³√|cbrt(?=\()/gi, "∛"],
  [/\|([^|]+)\|/g, "abs($1)"],
  [/arc(?=sin|cos|tan)/gi, "a"],
];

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
  return spellings
    .reduce((text, [written, read]) => text.replace(written, read), typed.trim())
    .replace(leftSides[mode], "")
    .trim()
    .replace(pattern, (_, name?: string) =>
      name ? (names.get(name.toLowerCase()) ?? name) : variables[mode],
    );
}

/** Not every model reads sin x without parentheses, and x=2 would draw where that is true. */
function isForCalculators(part: string): boolean {
  return (
    !/^[A-Zθ]\s*=/.test(part) &&
    tokenizeExpr(part, graphFunctions).every(
      ({ type, paren, pos }) => type !== "fn" || paren || !/[a-z]/i.test(part[pos]!),
    )
  );
}

function draws(expr: string, graph: Omit<GraphSpec, "fns">): boolean {
  try {
    return (
      expr.length <= LONGEST_EXPRESSION &&
      expr.split(";").every(isForCalculators) &&
      sampleSpecCurves({ ...graph, fns: [{ expr }] }).some(({ segs }) => segs.length > 0)
    );
  } catch {
    return false;
  }
}

export interface TypedFunction {
  /** As the models read it. */
  readonly expr: string;
  /** Whether it has a curve in the graph's window. */
  readonly isDrawn: boolean;
}

export function readTypedFunction(typed: string, graph: Omit<GraphSpec, "fns">): TypedFunction {
  const parts = graph.mode === "par" ? typed.split(";") : [typed];
  const expr = parts.map((part) => calculatorText(part, graph.mode)).join(";");
  // The comma of max(1,2) is no decimal comma.
  if (draws(expr, graph)) return { expr, isDrawn: true };
  const other = withDecimalPoints(expr);
  return { expr: other, isDrawn: other !== expr && draws(other, graph) };
}
