import { type ReactNode, useEffect, useRef } from "react";
import { labText } from "../../strings/labText.ts";
import { ErrorNote, NumberField } from "../../widgets/index.ts";
import { readLimit } from "./labFunction.ts";
import "../../widgets/layout.css";
import "./calculus.css";

export interface ToolColumnsProps {
  /** Missing while there is nothing to draw. */
  readonly figure: ReactNode;
  /** These stay in place whatever is typed into them. */
  readonly fields: ReactNode;
  readonly children: ReactNode;
}

/** A drawing beside its controls, or the fields alone until they can be read. */
export function ToolColumns({ figure, fields, children }: ToolColumnsProps) {
  const drawn = useRef<ReactNode>(null);
  useEffect(() => {
    if (figure) drawn.current = figure;
  }, [figure]);
  return (
    <div className="lab-columns">
      {/* The last drawing keeps its room, or the field would jump away under the typing hand. */}
      <div className={figure ? "lab-flow" : "lab-flow is-withdrawn"}>{figure || drawn.current}</div>
      <div className="lab-flow">
        {fields}
        {figure ? children : <ErrorNote>{labText("lab.badExpr")}</ErrorNote>}
      </div>
    </div>
  );
}

export interface TextFieldProps {
  readonly name: string;
  readonly value: string;
  readonly onChange: (text: string) => void;
}

export function FormulaField({ name, value, onChange }: TextFieldProps) {
  return <NumberField text wide label={<bdi dir="ltr">{name}(X) =</bdi>} value={value} onChange={onChange} />;
}

export function LimitField({ name, value, onChange }: TextFieldProps) {
  return <NumberField text read={readLimit} label={name} value={value} onChange={onChange} />;
}
