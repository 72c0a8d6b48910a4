/*
 * Draws the entry page of a manual, with either its numbered chapters or the results of a search
 * in their place. The typed query decides which: as soon as it yields at least one search word,
 * the list of chapters gives way to the found sections. Both lead onwards through onOpen, and the
 * manual itself arrives already loaded.
 */
import { useMemo, useState } from "react";
import { SpokenResults } from "../../ui/controls/SpokenResults.tsx";
import { modelName } from "../../ui/services/modelNames.ts";
import { searchWithWordings } from "../../ui/services/questions.ts";
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { ModelArt } from "../art/CalculatorArt.tsx";
import { familyOf } from "../art/colors.ts";
import { findSections } from "../manuals.ts";
import type { Manual } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { familyColors, searchWords } from "../search/index.ts";
import { Banner } from "../sheet/Banner.tsx";
import { FoundSections } from "../sheet/FoundSections.tsx";
import { SearchField } from "../sheet/SearchField.tsx";

export interface ManualHomeProps {
  readonly model: string;
  readonly manual: Manual;
  readonly onOpen: (route: HelpRoute) => void;
}

/**
 * Mounted only while the query has search words. That matters because findSections accepts a
 * section when every word is in it, which an empty list of words fulfils for all sections.
 */
function Found({ model, manual, onOpen, query }: ManualHomeProps & { readonly query: string }) {
  // Each wording of the question is split into words and searched on its own. The memo keeps the
  // result until the model, manual or query changes.
  const sections = useMemo(
    () => searchWithWordings(query, (wording) => findSections(model, manual, searchWords(wording))),
    [model, manual, query],
  );
  // One sentence for two uses: it is given to SpokenResults and also shown when the list is empty,
  // so that both say the same.
  const nothing = translate("help.noResults", { q: query.trim() });
  return (
    <div>
      <SpokenResults
        query={query}
        titles={sections.map(({ section }) => ({ title: section.title, lang: "en" }))}
        nothing={nothing}
      />
      {sections.length === 0 && <p>{nothing}</p>}
      <FoundSections model={model} sections={sections} onOpen={onOpen} isNumbered />
    </div>
  );
}

/** A manual's first page: its contents and a search through all its sections. */
export function ManualHome({ model, manual, onOpen }: ManualHomeProps) {
  const [query, setQuery] = useState("");
  const { chapters } = manual;
  // Chapters are flattened to sections and these to blocks, since examples are counted over the
  // whole manual.
  const blocks = chapters.flatMap(({ sections }) => sections).flatMap((section) => section.blocks);
  // Blocks have no common type field here; one counts as an example when it has an example
  // property.
  const examples = blocks.filter((block) => "example" in block).length;
  return (
    <div className="help-page">
      <Banner
        color={familyColors[familyOf(model)]}
        art={<ModelArt model={model} />}
        kicker={translate("help.manualCard")}
        title={modelName(model)}
      >
        <p>{translate("manual.stats", { chapters: chapters.length, examples })}</p>
      </Banner>
      <p lang="en">{manual.intro}</p>
      {getLanguage() !== "en" && <p className="help-note">{translate("manual.englishOnly")}</p>}
      <SearchField label={translate("manual.search")} value={query} onChange={setQuery} />
      {searchWords(query).length > 0 ? (
        <Found model={model} manual={manual} onOpen={onOpen} query={query} />
      ) : (
        <ol className="help-rows hm-contents" lang="en">
          {chapters.map(({ id, title, summary }, index) => (
            <li key={id}>
              <button
                type="button"
                className="help-row"
                onClick={() => onOpen({ v: "manual", id: model, ch: id })}
              >
                <span className="hm-number">{index + 1}</span>
                <span className="help-row-words">
                  <strong>{title}</strong>
                  <span>{summary}</span>
                </span>
              </button>
            </li>
          ))}
        </ol>
      )}
    </div>
  );
}
