import { DecNum } from "../../../numeric/index.ts";
import type { Ti84Machine } from "../machine.ts";
import type { GraphFunction } from "./compile.ts";

/** A point of a curve; a coordinate is null where the function has no real value. */
export interface GraphPosition {
  readonly x: DecNum | null;
  readonly y: DecNum | null;
}

const finiteDecimal = (x: number): DecNum | null =>
  Number.isFinite(x) ? new DecNum(x.toPrecision(14)) : null;

/** Radians in the unit of θ. */
export const thetaUnit = ({ mode }: Ti84Machine): number => (mode.angle === "DEG" ? Math.PI / 180 : 1);

/** The point of a function at x, t or θ, evaluated in decimals. */
export function positionAt(machine: Ti84Machine, fn: GraphFunction, at: DecNum): GraphPosition {
  const value = machine.evalY(fn.name, at, fn.idx);
  if (fn.yname) return { x: value, y: machine.evalY(fn.yname, at) };
  if (machine.mode.graph !== "pol") return { x: at, y: value };
  if (!value) return { x: null, y: null };
  const radius = value.toNumber();
  const angle = thetaUnit(machine) * at.toNumber();
  return { x: finiteDecimal(radius * Math.cos(angle)), y: finiteDecimal(radius * Math.sin(angle)) };
}
