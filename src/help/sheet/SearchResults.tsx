import { memo, useEffect, useMemo, useState } from "react";
import { modelName } from "../../ui/services/modelNames.ts";
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { ModelArt } from "../art/CalculatorArt.tsx";
import { useGuideTranslations } from "../guideTexts.ts";
import { hasManual, type IndexedSection, loadManual, searchManual, sectionScore } from "../manuals.ts";
import type { Manual } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { entryScore, type HelpSearchEntry } from "../search/searchHelp.ts";
import { searchInPageLanguage } from "../search/searchInPageLanguage.ts";
import { searchWords } from "../search/searchText.ts";
import { FoundSections } from "./FoundSections.tsx";
import { GuideListItem } from "./GuideListItem.tsx";

export interface SearchResultsProps {
  /** Not blank. */
  readonly query: string;
  readonly active: string;
  readonly onOpen: (route: HelpRoute) => void;
}

/** The manual of the model in use, which only a search needs on the start page; null while it loads. */
function useManual(model: string, query: string): Manual | undefined | null {
  const [manual, setManual] = useState<Manual | undefined | null>(hasManual(model) ? null : undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a manual that couldn't be fetched is tried again
  useEffect(() => {
    if (manual || !hasManual(model)) return;
    let isCurrent = true;
    loadManual(model).then((loaded) => {
      if (isCurrent) setManual(loaded);
    });
    return () => {
      isCurrent = false;
    };
  }, [model, query]);
  return manual;
}

/**
 * Whether the guides stand above the manual. A long section holds the words of almost any question, so the manual comes
 * first only where it fits as well, and not on pages in other languages, since it is in English.
 */
function areGuidesFirst(query: string, guide?: HelpSearchEntry, section?: IndexedSection): boolean {
  if (!guide || !section) return false;
  const wanted = searchWords(query);
  return getLanguage() !== "en" || entryScore(guide, wanted) > sectionScore(section, wanted);
}

/** Drawn anew only for another question: the list is long, and each letter that is typed draws the page around it. */
export const SearchResults = memo(function SearchResults({ query, active, onOpen }: SearchResultsProps) {
  useGuideTranslations();
  const manual = useManual(active, query);
  // Not kept for the next drawing: that one may come because the translated titles have arrived.
  const hits = searchInPageLanguage(query);
  const sections = useMemo(
    () => (manual ? searchManual(active, manual, query) : []),
    [active, manual, query],
  );
  const isEmpty = hits.length === 0 && sections.length === 0;
  const guidesFirst = areGuidesFirst(query, hits[0], sections[0]);
  const inManual = sections.length > 0 && (
    <>
      <h4>{translate("manual.inManual", { model: modelName(active) })}</h4>
      <FoundSections model={active} sections={sections} onOpen={onOpen} />
    </>
  );
  return (
    <div aria-live="polite">
      {isEmpty && manual !== null && <p>{translate("help.noResults", { q: query.trim() })}</p>}
      {isEmpty && manual === null && <p>{translate("common.loading")}</p>}
      {!guidesFirst && inManual}
      {!guidesFirst && inManual && hits.length > 0 && <h4>{translate("help.guides")}</h4>}
      <ul className="help-rows">
        {hits.map(({ key, summary }) => {
          const id = key.slice(2);
          if (key.startsWith("g:")) {
            return (
              <GuideListItem
                key={key}
                id={id}
                model={active}
                onOpen={(guide) => onOpen({ v: "guide", id: guide })}
              />
            );
          }
          return (
            <li key={key}>
              <button type="button" className="help-row" onClick={() => onOpen({ v: "model", id })}>
                <span className="help-row-art">
                  <ModelArt model={id} />
                </span>
                <span className="help-row-words">
                  <strong>{translate("help.quickRef", { model: modelName(id) })}</strong>
                  <span>{summary}</span>
                </span>
              </button>
            </li>
          );
        })}
      </ul>
      {guidesFirst && inManual}
    </div>
  );
});
