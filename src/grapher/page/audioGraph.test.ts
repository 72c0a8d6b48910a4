/*
 * Runs the player against a fake AudioContext that logs each scheduled value, then compares the
 * whole log. No sound or real time is involved, so the times come out exact.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { AudioSample } from "../describe/index.ts";
import { playAudioGraph, stopAudioGraph } from "./audioGraph.ts";

/** Writes down what is scheduled: "frequency 220 @0.05". */
class RecordingContext {
  /**
   * Static, because the player creates the context itself and the test never holds the instance.
   */
  static readonly log: string[] = [];
  readonly currentTime = 0;
  readonly destination = {};
  readonly resume = async () => {};

  #param(name: string) {
    // The three scheduling methods log alike, without a time constant. Plain assignments to value
    // leave no entry, so the click's pitch is missing from the log.
    const write = (value: number, at: number) =>
      RecordingContext.log.push(`${name} ${value} @${at.toFixed(3)}`);
    return { value: 0, setValueAtTime: write, setTargetAtTime: write, exponentialRampToValueAtTime: write };
  }

  #node(params: object) {
    // connect returns its argument, as the real one does, so chained calls work.
    const node = { context: this, connect: (next: unknown) => next, disconnect() {}, start() {}, stop() {} };
    return { ...node, ...params };
  }

  readonly createOscillator = () => this.#node({ type: "", frequency: this.#param("frequency") });
  readonly createGain = () => this.#node({ gain: this.#param("gain") });
  readonly createStereoPanner = () => this.#node({ pan: this.#param("pan") });
}

afterEach(() => vi.unstubAllGlobals());

test("a sound is scheduled at once, with silence and clicks in their places, and can be stopped", async () => {
  vi.stubGlobal("AudioContext", RecordingContext);
  const sample = (hz: number | null, pan: number, tick = false): AudioSample => ({
    x: 0,
    y: 0,
    hz,
    pan,
    tick,
  });
  // Three samples have two gaps, so 2000 ms puts them 1 s apart, after a lead of 0.05 s.
  const end = playAudioGraph([sample(220, -1), sample(null, 0), sample(440, 1, true)], 2000);
  // In order of the calls, not of time: the final fade at 2.050 follows the click's 2.090.
  expect(RecordingContext.log).toEqual([
    "frequency 220 @0.050",
    "gain 0.18 @0.050",
    "pan -1 @0.050",
    "gain 0 @1.050",
    "pan 0 @1.050",
    "frequency 440 @2.050",
    "gain 0.18 @2.050",
    "pan 1 @2.050",
    "gain 0.0001 @2.050",
    "gain 0.12 @2.054",
    "gain 0.0001 @2.090",
    "gain 0 @2.050",
  ]);
  // The fake oscillator never fires onended, so only stopping can settle the promise awaited next.
  stopAudioGraph();
  await end;
});
