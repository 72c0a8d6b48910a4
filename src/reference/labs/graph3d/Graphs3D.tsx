/*
 * Shows a gallery of example graphs and, once a card is pressed, the graphing lab in its place
 * with that example loaded. The chosen preset is the only state: null means the gallery. Since
 * each view replaces the other, an effect moves the keyboard focus after each switch, finding its
 * target by class or data attribute within the root element that both views provide.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { componentOnDemand } from "../../../ui/page/index.ts";
import { useLanguage } from "../../../ui/services/texts.ts";
import { EntryLoading } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { GALLERY_PRESETS, type GalleryPreset } from "../../surfaces/index.ts";
import type { Graph3DProps } from "./Graph3D.tsx";
import { GraphGlyph } from "./glyphs.tsx";
import "../../library/library.css";
import "./graph3d.css";

/**
 * The import at the top is of a type only, so the lab's code is loaded when it is first needed and
 * not with the gallery.
 */
const Graph3D = componentOnDemand<Graph3DProps>(
  async () => (await import("./Graph3D.tsx")).default,
  EntryLoading,
);

interface CardsProps {
  readonly presets: readonly GalleryPreset[];
  readonly onOpen: (preset: GalleryPreset) => void;
}

function Cards({ presets, onOpen }: CardsProps) {
  return (
    <div className="g3g-grid">
      {presets.map((preset) => {
        const { id, eq } = preset;
        const name = labText(`lab.g3.p.${id}`);
        return (
          <button
            key={id}
            type="button"
            className="g3g-card"
            data-preset={id}
            aria-label={labText("lab.g3.gal.open", { name })}
            onClick={() => onOpen(preset)}
          >
            <GraphGlyph id={id} />
            <strong>{name}</strong>
            <code dir="ltr">{eq}</code>
            <span>{labText(`lab.g3.short.${id}`)}</span>
          </button>
        );
      })}
    </div>
  );
}

const starters = GALLERY_PRESETS.filter(({ starter }) => starter);
const others = GALLERY_PRESETS.filter(({ starter }) => !starter);

/** Graphs in space to choose from; the chosen one opens in the 3D graphing lab. */
export default function Graphs3DPage() {
  useLanguage();
  const [chosen, setChosen] = useState<GalleryPreset | null>(null);
  const root = useRef<HTMLDivElement>(null);
  const last = useRef<GalleryPreset | null>(null);
  // The button that was pressed is gone: the keyboard goes on from what took its place.
  useLayoutEffect(() => {
    // Has to be read before the next line overwrites last. Opening a card aims at the back button;
    // going back aims at the card that was open; on the first render both are null and the focus
    // stays where it is.
    const next = chosen ? ".library-back" : last.current && `[data-preset="${last.current.id}"]`;
    last.current = chosen;
    if (!next) return;
    if (chosen) root.current?.scrollIntoView();
    // When opening, the root has just been scrolled into view, and focusing must not scroll again.
    // On the way back, scrolling is wanted, as the card may lie far down the page.
    root.current?.querySelector<HTMLElement>(next)?.focus({ preventScroll: chosen !== null });
  }, [chosen]);

  if (chosen)
    return (
      <div className="vqr-root" ref={root}>
        <button type="button" className="btn library-back g3g-back" onClick={() => setChosen(null)}>
          <span aria-hidden="true">‹</span> {labText("lab.g3.gal.title")}
        </button>
        <Graph3D initial={chosen} />
      </div>
    );
  return (
    <div className="vqr-root" ref={root}>
      <h2 className="g3g-title">{labText("lab.g3.gal.title")}</h2>
      <div className="g3g-how">
        <h3>{labText("lab.g3.gal.howTitle")}</h3>
        <p>{labText("lab.g3.gal.how")}</p>
      </div>
      <h3>{labText("lab.g3.gal.start")}</h3>
      <Cards presets={starters} onOpen={setChosen} />
      <h3>{labText("lab.g3.gal.more")}</h3>
      <Cards presets={others} onOpen={setChosen} />
    </div>
  );
}
