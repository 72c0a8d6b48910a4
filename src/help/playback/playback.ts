import { Listeners } from "../../base/listeners.ts";
import type { EngineModule, Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import { modelKeyInfo } from "../../packs/modelKeyInfo.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import type { ExampleFrame } from "./frames.ts";
import { keyOfProgram } from "./ownPrograms.ts";
import { bringLine, bringWork } from "./ownWork.ts";
import { type PlayedCalculator, StateBefore } from "./playedCalculator.ts";
import { copyOf, hasWorked, type Player, prepare, prepareUsed, rehearse } from "./rehearsal.ts";
import { methodKeys } from "./run.ts";
import type * as stageKeys from "./stageKeys.ts";
import type { LeftLesson } from "./storedLesson.ts";

/**
 * "show" presses the keys for the person, on a new calculator. "guide" waits until the person has pressed each of them,
 * on their own calculator or on one that stands in for it.
 */
export type PlaybackMode = "show" | "guide";

/** The pause after a key, the pointer's way to the next, and the longer pause between two steps, in milliseconds. */
export const PLAY_TIMING = { dwell: 650, move: 650, step: 700 } as const;

const beforeFirstKey = 450;
const pointerStays = 1500;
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
  /** The person has typed more on a lesson's calculator, which has just been taken away. */
  readonly onLeft: (lesson: LeftLesson) => void;
  /** False during exam practice: nothing that was typed on a lesson's calculator leaves it. */
  readonly keepsWork: () => boolean;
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
  /** The person's own calculator waits behind the lesson's. */
  readonly isLent?: boolean;
  /** The name of the key that the person has to press. */
  readonly keyName?: string;
  readonly isWrongKey?: boolean;
  /** How many keys have been refused. */
  readonly refused?: number;
  readonly done?: "ok" | "differs";
  readonly pointer?: PointerSpot;
}

/** What a playback offers the page: every key of the person, before it reaches the calculator. */
export interface KeyGuard {
  /** The person's keys are ignored. */
  readonly isShowing: boolean;
  /** They are ignored, or asked for one by one. */
  readonly isPlaying: boolean;
  /** True when the key was for the playback. */
  intercept(key: string): boolean;
  /** Brings the person's own calculator back for a sheet that works with it. */
  makeWay(): void;
}

const pause = (time: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, time));

/** Plays methods on the calculator in use, one at a time. */
export class Playback implements KeyGuard {
  private readonly host: PlaybackHost;
  private readonly listeners = new Listeners();
  private progress: PlaybackProgress | null = null;
  /** Counted up by everything that ends a run; whoever has waited looks whether the run is still his. */
  private run = 0;
  private wrongKeyTimer: ReturnType<typeof setTimeout> | undefined;
  /** The calculator before the person's own try. */
  private before: StateBefore | null = null;
  /** The method on a new calculator: what its keys choose there, and what they show. */
  private frames: readonly ExampleFrame[] = [];
  private engine: EngineModule | null = null;
  /** The lent calculator when the lesson was over. */
  private atEnd: {
    readonly machine: Machine;
    readonly text: string;
    readonly actions: number;
  } | null = null;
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

  get isPlaying(): boolean {
    return this.progress !== null && !this.progress.done;
  }

  /** What the person's own keys have done can be taken back. */
  get canUndo(): boolean {
    const { mode, pressed } = this.progress ?? {};
    return mode === "guide" && Boolean(pressed) && this.before?.canComeBack === true;
  }

  /** The lesson with what the person has typed since it was over; nothing when that is on their own calculator. */
  get left(): LeftLesson | undefined {
    const { progress, atEnd } = this;
    const { machine, actions } = this.host.calculator.live.current();
    if (!progress || !atEnd || !this.host.keepsWork()) return undefined;
    if (machine !== atEnd.machine || actions === atEnd.actions) return undefined;
    return {
      progress: { ...progress, pointer: undefined },
      atEnd: atEnd.text,
      now: machine.serialize(),
      machine,
    };
  }

  start(method: Method, back: HelpRoute, mode: PlaybackMode): void {
    this.leave();
    this.before = null;
    const keys = methodKeys(method).flatMap(expandChord);
    this.begin({ method, back, mode, keys, pressed: 0, step: 0 });
  }

  /** Brings a lesson back as it was left, with its calculator. */
  async resume({ progress, atEnd, now, machine }: LeftLesson): Promise<void> {
    this.leave();
    this.before = null;
    const { run } = this;
    try {
      const engine = await loadEngine(progress.method.model);
      if (run !== this.run || !this.isInUse(progress.method)) return;
      this.engine = engine;
      const lent = machine ?? copyOf(engine, now);
      this.host.calculator.lend(lent);
      // Whatever the count is: something was typed before.
      this.atEnd = { machine: lent, text: atEnd, actions: Number.NaN };
      this.update(progress);
    } catch {
      if (run === this.run) this.update(null);
    }
  }

  /** Plays the method again. The person's own try begins where the first one began, unless they have done more since. */
  repeat(mode: PlaybackMode): void {
    const { progress } = this;
    if (!progress) return;
    this.leave();
    if (mode === "guide" || !progress.done) this.before?.comeBack();
    this.begin({ ...progress, mode });
  }

  /** Ends the person's try as if it had never begun. */
  undo(): void {
    if (this.canUndo && !this.progress?.isLent) this.before?.comeBack();
    this.before = null;
    this.end();
  }

  end(): void {
    this.finishLine();
    this.leave();
    this.before = null;
    if (this.progress) this.update(null);
  }

  /** The page goes away, and its calculator with it: what was typed there has been stored. */
  close(): void {
    this.atEnd = null;
    this.end();
  }

  makeWay(): void {
    if (this.progress?.isLent) this.end();
  }

  /** Offered every key of the person; true when it was for the playback. */
  intercept(key: string): boolean {
    const { progress } = this;
    if (this.isShowing) return true;
    if (progress?.mode !== "guide" || progress.done) return false;
    // Before the first key is asked for, none of them reaches the calculator.
    if (!this.asked) return progress.pressed < progress.keys.length;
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

  private begin(progress: PlaybackProgress): void {
    const { run } = this;
    this.update({
      ...progress,
      pressed: 0,
      step: 0,
      done: undefined,
      keyName: undefined,
      isWrongKey: false,
      isLent: progress.mode === "show",
    });
    const { mode, method } = progress;
    const isPlayed = mode === "guide" ? this.guide(run, method) : this.demonstrate(run, method);
    // Without its engine nothing can be played, and the person's keys mustn't wait for it.
    isPlayed.catch(() => {
      if (run === this.run) this.end();
    });
  }

  /** Plays on a new calculator: the person's own has other settings, and work that the keys would change. */
  private async demonstrate(run: number, method: Method): Promise<void> {
    this.engine = await loadEngine(method.model);
    if (run !== this.run || !this.isInUse(method)) return;
    this.host.calculator.lend(this.engine.create());
    prepare(method, this.player);
    if (this.host.prefersReducedMotion()) await this.showAtOnce(run);
    else await this.show(run);
  }

  private get player(): Player {
    const { press, calculator } = this.host;
    return { press, loadGraph: calculator.loadGraph, screen: () => calculator.live.current().screen };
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
    const { calculator } = this.host;
    const engine = await loadEngine(method.model);
    const { machine } = calculator.live.current();
    if (run !== this.run || !machine || !this.isInUse(method)) return;
    const { place, frames } = await rehearse(engine, method, machine);
    if (run !== this.run || !this.isInUse(method)) return;
    this.engine = engine;
    this.frames = frames;
    const isLent = place !== "own" && !method.stays;
    if (isLent) calculator.lend(place === "copy" ? copyOf(engine, machine.serialize()) : engine.create());
    this.change({ isLent });
    this.before = new StateBefore(calculator);
    this.before.include(() => prepareUsed(method, this.player));
    if (this.progress?.keys.length) this.pointAt(0);
    else void this.finish(run);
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
    this.change({ isWrongKey: true, refused: (this.progress?.refused ?? 0) + 1 });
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
    const { mode, method, isLent } = this.progress;
    const { live } = this.host.calculator;
    const { screen, machine, actions } = live.current();
    // A demonstration's calculator shows nothing from before.
    const isExpected = screen !== null && hasWorked(screen, method, mode === "guide" ? this.frames : []);
    if (isLent && machine) this.atEnd = { machine, text: machine.serialize(), actions };
    this.change({ done: isExpected ? "ok" : "differs" });
    if (mode === "show") {
      await pause(pointerStays);
      if (run !== this.run) return;
    }
    this.host.stage.markStageKey(undefined);
    this.change({ pointer: undefined });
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
    const { left, engine } = this;
    const { calculator, onLeft } = this.host;
    this.stop();
    this.atEnd = null;
    calculator.takeBack();
    if (left) {
      if (engine) bringWork(calculator, engine, left);
      onLeft(left);
    }
    if (mode === "guide" && pressed === 0 && !done) this.before?.comeBack();
  }

  /** After a setting has been chosen, the person goes on with the line that they were typing. */
  private finishLine(): void {
    const { engine, before, progress, canUndo } = this;
    if (!engine || before?.state === undefined || !progress?.method.stays || !canUndo) return;
    bringLine(this.host.calculator, engine, before.state);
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
