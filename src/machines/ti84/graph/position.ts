import { DEC_ZERO, DecNum, evalTree } from "../../../numeric/index.ts";
import type { Ti84Machine } from "../machine.ts";
import type { GraphFunction } from "./compile.ts";
import { memberTree } from "./family.ts";

/** A point of a curve; a coordinate is null where the function has no real value. */
export interface GraphPosition {
  readonly x: DecNum | null;
  readonly y: DecNum | null;
}

const LAST_DIGIT = 1e-13;
const NEAR_ZERO = 1e-12;

/**
 * A slot's value. The 14 digits of x don't reach π, so sin(X) there leaves ⁻7ᴇ⁻15; where the function crosses
 * zero within the last digit of x, its value is zero.
 */
export function valueAt(machine: Ti84Machine, name: string, x: DecNum, index?: number): DecNum | null {
  const y = machine.evalY(name, x, index);
  const size = x.abs();
  if (!y || y.isZero() || y.abs().gt(size.times(NEAR_ZERO))) return y;
  const lastDigit = size.times(LAST_DIGIT);
  const left = machine.evalY(name, x.minus(lastDigit), index);
  const right = machine.evalY(name, x.plus(lastDigit), index);
  return left && right && left.isNeg() !== right.isNeg() ? DEC_ZERO : y;
}

/** A coordinate of a polar point; what the cosine of a right angle leaves of the radius is no distance. */
function polarCoordinate(radius: number, factor: number): DecNum | null {
  const distance = Math.abs(factor) < LAST_DIGIT ? 0 : radius * factor;
  return Number.isFinite(distance) ? new DecNum(distance.toPrecision(14)) : null;
}

/** Radians in the unit of θ. */
export const thetaUnit = ({ mode }: Ti84Machine): number => (mode.angle === "DEG" ? Math.PI / 180 : 1);

/** A member's own value, where its list has none because another member fails. */
function memberValue(machine: Ti84Machine, { name, idx, f }: GraphFunction, x: DecNum): DecNum | null {
  if (idx === undefined || !Number.isFinite(f(x.toNumber()))) return null;
  const { env } = machine;
  try {
    const tree = memberTree(machine.ySrc(name), env, idx);
    const value = machine.withVariable("X", x, () => evalTree(tree, env));
    return value.k === "real" ? value.v : null;
  } catch {
    return null;
  }
}

/** The point of a function at x, t or θ, evaluated in decimals. */
export function positionAt(machine: Ti84Machine, fn: GraphFunction, at: DecNum): GraphPosition {
  const value = valueAt(machine, fn.name, at, fn.idx) ?? memberValue(machine, fn, at);
  if (fn.yname) return { x: value, y: valueAt(machine, fn.yname, at) };
  if (machine.mode.graph !== "pol") return { x: at, y: value };
  if (!value) return { x: null, y: null };
  const radius = value.toNumber();
  const angle = thetaUnit(machine) * at.toNumber();
  return { x: polarCoordinate(radius, Math.cos(angle)), y: polarCoordinate(radius, Math.sin(angle)) };
}
