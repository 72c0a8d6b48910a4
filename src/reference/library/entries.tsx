import type { ComponentType } from "react";
import { componentOnDemand } from "../../ui/page/index.ts";
import { type LabKey, type LabKeyPart, labText } from "../strings/labText.ts";
import type { OnCalculate } from "../widgets/FormulaResults.tsx";

/** What the library gives the screen of a toolkit or lab. */
export interface EntryProps {
  readonly onCalculate?: OnCalculate;
  /** Opens another entry of the library; Back leads here again. */
  readonly onOpen?: (id: string) => void;
}

interface EntryDef<Id extends string> {
  readonly id: Id;
  /** A short text for its tile. */
  readonly icon: string;
  readonly name: LabKey;
  readonly note: LabKey;
  /** Further words that find it. */
  readonly tags: LabKey;
  readonly Component: ComponentType<EntryProps>;
}

export type ToolkitId = LabKeyPart<"tk.", ".tags">;
export type LabId = LabKeyPart<"lab.", ".tags">;

export type ToolkitDef = EntryDef<ToolkitId>;

export interface LabDef extends EntryDef<LabId> {
  /** Withdrawn during exam practice. */
  readonly examHidden?: boolean;
}

type EntryModule = Promise<{ readonly default: ComponentType<EntryProps> }>;

export function EntryLoading() {
  return (
    <div className="loading" role="status">
      <span className="spinner" aria-hidden="true" />
      {labText("tk.loading")}
    </div>
  );
}

const screenOnDemand = (load: () => EntryModule) =>
  componentOnDemand<EntryProps>(async () => (await load()).default, EntryLoading);

export const toolkit = (id: ToolkitId, icon: string, load: () => EntryModule): ToolkitDef => ({
  id,
  icon,
  name: `tk.${id}.name`,
  note: `tk.${id}.note`,
  tags: `tk.${id}.tags`,
  Component: screenOnDemand(load),
});

export const lab = (id: LabId, icon: string, load: () => EntryModule): LabDef => ({
  id,
  icon,
  name: `lab.${id}.name`,
  note: `lab.${id}.note`,
  tags: `lab.${id}.tags`,
  Component: screenOnDemand(load),
});
