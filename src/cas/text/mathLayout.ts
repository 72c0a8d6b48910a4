/*
 * Turns an expression tree into the nested nodes of a two-dimensional formula, with fraction bars,
 * roots and raised exponents. toMathNode passes the value through constantFirst to lay, which gets
 * from form both a layout and the level of its outermost form, and adds parentheses when that
 * level is lower than the place asks for. form picks a case by the kind of node, and the operands
 * go through lay again, so the recursion runs down to the leaves. No state is kept: context
 * travels down as arguments.
 */
import type { MathNode } from "../../base/mathNode.ts";
import { ratAbs, ratSign, ratText } from "../numbers/rational.ts";
import { type Expr, type FnNode, isInteger, type PowNode } from "../tree/expr.ts";
import { displayName } from "./displayNames.ts";
import { formatFloat } from "./formatFloat.ts";
import {
  constantFirst,
  isNegativePower,
  LEVEL,
  longFloat,
  needsParentheses,
  positiveFirst,
  readsNegative,
  rootIndex,
  splitFraction,
  withoutMinus,
} from "./printForms.ts";

/** A layout with the level of its outermost form. */
type Laid = readonly [node: MathNode, level: number];

const row = (...c: MathNode[]): MathNode => (c.length === 1 ? c[0]! : { t: "row", c });
const parenthesised = (node: MathNode): MathNode => row("(", node, ")");
const withMinus = (node: MathNode): MathNode => row("-", node);

export function separated(items: readonly MathNode[], separator: string): MathNode[] {
  return items.flatMap((item, i) => (i === 0 ? [item] : [separator, item]));
}

function lay(x: Expr, level: number): MathNode {
  const [node, own] = form(x);
  // Equal levels need no parentheses: a positive fraction has LEVEL.factor and stands bare among
  // factors, where a sum gets parentheses.
  return own < level ? parenthesised(node) : node;
}

const layAll = (items: readonly Expr[]): MathNode[] =>
  separated(
    items.map((item) => lay(item, LEVEL.top)),
    ",",
  );

function form(x: Expr): Laid {
  switch (x.k) {
    case "num": {
      // The leading minus makes -3 bind like a product, so (-3)! keeps its parentheses while 3!
      // has none.
      if (isInteger(x)) return [ratText(x.q), ratSign(x.q) < 0 ? LEVEL.product : LEVEL.atom];
      const fraction: MathNode = { t: "frac", n: ratAbs(x.q).n.toString(), d: x.q.d.toString() };
      return ratSign(x.q) < 0 ? [withMinus(fraction), LEVEL.product] : [fraction, LEVEL.factor];
    }
    case "flt":
      return [formatFloat(x.v), x.v < 0 ? LEVEL.product : LEVEL.atom];
    case "sym":
      return [x.s, LEVEL.atom];
    case "str":
      return [`"${x.s}"`, LEVEL.atom];
    case "bool":
      return [String(x.v), LEVEL.atom];
    case "undef":
      return ["undef", LEVEL.atom];
    case "add":
      return [row(...x.a.flatMap(layTerm)), LEVEL.sum];
    case "mul":
      return layProduct(x);
    case "pow":
      // x^-1 is shown as 1 over x, so it takes the path of products, which sorts factors above and
      // below the bar.
      return isNegativePower(x) ? layProduct(x) : layPower(x);
    case "fn":
      return layCall(x);
    case "rel":
      return [row(lay(x.a, LEVEL.sum), x.op, lay(x.b, LEVEL.sum)), LEVEL.relation];
    case "logic": {
      const level = x.op === "or" ? LEVEL.top : LEVEL.and;
      // One level above its own, so an operand with the same operator is parenthesised as well.
      const operands = x.a.map((operand) => lay(operand, level + 1));
      return [row(...separated(operands, ` ${x.op} `)), level];
    }
    case "not":
      return [row("not ", lay(x.a, LEVEL.atom)), LEVEL.relation];
    case "list":
      return [row("{", ...layAll(x.a), "}"), LEVEL.atom];
    case "mat":
      return [row("[", ...x.rows.flatMap((items) => ["[", ...layAll(items), "]"]), "]"), LEVEL.atom];
  }
}

function layTerm(term: Expr, place: number): MathNode[] {
  if (place === 0) return [lay(term, LEVEL.sum)];
  // A later term gives up its own minus, which becomes the operator: x and -3 are laid as x, -, 3.
  // LEVEL.product keeps parentheses around a sum, without which the minus would reach its first
  // term only.
  return readsNegative(term)
    ? ["-", lay(withoutMinus(term), LEVEL.product)]
    : ["+", lay(term, LEVEL.product)];
}

function layFactors(factors: readonly Expr[], single: number): MathNode {
  if (factors.length === 0) return "1";
  // A sole factor follows the caller's level: over or under a bar LEVEL.top lets x+1 stand bare,
  // while beside a minus LEVEL.factor gives -(x+1).
  if (factors.length === 1) return lay(positiveFirst(factors[0]!), single);
  const nodes = factors.map((factor) => lay(positiveFirst(factor), LEVEL.factor));
  return row(...separated(nodes, "·"));
}

function layProduct(x: Expr): Laid {
  const float = longFloat(x);
  if (float !== null) return [float, LEVEL.product];
  const { isNegative, above, below } = splitFraction(x);
  if (below.length === 0) {
    const product = layFactors(above, LEVEL.factor);
    return [isNegative ? withMinus(product) : product, LEVEL.product];
  }
  const fraction: MathNode = { t: "frac", n: layFactors(above, LEVEL.top), d: layFactors(below, LEVEL.top) };
  return isNegative ? [withMinus(fraction), LEVEL.product] : [fraction, LEVEL.factor];
}

function layPower(x: PowNode): Laid {
  const index = rootIndex(x);
  const base = positiveFirst(x.b);
  if (index !== null) {
    const c = lay(base, LEVEL.top);
    return [index === 2 ? { t: "sqrt", c } : { t: "root", i: String(index), c }, LEVEL.power];
  }
  const b = needsParentheses(base) ? parenthesised(lay(base, LEVEL.top)) : lay(base, LEVEL.base);
  // The raised position already groups the exponent, so it needs no parentheses.
  return [{ t: "sup", b, e: lay(positiveFirst(x.e), LEVEL.top) }, LEVEL.power];
}

const bounded = (sign: string, lower: MathNode, upper: MathNode): MathNode => ({
  t: "sub",
  b: { t: "sup", b: sign, e: upper },
  s: lower,
});

/** Calls with a notation of their own; each gets at least two arguments. */
const NOTATIONS: Readonly<Record<string, (args: readonly MathNode[]) => MathNode>> = {
  log: ([x, base]) => row({ t: "sub", b: "log", s: base! }, "(", x!, ")"),
  integral: ([x, variable, lower, upper]) =>
    row(lower && upper ? bounded("∫", lower, upper) : "∫", x!, "d", variable!),
  derivative: ([x, variable]) => row({ t: "frac", n: "d", d: row("d", variable!) }, parenthesised(x!)),
  limit: ([x, variable, point]) =>
    row({ t: "sub", b: "lim", s: row(variable!, "→", point ?? "0") }, parenthesised(x!)),
  sigma: (args) => layRange("Σ", args),
  prodseq: (args) => layRange("Π", args),
};

function layRange(sign: string, [x, variable, lower, upper]: readonly MathNode[]): MathNode {
  return row(bounded(sign, row(variable!, "=", lower ?? ""), upper ?? ""), parenthesised(x!));
}

function layCall({ f, a }: FnNode): Laid {
  const args = a.map(positiveFirst);
  if (a.length === 1) {
    if (f === "abs") return [{ t: "abs", c: lay(args[0]!, LEVEL.top) }, LEVEL.atom];
    if (f === "factorial") return [row(lay(args[0]!, LEVEL.atom), "!"), LEVEL.power];
    if (f === "_prime") return [row(lay(args[0]!, LEVEL.atom), "'"), LEVEL.power];
  }
  // hasOwn keeps a function named constructor from being found on the prototype. With one
  // argument, log falls through to the plain call below.
  const notation = a.length > 1 && Object.hasOwn(NOTATIONS, f) ? NOTATIONS[f] : undefined;
  if (notation) {
    const isLog = f === "log";
    // An integrand stands open between ∫ and d, so a sum there needs parentheses.
    const nodes = args.map((arg, i) => lay(arg, f === "integral" && i === 0 ? LEVEL.product : LEVEL.top));
    // log closes with its own parenthesis and can stand as a factor; the other notations get
    // parentheses there.
    return [notation(nodes), isLog ? LEVEL.atom : LEVEL.product];
  }
  return [row(displayName(f), "(", ...layAll(args), ")"), LEVEL.atom];
}

/** The natural display of a value. */
export function toMathNode(x: Expr): MathNode {
  return lay(constantFirst(x), LEVEL.top);
}
