import type { LabId, ToolkitId } from "../../library/entries.tsx";
import type { CardId, ShapeId } from "../../library/item.ts";
import type { LabKey, LabKeyPart } from "../../strings/labText.ts";

export { tex } from "../../library/item.ts";

type EntryId = ShapeId | CardId | ToolkitId | LabId;

export interface SheetRow {
  readonly latex: string;
  readonly label: LabKey;
  /** The entry of the library that computes with the formula. */
  readonly link?: EntryId;
  /** The shape that the label is a quantity of. */
  readonly of?: LabKey;
}

export interface SheetSection {
  readonly title: LabKey;
  readonly rows: readonly SheetRow[];
}

export interface FormulaSheet {
  readonly id: "alg1" | "geo" | "alg2" | "calc" | "stats" | "phys";
  readonly name: LabKey;
  readonly sections: readonly SheetSection[];
}

export const sheet = (id: FormulaSheet["id"], ...sections: readonly SheetSection[]): FormulaSheet => ({
  id,
  name: `sheet.${id}`,
  sections,
});

export const section = (id: LabKeyPart<"sheet.sec.">, ...rows: readonly SheetRow[]): SheetSection => ({
  title: `sheet.sec.${id}`,
  rows,
});

/** A formula with a name of its own. */
export const formula = (id: LabKeyPart<"sheet.f.">, latex: string, link?: EntryId): SheetRow => ({
  label: `sheet.f.${id}`,
  latex,
  link,
});

/** The formula of a card. */
export const card = (id: CardId, latex: string): SheetRow => ({ label: `card.${id}.name`, latex, link: id });

/** What is computed of a shape. */
export const quantity = (shape: ShapeId, label: LabKeyPart<"label.">, latex: string): SheetRow => ({
  of: `shape.${shape}.name`,
  label: `label.${label}`,
  latex,
  link: shape,
});
