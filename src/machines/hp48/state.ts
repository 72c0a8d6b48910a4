import type { HistoryEntry } from "../contract.ts";
import type { CommandLine } from "./commandLine.ts";
import type { Shift } from "./keys.ts";
import type { MenuName } from "./menus.ts";
import { RplRuntime } from "./runtime/runtime.ts";
import type { Stack } from "./runtime/stack.ts";

interface ShownError {
  /** The command that failed; empty for a line that can't be read. */
  readonly cmd: string;
  readonly msg: string;
}

/** What the person at the keys sees and sets, as a new machine has it. */
export class Hp48State {
  r = new RplRuntime();
  cmd: CommandLine | null = null;
  shift: Shift | null = null;
  alpha: "off" | "once" | "lock" = "off";
  menu: MenuName = "VAR";
  page = 0;
  err: ShownError | null = null;
  /** What UNDO brings back. */
  undoSt: Stack | undefined = undefined;
  /** The last command lines, newest first. */
  cmdHist: readonly string[] = [];
  /** Where HIST stands among them. */
  histIdx = -1;
  hist: readonly HistoryEntry[] = [];
}
