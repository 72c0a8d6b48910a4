import { quoted } from "../addresses.ts";
import type { ProgramLine } from "../state.ts";

const APPEND_MARK = "├";

/** A program line as listings and the display show it. */
export function lineText({ op, arg, arith }: ProgramLine): string {
  if (op === "num") return arg ?? "0";
  if (op === "str") return quoted(arg ?? "");
  if (op === "astr") return APPEND_MARK + quoted(arg ?? "");
  return `${op}${arith ?? ""}${arg === undefined ? "" : ` ${arg}`}`;
}

export const lineNumber = (line: number): string => String(line).padStart(2, "0");
