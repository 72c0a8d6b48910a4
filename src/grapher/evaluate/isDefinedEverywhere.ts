import { type GraphNode, numberValueOf, partsOf } from "../language/index.ts";
import type { GraphScope } from "./environment.ts";

/** Built-in functions that have a value for all numbers. */
const wholeFunctions: ReadonlySet<string> = new Set(
  "sin cos arctan arccot sinh cosh tanh sech arcsinh exp abs floor ceil round sign cbrt min max".split(" "),
);

function isSafe(node: GraphNode, scope: GraphScope): boolean {
  switch (node.k) {
    case "num":
    case "id":
    case "neg":
    case "list":
      return true;
    case "const":
      return node.name !== "∞";
    case "call":
      return node.args.length > 0 && (wholeFunctions.has(node.name) || scope.fns.has(node.name));
    case "bin": {
      const second = numberValueOf(node.b);
      if (node.op === "/") return second !== undefined && second !== 0;
      if (node.op !== "^") return true;
      const isNaturalPower = second !== undefined && Number.isInteger(second) && second >= 0;
      return isNaturalPower || (node.a.k === "const" && node.a.name === "e");
    }
    default:
      return false;
  }
}

/** Whether the expression surely has a value everywhere, so that nobody needs to look for holes in its graph. */
export function isDefinedEverywhere(node: GraphNode, scope: GraphScope): boolean {
  if (!isSafe(node, scope) || !partsOf(node).every((part) => isDefinedEverywhere(part, scope))) return false;
  const called = node.k === "call" ? scope.fns.get(node.name) : undefined;
  return !called || isDefinedEverywhere(called.body, scope);
}
