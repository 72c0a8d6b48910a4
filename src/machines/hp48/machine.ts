/**
 * The stack-language model: the interpreter (runtime/) with what a person touches (state.ts).
 *
 * Where things are:
 * - A key: `keys.ts` names what it does; `press` here carries it out.
 * - The command line: `commandLine.ts` edits its text, `language/` reads objects from it.
 * - A menu: a row in `menus.ts`; `softKey` runs its items.
 * - A command: a row in the table of its family in `commands/`.
 * - The display: `screen.ts`; how an object is written: `objects/text.ts`.
 * - Algebraics: `symbolic/` takes them to the symbolic engine and back, `runtime/algebraic.ts` evaluates them.
 * - Errors: an `RplError` from anywhere; `act` shows it until the next key.
 */

import { withTimeBudget } from "../../numeric/index.ts";
import type { HistoryEntry, Machine, PressOptions, ProgramText } from "../contract.ts";
import type { TextScreen } from "../screen.ts";
import { typesLetter } from "../typedLetter.ts";
import {
  autoClose,
  type CommandLine,
  emptyLine,
  exponentMark,
  inserted,
  insertedInAlgebraic,
  insertedPair,
  insertedWord,
  lineContext,
  movedTo,
  pastCloser,
  takesSign,
  textBefore,
  withOtherSign,
  without,
} from "./commandLine.ts";
import { lookupCommand } from "./commands/table.ts";
import { listPrograms, readProgram } from "./exchange.ts";
import { ALPHA_KEYS, keyAction, type MachineFunction, type Shift } from "./keys.ts";
import { parseRpl } from "./language/parser.ts";
import { type MenuItem, type MenuName, menuItems, menuLabels, pageCount, SOFT_KEYS } from "./menus.ts";
import { rplRaise } from "./objects/errors.ts";
import { quotedName, type RplObject } from "./objects/objects.ts";
import { totalSize } from "./objects/size.ts";
import { formatRplObject, sourceText } from "./objects/text.ts";
import { normalizeRplError } from "./runtime/errors.ts";
import { depthOf, dropped, objectsOf, type Stack } from "./runtime/stack.ts";
import { restoreState, savedText } from "./savedState.ts";
import { COLUMNS, copiedScreenOf, screenOf } from "./screen.ts";
import { Hp48State } from "./state.ts";
import { engineFunction } from "./symbolic/functions.ts";

const MOST_COMMAND_LINES = 8;
const MOST_HISTORY = 200;
const LONGEST_HISTORY_TEXT = 1000;
/** Some steps take so long that the count of steps alone would stop a run after a minute only. */
const LONGEST_RUN = 10_000;

/** Entries and characters of all objects together. */
const MOST_MEMORY = 2_000_000;

interface EnteredLine {
  readonly text: string;
  run(): void;
}

export class Hp48 extends Hp48State implements Machine {
  readonly model = "hp48";
  /** Entries and characters of all objects after the last action. */
  private used = 0;
  /** The line without the minus that the computer's keyboard has just typed: with > it makes an arrow. */
  private beforeMinus: CommandLine | null = null;

  press(key: string, { source, typed }: PressOptions = {}): void {
    if (key === "lshift" || key === "rshift") {
      const wanted = key === "lshift" ? "l" : "r";
      this.shift = this.shift === wanted ? null : wanted;
      return;
    }
    if (key === "alpha") {
      this.alpha = this.alpha === "off" ? "once" : this.alpha === "once" ? "lock" : "off";
      return;
    }
    const { shift, alpha, beforeMinus, cmd } = this;
    this.beforeMinus = null;
    this.err = null;
    this.shift = null;
    if (alpha === "once") this.alpha = "off";
    const letter = alpha === "off" ? undefined : ALPHA_KEYS[key];
    if (letter && typesLetter(letter, typed))
      this.edit((line) => inserted(line, shift === "l" ? letter.toLowerCase() : letter));
    else if (/^f[1-6]$/.test(key)) this.softKey(Number(key[1]) - 1, shift);
    else if (source === "keyboard" && beforeMinus && key === "5" && shift === "l") {
      this.cmd = inserted(beforeMinus, "→");
    } else if (typed === "→") {
      // The key adds a blank, but the sign also begins names such as →NUM.
      this.edit((line) => inserted(line, typed));
    } else {
      this.carryOut(key, shift);
      const isInProgram = cmd && lineContext(textBefore(cmd)) === "prog";
      if (source === "keyboard" && isInProgram && key === "sub" && !shift) this.beforeMinus = cmd;
    }
  }

  private carryOut(key: string, shift: Shift | null): void {
    const action = keyAction(key, shift);
    if (!action) return;
    if ("command" in action) {
      const isSign = action.command === "-" && this.typeSign();
      if (!isSign) this.commandKey(action.command, action.typed);
    } else if ("insert" in action) this.edit((line) => insertedPair(line, action.insert, action.closer));
    else if ("menu" in action) this.openMenu(action.menu);
    else this.functions[action.fn]();
  }

  /** Changes the command line; without one, a new one opens. */
  private edit(change: (line: CommandLine) => CommandLine): void {
    this.cmd = change(this.cmd ?? emptyLine);
  }

  /** Deletes from the command line. An emptied one closes, but for an object whose new text is still to come. */
  private erase(place: number): void {
    if (!this.cmd) return;
    const line = without(this.cmd, place);
    this.cmd = line.text === "" && !line.edit ? null : line;
  }

  private move(place: (line: CommandLine) => number): void {
    if (this.cmd) this.cmd = movedTo(this.cmd, place(this.cmd));
  }

  private openMenu(menu: MenuName): void {
    this.menu = menu;
    this.page = 0;
  }

  private readonly functions: Readonly<Record<MachineFunction, () => void>> = {
    enter: () => {
      const line = this.cmd && this.takeLine();
      if (line) this.act(line.text, () => line.run());
      else if (!this.cmd) this.run("DUP");
    },
    back: () => (this.cmd ? this.erase(this.cmd.cur - 1) : this.run("DROP")),
    del: () => this.erase(this.cmd?.cur ?? 0),
    cancel: () => {
      this.cmd = null;
      this.alpha = "off";
    },
    left: () => this.move(({ cur }) => cur - 1),
    right: () => this.move(({ cur }) => cur + 1),
    up: () => this.move(({ cur }) => cur - COLUMNS),
    down: () => (this.cmd ? this.move(({ cur }) => cur + COLUMNS) : this.functions.edit()),
    home: () => this.move(() => 0),
    end: () => this.move(({ text }) => text.length),
    close: () => {
      if (this.cmd) this.cmd = pastCloser(this.cmd);
    },
    edit: () => {
      const level = this.r.st;
      if (this.cmd || !level) return;
      const text = sourceText(level.object, this.r.modes.base);
      this.cmd = { text, cur: text.length, edit: true };
    },
    chs: () => this.changeSign(),
    eex: () => this.edit((line) => inserted(line, exponentMark(line))),
    nxt: () => this.turnPage(1),
    prev: () => this.turnPage(-1),
    hist: () => {
      if (this.cmdHist.length === 0) return;
      this.histIdx = (this.histIdx + 1) % this.cmdHist.length;
      const text = this.cmdHist[this.histIdx]!;
      this.cmd = { text, cur: text.length, edit: false };
    },
    undo: () => {
      if (this.cmd || this.undoSt === undefined) return;
      [this.r.st, this.undoSt] = [this.undoSt, this.r.st];
    },
  };

  private changeSign(): void {
    const context = this.cmd && lineContext(textBefore(this.cmd));
    const changed = this.cmd && withOtherSign(this.cmd);
    if (context === "alg" || context === "str") this.edit((line) => inserted(line, "-"));
    else if (changed) this.cmd = changed;
    else if (!this.typeSign()) this.commandKey("NEG", "-");
  }

  /** A minus where only the sign of a number can stand. */
  private typeSign(): boolean {
    const isSign = this.cmd !== null && takesSign(textBefore(this.cmd));
    if (isSign) this.edit((line) => inserted(line, "-"));
    return isSign;
  }

  private items(): MenuItem[] {
    return menuItems(this.menu, this.r.dirs.current.keys());
  }

  private turnPage(step: number): void {
    const count = pageCount(this.items());
    this.page = (this.page + step + count) % count;
  }

  private softKey(place: number, shift: Shift | null): void {
    const item = this.items()[this.page * SOFT_KEYS + place];
    if (!item) return;
    const { name } = item;
    switch (item.kind) {
      case "menu":
        this.openMenu(item.name);
        break;
      case "editor":
        this.functions.edit();
        break;
      case "word":
        this.edit((line) => (name === "«»" ? insertedPair(line, "« ", " »") : insertedWord(line, name)));
        break;
      case "command":
        this.commandKey(name);
        break;
      case "variable":
        this.variableKey(name, shift);
    }
  }

  private variableKey(name: string, shift: Shift | null): void {
    if (!shift) {
      this.commandKey(name, name, () => this.r.evalName(name));
      return;
    }
    const command = shift === "l" ? "STO" : "RCL";
    this.commandKey(`'${name}' ${command}`, name, () => {
      this.r.push(quotedName(name));
      this.r.call(command);
    });
  }

  private run(command: string): void {
    this.act(command, () => this.r.call(command));
  }

  /**
   * A command's key writes its word where a program or an expression is being typed. Elsewhere it enters what was
   * typed and runs the command.
   */
  private commandKey(name: string, typed?: string, action = () => this.r.call(name)): void {
    const context = this.cmd && lineContext(textBefore(this.cmd));
    // Without its parenthesis, SIGN before an X would become the variable SIGNX.
    const inAlgebraic = typed ?? (engineFunction(name) ? `${name}(` : name);
    if (context === null) this.act(name, action);
    else if (context === "alg") this.edit((line) => insertedInAlgebraic(line, inAlgebraic));
    else if (context === "str") this.edit((line) => inserted(line, typed ?? name));
    else if (context === "prog") this.edit((line) => insertedWord(line, name));
    else this.enterBefore(name, action);
  }

  private enterBefore(name: string, action: () => void): void {
    const line = this.takeLine();
    if (!line) return;
    this.act(`${line.text} ${name}`.trim(), () => {
      line.run();
      // UNDO takes back the command first.
      this.undoSt = this.r.st;
      action();
    });
  }

  /** Reads the command line and closes it. One that can't be read stays open, with the error on display. */
  private takeLine(): EnteredLine | undefined {
    const { text, edit } = this.cmd ?? emptyLine;
    let read: { text: string; objects: readonly RplObject[] };
    try {
      read = this.readLine(text);
    } catch (thrown) {
      this.err = { cmd: "", msg: normalizeRplError(thrown).message };
      return undefined;
    }
    const { objects } = read;
    const entered = read.text.trim();
    if (entered !== "") {
      const others = this.cmdHist.filter((older) => older !== entered);
      this.cmdHist = [entered, ...others].slice(0, MOST_COMMAND_LINES);
    }
    this.histIdx = -1;
    this.cmd = null;
    return {
      text: entered,
      run: () => {
        if (edit && depthOf(this.r.st) > 0) this.r.st = dropped(this.r.st, 1);
        this.r.run(objects);
      },
    };
  }

  /** What was typed may end before its last brackets. */
  private readLine(text: string): { text: string; objects: readonly RplObject[] } {
    const read = (line: string) => ({
      text: line,
      objects: parseRpl(line, lookupCommand, this.r.modes.base),
    });
    try {
      return read(text);
    } catch (failure) {
      try {
        return read(autoClose(text));
      } catch {
        throw failure;
      }
    }
  }

  /** Copies of a large object take no memory until they are stored, and then more than there is. */
  private checkMemory(before: Stack): void {
    const { st, dirs } = this.r;
    const used = this.used;
    this.used = totalSize(objectsOf(st)) + totalSize(dirs.home.values());
    if (this.used <= MOST_MEMORY || this.used <= used) return;
    this.r.st = before;
    rplRaise("Insufficient Memory");
  }

  private act(label: string, action: () => void): void {
    const { r } = this;
    const before = r.st;
    this.undoSt = before;
    r.begin();
    try {
      try {
        withTimeBudget(LONGEST_RUN, action);
      } finally {
        // What a failed run left on the stack takes memory too.
        this.checkMemory(before);
      }
    } catch (thrown) {
      const { cmd, message } = normalizeRplError(thrown);
      this.err = { cmd, msg: message };
    }
    if (label.trim() === "") return;
    const result = r.st ? formatRplObject(r.st.object, r.modes, LONGEST_HISTORY_TEXT) : "";
    const [input, shown] = [label, result].map((text) => text.slice(0, LONGEST_HISTORY_TEXT)) as [
      string,
      string,
    ];
    this.hist = [...this.hist, { input, result: shown, at: Date.now() }].slice(-MOST_HISTORY);
  }

  /** Types a text as if keyed. An expression that is no command line gets its quotes. */
  input(typed: string): void {
    const text = typed.trim();
    if (text === "") return;
    this.shift = null;
    let line = text;
    try {
      this.readLine(text);
    } catch {
      line = `'${text}'`;
    }
    this.edit((cmd) => {
      const before = textBefore(cmd);
      // Within an expression that is being typed, another one stands in parentheses.
      const part = lineContext(before) === "alg" ? line.replace(/^'(.*)'$/, "($1)") : line;
      return inserted(cmd, /[^ ]$/.test(before) ? ` ${part}` : part);
    });
  }

  screen(): TextScreen {
    return screenOf(this, this.menuLabels());
  }

  copiedScreen(): TextScreen | undefined {
    return copiedScreenOf(this);
  }

  history(): readonly HistoryEntry[] {
    return [...this.hist];
  }

  menuLabels(): string[] {
    return menuLabels(this.menu, this.items(), this.page, this.r.modes);
  }

  getPrograms(): ProgramText[] {
    return listPrograms(this.r);
  }

  setProgram(name: string, text: string): void {
    readProgram(this.r, name, text);
  }

  serialize(): string {
    return savedText(this);
  }

  restore(text: string): void {
    restoreState(this, text);
  }

  reset(): void {
    Object.assign(this, new Hp48State());
  }
}
