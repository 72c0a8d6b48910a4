/*
 * Shows a searchable list of example cards or, in its place, the lesson of one example. The
 * `lesson` id from the owner decides which: a card calls `onLesson` with its id, the lesson's back
 * button calls it with null, and the next render follows. The chosen category and the search text
 * are local state of this component, so they survive opening a lesson and coming back, but not an
 * unmount. Both go through `findExamples`, where a search that isn't blank overrides the category.
 */
import { useLayoutEffect, useMemo, useRef, useState } from "react";
import type { GraphSpec } from "../../machines/contract.ts";
import { SpokenResults } from "../../ui/controls/SpokenResults.tsx";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { findExamples } from "./findExamples.ts";
import { GraphLesson } from "./GraphLesson.tsx";
import { GraphThumb } from "./GraphThumb.tsx";
import {
  type GraphExample,
  type GraphExampleCategory,
  graphExampleCategories,
  graphExamples,
} from "./graphExamples.ts";
import "./gallery.css";

type Filter = GraphExampleCategory | "all";

/**
 * The chips are drawn in this order, so "all" comes last.
 */
const filters: readonly Filter[] = [...graphExampleCategories, "all"];

export interface GraphExamplesGalleryProps {
  readonly onPick: (spec: GraphSpec) => void;
  /** Plays an example key by key on the calculator; not given where nothing can play it. */
  readonly onShow?: (example: GraphExample) => void;
  /**
   * Asked about the opened example only. A false answer withholds `onShow` from the lesson, which
   * then has no button for it; left out, it counts as true.
   */
  readonly canShow?: (example: GraphExample) => boolean;
  /** The id of the open lesson. The owner keeps it, so that it is still open when somebody comes back. */
  readonly lesson: string | null;
  readonly onLesson: (id: string | null) => void;
}

function FilterChips({ chosen, onChoose }: { chosen: Filter; onChoose: (filter: Filter) => void }) {
  return (
    <fieldset className="gallery-chips" aria-label={translate("graphEx.title")}>
      {filters.map((filter) => (
        <button
          key={filter}
          type="button"
          className={filter === "start" ? "gallery-start" : undefined}
          aria-pressed={filter === chosen}
          onClick={() => onChoose(filter)}
        >
          {translate(filter === "all" ? "graphEx.all" : `graphEx.cat.${filter}`)}
        </button>
      ))}
    </fieldset>
  );
}

/** Ready-made graphs from a flat line to polar roses, each with a lesson of its own. */
export function GraphExamplesGallery(props: GraphExamplesGalleryProps) {
  const { onPick, onShow, canShow = () => true, lesson, onLesson } = props;
  const language = useLanguage();
  const [filter, setFilter] = useState<Filter>("start");
  const [search, setSearch] = useState("");
  // biome-ignore lint/correctness/useExhaustiveDependencies: the search looks through translated texts
  const found = useMemo(() => findExamples(filter, search), [filter, search, language]);

  const cards = useRef<HTMLDivElement>(null);
  // The lesson id of the previous commit, null before the first one. It tells a return from a
  // lesson apart from a first mount without one, which must not take the focus.
  const left = useRef<string | null>(null);
  // The button that closed the lesson is gone: the keyboard goes on from the lesson's card.
  useLayoutEffect(() => {
    if (lesson === null && left.current !== null) {
      const card = cards.current?.querySelector<HTMLElement>(`[data-example="${left.current}"]`);
      // The example's card can be missing, for instance when the owner kept a lesson from another
      // category while a fresh mount starts at "start". Then the first card gets the focus, and
      // with an empty list nothing does.
      (card ?? cards.current?.querySelector("button"))?.focus();
    }
    left.current = lesson;
  }, [lesson]);

  // An id that matches no example falls through to the list. The hooks all stand above this early
  // return, because React needs the same hooks in the same order at every render.
  const opened = graphExamples.find(({ id }) => id === lesson);
  if (opened) {
    return (
      <GraphLesson
        example={opened}
        onBack={() => onLesson(null)}
        onPick={onPick}
        onShow={canShow(opened) ? onShow : undefined}
      />
    );
  }
  return (
    <div className="gallery">
      <input
        type="search"
        className="field"
        aria-label={translate("graphEx.search")}
        placeholder={translate("graphEx.search")}
        value={search}
        onChange={({ target }) => setSearch(target.value)}
      />
      <FilterChips chosen={filter} onChoose={setFilter} />
      {filter === "start" && search.trim() === "" && <p>{translate("graphEx.startIntro")}</p>}
      {search.trim() !== "" && (
        <SpokenResults
          query={search}
          titles={found.map(({ titleKey }) => ({ title: translate(titleKey) }))}
          nothing={translate("graphEx.none")}
        />
      )}
      {found.length === 0 && <p>{translate("graphEx.none")}</p>}
      <div ref={cards} className="gallery-cards">
        {found.map(({ id, spec, titleKey, descKey }) => (
          <button key={id} type="button" data-example={id} onClick={() => onLesson(id)}>
            <GraphThumb spec={spec} />
            <strong>
              <WholeFormulas>{translate(titleKey)}</WholeFormulas>
            </strong>
            <span>{translate(descKey)}</span>
          </button>
        ))}
      </div>
    </div>
  );
}
