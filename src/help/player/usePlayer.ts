/*
 * Loads an example's frames and moves through them on timers. Each key takes two phases: after a
 * pause `aim` goes one frame ahead, and after the pointer's travel time `shown` catches up.
 * Pausing, stepping and new frames change the state, and the effect's cleanup then drops the
 * pending timer.
 */
import { useEffect, useState } from "react";
import { clamp } from "../../base/clamp.ts";
import { GRAPH_DRAW_MS, prefersReducedMotion, useGraphDrawing } from "../../ui/display/index.ts";
import { type ExampleFrame, loadFrames, type PlayedExample } from "../playback/frames.ts";
import { PLAY_TIMING } from "../playback/playback.ts";

export const playSpeeds = ["slow", "normal", "fast"] as const;
export type PlaySpeed = (typeof playSpeeds)[number];

interface SpeedTimes {
  /** After a key, in milliseconds. */
  readonly dwell: number;
  /** The pointer's way to the next key. */
  readonly move: number;
  /** Before a new step, besides `dwell`. */
  readonly step: number;
  /** How much of its usual time a graph takes to be drawn. */
  readonly draw: number;
}

export const PLAY_SPEEDS: Readonly<Record<PlaySpeed, SpeedTimes>> = {
  slow: { dwell: 1000, move: 1000, step: 900, draw: 1.4 },
  normal: { ...PLAY_TIMING, draw: 1 },
  fast: { dwell: 250, move: 350, step: 300, draw: 0.5 },
};

const beforeFirstKey = 350;

type Loaded = readonly ExampleFrame[] | "failed" | null;

function useFrames(model: string, example: PlayedExample): Loaded {
  const [loaded, setLoaded] = useState<Loaded>(null);
  useEffect(() => {
    // A slow load for an earlier example must not replace the frames of the current one.
    let isCurrent = true;
    const keep = (frames: Loaded) => {
      if (isCurrent) setLoaded(frames);
    };
    setLoaded(null);
    loadFrames(model, example.steps).then(keep, () => keep("failed"));
    return () => {
      isCurrent = false;
    };
  }, [model, example]);
  return loaded;
}

/** Plays an example's frames. The pointer is on its way to frame `aim` while `shown` is still in view. */
export function usePlayer(model: string, example: PlayedExample) {
  const loaded = useFrames(model, example);
  const frames = loaded === "failed" ? null : loaded;
  const [speed, setSpeed] = useState<PlaySpeed>("normal");
  const [{ shown, aim }, setPlace] = useState({ shown: 0, aim: 0 });
  const [isPlaying, setPlaying] = useState(false);
  useEffect(() => {
    setPlace({ shown: 0, aim: 0 });
    setPlaying(frames !== null && !prefersReducedMotion());
  }, [frames]);

  const times = PLAY_SPEEDS[speed];
  const drawTime = prefersReducedMotion() ? 0 : Math.round((GRAPH_DRAW_MS[model] ?? 0) * times.draw);
  const { screen, drawing } = useGraphDrawing(frames?.[shown]?.screen, drawTime);

  const last = (frames?.length ?? 1) - 1;
  useEffect(() => {
    // A graph is drawn to its end before the time for the next key starts.
    if (!isPlaying || !frames || drawing) return;
    if (shown >= last) return setPlaying(false);
    if (aim > shown) {
      const arrival = setTimeout(() => setPlace({ shown: aim, aim }), times.move);
      return () => clearTimeout(arrival);
    }
    // At slow speed the pointer sets off after 350 + 900 ms from frame 0, after 1000 within a step
    // and after 1900 before a new one.
    const isNewStep = shown === 0 || frames[shown + 1]?.step !== frames[shown]?.step;
    const delay = (shown === 0 ? beforeFirstKey : times.dwell) + (isNewStep ? times.step : 0);
    const departure = setTimeout(() => setPlace({ shown, aim: shown + 1 }), delay);
    return () => clearTimeout(departure);
  }, [isPlaying, frames, drawing, shown, aim, last, times]);

  // Moves both together, so no travel is left pending.
  const show = (place: number) => setPlace({ shown: place, aim: place });
  return {
    frames,
    hasFailed: loaded === "failed",
    screen,
    shown,
    aim,
    last,
    speed,
    setSpeed,
    isPlaying,
    togglePlaying() {
      // `aim` may stay one ahead; playing on then starts that travel time afresh.
      if (isPlaying) return setPlaying(false);
      if (prefersReducedMotion()) return show(last);
      if (shown === last) show(0);
      setPlaying(true);
    },
    /** One key back or on. */
    go(by: -1 | 1) {
      setPlaying(false);
      // Counts from the frame in view, so a step forward during the pointer's travel lands on the
      // aimed key and doesn't skip it.
      show(clamp(shown + by, 0, last));
    },
  };
}

export type Player = ReturnType<typeof usePlayer>;
