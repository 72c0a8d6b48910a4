/*
 * Shows a row of choices and, below it, the one calculator that is chosen, starting with the loan.
 * The chosen id is the only state here; onCalculate is passed through to the calculator.
 */
import { type ComponentType, useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { SegmentedControl } from "../../widgets/index.ts";
import { CardTab } from "./CardTab.tsx";
import { GoalTab } from "./GoalTab.tsx";
import { GrowthTab } from "./GrowthTab.tsx";
import { LoanTab } from "./LoanTab.tsx";
import "../../widgets/layout.css";
import "./finance.css";

/**
 * The keys serve as ids, as endings of the label keys and, by their order, as the order of the
 * choices.
 */
const tabs = { loan: LoanTab, growth: GrowthTab, goal: GoalTab, card: CardTab };
type TabId = keyof typeof tabs;

/** Loans, savings and credit cards. */
export default function Finance({ onCalculate }: EntryProps) {
  const [tab, setTab] = useState<TabId>("loan");
  // JSX takes a capitalised name as a component. On a switch React unmounts the previous tab, and
  // its useState values go with it.
  const Tab: ComponentType<EntryProps> = tabs[tab];
  return (
    <div className="lab-flow">
      <p>{labText("tk.fin.intro")}</p>
      <SegmentedControl
        label={labText("tk.fin.tools")}
        value={tab}
        options={(Object.keys(tabs) as TabId[]).map((id) => ({ v: id, label: labText(`tk.fin.tab.${id}`) }))}
        onChange={setTab}
      />
      <Tab onCalculate={onCalculate} />
    </div>
  );
}
