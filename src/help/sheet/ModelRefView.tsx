/*
 * Draws the key reference of one model: a banner, the way back to its main screen, the keys, then
 * menus, modes and tips. The words come from `modelRefs`, while the keys come from the hints of
 * the keypad, so the two can change apart from each other. The one state that lives here is the
 * text that filters the keys.
 */
import { useId, useState } from "react";
import { Keycap, type KeyHint, KeyHintLayers } from "../../keypad/index.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { ModelArt } from "../art/CalculatorArt.tsx";
import { familyOf } from "../art/colors.ts";
import type { RefItem } from "../records.ts";
import { familyColors, keyHintRows, modelRefs, normalizeSearchText } from "../search/index.ts";
import { Banner } from "./Banner.tsx";
import { HomeKeys } from "./HomeKeys.tsx";
import { SearchField } from "./SearchField.tsx";

export interface ModelRefViewProps {
  /**
   * The id under which both the reference and the key hints are looked up.
   */
  readonly model: string;
  /** Without it the page offers no manual. */
  readonly onOpenManual?: () => void;
}

/**
 * The title arrives translated, the items are in English. Names serve as keys of the list, so they
 * must differ within it.
 */
function RefItems({ title, items }: { readonly title: string; readonly items: readonly RefItem[] }) {
  // Without items the heading goes too.
  if (items.length === 0) return null;
  return (
    <section>
      <h4>{title}</h4>
      <dl className="help-items" lang="en">
        {items.map(({ name, what }) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>{what}</dd>
          </div>
        ))}
      </dl>
    </section>
  );
}

/**
 * Joins the legends and descriptions of all of a key's rows into one text, so a key is found by
 * any of its layers. `wanted` must be normalized already, or the comparison would miss texts that
 * differ just in form. An empty `wanted` is contained in every text and lets all keys through.
 */
function holdsText({ rows }: KeyHint, wanted: string): boolean {
  return normalizeSearchText(rows.map(({ legend, desc = "" }) => `${legend} ${desc}`).join(" ")).includes(
    wanted,
  );
}

function KeyCards({ model }: { readonly model: string }) {
  const [filter, setFilter] = useState("");
  // The field keeps the text as typed; this normalized copy is for comparing alone.
  const wanted = normalizeSearchText(filter);
  // The rows of the keypad are flattened into one list, in which the keys keep their order.
  const hints = keyHintRows(model)
    .flat()
    .filter((hint) => holdsText(hint, wanted));
  return (
    <section>
      <h4>{translate("help.keys")}</h4>
      <SearchField label={translate("help.filterKeys")} value={filter} onChange={setFilter} />
      <div className="help-keys" lang="en">
        {hints.map((hint) => (
          <div key={hint.id} className="help-key">
            <Keycap cap={hint} model={model} />
            <KeyHintLayers hint={hint} />
          </div>
        ))}
      </div>
    </section>
  );
}

/** What every key, menu and mode of a model does. */
export function ModelRefView({ model, onOpenManual }: ModelRefViewProps) {
  // Ties the article to the title in its banner. The hook stands before the early return because
  // hooks have to run in the same order at each drawing.
  const title = useId();
  const reference = modelRefs.get(model);
  // An id without a reference ends here, before the key hints are asked for.
  if (!reference) return <p>{translate("help.noRef")}</p>;
  const name = { model: modelName(model) };
  const { overview, home, menus, modes, tips } = reference;
  // The reference is in English whatever the language of the page, so its texts are marked as such
  // for screen readers, and pages in other languages add a notice. Headings are translated and
  // carry no mark.
  return (
    <article className="help-page" aria-labelledby={title}>
      <Banner
        color={familyColors[familyOf(model)]}
        art={<ModelArt model={model} />}
        kicker={translate("help.keyRef")}
        title={translate("help.quickRef", name)}
        titleId={title}
      >
        <p lang="en">{overview}</p>
      </Banner>
      {getLanguage() !== "en" && <p className="help-note">{translate("help.englishOnly")}</p>}
      <p>
        <HomeKeys text="help.homeIs" how={home} />
      </p>
      {onOpenManual && (
        <p>
          <button type="button" className="btn" onClick={onOpenManual}>
            {translate("help.openManual", name)}
          </button>
        </p>
      )}
      <KeyCards model={model} />
      <RefItems title={translate("help.menus")} items={menus} />
      <RefItems title={translate("help.modes")} items={modes} />
      {tips.length > 0 && (
        <section>
          <h4>{translate("help.tips")}</h4>
          <ul lang="en">
            {tips.map((tip) => (
              <li key={tip}>{tip}</li>
            ))}
          </ul>
        </section>
      )}
    </article>
  );
}
