import { callFunction } from "../../simplify/functions.ts";
import type { Expr, FnNode } from "../../tree/expr.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";

/** sin or cos of a linear expression, such as sin(2x + 1) */
export const isWave = (e: Expr, x: string): e is FnNode =>
  e.k === "fn" && (e.f === "sin" || e.f === "cos") && slopeIntercept(e.a[0]!, x) !== null;

/** cos(u) for sin(u), and the other way round. */
export const partnerOf = ({ f, a }: FnNode): FnNode =>
  callFunction(f === "sin" ? "cos" : "sin", a[0]!) as FnNode;
