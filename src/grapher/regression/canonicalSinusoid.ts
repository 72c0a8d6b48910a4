/*
 * Rewrites the fitted values of a sine or cosine model into one chosen description among the equal
 * ones. findWave walks the model tree and readAngle matches the angle, both asking a Reader which
 * nodes are bare unknowns and which are known. canonicalSinusoid then works with height ·
 * sin(frequency · x + phase), or the cosine, as plain numbers and turns the result back into the
 * typed form at the end. When the model's unknowns can't express that result, the values come back
 * as found.
 */
import { evaluateNode, type GraphScope, toNumberList } from "../evaluate/index.ts";
import { type GraphNode, isIdNode, partsOf } from "../language/index.ts";
import type { FitData, Vector } from "./fitData.ts";
import type { RegressionDefinition } from "./regressionResult.ts";

const TURN = 2 * Math.PI;

interface Angle {
  readonly frequency: string;
  readonly x: GraphNode;
  readonly phase?: string;
  readonly phaseSign: 1 | -1;
  /** b·(X ± c): the phase is a shift along x. */
  readonly isShift: boolean;
}

interface Wave extends Angle {
  readonly isSine: boolean;
  readonly amplitude?: string;
}

/** Tells the unknowns in a node apart from what is known. */
interface Reader {
  unknown(node: GraphNode): string | undefined;
  isKnown(node: GraphNode): boolean;
}

/** b·X, in either order. */
function readProduct(node: GraphNode, reader: Reader): { frequency: string; x: GraphNode } | undefined {
  if (node.k !== "bin" || node.op !== "*") return undefined;
  const [left, right] = [reader.unknown(node.a), reader.unknown(node.b)];
  if (left !== undefined && right === undefined) return { frequency: left, x: node.b };
  return right !== undefined && left === undefined ? { frequency: right, x: node.a } : undefined;
}

/** b·X, b·X ± c, c + b·X or b·(X ± c) */
function readAngle(node: GraphNode, reader: Reader): Angle | undefined {
  const plain = readProduct(node, reader);
  if (plain && reader.isKnown(plain.x)) return { ...plain, phaseSign: 1, isShift: false };
  // In b·(X ± c) the factor beside b holds the unknown c, so it isn't known as a whole and is read
  // here as the sum.
  const sum = plain ? plain.x : node;
  if (sum.k !== "bin" || (sum.op !== "+" && sum.op !== "-")) return undefined;
  const phaseSign = sum.op === "+" ? 1 : -1;
  const sides =
    phaseSign > 0
      ? ([
          [sum.a, sum.b],
          [sum.b, sum.a],
        ] as const)
      : ([[sum.a, sum.b]] as const);
  for (const [main, added] of sides) {
    const phase = reader.unknown(added);
    if (phase === undefined) continue;
    const found = plain ? { frequency: plain.frequency, x: main } : readProduct(main, reader);
    // In b·X + b one number would have to serve as frequency and phase, which couldn't be changed
    // apart, so such an angle is refused.
    if (found && found.frequency !== phase && reader.isKnown(found.x)) {
      return { ...found, phase, phaseSign, isShift: plain !== undefined };
    }
  }
  return undefined;
}

/** The first sine or cosine of the model with unknowns in its angle. */
function findWave(node: GraphNode, reader: Reader, amplitude?: string): Wave | undefined {
  if (node.k === "call" && (node.name === "sin" || node.name === "cos") && node.args.length === 1) {
    const angle = readAngle(node.args[0]!, reader);
    // An amplitude that also stands in the angle can't change on its own, so it is dropped and the
    // height counts as a fixed 1.
    const isTaken = amplitude !== undefined && (amplitude === angle?.frequency || amplitude === angle?.phase);
    if (angle) return { ...angle, isSine: node.name === "sin", ...(!isTaken && { amplitude }) };
  }
  if (node.k === "bin" && node.op === "*") {
    return (
      findWave(node.a, reader, reader.unknown(node.b)) ?? findWave(node.b, reader, reader.unknown(node.a))
    );
  }
  const isOpen = node.k === "call" || node.k === "neg" || (node.k === "bin" && "+-".includes(node.op));
  for (const part of isOpen ? partsOf(node) : []) {
    const wave = findWave(part, reader);
    if (wave) return wave;
  }
  return undefined;
}

/** The first value and the step of evenly spaced values. */
function sampleGrid(values: Vector): { first: number; step: number } | undefined {
  const [first = Number.NaN, second = Number.NaN] = values;
  // The step comes from both ends, so rounding in one gap doesn't add up over the list. A single
  // value gives 0/0, which fails the test for evenness.
  const step = ((values.at(-1) ?? Number.NaN) - first) / (values.length - 1);
  const isEven = values.every((value, i) => Math.abs(value - first - i * step) <= 1e-9 * Math.abs(step));
  return isEven && second !== first ? { first, step: Math.abs(step) } : undefined;
}

/**
 * A wave has many equal descriptions, such as −2 sin(−x) for 2 sin x. This is the one with a positive amplitude and
 * frequency, the slowest that goes through evenly spaced data, and a phase within one turn.
 */
export function canonicalSinusoid(
  { rhs, params }: RegressionDefinition,
  fit: FitData,
  scope: GraphScope,
  found: Vector,
  isKnown: Reader["isKnown"],
): Vector {
  const unknown = (node: GraphNode) => (isIdNode(node) && params.includes(node.name) ? node.name : undefined);
  const wave = findWave(rhs, { unknown, isKnown });
  if (!wave) return found;
  const fittedValue = (name: string | undefined, missing: number) =>
    name === undefined ? missing : found[params.indexOf(name)]!;
  let height = fittedValue(wave.amplitude, 1);
  let frequency = fittedValue(wave.frequency, 1);
  // The typed phase becomes the c of b·x + c: in sin(2(x − 3)) it is −1 · 3 · 2 = −6.
  let phase = wave.phaseSign * fittedValue(wave.phase, 0) * (wave.isShift ? frequency : 1);
  const all = toNumberList(evaluateNode(wave.x, scope));
  const grid = wave.phase === undefined ? undefined : sampleGrid(fit.rows.map((row) => all[row]!));
  if (grid) {
    // At x = first + i · step, a frequency of one alias adds whole turns plus alias · first, so it
    // can be removed if the phase takes over that constant. With step 1 the alias is about 6.283:
    // a frequency of 7 becomes 0.717, and for a first value of 2 the phase grows by 12.566.
    const alias = TURN / grid.step;
    const turns = Math.round(frequency / alias);
    frequency -= turns * alias;
    phase += turns * alias * grid.first;
  }
  if (frequency < 0) {
    // Turning the sign of the whole angle leaves a cosine as it is but negates a sine.
    [frequency, phase] = [-frequency, -phase];
    if (wave.isSine) height = -height;
  }
  if (height < 0 && wave.amplitude !== undefined && wave.phase !== undefined) {
    height = -height;
    phase += Math.PI;
  }
  // A height without an unknown must still be 1, and a phase without one must still be 0. A shift
  // also needs a frequency above 0, because it is divided by it below.
  const isExpressible =
    (height >= 0 || wave.amplitude !== undefined) &&
    (wave.amplitude !== undefined || height === 1) &&
    (phase === 0 || wave.phase !== undefined) &&
    (frequency > 0 || !wave.isShift);
  if (!isExpressible) return found;
  // The remainder in JavaScript keeps the sign of its left side, so a turn is added before the
  // second one. The phase −6 from above becomes 6 again, and 6 / 2 gives back the typed shift 3.
  const turned = (((wave.phaseSign * phase) % TURN) + TURN) % TURN;
  const within = TURN - turned < 1e-12 ? 0 : turned;
  const written = new Map([
    [wave.amplitude, height],
    [wave.frequency, frequency],
    [wave.phase, wave.isShift ? within / frequency : within],
  ]);
  const result = params.map((name, i) => written.get(name) ?? found[i]!);
  return fit.isAsGood(result, found) ? result : found;
}
