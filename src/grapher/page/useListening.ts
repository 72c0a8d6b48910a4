/*
 * Turns a curve of the graph into sound and tells the page whether it is sounding. A press of the
 * toggle picks a function, takes its samples over the view shown at that moment and hands them to
 * the audio player. While `isPlaying` is true, the next press only stops the sound.
 */
import { useCallback, useEffect, useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import type { DocAnalysis, RealFunction } from "../analysis/index.ts";
import type { ShownView } from "../canvas/shownView.ts";
import { functionsOfX, visibleItems } from "../canvas/visibleItems.ts";
import { sampleForAudio } from "../describe/index.ts";
import type { GraphItem } from "../document/graphDocument.ts";
import { withDeadline } from "../geometry/index.ts";
import { playAudioGraph, stopAudioGraph } from "./audioGraph.ts";

const SAMPLES = 160;
const DURATION = 3200;
/** The milliseconds before a slow curve falls silent. */
const LONGEST_SAMPLING = 1000;

/** The selected line's function, or the first one that is drawn. */
function functionToPlay(
  items: readonly GraphItem[],
  { byId }: DocAnalysis,
  selected: string | null,
): RealFunction | undefined {
  // Items without a function of x drop out here, so `playable[0]` is the first that can be heard,
  // not merely the first drawn.
  const playable = visibleItems(items, byId).lines.flatMap(({ item, analysis }) => {
    const [f] = functionsOfX(analysis);
    return f ? [{ id: item.id, f }] : [];
  });
  return (playable.find(({ id }) => id === selected) ?? playable[0])?.f;
}

interface Listening {
  readonly isPlaying: boolean;
  readonly toggle: (items: readonly GraphItem[], analysis: DocAnalysis, selected: string | null) => void;
}

/** Plays a curve as a tone that rises and falls with it. */
export function useListening(
  shown: ShownView,
  showToast: (text: string) => void,
  announce: (text: string) => void,
): Listening {
  const [isPlaying, setIsPlaying] = useState(false);
  // Nothing runs on mounting: the effect only returns its cleanup, which silences the tone when
  // the page goes away.
  useEffect(() => stopAudioGraph, []);
  const toggle: Listening["toggle"] = useCallback(
    (items, analysis, selected) => {
      if (isPlaying) {
        stopAudioGraph();
        return;
      }
      const f = functionToPlay(items, analysis, selected);
      if (!f) {
        showToast(translate("grapher.a11y.noAudio"));
        return;
      }
      announce(translate("grapher.a11y.playing"));
      setIsPlaying(true);
      // The deadline is one moment on the clock of `performance.now()`, shared by all the samples
      // rather than granted to each.
      const heard = withDeadline(f, performance.now() + LONGEST_SAMPLING);
      // `finally` resets the state after a failure too; the stopping branch above leaves that to
      // this promise.
      playAudioGraph(sampleForAudio(heard, shown.current(), SAMPLES), DURATION).finally(() =>
        setIsPlaying(false),
      );
    },
    [isPlaying, shown, showToast, announce],
  );
  return { isPlaying, toggle };
}
