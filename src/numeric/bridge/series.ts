import type { RealFunction } from "../analysis/index.ts";
import { raiseCalcError } from "../errors.ts";
import {
  type CalcEnv,
  compileFloat,
  type ExprNode,
  type FloatFnFactory,
  type FunctionTable,
  MAX_LIST_LENGTH,
  parseInEnv,
  withParts,
} from "../language/index.ts";
import { checkTimeBudget } from "../timeBudget.ts";

/** As many as Σ( adds in decimals. */
const MOST_TERMS = 100_001;

const termCount = (first: number, last: number, step: number): number =>
  Math.max(0, Math.floor((last - first) / step + 1e-9) + 1);

/** A sum or a product, term by term. Σ( needs whole bounds; a sequence ends before it would pass its last one. */
const quickSeries =
  (isSum: boolean, isSequence: boolean): FloatFnFactory =>
  ([, , first, last, step = () => 1], _env, [term, index, ...range], compileWith) => {
    const isCall = range.length === 2 || (isSequence && range.length === 3);
    if (!isCall || !first || !last || !term || index?.t !== "var") return raiseCalcError("ARGUMENT");
    const termAt = compileWith(term, index.name);
    return (x) => {
      const [from, to, by] = [first(x), last(x), step(x)];
      const count = termCount(from, to, by);
      const isRange = isSequence || (Number.isInteger(from) && Number.isInteger(to));
      if (!isRange || !(count <= (isSequence ? MAX_LIST_LENGTH : MOST_TERMS))) return Number.NaN;
      let total = isSum ? 0 : 1;
      for (let place = 0; place < count; place++) {
        checkTimeBudget();
        const value = termAt(x, from + place * by);
        total = isSum ? total + value : total * value;
      }
      return total;
    };
  };

/** Σ(, and what graphs make of sum(seq( and prod(seq(; no key types these. */
export function registerSeries(table: FunctionTable): void {
  table.registerFloatFn("sigma", quickSeries(true, false));
  table.registerFloatFn("sumOfSequence", quickSeries(true, true));
  table.registerFloatFn("prodOfSequence", quickSeries(false, true));
}

const replaceVariable = (node: ExprNode, name: string, value: number): ExprNode =>
  node.t === "var" && node.name === name
    ? { t: "num", v: String(value) }
    : withParts(node, (part) => replaceVariable(part, name, value));

/**
 * An expression with sequences in a form that compiles: seq(KX,K,1,3) is the list {1X,2X,3X}, and sums of sequences
 * are computed term by term. Evaluated in decimals, fifty terms of a Fourier series hold a graph for ten seconds.
 */
export function seriesTree(source: string, env: CalcEnv, variable: string): ExprNode {
  const write = (node: ExprNode): ExprNode => {
    if (node.t !== "call") return withParts(node, write);
    const [term, index, ...range] = node.args;
    const isFold = (node.name === "sum" || node.name === "prod") && !index;
    if (isFold && term?.t === "call" && term.name === "seq") {
      return withParts({ ...term, name: `${node.name}OfSequence` }, write);
    }
    if (node.name !== "seq" || !term || index?.t !== "var") return withParts(node, write);
    // Not a number where the range depends on the graphed variable.
    const [first = 0, last = 0, step = 1] = range.map((bound) =>
      compileFloat(bound, env, variable)(Number.NaN),
    );
    const length = termCount(first, last, step);
    if (!(length <= MAX_LIST_LENGTH)) return node;
    const itemAt = (place: number) => write(replaceVariable(term, index.name, first + place * step));
    return { t: "list", items: Array.from({ length }, (_, place) => itemAt(place)) };
  };
  return write(parseInEnv(source, env));
}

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
