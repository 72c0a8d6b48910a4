/*
 * Draws functions, ready-made curves and points in the view window, and sends keys to whatever the
 * graph is being used for. The source is asked and the curves are sampled in refresh, which runs
 * at construction and again when the graph version has changed; screen only puts the kept results
 * together. Shortcuts come first, then the active mode, and without a mode the arrows scroll. The
 * modes work through this class: they select functions, store points and leave through leaveMode,
 * while the tracer is shared between them.
 */
import { type DecNum, realValue } from "../../../numeric/index.ts";
import type { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { GraphCursor, GraphCurve, GraphPoint, GraphScreenData } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyBar, type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { CgView } from "../views/cgView.ts";
import type { GraphMode } from "./modes/graphMode.ts";
import { TraceMode } from "./modes/trace.ts";
import { type PlotFunction, plotFunctions, sampleCurve, withinTime } from "./plot.ts";
import { sketchItems } from "./sketch.ts";
import { solveItems } from "./solve.ts";
import { Tracer } from "./tracer.ts";
import type { TypedValue } from "./typedValue.ts";
import { openViewWindow } from "./viewWindow.ts";
import { checkWindow, round12 } from "./window.ts";
import { zoomItems } from "./zoom.ts";

/** What a graph screen draws. Everything is asked for anew when the window changes. */
export interface GraphSource {
  /**
   * Their order is the order in which cycle goes through them.
   */
  readonly functions?: () => readonly PlotFunction[];
  /** Drawn first. */
  readonly curves?: () => readonly GraphCurve[];
  readonly points?: () => readonly GraphPoint[];
  /**
   * Without it the graph has no first soft keys, and its root bar stays undefined.
   */
  readonly hasKeys?: boolean;
}

/** A drawn graph. Without a mode the arrows scroll it; the modes (modes/) trace, point, and solve. */
export class GraphScreen extends CgView {
  readonly machine: CasioCgMachine;
  readonly tracer = new Tracer(this);
  private readonly source: GraphSource;
  private readonly rootBar: SoftKeyBar | undefined;
  /**
   * Undefined while the plain graph is shown.
   */
  private mode: GraphMode | undefined;
  private fns: readonly PlotFunction[] = [];
  private curves: readonly GraphCurve[] = [];
  private points: readonly GraphPoint[] = [];
  /** The index of the selected function. */
  private fi = 0;
  /**
   * The graph version that the kept curves belong to.
   */
  private ver = -1;

  /** Draws at once; a window or function that can't be drawn fails here. */
  constructor(machine: CasioCgMachine, source: GraphSource) {
    super();
    this.machine = machine;
    this.source = source;
    if (source.hasKeys) this.rootBar = softKeyBar(this.rootItems());
    this.bar = this.rootBar;
    // Comes last and may raise an error, in which case there is no screen to push.
    this.refresh();
  }

  private rootItems(): SoftKeyItem[] {
    return [
      { label: "TRACE", run: () => this.trace() },
      { label: "ZOOM", sub: () => zoomItems(this) },
      { label: "V-WIN", run: () => openViewWindow(this.machine) },
      { label: "SKETCH", sub: () => sketchItems(this) },
      { label: "G-SOLV", sub: () => solveItems(this) },
      { label: "G⇔T", run: () => this.machine.removeView(this) },
    ];
  }

  /**
   * Checks the window before any sampling, then computes everything under one time limit. The
   * version is noted at the end, so after a failure the screen still counts as outdated.
   */
  refresh(): void {
    const { machine, source } = this;
    checkWindow(machine.g.win);
    withinTime(() => {
      this.fns = source.functions?.() ?? [];
      this.curves = [
        ...(source.curves?.() ?? []),
        ...this.fns.map((plotted) => sampleCurve(machine, plotted)),
      ];
      this.points = source.points?.() ?? [];
    });
    // The new list may be shorter than the one the index was chosen from.
    if (this.fi >= this.fns.length) this.fi = 0;
    this.ver = machine.g.ver;
  }

  override after(): void {
    // Keys that leave the version alone cost no new sampling.
    if (this.ver !== this.machine.g.ver) this.refresh();
  }

  override get hideBar(): boolean {
    // The bar gives way to a mode, whose overlay can have lines at the bottom.
    return this.mode !== undefined;
  }

  override beforeF(): void {
    // The mode ends before the F key acts, which brings the first soft keys back.
    if (this.mode) this.leaveMode();
  }

  get selected(): PlotFunction | undefined {
    return this.fns[this.fi];
  }

  /** The y functions, which can be solved and have tangents. */
  get yFunctions(): readonly PlotFunction[] {
    return this.fns.filter(({ type }) => type === "Y");
  }

  select(plotted: PlotFunction): void {
    // A function that isn't in the list gives -1, which becomes the first one.
    this.fi = Math.max(0, this.fns.indexOf(plotted));
  }

  /** Selects the next or previous function, counting from the first when the selected one isn't among them. */
  cycle(step: number, onlyY = false): void {
    const candidates = onlyY ? this.yFunctions : this.fns;
    const { length } = candidates;
    if (length === 0) return;
    const place = Math.max(0, this.selected ? candidates.indexOf(this.selected) : 0);
    // Adding the length keeps the remainder from going negative: from the first of 3, step -1
    // gives (0 - 1 + 3) % 3 = 2, the last.
    this.select(candidates[(place + step + length) % length]!);
  }

  /**
   * Replaces a mode that is already active; the soft key bar is hidden by hideBar, not changed
   * here.
   */
  enterMode(mode: GraphMode): void {
    this.mode = mode;
  }

  /** Back to the plain graph and its first soft keys. */
  leaveMode(): void {
    this.mode = undefined;
    this.bar = this.rootBar;
  }

  private trace(): void {
    // Runs even when there is nothing to trace, so an earlier mode ends either way.
    this.leaveMode();
    if (this.fns.length > 0) this.enterMode(new TraceMode(this));
  }

  /** SHIFT with an F key works in every mode. */
  private readonly shortcuts: Readonly<Record<string, () => void>> = {
    trace: () => this.trace(),
    zoom: () => this.showKeys(zoomItems(this)),
    sketch: () => this.showKeys(sketchItems(this)),
    gsolve: () => this.showKeys(solveItems(this)),
    vwin: () => {
      this.leaveMode();
      openViewWindow(this.machine);
    },
    gt: () => this.machine.removeView(this),
  };

  private showKeys(items: readonly SoftKeyItem[]): void {
    // Leaving the mode resets the bar, so it must come before the new bar is set; otherwise the
    // menu would be lost, or hidden by the mode.
    this.leaveMode();
    this.bar = softKeyBar(items, this.rootBar);
  }

  override get changingPart(): TypedValue | undefined {
    return this.mode?.typed;
  }

  typedLine(): MathEditor | undefined {
    return this.mode?.typed?.ed;
  }

  key(action: string): void {
    // Looks at own entries only, so an action named like an inherited property, such as toString,
    // finds no shortcut.
    const shortcut = Object.hasOwn(this.shortcuts, action) ? this.shortcuts[action] : undefined;
    // EXIT in a mode is left to the mode. On the plain graph it first closes an open menu and
    // closes the graph once the first keys are showing.
    if (shortcut) shortcut();
    else if (this.mode) this.mode.key(action);
    else if (action !== "back") this.scroll(action);
    // A statistical graph has no first soft keys for EXIT to go back to.
    else if (this.bar !== this.rootBar) this.leaveMode();
    else this.machine.removeView(this);
  }

  /**
   * Moves the window by a sixth of its size: from -6 to 6, right gives -4 to 8. Both bounds shift
   * by the same amount, so the scale stays, and keys other than the arrows do nothing.
   */
  private scroll(action: string): void {
    const { g } = this.machine;
    const { xmin, xmax, ymin, ymax } = g.win;
    const width = (xmax - xmin) / 6;
    const height = (ymax - ymin) / 6;
    const moved = (x: number, y: number) =>
      g.moveWindow({
        xmin: round12(xmin + x),
        xmax: round12(xmax + x),
        ymin: round12(ymin + y),
        ymax: round12(ymax + y),
      });
    if (action === "left") moved(-width, 0);
    else if (action === "right") moved(width, 0);
    else if (action === "up") moved(0, height);
    else if (action === "down") moved(0, -height);
  }

  /**
   * A missing coordinate leaves its variable alone. The coordinates are objects, so a zero is
   * stored like any other number.
   */
  storePoint(x: DecNum | undefined, y: DecNum | undefined): void {
    const { vars } = this.machine.env;
    if (x) vars.X = realValue(x);
    if (y) vars.Y = realValue(y);
  }

  /** The cursor on the selected function, where it has a value. */
  cursorAt(x: DecNum | undefined, y: DecNum | undefined): GraphCursor | undefined {
    // Without a y there is no place on the curve to mark.
    if (!x || !y || !this.selected) return undefined;
    return { x: x.toNumber(), y: y.toNumber(), label: this.selected.id };
  }

  screen(): GraphScreenData {
    const { machine, curves, points, mode } = this;
    const { win, sketches } = machine.g;
    const { xmin, xmax, ymin, ymax, xscl, yscl } = win;
    // Sketches follow the curves, and the overlay of the mode is spread last to add its cursor,
    // shading and lines.
    return {
      kind: "graph",
      ind: machine.indicators(),
      window: { xmin, xmax, ymin, ymax, xscl, yscl },
      curves: [...curves, ...sketches],
      axes: machine.set.axes,
      grid: machine.set.grid !== "Off",
      ...(points.length > 0 && { points }),
      ...mode?.overlay(),
    };
  }
}

/** Draws the selected functions of the function list. */
export function drawGraph(machine: CasioCgMachine, onlyY = false): void {
  // The functions are passed as a call, so that refresh reads the function list again after a
  // change.
  machine.push(new GraphScreen(machine, { functions: () => plotFunctions(machine, onlyY), hasKeys: true }));
}
