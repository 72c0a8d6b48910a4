import {
  type CalcEnv,
  type CalcValue,
  compileFloat,
  type ExprNode,
  type NumericValue,
  parseInEnv,
} from "../../../numeric/index.ts";
import type { RealFunction, SlowFunction } from "./compile.ts";
import { withParts } from "./expressionParts.ts";
import { withSeriesWrittenOut } from "./series.ts";

const CACHE_LIMIT = 4000;
const SAME_DIGITS = 1e-9;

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

const agree = (a: number, b: number): boolean =>
  Number.isFinite(a) ? Math.abs(a - b) <= SAME_DIGITS * Math.max(1, Math.abs(a)) : !Number.isFinite(b);

/** A series' expression, ready to be compiled. */
const readTree = (source: string, env: CalcEnv, variable: string): ExprNode =>
  withSeriesWrittenOut(parseInEnv(source, env), env, variable);

/** The expression of one curve of a function that gives a list. */
export const memberTree = (source: string, env: CalcEnv, member: number): ExprNode =>
  memberExpression(readTree(source, env, "X"), member);

const agreeAt = (probes: readonly number[], slow: RealFunction, fast: RealFunction): boolean =>
  probes.every((x) => agree(slow(x), fast(x)));

/** A function with series, compiled; undefined where something else keeps it from compiling. */
export function seriesFunction(
  source: string,
  env: CalcEnv,
  variable: string,
  evaluate: SlowFunction,
  probes: readonly number[],
): RealFunction | undefined {
  try {
    const tree = readTree(source, env, variable);
    const f = compileFloat(tree, env, variable);
    // Long series take their time, and at the window's edges few wrong functions agree by chance.
    return agreeAt(probes.slice(1, 3), (x) => toNumber(evaluate(x)), f) ? f : undefined;
  } catch {
    return undefined;
  }
}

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
    const tree = readTree(source, env, "X");
    // √({1,4}−X²) has no value at all where one member has none; such a place proves nothing.
    const telling = probes.filter((x) => evaluate(x)?.k === "list");
    const compiled = members.map((_, index) => compileFloat(memberExpression(tree, index), env));
    return compiled.every((f, index) => agreeAt(telling, members[index] ?? f, f)) ? compiled : members;
  } catch {
    return members;
  }
}
