import { type GraphFunction, type GraphValue, substituteIds } from "../evaluate/index.ts";
import {
  type CallNode,
  GRAPH_BUILTINS,
  type GraphNode,
  type NumberNode,
  scientificProduct,
} from "../language/index.ts";

/** The handheld has no way to write this. The message names what it was. */
export class HandheldExportError extends Error {}

function fail(what: string): never {
  throw new HandheldExportError(what);
}

export interface HandheldText {
  readonly s: string;
  /** How tightly it holds together: 1 for sums, 2 for products, 3 for signs, 4 for powers, 5 for the rest. */
  readonly p: number;
}

export interface HandheldContext {
  /** What the handheld calls the variable. */
  readonly vars: ReadonlyMap<string, string>;
  readonly consts: ReadonlyMap<string, GraphValue>;
  readonly fns: ReadonlyMap<string, GraphFunction>;
  /** How many functions of the document have been written out around this place. */
  readonly depth: number;
  /** The nodes that may still be written: functions that call each other twice grow without end. */
  readonly left: { nodes: number };
}

type OperationNode = Extract<GraphNode, { k: "bin" }>;

const DEEPEST = 9;
export const MOST_NODES = 3000;

/** How a call of the function begins. */
const HANDHELD_FUNCTIONS: Readonly<Record<string, string>> = {
  sin: "sin(",
  cos: "cos(",
  tan: "tan(",
  arcsin: "sin⁻¹(",
  arccos: "cos⁻¹(",
  arctan: "tan⁻¹(",
  ln: "ln(",
  log: "log(",
  exp: "e^(",
  sqrt: "√(",
  abs: "abs(",
};
const RECIPROCALS: Readonly<Record<string, string>> = { sec: "1/cos(", csc: "1/sin(", cot: "1/tan(" };

/** A number with the handheld's minus sign "~" and without a leading 0. */
export function handheldNumber(value: number): string {
  const text = String(Number(value.toPrecision(10)));
  if (!Number.isFinite(value) || text.includes("e")) fail("num");
  return text.replace("-", "~").replace(/^(~?)0\./, "$1.");
}

/** Whether a text can follow a factor without a sign between them. */
export function startsImplicitFactor(text: string): boolean {
  return /^(?:[A-Zθπe√(]|sin|cos|tan|ln|log|abs)/.test(text);
}

function writeNumber(node: NumberNode, context: HandheldContext): HandheldText {
  const product = scientificProduct(node);
  if (product) return toHandheldSyntax(product, context);
  const s = handheldNumber(node.v);
  return { s, p: s.startsWith("~") ? 3 : 5 };
}

/** The node as the handheld writes it. Throws HandheldExportError. */
export function toHandheldSyntax(node: GraphNode, context: HandheldContext): HandheldText {
  if (--context.left.nodes < 0) fail("deep");
  switch (node.k) {
    case "num":
      return writeNumber(node, context);
    case "const":
      if (node.name === "∞") return fail("const");
      return node.name === "τ" ? { s: "2π", p: 2 } : { s: node.name, p: 5 };
    case "id": {
      const name = context.vars.get(node.name);
      const value = context.consts.get(node.name);
      if (name !== undefined) return { s: name, p: 5 };
      return typeof value === "number" ? writeNumber({ k: "num", v: value }, context) : fail("id");
    }
    case "neg":
      return { s: `~${wrapped(node.a, 3.5, context)}`, p: 3 };
    case "bin":
      return writeOperation(node, context);
    case "call":
      return writeCall(node, context);
    default:
      return fail(node.k);
  }
}

/** The part, in brackets unless it holds together at least so tightly. */
function wrapped(part: GraphNode, least: number, context: HandheldContext): string {
  const { s, p } = toHandheldSyntax(part, context);
  return p < least ? `(${s})` : s;
}

function writeOperation({ op, a, b }: OperationNode, context: HandheldContext): HandheldText {
  const left = (least: number) => wrapped(a, least, context);
  const right = (least: number) => wrapped(b, least, context);
  switch (op) {
    case "+":
      return { s: `${left(1)}+${right(1)}`, p: 1 };
    case "-":
      return { s: `${left(1)}-${right(1.5)}`, p: 1 };
    case "*": {
      const factor = right(2.5);
      return { s: `${left(2)}${startsImplicitFactor(factor) ? "" : "*"}${factor}`, p: 2 };
    }
    case "/":
      return { s: `${left(2)}/${right(2.5)}`, p: 2 };
    case "^":
      if (a.k === "const" && a.name === "e") return { s: `e^(${right(0)})`, p: 5 };
      return { s: left(5) + (b.k === "num" && b.v === 2 ? "²" : `^${right(5)}`), p: 4 };
  }
}

function writeCall({ name, args, base }: CallNode, context: HandheldContext): HandheldText {
  const called = GRAPH_BUILTINS.has(name) ? undefined : context.fns.get(name);
  if (called) {
    if (context.depth >= DEEPEST) fail("deep");
    const inputs = new Map(called.params.map((param, index) => [param, args[index] ?? fail("args")]));
    return toHandheldSyntax(substituteIds(called.body, inputs), { ...context, depth: context.depth + 1 });
  }
  const [arg, another] = args;
  if (!arg || another) return fail("args");
  const { s } = toHandheldSyntax(arg, context);
  if (name === "log" && base) return { s: `log(${s})/log(${toHandheldSyntax(base, context).s})`, p: 2 };
  if (Object.hasOwn(RECIPROCALS, name)) return { s: `${RECIPROCALS[name]}${s})`, p: 2 };
  return Object.hasOwn(HANDHELD_FUNCTIONS, name)
    ? { s: `${HANDHELD_FUNCTIONS[name]}${s})`, p: 5 }
    : fail("fn");
}
