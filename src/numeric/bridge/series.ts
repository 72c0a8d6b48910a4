import type { RealFunction } from "../analysis/index.ts";
import { raiseCalcError } from "../errors.ts";
import {
  type CalcEnv,
  compileFloat,
  type ExprNode,
  type FloatFnFactory,
  parseInEnv,
  registerFloatFn,
  withParts,
} from "../language/index.ts";
import { checkTimeBudget } from "../timeBudget.ts";

const MOST_TERMS = 100_000;

/** How many terms a series has: Σ( needs whole bounds, a sequence ends before it would pass its last one. */
type TermCount = (first: number, last: number) => number;
const wholeTerms: TermCount = (first, last) =>
  Number.isInteger(first) && Number.isInteger(last) ? Math.max(0, last - first + 1) : Number.NaN;
const sequenceTerms: TermCount = (first, last) => Math.floor(last - first + 1e-9) + 1 || Number.NaN;

/** A sum of terms for graphs. */
const quickSum =
  (countTerms: TermCount): FloatFnFactory =>
  ([, , first, last, ...more], _env, [term, index], compileWith) => {
    if (!first || !last || !term || index?.t !== "var" || more.length > 0) return raiseCalcError("ARGUMENT");
    const termAt = compileWith(term, index.name);
    return (x) => {
      const from = first(x);
      const count = countTerms(from, last(x));
      if (!(count >= 0 && count <= MOST_TERMS)) return Number.NaN;
      let total = 0;
      for (let step = 0; step < count; step++) {
        checkTimeBudget();
        total += termAt(x, from + step);
      }
      return total;
    };
  };

/** What graphs make of sum(seq(; no key types it. */
const SUM_OF_SEQUENCE = "sumOfSequence";

export function registerSeries(): void {
  registerFloatFn("sigma", quickSum(wholeTerms));
  registerFloatFn(SUM_OF_SEQUENCE, quickSum(sequenceTerms));
}

/** A longer series isn't written out. */
const MOST_WRITTEN = 1000;

interface Series {
  /** Of the terms; a sequence by itself keeps them in a list. */
  readonly operator: "+" | "*" | "list";
  readonly term: ExprNode;
  /** The name that counts. */
  readonly index: string;
  /** First, last and, in a sequence, the step. */
  readonly range: readonly ExprNode[];
}

/** Reads Σ(term,K,1,9), sum(seq(term,K,1,9)), prod(seq(term,K,1,9)) and seq(term,K,1,9). */
function seriesIn(node: ExprNode): Series | undefined {
  if (node.t !== "call") return undefined;
  const [list] = node.args;
  if (node.name === "seq") return seriesOf("list", node.args);
  const isFolded = (node.name === "sum" || node.name === "prod") && node.args.length === 1;
  const sequence = isFolded && list?.t === "call" && list.name === "seq" ? list : undefined;
  return seriesOf(node.name === "prod" ? "*" : "+", (node.name === "sigma" ? node : sequence)?.args ?? []);
}

function seriesOf(
  operator: Series["operator"],
  [term, index, ...range]: readonly ExprNode[],
): Series | undefined {
  return term && index?.t === "var" ? { operator, term, index: index.name, range } : undefined;
}

const replaceVariable = (node: ExprNode, name: string, value: number): ExprNode =>
  node.t === "var" && node.name === name
    ? { t: "num", v: String(value) }
    : withParts(node, (part) => replaceVariable(part, name, value));

/** Halves instead of a chain: a chain of a thousand terms nests too deeply. */
function combined(terms: readonly ExprNode[], op: "+" | "*"): ExprNode | undefined {
  if (terms.length < 2) return terms[0];
  const middle = terms.length >> 1;
  const [a, b] = [combined(terms.slice(0, middle), op), combined(terms.slice(middle), op)];
  return a && b && { t: "bin", op, a, b };
}

/**
 * The expression with its series term by term: Σ(sin(KX),K,1,3) becomes sin(1X)+sin(2X)+sin(3X), which
 * compiles. Evaluated in decimals, fifty terms of a Fourier series hold a graph for ten seconds.
 */
function withSeriesWrittenOut(tree: ExprNode, env: CalcEnv, variable: string): ExprNode {
  let room = MOST_WRITTEN;
  const write = (node: ExprNode): ExprNode => {
    const series = seriesIn(node);
    // Not a number where the range depends on the graphed variable.
    const [first = 0, last = 0, step = 1] = (series?.range ?? []).map((bound) =>
      compileFloat(bound, env, variable)(Number.NaN),
    );
    const count = Math.floor((last - first) / step + 1e-9) + 1;
    if (!series || !(count > 0 && count <= room)) {
      // Too long, or its length depends on the graphed variable.
      const [list] = node.t === "call" && node.name === "sum" ? node.args : [];
      const isSum = series?.range.length === 2 && list?.t === "call";
      return withParts(isSum ? { ...list, name: SUM_OF_SEQUENCE } : node, write);
    }
    room -= count;
    const terms = Array.from({ length: count }, (_, place) =>
      write(replaceVariable(series.term, series.index, first + place * step)),
    );
    if (series.operator === "list") return { t: "list", items: terms };
    return combined(terms, series.operator) ?? node;
  };
  return write(tree);
}

/** An expression with series, ready to be compiled. */
export const seriesTree = (source: string, env: CalcEnv, variable: string): ExprNode =>
  withSeriesWrittenOut(parseInEnv(source, env), env, variable);

const SAME_DIGITS = 1e-9;

const agree = (a: number, b: number): boolean =>
  Number.isFinite(a) ? Math.abs(a - b) <= SAME_DIGITS * Math.max(1, Math.abs(a)) : !Number.isFinite(b);

/** Whether a quick way to compute a function gives the same at all places that are tried. */
export const agreeAt = (probes: readonly number[], slow: RealFunction, fast: RealFunction): boolean =>
  probes.every((x) => agree(slow(x), fast(x)));

/** A function with series, compiled; undefined where something else keeps it from compiling. */
export function seriesFunction(
  source: string,
  env: CalcEnv,
  variable: string,
  slow: RealFunction,
  probes: readonly number[],
): RealFunction | undefined {
  try {
    const f = compileFloat(seriesTree(source, env, variable), env, variable);
    return agreeAt(probes, slow, f) ? f : undefined;
  } catch {
    return undefined;
  }
}
