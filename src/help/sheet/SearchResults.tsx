import { memo, useEffect, useMemo, useState } from "react";
import { SpokenResults } from "../../ui/controls/SpokenResults.tsx";
import { modelName } from "../../ui/services/modelNames.ts";
import { searchWithWordings, wordingsOf } from "../../ui/services/questions.ts";
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { ModelArt } from "../art/CalculatorArt.tsx";
import { guideTitle, useGuideTranslations } from "../guideTexts.ts";
import { hasManual, type IndexedSection, loadManual, searchManual, sectionScore } from "../manuals.ts";
import type { Manual } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { guidesById } from "../search/index.ts";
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

/** In milliseconds. A manual that takes longer comes when people read the guides already, or reach for one. */
const glance = 300;

interface FetchedManual {
  /** Undefined when the model has none; null while it loads. */
  readonly manual: Manual | undefined | null;
  /** The question whose guides were being read when it came. */
  readonly interrupted?: string;
}

/** The manual of the model in use, which only a search needs on the start page. */
function useManual(model: string, query: string): FetchedManual {
  const [fetched, setFetched] = useState<FetchedManual>({ manual: hasManual(model) ? null : undefined });
  const [drawnAt] = useState(() => performance.now());
  const { manual } = fetched;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a manual that couldn't be fetched is tried again
  useEffect(() => {
    if (manual || !hasManual(model)) return;
    let isCurrent = true;
    loadManual(model).then((loaded) => {
      const isLate = performance.now() - drawnAt > glance;
      if (isCurrent) setFetched({ manual: loaded, interrupted: isLate ? query : undefined });
    });
    return () => {
      isCurrent = false;
    };
  }, [model, query]);
  return fetched;
}

/**
 * Whether the guides stand above the manual. A long section holds the words of almost any question, so the manual comes
 * first only where it fits as well, and not on pages in other languages, since it is in English.
 */
function areGuidesFirst(query: string, guide?: HelpSearchEntry, section?: IndexedSection): boolean {
  if (!guide || !section) return false;
  if (getLanguage() !== "en") return true;
  const scores = wordingsOf(query).map((wording) => {
    const wanted = searchWords(wording);
    return [entryScore(guide, wanted), sectionScore(section, wanted)] as const;
  });
  const [ofGuide, ofSection] = scores.find((both) => Math.max(...both) > 0) ?? [0, 0];
  return ofGuide > ofSection;
}

function entryTitle({ key }: HelpSearchEntry): string {
  const id = key.slice(2);
  const guide = guidesById.get(id);
  return guide ? guideTitle(guide) : translate("help.quickRef", { model: modelName(id) });
}

/** Drawn anew only for another question: the list is long, and each letter that is typed draws the page around it. */
export const SearchResults = memo(function SearchResults({ query, active, onOpen }: SearchResultsProps) {
  useGuideTranslations();
  const { manual, interrupted } = useManual(active, query);
  // Not kept for the next drawing: that one may come because the translated titles have arrived.
  const hits = searchInPageLanguage(query);
  const sections = useMemo(
    () => (manual ? searchWithWordings(query, (wording) => searchManual(active, manual, wording)) : []),
    [active, manual, query],
  );
  const isEmpty = hits.length === 0 && sections.length === 0;
  const guidesFirst = query === interrupted || areGuidesFirst(query, hits[0], sections[0]);
  const inManual = sections.length > 0 && (
    <>
      <h4>{translate("manual.inManual", { model: modelName(active) })}</h4>
      <FoundSections model={active} sections={sections} onOpen={onOpen} />
    </>
  );
  const guideTitles = hits.map((entry) => ({ title: entryTitle(entry) }));
  const sectionTitles = sections.map(({ section }) => ({ title: section.title, lang: "en" as const }));
  const titles = guidesFirst ? [...guideTitles, ...sectionTitles] : [...sectionTitles, ...guideTitles];
  const nothing = translate("help.noResults", { q: query.trim() });
  return (
    <div>
      <SpokenResults
        query={query}
        titles={isEmpty && manual === null ? undefined : titles}
        nothing={nothing}
      />
      {isEmpty && manual !== null && <p>{nothing}</p>}
      {isEmpty && manual === null && <p>{translate("common.loading")}</p>}
      {!guidesFirst && inManual}
      {!guidesFirst && inManual && hits.length > 0 && <h4>{translate("help.guides")}</h4>}
      <ul className="help-rows">
        {hits.map((hit) => {
          const { key, summary } = hit;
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
                  <strong>{entryTitle(hit)}</strong>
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
