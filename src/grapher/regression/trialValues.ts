import { freeVariables, GraphError, type GraphScope, isList, substituteIds } from "../evaluate/index.ts";
import { binary, type GraphNode, isIdNode, numberValueOf, partsOf } from "../language/index.ts";
import type { Column, Rows, Values } from "./fitData.ts";
import type { ReducedModel } from "./linearPart.ts";

/** After how many turns of its angle a function repeats. */
export const TURNS: Readonly<Record<string, number>> = {
  sin: 1,
  cos: 1,
  tan: 1 / 2,
  sec: 1,
  csc: 1,
  cot: 1 / 2,
};
const ROOTS = ["sqrt", "cbrt", "abs"];
/** The functions that bend alike for inputs of any size. */
const SIZELESS = [...ROOTS, "ln", "log"];

/** What tells the size of an unknown. */
interface Surroundings {
  /** The largest expression that is a multiple of one power of the unknown. */
  readonly around: GraphNode;
  /** What it is added to, subtracted from or compared with. */
  readonly beside?: GraphNode;
  readonly relation?: "sum" | "difference" | "comparison";
  /** As large as it has to be for the model to come to the data, when that is known. */
  readonly target?: GraphNode;
  /** A function is taken of it. */
  readonly isInput?: boolean;
  /** After how many turns that function repeats. */
  readonly turns?: number;
  /** What is raised to it. */
  readonly base?: GraphNode;
}

const ONE: GraphNode = { k: "num", v: 1 };

const has = (node: GraphNode, name: string) => freeVariables(node).has(name);

/** The power of the unknown that the node is a multiple of. */
function powerIn(node: GraphNode, name: string): number | undefined {
  if (!has(node, name)) return 0;
  const powerOf = (part: GraphNode) => powerIn(part, name);
  switch (node.k) {
    case "id":
      return 1;
    case "neg":
      return powerOf(node.a);
    case "bin": {
      const [a, b] = [powerOf(node.a), powerOf(node.b)];
      if (a === undefined || b === undefined) return undefined;
      if (node.op === "*") return a + b;
      if (node.op === "/") return a - b;
      if (node.op === "^") return has(node.b, name) ? undefined : a * (numberValueOf(node.b) ?? 1);
      return a === b ? a : undefined;
    }
    case "call": {
      const power = ROOTS.includes(node.name) ? powerOf(node.args[0]!) : undefined;
      return power && (node.name === "abs" ? power : power / 2);
    }
    default:
      return undefined;
  }
}

/** The surroundings of the first place where the unknown stands. */
function surroundingsOf(
  node: GraphNode,
  name: string,
  model: Pick<ReducedModel, "bent" | "linear">,
  outer: Omit<Surroundings, "around"> = {},
): Surroundings | undefined {
  if (powerIn(node, name)) return { around: node, ...outer };
  const part = partsOf(node).find((inner) => has(inner, name));
  if (!part) return undefined;
  const within = (known: Omit<Surroundings, "around">) => surroundingsOf(part, name, model, known);
  const { target } = outer;
  switch (node.k) {
    case "bin": {
      const [isFirst, other] = part === node.a ? [true, node.b] : [false, node.a];
      const isKnown = ![...model.bent, ...model.linear].some((unknown) => has(other, unknown));
      if (node.op === "+" || node.op === "-") {
        const relation = node.op === "+" ? "sum" : "difference";
        return within({ ...outer, beside: other, relation, target: target ?? (isKnown ? other : undefined) });
      }
      if (node.op === "^") {
        const isKnownBase = other.k === "const" || other.k === "num";
        return within(isFirst ? {} : isKnownBase ? { isInput: true } : { base: other });
      }
      // With a linear unknown beside it, a factor can have any size.
      if (!target || model.linear.some((unknown) => has(other, unknown))) return within({});
      const factor = isKnown ? other : ONE;
      if (node.op === "*") return within({ target: binary("/", target, factor) });
      return within({ target: isFirst ? binary("*", target, factor) : binary("/", factor, target) });
    }
    case "rel":
      return within({ beside: node.terms.find((term) => term !== part)!, relation: "comparison" });
    case "call":
      return within(SIZELESS.includes(node.name) ? {} : { isInput: true, turns: TURNS[node.name] });
    case "comp":
    case "deriv":
      // Its parts have values only inside it.
      return undefined;
    case "loop": {
      // One term tells enough of the size.
      const term = substituteIds(node.body, new Map([[node.v, node.hi]]));
      return surroundingsOf(has(term, name) ? term : part, name, model);
    }
    default:
      return within(outer);
  }
}

/** Where the values of an unknown may lie. */
export interface Range {
  readonly name: string;
  /** From a number between 0 and 1 to a value, when the unknowns before this one have theirs. */
  readonly pick: (share: number, values: Values) => number;
  /** The values so many steps away from a start, each step of the size of the unknown. */
  readonly around: (start: Values) => (steps: number) => number;
  /** A value that is preferred when it fits as well; without the minus sign when absent. */
  readonly simpler?: (value: number) => number;
  /** It lies somewhere between two data. */
  readonly isBorder?: boolean;
  /** So many values have to be tried at least. */
  readonly least?: number;
}

const stepsOf =
  (size: (start: Values) => number, name: string): Range["around"] =>
  (start) => {
    const [value, step] = [start.get(name)!, size(start) || 1];
    return (steps) => value + steps * step;
  };

/** Most shares lie near 0, a few far outside. */
const nearZero = (share: number) => Math.tan(3 * (share - 0.5)) / 2;

function extremes(values: Float64Array): readonly [lowest: number, highest: number] {
  let [lowest, highest] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const value of values) {
    if (value < lowest) lowest = value;
    if (value > highest) highest = value;
  }
  return [lowest, highest];
}

/** So many rows tell how large an expression is. */
const SAMPLES = 16;

class RangeFinder {
  readonly #model: ReducedModel;
  readonly #scope: GraphScope;
  readonly #rows: Rows;
  readonly #samples: Rows;
  /** The unknowns that have no range yet. */
  #open: readonly string[];

  constructor(model: ReducedModel, scope: GraphScope, rows: Rows) {
    this.#model = model;
    this.#scope = scope;
    this.#rows = rows;
    this.#open = model.bent;
    const count = Math.min(rows.length, SAMPLES);
    const step = (rows.length - 1) / Math.max(1, count - 1);
    this.#samples = Array.from({ length: count }, (_, i) => rows[Math.round(i * step)]!);
  }

  #hasData(node: GraphNode): boolean {
    return [...freeVariables(node)].some((name) => isList(this.#scope.consts.get(name) ?? 0));
  }

  #extremes(column: Column, values: Values): readonly [lowest: number, highest: number] {
    this.#model.unknowns.set(values);
    try {
      return extremes(column.at(this.#samples));
    } catch (thrown) {
      if (thrown instanceof GraphError) return [Number.NaN, Number.NaN];
      throw thrown;
    }
  }

  rangesIn(difference: GraphNode): readonly Range[] {
    const { bent } = this.#model;
    const surroundings = new Map(bent.map((name) => [name, surroundingsOf(difference, name, this.#model)]));
    const needs = (name: string) => {
      const { around, beside, base } = surroundings.get(name) ?? {};
      return this.#open.filter(
        (other) => other !== name && [around, beside, base].some((node) => node && has(node, other)),
      ).length;
    };
    return bent.map(() => {
      const next = this.#open.reduce((first, name) => (needs(name) < needs(first) ? name : first));
      this.#open = this.#open.filter((name) => name !== next);
      return this.#rangeOf(next, surroundings.get(next));
    });
  }

  #rangeOf(name: string, surroundings: Surroundings | undefined): Range {
    if (!surroundings) {
      return { name, pick: (share) => 2 * nearZero(share), around: stepsOf(() => 1, name) };
    }
    const { around, beside, relation, target, base } = surroundings;
    if (base) return this.#exponent(name, base);
    const isOpen = beside !== undefined && this.#open.some((other) => has(beside, other));
    const alike = isOpen ? (target ?? beside) : (beside ?? target);
    const isAlone = isIdNode(around) || (around.k === "neg" && isIdNode(around.a));
    if (!isAlone || !beside || alike !== beside || !this.#hasData(beside)) {
      return this.#size(name, surroundings, alike);
    }
    if (relation === "comparison") return this.#border(name, beside);
    return this.#place(name, beside, (relation === "sum") === isIdNode(around) ? -1 : 1);
  }

  /** Numbers below 0 have whole powers only. */
  #exponent(name: string, base: GraphNode): Range {
    const column = this.#model.unknowns.compile(base);
    const isWhole = (values: Values) => this.#hasData(base) && this.#extremes(column, values)[0] < 0;
    const steps = stepsOf(() => 1, name);
    return {
      name,
      pick: (share, values) => (isWhole(values) ? Math.floor(12 * share) - 4 : 1 + 4 * nearZero(share)),
      around: (start) => (isWhole(start) ? () => start.get(name)! : steps(start)),
    };
  }

  /** The h of x − h lies among the x, or not far from them. */
  #place(name: string, beside: GraphNode, sign: 1 | -1): Range {
    const column = this.#model.unknowns.compile(beside);
    return {
      name,
      pick: (share, values) => {
        const [lowest, highest] = this.#extremes(column, values);
        return sign * ((lowest + highest) / 2 + (highest - lowest) * nearZero(share));
      },
      around: stepsOf((start) => {
        const [lowest, highest] = this.#extremes(column, start);
        return highest - lowest;
      }, name),
    };
  }

  /** The h of x < h may lie between any two data, and best half-way where that makes no difference. */
  #border(name: string, beside: GraphNode): Range {
    const sorted = this.#model.unknowns.compile(beside).at(this.#rows).sort();
    const last = sorted.length - 1;
    const between = (place: number) => {
      const [before, after] = [sorted[Math.floor(place)]!, sorted[Math.ceil(place)]!];
      return before + (place % 1) * (after - before);
    };
    return {
      name,
      isBorder: true,
      least: 3 * last,
      pick: (share) => between(share * last),
      around: stepsOf(() => sorted[last]! - sorted[0]!, name),
      simpler: (value) => between(Math.max(0, sorted.filter((datum) => datum < value).length - 0.5)),
    };
  }

  /** Both sides of a sum are alike, and what functions are taken of is about 1. */
  #size(name: string, { around, isInput = false, turns }: Surroundings, alike?: GraphNode): Range {
    const { unknowns } = this.#model;
    // In (s/x)^12 − (s/x)^6, the unknown is where one side is as large as the other.
    const isBoth = alike !== undefined && has(alike, name);
    const column = unknowns.compile(isBoth ? binary("/", around, alike) : around);
    const other = alike && !isInput ? unknowns.compile(isBoth ? ONE : alike) : undefined;
    const changes = isInput && this.#hasData(around);
    const sizeOf = (part: Column, values: Values) => {
      const [lowest, highest] = this.#extremes(part, values);
      return changes ? highest - lowest : Math.max(Math.abs(lowest), Math.abs(highest));
    };
    const turn = this.#scope.deg ? 360 : 2 * Math.PI;
    const usual = turns ? turn / (2 * Math.PI) : 1;
    // A faster wave can't be told from a slower one.
    const mostTurns = turns && changes ? (turns * (this.#rows.length - 1)) / 2 : undefined;
    return {
      name,
      least: mostTurns && 6 * mostTurns,
      pick: (share, values) => {
        const one = sizeOf(column, new Map([...values, [name, 1]]));
        const power = Math.log2(sizeOf(column, new Map([...values, [name, 2]])) / one);
        // b^x is a multiple of b^1 for x = 1 only.
        if (!(Math.abs(power) > 0.01 && one < Number.POSITIVE_INFINITY)) return 10 * nearZero(share);
        const valueFor = (size: number) => (size / one) ** (1 / power);
        if (mostTurns !== undefined) return valueFor(turn * mostTurns * share);
        const isSquare = Math.round(power) % 2 === 0;
        const size = (other && sizeOf(other, values)) || usual;
        // From a thirtieth of that size to its hundredfold.
        const value = valueFor(size * 10 ** (3.5 * (isSquare ? share : (2 * share) % 1) - 1.5));
        return isSquare || share < 0.5 ? value : -value;
      },
      around: other
        ? (start) => (steps) => start.get(name)! * Math.exp(steps)
        : stepsOf((start) => Math.abs(start.get(name)!), name),
    };
  }
}

/** The ranges of the unknowns that aren't linear, each after those that its size depends on. */
export const trialRanges = (
  model: ReducedModel,
  difference: GraphNode,
  scope: GraphScope,
  rows: Rows,
): readonly Range[] => new RangeFinder(model, scope, rows).rangesIn(difference);
