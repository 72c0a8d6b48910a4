/**
 * The computer-algebra model: a Calculator page with exact and approximate answers, and a Graphs page.
 *
 * Where things are:
 * - A key: keys.ts names its action under the ctrl and shift layers and what it types. An open menu or form takes it
 *   first (natural/views/), then the page that is shown: calculator.ts or graph/graphPage.ts.
 * - A menu, the catalog, the settings form: menus/. Which key opens which: menus/openMenu.ts.
 * - What is computed: `run`, by the symbolic engine (src/cas) in the context `cas`.
 * - An error: throw a `CasError` with its text, or call `raiseCalcError`. `press` shows it.
 * - Lists and programs of other tools: exchange.ts. What is saved: savedState.ts.
 */
import {
  type CasContext,
  CasError,
  type CasOptions,
  type EvalResult,
  evalReal,
  evaluateText,
  newContext,
  withFloatFormat,
} from "../../cas/index.ts";
import { type CalcErrorKind, type CalcValue, realValue } from "../../numeric/index.ts";
import type { GraphSpec, InputOptions, Machine, PressOptions, ProgramText } from "../contract.ts";
import { type EditItem, type EditItems, isToken } from "../natural/editor/items.ts";
import { MathEditor } from "../natural/editor/mathEditor.ts";
import { NaturalMachine } from "../natural/machine.ts";
import type { NamedItems } from "../natural/namedItems.ts";
import { enclosed, typeText } from "../natural/shownResult.ts";
import type { FormView } from "../natural/views/form.ts";
import type { MenuView } from "../natural/views/menu.ts";
import type { Screen, ScreenIndicators, ScreenLine } from "../screen.ts";
import { type BrowsedLine, calculatorAction, calculatorLines, type NspireEntry } from "./calculator.ts";
import { getLists, getPrograms, runProgram, setLists } from "./exchange.ts";
import { functionListLines } from "./graph/functionList.ts";
import { graphAction } from "./graph/graphPage.ts";
import { graphScreen } from "./graph/graphScreen.ts";
import { loadGraph } from "./graph/loadGraph.ts";
import { GraphState } from "./graph/state.ts";
import { inOtherUnit } from "./graph/window.ts";
import {
  actionOf,
  endsAngle,
  endsNumber,
  isName,
  isWord,
  settleSquare,
  textItems,
  typedItem,
} from "./keys.ts";
import { letterChoice, menuLines } from "./menus/menuView.ts";
import { shortNumber, typedSource } from "./numberText.ts";
import { restoreState, serializeState } from "./savedState.ts";
import { defaultSettings, displayFormat, type NspireSettings } from "./settings.ts";

const errorTexts: Readonly<Partial<Record<CalcErrorKind, string>>> = {
  SYNTAX: "Syntax error",
  DOMAIN: "Domain error",
  "DIVIDE BY 0": "Division by zero",
  OVERFLOW: "Overflow",
  "DIM MISMATCH": "Dimension error",
  "INVALID DIM": "Dimension error",
  "NONREAL ANS": "Non-real result",
  "SINGULAR MAT": "Singular matrix",
  ARGUMENT: "Argument error",
  "DATA TYPE": "Data type",
};

const indicatorOfMode = { auto: "AUTO", exact: "EXACT", approx: "APPROX" } as const;

/** Each letter has a key of its own. */
const noNames: NamedItems = { items: new Map(), names: {} };

export class NspireMachine extends NaturalMachine implements Machine {
  readonly model = "nspire";
  override rows = 8;
  set: NspireSettings = defaultSettings;
  /** The line being typed on the Calculator page. */
  readonly ed = new MathEditor();
  entries: readonly NspireEntry[] = [];
  /** The first entry shown; Clear History hides those before it. */
  shownFrom = 0;
  /** The line of the history that ▲ has selected. */
  browse: BrowsedLine | null = null;
  /** What the person has stored and defined. Never changed in place, so that a graph knows when to draw anew. */
  cas: CasContext = newContext();
  page: "calc" | "graph" = "calc";
  graph = new GraphState(defaultSettings.angle);

  /** A calculator fresh from the box. */
  reset(): void {
    this.set = defaultSettings;
    this.ed.clear();
    this.entries = [];
    this.hist = [];
    this.shownFrom = 0;
    this.browse = null;
    this.closeAll();
    this.error = null;
    this.shift = false;
    this.alpha = false;
    this.cas = newContext();
    this.page = "calc";
    this.graph = new GraphState(this.set.angle);
  }

  /** The default ranges of graphs are one turn, whatever it measures. */
  changeSettings(settings: NspireSettings): void {
    this.graph.win = inOtherUnit(this.graph.win, this.set.angle, settings.angle);
    this.set = settings;
  }

  protected mapKey(key: string): string | null {
    const layer = this.shift ? "ctrl" : this.alpha ? "shift" : null;
    this.shift = key === "ctrl" && !this.shift;
    this.alpha = key === "shift" && !this.alpha;
    return key === "ctrl" || key === "shift" ? null : actionOf(key, layer);
  }

  override press(key: string, options?: PressOptions): void {
    this.inDisplayFormat(() => super.press(key, options));
  }

  override dispatch(action: string): void {
    // The mark of typed seconds, and no shortcut: a menu would take what is typed next.
    if (this.typed === '"' && endsAngle(this.target())) return;
    const view = this.top();
    if (this.error || view?.kind !== "menu" || !letterChoice(this, view, action)) super.dispatch(action);
  }

  protected homeAction(action: string): void {
    if (this.page === "graph") graphAction(this, action);
    else calculatorAction(this, action);
  }

  override editAction(editor: MathEditor, action: string): boolean {
    switch (action) {
      case "clearline":
        editor.clear();
        return true;
      case "lineStart":
        editor.home();
        return true;
      case "lineEnd":
        editor.end();
        return true;
      case "with":
        // x^2|x=3 and √x|x=4 typed on a computer keyboard are conditions for all that stands before them.
        if (this.kb) editor.exitToRelation();
    }
    return super.editAction(editor, action);
  }

  itemFor(action: string, editor: MathEditor): EditItem | EditItems | null {
    if (action.startsWith("text:")) return textItems(action.slice("text:".length));
    if (action === "pow" || action === "sq") settleSquare(editor);
    // Many type ":=" as two signs, and the key ":" has already given both.
    if (action === "eq" && isToken(editor.before(), ":=")) return [];
    // A capital E typed behind a number is the power of ten; the small one begins a name.
    const isPower = this.typed === "E" && endsNumber(editor);
    const typed = typedItem(isPower ? "ee" : action) ?? null;
    // Behind x, the key ln would write the name xln(.
    return typed && isWord(typed) && isName(editor.before()) ? [typedItem("mul")!, typed] : typed;
  }

  /** The line that menus type into. */
  target(): MathEditor {
    return this.page === "graph" && this.graph.sub === "list" ? this.graph.ed : this.ed;
  }

  protected override changingParts(): readonly object[] {
    return [...super.changingParts(), this.target()];
  }

  /** No error of the Graphs page is about what stands there. */
  protected override typedLine(): MathEditor | undefined {
    return this.top() || this.page === "calc" ? super.typedLine() : undefined;
  }

  private casOptions(approx: boolean): CasOptions {
    const { mode, angle, complex } = this.set;
    return { mode, angle, complex, approx, undefinedCalls: true };
  }

  /** Evaluates a line. One that fails stores nothing. */
  run(source: string, approx = false): EvalResult {
    const context = copyOfContext(this.cas);
    const result = evaluateText(typedSource(source), context, this.casOptions(approx));
    this.cas = context;
    return result;
  }

  /** The number that a form field holds. */
  override evalSrc(source: string): CalcValue {
    const options: CasOptions = { mode: "approx", angle: this.set.angle, complex: "real" };
    const number = evalReal(evaluateText(typedSource(source), copyOfContext(this.cas), options).value);
    if (!Number.isFinite(number)) throw new CasError("Domain error");
    return realValue(number.toPrecision(15));
  }

  fmtShort(value: CalcValue): { readonly text: string } {
    return { text: value.k === "real" ? shortNumber(value.v.toNumber()) : "" };
  }

  /** Everything that is written during the callback has the digits that the settings ask for. */
  private inDisplayFormat<Result>(callback: () => Result): Result {
    return withFloatFormat(displayFormat(this.set.digits), callback);
  }

  protected indicators(): ScreenIndicators {
    const { mode, angle, complex } = this.set;
    const extra = [
      indicatorOfMode[mode],
      ...(complex === "rect" ? ["a+bi"] : []),
      this.page === "graph" ? "Graphs" : "Calculator",
    ];
    return { shift: this.shift, alpha: this.alpha, angle, extra };
  }

  protected homeLines(): readonly ScreenLine[] {
    return this.page === "graph" ? functionListLines(this.graph) : calculatorLines(this);
  }

  override menuLines(view: MenuView): readonly ScreenLine[] {
    return menuLines(view, this.rows);
  }

  /** As many lines as the display has, or a page would draw the few fields too large for their choices. */
  override formLines(view: FormView): readonly ScreenLine[] {
    const lines = super.formLines(view);
    return [...lines, ...Array.from({ length: this.rows - lines.length }, () => ({ text: "" }))];
  }

  protected override namedItems(): NamedItems {
    return noNames;
  }

  override screen(): Screen {
    const isPlot = this.page === "graph" && this.graph.sub === "plot" && !this.error && !this.top();
    return this.inDisplayFormat(() => (isPlot ? graphScreen(this, this.indicators()) : super.screen()));
  }

  override fail(thrown: unknown): void {
    if (thrown instanceof CasError) {
      this.error = { title: `Error: ${thrown.message}`, lines: this.errorHelp() };
    } else super.fail(thrown);
  }

  protected errorTitle(kind: CalcErrorKind): string {
    return `Error: ${errorTexts[kind] ?? kind.toLowerCase()}`;
  }

  protected errorHelp(): readonly string[] {
    return ["Press any key to continue"];
  }

  /** Types a text into the line that is open. An answer of the history arrives as it was shown, without all digits. */
  input(text: string, options?: InputOptions): void {
    const answer = this.entries.filter(({ approx, outText }) => approx && outText === text).at(-1);
    this.browse = null;
    // The engine's texts write each product and need no parentheses inside.
    typeText(this.target(), answer?.outSrc ?? text, textItems, options, enclosed);
  }

  loadGraph(spec: GraphSpec): void {
    this.guard(() => loadGraph(this, spec));
  }

  hasFunctions(): boolean {
    return this.graph.fns.some(({ items, items2 }) => items.length + items2.length > 0);
  }

  getLists(): Record<string, number[]> {
    return getLists(this.cas);
  }

  setLists(lists: Readonly<Record<string, readonly number[]>>): void {
    this.inDisplayFormat(() => setLists(this, lists));
  }

  getPrograms(): ProgramText[] {
    return getPrograms(this.cas);
  }

  /** Runs the lines of a program, such as Define f(x)=…; its name is the one that they define. */
  setProgram(_name: string, text: string): void {
    this.inDisplayFormat(() => runProgram(this, text));
  }

  serialize(): string {
    return serializeState(this);
  }

  restore(text: string): void {
    restoreState(this, text);
  }
}

const copyOfContext = ({ vars, fns }: CasContext): CasContext => ({ vars: new Map(vars), fns: new Map(fns) });
