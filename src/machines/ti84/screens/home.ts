import type { Screen, ScreenLine } from "../../screen.ts";
import { entryText, quotedTokens } from "../entryText.ts";
import { Ti84Error } from "../errors.ts";
import { type CommandResult, lineCommands, type Ti84Screen } from "../extension.ts";
import { isFunctionSlot, isParametricSlot } from "../graph/slots.ts";
import type { CommandAction, KeyAction } from "../keys.ts";
import { executeLine, recallText, retypedResult } from "../lineExecution.ts";
import type { Ti84Machine } from "../machine.ts";
import { isProgramLine } from "../programs/keywords.ts";
import { runLine } from "../programs/runScreen.ts";
import { type ProgramStatement, splitStatements } from "../programs/statements.ts";
import {
  editLine,
  fitCells,
  SCREEN_COLUMNS,
  SCREEN_ROWS,
  splitCells,
  TokenLine,
  wrapEntry,
} from "../tokenLine.ts";
import { partOf } from "../tokenPlace.ts";
import { cellCount, type Token, tokenizeEntry } from "../tokens.ts";
import { usedResult } from "../usedResult.ts";

const ENTRY_LIMIT = 50;

/**
 * Whether the colons of a line part statements. Of 12:4 only the second would be shown, so there the colon divides:
 * statements are for lines that store something, hold a text or use a command.
 */
const partsStatements = (tokens: readonly Token[], statements: readonly ProgramStatement[]): boolean =>
  tokens.includes("→") ||
  quotedTokens(tokens).includes(true) ||
  tokens.some((token) => /^Str\d$/.test(token)) ||
  statements.some(({ toks }) => lineCommands.has(toks[0] ?? ""));

/** Carries out the statements of a line in turn; the last one's result is shown. */
function executeStatements(
  machine: Ti84Machine,
  tokens: readonly Token[],
  statements: readonly ProgramStatement[],
): CommandResult {
  if (statements.length < 2 || !partsStatements(tokens, statements)) return executeLine(machine, tokens);
  return statements.reduce<CommandResult>(
    (_, { off, toks }) => {
      machine.refreshFormulas();
      return executeLine(machine, partOf(tokens, off, off + toks.length));
    },
    { out: [] },
  );
}

/** A line of input or a block of output that the arrows can select. */
interface HistoryItem {
  readonly firstLine: number;
  readonly lineCount: number;
  /** What ENTER types into an empty line. */
  readonly text: string;
  /** Missing for a line of input. */
  readonly result?: string;
}

interface HistoryLayout {
  readonly lines: readonly ScreenLine[];
  readonly items: readonly HistoryItem[];
}

/** History above, entry below; the bottom of the screen stack. */
export class HomeScreen implements Ti84Screen {
  readonly id = "home";
  readonly statements = "home";
  readonly autoAns = true;
  readonly ed = new TokenLine();
  private readonly machine: Ti84Machine;
  /** The line behind "Rcl " while a recall is open. */
  private rcl: TokenLine | undefined;
  /** Index of the selected history item. */
  private sel: number | undefined;
  /** Which lines of the history a program has written since its last answer; none any more after the next key. */
  freshRows: readonly boolean[] = [];
  /** How often 2nd ENTRY was pressed since the last line ran. */
  private entryIdx = 0;

  constructor(machine: Ti84Machine) {
    this.machine = machine;
  }

  target(): TokenLine {
    return this.rcl ?? this.ed;
  }

  afterPaste(): void {
    this.sel = undefined;
  }

  /** Types into the entry, whatever was selected or being recalled. */
  type(tokens: readonly Token[]): void {
    this.sel = undefined;
    this.rcl = undefined;
    this.ed.insertAll(tokens);
  }

  key(action: KeyAction): boolean {
    this.freshRows = [];
    if (action.t === "cmd") return this.command(action);
    this.sel = undefined;
    this.machine.typeInto(this.target(), [action.v], !this.rcl);
    return true;
  }

  private command({ v: command }: CommandAction): boolean {
    switch (command) {
      case "xt":
        this.sel = undefined;
        this.target().insert(this.machine.xtToken());
        return true;
      case "enter":
        this.enter();
        return true;
      case "clear":
        this.clear();
        return true;
      case "up":
        this.up();
        return true;
      case "down":
        this.down();
        return true;
      case "entry":
        this.bringBackEntry();
        return true;
      case "rcl":
        this.sel = undefined;
        this.rcl = new TokenLine();
        return true;
      case "solve":
        this.machine.show("solver");
        return true;
      case "del":
      case "left":
      case "right":
        this.sel = undefined;
        return editLine(this.target(), command);
      default:
        return editLine(this.target(), command);
    }
  }

  private clear(): void {
    if (this.rcl) this.rcl = undefined;
    else if (this.sel !== undefined) this.sel = undefined;
    else if (!this.ed.empty()) this.ed.clear();
    else this.machine.homeFrom = this.machine.hist.length;
  }

  private up(): void {
    if (this.rcl) return;
    const cell = this.ed.cursorCell();
    if (this.sel === undefined && cell >= SCREEN_COLUMNS) {
      this.ed.toCell(cell - SCREEN_COLUMNS);
      return;
    }
    const { items } = this.layOutHistory();
    if (items.length > 0) this.sel = Math.max(0, (this.sel ?? items.length) - 1);
  }

  private down(): void {
    if (this.sel !== undefined) {
      const next = this.sel + 1;
      this.sel = next < this.layOutHistory().items.length ? next : undefined;
      return;
    }
    const line = this.target();
    const cell = line.cursorCell() + SCREEN_COLUMNS;
    if (cell <= cellCount(line.shownText())) line.toCell(cell);
  }

  private bringBackEntry(): void {
    const { entries } = this.machine;
    if (entries.length === 0) return;
    this.sel = undefined;
    this.ed.set(entries[entries.length - 1 - (this.entryIdx % entries.length)] ?? []);
    this.entryIdx++;
  }

  private enter(): void {
    if (this.rcl) {
      this.finishRecall(this.rcl.toks);
      return;
    }
    const selected = this.sel === undefined ? undefined : this.layOutHistory().items[this.sel];
    if (selected) {
      // Beside something else a result counts as one value: 6/ and 1/3 make 18.
      const isBeside = selected.result !== undefined && !this.ed.empty();
      this.type(isBeside ? usedResult(this.machine, selected.result) : this.typedTokens(selected.text));
      return;
    }
    const isRepeat = this.ed.empty();
    const line = isRepeat ? this.machine.entries.at(-1) : this.ed.toks;
    if (line) this.execToks([...line], !isRepeat);
  }

  /** The tokens of a line as they were typed, without the blanks that keep them apart in a text. */
  private typedTokens(text: string): readonly Token[] {
    return this.machine.entries.find((entry) => entryText(entry) === text) ?? tokenizeEntry(text);
  }

  private finishRecall(tokens: readonly Token[]): void {
    this.rcl = undefined;
    if (tokens.length > 0) this.ed.insertAll(this.recalled(tokens));
  }

  private recalled(tokens: readonly Token[]): readonly Token[] {
    const name = tokens.join("");
    if (isFunctionSlot(name) || isParametricSlot(name)) return this.machine.yeq[name]?.toks ?? [];
    if (name === "RegEQ") return tokenizeEntry(this.machine.regEq);
    return tokenizeEntry(recallText(this.machine.evalToks(tokens, false)));
  }

  /** Runs a line as if typed and entered; `remember` lets 2nd ENTRY bring it back. */
  execToks(tokens: readonly Token[], remember = false): void {
    const { machine } = this;
    if (remember) machine.entries = [...machine.entries, tokens].slice(-ENTRY_LIMIT);
    this.entryIdx = 0;
    this.ed.clear();
    const statements: ProgramStatement[] = [];
    splitStatements(tokens, 0, statements);
    if (isProgramLine(statements)) {
      runLine(machine, tokens);
      return;
    }
    try {
      const { out, align, view } = executeStatements(machine, tokens, statements);
      const screen = view?.();
      machine.addHistory(entryText(tokens), out, align);
      if (screen) machine.push(screen);
    } catch (error) {
      const failure = error instanceof Ti84Error ? error : undefined;
      machine.error(error, failure?.goto ?? (() => this.editAgain(tokens, failure?.tokPos)));
    }
  }

  /** Puts a line back into the entry, with the cursor on a token when one is given. */
  editAgain(tokens: readonly Token[], cursor?: number): void {
    this.machine.goHome();
    this.ed.set(tokens);
    if (cursor !== undefined) this.ed.cur = Math.min(cursor, tokens.length);
  }

  private layOutHistory(): HistoryLayout {
    const lines: ScreenLine[] = [];
    const items: HistoryItem[] = [];
    const addItem = (itemLines: readonly ScreenLine[], text: string, result?: string): void => {
      items.push({ firstLine: lines.length, lineCount: itemLines.length, text, result });
      lines.push(...itemLines);
    };
    for (const { input, out, align, hidden } of this.machine.hist.slice(this.machine.homeFrom)) {
      if (hidden) continue;
      if (input !== "") {
        const pieces = splitCells(input, SCREEN_COLUMNS);
        addItem(
          pieces.map((text) => ({ text })),
          input,
        );
      }
      if (align === "left") {
        lines.push(...out.map((text) => ({ text: fitCells(text) })));
      } else if (out.length > 0) {
        // A list cut between two digits would end in a number that isn't there.
        const rows = out.map((text) => fitCells(text));
        const width = Math.max(...rows.map(cellCount));
        const block = rows.map((text) => text + " ".repeat(width - cellCount(text)));
        addItem(
          block.map((text) => ({ text, align: "right" })),
          retypedResult(out),
          out.join("\n"),
        );
      }
    }
    return { lines, items };
  }

  screen(): Screen {
    const { machine } = this;
    const { lines: historyLines, items } = this.layOutHistory();
    const selected = this.sel === undefined ? undefined : items[this.sel];
    const isTyping = !selected && !this.rcl;
    const entry = wrapEntry(this.ed, "", SCREEN_COLUMNS, isTyping ? machine.cursorKind(this.ed) : undefined);
    const isFresh = this.freshRows.length > 0 && this.ed.empty();
    const lines = [
      ...(isFresh
        ? historyLines.map((line, row) => ({ ...line, fresh: this.freshRows[row] }))
        : historyLines),
      ...(isFresh ? entry.map((line) => ({ ...line, fresh: true })) : entry),
      ...(this.rcl ? wrapEntry(this.rcl, "Rcl ", SCREEN_COLUMNS, machine.cursorKind(this.rcl)) : []),
    ];
    const last = Math.max(0, lines.length - SCREEN_ROWS);
    const first = selected ? Math.min(last, selected.firstLine) : last;
    const isSelected = (line: number): boolean =>
      selected !== undefined && line >= selected.firstLine && line < selected.firstLine + selected.lineCount;
    return {
      kind: "text",
      ind: machine.ind(),
      lines: lines
        .map((line, index) => (isSelected(index) ? { ...line, inverse: true } : line))
        .slice(first, first + SCREEN_ROWS),
    };
  }
}
