import {
  agreeAt,
  type CalcEnv,
  type CalcValue,
  compileFloat,
  type ExprNode,
  type NumericValue,
  seriesTree,
  withParts,
} from "../../../numeric/index.ts";
import type { RealFunction, SlowFunction } from "./compile.ts";

const CACHE_LIMIT = 4000;

export const toNumber = (value: CalcValue | NumericValue | undefined): number =>
  value?.k === "real" ? value.v.toNumber() : Number.NaN;

/** The expression for one member of its lists: {1,2,3}X becomes 2X. */
function memberExpression(node: ExprNode, member: number): ExprNode {
  if (node.t === "list") return node.items[member] ?? node;
  if (node.t === "listref") {
    return { t: "index", target: node, args: [{ t: "num", v: String(member + 1) }] };
  }
  return withParts(node, (part) => memberExpression(part, member));
}

/** The expression of one curve of a function that gives a list. */
export const memberTree = (source: string, env: CalcEnv, member: number): ExprNode =>
  memberExpression(seriesTree(source, env, "X"), member);

/** Members read from the list that was evaluated in decimals for an x, which all of them share. */
function slowMembers(evaluate: SlowFunction, size: number): RealFunction[] {
  const lists = new Map<number, readonly number[]>();
  const membersAt = (x: number): readonly number[] => {
    const known = lists.get(x);
    if (known) return known;
    const value = evaluate(x);
    const members = value?.k === "list" ? value.v.map(toNumber) : new Array(size).fill(toNumber(value));
    if (lists.size > CACHE_LIMIT) lists.clear();
    lists.set(x, members);
    return members;
  };
  return Array.from({ length: size }, (_, index) => (x) => membersAt(x)[index] ?? Number.NaN);
}

/**
 * The curves of a function that gives a list. Most are a hundred times faster compiled member by member; that
 * is wrong where a function takes a list as a whole, as max({1,2,3}) does, so it must agree at the probes.
 */
export function familyFunctions(
  source: string,
  env: CalcEnv,
  evaluate: SlowFunction,
  size: number,
  probes: readonly number[],
): RealFunction[] {
  const members = slowMembers(evaluate, size);
  try {
    const tree = seriesTree(source, env, "X");
    // √({1,4}−X²) has no value at all where one member has none; such a place proves nothing.
    const telling = probes.filter((x) => evaluate(x)?.k === "list");
    const compiled = members.map((_, index) => compileFloat(memberExpression(tree, index), env));
    return compiled.every((f, index) => agreeAt(telling, members[index] ?? f, f)) ? compiled : members;
  } catch {
    return members;
  }
}
