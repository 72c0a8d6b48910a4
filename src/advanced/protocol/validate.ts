/*
 * Checks trees and requests of unknown type and throws an AdvValidationError at the first thing
 * that doesn't fit. validateWireTree walks from the root down and counts nodes and depth, while
 * checkNode judges a single node and hands its children back to the walk. The test for function
 * names and two of the limits are parameters, so answers go through the same walk as requests.
 * validateAdvRequest checks the fields around the tree first, because the tree's function names
 * depend on them.
 */
import { isRecord } from "../../base/checks.ts";
import { isRequestFunction } from "./names.ts";
import type { AdvRequest, WireNode } from "./records.ts";

export const ADV_LIMITS = { nodes: 4000, depth: 120, digits: 400, outDigits: 5000 } as const;

const MOST_ROWS = 12;
const MOST_FUNCTIONS = 4;

export type AdvValidationCode =
  "invalid" | "big" | "deep" | "kind" | "number" | "name" | "function" | "statement";

/** Why a line can't be sent to the advanced engine. */
export class AdvValidationError extends Error {
  readonly code: AdvValidationCode;
  readonly detail: string;

  constructor(code: AdvValidationCode, detail = "") {
    super(detail === "" ? code : `${code}: ${detail}`);
    this.name = "AdvValidationError";
    this.code = code;
    this.detail = detail.slice(0, 40);
  }
}

/**
 * The return type never lets a call stand as a branch of an expression, and lets TypeScript narrow
 * the checked value in the lines after it.
 */
export function refuse(code: AdvValidationCode, detail?: string): never {
  throw new AdvValidationError(code, detail);
}

type Fields = Readonly<Record<string, unknown>>;

const isLetter = (x: unknown): x is string => typeof x === "string" && /^[A-Za-z]$/.test(x);
const textOr = (x: unknown): string => (typeof x === "string" ? x : "");

const constants: ReadonlySet<unknown> = new Set(["π", "e", "i", "∞"]);
const relations: ReadonlySet<unknown> = new Set(["=", "≠", "<", ">", "≤", "≥"]);

/**
 * At most 24 characters, the first of them a letter, so `_x` is refused. ∞ passes only through the
 * set of constants, as it is no letter.
 */
export const isWireName = (name: unknown): name is string =>
  constants.has(name) || (typeof name === "string" && /^\p{L}[\p{L}\p{N}_]{0,23}$/u.test(name));

/**
 * Numbers are fractions in decimal text. The sign belongs to n and doesn't count as a digit: n
 * "-3" with d "4" passes, while d "-4" or "00" is refused.
 */
function checkNumber({ n, d }: Fields, mostDigits: number): void {
  const isWhole = (text: unknown): text is string => typeof text === "string" && /^-?[0-9]+$/.test(text);
  const isShort = (digits: string) => digits.length <= mostDigits;
  if (!isWhole(n) || !isShort(n.replace("-", ""))) refuse("number");
  if (!isWhole(d) || d.startsWith("-") || !isShort(d) || /^0+$/.test(d)) refuse("number");
}

function arrayOf(x: unknown): readonly unknown[] {
  return Array.isArray(x) ? x : refuse("invalid");
}

/**
 * Hands the entries back row by row, so [[a,b],[c,d]] gives a, b, c, d. Both sides must be 1 to 12
 * long, and the first row sets the width for the others.
 */
function entriesOf({ rows }: Fields): readonly unknown[] {
  const fits = (x: unknown): x is unknown[] => Array.isArray(x) && x.length >= 1 && x.length <= MOST_ROWS;
  if (!fits(rows) || !fits(rows[0])) refuse("big");
  const width = rows[0].length;
  if (!rows.every((row) => Array.isArray(row) && row.length === width)) refuse("invalid");
  return rows.flat();
}

/** Checks what a node says itself and answers the nodes below it. */
function checkNode(
  node: Fields,
  isAllowed: (name: string) => boolean,
  mostDigits: number,
): readonly unknown[] {
  switch (node.k) {
    case "num":
      checkNumber(node, mostDigits);
      return [];
    case "flt":
      return Number.isFinite(node.v) ? [] : refuse("number");
    case "sym":
      return isWireName(node.s) ? [] : refuse("name", String(node.s));
    case "add":
    case "mul":
    case "list":
      return arrayOf(node.a);
    case "logic":
      return node.op === "and" || node.op === "or" ? arrayOf(node.a) : refuse("invalid");
    case "not":
      return [node.a];
    case "pow":
      return [node.b, node.e];
    case "rel":
      return relations.has(node.op) ? [node.a, node.b] : refuse("invalid");
    case "fn":
      if (typeof node.f !== "string" || !isAllowed(node.f)) refuse("function", textOr(node.f));
      return arrayOf(node.a);
    case "mat":
      return entriesOf(node);
    case "bool":
      return typeof node.v === "boolean" ? [] : refuse("invalid");
    case "undef":
      return [];
    default:
      return refuse("kind", textOr(node.k));
  }
}

export function validateWireTree(
  tree: unknown,
  isAllowed: (name: string) => boolean,
  mostNodes: number = ADV_LIMITS.nodes,
  mostDigits: number = ADV_LIMITS.digits,
): asserts tree is WireNode {
  // One count for the whole tree, not one for each branch. With a limit of 4000, the node numbered
  // 4001 is refused before its content is read.
  let count = 0;
  const walk = (node: unknown, depth: number): void => {
    if (++count > mostNodes) refuse("big");
    // The root has depth 0, so 120 is the deepest level allowed. This also bounds the recursion of
    // walk.
    if (depth > ADV_LIMITS.depth) refuse("deep");
    if (!isRecord(node)) refuse("invalid");
    for (const child of checkNode(node, isAllowed, mostDigits)) walk(child, depth + 1);
  };
  walk(tree, 0);
}

/** A copy that holds nothing besides the known fields. Page and worker both ask, so neither relies on the other. */
export function validateAdvRequest(value: unknown): AdvRequest {
  if (!isRecord(value)) refuse("invalid");
  const { v, tree, funcs, ivar, approx } = value;
  if (v !== 1 || !Array.isArray(funcs) || funcs.length > MOST_FUNCTIONS || !funcs.every(isLetter))
    refuse("invalid");
  if (!isLetter(ivar) || funcs.includes(ivar)) refuse("invalid");
  if (approx !== undefined && typeof approx !== "boolean") refuse("invalid");
  // With funcs ["y"], a node for y(x) passes although y is no built-in name. funcs must already be
  // known as an array here.
  validateWireTree(tree, (name) => isRequestFunction(name) || funcs.includes(name));
  return { v, tree, funcs: [...funcs], ivar, ...(approx === true && { approx }) };
}
