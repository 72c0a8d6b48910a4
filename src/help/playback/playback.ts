import { Listeners } from "../../base/listeners.ts";
import { loadEngine } from "../../machines/loader.ts";
import type { Screen } from "../../machines/screen.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import { modelKeyInfo } from "../../packs/modelKeyInfo.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { clearTheWay } from "./clearTheWay.ts";
import { type ExampleFrame, loadFrames } from "./frames.ts";
import { keyOfProgram } from "./ownPrograms.ts";
import { type PlayedCalculator, StateBefore } from "./playedCalculator.ts";
import { linesNeeded, methodKeys, missing, startKeys } from "./run.ts";
import { showsAlike } from "./showsAlike.ts";
import type * as stageKeys from "./stageKeys.ts";

/**
 * "show" presses the keys for the person, on a calculator of its own. "guide" waits until the person has pressed each
 * of them on theirs.
 */
export type PlaybackMode = "show" | "guide";

/** The pause after a key, the pointer's way to the next, and the longer pause between two steps, in milliseconds. */
export const PLAY_TIMING = { dwell: 650, move: 650, step: 700 } as const;

const beforeFirstKey = 450;
const pointerStays = 1500;
const resultStays = 9000;
const wrongKeyStays = 1800;
const busyLimit = 10_000;
const busyCheck = 50;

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
  /** Brings the person's own calculator back for a sheet that works with it. */
  makeWay(): void;
}

const pause = (time: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, time));

/** True when the method's own lines show what is expected, and not only an answer from before that stands above. */
function hasWorked(screen: Screen, { expect }: Method, frames: readonly ExampleFrame[]): boolean {
  const misses = (lastLines?: number) => missing(screen, expect, lastLines, showsAlike).length > 0;
  if (misses()) return false;
  const alone = frames.at(-1)?.screen;
  if (!alone || expect.length === 0) return true;
  return !misses(linesNeeded((lines) => missing(alone, expect, lines).length === 0));
}

/** Plays methods on the calculator in use, one at a time. */
export class Playback implements KeyGuard {
  private readonly host: PlaybackHost;
  private readonly listeners = new Listeners();
  private progress: PlaybackProgress | null = null;
  /** Counted up by everything that ends a run; whoever has waited looks whether the run is still his. */
  private run = 0;
  private wrongKeyTimer: ReturnType<typeof setTimeout> | undefined;
  /** The person's calculator before their own try. */
  private before: StateBefore | null = null;
  /** The method on a new calculator: what its keys choose there, and what they show. */
  private frames: readonly ExampleFrame[] = [];
  private framesLoaded: Promise<readonly ExampleFrame[]> = Promise.resolve([]);
  /** The key that the person has to press. */
  private asked: string | undefined;

  constructor(host: PlaybackHost) {
    this.host = host;
  }

  readonly subscribe = this.listeners.add;

  readonly current = (): PlaybackProgress | null => this.progress;

  /** A demonstration is under way: the person's own keys wait. */
  get isShowing(): boolean {
    return this.progress?.mode === "show" && !this.progress.done;
  }

  /** What the person's own keys have done can be taken back. */
  get canUndo(): boolean {
    const { mode, pressed } = this.progress ?? {};
    return mode === "guide" && Boolean(pressed) && this.before?.canComeBack === true;
  }

  start(method: Method, back: HelpRoute, mode: PlaybackMode): void {
    this.leave();
    this.before = null;
    const keys = methodKeys(method).flatMap(expandChord);
    this.open({ method, back, mode, keys, pressed: 0, step: 0 });
  }

  /** The person agrees that their work gets lost. */
  agree(): void {
    if (this.progress?.asks) this.begin(this.progress);
  }

  /** Plays the method again. The person's own try begins where the first one began, unless they have done more since. */
  repeat(mode: PlaybackMode): void {
    const { progress } = this;
    if (!progress) return;
    this.leave();
    if (mode === "guide" || !progress.done) this.before?.comeBack();
    this.open({ ...progress, mode });
  }

  /** Ends the person's try as if it had never begun. */
  undo(): void {
    if (this.canUndo) this.before?.comeBack();
    this.end();
  }

  end(): void {
    this.leave();
    this.before = null;
    if (this.progress) this.update(null);
  }

  makeWay(): void {
    if (this.progress?.mode === "show") this.end();
  }

  /** Offered every key of the person; true when it was for the playback. */
  intercept(key: string): boolean {
    const { progress } = this;
    if (this.isShowing) return true;
    if (progress?.mode !== "guide" || progress.asks || progress.done || !this.asked) return false;
    if (key === this.asked || key === this.doubleOf(this.asked)) this.takeKey(progress, key);
    else this.refuseKey();
    return true;
  }

  /** Presses the key that the person is asked for. */
  pressForPerson(): void {
    if (this.asked) this.intercept(this.asked);
  }

  /** Finds the key again after the page has changed its layout. */
  pointAgain(): void {
    const { progress } = this;
    if (progress && this.asked) this.pointAt(progress.pressed);
  }

  private open(progress: PlaybackProgress): void {
    if (progress.mode === "guide" && progress.method.erases) this.update({ ...progress, asks: true });
    else this.begin(progress);
  }

  private begin(progress: PlaybackProgress): void {
    const { run } = this;
    this.update({ ...progress, pressed: 0, step: 0, asks: false, done: undefined, isWrongKey: false });
    if (progress.mode === "guide") void this.guide(run, progress.method);
    else void this.demonstrate(run, progress.method);
  }

  /** Plays on a new calculator: the person's own has other settings, and work that the keys would change. */
  private async demonstrate(run: number, method: Method): Promise<void> {
    const { create } = await loadEngine(method.model);
    if (run !== this.run || !this.isInUse(method)) return;
    this.host.calculator.lend(create());
    this.prepare(method);
    if (this.host.prefersReducedMotion()) await this.showAtOnce(run);
    else await this.show(run);
  }

  private prepare({ model, prepGraph }: Method): void {
    if (prepGraph) this.host.calculator.loadGraph({ ...prepGraph, fns: [] });
    for (const key of startKeys(model)) this.host.press(key);
  }

  private async show(run: number): Promise<void> {
    const { stage } = this.host;
    const corner = stage.keypadCorner();
    if (corner) this.change({ pointer: { ...corner, scale: 1, move: 0, tap: 0 } });
    await pause(beforeFirstKey);
    for (const [index, key] of this.keysOfRun(run)) {
      const drawn = this.drawnKey(key);
      const place = stage.locateStageKey(drawn);
      if (place) {
        const { x, y, scale } = place;
        this.change({ pointer: { x, y, scale, move: PLAY_TIMING.move, tap: index } });
        await pause(PLAY_TIMING.move);
      }
      await this.rest(run);
      if (!this.press(run, key)) return;
      this.host.flash(drawn);
      stage.markStageKey(place && drawn);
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

  private async guide(run: number, method: Method): Promise<void> {
    const { calculator, press } = this.host;
    const { live } = calculator;
    this.before = new StateBefore(calculator);
    this.before.include(() => {
      clearTheWay(method.model, press, () => live.current().screen?.ind ?? {});
      this.prepare(method);
    });
    this.frames = [];
    this.framesLoaded = loadFrames(method.model, method.steps).catch(() => []);
    if (this.progress?.keys.length) this.pointAt(0);
    else void this.finish(run);
    const frames = await this.framesLoaded;
    if (run !== this.run) return;
    this.frames = frames;
    this.pointAgain();
  }

  private takeKey({ keys, pressed }: PlaybackProgress, key: string): void {
    const { run } = this;
    // Down the list to a program that isn't in view yet.
    const isOnTheWay = this.asked === "down" && keys[pressed] !== "down";
    if (!this.press(run, key, isOnTheWay ? 0 : 1)) return;
    clearTimeout(this.wrongKeyTimer);
    this.change({ isWrongKey: false });
    const next = this.progress?.pressed ?? 0;
    if (next < keys.length) this.pointAt(next);
    else void this.finish(run);
  }

  private refuseKey(): void {
    this.host.stage.shakeMarkedKey();
    this.change({ isWrongKey: true });
    clearTimeout(this.wrongKeyTimer);
    this.wrongKeyTimer = setTimeout(() => this.change({ isWrongKey: false }), wrongKeyStays);
  }

  private pointAt(index: number): void {
    const { calculator, stage } = this.host;
    const key = this.progress?.keys[index] ?? "";
    this.asked = keyOfProgram(key, this.frames[index]?.screen, calculator.live.current()) ?? key;
    const drawn = this.drawnKey(this.asked);
    const place = stage.locateStageKey(drawn);
    stage.markStageKey(place && drawn);
    this.change({
      step: this.stepOf(index),
      keyName: place?.name ?? drawn,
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

  /** Another key that types the same letter. */
  private doubleOf(key: string): string | undefined {
    const { method, keys, pressed } = this.progress ?? {};
    const { doubles = {}, prefixes = {} } = modelKeyInfo[method?.model ?? ""] ?? {};
    if (prefixes[keys?.[(pressed ?? 0) - 1] ?? ""]?.layer === "shift") return undefined;
    return doubles[key] ?? Object.keys(doubles).find((letter) => doubles[letter] === key);
  }

  /** Letter keys may be hidden. */
  private drawnKey(key: string): string {
    const double = this.doubleOf(key);
    const { locateStageKey } = this.host.stage;
    return double && !locateStageKey(key) && locateStageKey(double) ? double : key;
  }

  private async finish(run: number): Promise<void> {
    this.asked = undefined;
    await this.rest(run);
    if (run !== this.run || !this.progress) return;
    const { mode, method } = this.progress;
    const { live } = this.host.calculator;
    const { screen, actions } = live.current();
    // A demonstration's calculator shows nothing from before.
    const frames = mode === "guide" ? await this.framesLoaded : [];
    if (run !== this.run) return;
    const isExpected = screen !== null && hasWorked(screen, method, frames);
    this.change({ done: isExpected ? "ok" : "differs" });
    if (mode === "show") {
      await pause(pointerStays);
      if (run !== this.run) return;
    }
    this.host.stage.markStageKey(undefined);
    this.change({ pointer: undefined });
    if (mode === "guide") return;
    // Whoever is on the way to a button, or looks around on the demonstration's calculator, closes the bar themselves.
    const isInUse = () => this.host.stage.isBarInUse() || live.current().actions !== actions;
    do await pause(resultStays - pointerStays);
    while (run === this.run && isInUse());
    if (run === this.run) this.end();
  }

  /** False when the run has ended or its calculator is gone: another model must not get its keys. */
  private press(run: number, key: string, count = 1): boolean {
    const { progress } = this;
    if (run !== this.run || !progress) return false;
    if (!this.isInUse(progress.method)) {
      this.end();
      return false;
    }
    const press = () => this.host.press(key);
    if (progress.mode === "guide") this.before?.include(press);
    else press();
    const pressed = progress.pressed + count;
    this.change({ pressed, step: this.stepOf(pressed - 1) });
    return true;
  }

  private isInUse({ model }: Method): boolean {
    return this.host.calculator.live.current().modelId === model;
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

  /** Ends the run and brings the person's own calculator back. A try without a single key leaves no trace on it. */
  private leave(): void {
    const { mode, pressed, done } = this.progress ?? {};
    this.stop();
    this.host.calculator.takeBack();
    if (mode === "guide" && pressed === 0 && !done) this.before?.comeBack();
  }

  private stop(): void {
    this.run++;
    this.asked = undefined;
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
    this.listeners.call();
  }
}
