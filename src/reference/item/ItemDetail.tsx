/*
 * Shows one library item with a picture, a note, a field for each variable and the results of its
 * formulas. The values are the shared state: a field replaces one of them, and the picture, the
 * results and the keys are derived again from the new object. A second state, the selected
 * formula, decides whose keys are listed below the results.
 */
import { useMemo, useState } from "react";
import { scrollStop } from "../../ui/controls/scrollStop.ts";
import { TexMath } from "../../ui/math/TexMath.tsx";
import { componentOnDemand } from "../../ui/page/index.ts";
import { punctuation } from "../../ui/services/texts.ts";
import type { FormulaValues } from "../formula/index.ts";
import { CardGraph } from "../library/drawings/CardGraph.tsx";
import { ShapeDiagram } from "../library/drawings/ShapeDiagram.tsx";
import { EntryScreen } from "../library/EntryScreen.tsx";
import { defaultValues, type FormulaDef, type LibraryItem } from "../library/item.ts";
import type { SolidViewerProps } from "../space/Viewer3D.tsx";
import { labText } from "../strings/labText.ts";
import { KeysPanel } from "../widgets/KeysPanel.tsx";
import { ResultRow } from "../widgets/ResultRow.tsx";
import { useShownKeys } from "../widgets/useShownKeys.ts";
import { drawnValues } from "./drawnValues.ts";
import { formulaResultText } from "./resultText.ts";
import { VariableField } from "./VariableField.tsx";
import "./item.css";

/**
 * aria-busy tells assistive technology that the content is still on its way.
 */
function EmptyViewer() {
  return <div className="vqr-viewer vqr-viewer-canvas" aria-busy="true" />;
}

/**
 * The dynamic import keeps the viewer's code out of this module's own load, since equations and
 * flat shapes are drawn without it.
 */
const Viewer3D = componentOnDemand<SolidViewerProps>(
  async () => (await import("../space/Viewer3D.tsx")).default,
  EmptyViewer,
);

function Picture({ item, values }: { readonly item: LibraryItem; readonly values: FormulaValues }) {
  // Algebra items have no shape: they show their equation and, if they have one, a graph of the
  // values as entered. The equation runs from left to right whatever the direction of the page.
  if (item.category === "algebra") {
    return (
      <>
        <div ref={scrollStop} className="item-equation" dir="ltr">
          <TexMath latex={item.latex} />
        </div>
        {item.graph && <CardGraph graph={item.graph} vars={values} />}
      </>
    );
  }
  const name = labText(item.name);
  // Shapes are drawn with values that have gone through drawnValues, while results and keys use
  // the entered ones.
  const vars = drawnValues(item.variables, values);
  // A flat item can belong to the 3d category too; it falls through to the diagram.
  if (item.category === "3d" && !item.flat)
    return <Viewer3D shapeId={item.id} vars={vars} label={labText("ui.viewer3d", { name })} />;
  return <ShapeDiagram shapeId={item.id} vars={vars} label={labText("ui.viewer2d", { name })} />;
}

interface FormulaKeysPanelProps {
  readonly formula: FormulaDef;
  readonly vars: FormulaValues;
}

/** The keys of a formula with the values on show. */
function FormulaKeysPanel({ formula, vars }: FormulaKeysPanelProps) {
  const expr = formula.expr(vars);
  // The values object is replaced only when a value changes, so other renders with the same
  // formula reuse the list.
  const keys = useMemo(() => formula.keystrokes(vars), [formula, vars]);
  // Nothing is required before the name, so asin( and atan( match as well: their results are
  // angles, and the hint applies to them too.
  const hasAngles = /(sin|cos|tan)\(/.test(expr);
  return (
    <KeysPanel
      name={labText(formula.label)}
      expr={expr}
      keys={keys}
      hint={hasAngles ? labText("ui.keysTrig") : undefined}
    />
  );
}

export interface ItemDetailProps {
  readonly item: LibraryItem;
  readonly onBack: () => void;
  /**
   * Receives the formula's expression for the current values. If it is absent, no row is given a
   * calculate action.
   */
  readonly onCalculate?: (expr: string) => void;
}

/** A shape or formula card that computes with the values of its user. */
export function ItemDetail({ item, onBack, onCalculate }: ItemDetailProps) {
  // The initializer runs on mount only, so the values and the selection belong to the item shown
  // first; another item needs a fresh mount, for example through a key. Updates copy the current
  // object, so two changes in one batch are both kept.
  const [values, setValues] = useState(() => defaultValues(item.variables));
  // An item must have at least one formula, because the first is selected from the start.
  const [selected, select] = useState(item.formulas[0]!);
  const { keys, showKeys } = useShownKeys(select);
  return (
    <EntryScreen title={labText(item.name)} onBack={onBack}>
      <div className="item">
        <div className="item-values">
          <figure className="vqr-figure">
            <Picture item={item} values={values} />
          </figure>
          <p>
            <strong>
              {labText("ui.whatItMeans")}
              {punctuation().fullStop}
            </strong>{" "}
            {labText(item.note)}
          </p>
          <section aria-label={labText("ui.inputs")}>
            <h3>{labText("ui.inputs")}</h3>
            {item.variables.map((def) => (
              <VariableField
                key={def.key}
                def={def}
                value={values[def.key]!}
                onChange={(value) => setValues((current) => ({ ...current, [def.key]: value }))}
              />
            ))}
          </section>
        </div>
        <div>
          <section className="lab-results" aria-label={labText("ui.formulas")}>
            <h3>{labText("ui.formulas")}</h3>
            <ul>
              {item.formulas.map((formula) => {
                // Null stands for a formula without a result at these values; its row then shows a
                // text instead of a number and can't be sent on for calculation.
                const result = formulaResultText(formula, values);
                const canCalculate = onCalculate && result !== null;
                return (
                  <ResultRow
                    key={formula.id}
                    label={labText(formula.label)}
                    latex={formula.latexFor?.(values) ?? formula.latex}
                    value={result ?? labText("ui.noValue")}
                    lacksValue={result === null}
                    isActive={formula === selected}
                    actions={{
                      // The row is marked by comparing object identity with the selection, so the
                      // formula object itself is handed on, not a copy or its id.
                      showKeys: () => showKeys(formula),
                      calculate: canCalculate ? () => onCalculate(formula.expr(values)) : undefined,
                    }}
                  />
                );
              })}
            </ul>
          </section>
          <div ref={keys}>
            <FormulaKeysPanel formula={selected} vars={values} />
          </div>
        </div>
      </div>
    </EntryScreen>
  );
}
