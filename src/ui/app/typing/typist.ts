import type { HistoryEntry, Machine } from "../../../machines/contract.ts";
import type { Screen, ScreenIndicators } from "../../../machines/screen.ts";
import { superscriptNumber } from "../../../numeric/typed/raisedDigits.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { enteredLine, isPaperModel } from "./enteredLine.ts";
import { failedCell } from "./failedCell.ts";
import { LoneNumber } from "./loneNumber.ts";
import type { Notice } from "./notices.ts";
import { RefusedNames } from "./refusedNames.ts";
import { isPlainLetter, Signs } from "./signs.ts";
import { placeOf, SpelledNames } from "./spelledNames.ts";
import { cursorLine, TypedLine } from "./typedLine.ts";
import { entryLine, TypedNumber } from "./typedNumber.ts";
import { holdsText } from "./vocabulary.ts";

/** What the typist needs of the page. */
export interface TypingHost {
  readonly screen: () => Screen | null;
  readonly history: () => readonly HistoryEntry[];
  readonly press: (key: TypedKey) => void;
  /** Answers what puts the calculator back into its present state. */
  readonly remember: () => () => void;
  readonly say: (notice: Notice) => void;
  /** The line that somebody was asked about last. */
  readonly asked: () => string | undefined;
  /** A method is being played: keys are asked for one by one. */
  readonly isGuided: () => boolean;
}

/** What puts a machine back into its present state. */
export function stateOf(machine: Machine): () => void {
  const undo = machine.snapshot?.();
  if (undo) return undo;
  // The text has all that changes in place, but no question that a key has opened.
  const [fields, state] = [{ ...machine }, machine.serialize()];
  return () => {
    Object.assign(machine, fields);
    machine.restore(state);
  };
}

/** A key that the page has pressed itself: the screen before it, and what takes it back. */
export interface TakenKey {
  readonly screen: Screen | null;
  readonly undo: () => void;
}

/** Programmers write 0b101 for a number in another base, which would be a product with 0. */
const basePrefix = /(?<![\p{L}\d.])(0[bho])[\da-f]$/iu;

/** Whether a layer is on for the next key, so that letters are no names. */
const isArmed = (sign: string, ind: ScreenIndicators): boolean =>
  ind.shift === true || ind.alpha === true || isPlainLetter(sign, ind);

/** Reads what is typed on one model as a whole: names, numbers, and signs that it has no key for. */
export class Typist {
  readonly pack: ModelPack;
  private readonly host: TypingHost;
  private readonly signs: Signs;
  private readonly names: SpelledNames | RefusedNames;
  private readonly number: TypedNumber;
  private readonly loneNumber: LoneNumber;
  private readonly line = new TypedLine();
  private taken: TakenKey | undefined;
  /** A letter that has pressed SHIFT or ALPHA, with the keys of the variable that it may be. */
  private variable: TypedKey | undefined;
  /** What failed with the last key, until the next value is typed. */
  private failed: string | undefined;

  constructor(pack: ModelPack, host: TypingHost) {
    this.pack = pack;
    this.host = host;
    this.signs = new Signs(pack);
    this.names = pack.dpad
      ? new SpelledNames(
          pack,
          { screen: () => this.taken?.screen ?? host.screen(), remember: this.remember },
          this.find,
        )
      : new RefusedNames(this.signs.map.get("π"), this.remember);
    this.number = new TypedNumber(pack, this.signs.map.has(" "));
    this.loneNumber = new LoneNumber(pack, this.signs.map, host);
  }

  /** `isTaken`: the page has pressed the key already, if a table has it. */
  take(typed: TypedKey, isTaken = false, taken?: TakenKey): void {
    const { host, line } = this;
    // Here the sign has other keys than those that the page knows.
    if (taken && placeOf(taken.screen).letters?.[typed.sign]) {
      taken.undo();
      this.take(typed);
      return;
    }
    if (typed.sign === "Enter" && !isTaken && !host.isGuided()) this.typeAskedLine();
    if (!taken) this.finishVariable(typed.sign);
    const screen = taken ? taken.screen : host.screen();
    const ind = screen?.ind ?? {};
    const isPressed = isTaken && typed.ids !== undefined;
    const key = isPressed ? typed : host.isGuided() ? this.signs.read(typed, ind) : this.find(typed);
    if (host.isGuided() || ind.busy) {
      this.leave("");
      if (key.ids && !isPressed) host.press(key);
      return;
    }
    const isLayer = !isPressed && isArmed(key.sign, ind);
    if (isPressed && !taken) line.leave();
    else line.look(screen);
    if (!/^[\d.,]$/.test(key.sign)) this.readNumber();
    if (this.failed && [...key.sign].length === 1) host.say({ failed: this.failed });
    this.failed = undefined;
    const history = host.history();
    this.taken = taken;
    for (const next of this.names.read(key, isLayer)) this.press(next, isPressed);
    this.taken = undefined;
    const variable = placeOf(screen).letters?.[key.sign];
    if (variable && this.isLayerKey(key)) this.variable = { sign: key.sign, ids: variable };
    // Behind a shift key a digit is a function.
    if (isLayer) this.number.end();
    if (!line.isWhole) this.failed = failedCell(screen, host.screen());
    this.readSign(key, history);
    line.note(host.screen());
  }

  /** Something is clicked: letters no longer wait. Behind the key `id`, a new number begins. */
  leave(id?: string): void {
    for (const key of this.names.end()) this.press(key);
    if (id === undefined) return;
    // Of two letters, the second may be clicked.
    const isLetter = this.pack.rows.flat().some((key) => key.id === id && key.alpha);
    if (id && !isLetter) this.finishVariable("");
    this.variable = undefined;
    this.failed = undefined;
    this.loneNumber.end();
    this.readNumber();
    this.line.leave();
    this.tell(this.number.end(id));
  }

  /**
   * Behind ERR:SYNTAX, whoever types the 12.5*2 that they are asked about has chosen 1:Quit and typed 2.5*2. That they
   * have typed the whole line is only known at its end.
   */
  private typeAskedLine(): void {
    const asked = this.host.asked();
    if (!asked || !this.line.isSinceMenu(asked)) return;
    for (const sign of ["Escape", ...asked]) this.take({ sign, ids: this.signs.map.get(sign) });
  }

  /** Answers what puts the calculator back, with the number that is being typed: the e of 2e^ could begin 2e5. */
  private readonly remember = (): (() => void) => {
    const undos = [this.taken?.undo ?? this.host.remember(), this.loneNumber.remember()];
    return () => {
      for (const undo of undos) undo();
    };
  };

  private readonly isLayerKey = ({ ids = [] }: TypedKey): boolean =>
    ids.length === 1 && this.pack.keyInfo?.prefixes?.[ids[0]!] !== undefined;

  /** The A of 2A+1 is a variable, and only before a small letter ALPHA. */
  private finishVariable(sign: string): void {
    const { host, line, variable } = this;
    const { alpha, shift } = host.screen()?.ind ?? {};
    if (!variable?.ids || /^(?:[a-wyz]|Backspace|Escape)$/.test(sign)) return;
    this.variable = undefined;
    if (!alpha && !shift) return;
    host.press({ ...variable, ids: variable.ids.slice(alpha ? 1 : 0) });
    line.note(host.screen());
  }

  private press(key: TypedKey, isPressed = false): void {
    const { host } = this;
    if ([...key.sign].length > 1) this.finishVariable(key.sign);
    const before = host.screen();
    const isRead = !isPressed && this.loneNumber.take(key, () => key.ids && host.press(key));
    // The display says what the number means, and nobody asks about its line.
    if (isRead) this.line.leave();
    else if (key.sign === ",") this.readNumber();
    if (isRead) this.tell(this.number.end());
    else if (key.ids || /^[ ']$/.test(key.sign)) this.tell(this.number.follow(key, before, host.screen()));
    else this.tell(key.sign);
  }

  private tell(sign: string | undefined): void {
    if (sign) this.host.say({ sign });
  }

  /** What is right for the calculator and wrong for the person. */
  private readSign({ sign, ids = [] }: TypedKey, before: readonly HistoryEntry[]): void {
    const { host, line, pack } = this;
    if (sign === "Enter" || (sign === "=" && ids.join() === this.signs.map.get("Enter")?.join())) {
      const { typed } = line;
      const entered = typed && enteredLine(pack, typed, before, host.history(), host.screen());
      if (entered) host.say({ entered });
      line.end();
      return;
    }
    line.add(sign);
    this.joinThousands();
    // Elsewhere, entered lines are asked about.
    const [, prefix] = (!isPaperModel(pack.model) && basePrefix.exec(line.text)) || [];
    if (prefix && this.signs.map.has(prefix.slice(1).toLowerCase())) this.tell(prefix);
  }

  /** The ' of 1'250 parts thousands. Where a calculator has taken it for minutes or for a pair of quotes, these go again. */
  private joinThousands(): void {
    const [, group] = /(?<![\d.,°])\d{1,3}(?:'\d{3})*'(\d{3})$/.exec(this.line.text) ?? [];
    const screen = this.host.screen();
    const { text = "", cursorCol = 0 } = cursorLine(screen) ?? {};
    if (!group || !/['°]\d{3}$/.test(text.slice(0, cursorCol)) || holdsText(placeOf(screen))) return;
    const back = Array.from(`'${group}`, () => "Backspace");
    const closing = text[cursorCol] === "'" ? ["Delete"] : [];
    for (const sign of [...back, ...closing, ...group])
      this.host.press({ sign, ids: this.signs.map.get(sign) });
  }

  /** A number has ended. Nobody writes the last 0 of 1.500 for a decimal. */
  private readNumber(): void {
    const { host, line } = this;
    if (/(?<![\d.,])[1-9]\d{0,2}\.\d\d0$/.test(line.text)) host.say("point");
    // In a function, as on Y1=3x2, an exponent has been typed like any digit.
    const [, factor, exponent] = /(?<![\d.])(?!0x)([\d.]+) ?x ?(\d+)$/i.exec(line.text) ?? [];
    if (exponent && entryLine(host.screen())?.includes("="))
      host.say({ meant: `${factor}x${superscriptNumber(exponent)}` });
  }

  /** The keys of a sign, as the calculator is now. */
  private readonly find = (typed: TypedKey): TypedKey => {
    const screen = this.host.screen();
    const ind = screen?.ind ?? {};
    const key = this.signs.read(typed, ind);
    const ids = isArmed(key.sign, ind) ? undefined : placeOf(screen).letters?.[key.sign];
    return ids && !this.isLayerKey(key) ? { sign: key.sign, ids } : key;
  };
}
