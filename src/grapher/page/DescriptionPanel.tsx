import { useEffect, useMemo, useRef, useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { DocAnalysis, ItemAnalysis } from "../analysis/index.ts";
import type { ShownView } from "../canvas/shownView.ts";
import { visibleItems } from "../canvas/visibleItems.ts";
import { describeItem, describeSentences } from "../describe/index.ts";
import type { GraphItem, ViewRect } from "../document/graphDocument.ts";
import { limitItem } from "../geometry/index.ts";

interface DescriptionPanelProps {
  readonly items: readonly GraphItem[];
  readonly analysis: DocAnalysis;
  readonly shown: ShownView;
  readonly announce: (text: string) => void;
}

const REST = 250;
/** The milliseconds for all sentences together. */
const LONGEST = 2000;

/** The view once the hand has let go of it: describing a graph takes longer than a frame. */
function useRestingView(shown: ShownView): ViewRect {
  const [view, setView] = useState(shown.current);
  useEffect(() => {
    let timer = setTimeout(() => setView(shown.current()), 0);
    const stop = shown.subscribe(() => {
      clearTimeout(timer);
      timer = setTimeout(() => setView(shown.current()), REST);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [shown]);
  return view;
}

function sentencesFor(n: number, item: ItemAnalysis, view: ViewRect, until: number): string | undefined {
  try {
    const isLate = { hit: false };
    const description = describeItem(limitItem(item, until, isLate), view);
    if (!description) return undefined;
    // A few of the points would pass for all of them.
    return describeSentences(n, isLate.hit ? { ...description, pois: [] } : description);
  } catch {
    return undefined;
  }
}

/** What the graph shows, in words: a sentence or two for each drawn item. */
export function DescriptionPanel({ items, analysis, shown, announce }: DescriptionPanelProps) {
  const view = useRestingView(shown);
  const bullets = useMemo(() => {
    const { lines, tables } = visibleItems(items, analysis.byId);
    const drawn = new Map([...lines, ...tables].map((visible) => [visible.item.id, visible.analysis]));
    const end = performance.now() + LONGEST;
    return items.flatMap(({ id }, index) => {
      const found = drawn.get(id);
      const now = performance.now();
      const until = now + (end - now) / (items.length - index);
      const text = found && sentencesFor(index + 1, found, view, until);
      return text ? [{ id, text }] : [];
    });
  }, [items, analysis, view]);
  const sentences = bullets.map(({ text }) => text).join(" ") || translate("grapher.a11y.nothing");
  const panel = useRef<HTMLElement>(null);
  const show = useStableCallback(() => {
    announce(sentences);
    // It stands below the lines, often out of sight.
    panel.current?.scrollIntoView({ block: "nearest" });
  });
  // Only when it is switched on: later changes can be read in the list.
  useEffect(show, [show]);
  return (
    <section ref={panel} className="gc-description" aria-labelledby="gc-description">
      <h2 id="gc-description">{translate("grapher.a11y.description")}</h2>
      {bullets.length === 0 && <p>{translate("grapher.a11y.nothing")}</p>}
      <ul>
        {bullets.map(({ id, text }) => (
          <li key={id}>{text}</li>
        ))}
      </ul>
    </section>
  );
}
