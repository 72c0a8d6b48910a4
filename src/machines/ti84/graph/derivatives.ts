/*
 * Computes numeric slopes of graph functions at one parameter value. derivativeAt picks the slots
 * to differentiate from the operation and the graph mode, and slotDerivative evaluates a slot one
 * step to each side of the place. Polar and parametric slopes are put together from such
 * differences.
 */
import { addDec, DecNum, divDec, subDec } from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { decimalOf } from "../numberText.ts";
import type { GraphFunction } from "./compile.ts";
import { thetaUnit } from "./position.ts";

/**
 * X² at 3 has the neighbours 9.006001 and 8.994001; their difference 0.012 over 0.002 gives 6.
 */
const STEP = new DecNum("0.001");
const TWO_STEPS = new DecNum("0.002");

/** A slot's slope by central difference; "DOMAIN" where a neighbouring value is missing. */
function slotDerivative(machine: Ti84Machine, name: string, at: DecNum, index?: number): DecNum {
  const right = machine.evalY(name, addDec(at, STEP), index);
  const left = machine.evalY(name, subDec(at, STEP), index);
  if (!right || !left) throw new Ti84Error("DOMAIN");
  return divDec(subDec(right, left), TWO_STEPS);
}

function polarSlope(machine: Ti84Machine, fn: GraphFunction, at: DecNum): DecNum {
  const unit = thetaUnit(machine);
  const radius = machine.evalY(fn.name, at)?.toNumber();
  // Dividing by the angle unit turns the change per θ into a change per radian, which the product
  // rule below needs beside Math.sin and Math.cos.
  const change = slotDerivative(machine, fn.name, at).toNumber() / unit;
  if (radius === undefined) throw new Ti84Error("DOMAIN");
  const angle = unit * at.toNumber();
  const dy = change * Math.sin(angle) + radius * Math.cos(angle);
  const dx = change * Math.cos(angle) - radius * Math.sin(angle);
  if (dx === 0) throw new Ti84Error("DIVIDE BY 0");
  return decimalOf(dy / dx);
}

export type DerivativeOperation = "dydx" | "dydt" | "dxdt" | "drdθ";

export const derivativeNames: Readonly<Record<DerivativeOperation, string>> = {
  dydx: "dy/dx",
  dydt: "dy/dt",
  dxdt: "dx/dt",
  drdθ: "dr/dθ",
};

export function derivativeAt(
  machine: Ti84Machine,
  operation: DerivativeOperation,
  fn: GraphFunction,
  at: DecNum,
): DecNum {
  const { name, yname = name, idx } = fn;
  switch (operation) {
    case "dydt":
      return slotDerivative(machine, yname, at);
    case "dxdt":
    case "drdθ":
      return slotDerivative(machine, name, at);
    case "dydx":
      if (machine.mode.graph === "pol") return polarSlope(machine, fn, at);
      if (machine.mode.graph === "func") return slotDerivative(machine, name, at, idx);
      // Parametric slope by the chain rule: X=2T and Y=T² at T=3 give 6/2 = 3.
      return divDec(slotDerivative(machine, yname, at), slotDerivative(machine, name, at));
  }
}
