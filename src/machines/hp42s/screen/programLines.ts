import type { Hp42s } from "../machine.ts";
import { currentProgram } from "../programs/editing.ts";
import { lineNumber, lineText } from "../programs/lineText.ts";
import { typedNumber } from "./valueText.ts";

const POINTER = "▸";

/** A line of the current program, its top and its end included. */
export function programLine(m: Hp42s, line: number, isCurrent: boolean): string {
  const start = `${lineNumber(line)}${isCurrent ? POINTER : " "}`;
  const program = currentProgram(m);
  if (line === 0) return `${start}{ ${program.length}-Step Prgm }`;
  const entry = program[line - 1];
  if (entry) return start + lineText(entry);
  return start + (m.cur === m.progs.length - 1 ? ".END." : "END");
}

/** The number or the text that becomes the next line. */
export function typedProgramLine({ pc, progEntry, progStr }: Hp42s): string | undefined {
  const start = `${lineNumber(pc + 1)}${POINTER}`;
  if (progStr !== null) return `${start}"${progStr}_`;
  return progEntry ? `${start}${typedNumber(progEntry, false)}_` : undefined;
}
