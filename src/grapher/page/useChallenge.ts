/*
 * Compares the visible lines with the targets of a challenge once the document has rested for a
 * moment. Changed items or a new analysis restart the wait, and the previous result stays until it
 * is over.
 */
import { useEffect, useState } from "react";
import type { DocAnalysis } from "../analysis/index.ts";
import type { ShownView } from "../canvas/shownView.ts";
import { visibleItems } from "../canvas/visibleItems.ts";
import { type ChallengeResult, matchTargets } from "../challenge/index.ts";
import type { GraphItem } from "../document/graphDocument.ts";

const PAUSE = 250;

/** Which lines draw the targets of the challenge; null without one. `onDone` is called when the last one fits. */
export function useChallenge(
  items: readonly GraphItem[],
  analysis: DocAnalysis,
  shown: ShownView,
  onDone: () => void,
): ChallengeResult | null {
  const [result, setResult] = useState<ChallengeResult | null>(null);
  const hasTargets = analysis.targets.length > 0;
  useEffect(() => {
    if (!hasTargets) {
      setResult(null);
      return;
    }
    const timer = setTimeout(() => {
      const lines = visibleItems(items, analysis.byId).lines.map((line) => line.analysis);
      // The view is asked for when the timer fires, not when it is set.
      setResult(matchTargets(analysis.targets, lines, shown.current()));
    }, PAUSE);
    return () => clearTimeout(timer);
  }, [items, analysis, shown, hasTargets]);

  const isDone = result?.done ?? false;
  // Depends on the boolean, so further results that are done do not call `onDone` again. A new
  // `onDone` function would, so it should stay the same between renders.
  useEffect(() => {
    if (isDone) onDone();
  }, [isDone, onDone]);
  return result;
}
