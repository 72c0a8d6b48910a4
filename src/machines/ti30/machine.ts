/**
 * The scientific model with a scrolling home screen, lists, statistics and a function table.
 *
 * Where things are:
 * - A key: keys.ts names its action under the 2nd layer and what it types. An open view takes it first
 *   (natural/views/), then home.ts.
 * - enter, the answer toggles and the lines of the home screen: home.ts.
 * - A menu: menus.ts. The mode screen: modeScreen.ts; what its settings mean: settings.ts.
 * - Lists and their formulas: lists.ts, edited in dataEditor.ts. STAT: statistics.ts. TABLE: functionTable.ts.
 * - What is saved: savedState.ts.
 */
import {
  type CalcErrorKind,
  type CalcValue,
  createEnv,
  type ExactForm,
  type ExactOptions,
  formatExact,
} from "../../numeric/index.ts";
import type { InputOptions, Machine, PressOptions } from "../contract.ts";
import { type EditItem, type EditItems, tokenItem } from "../natural/editor/items.ts";
import { MathEditor } from "../natural/editor/mathEditor.ts";
import { NaturalMachine } from "../natural/machine.ts";
import type { NamedItems } from "../natural/namedItems.ts";
import { typeText } from "../natural/shownResult.ts";
import { typedItems as itemsOfText } from "../natural/typedText.ts";
import type { FormView } from "../natural/views/form.ts";
import type { NaturalView } from "../natural/views/view.ts";
import type { ScreenIndicators, ScreenLine } from "../screen.ts";
import { homeAction, homeLines, type Ti30Entry } from "./home.ts";
import { actionOf, nextVariable, typedItems, variableItem, variableLetters } from "./keys.ts";
import { getLists, listMenu, setLists } from "./lists.ts";
import { formulaNames, typedNames } from "./menus.ts";
import { restoreState, serializeState } from "./savedState.ts";
import {
  defaultSettings,
  evaluationRules,
  evaluatorSettings,
  settingsFormat,
  type Ti30Settings,
} from "./settings.ts";

const errorNames: Readonly<Record<string, string>> = {
  "NONREAL ANS": "DOMAIN",
  "NO SIGN CHG": "NO SIGN CHANGE",
  "SINGULAR MAT": "SINGULAR MATRIX",
};

export class Ti30Machine extends NaturalMachine implements Machine {
  readonly model = "ti30";
  set: Ti30Settings = defaultSettings;
  /** The line being typed. */
  readonly ed = new MathEditor();
  entries: readonly Ti30Entry[] = [];
  /** The first entry on the home screen; `clear` hides those before it. */
  shownFrom = 0;
  /** The entry selected with ▲. */
  browse: number | null = null;
  lastAction = "";
  /** The formulas of lists, by list number. */
  frm: Readonly<Record<number, EditItems>> = {};
  frmView: FormView | null = null;
  /** The function of the table. */
  readonly tableFn = new MathEditor();
  override fracTakesGroup = true;
  /** Puts the cursor back to where it stood before ◄, directly after that key. */
  private undoLeft: (() => void) | null = null;
  private isBackspace = false;

  constructor() {
    super();
    this.reset();
  }

  /** A calculator fresh from the box, except that the table keeps its function. */
  reset(): void {
    this.env = createEnv(evaluationRules);
    this.set = defaultSettings;
    this.ed.clear();
    this.entries = [];
    this.hist = [];
    this.shownFrom = 0;
    this.browse = null;
    this.closeAll();
    this.error = null;
    this.shift = false;
    this.frm = {};
    this.frmView = null;
    this.applySettings();
  }

  /** Call it after every change of the settings. */
  applySettings(): void {
    Object.assign(this.env, evaluatorSettings(this.set));
  }

  protected mapKey(key: string): string | null {
    const isSecond = this.shift;
    this.shift = key === "2nd" && !isSecond;
    return key === "2nd" ? null : actionOf(key, isSecond);
  }

  override press(key: string, options?: PressOptions): void {
    super.press(key, options);
    this.isBackspace = false;
  }

  override dispatch(action: string): void {
    const isTypedLeft = this.kb && action === "left";
    // The computer's ⌫ arrives as ◄ and delete, since the model has no key that deletes backwards.
    this.isBackspace = this.kb && action === "del" && this.undoLeft !== null;
    if (this.isBackspace) this.undoLeft?.();
    this.undoLeft = isTypedLeft ? this.standingPlace() : null;
    super.dispatch(action);
    this.lastAction = action;
  }

  private standingPlace(): () => void {
    const view = this.top();
    if (view?.kind === "grid" && !view.ed) {
      const { row, col } = view;
      return () => Object.assign(view, { row, col });
    }
    const field = view?.kind === "form" ? view.fields[view.sel] : undefined;
    const editor = view?.kind === "grid" ? view.ed : field && "ed" in field ? field.ed : this.ed;
    const cursor = editor?.cursor();
    return () => cursor && editor?.moveTo(cursor);
  }

  protected homeAction(action: string): void {
    homeAction(this, action);
  }

  /** Begins an empty line with the last answer. */
  continueAnswer(): void {
    if (this.ed.isEmpty() && this.entries.length > 0) this.ed.insert(tokenItem("Ans"));
  }

  /** quit leads home from everywhere, so that a method which begins with it never types into an open list. */
  override viewAction(view: NaturalView, action: string): void {
    if (action === "quit") this.closeAll();
    else super.viewAction(view, action);
  }

  protected override onErrorDismiss(action: string): void {
    if (action === "quit") this.closeAll();
    if (action === "clear") this.ed.clear();
  }

  override editAction(editor: MathEditor, action: string): boolean {
    if (action !== "del") return super.editAction(editor, action);
    if (this.isBackspace) editor.backspace();
    else editor.deleteForward();
    return true;
  }

  itemFor(action: string, editor: MathEditor): EditItem | readonly EditItem[] | null {
    switch (action) {
      case "var": {
        const next = this.lastAction === "var" ? nextVariable(editor.before()) : undefined;
        if (!next) return variableItem("x");
        editor.replaceBefore(next);
        return [];
      }
      case "xroot":
        return { k: "tpl", kind: "root", slots: [editor.takeDigits(), []] };
      case "data":
        if (!this.isInFormula() || editor !== this.openEntry()) return null;
        listMenu(this, editor);
        return [];
      default:
        return typedItems[action] ?? this.named(action) ?? null;
    }
  }

  /** The exam practice replaces this member: every choice between exact and decimal asks it. */
  dispOpts(exact: boolean, mixed = false): ExactOptions {
    const { mathprint, complex, angle } = this.set;
    const fmt = settingsFormat(this.set);
    return {
      fmt,
      mathFmt: { ...fmt, expStyle: "x10" },
      exact,
      mixed,
      fracOnly: !mathprint,
      polar: complex === "polar",
      angle,
    };
  }

  fmtShort(value: CalcValue): ExactForm {
    return formatExact(value, this.dispOpts(false))[0] ?? { text: "", math: "" };
  }

  protected indicators(): ScreenIndicators {
    const { angle, disp, fix, complex, mathprint } = this.set;
    const extra = [
      ...(disp === "normal" ? [] : [disp.toUpperCase()]),
      ...(fix === "float" ? [] : ["FIX"]),
      ...(complex === "real" ? [] : ["CPX"]),
      ...(mathprint ? [] : ["CLASSIC"]),
    ];
    return { shift: this.shift, angle, extra };
  }

  private isInFormula(): boolean {
    return this.frmView !== null && this.top() === this.frmView;
  }

  protected override readonly capitals = { A: ["a"], C: ["c"], D: ["d"] };

  protected override namedItems(): NamedItems {
    return this.isInFormula() ? formulaNames : typedNames;
  }

  protected homeLines(): readonly ScreenLine[] {
    return homeLines(this);
  }

  protected errorTitle(kind: CalcErrorKind): string {
    return `${errorNames[kind] ?? kind} Error`;
  }

  protected errorHelp(): readonly string[] {
    return ["[clear] to quit", "◄ ► to edit"];
  }

  /** Types a text into the entry line, which then is on show; a result into the field that is being filled in. */
  input(text: string, options?: InputOptions): void {
    this.error = null;
    const field = options?.source === "history" ? this.openEntry() : undefined;
    if (!field) {
      this.closeAll();
      this.browse = null;
    }
    const read = (typed: string) =>
      itemsOfText(typed, (letter) => {
        const name = letter.toLowerCase();
        return variableLetters.includes(name) ? variableItem(name) : undefined;
      });
    typeText(field ?? this.ed, text, read, options, this.closeResult);
  }

  getLists(): Record<string, number[]> {
    return getLists(this);
  }

  setLists(lists: Readonly<Record<string, readonly number[]>>): void {
    setLists(this, lists);
  }

  serialize(): string {
    return serializeState(this);
  }

  restore(text: string): void {
    restoreState(this, text);
  }
}
