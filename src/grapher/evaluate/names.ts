import { GRAPH_BUILTINS, type GraphNode, mapParts, partsOf } from "../language/index.ts";
import type { GraphCompileContext, GraphFunction } from "./environment.ts";

type Names = ReadonlySet<string>;

/** Trees never change, and the lines of a document are asked about the same ones with every change. */
function rememberPerNode(collect: (node: GraphNode) => Names): (node: GraphNode) => Names {
  const known = new WeakMap<GraphNode, Names>();
  return (node) => {
    const names = known.get(node) ?? collect(node);
    known.set(node, names);
    return names;
  };
}

function collectFree(node: GraphNode, bound: Names, found: Set<string>): void {
  const add = (name: string) => void (bound.has(name) || found.add(name));
  if (node.k === "id") add(node.name);
  if (node.k === "deriv") add(node.v);
  if (node.k === "comp") {
    for (const { list } of node.binds) collectFree(list, bound, found);
    collectFree(node.body, new Set([...bound, ...node.binds.map(({ v }) => v)]), found);
  } else if (node.k === "loop") {
    for (const limit of [node.lo, node.hi]) collectFree(limit, bound, found);
    collectFree(node.body, new Set([...bound, node.v]), found);
  } else for (const part of partsOf(node)) collectFree(part, bound, found);
}

/** The names that the node uses and doesn't bind itself. */
export const freeVariables = rememberPerNode((node) => {
  const found = new Set<string>();
  collectFree(node, new Set(), found);
  return found;
});

function collectCalled(node: GraphNode, found: Set<string>): void {
  const isBuiltin = (name: string) => GRAPH_BUILTINS.has(name) || name === "total" || name === "product";
  if (node.k === "prime" || (node.k === "call" && !isBuiltin(node.name))) found.add(node.name);
  for (const part of partsOf(node)) collectCalled(part, found);
}

/** The functions of the document that the node calls. */
export const calledFunctions = rememberPerNode((node) => {
  const found = new Set<string>();
  collectCalled(node, found);
  return found;
});

/** Every function that a call of the node leads to. */
export function reachedFunctions(
  node: GraphNode,
  fns: ReadonlyMap<string, GraphFunction>,
): ReadonlyMap<string, GraphFunction> {
  const reached = new Map<string, GraphFunction>();
  const open = [...calledFunctions(node)];
  for (let name = open.pop(); name !== undefined; name = open.pop()) {
    const called = fns.get(name);
    if (!called || reached.has(name)) continue;
    reached.set(name, called);
    open.push(...calledFunctions(called.body));
  }
  return reached;
}

/** The names that the node needs a value for, also inside the functions that it calls. */
export function freeNames(node: GraphNode, fns: ReadonlyMap<string, GraphFunction>): Set<string> {
  const names = new Set(freeVariables(node));
  for (const { params, body } of reachedFunctions(node, fns).values()) {
    for (const name of freeVariables(body)) if (!params.includes(name)) names.add(name);
  }
  for (const name of names) if (fns.has(name)) names.delete(name);
  return names;
}

/** Whether the node follows a variable that runs through all numbers. */
export function isContinuous(node: GraphNode, { locals, scope }: GraphCompileContext): boolean {
  return [...freeVariables(node)].some(
    (name) => (locals.get(name) ?? scope.unknowns?.get(name))?.isContinuous,
  );
}

/** The node with other nodes in the places of names. Names that the node binds are left alone. */
export function substituteIds(node: GraphNode, map: ReadonlyMap<string, GraphNode>): GraphNode {
  if (node.k === "id") return map.get(node.name) ?? node;
  return mapParts(node, (part) => substituteIds(part, map));
}
