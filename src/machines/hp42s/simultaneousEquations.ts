/*
 * Sets up and solves a system of linear equations through three named matrix variables. Opening
 * gives them matching sizes, the editor fills the two known ones, and solving writes the third and
 * opens it.
 */
import { type Matrix42, v42Solve } from "../value42/index.ts";
import { finishEntry } from "./entry.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";
import { openEditor } from "./matrixEditor.ts";
import { matrixOfSize } from "./matrixShape.ts";
import { pushMenu } from "./menus/menuStack.ts";

const MOST_UNKNOWNS = 20;

/** The system MATA · MATX = MATB. */
const COEFFICIENTS = "MATA";
const CONSTANTS = "MATB";
const UNKNOWNS = "MATX";

/** Makes room for as many equations as X says. Matrices that have the size already keep their elements. */
export function openSimultaneousEquations(m: Hp42s): void {
  const { x } = m.st;
  const isCount = x.t === "r" && x.v.isInteger() && x.v.gte(1) && x.v.lte(MOST_UNKNOWNS);
  // The count is checked before any variable is touched, so a bad X leaves the matrices as they
  // were.
  const count = isCount ? x.v.toNumber() : fail("Invalid Data");
  for (const [name, columns] of [
    [COEFFICIENTS, count],
    [CONSTANTS, 1],
    [UNKNOWNS, 1],
  ] as const) {
    const old = m.vars.get(name);
    // With 3 in X, a 3 by 3 MATA stays, while a 2 by 2 one is replaced.
    const fits = old?.t === "m" && old.r === count && old.c === columns;
    if (!fits) m.vars.set(name, matrixOfSize(count, columns));
  }
  pushMenu(m, "simq");
}

export const editCoefficients = (m: Hp42s): void => openEditor(m, COEFFICIENTS);
export const editConstants = (m: Hp42s): void => openEditor(m, CONSTANTS);

function storedMatrix(m: Hp42s, name: string): Matrix42 {
  const value = m.vars.get(name);
  return value?.t === "m" ? value : fail("Nonexistent");
}

export function solveSystem(m: Hp42s): void {
  finishEntry(m, true);
  // Both operands are fetched first: if either is no matrix, MATX keeps its old value.
  m.vars.set(UNKNOWNS, v42Solve(storedMatrix(m, COEFFICIENTS), storedMatrix(m, CONSTANTS)));
  openEditor(m, UNKNOWNS);
}
