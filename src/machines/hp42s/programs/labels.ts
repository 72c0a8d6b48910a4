import { quotedName, resolved } from "../addresses.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import type { Position, Program, ProgramLine } from "../state.ts";

/** A label with a name can be found from everywhere; others only within their program. */
function globalLabel({ op, arg = "" }: ProgramLine): string | undefined {
  return op === "LBL" ? quotedName(arg) : undefined;
}

export function labelsOf(program: Program): string[] {
  return program.flatMap((line) => globalLabel(line) ?? []);
}

export function globalLabels(m: Hp42s): string[] {
  return m.progs.flatMap(labelsOf);
}

export const hasLabel = (m: Hp42s, name: string): boolean => globalLabels(m).includes(name);

/** Of equal names the one in the last program counts. */
export function findGlobal(m: Hp42s, name: string): Position {
  for (let space = m.progs.length - 1; space >= 0; space--) {
    const index = m.progs[space]!.findIndex((line) => globalLabel(line) === name);
    if (index >= 0) return { space, line: index + 1 };
  }
  return fail("Label Not Found");
}

/** A local label is searched from the current line on, and then from the top. */
export function findLabel(m: Hp42s, arg: string | undefined): Position {
  const text = arg ? resolved(m, arg) : "";
  const name = quotedName(text);
  if (name !== undefined) return findGlobal(m, name);
  const program = m.progs[m.cur]!;
  for (let step = 0; step < program.length; step++) {
    const index = (m.pc + step) % program.length;
    const line = program[index]!;
    if (line.op === "LBL" && line.arg === text && text !== "") return { space: m.cur, line: index + 1 };
  }
  return fail("Label Not Found");
}

/** The variables that a program declares behind its label. */
export function declaredVariables(m: Hp42s, label: string): string[] {
  const { space, line } = findGlobal(m, label);
  const rest = m.progs[space]!.slice(line);
  const end = rest.findIndex((next) => globalLabel(next) !== undefined);
  return rest
    .slice(0, end < 0 ? undefined : end)
    .flatMap(({ op, arg = "" }) => (op === "MVAR" ? (quotedName(arg) ?? []) : []));
}
