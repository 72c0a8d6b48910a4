import { type CalcEnv, compileFloat, type ExprNode } from "../../../numeric/index.ts";
import { SUM_OF_SEQUENCE } from "../functions.ts";
import { withParts } from "./expressionParts.ts";

const MAX_TERMS = 1000;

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
export function withSeriesWrittenOut(tree: ExprNode, env: CalcEnv, variable: string): ExprNode {
  let room = MAX_TERMS;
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
