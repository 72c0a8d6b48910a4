/*
 * Draws two typed curves, fills the area between them and shows that area beside the signed
 * integral of their difference. The four texts are the only state; formulas, limits and both
 * numbers are derived from them. Both formulas must compile and both limits must be finite before
 * there is a figure, and ToolColumns withholds the button and the readouts until then. The button
 * goes the other way: it writes crossings back as limit texts, which are then read like typed
 * ones.
 */
import { useMemo, useState } from "react";
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { FormulaDecimal } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import {
  autoYRange,
  formatLabNumber,
  LabFigure,
  type LabFunction,
  LabPlot,
  regionPoints,
  StatReadout,
} from "../../widgets/index.ts";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { findCrossings } from "./crossings.ts";
import { areaBetween, netArea } from "./integrals.ts";
import { compileLabFunction, readLimit } from "./labFunction.ts";
import { FormulaField, LimitField, ToolColumns } from "./ToolColumns.tsx";
import { windowAround } from "./windowAround.ts";

interface Region {
  readonly f: LabFunction;
  readonly g: LabFunction;
  readonly a: number;
  readonly b: number;
}

function RegionFigure(region: Region) {
  const { f, g, a, b } = region;
  const { x0, x1 } = windowAround(a, b, 0.3);
  const [y0, y1] = autoYRange([f, g], x0, x1);
  return (
    <>
      <LabFigure
        legend={[
          { label: "f", tone: 1 },
          { label: "g", tone: 2 },
        ]}
      >
        <LabPlot
          x0={x0}
          x1={x1}
          y0={y0}
          y1={y1}
          curves={[
            { f, tone: 1 },
            { f: g, tone: 2 },
          ]}
          label={labText("lab.calc.betweenAria")}
          under={(frame) => (
            <polygon className="lab-area tk-tone1" points={regionPoints(f, g, a, b, frame)} />
          )}
        />
      </LabFigure>
      <LabEquation>
        <TexMath latex="A = \int_a^b |f(x)-g(x)|\,dx" display />
      </LabEquation>
    </>
  );
}

/** In plain digits, which the limit fields read back. */
const limitText = (x: number): string => new FormulaDecimal(x).toSignificantDigits(10).toFixed();

/** The area that two curves enclose. */
export function BetweenTool() {
  const [texts, setTexts] = useState({ f: "X", g: "X^2" });
  const [limits, setLimits] = useState({ a: "0", b: "1" });
  const f = useMemo(() => compileLabFunction(texts.f), [texts.f]);
  const g = useMemo(() => compileLabFunction(texts.g), [texts.g]);
  const [a, b] = [readLimit(limits.a), readLimit(limits.b)];
  // One test covers both limits, since NaN or an infinity in either leaves b - a not finite.
  const region = f && g && Number.isFinite(b - a) ? { f, g, a, b } : null;
  // Hooks have to run on every render, so a missing formula is handled inside the callback. X and
  // X^2 from 0 to 1 give 1/2 - 1/3 = 1/6.
  const area = useMemo(() => (f && g ? areaBetween(f, g, a, b) : Number.NaN), [f, g, a, b]);
  // Unlike the area, this takes its sign from f - g: swapping the two formulas turns 1/6 into
  // -1/6.
  const net = useMemo(() => (f && g ? netArea(f, g, a, b) : Number.NaN), [f, g, a, b]);
  const takeCrossings = () => {
    if (!f || !g) return;
    const [first, second] = findCrossings(f, g);
    // With fewer than two crossings the limits stay as they were. The comparison is with undefined
    // because 0 is a valid crossing: X and X^2 meet at 0 and 1.
    if (first !== undefined && second !== undefined) setLimits({ a: limitText(first), b: limitText(second) });
  };
  return (
    <ToolColumns
      figure={region && <RegionFigure {...region} />}
      fields={
        <div className="lab-form">
          <FormulaField name="f" value={texts.f} onChange={(text) => setTexts({ ...texts, f: text })} />
          <FormulaField name="g" value={texts.g} onChange={(text) => setTexts({ ...texts, g: text })} />
          {f && g && (
            <LimitField name="a" value={limits.a} onChange={(text) => setLimits({ ...limits, a: text })} />
          )}
          {f && g && (
            <LimitField name="b" value={limits.b} onChange={(text) => setLimits({ ...limits, b: text })} />
          )}
        </div>
      }
    >
      <button type="button" className="lab-chip" onClick={takeCrossings}>
        {labText("lab.calc.pickCross")}
      </button>
      <div className="lab-stats">
        <StatReadout label={labText("lab.calc.area")} value={formatLabNumber(area, 10)} />
        <StatReadout label={labText("lab.calc.net")} value={formatLabNumber(net, 10)} />
      </div>
    </ToolColumns>
  );
}
