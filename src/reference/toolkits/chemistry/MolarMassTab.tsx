/*
 * Weighs the chemical formula that the parent holds and shows its elements in a table beside the
 * total. The formula is read afresh on each render, which gives either a mass or an error
 * sentence, and the type of that value decides what appears. Typing, examples and the dot button
 * all go through the parent's setter.
 */
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  ExampleChips,
  type FormulaResult,
  FormulaResults,
  NumberField,
} from "../../widgets/index.ts";
import { LabTable } from "../../widgets/scrollers.tsx";
import { weightText } from "./elements.ts";
import { FormulaError, type MolarMass, molarMass } from "./molarMass.ts";

const examples = ["H2O", "Ca(OH)2", "CuSO4·5H2O", "C6H12O6", "Al2(SO4)3", "NaHCO3"];

/** The mass, or a sentence that says what is wrong with the formula. */
function readMass(formula: string): MolarMass | string {
  try {
    return molarMass(formula);
  } catch (thrown) {
    // Errors of another kind are reported as a syntax error with an empty detail, so nothing
    // thrown while reading a formula reaches React.
    const { code, detail } = thrown instanceof FormulaError ? thrown : new FormulaError("syntax");
    return labText(`tk.mm.err.${code}`, { x: detail });
  }
}

/**
 * The symbol can serve as the row key because the counts are merged by element: CuSO4·5H2O has one
 * row for O, with count 9. Number drops the last zeros of a weight, so 22.990 is shown as 22.99.
 * For H2O the shares are 11.19 and 88.81.
 */
function MassTable({ parts }: MolarMass) {
  return (
    <LabTable>
      <thead>
        <tr>
          <th scope="col">{labText("tk.mm.element")}</th>
          <th scope="col">{labText("tk.mm.count")}</th>
          <th scope="col">{labText("tk.mm.atomic")}</th>
          <th scope="col">{labText("tk.mm.subtotal")}</th>
          <th scope="col">%</th>
        </tr>
      </thead>
      <tbody>
        {parts.map(({ element, count, subtotal, percent }) => (
          <tr key={element.sym}>
            <td>
              <strong>{element.sym}</strong> <span className="lab-note">{labText(`el.${element.sym}`)}</span>
            </td>
            <td>{count}</td>
            <td>{Number(weightText(element))}</td>
            <td>{subtotal.toDecimalPlaces(4).toFixed()}</td>
            <td>{percent.toFixed(2)}</td>
          </tr>
        ))}
      </tbody>
    </LabTable>
  );
}

/**
 * The shown value is rounded to three places, while the expression carries the unrounded sum, such
 * as 2*1.008+15.999 for 18.015.
 */
function resultOf({ total, expr }: MolarMass): FormulaResult {
  return { id: "m", label: labText("tk.mm.total"), value: <bdi>{total.toFixed(3)} g/mol</bdi>, expr };
}

export interface MolarMassTabProps extends EntryProps {
  readonly formula: string;
  readonly setFormula: (formula: string) => void;
}

export function MolarMassTab({ onCalculate, formula, setFormula }: MolarMassTabProps) {
  // A string here is always the error text, so the checks below need no separate flag. Right after
  // the dot button the formula ends in an empty part, and the error stays until something follows
  // it.
  const mass = readMass(formula);
  return (
    <div className="lab-columns">
      <div className="lab-flow">
        <NumberField
          text
          wide
          label={labText("tk.mm.formula")}
          hint={labText("tk.mm.hint")}
          value={formula}
          onChange={setFormula}
        />
        <ExampleChips label={labText("tk.examples")} examples={examples} onChoose={setFormula}>
          <button type="button" onClick={() => setFormula(`${formula}·`)}>
            ·
          </button>
        </ExampleChips>
        {typeof mass === "string" ? <ErrorNote>{mass}</ErrorNote> : <MassTable {...mass} />}
      </div>
      <div className="lab-flow">
        {typeof mass !== "string" && <FormulaResults items={[resultOf(mass)]} onCalculate={onCalculate} />}
        <p className="lab-note">{labText("tk.mm.note")}</p>
      </div>
    </div>
  );
}
