/*
 * Gives a compiled program time and keys, draws what it shows and hands its outcome to the home
 * screen. Ticks, key presses and answered waits lead to `resume`, which runs one `step` of the
 * shared ProgramRun. `run.wait` decides where a key goes: a running, paused or menu state uses it
 * up in `rawKey`, while an input prompt lets it through to `key` and the line editor. A run ends
 * in `finish` or `fail`, and both copy the terminal to the home screen through `toHome`.
 */
import type { Screen, ScreenLine } from "../../screen.ts";
import { entryText } from "../entryText.ts";
import { errorKindOf, Ti84Error } from "../errors.ts";
import type { Ti84Screen } from "../extension.ts";
import type { CommandAction, KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import type { StatementPlace } from "../names.ts";
import { scrolledTo } from "../scrolledTo.ts";
import {
  cutCells,
  editLine,
  SCREEN_COLUMNS,
  SCREEN_ROWS,
  splitCells,
  type TokenLine,
  wrapEntry,
} from "../tokenLine.ts";
import type { Token } from "../tokens.ts";
import { compileProgram } from "./compile.ts";
import { GETKEY_CODES } from "./getKeyCodes.ts";
import { ProgramRun, type RunWait } from "./run.ts";

/**
 * The menu's title takes one row; the items scroll in the others.
 */
const MENU_ROWS = SCREEN_ROWS - 1;

/** Commands that mean nothing at a prompt and must not reach the machine's own keys. */
const ignoredAtPrompt = new Set(["up", "down", "solve", "entry", "rcl"]);

type MenuWait = Extract<RunWait, { k: "menu" }>;

/** A running program: gives it time and keys, shows what it writes, and hands the outcome to the home screen. */
class ProgramRunScreen implements Ti84Screen {
  readonly id = "prgmrun";
  private readonly m: Ti84Machine;
  private readonly run: ProgramRun;
  /** What is typed at a prompt. */
  private readonly ed: TokenLine;
  /** The home screen's line that started the run. */
  private readonly origin: readonly Token[];
  /**
   * Kept between calls so that `drawOn` can go on with the same graph. `graphScreen` makes a new
   * one once the machine's `gver` differs from `graphVer`.
   */
  private graph: Ti84Screen | undefined;
  private graphVer = -1;
  private table: Ti84Screen | undefined;

  constructor(machine: Ti84Machine, run: ProgramRun, origin: readonly Token[]) {
    this.m = machine;
    this.run = run;
    this.ed = run.ed;
    this.origin = origin;
  }

  target(): TokenLine | undefined {
    return this.run.wait?.k === "input" ? this.ed : undefined;
  }

  /** Whether Input or Prompt waits for a text, in which letters are letters. */
  private get asksForText(): boolean {
    const { wait } = this.run;
    return wait?.k === "input" && /^Str\d$/.test(wait.target.join("").trim());
  }

  get statements(): StatementPlace | undefined {
    return this.asksForText ? "program" : undefined;
  }

  /**
   * The quote put in front makes the typed tokens read as the inside of a text, behind which
   * `typedNames` offers nothing but letters.
   */
  beforeCursor(): readonly Token[] | undefined {
    const typed = this.target()?.beforeCursor();
    return typed && this.asksForText ? ['"', ...typed] : typed;
  }

  /**
   * True means the key is used up here. Only an input prompt gives keys back, and even there "on"
   * ends the run first.
   */
  rawKey(keyId: string): boolean {
    const { run } = this;
    if (keyId === "on") {
      this.fail(new Ti84Error("BREAK"));
      return true;
    }
    switch (run.wait?.k) {
      case undefined:
        // A key without a code leaves the earlier code standing.
        run.key = GETKEY_CODES.get(keyId) ?? run.key;
        this.resume();
        return true;
      case "pause":
        this.pressInPause(keyId);
        return true;
      case "menu":
        this.pressInMenu(run.wait, keyId);
        return true;
      case "input":
        return false;
    }
  }

  private pressInPause(keyId: string): void {
    if (keyId === "enter") {
      // Without a wait `tick` runs the program again. Settling before the next slice leaves only
      // rows written after this answer marked as fresh.
      this.run.wait = null;
      this.run.term.settle();
      this.resume();
    } else if (this.run.display === "table" && ["up", "down", "left", "right"].includes(keyId)) {
      this.tableScreen().key({ t: "cmd", v: keyId });
    }
  }

  private pressInMenu(menu: MenuWait, keyId: string): void {
    const count = menu.items.length;
    if (keyId === "up" || keyId === "down") {
      // Wraps at both ends: with 5 items, up from 0 gives (0 + 4) % 5 = 4, and down from 4 gives 5
      // % 5 = 0.
      const sel = (menu.sel + (keyId === "up" ? count - 1 : 1)) % count;
      const scroll = scrolledTo(sel, menu.scroll, MENU_ROWS);
      this.run.wait = { ...menu, sel, scroll };
      return;
    }
    // Digit 3 means index 2. Other keys give `count`, which the next test refuses, just as it
    // refuses digit 8 in a menu of 5 items.
    const chosen = keyId === "enter" ? menu.sel : /^[1-9]$/.test(keyId) ? Number(keyId) - 1 : count;
    if (chosen < count && this.guard(() => this.run.chooseMenu(chosen))) this.resume();
  }

  key(action: KeyAction): boolean {
    if (this.run.wait?.k !== "input") return true;
    if (action.t === "cmd") return this.command(action);
    this.ed.insert(action.v);
    return true;
  }

  private command({ v: command }: CommandAction): boolean {
    if (command === "enter") {
      if (this.guard(() => this.run.submit())) this.resume();
      return true;
    }
    if (command === "xt") {
      this.ed.insert(this.m.xtToken());
      return true;
    }
    if (command === "quit") {
      this.fail(new Ti84Error("BREAK"));
      return true;
    }
    return ignoredAtPrompt.has(command) || editLine(this.ed, command);
  }

  tick(): void {
    this.drawOn();
    if (!this.run.done && !this.run.wait) this.resume();
  }

  /** A slow graph is drawn while the program runs or pauses. */
  private drawOn(): void {
    try {
      if (this.run.display === "graph") this.graph?.tick?.();
    } catch {
      // The graph that is shown when the program ends reports it.
    }
  }

  /** Runs one slice. A run whose screen was replaced meanwhile stays where it is. */
  resume(): void {
    if (!this.m.has(this)) return;
    // `fail` sets `done` too, so the result of `guard` has to be tested first; otherwise a failed
    // run would also be finished and leave a second outcome.
    if (this.guard(() => this.run.step()) && this.run.done) this.finish();
  }

  /**
   * Turns a throw into the end of the run. False tells the caller that `fail` has already gone
   * home and that the program must not go on.
   */
  private guard(action: () => void): boolean {
    try {
      action();
      return true;
    } catch (error) {
      this.fail(error);
      return false;
    }
  }

  private finish(): void {
    const { run, m } = this;
    const value = run.lastVal;
    const lines = value ? run.valueLines(value) : [];
    if (value && lines.length > 0) run.disp(value);
    else run.term.writeLine("Done", true);
    // A string stands in full among the terminal's lines, written by `disp`, so the history entry
    // says "Done" for it, as it does when there is no value.
    this.toHome(lines.length === 0 || value?.k === "str" ? ["Done"] : lines);
    // `toHome` has just made one entry from each of these lines, so the flags match the copied
    // rows one by one.
    m.home().freshRows = run.term.usedLines().map(({ fresh }) => fresh === true);
    if (run.display !== "home") m.show(run.display);
  }

  /** Leaves the terminal's lines on the home screen and the outcome in the history. */
  private toHome(result: readonly string[]): void {
    const { run, m } = this;
    m.goHome();
    // Set before the rows are added, so that it points at the first of them and earlier history
    // lies in front.
    m.homeFrom = m.hist.length;
    const at = Date.now();
    for (const { text, align } of run.term.usedLines()) {
      m.addHistoryEntry({
        input: "",
        out: [text],
        align: align === "right" ? align : "left",
        at,
        quiet: true,
      });
    }
    m.addHistoryEntry({ input: run.input, out: result, align: "right", at, hidden: true });
  }

  private fail(error: unknown): void {
    // Comes first, so that a later `tick` can't run another slice.
    this.run.done = true;
    this.toHome([`ERR:${errorKindOf(error)}`]);
    this.m.error(error, this.wayTo(error instanceof Ti84Error ? error.tokPos : undefined));
  }

  /** What Goto does for a mistake in the current statement. */
  private wayTo(position?: number): (() => void) | undefined {
    const { m, origin } = this;
    const { cur } = this.run;
    const name = cur?.prog.name;
    // A line of the home screen runs under an empty name, so Goto reopens that line. A statement
    // at offset 4 with its mistake at 2 puts the cursor at 6.
    if (!cur || !name) {
      const cursor = cur && position !== undefined ? cur.stmt.off + position : undefined;
      return () => m.home().editAgain(origin, cursor);
    }
    // A program that the machine no longer holds can't be opened in the editor, so no Goto is
    // offered.
    if (!Object.hasOwn(m.programs, name)) return undefined;
    return () => m.show("prgmedit", name, cur.stmt.line, cur.stmt.off + (position ?? 0));
  }

  private tableScreen(): Ti84Screen {
    this.table ??= this.m.make("table");
    return this.table;
  }

  private graphScreen(): Ti84Screen {
    if (!this.graph || this.graphVer !== this.m.gver) {
      this.graph = this.m.make("graph");
      this.graphVer = this.m.gver;
    }
    return this.graph;
  }

  screen(): Screen {
    const { wait, display, done } = this.run;
    // Prompts and menus need the text rows, so they hide a graph or table; a pause leaves it in
    // view.
    if (display !== "home" && (!wait || wait.k === "pause")) {
      try {
        const screen = (display === "graph" ? this.graphScreen() : this.tableScreen()).screen();
        // Here the busy mark stays on through a pause, while on the text screen a wait clears it.
        return { ...screen, ind: { ...screen.ind, busy: !done || screen.ind.busy === true } };
      } catch {
        // A graph that can't be drawn is reported when the program ends; until then its text is shown.
      }
    }
    return { kind: "text", ind: { ...this.m.ind(), busy: !wait && !done }, lines: this.lines() };
  }

  private lines(): ScreenLine[] {
    const { ed } = this;
    const { wait, term } = this.run;
    if (wait?.k === "input") {
      const entry = wrapEntry(ed, wait.prompt, SCREEN_COLUMNS, this.m.cursorKind(ed));
      const prompt = ed.empty() ? entry.map((line): ScreenLine => ({ ...line, fresh: true })) : entry;
      // The entry starts at the terminal's next free row. When both don't fit, the upper rows drop
      // out and the end of the entry stays visible.
      return [...term.lines().slice(0, term.row), ...prompt].slice(-SCREEN_ROWS);
    }
    if (wait?.k !== "menu") return term.lines();
    const { title, items, sel, scroll } = wait;
    // Items are numbered before the list is cut, so a scrolled menu still shows the digits that
    // `pressInMenu` accepts.
    const itemLines = items.map(({ text }, index) => ({
      text: cutCells(`${index + 1}:${text}`),
      inverse: index === sel,
    }));
    return [{ text: cutCells(title), inverse: true }, ...itemLines.slice(scroll, scroll + MENU_ROWS)];
  }
}

/** Runs a line of the home screen as a program that writes on below the screen's lines. */
export function runLine(machine: Ti84Machine, tokens: readonly Token[]): void {
  const text = entryText(tokens);
  const homeLines = machine.home().screen();
  // The last row is left out because the line itself is added below from its tokens.
  const above = homeLines.kind === "text" ? homeLines.lines.slice(0, -1) : [];
  const run = new ProgramRun(machine, compileProgram("", [tokens]), text);
  run.term.load([...above, ...splitCells(text, SCREEN_COLUMNS).map((line) => ({ text: line }))]);
  const screen = new ProgramRunScreen(machine, run, tokens);
  machine.goHome();
  machine.push(screen);
  // The screen has to be pushed by now, since `resume` does nothing for a screen that the machine
  // doesn't hold.
  screen.resume();
}
