/**
 * The colour graphing model: a main menu of applications and six soft keys below every screen.
 *
 * Where things are:
 * - A key: keys.ts names its action and what it types. `dispatch` hands the action to the soft keys (softKeys.ts),
 *   to the view on top, or to the home screens: mainMenu.ts and run/home.ts.
 * - A screen of an application: run/, graph/, table/, statistics/, equation/. Each is a view (views/cgView.ts); most
 *   are lists of settings (views/parameterList.ts), grids of numbers (views/cellGrid.ts) or pages (views/page.ts).
 * - SET UP: setUp.ts; what its settings mean: settings.ts.
 * - What can be typed by name: run/softKeyItems.ts, from the soft keys. A handed-in text: typedText.ts. Functions that
 *   only this model's expressions know: functions.ts.
 * - An error: throw it with `raiseCalcError`; errors.ts has its title.
 * - What is saved: savedState.ts.
 */
import {
  type CalcErrorKind,
  type CalcValue,
  createEnv,
  DecNum,
  type ExactForm,
  type ExactOptions,
  formatExact,
  realValue,
  round14,
} from "../../numeric/index.ts";
import type { GraphSpec, InputOptions, Machine, PressOptions } from "../contract.ts";
import type { EditItem, EditItems } from "../natural/editor/items.ts";
import { MathEditor } from "../natural/editor/mathEditor.ts";
import { type ErrorScreen, NaturalMachine } from "../natural/machine.ts";
import type { NamedItems } from "../natural/namedItems.ts";
import { typeText } from "../natural/shownResult.ts";
import type { NaturalView } from "../natural/views/view.ts";
import type { Screen, ScreenIndicators, ScreenLine } from "../screen.ts";
import { EquationView } from "./equation/equationView.ts";
import { errorTitles } from "./errors.ts";
import { modelFunctions } from "./functions.ts";
import { FunctionList } from "./graph/functionList.ts";
import { loadGraph } from "./graph/loadGraph.ts";
import { GraphState } from "./graph/state.ts";
import { readKey, typedItem, variableKeys } from "./keys.ts";
import { type ApplicationId, mainMenuAction, mainMenuLines } from "./mainMenu.ts";
import { openedCommand } from "./run/commands.ts";
import { type RunEntry, runAction, runLines } from "./run/home.ts";
import { fieldNames, rootBar, runNames } from "./run/softKeyItems.ts";
import { restoreState, savedText } from "./savedState.ts";
import { type CgSettings, defaultSettings, exactOptions } from "./settings.ts";
import { openSetUp } from "./setUp.ts";
import { type BarHolder, pressSoftKey, softKeyLine } from "./softKeys.ts";
import { ListEditor } from "./statistics/listEditor.ts";
import { getLists, setLists } from "./statistics/lists.ts";
import { StatState } from "./statistics/state.ts";
import { textToItems } from "./typedText.ts";
import { CgView } from "./views/cgView.ts";

/** How the evaluator computes on this model. */
const environmentFlags = { tanPoleError: true, combRangeError: true } as const;

/** The screen under all others of an application; Run-Matrix and the main menu are home screens. */
const rootViews: Readonly<Partial<Record<ApplicationId, (machine: CasioCgMachine) => CgView>>> = {
  stat: (machine) => new ListEditor(machine),
  graph: (machine) => new FunctionList(machine, "graph"),
  table: (machine) => new FunctionList(machine, "table"),
  eqn: (machine) => new EquationView(machine),
};

export class CasioCgMachine extends NaturalMachine implements Machine {
  readonly model = "casiocg";
  override rows = 6;
  readonly functions = modelFunctions(() => this.set);
  set: CgSettings = defaultSettings;
  app: ApplicationId = "main";
  mainSel = 0;
  alock = false;
  /** The line being typed in Run-Matrix. */
  readonly ed = new MathEditor();
  log: readonly RunEntry[] = [];
  /** The last evaluated lines, for ▲ and ▼. */
  replay: readonly EditItems[] = [];
  replayIdx: number | null = null;
  unfinished: EditItems = [];
  /** The soft keys of Run-Matrix. */
  readonly runHolder: BarHolder = {};
  g = new GraphState();
  st = new StatState();
  /** The equation of the solver. */
  solver: EditItems = [];
  /** What the X,θ,T key types. */
  xtVar = "X";

  constructor() {
    super();
    this.reset();
  }

  reset(): void {
    this.env = createEnv({ functions: this.functions });
    this.set = defaultSettings;
    this.app = "main";
    this.mainSel = 0;
    this.ed.clear();
    this.log = [];
    this.replay = [];
    this.replayIdx = null;
    this.hist = [];
    this.views = [];
    this.error = null;
    this.clearLayers();
    this.g = new GraphState();
    this.st = new StatState();
    this.solver = [];
    this.runHolder.bar = rootBar(this);
    this.apply();
  }

  clearLayers(): void {
    this.shift = false;
    this.alpha = false;
    this.alock = false;
  }

  /** Hands settings and graph functions to the evaluator. Call it after every change of either. */
  apply(): void {
    Object.assign(this.env, environmentFlags, {
      angle: this.set.angle,
      complex: this.set.cplx === "Real" ? "real" : "a+bi",
      parse: { ...this.env.parse, implicitHigher: true, textbook: true },
      yfuncs: this.g.namedFunctions(),
    });
  }

  /** Changes settings; an open graph is drawn anew. */
  change(settings: Partial<CgSettings>): void {
    this.set = { ...this.set, ...settings };
    this.apply();
    this.g.ver++;
  }

  protected mapKey(key: string): string | null {
    const { action, layers } = readKey(key, this, this.typed);
    Object.assign(this, layers);
    return action ?? null;
  }

  override press(key: string, options?: PressOptions): void {
    super.press(key, options);
    this.afterKey();
  }

  /** The last step of everything that happens to the machine. */
  afterKey(): void {
    const view = this.topView();
    try {
      view?.after();
    } catch (thrown) {
      if (view) this.removeView(view);
      this.fail(thrown);
    }
    this.ensureRoot();
  }

  override dispatch(action: string): void {
    if (action === "menu") {
      // From wherever the calculator stands: example playback begins with this key on a calculator in use.
      this.error = null;
      // With A-LOCK on, the digits of the main menu would be letters.
      this.clearLayers();
      this.openMain();
    } else if (this.error) {
      super.dispatch(action);
    } else if (action === "setup") {
      openSetUp(this);
    } else if (action === "quit") {
      this.openApp(this.app, true);
    } else if (/^f[1-6]$/.test(action)) {
      this.topView()?.beforeF();
      const holder = this.barHolder();
      if (holder?.bar) pressSoftKey(holder, Number(action[1]) - 1);
      else this.topView()?.key(action);
    } else if (action !== "off" && action !== "ins") {
      const holder = this.barHolder();
      if (action === "back" && holder?.bar?.parent) holder.bar = holder.bar.parent;
      else super.dispatch(action);
    }
  }

  /** Whose soft keys stand at the bottom of the display. */
  private barHolder(): BarHolder | undefined {
    return this.topView() ?? (this.app === "run" ? this.runHolder : undefined);
  }

  /** The view on top. All views of this model are of its own kind. */
  topView(): CgView | undefined {
    const top = this.top();
    return top instanceof CgView ? top : undefined;
  }

  removeView(view: NaturalView): void {
    this.views = this.views.filter((other) => other !== view);
  }

  openMain(): void {
    this.closeAll();
    this.app = "main";
  }

  /** Opens an application at its first screen. */
  openApp(app: ApplicationId, keepsInput = false): void {
    this.closeAll();
    this.app = app;
    this.xtVar = "X";
    if (app === "run") {
      this.runHolder.bar = rootBar(this);
      if (!keepsInput) this.ed.clear();
    }
    this.ensureRoot();
  }

  /** EXIT never leaves an application: its first screen comes back. */
  ensureRoot(): void {
    if (this.views.length === 0) {
      const root = rootViews[this.app]?.(this);
      if (root) this.push(root);
    }
  }

  protected homeAction(action: string): void {
    if (this.app === "run") runAction(this, action);
    else mainMenuAction(this, action);
  }

  itemFor(action: string, editor: MathEditor): EditItem | EditItems | null {
    const command = this.kb && action === "lparen" ? openedCommand(editor.before()) : undefined;
    if (command) {
      // Frac(3.7)² is the square of Frac(3.7), while the command would take 3.7².
      editor.replaceBefore(command);
      return [];
    }
    return this.named(action) ?? typedItem(action, this.set.io === "Math", this.xtVar);
  }

  protected override readonly capitals = variableKeys;

  protected override namedItems(): NamedItems | undefined {
    if (this.top()) return fieldNames;
    return this.app === "run" ? runNames : undefined;
  }

  protected override changingParts(): readonly object[] {
    return [...super.changingParts(), this.runHolder, this.topView()?.changingPart ?? []];
  }

  protected homeLines(): readonly ScreenLine[] {
    return this.app === "run" ? runLines(this) : mainMenuLines(this);
  }

  indicators(): ScreenIndicators {
    const { io, disp, digits, frac, cplx, angle } = this.set;
    const display = disp === "Fix" || disp === "Sci" ? `${disp}${digits}` : disp;
    const extra = [io, display, frac, cplx, ...(this.alock ? ["A-LOCK"] : [])];
    return { shift: this.shift, alpha: this.alpha || this.alock, angle, extra };
  }

  protected errorTitle(kind: CalcErrorKind): string {
    return errorTitles.get(kind) ?? "Math ERROR";
  }

  protected errorHelp(): readonly string[] {
    return ["Press:[EXIT]"];
  }

  protected override onErrorDismiss(action: string): void {
    if (action === "clear" && this.app === "run" && this.views.length === 0) this.ed.clear();
  }

  protected override errorLines({ title, lines }: ErrorScreen): readonly ScreenLine[] {
    return ["", title, "", ...lines].map((text) => ({ text, align: "center" }));
  }

  override screen(): Screen {
    const ind = this.indicators();
    if (this.error) return super.screen();
    const holder = this.barHolder();
    const screen = this.drawnScreen(ind);
    if (!holder?.bar || this.topView()?.hideBar) return screen;
    const keys = softKeyLine(holder.bar);
    if (screen.kind !== "text") {
      return screen.kind === "rpn" ? screen : { ...screen, bottom: [...(screen.bottom ?? []), keys] };
    }
    const lines = Array.from({ length: this.rows }, (_, row) => screen.lines[row] ?? { text: "" });
    return { ...screen, lines: [...lines, keys] };
  }

  private drawnScreen(ind: ScreenIndicators): Screen {
    try {
      return super.screen();
    } catch {
      return { kind: "text", ind, lines: [{ text: "Math ERROR", align: "center" }] };
    }
  }

  /** Every choice between exact and decimal asks this member, since exam practice may replace it. */
  dispOpts(exact: boolean, mixed?: boolean): ExactOptions {
    return exactOptions(this.set, exact, mixed);
  }

  fmtShort(value: CalcValue): ExactForm {
    return formatExact(value, this.dispOpts(false))[0] ?? { text: "", math: "" };
  }

  /** A number in decimal form. */
  numD(x: DecNum): string {
    return this.fmtShort(realValue(x)).text;
  }

  /** A double in decimal form. */
  num(x: number): string {
    return Number.isFinite(x) ? this.numD(new DecNum(x.toPrecision(14))) : "ERROR";
  }

  /** A number as a fraction or root where it is one. */
  exact(x: DecNum): ExactForm {
    return formatExact(realValue(round14(x)), this.dispOpts(true))[0]!;
  }

  /** Types a text into Run-Matrix, which then is on show. */
  input(text: string, options?: InputOptions): void {
    this.error = null;
    if (this.app !== "run" || this.views.length > 0) this.openApp("run");
    const read = (typed: string) => textToItems(typed, this.functions);
    typeText(this.ed, text, read, options, this.closeResult);
  }

  loadGraph(spec: GraphSpec): void {
    this.error = null;
    this.guard(() => loadGraph(this, spec));
    this.afterKey();
  }

  hasFunctions(): boolean {
    return this.g.fns.some(({ items, items2 }) => items.length + items2.length > 0);
  }

  getLists(): Record<string, number[]> {
    return getLists(this);
  }

  setLists(lists: Readonly<Record<string, readonly number[]>>): void {
    setLists(this, lists);
  }

  serialize(): string {
    return savedText(this);
  }

  restore(text: string): void {
    restoreState(this, text);
  }
}
