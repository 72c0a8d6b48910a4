import { useState } from "react";
import { componentOnDemand } from "../../../ui/page/index.ts";
import { EntryLoading, type EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { FormulaResults, NumberField, parseLabNumber, SegmentedControl } from "../../widgets/index.ts";
import { type Dimension, vectorResults } from "./results.ts";
import { VectorDiagram2D, type VectorDiagram2DProps } from "./VectorDiagram2D.tsx";
import { type ShownResult, shownResults, type Vector } from "./vectorMath.ts";
import "../../widgets/layout.css";

const VectorDiagram3D = componentOnDemand<VectorDiagram2DProps>(
  async () => (await import("./VectorDiagram3D.tsx")).default,
  EntryLoading,
);

/** Of x, y and z. */
type Texts = readonly string[];

const axes = ["x", "y", "z"] as const;

const resultLabels: Readonly<Record<ShownResult, () => string>> = {
  sum: () => "a + b",
  diff: () => "a − b",
  proj: () => labText("lab.vec.projShort"),
  cross: () => "a × b",
};

function readVector(texts: Texts, dimension: Dimension): Vector {
  const read = (text = "") => {
    const value = parseLabNumber(text);
    return Number.isFinite(value) ? value : 0;
  };
  return [read(texts[0]), read(texts[1]), dimension === "3" ? read(texts[2]) : 0];
}

interface VectorFieldsProps {
  readonly name: "a" | "b";
  readonly texts: Texts;
  readonly dimension: Dimension;
  readonly onChange: (texts: Texts) => void;
}

function VectorFields({ name, texts, dimension, onChange }: VectorFieldsProps) {
  return (
    <section className="vector-fields" aria-label={name}>
      <h3>
        <i className={`lab-swatch tk-tone${name === "a" ? 1 : 2}`} /> {name}
      </h3>
      {axes.slice(0, Number(dimension)).map((axis, place) => (
        <NumberField
          key={axis}
          label={name + axis}
          value={texts[place] ?? ""}
          onChange={(text) => onChange(texts.map((own, at) => (at === place ? text : own)))}
        />
      ))}
    </section>
  );
}

/** Two vectors as arrows, and what can be computed from them. */
export default function VectorsLab({ onCalculate }: EntryProps) {
  const [dimension, setDimension] = useState<Dimension>("2");
  const [aTexts, setATexts] = useState<Texts>(["3", "1", "2"]);
  const [bTexts, setBTexts] = useState<Texts>(["1", "2", "-1"]);
  const [shown, setShown] = useState<ShownResult>("sum");

  const a = readVector(aTexts, dimension);
  const b = readVector(bTexts, dimension);
  const Diagram = dimension === "2" ? VectorDiagram2D : VectorDiagram3D;
  const offered = dimension === "2" ? shownResults.filter((result) => result !== "cross") : shownResults;
  const choose = (next: Dimension) => {
    setDimension(next);
    // The cross product of two vectors of the plane leaves the plane.
    if (next === "2" && shown === "cross") setShown("sum");
  };
  return (
    <div className="lab-flow">
      <p>{labText("lab.vec.intro")}</p>
      <SegmentedControl
        label={labText("lab.vec.dim")}
        value={dimension}
        options={[
          { v: "2", label: "2D" },
          { v: "3", label: "3D" },
        ]}
        onChange={choose}
      />
      <div className="lab-columns">
        <div className="lab-flow">
          <Diagram a={a} b={b} shown={shown} />
          <SegmentedControl
            label={labText("lab.vec.show")}
            value={shown}
            options={offered.map((v) => ({ v, label: resultLabels[v]() }))}
            onChange={setShown}
          />
        </div>
        <div className="lab-flow">
          <VectorFields name="a" texts={aTexts} dimension={dimension} onChange={setATexts} />
          <VectorFields name="b" texts={bTexts} dimension={dimension} onChange={setBTexts} />
          <FormulaResults items={vectorResults(a, b, dimension)} onCalculate={onCalculate} />
        </div>
      </div>
    </div>
  );
}
