import {
  type CalcEnv,
  type CalcValue,
  compileFloat,
  type ExprNode,
  type NumericValue,
  parseExpr,
} from "../../../numeric/index.ts";
import type { RealFunction, SlowFunction } from "./compile.ts";

const CACHE_LIMIT = 4000;
const SAME_DIGITS = 1e-9;

export const toNumber = (value: CalcValue | NumericValue | undefined): number =>
  value?.k === "real" ? value.v.toNumber() : Number.NaN;

/** The expression for one member of its lists: {1,2,3}X becomes 2X. */
function memberExpression(node: ExprNode, member: number): ExprNode {
  const inside = (child: ExprNode): ExprNode => memberExpression(child, member);
  switch (node.t) {
    case "list":
      return node.items[member] ?? node;
    case "listref":
      return { t: "index", target: node, args: [{ t: "num", v: String(member + 1) }] };
    case "neg":
    case "post":
    case "conv":
      return { ...node, a: inside(node.a) };
    case "bin":
      return { ...node, a: inside(node.a), b: inside(node.b) };
    case "call":
      return { ...node, args: node.args.map(inside) };
    case "yref":
      return node.arg ? { ...node, arg: inside(node.arg) } : node;
    default:
      return node;
  }
}

const agree = (a: number, b: number): boolean =>
  Number.isFinite(a) ? Math.abs(a - b) <= SAME_DIGITS * Math.max(1, Math.abs(a)) : !Number.isFinite(b);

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
    const tree = parseExpr(source, env.parse);
    const compiled = members.map((_, index) => compileFloat(memberExpression(tree, index), env));
    const isSame = members.every((member, index) =>
      probes.every((x) => agree(member(x), compiled[index]?.(x) ?? Number.NaN)),
    );
    return isSame ? compiled : members;
  } catch {
    return members;
  }
}
