/*
 * Turns a syntax tree back into typed text by recursion. Each branch returns its text with a
 * tightness, and the place that takes the text states the least tightness it needs, so brackets
 * appear just where the two clash. Parts already fenced by commas or brackets of their own, such
 * as arguments and list entries, go through `nodeText`, which drops the tightness.
 */
import { plainNumber } from "../describe/index.ts";
import type { GraphNode } from "../language/index.ts";
import { typedName } from "../page/edits.ts";

/** How tightly a text holds together. */
const SUM = 1;
const PRODUCT = 2;
const SIGN = 3;
const POWER = 4;
const WHOLE = 5;

type Written = readonly [text: string, tightness: number];

/** The node as a line that is read as the same node. */
export const nodeText = (node: GraphNode): string => write(node)[0];

const listText = (nodes: readonly GraphNode[]): string => nodes.map(nodeText).join(",");

/** The part, in brackets unless it holds together at least so tightly. */
function within(part: GraphNode, least: number): string {
  const [text, tightness] = write(part);
  // The x-1 in (x-1)^2 has SUM, 1, but a base needs WHOLE, 5, so it gets brackets.
  return tightness < least ? `(${text})` : text;
}

function writeOperation({ op, a, b }: Extract<GraphNode, { k: "bin" }>): Written {
  switch (op) {
    case "+":
      // Adding a negated part is written as a subtraction: a+(-b) becomes a-b.
      return b.k === "neg"
        ? [`${within(a, SUM)}-${within(b.a, PRODUCT)}`, SUM]
        : [`${within(a, SUM)}+${within(b, PRODUCT)}`, SUM];
    case "-":
      // The right side needs more than the left, so a-(b-c) keeps its brackets and (a-b)-c loses
      // them.
      return [`${within(a, SUM)}-${within(b, PRODUCT)}`, SUM];
    case "*": {
      const factor = within(b, POWER);
      // The sign may go after a number when a letter or bracket follows, as in 2x; 2*2^2 needs it,
      // or the digits would run together.
      const isShort = b.k === "piece" || (a.k === "num" && /^[a-zθπ(]/.test(factor));
      return [`${within(a, PRODUCT)}${isShort ? "" : "*"}${factor}`, PRODUCT];
    }
    case "/":
      return [`${within(a, PRODUCT)}/${within(b, POWER)}`, PRODUCT];
    case "^":
      return [`${within(a, WHOLE)}^${within(b, WHOLE)}`, POWER];
  }
}

function write(node: GraphNode): Written {
  switch (node.k) {
    case "num": {
      const text = plainNumber(node.v);
      // 6*10^23
      if (text.includes("*")) return [text, PRODUCT];
      // As a base, -2 must become (-2)^2, because -2^2 negates the power.
      return [text, node.v < 0 ? SIGN : WHOLE];
    }
    case "const":
      return [node.name, WHOLE];
    case "id":
      return [typedName(node.name), WHOLE];
    case "neg":
      return [`-${within(node.a, POWER)}`, SIGN];
    case "bin":
      return writeOperation(node);
    case "fact":
      return [`${within(node.a, WHOLE)}!`, WHOLE];
    case "member":
      return [`${within(node.a, WHOLE)}.${node.prop}`, WHOLE];
    case "call":
      // A logarithm with a base becomes a quotient, so it is only as tight as a product and gets
      // brackets as a divisor.
      if (node.base) return [`ln(${listText(node.args)})/ln(${nodeText(node.base)})`, PRODUCT];
      return [`${node.name === "product" ? "prod" : node.name}(${listText(node.args)})`, WHOLE];
    case "prime":
      return [`${typedName(node.name)}${"'".repeat(node.order)}(${listText(node.args)})`, WHOLE];
    case "deriv":
      return [`(d/d${node.v}(${nodeText(node.a)}))`, WHOLE];
    case "point":
      return [`(${nodeText(node.a)},${nodeText(node.b)})`, WHOLE];
    case "list":
      return [`[${listText(node.items)}]`, WHOLE];
    case "range":
      return [
        `[${listText(node.second ? [node.start, node.second] : [node.start])}...${nodeText(node.end)}]`,
        WHOLE,
      ];
    case "index":
      return [`${nodeText(node.a)}[${nodeText(node.i)}]`, WHOLE];
    case "piece": {
      const cases = node.cases.map(({ cond, val }) => nodeText(cond) + (val ? `:${nodeText(val)}` : ""));
      return [`{${[...cases, ...(node.other ? [nodeText(node.other)] : [])].join(",")}}`, WHOLE];
    }
    case "rel":
      // With tightness 0, a relation gets brackets wherever `within` places it. The last term has
      // no operator after it, hence the fallback.
      return [node.terms.map((term, index) => nodeText(term) + (node.ops[index] ?? "")).join(""), 0];
    case "comp": {
      const binds = node.binds.map(({ v, list }) => `${typedName(v)}=${nodeText(list)}`);
      return [`[${nodeText(node.body)} for ${binds.join(",")}]`, WHOLE];
    }
    case "loop":
      return [`${node.op}(${listText([node.body, { k: "id", name: node.v }, node.lo, node.hi])})`, WHOLE];
  }
}
