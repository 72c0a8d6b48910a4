import { useEffect, useRef } from "react";
import type { ItemAnalysis } from "../analysis/index.ts";
import { type SliderDirection, stepSlider } from "../document/stepSlider.ts";
import { fineStep, sliderRangeOf, writeSlider } from "../list/sliderRange.ts";
import type { GraphWork } from "./graphWork.ts";

/** After a pause of the browser the slider goes on from where it was. */
const LONGEST_STEP = 0.1;

interface Position {
  readonly exact: number;
  readonly direction: SliderDirection;
  /** What the last frame wrote; another text is the person's own. */
  readonly text: string;
}

/** Moves the playing sliders, a step a frame. None of it can be undone. */
export function useSliderPlay(
  work: GraphWork,
  playing: ReadonlySet<string>,
  analysisOf: (id: string) => ItemAnalysis | undefined,
): void {
  // Kept from one play to the next, so that a slider goes on in its direction.
  const positions = useRef(new Map<string, Position>()).current;
  useEffect(() => {
    if (playing.size === 0) return;
    let last = performance.now();
    const play = (now: number) => {
      const seconds = Math.min(LONGEST_STEP, Math.max(0, now - last) / 1000);
      last = now;
      const { items } = work.document;
      const moved = items.map((item) => {
        const value = analysisOf(item.id)?.slider?.value;
        if (item.type !== "expr" || value === undefined || !playing.has(item.id)) return item;
        const range = sliderRangeOf(item, value);
        const before = positions.get(item.id);
        const from = before?.text === item.text ? before.exact : value;
        const { p, dir, v } = stepSlider(from, before?.direction ?? 1, range, seconds);
        const text = writeSlider(item.text, v, { ...range, step: fineStep(range) });
        positions.set(item.id, { exact: p, direction: dir, text });
        return text === item.text ? item : { ...item, text };
      });
      if (moved.some((item, index) => item !== items[index])) work.changeQuietly({ items: moved });
      frame = requestAnimationFrame(play);
    };
    let frame = requestAnimationFrame(play);
    return () => cancelAnimationFrame(frame);
  }, [playing, positions, work, analysisOf]);
}
