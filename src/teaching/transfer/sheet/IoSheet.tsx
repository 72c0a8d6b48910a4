/*
 * Draws the tabs for import, export and programs and, below them, the panel of the chosen one. The
 * parent owns the choice: a click goes out through `onTab` and comes back as `tab`, while the
 * other props pass on to the panel unchanged.
 */
import type { ComponentType } from "react";
import { ChoiceGroup } from "../../../ui/controls/index.ts";
import { type MessageKey, translate, useLanguage } from "../../../ui/services/texts.ts";
import { ExportTab } from "./ExportTab.tsx";
import { ImportTab } from "./ImportTab.tsx";
import { ProgramsTab } from "./ProgramsTab.tsx";
import { type ExchangeInputs, type ExchangeTab, exchangeTabs } from "./sheetInputs.ts";
import "./ioSheet.css";

export interface IoSheetProps extends ExchangeInputs {
  readonly tab: ExchangeTab;
  readonly onTab: (tab: ExchangeTab) => void;
}

/**
 * The record type demands an entry for each `ExchangeTab`, so a new tab without a panel doesn't
 * compile.
 */
const panels: Readonly<
  Record<ExchangeTab, { readonly label: MessageKey; readonly Panel: ComponentType<ExchangeInputs> }>
> = {
  import: { label: "io.tabImport", Panel: ImportTab },
  export: { label: "io.tabExport", Panel: ExportTab },
  programs: { label: "io.tabPrograms", Panel: ProgramsTab },
};

/** Moves a calculator's lists and programs in and out. */
export function IoSheet({ tab, onTab, ...inputs }: IoSheetProps) {
  useLanguage();
  // Another tab is another component, so React discards the old panel's state.
  const { Panel } = panels[tab];
  return (
    <div className="io-sheet">
      <ChoiceGroup
        className="segments"
        label={translate("io.title")}
        values={exchangeTabs}
        chosen={tab}
        onChoose={onTab}
      >
        {(value) => translate(panels[value].label)}
      </ChoiceGroup>
      <Panel {...inputs} />
    </div>
  );
}
