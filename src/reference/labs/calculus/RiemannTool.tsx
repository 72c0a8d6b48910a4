/*
 * Approximates the integral of a typed formula by up to 200 strips and compares their sum with the
 * integral computed separately. Formula and limits are kept as text and read on each render; the
 * strips from riemannSum serve both the drawing and the sum. While the formula or a limit can't be
 * read, the numbers become NaN and no figure is passed on, so ToolColumns shows its error note
 * instead.
 */
import { useMemo, useState } from "react";
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { labText } from "../../strings/labText.ts";
import {
  autoYRange,
  formatLabNumber,
  type LabFunction,
  LabPlot,
  LabSlider,
  SegmentedControl,
  StatReadout,
} from "../../widgets/index.ts";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { differenceOf } from "./difference.ts";
import {
  labIntegral,
  type RiemannMethod,
  type RiemannPiece,
  riemannMethods,
  riemannSum,
} from "./integrals.ts";
import { compileLabFunction, readLimit } from "./labFunction.ts";
import { FormulaField, LimitField, ToolColumns } from "./ToolColumns.tsx";
import { windowAround } from "./windowAround.ts";

interface PiecesFigureProps {
  readonly f: LabFunction;
  readonly a: number;
  readonly b: number;
  readonly pieces: readonly RiemannPiece[];
}

function PiecesFigure({ f, a, b, pieces }: PiecesFigureProps) {
  const { x0, x1 } = windowAround(a, b, 0.15);
  const [y0, y1] = autoYRange([f], x0, x1);
  // A strip whose height is infinite or NaN, as at a pole, has no corners to draw; the others
  // still appear.
  const drawn = pieces.filter(({ h0, h1 }) => Number.isFinite(h0) && Number.isFinite(h1));
  return (
    <LabPlot
      x0={x0}
      x1={x1}
      y0={y0}
      y1={y1}
      curves={[{ f, tone: 1 }]}
      label={labText("lab.calc.riemannAria")}
      under={({ X, Y }) =>
        drawn.map((piece) => {
          const [left, right, ground] = [X(piece.x0), X(piece.x1), Y(0)];
          // Up the left side, across the top and down the right. Only the trapezoid method gives
          // h0 and h1 different values, so the other methods yield rectangles.
          const corners = [
            [left, ground],
            [left, Y(piece.h0)],
            [right, Y(piece.h1)],
            [right, ground],
          ];
          // The tone follows the left height alone: a trapezoid from -1 to 2 is colored as
          // negative.
          return (
            <polygon
              key={piece.x0}
              className={`calc-piece tk-tone${piece.h0 < 0 ? 2 : 1}`}
              points={corners.map((corner) => corner.map((place) => place.toFixed(2)).join(",")).join(" ")}
            />
          );
        })
      }
    />
  );
}

/** Strips under a curve that come ever closer to its integral. */
export function RiemannTool() {
  const [text, setText] = useState("X^2");
  const [from, setFrom] = useState("0");
  const [to, setTo] = useState("3");
  const [count, setCount] = useState(6);
  const [method, setMethod] = useState<RiemannMethod>("left");
  const f = useMemo(() => compileLabFunction(text), [text]);
  const [a, b] = [readLimit(from), readLimit(to)];
  // Neither the number of strips nor the method is a dependency, so moving that slider doesn't
  // integrate again.
  const integral = useMemo(() => (f ? labIntegral(f, a, b) : Number.NaN), [f, a, b]);
  const isReadable = f !== null && Number.isFinite(b - a);
  // At the start six strips of width 0.5 have the left heights 0, 0.25, 1, 2.25, 4 and 6.25. Their
  // sum is 13.75 * 0.5 = 6.875, which is 2.125 short of the integral 9.
  const { sum, rects } = isReadable ? riemannSum(f, a, b, count, method) : { sum: Number.NaN, rects: [] };
  // Shortened for the typeset formula only; the sums use a and b in full.
  const [lower, upper] = [a, b].map((limit) => formatLabNumber(limit, 4));
  return (
    <ToolColumns
      figure={isReadable && <PiecesFigure f={f} a={a} b={b} pieces={rects} />}
      fields={
        <div className="lab-form">
          <FormulaField name="f" value={text} onChange={setText} />
          {f && <LimitField name="a" value={from} onChange={setFrom} />}
          {f && <LimitField name="b" value={to} onChange={setTo} />}
        </div>
      }
    >
      <SegmentedControl
        label={labText("lab.calc.method")}
        value={method}
        options={riemannMethods.map((id) => ({ v: id, label: labText(`lab.calc.m.${id}`) }))}
        onChange={setMethod}
      />
      <LabSlider label="n" value={count} min={1} max={200} step={1} onChange={setCount} />
      <div className="lab-stats">
        <StatReadout label={labText("lab.calc.sum", { n: count })} value={formatLabNumber(sum, 8)} />
        <StatReadout label={labText("lab.calc.exact")} value={formatLabNumber(integral, 10)} />
        <StatReadout
          label={labText("lab.calc.error")}
          value={formatLabNumber(differenceOf(sum, integral), 3)}
        />
      </div>
      <LabEquation>
        <TexMath
          latex={`\\sum_{i=1}^{${count}} f(x_i^*)\\,\\Delta x \\approx \\int_{${lower}}^{${upper}} f(x)\\,dx`}
          display
        />
      </LabEquation>
      <p className="lab-note">{labText("lab.calc.riemannNote")}</p>
    </ToolColumns>
  );
}
