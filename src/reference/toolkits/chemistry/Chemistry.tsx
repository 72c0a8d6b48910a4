/*
 * Shows one chemistry tool at a time, chosen with a segmented control. Only the chosen tab is
 * mounted, so what a tab holds in its own state is lost when the user leaves it. The formula is
 * therefore kept here: it outlasts a change of tab, and the periodic table can fill it in.
 */
import { useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { type LabKeyPart, labText } from "../../strings/labText.ts";
import { SegmentedControl } from "../../widgets/index.ts";
import { MolarMassTab } from "./MolarMassTab.tsx";
import { PeriodicTableTab } from "./PeriodicTableTab.tsx";
import { SciNotationTab } from "./significantFigures/SciNotationTab.tsx";
import { SigFigsTab } from "./significantFigures/SigFigsTab.tsx";
import { UnitsTab } from "./UnitsTab.tsx";
import "../../widgets/layout.css";

type TabId = LabKeyPart<"tk.chem.tab.">;
/**
 * The order of the buttons. Each id also completes the key of its label.
 */
const tabs: readonly TabId[] = ["sig", "sci", "table", "molar", "units"];

/** Measured numbers, elements, molar masses and units. */
export default function Chemistry({ onCalculate }: EntryProps) {
  const [tab, setTab] = useState<TabId>("sig");
  const [formula, setFormula] = useState("CuSO4·5H2O");
  // Sets the formula before the molar tab mounts, so that tab opens with the picked element
  // already weighed.
  const weigh = (symbol: string) => {
    setFormula(symbol);
    setTab("molar");
  };
  return (
    <div className="lab-flow">
      <SegmentedControl
        label={labText("tk.chem.tools")}
        value={tab}
        options={tabs.map((id) => ({ v: id, label: labText(`tk.chem.tab.${id}`) }))}
        onChange={setTab}
      />
      {tab === "sig" && <SigFigsTab onCalculate={onCalculate} />}
      {tab === "sci" && <SciNotationTab onCalculate={onCalculate} />}
      {tab === "table" && <PeriodicTableTab onPick={weigh} />}
      {tab === "molar" && (
        <MolarMassTab onCalculate={onCalculate} formula={formula} setFormula={setFormula} />
      )}
      {tab === "units" && <UnitsTab onCalculate={onCalculate} />}
    </div>
  );
}
