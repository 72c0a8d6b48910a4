import { freeVariables, type GraphScope, substituteIds } from "../evaluate/index.ts";
import { type GraphNode, mapParts, partsOf } from "../language/index.ts";

const boundNames = (node: GraphNode): readonly string[] => [
  ...(node.k === "loop" || node.k === "deriv" ? [node.v] : []),
  ...(node.k === "comp" ? node.binds.map(({ v }) => v) : []),
  ...partsOf(node).flatMap(boundNames),
];

const sizeOf = (node: GraphNode): number => partsOf(node).reduce((sum, part) => sum + sizeOf(part), 1);

/** Functions that each call the last one twice would fill the memory. */
const MOST_NODES = 1000;

/** The model with the bodies of the functions that it calls, unless a name would get another meaning by that. */
export function withoutCalls(model: GraphNode, fns: GraphScope["fns"]): GraphNode {
  let left = MOST_NODES;
  const write = (typed: GraphNode): GraphNode => {
    const node = mapParts(typed, write);
    const called = node.k === "call" ? fns.get(node.name) : undefined;
    if (node.k !== "call" || called?.params.length !== node.args.length) return node;
    const { params, body } = called;
    const names = new Set([...params, ...node.args.flatMap((input) => [...freeVariables(input)])]);
    if (boundNames(body).some((name) => names.has(name))) return node;
    const inlined = substituteIds(body, new Map(params.map((name, i) => [name, node.args[i]!])));
    left -= sizeOf(inlined);
    return left < 0 ? node : write(inlined);
  };
  return write(model);
}
