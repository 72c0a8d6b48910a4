/*
 * Searches for the value of a variable that makes a program's result zero, for the SOLVE command
 * and for the variable keys of the SOLVER. The two differ in where their guesses come from, but
 * share one search, which leaves its numbers on the stack and stores the best X in the variable
 * even when no root was found. The outcome is then turned into a message, whose text for a root
 * reads the new X, so it has to be made after the search.
 */
import type { DecNum } from "../../numeric/index.ts";
import { rpnSolve, SoughtFunction } from "../rpn/solve.ts";
import { v42FromNumber, v42Real } from "../value42/index.ts";
import { quoted } from "./addresses.ts";
import { finishTyping } from "./entry.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";
import { pushMenu } from "./menus/menuStack.ts";
import { callFunction } from "./programFunction.ts";
import { insertLine } from "./programs/editing.ts";
import { declaredVariables } from "./programs/labels.ts";
import { fmt } from "./screen/valueText.ts";

/** How a search for a root ends. The place in the list is the number that it leaves in T. */
const OUTCOMES = ["Root", "Sign Reversal", "Extremum", "Bad Guess(es)", "Constant?"] as const;

type Outcome = (typeof OUTCOMES)[number];

const SMALLEST_STEP = 0.001;

function finish(
  m: Hp42s,
  name: string,
  outcome: Outcome,
  numbers: readonly [x: number, y: number, z: number],
) {
  const [x, y, z] = numbers.map((number) => v42Real(v42FromNumber(number)));
  Object.assign(m.st, { x, y, z, t: v42Real(v42FromNumber(OUTCOMES.indexOf(outcome))), lift: true });
  m.vars.set(name, x!);
  return outcome;
}

/**
 * Z gets 0 in place of NaN or an infinity.
 */
const finiteOrZero = (value: number): number => (Number.isFinite(value) ? value : 0);

function solveFor(m: Hp42s, label: string, name: string, guesses: readonly [number, number]): Outcome {
  const [first, second] = guesses;
  // The search needs two different points. Equal guesses are spread by a thousandth of their size,
  // at least 0.001: 500 gives 500.5, and 0 gives 0.001.
  const other = first === second ? first + SMALLEST_STEP * Math.max(1, Math.abs(first)) : second;
  const program = (value: DecNum): DecNum => callFunction(m, label, name, value);
  const { shown: f } = new SoughtFunction(program);
  // Counted up and down rather than set, and lowered in the finally block, so that an error thrown
  // by the program can't leave the count too high.
  m.solving++;
  try {
    const [atFirst, atOther] = [f(first), f(other)];
    if (Number.isNaN(atFirst) && Number.isNaN(atOther)) {
      m.budget.countStep();
      return finish(m, name, "Bad Guess(es)", [other, first, 0]);
    }
    // Guesses with a change of sign between them say where to look.
    const staysBetween = atFirst * atOther < 0;
    const { x, prev, fx, found, signReversal } = rpnSolve(program, first, other, staysBetween);
    // Throws when the time is over.
    m.budget.countStep();
    // Three equal results are needed: at both guesses and at the end of the search. A sign
    // reversal takes precedence.
    const isConstant = atFirst === atOther && fx === atFirst;
    const failure = signReversal ? "Sign Reversal" : isConstant ? "Constant?" : "Extremum";
    return finish(m, name, found ? "Root" : failure, [x, prev, finiteOrZero(fx)]);
  } finally {
    m.solving--;
  }
}

const resultText = (m: Hp42s, name: string, outcome: Outcome): string =>
  outcome === "Root" ? variableText(m, name) : outcome;

function variableText(m: Hp42s, name: string): string {
  return `${name}=${fmt(m, m.st.x)}`;
}

/** The SOLVE command: whether the result is a root. From the keyboard it is shown. */
export function solveCommand(m: Hp42s, name: string, isRunning: boolean): boolean {
  const label = m.slvPgm ?? fail("Nonexistent");
  const { x } = m.st;
  const old = m.vars.get(name);
  const first = old?.t === "r" ? old.v.toNumber() : 0;
  // The variable's own value is the first guess and X the second; without a real X both are equal
  // and get spread.
  const outcome = solveFor(m, label, name, [first, x.t === "r" ? x.v.toNumber() : first]);
  if (!isRunning) m.msg = resultText(m, name, outcome);
  return outcome === "Root";
}

/** A program chosen in the SOLVER. */
export function selectSolver(m: Hp42s, label: string): void {
  finishTyping(m);
  if (m.prgm) insertLine(m, { op: "PGMSLV", arg: quoted(label) });
  else m.slvPgm = label;
  m.solver = { label, vars: declaredVariables(m, label), guesses: new Map() };
  pushMenu(m, "solve.vars");
}

/** A variable key of the SOLVER: stores the number just typed, or else solves for the variable. */
export function solverVariable(m: Hp42s, name: string, typing: boolean): void {
  const { solver } = m;
  if (!solver) return;
  finishTyping(m);
  if (m.prgm) {
    insertLine(m, { op: "SOLVE", arg: quoted(name) });
    return;
  }
  const guesses = solver.guesses.get(name) ?? [];
  const withGuesses = (next: readonly number[]) => ({
    ...solver,
    guesses: new Map(solver.guesses).set(name, next),
  });
  if (typing && m.st.x.t === "r") {
    m.vars.set(name, m.st.x);
    // Keeps the latest two: after 1 and 2, typing 3 leaves 2 and 3.
    m.solver = withGuesses([...guesses, m.st.x.v.toNumber()].slice(-2));
    m.msg = variableText(m, name);
    return;
  }
  const old = m.vars.get(name);
  // One typed guess serves as both; with none, the stored value does, or 0.
  const [first = old?.t === "r" ? old.v.toNumber() : 0, second = first] = guesses;
  // Typed guesses count for one search only. The next starts from the value that this one stores.
  m.solver = withGuesses([]);
  m.slvPgm = solver.label;
  m.msg = resultText(m, name, solveFor(m, solver.label, name, [first, second]));
}
