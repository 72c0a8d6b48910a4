import type { GraphSpec, Machine } from "../../machines/contract.ts";
import type { Screen } from "../../machines/screen.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { clearTheWay } from "./clearTheWay.ts";
import { loadFrames } from "./frames.ts";
import { linesNeeded, methodKeys, missing, startKeys } from "./run.ts";
import type * as stageKeys from "./stageKeys.ts";

/** "show" presses the keys for the person, "guide" waits until the person has pressed each of them. */
export type PlaybackMode = "show" | "guide";

/** The pause after a key, the pointer's way to the next, and the longer pause between two steps, in milliseconds. */
export const PLAY_TIMING = { dwell: 650, move: 650, step: 700 } as const;

const beforeFirstKey = 450;
const pointerStays = 1500;
const resultStays = 9000;
const wrongKeyStays = 1800;
const busyLimit = 10_000;
const busyCheck = 50;

/** The calculator in use, as far as a playback needs it. */
export interface PlayedCalculator {
  readonly loadGraph: (spec: GraphSpec) => boolean;
  /** Draws and stores what has been changed without a key. */
  readonly refresh: () => unknown;
  readonly live: {
    readonly current: () => {
      readonly modelId: string;
      readonly machine: Machine | null;
      readonly screen: Screen | null;
    };
  };
}

export interface PlaybackHost {
  readonly calculator: PlayedCalculator;
  /** As a press on the keypad, but past the playback. */
  readonly press: (key: string) => void;
  readonly flash: (key: string) => void;
  readonly prefersReducedMotion: () => boolean;
  readonly stage: typeof stageKeys;
}

export interface PointerSpot {
  readonly x: number;
  readonly y: number;
  readonly scale: number;
  /** How long the pointer glides here, in milliseconds. */
  readonly move: number;
  readonly tap: number;
}

/** What the status bar shows. A new record whenever anything in it changes. */
export interface PlaybackProgress {
  readonly mode: PlaybackMode;
  readonly method: Method;
  readonly back: HelpRoute;
  /** The method's own keys, chords taken apart. */
  readonly keys: readonly string[];
  /** How many of them have been pressed. */
  readonly pressed: number;
  /** The step in view, counted from 1; 0 before a demonstration's first key. */
  readonly step: number;
  /** The keys erase the person's work: nothing is pressed until they agree. */
  readonly asks?: boolean;
  /** The name of the key that the person has to press. */
  readonly keyName?: string;
  readonly isWrongKey?: boolean;
  readonly done?: "ok" | "differs";
  readonly pointer?: PointerSpot;
}

/** What a playback offers the page: every key of the person, before it reaches the calculator. */
export interface KeyGuard {
  /** The person's keys are ignored. */
  readonly isShowing: boolean;
  /** True when the key was for the playback. */
  intercept(key: string): boolean;
}

const pause = (time: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, time));

/** True when the method's own lines show what is expected, and not only an answer from before that stands above. */
async function hasWorked(screen: Screen, { model, steps, expect }: Method): Promise<boolean> {
  if (missing(screen, expect).length > 0) return false;
  if (expect.length === 0) return true;
  const frames = await loadFrames(model, steps).catch(() => []);
  const alone = frames.at(-1)?.screen ?? screen;
  const lastLines = linesNeeded((lines) => missing(alone, expect, lines).length === 0);
  return missing(screen, expect, lastLines).length === 0;
}

/** Plays methods on the calculator in use, one at a time. */
export class Playback implements KeyGuard {
  private readonly host: PlaybackHost;
  private readonly listeners = new Set<() => void>();
  private progress: PlaybackProgress | null = null;
  /** Counted up by everything that ends a run; whoever has waited looks whether the run is still his. */
  private run = 0;
  private wrongKeyTimer: ReturnType<typeof setTimeout> | undefined;
  /** The calculator's state before the first run and as the method's own keys have left it. */
  private saved: { readonly before: string; readonly left: string } | null = null;

  constructor(host: PlaybackHost) {
    this.host = host;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly current = (): PlaybackProgress | null => this.progress;

  /** A demonstration is under way: the person's own keys wait. */
  get isShowing(): boolean {
    return this.progress?.mode === "show" && !this.progress.asks && !this.progress.done;
  }

  start(method: Method, back: HelpRoute, mode: PlaybackMode): void {
    this.stop();
    this.saved = null;
    const keys = methodKeys(method).flatMap(expandChord);
    this.update({ method, back, mode, keys, pressed: 0, step: 0, asks: method.erases });
    if (!method.erases) this.begin();
  }

  /** The person agrees that their work gets lost. */
  agree(): void {
    if (this.progress?.asks) this.begin();
  }

  /** Plays the method again, from where its first run began unless the person has done something since. */
  repeat(mode: PlaybackMode): void {
    if (!this.progress) return;
    this.stop();
    const { machine } = this.host.calculator.live.current();
    if (machine && this.saved && machine.serialize() === this.saved.left) {
      machine.restore(this.saved.before);
      this.host.calculator.refresh();
    } else {
      this.saved = null;
    }
    this.update({ ...this.progress, mode });
    this.begin();
  }

  end(): void {
    this.stop();
    this.saved = null;
    if (this.progress) this.update(null);
  }

  /** Offered every key of the person; true when it was for the playback. */
  intercept(key: string): boolean {
    const { progress } = this;
    if (this.isShowing) return true;
    if (progress?.mode !== "guide" || progress.asks || progress.done) return false;
    const expected = progress.keys[progress.pressed];
    if (expected === undefined) return false;
    if (key === expected) this.takeKey(progress, key);
    else this.refuseKey();
    return true;
  }

  /** Presses the key that the person is asked for. */
  pressForPerson(): void {
    const key = this.progress?.keys[this.progress.pressed];
    if (key !== undefined) this.intercept(key);
  }

  /** Finds the key again after the page has changed its layout. */
  pointAgain(): void {
    const { progress } = this;
    if (progress?.mode === "guide" && !progress.asks && !progress.done) this.pointAt(progress.pressed);
  }

  private begin(): void {
    const { progress } = this;
    if (!progress) return;
    const { method, mode } = progress;
    const { calculator, press } = this.host;
    const { live } = calculator;
    this.saved ??= { before: live.current().machine?.serialize() ?? "", left: "" };
    clearTheWay(method.model, press, () => live.current().screen?.ind ?? {});
    if (method.prepGraph) calculator.loadGraph({ ...method.prepGraph, fns: [] });
    for (const key of startKeys(method.model)) press(key);
    this.rememberState();
    const run = this.run;
    this.update({ ...progress, pressed: 0, step: 0, asks: false, done: undefined, isWrongKey: false });
    if (mode === "guide") this.guide(run);
    else if (this.host.prefersReducedMotion()) void this.showAtOnce(run);
    else void this.show(run);
  }

  private async show(run: number): Promise<void> {
    const { stage } = this.host;
    const corner = stage.keypadCorner();
    if (corner) this.change({ pointer: { ...corner, scale: 1, move: 0, tap: 0 } });
    await pause(beforeFirstKey);
    for (const [index, key] of this.keysOfRun(run)) {
      const place = stage.locateStageKey(key);
      if (place) {
        const { x, y, scale } = place;
        this.change({ pointer: { x, y, scale, move: PLAY_TIMING.move, tap: index } });
        await pause(PLAY_TIMING.move);
      }
      await this.rest(run);
      if (!this.press(run, key)) return;
      this.host.flash(key);
      stage.markStageKey(place && key);
      const { pointer } = this.progress ?? {};
      this.change({ pointer: pointer && { ...pointer, tap: index + 1 } });
      const isLastOfStep = this.stepOf(index + 1) !== this.stepOf(index);
      const isLast = index + 1 === this.progress?.keys.length;
      await pause(PLAY_TIMING.dwell + (isLastOfStep && !isLast ? PLAY_TIMING.step : 0));
    }
    await this.finish(run);
  }

  /** For people whom movement disturbs: no pointer, only the result. */
  private async showAtOnce(run: number): Promise<void> {
    for (const [, key] of this.keysOfRun(run)) {
      if (!this.press(run, key)) return;
      await this.rest(run);
    }
    this.change({ step: this.progress?.method.steps.length });
    await pause(0);
    await this.finish(run);
  }

  private guide(run: number): void {
    if (this.progress?.keys.length === 0) void this.finish(run);
    else this.pointAt(0);
  }

  private takeKey(progress: PlaybackProgress, key: string): void {
    const { run } = this;
    if (!this.press(run, key)) return;
    clearTimeout(this.wrongKeyTimer);
    this.change({ isWrongKey: false });
    if (progress.pressed + 1 < progress.keys.length) this.pointAt(progress.pressed + 1);
    else void this.finish(run);
  }

  private refuseKey(): void {
    this.host.stage.shakeMarkedKey();
    this.change({ isWrongKey: true });
    clearTimeout(this.wrongKeyTimer);
    this.wrongKeyTimer = setTimeout(() => this.change({ isWrongKey: false }), wrongKeyStays);
  }

  private pointAt(index: number): void {
    const key = this.progress?.keys[index] ?? "";
    const place = this.host.stage.locateStageKey(key);
    this.host.stage.markStageKey(place && key);
    this.change({
      step: this.stepOf(index),
      keyName: place?.name ?? key,
      pointer: place && {
        // Beside the legend, which the person has to read.
        x: place.rect.right - 0.22 * place.rect.width,
        y: place.rect.bottom - 0.18 * place.rect.height,
        scale: place.scale,
        move: this.progress?.pointer ? 450 : 0,
        tap: 0,
      },
    });
  }

  private async finish(run: number): Promise<void> {
    await this.rest(run);
    if (run !== this.run || !this.progress) return;
    const { mode, method } = this.progress;
    const { screen } = this.host.calculator.live.current();
    this.rememberState();
    const isExpected = screen !== null && (await hasWorked(screen, method));
    if (run !== this.run) return;
    this.change({ done: isExpected ? "ok" : "differs" });
    if (mode === "show") {
      await pause(pointerStays);
      if (run !== this.run) return;
    }
    this.host.stage.markStageKey(undefined);
    this.change({ pointer: undefined });
    if (mode === "guide") return;
    // Its buttons mustn't go away while somebody is on the way to press one.
    do await pause(resultStays - pointerStays);
    while (run === this.run && this.host.stage.isBarInUse());
    if (run === this.run) this.end();
  }

  /** False when the run has ended or its calculator is gone: another model must not get its keys. */
  private press(run: number, key: string): boolean {
    if (run !== this.run || !this.progress) return false;
    if (this.host.calculator.live.current().modelId !== this.progress.method.model) {
      this.end();
      return false;
    }
    this.host.press(key);
    this.rememberState();
    const pressed = this.progress.pressed + 1;
    this.change({ pressed, step: this.stepOf(pressed - 1) });
    return true;
  }

  /** A busy machine would take a key for an answer, or show a result that isn't there yet. */
  private async rest(run: number): Promise<void> {
    const { live } = this.host.calculator;
    for (let waited = 0; waited < busyLimit && run === this.run; waited += busyCheck) {
      if (!live.current().screen?.ind.busy) return;
      await pause(busyCheck);
    }
  }

  private *keysOfRun(run: number): Generator<readonly [index: number, key: string]> {
    for (const entry of this.progress?.keys.entries() ?? []) {
      if (run !== this.run) return;
      yield entry;
    }
  }

  /** The step of a key, counted from 1. */
  private stepOf(index: number): number {
    let keys = 0;
    const steps = this.progress?.method.steps ?? [];
    const place = steps.findIndex((step) => {
      keys += (step.keys ?? []).flatMap(expandChord).length;
      return index < keys;
    });
    return place < 0 ? steps.length : place + 1;
  }

  private rememberState(): void {
    const { machine } = this.host.calculator.live.current();
    if (this.saved && machine) this.saved = { ...this.saved, left: machine.serialize() };
  }

  private stop(): void {
    this.run++;
    clearTimeout(this.wrongKeyTimer);
    if (!this.progress) return;
    this.host.stage.markStageKey(undefined);
    this.change({ pointer: undefined });
  }

  private change(changes: Partial<PlaybackProgress>): void {
    if (this.progress) this.update({ ...this.progress, ...changes });
  }

  private update(progress: PlaybackProgress | null): void {
    this.progress = progress;
    for (const listener of [...this.listeners]) listener();
  }
}
