import { KahanAccumulator } from "../../numeric/index.ts";
import { freeNames, type GraphScope } from "../evaluate/index.ts";
import { binary, type GraphNode } from "../language/index.ts";
import { type Column, type Rows, UnknownScope, type Values } from "./fitData.ts";

/** An expression as rest + Σ unknown · factor. */
interface LinearTerms {
  readonly rest: GraphNode;
  readonly factors: ReadonlyMap<string, GraphNode>;
}

const ZERO: GraphNode = { k: "num", v: 0 };
const ONE: GraphNode = { k: "num", v: 1 };

/** The terms of an operation that can be done term by term. */
function termByTerm(
  parts: readonly (LinearTerms | undefined)[],
  operation: (parts: readonly GraphNode[]) => GraphNode,
): LinearTerms | undefined {
  if (!parts.every((part) => part !== undefined)) return undefined;
  const applied = (nodes: readonly GraphNode[]) =>
    nodes.every((node) => node === ZERO) ? ZERO : operation(nodes);
  const names = new Set(parts.flatMap(({ factors }) => [...factors.keys()]));
  return {
    rest: applied(parts.map(({ rest }) => rest)),
    factors: new Map(
      [...names].map((name) => [name, applied(parts.map(({ factors }) => factors.get(name) ?? ZERO))]),
    ),
  };
}

/** The unknowns taken out of the node; undefined when it isn't linear in them. */
export function linearTerms(
  node: GraphNode,
  unknowns: readonly string[],
  fns: GraphScope["fns"],
): LinearTerms | undefined {
  const isKnown = (part: GraphNode) => ![...freeNames(part, fns)].some((name) => unknowns.includes(name));
  const read = (part: GraphNode): LinearTerms | undefined => {
    if (isKnown(part)) return { rest: part, factors: new Map() };
    switch (part.k) {
      case "id":
        return { rest: ZERO, factors: new Map([[part.name, ONE]]) };
      case "neg":
        return termByTerm([read(part.a)], ([a]) => ({ ...part, a: a! }));
      case "bin": {
        const { op, a, b } = part;
        if (op === "+" || op === "-") {
          return termByTerm([read(a), read(b)], ([x, y]) => {
            if (y === ZERO) return x!;
            return x === ZERO ? (op === "+" ? y! : { k: "neg", a: y! }) : binary(op, x!, y!);
          });
        }
        if (op === "^") return undefined;
        if (isKnown(b)) return termByTerm([read(a)], ([x]) => binary(op, x!, b));
        return op === "*" && isKnown(a) ? termByTerm([read(b)], ([y]) => binary(op, a, y!)) : undefined;
      }
      case "piece": {
        const { cases, other } = part;
        if (!cases.every(({ cond }) => isKnown(cond))) return undefined;
        const values = [...cases.map(({ val = ONE }) => val), ...(other ? [other] : [])];
        return termByTerm(values.map(read), (nodes) => ({
          ...part,
          cases: cases.map(({ cond }, i) => ({ cond, val: nodes[i]! })),
          ...(other && { other: nodes.at(-1)! }),
        }));
      }
      case "loop": {
        const { op, v, lo, hi, body } = part;
        const isTermByTerm = op !== "prod" && !unknowns.includes(v) && isKnown(lo) && isKnown(hi);
        return isTermByTerm ? termByTerm([read(body)], ([x]) => ({ ...part, body: x! })) : undefined;
      }
      default:
        return undefined;
    }
  };
  return read(node);
}

/** The most unknowns that are linear together: in a(b + cx), b and c. */
function linearTogether(
  node: GraphNode,
  unknowns: readonly string[],
  fns: GraphScope["fns"],
): readonly string[] {
  const areLinear = (names: readonly string[]) => linearTerms(node, names, fns) !== undefined;
  const candidates = unknowns.filter((name) => areLinear([name]));
  let most: readonly string[] = [];
  for (const first of candidates) {
    const group = [first];
    for (const name of candidates) if (name !== first && areLinear([...group, name])) group.push(name);
    if (group.length > most.length) most = group;
  }
  return most;
}

/**
 * The difference between model and data without its linear unknowns: whatever the others are, the best values of these
 * are computed.
 */
export class ReducedModel {
  /** The linear unknowns. */
  readonly linear: readonly string[];
  /** All others. */
  readonly bent: readonly string[];
  readonly unknowns: UnknownScope;
  /** The factors of the linear unknowns, and the rest. */
  readonly #columns: readonly { readonly column: Column; readonly isFixed: boolean }[];
  readonly #fixed = new WeakMap<Rows, Map<Column, Float64Array>>();

  constructor(difference: GraphNode, unknowns: readonly string[], scope: GraphScope) {
    const { fns } = scope;
    const names = freeNames(difference, fns);
    const used = unknowns.filter((name) => names.has(name));
    this.linear = linearTogether(difference, used, fns);
    this.bent = used.filter((name) => !this.linear.includes(name));
    this.unknowns = new UnknownScope(unknowns, scope);
    const { rest, factors } = linearTerms(difference, this.linear, fns)!;
    this.#columns = [...this.linear.map((name) => factors.get(name)!), rest].map((node) => ({
      column: this.unknowns.compile(node),
      isFixed: ![...freeNames(node, fns)].some((name) => this.bent.includes(name)),
    }));
  }

  #columnsAt(values: Values, rows: Rows): Float64Array[] {
    this.unknowns.set(values);
    const fixed = this.#fixed.get(rows) ?? new Map<Column, Float64Array>();
    this.#fixed.set(rows, fixed);
    return this.#columns.map(({ column, isFixed }) => {
      const known = fixed.get(column);
      if (known) return known.slice();
      const found = column.at(rows);
      if (isFixed) fixed.set(column, found.slice());
      return found;
    });
  }

  /** What is left of the difference with the best linear unknowns. */
  residuals(values: Values, rows: Rows): Float64Array {
    const columns = this.#columnsAt(values, rows);
    const left = columns.pop()!;
    takeAway(columns, left);
    return left;
  }

  /** The values with those of the linear unknowns. */
  completed(values: Values, rows: Rows): Values {
    const columns = this.#columnsAt(values, rows);
    const rest = columns.pop()!;
    let found = this.linear.map(() => 0);
    // Each round takes back most of what rounding did to the last: x³ of a year is ten digits longer than the data.
    for (let round = 0; round < 3; round++) {
      const left = rest.map((value, row) => {
        const sum = new KahanAccumulator();
        sum.add(value);
        columns.forEach((column, i) => {
          for (const part of exactProduct(column[row]!, found[i]!)) sum.add(part);
        });
        return sum.value;
      });
      const factors = takeAway(
        columns.map((column) => column.slice()),
        left,
      );
      found = found.map((value, i) => value - factors[i]!);
    }
    return new Map([...values, ...this.linear.map((name, i) => [name, found[i]!] as const)]);
  }
}

/** a·b and what rounding took from it. */
function exactProduct(a: number, b: number): readonly [product: number, lost: number] {
  const halves = (x: number) => {
    const large = x * 134217729;
    const high = large - (large - x);
    return [high, x - high] as const;
  };
  const product = a * b;
  const [[ah, al], [bh, bl]] = [halves(a), halves(b)];
  const lost = al * bl - (product - ah * bh - al * bh - ah * bl);
  return [product, Number.isFinite(lost) ? lost : 0];
}

function dot(a: Float64Array, b: Float64Array): number {
  let sum = 0;
  for (let i = 0; i < a.length; i++) sum += a[i]! * b[i]!;
  return sum;
}

function subtract(from: Float64Array, factor: number, column: Float64Array): void {
  for (let i = 0; i < from.length; i++) from[i]! -= factor * column[i]!;
}

/** The factors of smaller columns could be too large for numbers. */
const TINY = 1e-290;
/** A column that is others combined, apart from this share of it, adds nothing to them. */
const OWN_SHARE = 1e-13;

/**
 * Takes the multiples of the columns away from the target that leave least of it, and tells their factors: 0 for a
 * column that adds nothing, where least squares would otherwise have no solution. The columns are used up as working
 * space: each becomes a direction of length 1 that is square to those before it.
 */
export function takeAway(columns: readonly Float64Array[], target: Float64Array): number[] {
  const steps = columns.map((column, j) => {
    const largest = Math.max(
      TINY,
      column.reduce((most, value) => Math.max(most, Math.abs(value)), 0),
    );
    for (let i = 0; i < column.length; i++) column[i]! /= largest;
    const length = Math.sqrt(dot(column, column));
    const shares = columns.slice(0, j).map((other) => {
      const share = dot(column, other);
      subtract(column, share, other);
      return share;
    });
    const own = Math.sqrt(dot(column, column));
    const isNew = !(own <= OWN_SHARE * length || largest === TINY);
    for (let i = 0; i < column.length; i++) column[i] = isNew ? column[i]! / own : 0;
    const factor = dot(target, column);
    subtract(target, factor, column);
    return { shares, own: isNew ? own : Number.POSITIVE_INFINITY, largest, factor };
  });
  const factors = steps.map(({ factor }) => factor);
  for (let j = steps.length - 1; j >= 0; j--) {
    const { shares, own, largest } = steps[j]!;
    const factor = factors[j]! / own;
    shares.forEach((share, k) => {
      factors[k]! -= factor * share;
    });
    factors[j] = factor / largest;
  }
  return factors;
}
