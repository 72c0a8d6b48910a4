import type { Token } from "../tokens.ts";
import { labelName, type ProgramStatement, splitStatements } from "./statements.ts";

/** A program's statements and which of them belong together, by their indexes. */
export interface CompiledProgram {
  /** Empty for a line typed on the home screen. */
  readonly name: string;
  readonly stmts: readonly ProgramStatement[];
  /** From the statement that opens a block to its End. */
  readonly end: ReadonlyMap<number, number>;
  /** From an If to its Else. */
  readonly els: ReadonlyMap<number, number>;
  /** From an Else to the End of its block. */
  readonly elseEnd: ReadonlyMap<number, number>;
  readonly labels: ReadonlyMap<string, number>;
}

/** Never fails: a block without its End is reported when the program gets there. */
export function compileProgram(name: string, lines: readonly (readonly Token[])[]): CompiledProgram {
  const stmts: ProgramStatement[] = [];
  lines.forEach((tokens, line) => {
    splitStatements(tokens, line, stmts);
  });
  const end = new Map<number, number>();
  const els = new Map<number, number>();
  const elseEnd = new Map<number, number>();
  const labels = new Map<string, number>();
  const open: number[] = [];

  stmts.forEach(({ kind, rest }, index) => {
    const innermost = open.at(-1);
    if (kind === "for" || kind === "while" || kind === "repeat") {
      open.push(index);
    } else if (kind === "if" && stmts[index + 1]?.kind === "then") {
      open.push(index);
    } else if (kind === "else" && innermost !== undefined) {
      if (stmts[innermost]?.kind === "if" && !els.has(innermost)) els.set(innermost, index);
    } else if (kind === "end" && innermost !== undefined) {
      open.pop();
      end.set(innermost, index);
      const otherwise = els.get(innermost);
      if (otherwise !== undefined) elseEnd.set(otherwise, index);
    } else if (kind === "lbl") {
      const label = labelName(rest);
      if (label !== "" && !labels.has(label)) labels.set(label, index);
    }
  });
  return { name, stmts, end, els, elseEnd, labels };
}
