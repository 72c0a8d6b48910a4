/**
 * What all models with a textbook display share.
 *
 * Where things are:
 * - A key: `press` → the model's `mapKey` names the action → `dispatch` hands it to the view on top (views/), or to
 *   the model's `homeAction` when no view is open.
 * - Typing: `editAction` asks the model's `itemFor` what an action types into a `MathEditor` (editor/).
 * - A name: a typed word such as "max(" arrives like a key of that name. `namedItems` has what the model's menus type.
 * - A menu, form, page, table or grid: `menu`, `tabs`, `form`, `info` and `push` open one, `pop` closes it.
 * - An error: throw it, or call `raiseCalcError` with a kind or with the model's own word. `press` shows it.
 */

import {
  type CalcEnv,
  type CalcErrorKind,
  type CalcValue,
  createEnv,
  type ExactForm,
  evaluateSource,
} from "../../numeric/index.ts";
import type { HistoryEntry, PressOptions } from "../contract.ts";
import type { Screen, ScreenIndicators, ScreenLine, TextScreen, TypedNames, TypingPlace } from "../screen.ts";
import { type EditItem, type EditItems, isDigitItem, isToken } from "./editor/items.ts";
import { callBracket, MathEditor } from "./editor/mathEditor.ts";
import { isPostfix } from "./editor/operands.ts";
import { errorKindOf } from "./errorKind.ts";
import { type NamedItems, standsBehindValue } from "./namedItems.ts";
import { closedResult, unitFactor } from "./shownResult.ts";
import { typedItems } from "./typedText.ts";
import {
  type FormField,
  type FormValues,
  type FormView,
  fieldValue,
  formAction,
  formLines,
} from "./views/form.ts";
import { gridAction, gridContent } from "./views/grid.ts";
import { type InfoView, infoAction, infoLines } from "./views/info.ts";
import { type MenuItem, type MenuTab, type MenuView, menuAction, menuLines } from "./views/menu.ts";
import { tableAction, tableContent } from "./views/table.ts";
import type { NaturalView } from "./views/view.ts";
import type { ViewHost } from "./views/viewHost.ts";

export interface ErrorScreen {
  readonly title: string;
  readonly lines: readonly string[];
}

/** Signs typed on a computer keyboard end an exponent or denominator: 2^3+1 is 9. On the keypad, → does. */
const scriptExitKeys = new Set("add sub mul comma semicolon rparen".split(" "));
/** So do these in 2^3/4, but not in the base of a logarithm, which may be 1/2. */
const divisionKeys = new Set(["div", "frac", "nd"]);
/** These also leave a root whose group began before it: (1+√5)*2. */
const groupKeys = new Set("rparen rbrack rbrace comma semicolon".split(" "));
/** These leave all that is finished: √x=3. */
const relationKeys = new Set("eq equals ne lt gt le ge".split(" "));
/** Where formulas stand in one line, their keys bring a bracket that nobody closes who types 2^3+1 or √9+16. */
const bareSigns = new Set(["^", "e^", "√"]);

/** The history is stored with every change; a school year of it would slow each key down. */
const HISTORY_LIMIT = 1000;

export abstract class NaturalMachine implements ViewHost {
  env: CalcEnv = createEnv();
  /** The one that takes the keys last. */
  views: readonly NaturalView[] = [];
  error: ErrorScreen | null = null;
  /** The model's first prefix layer is armed. */
  shift = false;
  /** The model's second prefix layer is armed. */
  alpha = false;
  hist: readonly HistoryEntry[] = [];
  rows = 4;
  /** True while a key that came from the computer keyboard is carried out. */
  kb = false;
  /** What was typed there, where the key alone doesn't tell it. */
  typed: string | undefined;
  /** A fraction typed right behind ")" takes the whole group as its numerator, also from the keypad. */
  fracTakesGroup = false;
  /** What was being typed when the error came. */
  private failedLine: MathEditor | undefined;

  /** The line being typed on the home screen. */
  abstract readonly ed: MathEditor;
  /** The action of a key under the armed layers; null when the key is used up, as prefix keys are. */
  protected abstract mapKey(key: string): string | null;
  protected abstract homeAction(action: string): void;
  /** What an action types; null when nothing, an empty list when it changed the editor or opened a view itself. */
  abstract itemFor(action: string, editor: MathEditor): EditItem | readonly EditItem[] | null;
  protected abstract indicators(): ScreenIndicators;
  /** The home screen from its first line; the display shows the last ones. */
  protected abstract homeLines(): readonly ScreenLine[];
  /** The keys of variables, whose small letters are shortcuts on a computer's keyboard. */
  protected readonly capitals: TypedNames = {};
  /** What can be typed by name where a line is open. */
  protected namedItems(): NamedItems | undefined {
    return undefined;
  }
  protected abstract errorTitle(kind: CalcErrorKind): string;
  protected abstract errorHelp(): readonly string[];
  /** A value in short decimal form. */
  abstract fmtShort(value: CalcValue): Pick<ExactForm, "text">;
  /** Called after an action that did nothing but close the error screen. */
  protected onErrorDismiss(_action: string): void {}

  press(key: string, options: PressOptions = {}): void {
    this.kb = options.source === "keyboard";
    this.typed = options.typed;
    const action = this.mapKey(key);
    const line = this.typedLine();
    if (action !== null) {
      this.guard(() => this.dispatch(action));
      this.failedLine = this.error ? line : undefined;
    }
    this.kb = false;
    this.typed = undefined;
  }

  /** What an action types that is a name. */
  named(action: string): EditItem | EditItems | undefined {
    return this.namedItems()?.items.get(action);
  }

  /** Answers what takes back the keys pressed from now on, as long as they open or type something and compute nothing. */
  snapshot(): () => void {
    const parts = this.changingParts().map((part) => [part, Object.getOwnPropertyDescriptors(part)] as const);
    return () => {
      for (const [part, fields] of parts) Object.defineProperties(part, fields);
    };
  }

  /** What keys change in place. */
  protected changingParts(): readonly object[] {
    return [this, this.ed, this.top() ?? [], this.typedLine() ?? []];
  }

  /** Runs an action; a failure becomes the error screen. */
  protected guard(action: () => void): void {
    try {
      action();
    } catch (thrown) {
      this.fail(thrown);
    }
  }

  fail(thrown: unknown): void {
    this.error = { title: this.errorTitle(errorKindOf(thrown)), lines: this.errorHelp() };
  }

  dispatch(action: string): void {
    if (this.error) {
      this.error = null;
      if (!this.beginsLine(action)) {
        this.onErrorDismiss(action);
        return;
      }
      this.failedLine?.clear();
      this.dispatch(action);
      return;
    }
    const view = this.top();
    if (view) this.viewAction(view, action);
    else this.homeAction(action);
  }

  /** Whether somebody who types this behind an error writes something new. An = or a blank asks for the old line. */
  private beginsLine(action: string): boolean {
    if (!this.kb || relationKeys.has(action) || action === "space") return false;
    return this.takesLine() && this.itemFor(action, new MathEditor()) !== null;
  }

  /** Whether a line can be typed here. In a menu or on a page of results, a digit chooses something. */
  private takesLine(): boolean {
    const kind = this.top()?.kind;
    return kind !== "menu" && kind !== "info" && kind !== "table";
  }

  protected typingPlace(): TypingPlace {
    const { names } = (this.takesLine() && this.namedItems()) || {};
    if (!names) return {};
    // Behind a digit, E is the power of ten.
    const { E, ...letters } = this.capitals;
    return { names, letters: E && !isDigitItem(this.typedLine()?.before()) ? { ...letters, E } : letters };
  }

  protected typedLine(): MathEditor | undefined {
    const view = this.top();
    if (!view) return this.ed;
    if (view.kind === "grid") return view.ed ?? undefined;
    if (view.kind === "custom") return view.typedLine?.();
    const field = view.kind === "form" ? view.fields[view.sel] : undefined;
    return field && "ed" in field ? field.ed : undefined;
  }

  viewAction(view: NaturalView, action: string): void {
    switch (view.kind) {
      case "menu":
        menuAction(this, view, action);
        break;
      case "form":
        formAction(this, view, action);
        break;
      case "info":
        infoAction(this, view, action);
        break;
      case "table":
        tableAction(this, view, action);
        break;
      case "grid":
        gridAction(this, view, action);
        break;
      case "custom":
        view.key(action);
        break;
    }
  }

  isBack(action: string): boolean {
    return action === "clear" || action === "quit" || action === "back";
  }

  editAction(editor: MathEditor, action: string): boolean {
    if (action === "left" || action === "right") {
      editor[action]();
      return true;
    }
    if (action === "del") {
      editor.backspace();
      return true;
    }
    const item = this.itemFor(action, editor);
    if (item === null) return false;
    const { typed: sign = "" } = this;
    const isBare = bareSigns.has(sign) && "k" in item && isToken(item, `${sign}(`);
    const typed = isBare ? typedItems(sign, () => undefined) : item;
    const divides = divisionKeys.has(action);
    if (this.kb && relationKeys.has(action)) editor.exitToRelation();
    if (this.kb && (divides || scriptExitKeys.has(action))) editor.exitScript(divides);
    if (this.kb && groupKeys.has(action)) editor.exitToGroup();
    if ("k" in typed && isPostfix(typed)) editor.returnToExponent();
    if (!("k" in typed)) editor.insertAll(typed);
    else if (!this.takesNumerator(typed, editor)) editor.insert(typed);
    if (this.typed === "exp" && editor.parentTpl()?.kind === "exp") editor.insert(callBracket);
    if (this.kb && action === "rparen") editor.exitBracketed();
    return true;
  }

  /** True when a fraction has taken what stands before it as its numerator: a group, or when typed any factor. */
  private takesNumerator(item: EditItem, editor: MathEditor): boolean {
    if (item.k !== "tpl" || item.kind !== "frac") return false;
    if ((this.kb || this.fracTakesGroup) && editor.insertFracAfterGroup(item)) return true;
    return this.kb && editor.insertFracAfterFactor(item);
  }

  /** Whether an action goes on from the last answer. A typed "/" divides it, while the fraction key begins a fraction. */
  goesOn(action: string, operators: ReadonlySet<string>): boolean {
    const isNamed = standsBehindValue(this.named(action));
    return isNamed || operators.has(action) || (this.kb && divisionKeys.has(action));
  }

  evalSrc(source: string, setAns = false): CalcValue {
    return evaluateSource(source, this.env, { setAns, allDigits: true });
  }

  top(): NaturalView | undefined {
    return this.views.at(-1);
  }

  /** The field or table cell that somebody fills in. What they use again belongs there, or they would lose the rest. */
  protected openEntry(): MathEditor | undefined {
    const view = this.top();
    if (view?.kind === "grid") view.ed ??= new MathEditor();
    return view && this.typedLine();
  }

  push<View extends NaturalView>(view: View): View {
    this.views = [...this.views, view];
    return view;
  }

  pop(): void {
    this.views = this.views.slice(0, -1);
  }

  closeAll(): void {
    this.views = [];
  }

  menu(title: string | undefined, items: readonly MenuItem[], numbered = true): MenuView {
    return this.push({
      kind: "menu",
      title,
      tabs: [{ title: title ?? "", items }],
      tab: 0,
      sel: 0,
      numbered,
    });
  }

  /** A numbered menu of several lists, which ◄ and ► turn over. */
  tabs(tabs: readonly MenuTab[]): MenuView {
    return this.push({ kind: "menu", tabs, tab: 0, sel: 0, numbered: true });
  }

  info(lines: readonly ScreenLine[], onKey?: InfoView["onKey"]): InfoView {
    return this.push({ kind: "info", lines, top: 0, onKey });
  }

  /** Opens a form. `onSubmit` closes it when it wants to; after an error everything typed is still there. */
  form<const Fields extends readonly FormField[]>(
    title: string | undefined,
    fields: Fields,
    onSubmit: (values: FormValues<Fields>) => void,
  ): FormView {
    const submit = () =>
      onSubmit(fields.map((field) => fieldValue(this, field)) as unknown as FormValues<Fields>);
    return this.push({ kind: "form", title, fields, sel: 0, submit });
  }

  /** Adds a result to the history. */
  remember(input: string, result: string): void {
    const angle = result.includes("∠") ? this.env.angle : undefined;
    this.hist = [...this.hist, { input, result, at: Date.now(), angle }].slice(-HISTORY_LIMIT);
  }

  /** Writes a result of the history as one value, a polar one with its angle in the unit that applies now. */
  protected readonly closeResult = (shown: string): string => {
    const { angle } = this.hist.filter(({ result }) => result === shown).at(-1) ?? {};
    return closedResult(shown, angle && unitFactor(angle, this.env.angle));
  };

  history(): readonly HistoryEntry[] {
    return this.hist;
  }

  menuLines(view: MenuView): readonly ScreenLine[] {
    return menuLines(view, this.rows);
  }

  formLines(view: FormView): readonly ScreenLine[] {
    return formLines(view, this.rows);
  }

  screen(): Screen {
    const ind = this.indicators();
    const place = this.typingPlace();
    const text = (lines: readonly ScreenLine[]): TextScreen => ({ kind: "text", ind, lines, ...place });
    if (this.error) return text(this.errorLines(this.error));
    const view = this.top();
    switch (view?.kind) {
      case undefined:
        return text(this.homeLines().slice(-this.rows));
      case "menu":
        return text(this.menuLines(view));
      case "form":
        return text(this.formLines(view));
      case "info":
        return text(infoLines(view, this.rows));
      case "table":
        return { ...tableContent(view, this.rows), ind };
      case "grid":
        return { ...gridContent(view, this.rows), ind, ...place };
      case "custom": {
        const screen = view.screen();
        return screen.kind === "rpn" ? screen : { ...screen, ...place };
      }
    }
  }

  protected errorLines({ title, lines }: ErrorScreen): readonly ScreenLine[] {
    return [{ text: title, align: "center" as const }, ...lines.map((text) => ({ text }))].slice(
      0,
      this.rows,
    );
  }
}
