import type { GraphSpec } from "../../machines/contract.ts";
import {
  commonFunctions,
  registerBridgeFunctions,
  tokenizeExpr,
  withDecimalPoints,
} from "../../numeric/index.ts";
import { sampleSpecCurves } from "../examples/sampleSpecCurves.ts";

type Mode = GraphSpec["mode"];

const variables: Readonly<Record<Mode, string>> = { func: "X", par: "T", pol: "θ" };

/** What a schoolbook writes before a function: y=, f(x)=, r1=. */
const leftSides: Readonly<Record<Mode, RegExp>> = {
  func: /^(?:y\d?|[fgh])(?:\(x\))?\s*=/i,
  par: /^[xy]\d?(?:\(t\))?\s*=/i,
  pol: /^r\d?(?:\((?:θ|theta|t)\))?\s*=/i,
};

let wordsAndVariables: RegExp | undefined;

/** The names of functions, whose letters are no variables, and the variables as people type them. */
function namesAndVariables(): RegExp {
  if (wordsAndVariables) return wordsAndVariables;
  registerBridgeFunctions();
  const names = [...commonFunctions.spellings().keys()].filter((name) => /^[a-z]{2,}$/i.test(name));
  const longestFirst = names.sort((a, b) => b.length - a.length).join("|");
  wordsAndVariables = new RegExp(`(${longestFirst})|theta|[xtθ]`, "gi");
  return wordsAndVariables;
}

function calculatorText(typed: string, mode: Mode): string {
  return typed
    .trim()
    .replace(leftSides[mode], "")
    .trim()
    .replace(/arc(?=sin|cos|tan)/gi, "a")
    .replace(namesAndVariables(), (_, name?: string) => name ?? variables[mode]);
}

/** Not every model reads sin x without parentheses, and x=2 would draw where that is true. */
function isForCalculators(part: string): boolean {
  return (
    !/^[A-Zθ]\s*=/.test(part) &&
    tokenizeExpr(part).every(({ type, paren, pos }) => type !== "fn" || paren || !/[a-z]/i.test(part[pos]!))
  );
}

function draws(expr: string, graph: Omit<GraphSpec, "fns">): boolean {
  try {
    return (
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
