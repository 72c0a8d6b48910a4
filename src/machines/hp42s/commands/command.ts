import { DecNum } from "../../../numeric/index.ts";
import { type Value42, v42Matrix, v42Real, v42Round } from "../../value42/index.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import type { ProgramLine, RunFrame } from "../state.ts";

/** Without a frame the command comes from the keyboard. */
export type Action = (m: Hp42s, line: ProgramLine, frame: RunFrame | null) => void;

export interface Command {
  readonly run: Action;
  /** Its result makes a line of the history. */
  readonly recorded?: true;
  /** Isn't part of a calculation, so the history leaves it out. */
  readonly untaped?: true;
  /** Runs also while a program is being written. */
  readonly immediate?: true;
}

export type CommandTable = Readonly<Record<string, Command>>;

export const plain = (run: Action): Command => ({ run });
export const recorded = (run: Action): Command => ({ run, recorded: true });
export const untaped = (run: Action): Command => ({ run, untaped: true });

export const unary =
  (compute: (x: Value42, m: Hp42s) => Value42): Action =>
  (m) =>
    m.st.unary((x) => compute(x, m));

export const binary =
  (compute: (y: Value42, x: Value42, m: Hp42s) => Value42): Action =>
  (m) =>
    m.st.binary((y, x) => compute(y, x, m));

/** In a program a false result skips the next line; from the keyboard the answer is shown. */
export function conditional(m: Hp42s, result: boolean, frame: RunFrame | null): void {
  if (!frame) m.msg = result ? "Yes" : "No";
  else if (!result) skipLine(m);
}

export function skipLine(m: Hp42s): void {
  m.pc = Math.min(m.pc + 1, m.progs[m.cur]!.length);
}

export const condition = (holds: (m: Hp42s, line: ProgramLine) => boolean): Command =>
  plain((m, line, frame) => conditional(m, holds(m, line), frame));

export function realOf(value: Value42): DecNum {
  if (value.t === "r") return value.v;
  return fail(value.t === "s" ? "Alpha Data Is Invalid" : "Invalid Type");
}

export const realX = (m: Hp42s): DecNum => realOf(m.st.x);

/** A function of a real number that also works on every element of a matrix. */
export function elementwise(value: Value42, compute: (x: DecNum) => DecNum): Value42 {
  if (value.t !== "m") return v42Real(v42Round(compute(realOf(value))));
  return v42Matrix(
    value.r,
    value.c,
    value.d.map((element) => v42Round(compute(element))),
  );
}

/** For functions that only real numbers have. */
export const real = (x: DecNum): Value42 => v42Real(v42Round(x));

export const wholeNumber = (count: number): Value42 => v42Real(new DecNum(count));

/** Functions of real numbers, whose results go into the history. */
export const ofReal = (compute: (x: DecNum) => DecNum): Command =>
  recorded(unary((x) => real(compute(realOf(x)))));
export const ofReals = (compute: (y: DecNum, x: DecNum) => DecNum): Command =>
  recorded(binary((y, x) => real(compute(realOf(y), realOf(x)))));
export const ofElements = (compute: (x: DecNum) => DecNum): Command =>
  recorded(unary((x) => elementwise(x, compute)));
