/*
 * Lets two vectors be typed in two or three dimensions, draws them and lists what can be computed
 * from them. Each component keeps its typed text beside the last number fit for drawing: results
 * are calculated from the text, the diagram from the number, so unfinished input doesn't make the
 * picture jump. Changes go up from a single field, through the list of its vector, to the state of
 * the lab, and come back down as new props.
 */
import { useState } from "react";
import { componentOnDemand } from "../../../ui/page/index.ts";
import { EntryLoading, type EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { FormulaResults, NumberField, parseLabNumber, SegmentedControl } from "../../widgets/index.ts";
import { useTypedNumber } from "../../widgets/useTypedNumber.ts";
import { type Dimension, vectorResults } from "./results.ts";
import { VectorDiagram2D, type VectorDiagram2DProps } from "./VectorDiagram2D.tsx";
import { type ShownResult, shownResults, type Vector } from "./vectorMath.ts";
import "../../widgets/layout.css";

/**
 * The loader must resolve to the component itself, so the default export is taken out of the
 * module here.
 */
const VectorDiagram3D = componentOnDemand<VectorDiagram2DProps>(
  async () => (await import("./VectorDiagram3D.tsx")).default,
  EntryLoading,
);

/**
 * One coordinate in both of its forms; an edit replaces them together.
 */
interface Component {
  readonly text: string;
  /** Its number. While the text is none, the drawing stays. */
  readonly drawn: number;
}

/** Of x, y and z. */
type Components = readonly Component[];

/**
 * For start values, where text and number agree.
 */
const components = (...values: readonly number[]): Components =>
  values.map((drawn) => ({ text: String(drawn), drawn }));

/** Nothing typed is 0. */
const readComponent = (text: string): number => (text.trim() === "" ? 0 : parseLabNumber(text));

const axes = ["x", "y", "z"] as const;

/**
 * Functions, so that the translated name is looked up at each render and not once when the module
 * loads.
 */
const resultLabels: Readonly<Record<ShownResult, () => string>> = {
  sum: () => "a + b",
  diff: () => "a − b",
  proj: () => labText("lab.vec.projShort"),
  cross: () => "a × b",
};

/**
 * Always gives three numbers. In two dimensions z is cut off and filled with 0, so (3, 1, 2)
 * becomes (3, 1, 0); the parts themselves keep their z, and it is back when 3D is chosen again.
 */
function vectorOf(parts: Components, dimension: Dimension, read: (part: Component) => number): Vector {
  const [x = 0, y = 0, z = 0] = parts.slice(0, Number(dimension)).map(read);
  return [x, y, z];
}

/**
 * What the results use: the text as it stands now, even if it is no number yet.
 */
const typedValue = ({ text }: Component): number => readComponent(text);
const drawnValue = ({ drawn }: Component): number => drawn;

interface ComponentFieldProps {
  readonly label: string;
  readonly part: Component;
  readonly onChange: (part: Component) => void;
}

/**
 * Passes both forms up at once: the text unchanged, so that typing isn't disturbed, and the number
 * that the diagram is to use from now on.
 */
function ComponentField({ label, part, onChange }: ComponentFieldProps) {
  const typing = useTypedNumber(part.drawn);
  return (
    <NumberField
      label={label}
      value={part.text}
      onChange={(text) => onChange({ text, drawn: typing.valueFor(readComponent(text)) })}
      field={typing.field}
    />
  );
}

interface VectorFieldsProps {
  readonly name: "a" | "b";
  readonly parts: Components;
  readonly dimension: Dimension;
  readonly onChange: (parts: Components) => void;
}

/**
 * Shows as many fields as there are dimensions, but passes on all three parts, so editing x in 2D
 * doesn't lose z. The edited part is found by identity, not by value: two components that are both
 * 1 are still separate objects.
 */
function VectorFields({ name, parts, dimension, onChange }: VectorFieldsProps) {
  return (
    <section className="vector-fields" aria-label={name}>
      <h3>
        <i className={`lab-swatch tk-tone${name === "a" ? 1 : 2}`} /> {name}
      </h3>
      {parts.slice(0, Number(dimension)).map((part, place) => (
        <ComponentField
          key={axes[place]}
          label={`${name}${axes[place]}`}
          part={part}
          onChange={(changed) => onChange(parts.map((own) => (own === part ? changed : own)))}
        />
      ))}
    </section>
  );
}

/** Two vectors as arrows, and what can be computed from them. */
export default function VectorsLab({ onCalculate }: EntryProps) {
  // Text, because the segmented control works with such values; it is turned into a number where
  // parts are cut.
  const [dimension, setDimension] = useState<Dimension>("2");
  const [aParts, setAParts] = useState(components(3, 1, 2));
  const [bParts, setBParts] = useState(components(1, 2, -1));
  const [shown, setShown] = useState<ShownResult>("sum");

  // These two are for the results only. The diagram below gets vectors of its own, made from the
  // drawn numbers.
  const a = vectorOf(aParts, dimension, typedValue);
  const b = vectorOf(bParts, dimension, typedValue);
  const Diagram = dimension === "2" ? VectorDiagram2D : VectorDiagram3D;
  // Must agree with the reset in choose, or the control could hold a value that it doesn't offer.
  const offered = dimension === "2" ? shownResults.filter((result) => result !== "cross") : shownResults;
  // React handles both changes of state in one render, so the plane is never shown with the cross
  // product still selected.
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
          <Diagram
            a={vectorOf(aParts, dimension, drawnValue)}
            b={vectorOf(bParts, dimension, drawnValue)}
            shown={shown}
          />
          <SegmentedControl
            label={labText("lab.vec.show")}
            value={shown}
            options={offered.map((v) => ({ v, label: resultLabels[v]() }))}
            onChange={setShown}
          />
        </div>
        <div className="lab-flow">
          <VectorFields name="a" parts={aParts} dimension={dimension} onChange={setAParts} />
          <VectorFields name="b" parts={bParts} dimension={dimension} onChange={setBParts} />
          <FormulaResults items={vectorResults(a, b, dimension)} onCalculate={onCalculate} />
        </div>
      </div>
    </div>
  );
}
