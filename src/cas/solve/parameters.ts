import { type Expr, sym } from "../tree/expr.ts";
import { freeVars } from "../tree/traversal.ts";

let counter = 0;

export function resetGeneralCounter(): void {
  counter = 0;
}

/** The integer of a general solution. Nobody can type such a name; a reader sees n1, n2, … */
export function freshInteger(): Expr {
  counter++;
  return sym(`n#${counter}`);
}

/** The free parameter of a system with more unknowns than equations; a reader sees c1, c2, … */
export function freeParameter(number: number): Expr {
  return sym(`c#${number}`);
}

export const isIntegerName = (name: string): boolean => name.startsWith("n#");

export function integersIn(e: Expr): string[] {
  return freeVars(e).filter(isIntegerName);
}

/** A general solution, or one value: nothing else in it is unknown. */
export function isNumberFamily(e: Expr): boolean {
  return freeVars(e).every(isIntegerName);
}
