import { freeVariables, GraphError, type GraphScope, isList, substituteIds } from "../evaluate/index.ts";
import { binary, type GraphNode, isIdNode, numberValueOf, partsOf } from "../language/index.ts";
import type { Rows, Values } from "./fitData.ts";
import { linearTerms, type ReducedModel } from "./linearPart.ts";

/** After how many turns of its angle a function repeats. */
const TURNS: Readonly<Record<string, number>> = { sin: 1, cos: 1, tan: 1 / 2, sec: 1, csc: 1, cot: 1 / 2 };
const ROOTS = ["sqrt", "cbrt", "abs"];
/** The functions that bend alike for inputs of any size. */
const SIZELESS = [...ROOTS, "ln", "log"];
const STAIRS = ["floor", "ceil", "round", "mod"];

/** What tells the size of an unknown. */
interface Surroundings {
  /** The largest expression that is a multiple of one power of the unknown. */
  readonly around: GraphNode;
  /** What it is added to, subtracted from or compared with. */
  readonly beside?: GraphNode;
  /** The sum or difference of the two; none for a comparison. */
  readonly sum?: GraphNode;
  /** As large as it has to be for the model to come to the data, when that is known. */
  readonly target?: GraphNode;
  /** A function is taken of it. */
  readonly isInput?: boolean;
  /** That function jumps from one value to the next. */
  readonly isStair?: boolean;
  /** After how many turns that function repeats. */
  readonly turns?: number;
  /** What is raised to it. */
  readonly base?: GraphNode;
  /** What it is raised to, with the data. */
  readonly exponent?: GraphNode;
}

/** ln|…| */
const log = (node: GraphNode): GraphNode => ({
  k: "call",
  name: "ln",
  args: [{ k: "call", name: "abs", args: [node] }],
});
const ZERO: GraphNode = { k: "num", v: 0 };
const ONE: GraphNode = { k: "num", v: 1 };

const isAlone = (node: GraphNode) => isIdNode(node) || (node.k === "neg" && isIdNode(node.a));

const has = (node: GraphNode, name: string) => freeVariables(node).has(name);

/** The power of the unknown that the node is a multiple of. */
function powerIn(node: GraphNode, name: string, hasData: (node: GraphNode) => boolean): number | undefined {
  if (!has(node, name)) return 0;
  const powerOf = (part: GraphNode) => powerIn(part, name, hasData);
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
      if (node.op === "^") {
        return has(node.b, name) || hasData(node.b) ? undefined : a * (numberValueOf(node.b) ?? 1);
      }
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

/** What the function is taken of that repeats and has the unknown in it. */
function angleWith(
  node: GraphNode,
  name: string,
): { readonly angle: GraphNode; readonly turns: number } | undefined {
  if (node.k === "loop" || node.k === "comp" || node.k === "deriv") return undefined;
  const part = partsOf(node).find((inner) => has(inner, name));
  const turns = node.k === "call" ? TURNS[node.name] : undefined;
  return part && (turns ? { angle: part, turns } : angleWith(part, name));
}

/** The value so many steps away, when the unknowns before this one have theirs. */
export type Path = (steps: number, values: Values) => number;

/** Where the values of an unknown may lie. */
export interface Range {
  readonly name: string;
  /** From a number between 0 and 1 to a start. */
  readonly from: (share: number) => Path;
  /** Values that are preferred when they fit as well; the one without the minus sign when absent. */
  readonly simpler?: (value: number, values: Values) => readonly number[];
  /** It lies somewhere between two data. */
  readonly isBorder?: boolean;
  /** So many values have to be tried at least. */
  readonly least?: number;
}

/** Most shares lie near 0, a few far outside. */
const nearZero = (share: number) => Math.tan(3 * (share - 0.5)) / 2;

/** So many rows tell how large an expression is. */
const SAMPLES = 16;

/** The ranges of the unknowns that aren't linear, each after those that its size depends on. */
export function trialRanges(
  { unknowns, bent, linear }: ReducedModel,
  difference: GraphNode,
  scope: GraphScope,
  rows: Rows,
): readonly Range[] {
  const turn = scope.deg ? 360 : 2 * Math.PI;
  const hasData = (node: GraphNode) =>
    [...freeVariables(node)].some((name) => isList(scope.consts.get(name) ?? 0));
  const count = Math.min(rows.length, SAMPLES);
  const samples = Array.from(
    { length: count },
    (_, i) => rows[Math.round((i * (rows.length - 1)) / Math.max(1, count - 1))]!,
  );

  const ones = new Map(bent.map((name) => [name, 1]));

  /** The values of an expression in some rows, in order. */
  const sorted = (node: GraphNode) => {
    const column = unknowns.compile(node);
    const isFixed = !bent.some((name) => has(node, name));
    let known: Float64Array | undefined;
    return (values: Values): Float64Array => {
      if (known) return known;
      unknowns.set(new Map([...ones, ...values]));
      try {
        const found = column.at(samples).filter(Number.isFinite).sort();
        if (isFixed) known = found;
        return found;
      } catch (thrown) {
        if (thrown instanceof GraphError) return new Float64Array([Number.NaN]);
        throw thrown;
      }
    };
  };
  const spanOf = (data: Float64Array) => data.at(-1)! - data[0]!;
  const middleOf = (data: Float64Array) => (data.at(-1)! + data[0]!) / 2;
  const sizeOf = (data: Float64Array) => data.map(Math.abs).sort()[data.length >> 1]!;

  /** The surroundings of the first place where the unknown stands. */
  function surroundingsOf(
    node: GraphNode,
    name: string,
    outer: Partial<Surroundings> = {},
  ): Surroundings | undefined {
    if (powerIn(node, name, hasData)) return { ...outer, around: node };
    const part = partsOf(node).find((inner) => has(inner, name));
    if (!part) return undefined;
    const within = (known: Partial<Surroundings>) => surroundingsOf(part, name, known);
    switch (node.k) {
      case "bin": {
        const [isFirst, other] = part === node.a ? [true, node.b] : [false, node.a];
        const hasAny = (names: readonly string[]) => names.some((unknown) => has(other, unknown));
        const isKnown = !hasAny(bent) && !hasAny(linear);
        const { target = isKnown ? other : undefined } = outer;
        if (node.op === "+" || node.op === "-") {
          return within({ ...outer, beside: other, sum: node, target });
        }
        if (node.op === "^") {
          if (isFirst)
            return hasData(other) && !hasData(part) ? { around: part, exponent: other } : within({});
          if (!isKnown || hasData(other)) return within({ base: other });
          return within({
            isInput: true,
            target: outer.target && binary("/", log(outer.target), log(other)),
          });
        }
        // With a linear unknown beside it, a factor can have any size.
        if (!outer.target || hasAny(linear)) return within({});
        const factor = isKnown ? other : ONE;
        if (node.op === "*") return within({ target: binary("/", outer.target, factor) });
        return within({
          target: isFirst ? binary("*", outer.target, factor) : binary("/", factor, outer.target),
        });
      }
      case "rel":
        return within({ beside: node.terms.find((term) => term !== part)! });
      case "call":
        if (SIZELESS.includes(node.name)) return within({});
        return within({ isInput: true, turns: TURNS[node.name], isStair: STAIRS.includes(node.name) });
      case "comp":
      case "deriv":
        // Its parts have values only inside it.
        return undefined;
      case "loop": {
        // One term tells enough of the size.
        const term = substituteIds(node.body, new Map([[node.v, node.hi]]));
        return surroundingsOf(has(term, name) ? term : part, name);
      }
      default:
        return within(outer);
    }
  }

  /** The b of b^x and the r of (1 + r)^x grow or shrink the data by a factor that can be told. */
  function rate(name: string, base: GraphNode, exponent: GraphNode): Range {
    const exponents = sorted(exponent);
    const column = unknowns.compile(base);
    const baseFor = (value: number, values: Values) => {
      unknowns.set(new Map([...ones, ...values, [name, value]]));
      return column.at([samples[0]!])[0]!;
    };
    const valueFor = (wanted: number, values: Values) => {
      const rest = baseFor(0, values);
      return (wanted - rest) / (baseFor(1, values) - rest);
    };
    return {
      name,
      from: (share) => {
        // Below 0, a base has whole powers only.
        const sign = share < 0.25 ? -1 : 1;
        const start = 6 * nearZero(share < 0.25 ? 4 * share : (share - 0.25) / 0.75);
        return (steps, values) =>
          valueFor(sign * Math.exp((start + steps) / (spanOf(exponents(values)) || 1)), values);
      },
      simpler: (value, values) => [valueFor(Math.abs(baseFor(value, values)), values)],
    };
  }

  /** The b of x^b is small, and whole where x is below 0. */
  function exponent(name: string, base: GraphNode): Range {
    const bases = sorted(base);
    return {
      name,
      from: (share) => (steps, values) =>
        hasData(base) && bases(values)[0]! < 0 ? Math.floor(12 * share) - 4 : 1 + 4 * nearZero(share) + steps,
    };
  }

  /** The h of x − h lies among the x, or not far from them. */
  function place(name: string, sum: GraphNode, target: GraphNode = ZERO): Range {
    const { rest, factors } = linearTerms(sum, [name], scope.fns)!;
    const data = sorted(binary("/", binary("-", target, rest), factors.get(name)!));
    return {
      name,
      from: (share) => (steps, values) => {
        const found = data(values);
        return middleOf(found) + (spanOf(found) || 1) * (nearZero(share) + steps);
      },
    };
  }

  /** Of the phases that fit as well, the one within a turn, or half a turn away from it. */
  function phases(name: string): Pick<Range, "simpler"> {
    const { angle, turns = 0 } = angleWith(difference, name) ?? {};
    const factor = angle && linearTerms(angle, [name], scope.fns)?.factors.get(name);
    if (!factor || hasData(factor)) return {};
    const factors = sorted(factor);
    return {
      simpler: (value, values) => {
        const period = Math.abs((turn * turns) / factors(values)[0]!);
        const within = (phase: number) => phase - period * Math.floor(phase / period + 1e-12);
        return [within(value), within(value + period / 2)];
      },
    };
  }

  /** The h of x < h may lie between any two data, and best half-way where that makes no difference. */
  function border(name: string, beside: GraphNode): Range {
    const data = unknowns.compile(beside).at(rows).sort();
    const last = data.length - 1;
    const between = (at: number) => {
      const [before, after] = [data[Math.floor(at)]!, data[Math.ceil(at)]!];
      return before + (at % 1) * (after - before);
    };
    return {
      name,
      isBorder: true,
      least: 3 * last,
      from: (share) => (steps) => between(share * last) + steps * spanOf(data),
      simpler: (value) => [between(Math.max(0, data.filter((datum) => datum < value).length - 0.5))],
    };
  }

  /** Both sides of a sum are alike, and what functions are taken of is about 1. */
  function size(name: string, { around, isInput, isStair, turns }: Surroundings, alike?: GraphNode): Range {
    // In (s/x)^12 − (s/x)^6, the unknown is where one side is as large as the other.
    const isBoth = alike !== undefined && has(alike, name);
    const compared = isBoth ? binary("/", around, alike) : around;
    const sizes = sorted(compared);
    // The s of s² needs no sign.
    const sizeAt = powerIn(compared, name, hasData)! % 2 === 0 ? Math.exp : Math.sinh;
    const other = alike && !isInput && !isBoth ? sorted(alike) : undefined;
    const changes = isInput && hasData(around);
    // A faster wave can't be told from a slower one.
    const mostTurns = turns && changes ? (turns * (rows.length - 1)) / 2 : undefined;
    const valueFor = (wanted: number, values: Values) => {
      const sizeFor = (value: number) => {
        const found = sizes(new Map([...values, [name, value]]));
        return changes ? spanOf(found) : sizeOf(found);
      };
      const one = sizeFor(1);
      const power = Math.log2(sizeFor(2) / one);
      const unit = (other && sizeOf(other(values))) || 1;
      // b^x is a multiple of b^1 for x = 1 only.
      if (!(Math.abs(power) > 0.01 && one < Number.POSITIVE_INFINITY)) return wanted;
      return Math.sign(wanted) * ((Math.abs(wanted) * unit) / one) ** (1 / power);
    };
    if (mostTurns !== undefined) {
      return {
        name,
        least: 6 * mostTurns,
        from: (share) => (steps, values) => valueFor(turn * (mostTurns * share + steps), values),
      };
    }
    return {
      name,
      // Nothing leads from one step of a staircase to the next.
      ...(isStair && { least: Number.POSITIVE_INFINITY }),
      from: (share) => {
        const start = 11 * (share - 0.5);
        return (steps, values) => valueFor(sizeAt(start + steps), values);
      },
    };
  }

  const surroundings = new Map(bent.map((name) => [name, surroundingsOf(difference, name)]));
  let open: readonly string[] = bent;
  const needs = (name: string) => {
    const { around, beside, base, exponent: power, isInput } = surroundings.get(name) ?? {};
    // In e^(bx + c), the c depends on the b, not the b on the c.
    const relevant = [around, isInput && around && !isAlone(around) ? undefined : beside, base, power];
    return open.filter((other) => other !== name && relevant.some((node) => node && has(node, other))).length;
  };
  return bent.map(() => {
    const name = open.reduce((first, other) => (needs(other) < needs(first) ? other : first));
    open = open.filter((other) => other !== name);
    const found = surroundings.get(name);
    if (!found) return { name, from: (share) => (steps) => 2 * nearZero(share) + steps, ...phases(name) };
    const { around, beside, sum, target, base, exponent: power, isInput } = found;
    if (power) return rate(name, around, power);
    if (base) return exponent(name, base);
    const isOpen = beside !== undefined && open.some((other) => has(beside, other));
    const alike = isOpen ? (target ?? beside) : (beside ?? target);
    if (!isAlone(around) || !beside || alike !== beside || !hasData(beside))
      return { ...size(name, found, alike), ...phases(name) };
    return sum ? { ...place(name, sum, isInput ? target : ZERO), ...phases(name) } : border(name, beside);
  });
}
