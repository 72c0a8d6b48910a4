/*
 * Defines the nodes of expression trees and the functions that build them. Each builder computes
 * hash, facts, symbol bits and size from the children's stored values, so questions about a whole
 * subtree are answered without walking it. Builders neither simplify nor sort, and they keep the
 * arrays they are given, so a caller must not change an array afterwards. Small integers, symbols
 * and truth values are shared nodes that can be compared by identity. The constants near the end
 * are built while the module loads and need the tables above them.
 */
import { type Rational, rat, ratIsInt, ratIsZero, ratSign } from "../numbers/rational.ts";
import { casFail } from "./errors.ts";
import type { TermRank } from "./order.ts";
import { EVERY_SETTINGS_BIT } from "./settings.ts";

export type RelationOperator = "=" | "≠" | "<" | ">" | "≤" | "≥";
export type LogicOperator = "and" | "or";

/** What every node knows about its whole subtree, and what others remember about it. */
export interface NodeFacts {
  /**
   * Computed from the children's hashes, so trees that are built alike have equal hashes.
   * Different trees may collide: equal hashes alone prove nothing.
   */
  readonly hash: number;
  /** Union of the FACT bits below over the subtree. */
  readonly facts: number;
  /** One bit a name: a missing bit proves that the symbol does not occur. */
  readonly symbolBits: number;
  /** Leaves of the written-out tree; a subtree that is shared counts every time. */
  readonly size: number;
  /**
   * The fields from here on are writable and may be filled in after the node is built; what they
   * hold must depend on the node's content alone, because a shared node serves many trees.
   */
  cachedKey: string | undefined;
  cachedRank: TermRank | undefined;
  /** The real value of a constant with the angle in radians. */
  cachedReal: number | undefined;
  /** The same where negative numbers have complex roots. */
  cachedPrincipal: number | undefined;
  /** The settings (one bit each) in which the node is its own simplified form. */
  simplifiedIn: number;
}

export interface NumNode extends NodeFacts {
  readonly k: "num";
  readonly q: Rational;
}
export interface FltNode extends NodeFacts {
  readonly k: "flt";
  readonly v: number;
}
export interface SymNode extends NodeFacts {
  readonly k: "sym";
  readonly s: string;
}
export interface AddNode extends NodeFacts {
  readonly k: "add";
  readonly a: readonly Expr[];
}
export interface MulNode extends NodeFacts {
  readonly k: "mul";
  readonly a: readonly Expr[];
}
export interface PowNode extends NodeFacts {
  readonly k: "pow";
  readonly b: Expr;
  readonly e: Expr;
}
export interface FnNode extends NodeFacts {
  readonly k: "fn";
  readonly f: string;
  readonly a: readonly Expr[];
}
export interface RelNode extends NodeFacts {
  readonly k: "rel";
  readonly op: RelationOperator;
  readonly a: Expr;
  readonly b: Expr;
}
export interface LogicNode extends NodeFacts {
  readonly k: "logic";
  readonly op: LogicOperator;
  readonly a: readonly Expr[];
}
export interface NotNode extends NodeFacts {
  readonly k: "not";
  readonly a: Expr;
}
export interface ListNode extends NodeFacts {
  readonly k: "list";
  readonly a: readonly Expr[];
}
export interface MatNode extends NodeFacts {
  readonly k: "mat";
  readonly rows: readonly (readonly Expr[])[];
}
export interface StrNode extends NodeFacts {
  readonly k: "str";
  readonly s: string;
}
export interface BoolNode extends NodeFacts {
  readonly k: "bool";
  readonly v: boolean;
}
export interface UndefNode extends NodeFacts {
  readonly k: "undef";
}

/**
 * The field `k` tells the kinds apart, and checking it narrows an expression to the fields of its
 * kind.
 */
export type Expr =
  | NumNode
  | FltNode
  | SymNode
  | AddNode
  | MulNode
  | PowNode
  | FnNode
  | RelNode
  | LogicNode
  | NotNode
  | ListNode
  | MatNode
  | StrNode
  | BoolNode
  | UndefNode;

export type NodeKind = Expr["k"];

/** A free variable occurs. */
export const FACT_FREE = 1;
export const FACT_UNDEF = 2;
export const FACT_FLOAT = 4;
/** The imaginary unit occurs. */
export const FACT_IMAGINARY = 8;
/** A function call occurs. */
export const FACT_CALL = 16;
/** The node itself is built of rationals, i and radicals only. Not a property of the subtree. */
const FACT_ALGEBRAIC = 32;
/** A truth value or a text occurs where only a number would have a meaning. */
export const FACT_NO_NUMBER = 64;
/** A call occurs that gives another number each time. */
export const FACT_RANDOM = 128;
/**
 * FACT_ALGEBRAIC is missing here because it must not climb by itself: 2 has it, but sin(2) must
 * not. Sums, products and powers decide about it anew.
 */
const INHERITED =
  FACT_FREE | FACT_UNDEF | FACT_FLOAT | FACT_IMAGINARY | FACT_CALL | FACT_NO_NUMBER | FACT_RANDOM;

/**
 * One step of a 32-bit hash: Math.imul multiplies without losing low bits to rounding, and the
 * shift lets high bits act on low ones. Values mixed in another order generally give another hash,
 * which keeps a^b apart from b^a.
 */
function mix(hash: number, value: number): number {
  const mixed = Math.imul(hash ^ value, 0x5bd1e995);
  return mixed ^ (mixed >>> 15);
}

const nameHashes = new Map<string, number>();

/**
 * Texts of 40 or more characters, and new ones once 10000 are remembered, are hashed again at each
 * call. The result is the same, so the limits cost only time and keep the map bounded.
 */
function hashText(text: string): number {
  const known = nameHashes.get(text);
  if (known !== undefined) return known;
  let hash = 0x811c9dc5 | 0;
  for (let i = 0; i < text.length; i++) hash = mix(hash, text.charCodeAt(i));
  if (text.length < 40 && nameHashes.size < 10000) nameHashes.set(text, hash);
  return hash;
}

/**
 * Equal rationals must take the same branch here, or equal numbers would get different hashes.
 */
function hashRational(q: Rational): number {
  // smallN can exceed 32 bits, so its upper part is mixed in separately: 4294967301 gives the low
  // part 5 and the high part 1, and is thus told from 5. With a smallD of 0 the low 32 bits of the
  // two bigints are used instead.
  if (q.smallD !== 0)
    return mix(mix(0x1234567, q.smallN | 0), mix(q.smallD | 0, (q.smallN / 4294967296) | 0));
  return mix(Number(BigInt.asIntN(32, q.n)), mix(0x7654321, Number(BigInt.asIntN(32, q.d))));
}

/**
 * The integer part alone would give 0.1 and 0.2 the same hash, as both are cut to 0; the written
 * digits separate them.
 */
function hashDouble(v: number): number {
  return mix(mix(0x2345678, v | 0), hashText(String(v)));
}

/**
 * The number of items goes in first and then each item in its order, so x+y and y+x generally hash
 * differently although they are equal in value.
 */
function combineHash(seed: number, items: readonly Expr[]): number {
  let hash = mix(seed, items.length);
  for (const item of items) hash = mix(hash, item.hash);
  return hash;
}

/**
 * The mask takes away the algebraic bit of the items; a builder that wants it has to add it again.
 */
function combineFacts(items: readonly Expr[]): number {
  let facts = 0;
  for (const item of items) facts |= item.facts;
  return facts & INHERITED;
}

/**
 * Shared subtrees make trees cheap that no text could hold. The bound ends such a computation before
 * somebody compares or prints its result.
 */
const LARGEST_TREE = 1000000;

/**
 * A size of exactly 1000000 still passes. Because each builder of compound nodes checks or copies
 * a checked size, the sums stay far below the range where doubles lose whole numbers.
 */
function checkedSize(size: number): number {
  return size > LARGEST_TREE ? casFail("Too complex") : size;
}

/**
 * The count starts at 1 for the node itself, so an empty list has size 1 and x+y has size 3.
 * Powers and relations add only their two sides: x^2 has size 2.
 */
function combineSize(items: readonly Expr[]): number {
  let size = 1;
  for (const item of items) size += item.size;
  return checkedSize(size);
}

function combineSymbols(items: readonly Expr[]): number {
  let bits = 0;
  for (const item of items) bits |= item.symbolBits;
  return bits;
}

/**
 * An empty array gives true, but sumOf and productOf return before they ask about one.
 */
function allAlgebraic(items: readonly Expr[]): boolean {
  for (const item of items) if ((item.facts & FACT_ALGEBRAIC) === 0) return false;
  return true;
}

/** Exact and made of rationals, i, radicals, sums, products and whole powers only. */
export function isExactAlgebraic(x: Expr): boolean {
  return (x.facts & FACT_ALGEBRAIC) !== 0;
}

/**
 * A number has nothing left to simplify, so it starts out marked as simplified under all settings,
 * whereas compound nodes start with 0.
 */
function makeNum(q: Rational): NumNode {
  return {
    k: "num",
    hash: hashRational(q),
    facts: FACT_ALGEBRAIC,
    symbolBits: 0,
    size: 1,
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: EVERY_SETTINGS_BIT,
    q,
  };
}

const SHARED_LOW = -16;
const SHARED_HIGH = 128;
/**
 * Entry 0 is −16 and entry 144 is 128, so an integer n is found at n + 16: 3 is at 19. The table
 * must be filled before numOf is first called.
 */
const sharedIntegers: readonly NumNode[] = Array.from({ length: SHARED_HIGH - SHARED_LOW + 1 }, (_, i) =>
  makeNum(rat(SHARED_LOW + i)),
);

/** Small integers are shared nodes, so `x === minusOneExpr` decides for every exact −1. */
export function numOf(q: Rational): NumNode {
  if (q.smallD === 1 && q.smallN >= SHARED_LOW && q.smallN <= SHARED_HIGH)
    return sharedIntegers[q.smallN - SHARED_LOW]!;
  // Beyond the shared range each call makes a new node, so two nodes for 1/2 or 1000 are equal in
  // content but not identical.
  return makeNum(q);
}

export function exactNum(n: bigint | number, d: bigint | number = 1): NumNode {
  return numOf(rat(n, d));
}

/**
 * Floats are never shared, so they have to be compared by value. NaN and the infinities pass
 * through unchanged.
 */
export function flt(v: number): FltNode {
  // There is one zero, or equal results would print and compare differently.
  const value = v === 0 ? 0 : v;
  return {
    k: "flt",
    hash: hashDouble(value),
    facts: FACT_FLOAT,
    symbolBits: 0,
    size: 1,
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: EVERY_SETTINGS_BIT,
    v: value,
  };
}

/**
 * These names don't count as free variables, so an expression such as π+e stays without FACT_FREE.
 */
export const reservedSymbols: ReadonlySet<string> = new Set(["π", "e", "i", "∞"]);

/**
 * Only 32 bits serve all names, so two names can share one: hashes ending in 5 and 37 both give 1
 * << 5. A set bit therefore says only that the name may occur.
 */
export function symbolBit(name: string): number {
  return 1 << (hashText(name) & 31);
}

const SHARED_SYMBOLS = 2000;
const sharedSymbols = new Map<string, SymNode>();
/** Later names, which are mostly invented by methods, are held only as long as some tree holds them. */
const laterSymbols = new Map<string, WeakRef<SymNode>>();
/**
 * The size at which the map of later names is next searched for dead entries.
 */
let fullAt = SHARED_SYMBOLS;

function rememberLater(node: SymNode): void {
  // Collected nodes leave their map entries behind, and this sweep removes them. The next one
  // waits until the map has doubled: with 3000 survivors it comes at 6000, with 500 at 2000. So
  // the cost of sweeping stays small for each new name.
  if (laterSymbols.size >= fullAt) {
    for (const [name, held] of laterSymbols) if (held.deref() === undefined) laterSymbols.delete(name);
    fullAt = Math.max(SHARED_SYMBOLS, 2 * laterSymbols.size);
  }
  laterSymbols.set(node.s, new WeakRef(node));
}

/** There is one node for a name, so that symbols may be compared by identity. */
export function sym(name: string): SymNode {
  // A weak reference may have lost its node. Then no tree holds the old one, and making a new node
  // cannot put two nodes for one name side by side.
  const known = sharedSymbols.get(name) ?? laterSymbols.get(name)?.deref();
  if (known) return known;
  // The unit i is no free variable but counts as algebraic; π, e and ∞ carry no facts, and any
  // other name is free.
  const facts = name === "i" ? FACT_IMAGINARY | FACT_ALGEBRAIC : reservedSymbols.has(name) ? 0 : FACT_FREE;
  const node: SymNode = {
    k: "sym",
    hash: mix(0x3456789, hashText(name)),
    facts,
    symbolBits: symbolBit(name),
    size: 1,
    cachedKey: name,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: EVERY_SETTINGS_BIT,
    s: name,
  };
  // The first 2000 names are held for good. The node must be stored in one of the maps before it
  // is returned, or the next call would make a second node for the name.
  if (sharedSymbols.size < SHARED_SYMBOLS) sharedSymbols.set(name, node);
  else rememberLater(node);
  return node;
}

/**
 * The result need not be an "add" node: no terms give the shared 0, and a single term is returned
 * itself. Two or more are taken as they stand, so a sum among them stays nested and 1+2 is not
 * added up.
 */
export function sumOf(terms: readonly Expr[]): Expr {
  if (terms.length === 0) return zeroExpr;
  if (terms.length === 1) return terms[0]!;
  return {
    k: "add",
    hash: combineHash(0x456789a, terms),
    facts: combineFacts(terms) | (allAlgebraic(terms) ? FACT_ALGEBRAIC : 0),
    symbolBits: combineSymbols(terms),
    size: combineSize(terms),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    a: terms,
  };
}

/**
 * Works as sumOf does, but the empty product is 1. A factor 0 or 1 is kept.
 */
export function productOf(factors: readonly Expr[]): Expr {
  if (factors.length === 0) return oneExpr;
  if (factors.length === 1) return factors[0]!;
  return {
    k: "mul",
    hash: combineHash(0x56789ab, factors),
    facts: combineFacts(factors) | (allAlgebraic(factors) ? FACT_ALGEBRAIC : 0),
    symbolBits: combineSymbols(factors),
    size: combineSize(factors),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    a: factors,
  };
}

export function powOf(b: Expr, e: Expr): PowNode {
  // A numeric base may have any rational exponent, so √2 as 2^(1/2) is algebraic. Another
  // algebraic base needs a whole exponent: (1+√2)^2 has the bit, (1+√2)^(1/2) does not.
  const algebraic =
    e.k === "num" && (isNumberNode(b) || ((b.facts & FACT_ALGEBRAIC) !== 0 && ratIsInt(e.q)))
      ? FACT_ALGEBRAIC
      : 0;
  return {
    k: "pow",
    hash: mix(mix(0x6789abc, b.hash), e.hash),
    facts: ((b.facts | e.facts) & INHERITED) | algebraic,
    symbolBits: b.symbolBits | e.symbolBits,
    size: checkedSize(b.size + e.size),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    b,
    e,
  };
}

/** Their conditions are no numbers, but they may be one. */
const isConditional = (name: string): boolean => name === "when" || name === "piecewise";
const isRandom = (name: string): boolean => name === "rand" || name === "randint";

/** A call with its arguments as an array. */
export function callOf(name: string, args: readonly Expr[]): FnNode {
  // A call never gets the algebraic bit, whatever its arguments are. For when(x<2,1,y) the
  // relation brings FACT_NO_NUMBER into these facts, and the bit is removed again below, since the
  // call itself can be a number.
  const facts = combineFacts(args) | FACT_CALL | (isRandom(name) ? FACT_RANDOM : 0);
  return {
    k: "fn",
    hash: combineHash(hashText(name), args),
    facts: isConditional(name) ? facts & ~FACT_NO_NUMBER : facts,
    symbolBits: combineSymbols(args),
    size: combineSize(args),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    f: name,
    a: args,
  };
}

export function fnOf(name: string, ...args: Expr[]): FnNode {
  return callOf(name, args);
}

/**
 * The sides stay where they are put: x<2 and 2>x are different nodes. FACT_NO_NUMBER is added here
 * even when both sides are numbers.
 */
export function relOf(op: RelationOperator, a: Expr, b: Expr): RelNode {
  return {
    k: "rel",
    hash: mix(mix(hashText(op), a.hash), b.hash),
    facts: ((a.facts | b.facts) & INHERITED) | FACT_NO_NUMBER,
    symbolBits: a.symbolBits | b.symbolBits,
    size: checkedSize(a.size + b.size),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    op,
    a,
    b,
  };
}

/**
 * Unlike a sum, this keeps its node for a single operand too. FACT_NO_NUMBER is not added here but
 * comes from operands such as x<2.
 */
export function logicOf(op: LogicOperator, operands: readonly Expr[]): LogicNode {
  return {
    k: "logic",
    hash: combineHash(mix(0x789abcd, hashText(op)), operands),
    facts: combineFacts(operands),
    symbolBits: combineSymbols(operands),
    size: combineSize(operands),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    op,
    a: operands,
  };
}

/**
 * The size is that of the operand and was checked when the operand was built.
 */
export function notOf(a: Expr): NotNode {
  return {
    k: "not",
    hash: mix(0x89abcde, a.hash),
    facts: a.facts & INHERITED,
    symbolBits: a.symbolBits,
    size: a.size,
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    a,
  };
}

export function listOf(items: readonly Expr[]): ListNode {
  return {
    k: "list",
    hash: combineHash(0x9abcdef, items),
    facts: combineFacts(items),
    symbolBits: combineSymbols(items),
    size: combineSize(items),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    a: items,
  };
}

/**
 * Sums up its rows as the other builders sum up their items. A 2×2 matrix of numbers has size 1 +
 * 3 + 3 = 7, since each row counts one for itself.
 */
export function matOf(rows: readonly (readonly Expr[])[]): MatNode {
  let hash = mix(0xabcdef1, rows.length);
  let facts = 0;
  let symbolBits = 0;
  let size = 1;
  for (const row of rows) {
    // Each row is hashed with its own length first, so that [[1,2],[3,4]] is generally told from
    // [[1,2,3,4]].
    hash = mix(hash, combineHash(0xbcdef12, row));
    facts |= combineFacts(row);
    symbolBits |= combineSymbols(row);
    size += combineSize(row);
  }
  return {
    k: "mat",
    hash,
    facts,
    symbolBits,
    size: checkedSize(size),
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: 0,
    rows,
  };
}

/**
 * The seed differs from the one in sym, which keeps the text "x" apart from the symbol x.
 */
export function strOf(text: string): StrNode {
  return {
    k: "str",
    hash: mix(0xcdef123, hashText(text)),
    facts: FACT_NO_NUMBER,
    symbolBits: 0,
    size: 1,
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: EVERY_SETTINGS_BIT,
    s: text,
  };
}

function makeBool(v: boolean): BoolNode {
  return {
    k: "bool",
    hash: v ? 0xdef1234 : 0xef12345,
    facts: FACT_NO_NUMBER,
    symbolBits: 0,
    size: 1,
    cachedKey: undefined,
    cachedRank: undefined,
    cachedReal: undefined,
    cachedPrincipal: undefined,
    simplifiedIn: EVERY_SETTINGS_BIT,
    v,
  };
}

/**
 * makeBool is not exported and boolOf returns one of these two nodes, so a truth value can be
 * tested by identity.
 */
export const trueExpr = makeBool(true);
export const falseExpr = makeBool(false);

export function boolOf(v: boolean): BoolNode {
  return v ? trueExpr : falseExpr;
}

/**
 * Its fact is inherited, so one bit at the root of a tree tells whether undef occurs anywhere
 * below.
 */
export const undefExpr: UndefNode = {
  k: "undef",
  hash: 0xf123456,
  facts: FACT_UNDEF,
  symbolBits: 0,
  size: 1,
  cachedKey: "undef",
  cachedRank: undefined,
  cachedReal: undefined,
  cachedPrincipal: undefined,
  simplifiedIn: EVERY_SETTINGS_BIT,
};

/**
 * The whole numbers here are the nodes of the shared table, so exactNum(0) gives zeroExpr itself.
 */
export const zeroExpr = exactNum(0);
export const oneExpr = exactNum(1);
export const minusOneExpr = exactNum(-1);
export const twoExpr = exactNum(2);
/**
 * A fraction is not in the shared table: another exactNum(1, 2) is a different node, and a test
 * against this one by identity would miss it.
 */
export const halfExpr = exactNum(1, 2);
/**
 * Made while the module loads, these symbols are among the names held for good, so sym("π") gives
 * this very node.
 */
export const piExpr = sym("π");
export const eExpr = sym("e");
export const iExpr = sym("i");
export const infExpr = sym("∞");

export function isNum(x: Expr): x is NumNode {
  return x.k === "num";
}

export function isFlt(x: Expr): x is FltNode {
  return x.k === "flt";
}

export function isNumberNode(x: Expr): x is NumNode | FltNode {
  return x.k === "num" || x.k === "flt";
}

/**
 * Covers the exact 0 and the float 0. alike; where the two must be told apart, check the kind as
 * well.
 */
export function isZero(x: Expr): boolean {
  return x.k === "num" ? ratIsZero(x.q) : x.k === "flt" && x.v === 0;
}

export function isOne(x: Expr): boolean {
  return x.k === "num" ? isExactOne(x) : x.k === "flt" && x.v === 1;
}

/** The exact number 1; a float 1 is kept where this one vanishes. */
export function isExactOne(x: Expr): boolean {
  return x.k === "num" && x.q.smallN === 1 && x.q.smallD === 1;
}

/**
 * Says no to each float, even to 2., while smallInt accepts that one.
 */
export function isInteger(x: Expr): boolean {
  return x.k === "num" && ratIsInt(x.q);
}

/** A negative number node, exact or float. */
export function isNegativeNumber(x: Expr): boolean {
  return x.k === "num" ? ratSign(x.q) < 0 : x.k === "flt" && x.v < 0;
}

/** The machine integer that an exact integer or an integral float stands for. */
export function smallInt(x: Expr): number | null {
  // A smallD other than 1 gives null, so callers must be ready for it: 1/2 and the float 2.5 are
  // refused, the float 10. gives 10.
  if (x.k === "num") return x.q.smallD === 1 ? x.q.smallN : null;
  return x.k === "flt" && Number.isInteger(x.v) ? x.v : null;
}
