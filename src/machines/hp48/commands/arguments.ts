/*
 * Turns command arguments into plain values and raises an RPL error where a type or range does not
 * fit. The name, list and matrix readers look beneath a tag first, so tagged objects work as
 * arguments too.
 */
import type { DecNum } from "../../../numeric/index.ts";
import { type Value42Context, v42Round } from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type RealArray, type RplObject, realArg, untag } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";

/**
 * The fraction is cut off towards zero: 2.9 gives 2 and −2.9 gives −2.
 */
export const intArg = (object: RplObject): number => realArg(object).trunc().toNumber();

export function countArg(object: RplObject): number {
  const count = intArg(object);
  // The sign is tested after the cut, so −0.5 passes as a count of zero while −1 raises an error.
  return count < 0 ? rplRaise("Bad Argument Value") : count;
}

export function nameArg(object: RplObject): string {
  const bare = untag(object);
  return bare.t === "n" ? bare.s : rplRaise("Bad Argument Type");
}

export function listArg(object: RplObject): readonly RplObject[] {
  const bare = untag(object);
  return bare.t === "l" ? bare.a : rplRaise("Bad Argument Type");
}

export function matrixArg(object: RplObject): RealArray {
  const bare = untag(object);
  return bare.t === "m" ? bare : rplRaise("Bad Argument Type");
}

export function isSymbolic(object: RplObject): boolean {
  const { t } = untag(object);
  // Only the outer object counts: a list that holds a name is not symbolic.
  return t === "n" || t === "a";
}

/** The modes in which the numeric functions work here: a real number may have a complex result. */
export const valueContext = (rpl: RplRuntime): Value42Context => ({ angle: rpl.modes.angle, cpxres: true });

export const roundedReal = (x: DecNum): RplObject => ({ t: "r", v: v42Round(x) });
