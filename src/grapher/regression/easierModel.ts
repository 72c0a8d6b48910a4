/*
 * Rewrites a model into equal forms whose unknowns have more manageable values, together with a
 * function that leads the found values back. ModelWriter first turns growth rates into exponents,
 * then notes which unknowns stand at one place only, and then descends through sums, products,
 * growths and waves to centre them on a middle row of the data. Each change puts its inverse at
 * the front of a shared list of steps. The inverses must therefore run from the front, since a
 * later change was made in terms of the earlier ones.
 */
import {
  evaluateNode,
  freeVariables,
  type GraphScope,
  type GraphValue,
  isList,
  substituteIds,
  toNumber,
  toNumberList,
} from "../evaluate/index.ts";
import { binary, type GraphNode, isIdNode, mapParts, type NumberNode, partsOf } from "../language/index.ts";
import type { Rows, Values } from "./fitData.ts";
import { linearTerms } from "./linearPart.ts";
import { TURNS } from "./trialValues.ts";

/**
 * A model in which the same unknowns are easier to find. Over calendar years, the a of a·e^(bx) is that of the year 0,
 * many times smaller than all data; here it is that of the middle of the data.
 */
export interface EasierModel {
  readonly node: GraphNode;
  /** The values that the unknowns have in the model as typed. */
  readonly typed: (values: Values) => Values;
}

const number = (v: number): NumberNode => ({ k: "num", v });
const unknown = (name: string): GraphNode => ({ k: "id", name });
const call = (name: string, argument: GraphNode): GraphNode => ({ k: "call", name, args: [argument] });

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
    // A name without a definition gives undefined here, which equals no count, so such calls stay,
    // as do those with the wrong number of arguments.
    if (node.k !== "call" || called?.params.length !== node.args.length) return node;
    const { params, body } = called;
    const names = new Set([...params, ...node.args.flatMap((input) => [...freeVariables(input)])]);
    // With f(x) a sum over n that uses x, writing out f(n) would let the sum capture the n of the
    // caller. Such calls are kept.
    if (boundNames(body).some((name) => names.has(name))) return node;
    const inlined = substituteIds(body, new Map(params.map((name, i) => [name, node.args[i]!])));
    left -= sizeOf(inlined);
    // The budget is shared by the whole model. Once it is spent, further calls stay as typed,
    // which also ends the expansion of a function that calls itself.
    return left < 0 ? node : write(inlined);
  };
  return write(model);
}

interface Power {
  readonly base: GraphNode;
  readonly exponent: GraphNode;
}

function readPower(node: GraphNode): Power | undefined {
  if (node.k === "call" && node.name === "exp") {
    return { base: { k: "const", name: "e" }, exponent: node.args[0]! };
  }
  return node.k === "bin" && node.op === "^" ? { base: node.a, exponent: node.b } : undefined;
}

const isProduct = (node: GraphNode) =>
  node.k === "neg" || (node.k === "bin" && (node.op === "*" || node.op === "/"));
const isSum = (node: GraphNode) => node.k === "bin" && (node.op === "+" || node.op === "-");

interface Factor {
  readonly node: GraphNode;
  /** It stands below a fraction line. */
  readonly isBelow: boolean;
}

function factorsOf(node: GraphNode, isBelow = false): readonly Factor[] {
  if (!isProduct(node)) return [{ node, isBelow }];
  const isFraction = node.k === "bin" && node.op === "/";
  // Two fraction lines cancel out: in a/(b/c) the b is below, and the c is above again.
  return partsOf(node).flatMap((part, i) => factorsOf(part, isBelow !== (isFraction && i === 1)));
}

/** slope · unknown + rest */
interface Offset {
  readonly name: string;
  readonly slope: GraphNode;
  readonly rest: GraphNode;
}

/**
 * Holds the state of one rewriting. The lone unknowns and the steps are never reset, so each call
 * of write needs a writer of its own.
 */
class ModelWriter {
  readonly #unknowns: readonly string[];
  readonly #scope: GraphScope;
  readonly #rows: Rows;
  /** The data of a row in the middle. */
  readonly #middle: ReadonlyMap<string, GraphNode>;
  /** The unknowns that stand at one place only. */
  readonly #lone = new Set<string>();
  /** What leads back to the unknowns as typed, the last change first. */
  readonly #steps: ((values: Map<string, number>) => void)[] = [];

  constructor(unknowns: readonly string[], scope: GraphScope, rows: Rows) {
    this.#unknowns = unknowns;
    this.#scope = scope;
    this.#rows = rows;
    const middle = rows[rows.length >> 1]!;
    this.#middle = new Map(
      [...scope.consts].flatMap(([name, value]) => {
        // A list without a number in the middle row is left out of the map, and #hasData then
        // doesn't count it as data.
        const datum = isList(value) ? value[middle] : undefined;
        return typeof datum === "number" ? [[name, number(datum)] as const] : [];
      }),
    );
  }

  /** Undefined when the b of b^x should be negative and can't be. */
  write(model: GraphNode, isAlternating: boolean): EasierModel | undefined {
    const node = this.#withRates(model, isAlternating);
    // #withRates returns the very same node when it finds no rate, so identity tells that the
    // alternating variant would only repeat the plain one.
    if (isAlternating && node === model) return undefined;
    // Counts each occurrence, which the set from freeVariables can't do. This runs after the rates
    // are rewritten, since that can change how often an unknown stands in the model.
    const namesIn = (part: GraphNode): readonly string[] =>
      part.k === "id" ? [part.name] : partsOf(part).flatMap(namesIn);
    const names = namesIn(node);
    for (const name of this.#unknowns) {
      if (names.indexOf(name) === names.lastIndexOf(name)) this.#lone.add(name);
    }
    return {
      node: this.#easier(node, true),
      typed: (found) => {
        const values = new Map(found);
        for (const step of this.#steps) step(values);
        return values;
      },
    };
  }

  #unknownsIn(node: GraphNode): readonly string[] {
    const names = freeVariables(node);
    return this.#unknowns.filter((name) => names.has(name));
  }

  #hasData(node: GraphNode): boolean {
    return [...freeVariables(node)].some((name) => this.#middle.has(name));
  }

  #valueOf(node: GraphNode, values: Values): number {
    const consts = new Map<string, GraphValue>([...this.#scope.consts, ...values]);
    return toNumber(evaluateNode(node, { ...this.#scope, consts }));
  }

  /** b^x and (1 + r/100)^x as e^(bx). */
  #withRates(model: GraphNode, isAlternating: boolean): GraphNode {
    const found = this.#findRate(model, isAlternating);
    if (!found) return model;
    const { base, name, slope, rest } = found;
    const size = call("exp", unknown(name));
    const signed: GraphNode = isAlternating ? { k: "neg", a: size } : size;
    // Solves slope · unknown + rest = ±e^(new unknown) for the unknown as typed. In (1 + r/100)^x,
    // r = 5 means the base 1.05 and the new value ln 1.05 ≈ 0.0488; the way back is (1.05 − 1) /
    // 0.01 = 5.
    const typed = binary("/", binary("-", signed, rest), slope);
    // A base that is just the unknown is matched by name, so b^x + b^(2x) changes in both places.
    // A longer base is matched only as the very node that was found.
    const isBase = (node: GraphNode) => node === base || (isIdNode(base) && isIdNode(node, name));
    const write = (node: GraphNode): GraphNode => {
      if (isIdNode(node, name)) return typed;
      const isGrowth = node.k === "bin" && node.op === "^" && isBase(node.a) && this.#hasData(node.b);
      if (!isGrowth) return mapParts(node, write);
      const growth = call("exp", binary("*", unknown(name), write(node.b)));
      // For whole exponents the sign can stand apart: (−2)^3 is (−1)^3 · e^(3 ln 2) = −8.
      return isAlternating ? binary("*", binary("^", number(-1), node.b), growth) : growth;
    };
    const written = write(model);
    this.#steps.unshift((values) => void values.set(name, this.#valueOf(typed, values)));
    // The power just rewritten is now a call of exp, so the next round can't find it again and the
    // recursion ends when no rate is left.
    return this.#withRates(written, isAlternating);
  }

  #findRate(node: GraphNode, isAlternating: boolean): (Offset & { readonly base: GraphNode }) | undefined {
    if (node.k === "bin" && node.op === "^" && this.#hasData(node.b) && !this.#hasData(node.a)) {
      const [name, another] = this.#unknownsIn(node.a);
      const isPossible =
        name !== undefined && another === undefined && (!isAlternating || this.#isWhole(node.b));
      const offset = isPossible ? this.#offset(node.a, name) : undefined;
      if (offset) return { ...offset, base: node.a };
    }
    // Inside a sum, its counting letter may have the unknown's name.
    if (node.k === "loop" && this.#unknowns.includes(node.v)) return undefined;
    for (const part of partsOf(node)) {
      const found = this.#findRate(part, isAlternating);
      if (found) return found;
    }
    return undefined;
  }

  #isWhole(node: GraphNode): boolean {
    // Whether the exponent is whole must be certain before the search, so it may depend on
    // constants of the scope only, not on an unknown.
    if (![...freeVariables(node)].every((name) => this.#scope.consts.has(name))) return false;
    const values = toNumberList(evaluateNode(node, this.#scope));
    return this.#rows.every((row) => Number.isInteger(values[row]));
  }

  #offset(node: GraphNode, name: string): Offset | undefined {
    const { rest, factors } = linearTerms(node, [name], this.#scope.fns) ?? {};
    const slope = factors?.get(name);
    // A slope with data in it would make the shift differ from row to row, and no single value of
    // the unknown could make up for it.
    return rest && slope && !this.#hasData(slope) ? { name, slope, rest } : undefined;
  }

  /** The c of bx + c and of b(x − c). */
  #offsetIn(node: GraphNode): Offset | undefined {
    // Only a lone unknown may take up a shift: at a second place in the model its changed value
    // would mean something else.
    const offsets = this.#unknownsIn(node).flatMap((name) =>
      this.#lone.has(name) ? (this.#offset(node, name) ?? []) : [],
    );
    return offsets.find(({ rest }) => this.#hasData(rest));
  }

  /** The node minus its value in the middle of the data, and that value. */
  #centred(node: GraphNode): { readonly node: GraphNode; readonly middle: GraphNode } {
    const inMiddle = (part: GraphNode): GraphNode => {
      if (part.k === "id") return this.#middle.get(part.name) ?? part;
      // An indexed list is left alone, because putting one datum in its place would leave nothing
      // to index.
      return part.k === "index" ? part : mapParts(part, inMiddle);
    };
    // The inner node is rewritten before its middle is taken. Its steps are thus recorded earlier
    // and run later than that of the caller, which needs the inner unknowns in their rewritten
    // form to evaluate the middle.
    const easier = this.#easier(node, false);
    const middle = inMiddle(easier);
    return { node: binary("-", easier, middle), middle };
  }

  /** `isTerm`: the model is a multiple of the node plus something else. */
  #easier(node: GraphNode, isTerm: boolean): GraphNode {
    const isClosed = ["loop", "comp", "deriv", "prime"].includes(node.k);
    if (isClosed || this.#unknownsIn(node).length === 0) return node;
    if (isSum(node)) {
      const sum = isTerm ? undefined : this.#easierSum(node);
      // The parts of a term are terms themselves. Inside a function or exponent a sum is first
      // tried as a whole, since its constant can be moved to the middle.
      return sum ?? mapParts(node, (part) => this.#easier(part, isTerm));
    }
    if (node.k !== "piece") return this.#easierProduct(node, isTerm);
    const conditions = new Set(node.cases.map(({ cond }) => cond));
    return mapParts(node, (part) => (conditions.has(part) ? part : this.#easier(part, isTerm)));
  }

  /** bx + c with the c of the middle. The h of x − h is a place as it is. */
  #easierSum(node: GraphNode): GraphNode | undefined {
    const offset = this.#offsetIn(node);
    if (!offset) return undefined;
    const { name, slope, rest } = offset;
    if (this.#unknownsIn(slope).length > 0 || this.#unknownsIn(rest).length === 0) return undefined;
    const centred = this.#centred(rest);
    // With 2x − 3990 and a middle x of 2000, the new constant is 4000 − 3990 = 10, and the way
    // back is 10 − 4000 / 1 = −3990.
    this.#steps.unshift((values) => {
      const shift = this.#valueOf(centred.middle, values) / this.#valueOf(slope, values);
      values.set(name, values.get(name)! - shift);
    });
    return binary("+", binary("*", slope, unknown(name)), centred.node);
  }

  #easierProduct(node: GraphNode, isTerm: boolean): GraphNode {
    const factors = factorsOf(node);
    // A lone unknown above the fraction line can absorb a constant factor from each growth in the
    // product.
    const amount = factors.find(
      ({ node: factor, isBelow }) => !isBelow && isIdNode(factor) && this.#lone.has(factor.name),
    )?.node;
    let free = amount && isIdNode(amount) ? amount.name : undefined;
    const written = new Map<GraphNode, GraphNode>();
    for (const factor of factors) {
      const growth = this.#easierGrowth(factor, free, isTerm);
      if (growth) written.set(factor.node, growth);
    }
    // Waves come after growths, so their steps are undone first: the amount is put together from
    // its two parts before the growths scale it back.
    for (const { node: factor, isBelow } of factors) {
      const amountOfWave = isTerm && !isBelow ? free : undefined;
      const wave =
        factor.k === "call" ? this.#easierWave(factor.name, factor.args[0]!, amountOfWave) : undefined;
      if (!wave) continue;
      written.set(factor, wave.node);
      if (!wave.hasAmount) continue;
      // The rewritten wave already contains the amount, so the factor becomes 1 and no second wave
      // may use it.
      written.set(amount!, number(1));
      free = undefined;
    }
    const write = (part: GraphNode, isBelow: boolean): GraphNode => {
      if (isProduct(part)) {
        const isFraction = part.k === "bin" && part.op === "/";
        return mapParts(part, (inner) => write(inner, isBelow || (isFraction && part.b === inner)));
      }
      const known = written.get(part);
      if (known) return known;
      if (isSum(part) || part.k === "piece") return this.#easier(part, isTerm && !isBelow);
      // A lone factor can be the very node that #easierProduct was called with. Going on with its
      // parts, not with the node itself, keeps the recursion from returning here forever.
      return mapParts(part, (inner) => this.#easier(inner, false));
    };
    return write(node, false);
  }

  /** a·e^(bx) with the a of the middle, and e^(a + bx) as a·e^(bx). */
  #easierGrowth(
    { node, isBelow }: Factor,
    amount: string | undefined,
    isTerm: boolean,
  ): GraphNode | undefined {
    const { base, exponent } = readPower(node) ?? {};
    if (!base || !exponent || this.#unknownsIn(base).length > 0 || this.#hasData(base)) return undefined;
    if (!this.#hasData(exponent) || this.#unknownsIn(exponent).length === 0) return undefined;
    const offset = this.#offsetIn(exponent);
    const isOffset = amount === undefined;
    // Without an amount, the offset in the exponent becomes the multiple in front. That needs a
    // place where the model is linear in this growth, so not below a fraction line or inside a
    // function.
    if (isOffset && (!offset || !isTerm || isBelow)) return undefined;
    // Beside a factor of its own, an offset says nothing more.
    const centred = this.#centred(offset?.rest ?? exponent);
    const rate = call("ln", base);
    const growth = call("exp", binary("*", rate, centred.node));
    this.#steps.unshift((values) => {
      const [middle, perUnit] = [this.#valueOf(centred.middle, values), this.#valueOf(rate, values)];
      if (!isOffset) {
        // For a·e^(0.02x) with a middle x of 2000, a found amount of 50 leads back to 50 · e^(−40)
        // ≈ 2.1e−16. Below a fraction line the sign of the exponent is the other way round.
        values.set(amount, values.get(amount)! * Math.exp(isBelow ? perUnit * middle : -perUnit * middle));
        return;
      }
      const { name, slope } = offset!;
      // The new multiple is base^(slope · unknown + middle), so its logarithm to that base, minus
      // the middle, is slope times the typed unknown.
      const inExponent = Math.log(values.get(name)!) / perUnit - middle;
      values.set(name, inExponent / this.#valueOf(slope, values));
    });
    return isOffset ? binary("*", unknown(offset!.name), growth) : growth;
  }

  /** sin(bx + c) with the c of the middle, and a·sin(bx + c) as a·sin(bx) + c·cos(bx). */
  #easierWave(
    kind: string,
    angle: GraphNode,
    amount: string | undefined,
  ): { readonly node: GraphNode; readonly hasAmount: boolean } | undefined {
    const turns = TURNS[kind];
    const offset = turns === undefined ? undefined : this.#offsetIn(angle);
    if (turns === undefined || !offset) return undefined;
    const { name, slope, rest } = offset;
    const centred = this.#centred(rest);
    const turn = this.#scope.deg ? 360 : 2 * Math.PI;
    // Only sine and cosine split into a sum of each other; any other kind in TURNS keeps its phase
    // inside the call.
    const other = { sin: "cos", cos: "sin" }[kind];
    const hasAmount = amount !== undefined && other !== undefined;
    this.#steps.unshift((values) => {
      let phase = values.get(name)!;
      if (hasAmount) {
        const [along, across] = [values.get(amount)!, kind === "sin" ? phase : -phase];
        // Parts of 3 · sin and 4 · cos are one sine of amplitude 5 with the phase atan2(4, 3) ≈
        // 0.927, or 53.13 in degrees. For a cosine the second part enters with the opposite sign,
        // as cos(u + p) = cos u · cos p − sin u · sin p.
        values.set(amount, Math.hypot(along, across));
        phase = (Math.atan2(across, along) / (2 * Math.PI)) * turn;
      }
      const perUnit = this.#valueOf(slope, values);
      const period = Math.abs((turns * turn) / perUnit);
      // Takes out the middle and the slope, then whole periods, so that the typed unknown ends up
      // from 0 up to one period. A value a rounding error below a full period becomes 0.
      const shift = ((phase - this.#valueOf(centred.middle, values)) / perUnit) % period;
      const within = shift < 0 ? shift + period : shift;
      values.set(name, period - within < 1e-12 * period ? 0 : within);
    });
    if (!hasAmount) return { node: call(kind, binary("+", unknown(name), centred.node)), hasAmount };
    const along = binary("*", unknown(amount), call(kind, centred.node));
    return { node: binary("+", along, binary("*", unknown(name), call(other, centred.node))), hasAmount };
  }
}

/** The model with its unknowns written so that a search finds them; again with bases below 0, where there can be any. */
export const easierModels = (
  model: GraphNode,
  unknowns: readonly string[],
  scope: GraphScope,
  rows: Rows,
): readonly EasierModel[] =>
  [false, true].flatMap(
    (isAlternating) => new ModelWriter(unknowns, scope, rows).write(model, isAlternating) ?? [],
  );
