/**
 * The textbook scientific with its MENU of applications.
 *
 * Where things are:
 * - A key and its layers: keys.ts turns it into an action. An open view takes it first (natural/views/), then home.ts.
 * - What an action types: typedItems.ts; the editor itself is natural/editor/. What can be typed by name: `choicesOf` in
 *   apps/registry.ts, from the OPTN menus.
 * - = and what may be typed: evaluation.ts. How a result looks, S⇔D and ENG: results.ts.
 * - MENU, SETUP, OPTN and RESET: menus.ts. STO, RCL, CALC and M+: memory.ts. SOLVE: solve.ts.
 * - An application: apps/, listed in apps/registry.ts.
 * - Functions that only this model's expressions know: functions.ts.
 * - What is saved: savedState.ts.
 */
import {
  type CalcErrorKind,
  type CalcValue,
  createEnv,
  type ExactForm,
  type ExactOptions,
  formatExact,
  type NumericValue,
  raiseCalcError,
  realValue,
} from "../../numeric/index.ts";
import type { InputOptions, Machine } from "../contract.ts";
import type { EditItem, EditItems } from "../natural/editor/items.ts";
import { MathEditor } from "../natural/editor/mathEditor.ts";
import { NaturalMachine } from "../natural/machine.ts";
import { type NamedItems, namedItems } from "../natural/namedItems.ts";
import { enclosed, typeText } from "../natural/shownResult.ts";
import type { MenuItem } from "../natural/views/menu.ts";
import type { ScreenIndicators, ScreenLine, TypingPlace } from "../screen.ts";
import { baseItems } from "./apps/baseN.ts";
import { decimalResult, type NumberBase, resultInBase } from "./apps/baseNumbers.ts";
import { type ApplicationId, applications, choicesOf } from "./apps/registry.ts";
import { getLists, setLists } from "./apps/statistics.ts";
import { dropResult } from "./entry.ts";
import { errorTitles } from "./errors.ts";
import { modelFunctions } from "./functions.ts";
import { homeAction, homeLines, indicators } from "./home.ts";
import { readKey, variableKeys } from "./keys.ts";
import { enterApplication, mainMenu, picksLetters } from "./menus.ts";
import type { Casio991Result } from "./results.ts";
import { restoreState, savedText } from "./savedState.ts";
import { type Casio991Settings, defaultSettings, isMathInput, settingsFormat } from "./settings.ts";
import { textItems, typedItem } from "./typedItems.ts";

/** A menu's tenth to twelfth items, as somebody types them who has no keys with these legends. */
const menuLetters = Object.fromEntries([..."ABCabc"].map((letter) => [letter, [letter.toUpperCase()]]));

/** How the evaluator computes on this model. */
const environmentFlags = { intFactorial: true, tanPoleError: true, combRangeError: true } as const;

export class Casio991Machine extends NaturalMachine implements Machine {
  readonly model = "casio991";
  readonly functions = modelFunctions(this);
  set: Casio991Settings = defaultSettings;
  app: ApplicationId = "calc";
  /** The line being typed. It is empty while a result is on show. */
  readonly ed = new MathEditor();
  res: Casio991Result | null = null;
  /** The last evaluated lines, for ▲ and ▼. */
  replay: readonly EditItems[] = [];
  replayIdx: number | null = null;
  unfinished: EditItems = [];
  overwrite = false;
  /** STO was pressed: the next key names the variable. */
  stoPending = false;
  /** A typed letter has just stored something. */
  private hasStored = false;
  base: NumberBase = "DEC";
  /** Index into the statistics models. */
  statType = 0;
  /** f(x) and g(x) of the Table application. */
  readonly tableFn = new MathEditor();
  readonly tableG = new MathEditor();
  /** The answer before the last one. */
  preAns: CalcValue = realValue(0);
  /** The x values of the Distribution application's lists. */
  distX: readonly NumericValue[] = [];
  /** What can be typed by name, and in which application. */
  private names: (NamedItems & { readonly place: string }) | undefined;

  constructor() {
    super();
    this.reset();
  }

  reset(): void {
    this.env = createEnv({ functions: this.functions });
    this.set = defaultSettings;
    this.app = "calc";
    this.ed.clear();
    this.res = null;
    this.replay = [];
    this.replayIdx = null;
    this.hist = [];
    this.views = [];
    this.error = null;
    this.shift = false;
    this.alpha = false;
    this.stoPending = false;
    this.overwrite = false;
    this.base = "DEC";
    this.statType = 0;
    this.tableFn.clear();
    this.tableG.clear();
    this.distX = [];
    this.preAns = realValue(0);
    this.apply();
  }

  /** Hands the settings to the evaluator. Call it after every change of the settings or the application. */
  apply(): void {
    Object.assign(this.env, environmentFlags, {
      angle: this.set.angle,
      complex: this.app === "cplx" ? "a+bi" : "real",
      parse: { ...this.env.parse, implicitHigher: true, textbook: true },
    });
  }

  get mathIn(): boolean {
    return isMathInput(this.set);
  }

  protected mapKey(key: string): string | null {
    // A typed ^ or ² is that sign, though its key chooses a number base in Base-N.
    const isSign = /^[^\p{L}\d]$/u.test(this.typed ?? "");
    const { action, prefixes } = readKey(key, this, {
      app: isSign ? "calc" : this.app,
      picksLetters: picksLetters(this.top()),
      letter: this.typed,
    });
    Object.assign(this, prefixes);
    return action ?? null;
  }

  override dispatch(action: string): void {
    // Whoever types 5->A enters the line as elsewhere, though it has been stored.
    const isStored = this.hasStored && this.kb && action === "enter";
    this.hasStored = this.kb && action.startsWith("store:");
    if (isStored) return;
    if (action !== "menu") {
      super.dispatch(action);
      return;
    }
    // From wherever the calculator stands: example playback begins with this key on a calculator in use.
    this.error = null;
    this.closeAll();
    mainMenu(this);
  }

  protected homeAction(action: string): void {
    homeAction(this, action);
  }

  itemFor(action: string, editor: MathEditor): EditItem | EditItems | null {
    return this.named(action) ?? typedItem(action, editor, { mathInput: this.mathIn, app: this.app });
  }

  /** "=" is there for SOLVE; the evaluator would take it for a comparison. */
  override evalSrc(source: string, setAns = false): CalcValue {
    return source.includes("=") ? raiseCalcError("SYNTAX") : super.evalSrc(source, setAns);
  }

  protected override readonly capitals = variableKeys;

  protected override typingPlace(): TypingPlace {
    return picksLetters(this.top()) ? { letters: menuLetters } : super.typingPlace();
  }

  protected override namedItems(): NamedItems | undefined {
    const { app, statType } = this;
    if (!this.top() && applications[app].formsOnly) return undefined;
    const place = `${app} ${statType}`;
    if (this.names?.place !== place) this.names = { place, ...namedItems(choicesOf(this)) };
    return this.names;
  }

  protected homeLines(): readonly ScreenLine[] {
    return homeLines(this);
  }

  protected indicators(): ScreenIndicators {
    return indicators(this);
  }

  protected errorTitle(kind: CalcErrorKind): string {
    return errorTitles[kind] ?? "Math ERROR";
  }

  protected errorHelp(): readonly string[] {
    return ["[AC] :Cancel", "[◀][▶]:Goto"];
  }

  protected override onErrorDismiss(action: string): void {
    if (action === "clear") this.ed.clear();
    else if (this.res) this.ed.load(this.res.items);
    else return;
    this.res = null;
  }

  /** Every choice between exact and decimal asks this member, since exam practice may replace it. */
  dispOpts(exact: boolean, mixed = this.set.frac === "ab/c"): ExactOptions {
    const { io, cplx, angle } = this.set;
    const fmt = settingsFormat(this.set);
    return {
      fmt,
      mathFmt: fmt,
      exact: exact && !io.endsWith("DecimalO"),
      mixed,
      fracOnly: io === "LineI/LineO",
      polar: cplx === "r∠θ",
      angle,
      casio: true,
      sums: true,
    };
  }

  fmtShort(value: CalcValue): ExactForm {
    return formatExact(value, this.dispOpts(false))[0] ?? { text: "", math: "" };
  }

  /** An application's first menu, which stays under everything that its items open. */
  keptMenu(items: readonly MenuItem[]): void {
    this.closeAll();
    this.push({ kind: "menu", tabs: [{ title: "", items }], tab: 0, sel: 0, numbered: true, keep: true });
  }

  /** Types a text into the entry, which then is on show; a result into the field that is being filled in. */
  input(text: string, options?: InputOptions): void {
    this.error = null;
    const isResult = options?.source === "history";
    const field = isResult ? this.openEntry() : undefined;
    if (!field) {
      this.closeAll();
      if (applications[this.app].formsOnly) enterApplication(this, "calc");
      dropResult(this);
    }
    const isInBase = isResult && !field && this.app === "base";
    const typed = isInBase ? resultInBase(text, this.base) : isResult ? decimalResult(text) : text;
    // In Base-N the E of 4E8 is a digit, not the power of ten.
    if (isInBase) typeText(this.ed, typed, baseItems, options, enclosed);
    else typeText(field ?? this.ed, typed, textItems, options, this.closeResult);
  }

  serialize(): string {
    return savedText(this);
  }

  restore(text: string): void {
    restoreState(this, text);
  }

  getLists(): Record<string, number[]> {
    return getLists(this);
  }

  setLists(lists: Readonly<Record<string, readonly number[]>>): void {
    setLists(this, lists);
  }
}
