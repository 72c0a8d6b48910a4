/*
 * Shows the graph and handles the keys pressed on it: moving freely, tracing, CALC operations and
 * zooming. The mode decides what an arrow or ENTER does, while an open entry line takes the keys
 * before the mode does. refresh starts a new picture and tick continues it slice by slice; the
 * cursors, prompts and results lie over that picture. screen puts the picture, the machine's
 * drawing layer and the mode's overlay together anew at each call.
 */
import type { Screen, ShadeSpec } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import {
  type CalcOperation,
  opensMenu,
  type ScreenArguments,
  type StaticGraph,
  type Ti84Screen,
} from "../extension.ts";
import type { KeyAction } from "../keys.ts";
import type { Ti84Machine } from "../machine.ts";
import { editLine, fitCells, TokenLine } from "../tokenLine.ts";
import type { Token } from "../tokens.ts";
import { type CalcState, calcPrompts, computeCalc, positionLines, startedCalc } from "./calcOperation.ts";
import { drawnTextLines } from "./drawnText.ts";
import { FreeCursor } from "./freeCursor.ts";
import { freeOverlay, type GraphOverlay, textLines, traceOverlay } from "./overlay.ts";
import { emptyPicture, type GraphPicture, PictureDrawing } from "./picture.ts";
import { type Direction, TraceCursor } from "./traceCursor.ts";
import { setWindow } from "./window.ts";
import { scaledWindow } from "./zoom.ts";

/**
 * "plain" shows no cursor; "free" and "zoom" move by pixels; "trace" and "calc" walk on curves;
 * "static" shows a finished graph that was handed in.
 */
type GraphScreenMode = "plain" | "free" | "trace" | "calc" | "zoom" | "static";

interface ZoomState {
  readonly op: "box" | "in" | "out";
  /** The first corner of a box, once it is set. */
  readonly corner?: readonly [x: number, y: number];
}

/**
 * The page replays the drawing of a new graph. One that it has shown whole while the machine was busy stands
 * already; it doesn't show every tick, though.
 */
const TICKS_OF_SHOWING = 6;

/** While a graph is traced, these begin to type a value for the cursor. Nothing could be subtracted from there. */
const VALUE_START = /^(?:[0-9.⁻−A-Zθπe]|[A-Z]\w+|.*\()$/u;

/** The graphs of the functions and plots that are on, with the cursors that walk on them. */
export class GraphScreen implements Ti84Screen {
  readonly id = "graph";
  private readonly machine: Ti84Machine;
  private mode: GraphScreenMode = "plain";
  private picture: GraphPicture = emptyPicture;
  /**
   * Stays undefined on a static graph until a key asks for the machine's own functions.
   */
  private drawing: PictureDrawing | undefined;
  /** Ticks for which a picture drawn in slices goes on being reported as busy. */
  private ticksOfShowing = 0;
  private readonly free = new FreeCursor();
  private readonly cursor: TraceCursor;
  /** A value being typed for the cursor. */
  private entry: TokenLine | undefined;
  private calc: CalcState | undefined;
  private zoom: ZoomState | undefined;
  private shade: readonly ShadeSpec[] = [];
  private bottomStatic: readonly string[] = [];

  constructor(machine: Ti84Machine, ...[variant, argument]: ScreenArguments["graph"]) {
    this.machine = machine;
    // The cursor gets functions instead of the picture itself, because the picture is replaced
    // with each slice that is drawn.
    this.cursor = new TraceCursor(
      machine,
      () => this.picture,
      () => this.refresh(),
    );
    // Returns before the first refresh, which would replace the given curves with the machine's
    // own functions.
    if (variant === "static") {
      this.showStatic(argument);
      return;
    }
    // Has to come before the variants: tracing and CALC look for their functions in the picture.
    this.refresh();
    if (variant === "trace") this.startTrace();
    if (variant === "calc") this.startCalc(argument);
    if (variant === "zoom") {
      this.mode = "zoom";
      this.zoom = { op: argument };
    }
  }

  private showStatic({ window, curves, shade = [], bottom }: StaticGraph): void {
    this.mode = "static";
    this.picture = { ...emptyPicture, curves };
    this.shade = shade;
    this.bottomStatic = bottom;
    if (!window) return;
    // Only the bounds that were given replace those of the machine's window. The change outlasts
    // this screen.
    this.machine.win = { ...this.machine.win, ...window };
    this.machine.gver++;
  }

  /**
   * Draws the first slice at once, so a quick graph is complete without a tick. The cursor is
   * adjusted last, when the new picture is in place.
   */
  private refresh(): void {
    this.drawing = new PictureDrawing(this.machine);
    this.ticksOfShowing = 0;
    this.draw(this.drawing);
    this.cursor.keepOnPicture();
  }

  private draw(drawing: PictureDrawing): void {
    drawing.draw();
    this.picture = drawing.picture;
  }

  private isDrawing(): boolean {
    return this.mode !== "static" && (this.drawing?.isDone === false || this.ticksOfShowing > 0);
  }

  /**
   * Each slice sets the counter back to 6, so after the last one the graph is reported as busy for
   * six more ticks. A graph finished within refresh never sets it.
   */
  tick(): void {
    if (this.drawing && !this.drawing.isDone) {
      this.draw(this.drawing);
      this.ticksOfShowing = TICKS_OF_SHOWING;
    } else if (this.ticksOfShowing > 0) {
      this.ticksOfShowing--;
    }
  }

  /** ON stops a slow drawing; what is drawn stays. */
  rawKey(keyId: string): boolean {
    // Takes ON only while drawing; otherwise the key is left for others to handle.
    if (keyId !== "on" || !this.isDrawing()) return false;
    this.drawing?.stop();
    return true;
  }

  private showPlain(): void {
    this.mode = "plain";
    this.dropResults();
  }

  /**
   * Leaves the mode alone: callers set it themselves, and must, since "calc" and "zoom" depend on
   * what is cleared here.
   */
  private dropResults(): void {
    this.entry = undefined;
    this.calc = undefined;
    this.zoom = undefined;
    this.shade = [];
    this.bottomStatic = [];
  }

  private startTrace(): void {
    this.dropResults();
    this.mode = "trace";
    this.cursor.start();
  }

  private startCalc(op: CalcOperation): void {
    // Without a function there is nothing to search, so the screen stays as it is; "value" opens
    // all the same.
    if (this.picture.fns.length === 0 && op !== "value") return;
    this.mode = "calc";
    this.calc = startedCalc(op);
    this.cursor.center();
    // "value" waits for a typed number; the other operations can also be answered by moving the
    // cursor.
    if (op === "value") this.entry = new TokenLine();
  }

  target(): TokenLine | undefined {
    return this.entry;
  }

  key(action: KeyAction): boolean {
    if (this.entry) return this.editEntry(this.entry, action);
    if (action.t === "tok") {
      this.openEntry(action.v);
      return true;
    }
    switch (action.v) {
      case "graph":
        this.refresh();
        this.showPlain();
        return true;
      case "trace":
        if (this.mode === "trace") return true;
        // A static picture has curves but no functions to trace, so the machine's own graph is
        // drawn first.
        if (this.mode === "static") this.refresh();
        this.startTrace();
        return true;
      case "clear":
        if (this.mode === "plain" || this.mode === "static") this.machine.goHome();
        else this.showPlain();
        return true;
      case "left":
      case "right":
      case "up":
      case "down":
        this.pressArrow(action.v);
        return true;
      case "enter":
        this.pressEnter();
        return true;
      default:
        return false;
    }
  }

  private openEntry(token: Token): void {
    const { calc } = this;
    // Typing needs a traced function or a running operation; on a plot's points, or for a token
    // that can't begin a value, the key is taken without effect.
    if (this.cursor.plot || (this.mode !== "trace" && !calc) || !VALUE_START.test(token)) return;
    if (calc?.done && calc.op !== "value") return;
    // A digit typed after a finished "value" starts the next one. Other finished operations ignore
    // typing.
    if (calc?.done) this.calc = startedCalc(calc.op);
    this.entry = new TokenLine([token]);
  }

  private editEntry(entry: TokenLine, action: KeyAction): boolean {
    if (action.t === "tok") {
      entry.insert(action.v);
      return true;
    }
    switch (action.v) {
      case "xt":
        entry.insert(this.machine.xtToken());
        return true;
      case "clear":
        // CLEAR ends "value" as a whole; in other operations it drops just the typed text and the
        // prompt remains.
        if (this.calc?.op === "value") this.showPlain();
        this.entry = undefined;
        return true;
      case "enter":
        if (!entry.empty()) this.enterValue(entry);
        return true;
      // These keys are swallowed, so neither can replace the picture while a value is being typed.
      case "trace":
      case "graph":
        return true;
      default:
        if (editLine(entry, action.v)) return true;
        // A menu opens above the entry and pastes into it; everything else leaves it.
        if (!opensMenu(action.v)) this.entry = undefined;
        return false;
    }
  }

  private enterValue(entry: TokenLine): void {
    const { machine } = this;
    // Evaluated before the entry closes, so an expression that fails leaves it open. A value
    // outside the window closes it first and then gives INVALID.
    const value = machine.evalDec(entry.toks);
    this.entry = undefined;
    const { xmin, xmax } = machine.win;
    if (machine.mode.graph === "func" && (value.lt(xmin) || value.gt(xmax))) throw new Ti84Error("INVALID");
    this.cursor.moveTo(value);
    // The cursor must have moved by now, as confirm reads the answer from its position.
    if (this.calc) this.confirm(this.calc, true);
  }

  private pressArrow(arrow: "left" | "right" | "up" | "down"): void {
    if (this.mode === "static") return;
    // The first arrow shows the cursor in the middle and also moves it by one pixel.
    if (this.mode === "plain") {
      this.mode = "free";
      this.free.center();
    }
    if (this.mode === "free" || this.mode === "zoom") {
      this.free.move(arrow);
      return;
    }
    // An arrow after a result drops the result and goes on as tracing.
    if (this.calc?.done) {
      this.dropResults();
      this.mode = "trace";
    }
    const direction: Direction = arrow === "left" || arrow === "up" ? -1 : 1;
    const isSideways = arrow === "left" || arrow === "right";
    // While curves are being chosen for an intersection, left and right do nothing; up and down
    // change the curve.
    if (isSideways && !this.isChoosingCurve()) this.cursor.step(direction);
    if (!isSideways && this.mayChangeCurve()) this.cursor.cycle(direction, this.mode === "trace");
  }

  private isChoosingCurve(): boolean {
    // Steps 0 and 1 ask for the two curves; later steps ask for a place on them.
    return this.calc?.op === "isect" && this.calc.step < 2;
  }

  /** Bounds lie on the curve that was chosen before the first of them. */
  private mayChangeCurve(): boolean {
    return !this.calc || this.calc.step === 0 || this.isChoosingCurve();
  }

  private pressEnter(): void {
    const { cursor, machine } = this;
    const isOnFunction = this.mode === "trace" && !cursor.plot && cursor.fn !== undefined;
    // A running operation comes first, then zoom. ENTER while tracing recenters only in function
    // mode and only on a function, not on a plot.
    if (this.calc) this.confirm(this.calc, false);
    else if (this.zoom) this.zoomEnter(this.zoom);
    else if (isOnFunction && machine.mode.graph === "func") cursor.recenter();
  }

  private zoomEnter({ op, corner }: ZoomState): void {
    const { machine } = this;
    const [x, y] = this.free.coordinates(machine);
    if (op !== "box") {
      // The factor scales the window: a quarter of its size for zooming in, four times for out.
      // The mode stays, so another ENTER zooms again.
      setWindow(machine, scaledWindow(machine.win, [x, y], op === "in" ? 1 / 4 : 4));
      this.free.center();
      this.refresh();
      return;
    }
    if (!corner) {
      // Kept as graph coordinates, while the cursor moves on to the opposite corner.
      this.zoom = { op, corner: [x, y] };
      return;
    }
    const [cornerX, cornerY] = corner;
    // A box without width or height would make an empty window, so ENTER is ignored and the first
    // corner stays.
    if (x === cornerX || y === cornerY) return;
    // The corners may be set in any order: (3,2) and (-1,5) give X from -1 to 3 and Y from 2 to 5.
    setWindow(machine, {
      xmin: Math.min(x, cornerX),
      xmax: Math.max(x, cornerX),
      ymin: Math.min(y, cornerY),
      ymax: Math.max(y, cornerY),
    });
    this.showPlain();
    this.refresh();
  }

  /** Answers the prompt of a running operation with the cursor's position. */
  private confirm(calc: CalcState, isTyped: boolean): void {
    const { machine, cursor } = this;
    if (calc.op === "value") {
      // Only a typed value gives a result here; ENTER without one opens a fresh entry.
      if (isTyped) this.calc = { ...calc, done: true, result: positionLines(machine, cursor.fn, cursor.x) };
      else this.restartValue();
      return;
    }
    if (calc.done) return;
    // The first curve is remembered by its index, and the cursor goes on to the next one as a
    // proposal for the second. No mark is kept for this step.
    if (calc.op === "isect" && calc.step === 0) {
      this.calc = { ...calc, step: 1, fi1: cursor.fi };
      cursor.cycle(1, false);
      return;
    }
    const answered = { ...calc, step: calc.step + 1, marks: [...calc.marks, cursor.x.toNumber()] };
    // Each answer adds a mark; the operation is computed once the step reaches the number of its
    // prompts.
    this.calc = answered.step < calcPrompts[calc.op].length ? answered : this.finishCalc(calc.op, answered);
  }

  private restartValue(): void {
    this.calc = startedCalc("value");
    this.entry = new TokenLine();
  }

  private finishCalc(op: Exclude<CalcOperation, "value">, calc: CalcState): CalcState {
    const { cursor, picture } = this;
    const { fn, x: at } = cursor;
    if (!fn) return calc;
    // Only an intersection has set fi1; the other operations use the cursor's own curve for both.
    const first = picture.fns[calc.fi1 ?? cursor.fi] ?? fn;
    const { lines, x, shade } = computeCalc(this.machine, { op, marks: calc.marks, fn, first, at });
    // A result without a place leaves the cursor where the last answer put it.
    if (x) cursor.x = x;
    if (shade) this.shade = [shade];
    return { ...calc, done: true, result: lines };
  }

  private overlay(): GraphOverlay {
    const { machine, zoom } = this;
    if (this.mode === "static") return { bottom: textLines(this.bottomStatic.map((line) => fitCells(line))) };
    const drawnText = textLines(drawnTextLines(machine.drawing.texts));
    if (this.mode === "plain") return { top: drawnText };
    const overlay =
      this.mode === "free" || this.mode === "zoom"
        ? freeOverlay(machine, this.free.coordinates(machine), zoom?.corner !== undefined)
        : traceOverlay(machine, this.cursor, this.entry, this.calc);
    // Drawn texts take the first lines, so the overlay's own top lines follow below them.
    return { ...overlay, top: [...drawnText, ...(overlay.top ?? [])] };
  }

  screen(): Screen {
    const { machine, picture } = this;
    const { win, fmt, drawing } = machine;
    // The machine's drawn points come after those of the picture, as its curves do below.
    const points = [...picture.points, ...drawing.points];
    const { cursor, top = [], bottom = [] } = this.overlay();
    // Points, cursor, shading and text lines appear as properties only when there is something to
    // show, so readers must expect them to be missing.
    return {
      kind: "graph",
      ind: this.isDrawing() ? { ...machine.ind(), busy: true } : machine.ind(),
      window: {
        xmin: win.xmin,
        xmax: win.xmax,
        ymin: win.ymin,
        ymax: win.ymax,
        xscl: win.xscl,
        yscl: win.yscl,
      },
      axes: fmt.axes,
      grid: fmt.grid,
      curves: [...picture.curves, ...drawing.curves],
      ...(points.length > 0 && { points }),
      ...(cursor && { cursor }),
      ...(this.shade.length > 0 && { shade: this.shade }),
      ...(top.length > 0 && { top }),
      ...(bottom.length > 0 && { bottom }),
    };
  }
}
