import type { Screen, ScreenLine } from "../../screen.ts";
import { opensMenu, type Ti84Screen } from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { editLine, fitCells, SCREEN_COLUMNS, TokenLine, wrapEntry } from "../tokenLine.ts";
import type { Token } from "../tokens.ts";

/** The rows and columns of the table that shows the cells. */
export const VISIBLE_ROWS = 6;
export const VISIBLE_COLUMNS = 3;

/** Cells in which the first typed key opens an entry; leaving the cell stores it. */
export abstract class CellEditor implements Ti84Screen {
  abstract readonly id: string;
  protected readonly machine: Ti84Machine;
  /** Open while something is being typed. */
  protected ed: TokenLine | undefined;

  constructor(machine: Ti84Machine) {
    this.machine = machine;
  }

  abstract screen(): Screen;

  /** Takes a typed entry; may throw. */
  protected abstract store(tokens: readonly Token[]): void;

  /** Carries out a command after the entry was stored. `typed` tells whether there was one. */
  protected abstract command(command: string, typed: boolean): boolean;

  target(): TokenLine {
    this.ed ??= new TokenLine();
    return this.ed;
  }

  beforeCursor(): readonly Token[] {
    return this.ed?.beforeCursor() ?? [];
  }

  key(action: KeyAction): boolean {
    if (action.t === "tok" || action.v === "xt") {
      this.target().insert(action.t === "tok" ? action.v : this.machine.xtToken());
      return true;
    }
    // The entry stays open under a menu, which pastes into it.
    if (opensMenu(action.v)) return false;
    if (this.ed && editLine(this.ed, action.v)) return true;
    const isTyping = this.ed !== undefined;
    this.commit();
    return this.command(action.v, isTyping);
  }

  commit(): void {
    const entry = this.ed;
    // Closed before it is stored, so that a refused entry leaves the cell as it was.
    this.ed = undefined;
    if (entry && !entry.empty()) this.store(entry.toks);
  }

  /** The line below the cells: the selected cell's name with the entry or the value. */
  protected bottomLines(name: string, value: () => string): ScreenLine[] {
    const prefix = `${name}=`;
    return this.ed
      ? wrapEntry(this.ed, prefix, SCREEN_COLUMNS, this.machine.cursorKind(this.ed))
      : [{ text: fitCells(prefix + value()) }];
  }
}
