import type { DocAnalysis, ItemAnalysis } from "../analysis/index.ts";
import {
  DEFAULT_GRAPH_VIEW,
  type GraphItem,
  type GraphSettings,
  type ViewRect,
} from "../document/graphDocument.ts";
import type { GraphPoint } from "../evaluate/index.ts";
import type { CanvasSize } from "../geometry/index.ts";
import type { GraphPoi } from "../points/index.ts";
import { type PaperColors, paperColors } from "./colors.ts";
import { type DragTarget, dragTargetsOf } from "./dragTargets.ts";
import { drawGraph, type Trace } from "./drawGraph.ts";
import { Drawings } from "./drawings.ts";
import { PoiFinder } from "./poiFinder.ts";
import { unlessCrowded } from "./pointsOfInterest.ts";
import type { ShownView } from "./shownView.ts";
import { fitView, Projection, scaleView } from "./view.ts";
import { functionsOfX, type VisibleItems, type VisibleLine, visibleItems } from "./visibleItems.ts";

export interface SurfaceInputs {
  readonly items: readonly GraphItem[];
  readonly settings: GraphSettings;
  readonly analysis: DocAnalysis;
  /** The document's view, which the shown one starts from. */
  readonly baseView: ViewRect;
  readonly selected: string | null;
  readonly isDark: boolean;
  /** For each challenge target, the line that matches it. */
  readonly matched: readonly (string | null)[];
}

/** What the page hears of. `isFinal` ends a drag. */
export interface SurfaceEvents {
  /** The view stays as it is now. */
  readonly onViewChosen: (view: ViewRect) => void;
  readonly onSelect: (id: string | null) => void;
  readonly onSlider: (name: string, value: number, isFinal: boolean) => void;
  readonly onTableCell: (id: string, col: number, row: number, value: number, isFinal: boolean) => void;
  readonly onTrace: (point: GraphPoint | null) => void;
  readonly announce: (text: string) => void;
}

const SHARPEST = 3;
/** How long everything rests before it is drawn finely. */
const REST = 280;
/** A hand that holds still this long sees the slow curves again. */
const PAUSE = 80;

/**
 * The graph on its canvas. Gestures and keys move it through the methods here; each change is drawn in the next
 * frame: first what a frame has time for (`Drawings`), and finely once everything rests.
 */
export class GraphSurface {
  readonly canvas: HTMLCanvasElement;
  readonly events: SurfaceEvents;
  readonly #shown: ShownView;
  readonly #drawings = new Drawings();
  readonly #targetDrawings = new Drawings({ marks: false });
  readonly #poiFinder = new PoiFinder();
  #inputs: SurfaceInputs;
  #visible: VisibleItems = { lines: [], tables: [] };
  #analyses: readonly ItemAnalysis[] = [];
  #dragTargets: readonly DragTarget[] = [];
  #colors: PaperColors;
  #size: CanvasSize = { W: 0, H: 0 };
  #aimedAt: readonly unknown[] = [];
  #isMoving = false;
  #isResting = true;
  #viewChangedAt = Number.NEGATIVE_INFINITY;
  #trace: Trace | null = null;
  #chosenPoi: GraphPoi | null = null;
  #frame = 0;
  #restTimer: ReturnType<typeof setTimeout> | undefined;
  readonly #stopWatching: (() => void)[] = [];

  constructor(canvas: HTMLCanvasElement, shown: ShownView, inputs: SurfaceInputs, events: SurfaceEvents) {
    this.canvas = canvas;
    this.events = events;
    this.#shown = shown;
    this.#inputs = inputs;
    this.#colors = paperColors(inputs.isDark);
    this.#readInputs();
    this.#watchSize();
    this.#watchSharpness();
    this.#stopWatching.push(
      shown.subscribe(() => {
        this.#viewChangedAt = performance.now();
        this.#draw();
      }),
    );
  }

  close(): void {
    cancelAnimationFrame(this.#frame);
    clearTimeout(this.#restTimer);
    for (const stop of this.#stopWatching.splice(0)) stop();
  }

  show(inputs: SurfaceInputs): void {
    const before = this.#inputs;
    this.#inputs = inputs;
    if (inputs.isDark !== before.isDark) this.#colors = paperColors(inputs.isDark);
    if (inputs.selected !== before.selected) this.#chosenPoi = null;
    if (inputs.items !== before.items || inputs.analysis !== before.analysis) this.#readInputs();
    // Printing needs other colours, and waits for no frame.
    if (inputs.isDark !== before.isDark) this.#paint();
    this.#draw();
  }

  // ── The view

  get view(): ViewRect {
    return this.#shown.current();
  }

  get size(): CanvasSize {
    return this.#size;
  }

  get projection(): Projection {
    return new Projection(this.view, this.#size);
  }

  /** Shows a view as long as a gesture lasts. */
  moveTo(view: ViewRect): void {
    this.#shown.show(view);
  }

  /** Shows a view and lets the document keep it. */
  choose(view: ViewRect): void {
    this.moveTo(view);
    this.events.onViewChosen(view);
  }

  zoom(
    factor: number,
    x = (this.view.x0 + this.view.x1) / 2,
    y = (this.view.y0 + this.view.y1) / 2,
  ): ViewRect {
    return scaleView(this.view, factor, x, y);
  }

  /** Shows all of a view. */
  fit(view: ViewRect): void {
    this.moveTo(fitView(view, this.#size));
  }

  goHome(): void {
    this.choose(fitView(DEFAULT_GRAPH_VIEW, this.#size));
  }

  /** True from the first to the last movement of a pan, pinch or wheel zoom. */
  set isMoving(isMoving: boolean) {
    this.#isMoving = isMoving;
    this.#draw();
  }

  // ── What lies on the paper

  get selected(): string | null {
    return this.#inputs.selected;
  }

  get dragTargets(): readonly DragTarget[] {
    return this.#dragTargets;
  }

  /** In drawing order, as they look at this moment. */
  get drawings() {
    return this.#visible.lines.flatMap(({ item }) => this.#drawings.of(item.id) ?? []);
  }

  lineOf(id: string | null): VisibleLine | undefined {
    return this.#visible.lines.find(({ item }) => item.id === id);
  }

  poisOf(id: string): readonly GraphPoi[] {
    return this.#isMoving ? this.#poiFinder.known(id) : this.#poiFinder.find(id, this.view);
  }

  /** Those that can be seen and pointed at. */
  drawnPoisOf(id: string): readonly GraphPoi[] {
    return unlessCrowded(this.poisOf(id), this.#size);
  }

  // ── What is pointed at

  get trace(): Trace | null {
    return this.#trace;
  }

  traceAt(trace: Trace | null): void {
    if (trace === this.#trace) return;
    this.#trace = trace;
    if (trace) this.#chosenPoi = null;
    this.events.onTrace(trace && { x: trace.x, y: trace.y });
    this.#draw();
  }

  choosePoi(poi: GraphPoi): void {
    this.traceAt(null);
    this.#chosenPoi = poi;
    this.#draw();
  }

  // ── Drawing

  #readInputs(): void {
    const { items, analysis } = this.#inputs;
    this.#visible = visibleItems(items, analysis.byId);
    this.#analyses = this.#visible.lines.map(({ analysis: line }) => line);
    this.#dragTargets = dragTargetsOf(this.#visible);
    this.#poiFinder.aim(this.#analyses);
    this.#chosenPoi = null;
    if (this.#trace) this.traceAt(this.#traceAgain(this.#trace));
  }

  /** The curve may have moved away under the traced point, or be gone. */
  #traceAgain(trace: Trace): Trace | null {
    const line = this.lineOf(trace.id);
    if (!line) return null;
    const f = functionsOfX(line.analysis)[trace.fi];
    const y = f ? f(trace.x) : trace.y;
    return Object.is(y, trace.y) ? trace : { id: trace.id, fi: trace.fi, x: trace.x, y };
  }

  /** Draws in the next frame. */
  #draw(): void {
    clearTimeout(this.#restTimer);
    this.#frame ||= requestAnimationFrame(() => {
      this.#frame = 0;
      this.#drawFrame();
    });
  }

  #drawFrame(): void {
    if (this.#size.W === 0 || this.#size.H === 0) return;
    const aim = [this.#analyses, this.#inputs.analysis.targets, this.view, this.#size];
    if (aim.some((part, index) => part !== this.#aimedAt[index])) {
      // The first picture needn't wait for a rest.
      this.#isResting = this.#aimedAt.length === 0;
      this.#aimedAt = aim;
      this.#drawings.aim(this.#analyses, this.view, this.#size);
      this.#targetDrawings.aim(this.#inputs.analysis.targets, this.view, this.#size);
    }
    const isHandStill = !this.#isMoving || performance.now() - this.#viewChangedAt > PAUSE;
    const isComplete = [this.#drawings, this.#targetDrawings].every((all) => all.renewInMotion(isHandStill));
    this.#paint();
    if (isComplete) this.#restTimer = setTimeout(() => this.#refine(), this.#isResting ? 0 : REST);
    else this.#draw();
  }

  /** One item at a time, so that a hand that moves again waits for none of the others. */
  #refine(): void {
    this.#isResting = true;
    const isRefined = this.#drawings.refineNext() || this.#targetDrawings.refineNext();
    this.#paint();
    if (isRefined) this.#restTimer = setTimeout(() => this.#refine(), 0);
  }

  #shownPois(): readonly GraphPoi[] {
    const { selected } = this.#inputs;
    if (selected === null || !this.lineOf(selected)) return [];
    const hasTime = this.#isResting || this.#poiFinder.isQuick(selected);
    return unlessCrowded(hasTime ? this.poisOf(selected) : this.#poiFinder.known(selected), this.#size);
  }

  #paint(): void {
    const context = this.canvas.getContext("2d", { alpha: false });
    if (!context) return;
    const { W, H } = this.#size;
    const sharpness = Math.min(SHARPEST, window.devicePixelRatio || 1);
    const [width, height] = [Math.round(W * sharpness), Math.round(H * sharpness)];
    // Setting a size also clears the canvas, and costs a new picture.
    if (this.canvas.width !== width) this.canvas.width = width;
    if (this.canvas.height !== height) this.canvas.height = height;
    context.setTransform(sharpness, 0, 0, sharpness, 0, 0);
    context.direction = "ltr";
    const { settings, analysis, selected, matched, isDark } = this.#inputs;
    drawGraph(
      { context, projection: this.projection, colors: this.#colors, isDark },
      {
        settings,
        selected,
        matched,
        visible: this.#visible,
        drawings: this.#drawings,
        targets: analysis.targets,
        targetDrawings: this.#targetDrawings,
        pois: this.#shownPois(),
        chosenPoi: this.#chosenPoi,
        trace: this.#trace,
      },
    );
  }

  // ── The window around it

  #watchSize(): void {
    const observer = new ResizeObserver(([entry]) => {
      const { width: W = 0, height: H = 0 } = entry?.contentRect ?? {};
      if (W === this.#size.W && H === this.#size.H) return;
      this.#size = { W, H };
      if (W > 0 && H > 0) this.fit(this.#inputs.baseView);
      // The new size has emptied the canvas: without a picture before the next frame it would flash.
      this.#drawFrame();
    });
    observer.observe(this.canvas);
    this.#stopWatching.push(() => observer.disconnect());
  }

  /** Another screen, or the browser's own zoom, needs another number of pixels. */
  #watchSharpness(): void {
    let query: MediaQueryList;
    const watch = () => {
      query = matchMedia(`(resolution: ${window.devicePixelRatio}dppx)`);
      query.addEventListener("change", onChange, { once: true });
    };
    const onChange = () => {
      this.#draw();
      watch();
    };
    watch();
    this.#stopWatching.push(() => query.removeEventListener("change", onChange));
  }
}
