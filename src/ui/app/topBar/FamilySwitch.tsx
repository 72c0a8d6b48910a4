/*
 * Lets a person switch between calculator families, as a row of choices or as a drop-down menu.
 * FamilySwitch reads the page, builds one pick function from its settings and exam, and hands it
 * to whichever form it draws, so both name the same model for a family. A choice goes back to the
 * page through selectFamily, and no state is kept here.
 */
import type { CSSProperties } from "react";
import type { ModelFamily } from "../../../packs/pack.ts";
import { familyTag, registryEntry } from "../../../packs/registry.ts";
import { ChoiceGroup, DropMenu } from "../../controls/index.ts";
import { DropdownIcon } from "../../icons/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { familyModelFor } from "../modelChoice.ts";
import { type Page, usePage } from "../page.ts";
import { DEFAULT_FAMILY_MODELS, FAMILIES } from "../settings.ts";

export interface FamilyMenuProps {
  readonly families: readonly ModelFamily[];
  readonly family: ModelFamily;
  /** The model that a family stands for. */
  readonly pick: (family: ModelFamily) => string;
  readonly onSelect: (family: ModelFamily) => void;
}

function FamilyWords({ family, model }: { readonly family: ModelFamily; readonly model: string }) {
  return (
    <>
      <span className={`family-dot family-${family}`} aria-hidden="true" />
      <span className="family-words">
        <span className="family-word">{translate(`family.${family}`)}</span>
        <span className="family-tag">{familyTag(registryEntry(model))}</span>
      </span>
    </>
  );
}

/**
 * Names the family together with its full model name, for the menu's label and for each choice in
 * the row.
 */
function familyLabel(family: ModelFamily, model: string): string {
  return translate("a11y.familyTab", { family: translate(`family.${family}`), model: modelName(model) });
}

export function FamilyMenu({ families, family, pick, onSelect }: FamilyMenuProps) {
  return (
    <DropMenu
      className="fam-dd"
      label={familyLabel(family, pick(family))}
      menuLabel={translate("topbar.mode")}
      align="start"
      items={families.map((choice) => ({
        id: choice,
        checked: choice === family,
        // Choosing the family that is already checked does nothing, so onSelect hears only of a
        // real change.
        run: () => choice !== family && onSelect(choice),
        content: (
          <>
            <span className={`family-dot family-${choice}`} aria-hidden="true" />
            <span className="menu-words">
              {translate(`family.${choice}`)}
              <small>{modelName(pick(choice))}</small>
            </span>
            {choice === family && <span aria-hidden="true">✓</span>}
          </>
        ),
      }))}
    >
      <FamilyWords family={family} model={pick(family)} />
      <DropdownIcon size={16} />
    </DropMenu>
  );
}

/**
 * Binds the page's current model, stored family models and exam, so that callers need to pass only
 * a family. It is built anew on each render and therefore follows changed settings.
 */
function familyModelOf(page: Page): FamilyMenuProps["pick"] {
  const { model, familyModels } = page.settings;
  // Where familyModelFor finds no model, the family's default steps in, as the labels and tags
  // need a model to name.
  return (family) => familyModelFor(family, model, familyModels, page.exam) ?? DEFAULT_FAMILY_MODELS[family];
}

/** The three families side by side, or as a menu on a phone. */
export function FamilySwitch({ asMenu }: { readonly asMenu: boolean }) {
  const page = usePage();
  const { family, selectFamily } = page;
  const pick = familyModelOf(page);
  // The row below gets the position of the chosen family as the CSS variable --i, 0 for the first
  // and 1 for the second. The cast is there because CSSProperties doesn't know custom properties.
  if (asMenu) return <FamilyMenu families={FAMILIES} family={family} pick={pick} onSelect={selectFamily} />;
  return (
    <ChoiceGroup
      className="seg-family"
      style={{ "--i": FAMILIES.indexOf(family) } as CSSProperties}
      label={translate("topbar.mode")}
      values={FAMILIES}
      chosen={family}
      onChoose={selectFamily}
      nameOf={(choice) => familyLabel(choice, pick(choice))}
      keepsFocus
    >
      {(choice) => <FamilyWords family={choice} model={pick(choice)} />}
    </ChoiceGroup>
  );
}
