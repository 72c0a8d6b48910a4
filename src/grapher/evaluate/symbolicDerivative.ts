/*
 * Builds the derivative of an expression as a new tree, following the rules of calculus for each
 * kind of node. symbolicDerivative makes one Differentiator and feeds each result back in, once
 * per order, so that all passes share one budget of steps. The small builders at the top fold
 * zeros and ones away while the tree grows. Wherever no rule applies, NoFormula is thrown through
 * the whole recursion, and symbolicDerivative turns it into undefined.
 */
import {
  type BinaryOperator,
  binary,
  type CallNode,
  type GraphNode,
  numberValueOf,
  parseLine,
  partsOf,
} from "../language/index.ts";
import type { GraphFunction } from "./environment.ts";
import { freeVariables, substituteIds } from "./names.ts";

/** The derivatives of the built-in functions of u. */
const RULES: Readonly<Record<string, string>> = {
  sin: "cos(u)",
  cos: "-sin(u)",
  tan: "sec(u)^2",
  sec: "sec(u) tan(u)",
  csc: "-csc(u) cot(u)",
  cot: "-csc(u)^2",
  arcsin: "1/√(1 - u^2)",
  arccos: "-1/√(1 - u^2)",
  arctan: "1/(1 + u^2)",
  arccot: "-1/(1 + u^2)",
  arcsec: "1/(|u| √(u^2 - 1))",
  arccsc: "-1/(|u| √(u^2 - 1))",
  sinh: "cosh(u)",
  cosh: "sinh(u)",
  tanh: "sech(u)^2",
  sech: "-sech(u) tanh(u)",
  csch: "-csch(u) coth(u)",
  coth: "-csch(u)^2",
  arcsinh: "1/√(u^2 + 1)",
  arccosh: "1/√(u^2 - 1)",
  arctanh: "1/(1 - u^2)",
  ln: "1/u",
  exp: "exp(u)",
  sqrt: "1/(2√(u))",
  cbrt: "1/(3cbrt(u)^2)",
  abs: "u/|u|",
};
/**
 * Anchored at both ends, so that sinh and the like, which take no angle, get no degree factor.
 */
const takesAngle = /^(sin|cos|tan|sec|csc|cot)$/;
const givesAngle = /^arc(sin|cos|tan|sec|csc|cot)$/;

/** A derivative that grows beyond this costs more than it saves. */
const MOST_NODES = 2000;

class NoFormula extends Error {}

const number = (v: number): GraphNode => ({ k: "num", v });
const isNumber = (node: GraphNode, v: number) => numberValueOf(node) === v;

function sum(a: GraphNode, b: GraphNode): GraphNode {
  if (isNumber(a, 0)) return b;
  return isNumber(b, 0) ? a : binary("+", a, b);
}

/**
 * A zero drops the other factor even where that has no value, so 0 · ln(x) is plain 0.
 */
function product(a: GraphNode, b: GraphNode): GraphNode {
  if (isNumber(a, 0) || isNumber(b, 0)) return number(0);
  if (isNumber(a, 1)) return b;
  return isNumber(b, 1) ? a : binary("*", a, b);
}

const negative = (a: GraphNode): GraphNode => (isNumber(a, 0) ? a : { k: "neg", a });
const quotient = (a: GraphNode, b: GraphNode) => (isNumber(a, 0) ? a : binary("/", a, b));
const power = (a: GraphNode, b: GraphNode) => (isNumber(b, 1) ? a : binary("^", a, b));
/**
 * With ln(e) as 1, e^x derives to e^x itself, with no factor left over.
 */
const logarithm = (a: GraphNode): GraphNode =>
  a.k === "const" && a.name === "e" ? number(1) : { k: "call", name: "ln", args: [a] };

const rules = new Map<string, GraphNode>();

function ruleFor(name: string): GraphNode {
  // A plain lookup would also find inherited members, such as toString.
  if (!Object.hasOwn(RULES, name)) throw new NoFormula();
  const rule = rules.get(name) ?? parseLine(RULES[name]!);
  rules.set(name, rule);
  return rule;
}

interface Formulas {
  readonly fns: ReadonlyMap<string, GraphFunction>;
  readonly deg: boolean;
}

class Differentiator {
  readonly #formulas: Formulas;
  /**
   * Counts the calls of the method below, inlined bodies included, so a function that calls itself
   * also runs out here instead of recursing forever.
   */
  #left = MOST_NODES;

  constructor(formulas: Formulas) {
    this.#formulas = formulas;
  }

  /** The derivative of the node by v. Throws NoFormula where there is none that holds everywhere. */
  of(node: GraphNode, v: string): GraphNode {
    if (--this.#left < 0) throw new NoFormula();
    // This has to come before the switch: an id that gets past it can only be v, hence the 1
    // there, and a node of a kind without a rule still derives to 0 when v isn't free in it.
    if (!freeVariables(node).has(v)) return number(0);
    switch (node.k) {
      case "id":
        return number(1);
      case "neg":
        return negative(this.of(node.a, v));
      case "bin":
        return this.#operation(node.op, node.a, node.b, v);
      case "call":
        return this.#call(node, v);
      case "prime":
        // The inlined body is already derived by its own input; deriving it again by v brings in
        // the inner derivative of the arguments.
        return this.of(this.#inline(node.name, node.args, node.order), v);
      case "deriv":
        return this.of(this.of(node.a, node.v), v);
      case "loop":
        return this.#loop(node, v);
      default:
        throw new NoFormula();
    }
  }

  #operation(op: BinaryOperator, a: GraphNode, b: GraphNode, v: string): GraphNode {
    const [da, db] = [this.of(a, v), this.of(b, v)];
    switch (op) {
      case "+":
        return sum(da, db);
      case "-":
        return sum(da, negative(db));
      case "*":
        return sum(product(da, b), product(a, db));
      case "/":
        // A divisor without v keeps the result short: x/2 gives 1/2 and not (1 · 2)/2^2.
        if (isNumber(db, 0)) return quotient(da, b);
        return quotient(sum(product(da, b), negative(product(a, db))), power(b, number(2)));
      case "^": {
        // Covers v in the base, the exponent or both. For x^3 this part is 0, so no ln(x) is left
        // that would fail for negative x, and the rest gives 3 · x^2.
        const byExponent = product(product(power(a, b), logarithm(a)), db);
        if (isNumber(da, 0)) return byExponent;
        const exponent = numberValueOf(b);
        // A known exponent is lowered right away, so that x^2 gives 2 · x without a power of 1.
        const lower = exponent === undefined ? binary("-", b, number(1)) : number(exponent - 1);
        return sum(product(product(b, power(a, lower)), da), byExponent);
      }
    }
  }

  #call({ name, args, base }: CallNode, v: string): GraphNode {
    const [u, another] = args;
    // Functions of the document go first, so one of them wins over a rule of the same name.
    if (this.#formulas.fns.has(name)) return this.of(this.#inline(name, args, 0), v);
    if (!u || another || (base && freeVariables(base).has(v))) throw new NoFormula();
    const du = this.of(u, v);
    if (name === "log") return quotient(du, product(u, logarithm(base ?? number(10))));
    const outer = substituteIds(ruleFor(name), new Map([["u", u]]));
    // In degrees, sin(x) grows by π/180 · cos(x), where cos takes degrees too; arcsin gives
    // degrees, so its factor is 180/π.
    const degree = takesAngle.test(name) ? Math.PI / 180 : givesAngle.test(name) ? 180 / Math.PI : 1;
    return product(this.#formulas.deg ? product(number(degree), outer) : outer, du);
  }

  /** The body of a function, or of its derivative by the first input, with the inputs in it. */
  #inline(name: string, args: readonly GraphNode[], order: number): GraphNode {
    const called = this.#formulas.fns.get(name);
    if (!called || called.params.length !== args.length) throw new NoFormula();
    let { body } = called;
    // Derived before the inputs go in, since it is the parameter that counts: for f(x) = x^3,
    // f''(t) becomes 3 · (2 · t).
    for (let count = 0; count < order; count++) body = this.of(body, called.params[0]!);
    // The n of a sum in the body must not catch an n in the inputs.
    const bindsNames = (node: GraphNode): boolean =>
      node.k === "loop" || node.k === "comp" || partsOf(node).some(bindsNames);
    if (bindsNames(body) && !args.every((arg) => arg.k === "num" || arg.k === "id")) throw new NoFormula();
    // All inputs go in at once, so f(y, x) can swap two names without mixing them up.
    return substituteIds(body, new Map(called.params.map((param, index) => [param, args[index]!])));
  }

  #loop(node: Extract<GraphNode, { k: "loop" }>, v: string): GraphNode {
    const { op, body, lo, hi, v: variable } = node;
    // A loop variable named like v hides it in the body, so only the limits can then contribute.
    const inside = variable === v ? number(0) : this.of(body, v);
    const rest: GraphNode = isNumber(inside, 0) ? inside : { ...node, body: inside };
    // A sum is derived term by term, which needs a number of terms that doesn't depend on v.
    if (op === "sum" && !freeVariables(lo).has(v) && !freeVariables(hi).has(v)) return rest;
    if (op !== "int") throw new NoFormula();
    // The area grows at its ends by the height there.
    const growth = (end: GraphNode) =>
      product(substituteIds(body, new Map([[variable, end]])), this.of(end, v));
    // The integral of t^2 from 0 to x gives x^2: the upper end adds x^2 · 1, the fixed lower end
    // 0, and the body has no x of its own.
    return sum(sum(growth(hi), negative(growth(lo))), rest);
  }
}

/**
 * The derivative as a formula, which gives all digits at a fraction of the cost; undefined when there is none. At
 * single points, such as 0 for x·|x|, the formula may have no value though the derivative has one.
 */
export function symbolicDerivative(
  node: GraphNode,
  v: string,
  order: number,
  formulas: Formulas,
): GraphNode | undefined {
  try {
    const differentiator = new Differentiator(formulas);
    let derived = node;
    for (let count = 0; count < order; count++) derived = differentiator.of(derived, v);
    return derived;
  } catch (thrown) {
    // Other errors, such as one from parsing a rule, go on to the caller.
    if (thrown instanceof NoFormula) return undefined;
    throw thrown;
  }
}
