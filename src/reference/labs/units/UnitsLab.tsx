/*
 * Shows one of two sections, a calculator or a list of constants, and holds the state that both
 * need: which section is on show and the typed expression. The expression lives here because
 * leaving the calculator unmounts it, and because the list of constants writes into the same text
 * before it switches back.
 */
import { useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { SegmentedControl } from "../../widgets/index.ts";
import { ConstantsList } from "./ConstantsList.tsx";
import type { ConstantId } from "./constants.ts";
import { UNIT_EXAMPLES, UnitCalculator } from "./UnitCalculator.tsx";
import "../../widgets/layout.css";

const sections = ["calc", "const"] as const;

/** A calculator that takes units along, and the constants of physics for it. */
export default function UnitsLab({ onCalculate }: EntryProps) {
  const [section, setSection] = useState<(typeof sections)[number]>("calc");
  const [expression, setExpression] = useState<string>(UNIT_EXAMPLES[0]);
  const insert = (id: ConstantId) => {
    const typed = expression.trim();
    // Appends the constant as a factor: "2 kg" and c give "2 kg * [c]", while a blank expression
    // becomes just "[c]".
    setExpression(typed ? `${typed} * [${id}]` : `[${id}]`);
    setSection("calc");
  };
  return (
    <div className="lab-flow">
      <p>{labText("lab.units.intro")}</p>
      <SegmentedControl
        label={labText("lab.units.tab")}
        value={section}
        options={sections.map((v) => ({ v, label: labText(`lab.units.tab.${v}`) }))}
        onChange={setSection}
      />
      {section === "calc" ? (
        <UnitCalculator expression={expression} onChange={setExpression} onCalculate={onCalculate} />
      ) : (
        <ConstantsList onInsert={insert} />
      )}
    </div>
  );
}
