import type { HistoryEntry } from "../../../machines/contract.ts";
import type { Screen, ScreenIndicators } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import type { TypedKey } from "../keys/computerKeys.ts";
import { placeOf } from "./display.ts";
import { enteredLine, isPaperModel } from "./enteredLine.ts";
import { failedCell } from "./failedCell.ts";
import { LoneNumber } from "./loneNumber.ts";
import { LostSigns } from "./lostSigns.ts";
import { basePrefix, misreadNumber } from "./misreadNumber.ts";
import type { Notice } from "./notices.ts";
import type { PressedKey } from "./pressedKey.ts";
import { RefusedNames } from "./refusedNames.ts";
import { isPlainLetter, Signs } from "./signs.ts";
import { SpelledNames } from "./spelledNames.ts";
import { signsToJoin } from "./thousandsMarks.ts";
import { TypedLine } from "./typedLine.ts";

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

/** Whether a layer is on for the next key, so that letters are no names. */
const isArmed = (sign: string, ind: ScreenIndicators): boolean =>
  ind.shift === true || ind.alpha === true || isPlainLetter(sign, ind);

/** Reads what is typed on one model as a whole: names, numbers, and signs that it has no key for. */
export class Typist {
  readonly pack: ModelPack;
  private readonly host: TypingHost;
  private readonly signs: Signs;
  private readonly names: SpelledNames | RefusedNames;
  private readonly lostSigns: LostSigns;
  private readonly loneNumber: LoneNumber;
  private readonly line = new TypedLine();
  /** The key that is being read, where the page has pressed it. */
  private pressed: PressedKey | undefined;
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
          { screen: () => this.pressed?.screen ?? host.screen(), remember: this.remember },
          this.find,
        )
      : new RefusedNames(this.signs.map.get("π"), this.remember);
    this.lostSigns = new LostSigns(pack, this.signs.map.has(" "));
    this.loneNumber = new LoneNumber(pack, this.signs.map, host);
  }

  /** `pressed`: the page has pressed the key already. */
  take(typed: TypedKey, pressed?: PressedKey): void {
    const { host, line } = this;
    // Here the sign has other keys than those that the page knows.
    if (pressed?.undo && placeOf(pressed.screen).letters?.[typed.sign]) {
      pressed.undo();
      this.take(typed);
      return;
    }
    if (typed.sign === "Enter" && !host.isGuided()) this.typeAskedLine();
    this.finishVariable(typed.sign);
    const screen = pressed ? pressed.screen : host.screen();
    const ind = screen?.ind ?? {};
    const key = pressed ? typed : this.find(typed);
    if (host.isGuided() || ind.busy) {
      this.leave("");
      if (key.ids && !pressed) host.press(key);
      return;
    }
    line.look(screen);
    if (!/^[\d.,]$/.test(key.sign)) this.endNumber();
    if (this.failed && [...key.sign].length === 1) host.say({ failed: this.failed });
    const history = host.history();
    this.read(key, screen, pressed);
    this.failed = line.isWhole ? undefined : failedCell(screen, host.screen());
    if (this.isEnter(key)) this.endLine(history);
    else this.addToLine(key.sign);
    line.note(host.screen());
  }

  /** Presses what the key means behind those before it. `screen`: the display before it. */
  private read(key: TypedKey, screen: Screen | null, pressed: PressedKey | undefined): void {
    const isLayer = !pressed && isArmed(key.sign, screen?.ind ?? {});
    this.pressed = pressed;
    for (const next of this.names.read(key, isLayer)) this.press(next);
    this.pressed = undefined;
    const variable = placeOf(screen).letters?.[key.sign];
    if (variable && this.isLayerKey(key)) this.variable = { sign: key.sign, ids: variable };
    // Behind a shift key a digit is a function.
    if (isLayer) this.lostSigns.end();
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
    this.endNumber();
    this.line.end();
    this.tell(this.lostSigns.end(id));
  }

  /**
   * Behind ERR:SYNTAX, whoever types the 12.5*2 that they are asked about has chosen 1:Quit and typed 2.5*2. That they
   * have typed the whole line is only known at its end.
   */
  private typeAskedLine(): void {
    const asked = this.host.asked();
    if (!asked || !this.line.isSinceMenu(asked)) return;
    for (const sign of ["Escape", ...asked]) this.take(this.keyOf(sign));
  }

  /** Answers what puts the calculator back, with the number that is being typed: the e of 2e^ could begin 2e5. */
  private readonly remember = (): (() => void) => {
    const undos = [this.pressed?.undo ?? this.host.remember(), this.loneNumber.remember()];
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

  private press(key: TypedKey): void {
    const { host } = this;
    if ([...key.sign].length > 1) this.finishVariable(key.sign);
    const before = host.screen();
    if (!this.pressed && this.loneNumber.take(key, () => key.ids && host.press(key))) {
      // The display says what the number means, and nobody asks about its line.
      this.line.end();
      this.tell(this.lostSigns.end());
      return;
    }
    if (key.sign === ",") this.endNumber();
    const isFollowed = key.ids || /^[ ']$/.test(key.sign);
    this.tell(isFollowed ? this.lostSigns.follow(key, before, host.screen()) : key.sign);
  }

  private tell(sign: string | undefined): void {
    if (sign) this.host.say({ sign });
  }

  private isEnter({ sign, ids = [] }: TypedKey): boolean {
    return sign === "Enter" || (sign === "=" && ids.join() === this.signs.map.get("Enter")?.join());
  }

  /** The line has been entered. Its value may be another one on paper. `before`: the history without it. */
  private endLine(before: readonly HistoryEntry[]): void {
    const { host, line, pack } = this;
    const entered = line.typed && enteredLine(pack, line.typed, before, host.history(), host.screen());
    if (entered) host.say({ entered });
    line.end();
  }

  private addToLine(sign: string): void {
    const { host, line, pack, signs } = this;
    line.add(sign);
    for (const joined of signsToJoin(line.text, host.screen())) host.press(this.keyOf(joined));
    // Elsewhere, entered lines are asked about.
    const prefix = isPaperModel(pack.model) ? undefined : basePrefix(line.text);
    if (prefix && signs.map.has(prefix.slice(1).toLowerCase())) this.tell(prefix);
  }

  /** A number has ended. */
  private endNumber(): void {
    const notice = misreadNumber(this.line.text, this.host.screen());
    if (notice) this.host.say(notice);
  }

  private readonly keyOf = (sign: string): TypedKey => ({ sign, ids: this.signs.map.get(sign) });

  /** The keys of a sign, as the calculator is now. */
  private readonly find = (typed: TypedKey): TypedKey => {
    const screen = this.host.screen();
    const ind = screen?.ind ?? {};
    const key = this.signs.read(typed, ind);
    // Guides ask for the keys that everybody sees.
    const isPlain = this.host.isGuided() || isArmed(key.sign, ind);
    const ids = isPlain ? undefined : placeOf(screen).letters?.[key.sign];
    return ids && !this.isLayerKey(key) ? { sign: key.sign, ids } : key;
  };
}
