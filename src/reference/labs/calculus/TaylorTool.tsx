/*
 * Plots a chosen function with its Taylor polynomial and measures the gap between them at one x.
 * The function's id and the degree determine the coefficients; the resulting polynomial is shared
 * by the curve, the gap line and the readouts, so they agree. seriesOf supplies the function
 * together with its formula, radius and plot window, and that window also bounds the x slider. No
 * text is typed here, so there is a figure on every render.
 */
import { useMemo, useState } from "react";
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { labText } from "../../strings/labText.ts";
import {
  formatLabNumber,
  LabFigure,
  LabPlot,
  LabSlider,
  type LegendEntry,
  SegmentedControl,
  StatReadout,
} from "../../widgets/index.ts";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { ToolColumns } from "./ToolColumns.tsx";
import {
  polyEval,
  seriesOf,
  type TaylorFunction,
  taylorCoefficients,
  taylorFunctions,
  taylorLatex,
} from "./taylor.ts";

interface TaylorFigureProps {
  readonly id: TaylorFunction;
  readonly degree: number;
  readonly polynomial: (x: number) => number;
  readonly x: number;
}

function TaylorFigure({ id, degree, polynomial, x }: TaylorFigureProps) {
  // The local window is the plot's range as [x0, x1, y0, y1], not the browser's global.
  const { f, latex, radius, window } = seriesOf(id);
  const [x0, x1, y0, y1] = window;
  const legend: LegendEntry[] = [
    { label: <TexMath latex={latex} />, tone: 1 },
    { label: <TexMath latex={`P_{${degree}}(x)`} />, tone: 2 },
  ];
  // An infinite radius has no edges to draw, so the band and its legend entry appear only for a
  // finite one.
  const isBounded = Number.isFinite(radius);
  const height = f(x);
  // The gap line stops at the edge of the plot when the polynomial runs out of it: with y1 = 4, a
  // value of 50 is drawn as 4. The readouts keep the true value.
  const reached = Math.min(Math.max(polynomial(x), y0), y1);
  return (
    <LabFigure legend={isBounded ? [...legend, { label: labText("lab.calc.radius") }] : legend}>
      <LabPlot
        x0={x0}
        x1={x1}
        y0={y0}
        y1={y1}
        label={labText("lab.calc.taylorAria")}
        curves={[
          { f, tone: 1 },
          { f: polynomial, tone: 2, width: 2.2 },
        ]}
        under={({ X, H }) =>
          isBounded && (
            <rect className="calc-band" x={X(-radius)} width={X(radius) - X(-radius)} y={0} height={H} />
          )
        }
      >
        {({ X, Y }) =>
          Number.isFinite(height) && (
            <>
              <line className="calc-gap tk-tone3" x1={X(x)} x2={X(x)} y1={Y(height)} y2={Y(reached)} />
              <circle className="calc-dot tk-tone1" cx={X(x)} cy={Y(height)} r={4} />
            </>
          )
        }
      </LabPlot>
    </LabFigure>
  );
}

/** Polynomials that hug a function. */
export function TaylorTool() {
  const [id, setId] = useState<TaylorFunction>("sin");
  const [degree, setDegree] = useState(3);
  const [x, setX] = useState(1);
  // The coefficients are worked out once for each function and degree, not for every plotted point
  // or move of x. For sin with degree 3, the value at 1 is 1 - 1/6 = 0.8333, about 0.0081 below
  // sin(1).
  const polynomial = useMemo(() => {
    const coefficients = taylorCoefficients(id, degree);
    return (at: number) => polyEval(coefficients, at);
  }, [id, degree]);
  // The slider for x takes its ends from this window, so its range changes with the function.
  const { f, window } = seriesOf(id);
  return (
    <ToolColumns
      figure={<TaylorFigure id={id} degree={degree} polynomial={polynomial} x={x} />}
      fields={
        <SegmentedControl
          label={labText("lab.calc.function")}
          value={id}
          options={taylorFunctions.map((option) => ({
            v: option,
            label: (
              <span dir="ltr">
                <span className="visually-hidden">{seriesOf(option).name}</span>
                <span aria-hidden="true">
                  <TexMath latex={seriesOf(option).latex} />
                </span>
              </span>
            ),
          }))}
          onChange={setId}
        />
      }
    >
      <LabSlider
        label={labText("lab.calc.degree")}
        value={degree}
        min={0}
        max={15}
        step={1}
        onChange={setDegree}
      />
      <LabEquation>
        <TexMath latex={`P_{${degree}}(x) = ${taylorLatex(id, degree)}`} display />
      </LabEquation>
      <LabSlider
        label="x"
        value={x}
        min={window[0]}
        max={window[1]}
        step={0.05}
        fmt={(value) => formatLabNumber(value, 3)}
        onChange={setX}
      />
      <div className="lab-stats">
        <StatReadout label={labText("lab.calc.fx")} value={formatLabNumber(f(x), 8)} />
        <StatReadout label={`P${degree}(x)`} value={formatLabNumber(polynomial(x), 8)} />
        <StatReadout
          label={labText("lab.calc.error")}
          value={formatLabNumber(Math.abs(f(x) - polynomial(x)), 3)}
        />
      </div>
      <p className="lab-note">{labText(id === "ln1p" ? "lab.calc.taylorLn" : "lab.calc.taylorNote")}</p>
    </ToolColumns>
  );
}
