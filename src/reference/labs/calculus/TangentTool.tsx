/*
 * Compares the slope of a secant through x and x + h with the derivative at x, and can animate h
 * toward 0. The state holds the exponent of h rather than h itself, so the slider and the
 * animation move evenly through powers of ten and h never reaches 0. Both write the same exponent,
 * from which the step, the secant and the readouts follow on each render.
 */
import { useEffect, useMemo, useState } from "react";
import { prefersReducedMotion } from "../../../ui/display/index.ts";
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { labText } from "../../strings/labText.ts";
import {
  autoYRange,
  formatLabNumber,
  LabFigure,
  type LabFunction,
  LabPlot,
  LabSlider,
  StatReadout,
} from "../../widgets/index.ts";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { differenceOf } from "./difference.ts";
import { compileLabFunction } from "./labFunction.ts";
import { labDerivative, secantLine } from "./slopes.ts";
import { FormulaField, ToolColumns } from "./ToolColumns.tsx";

/**
 * Within this module the name hides the browser's global window, so browser functions are called
 * without that prefix.
 */
const window = { x0: -4, x1: 4 } as const;
/** Exponents of the step h. */
const widest = 0.3;
/**
 * The step thus runs from 10^0.3, about 2, down to 10^-3 = 0.001.
 */
const narrowest = -3;
/**
 * In milliseconds, like the timestamps it is compared with.
 */
const duration = 3200;

/** Shrinks the step from its widest to its narrowest, ever more slowly. */
function useShrinking(setExponent: (exponent: number) => void) {
  const [isShrinking, setShrinking] = useState(false);
  useEffect(() => {
    if (!isShrinking) return;
    const start = performance.now();
    // A frame's timestamp can lie slightly before start, hence the lower bound of 0 for the
    // elapsed part.
    let frame = requestAnimationFrame(function draw(now) {
      const part = Math.min(1, Math.max(0, (now - start) / duration));
      // Halfway through, part = 0.5 gives 1 - 0.25 = 0.75 of the way: 0.3 - 3.3 * 0.75 = -2.175, a
      // step of about 0.0067.
      setExponent(widest + (narrowest - widest) * (1 - (1 - part) ** 2));
      // The new id replaces the old one so that the cleanup cancels the frame that is still
      // pending.
      if (part < 1) frame = requestAnimationFrame(draw);
      else setShrinking(false);
    });
    return () => cancelAnimationFrame(frame);
  }, [isShrinking, setExponent]);
  // Where reduced motion is preferred, the step jumps straight to its narrowest. A click during
  // the animation sets true again, which changes nothing and doesn't restart it.
  const shrink = () => (prefersReducedMotion() ? setExponent(narrowest) : setShrinking(true));
  return { isShrinking, shrink };
}

const quotient = "\\frac{f(x_0+h)-f(x_0)}{h}\\;\\xrightarrow{\\,h\\to 0\\,}\\;f'(x_0)";

function SecantFigure({ f, x, h, slope }: { f: LabFunction; x: number; h: number; slope: number }) {
  const secant = secantLine(f, x, h);
  // Both lines pass through the curve's point at x and differ only in steepness.
  const lineOf = (steepness: number) => (at: number) => secant.y0 + steepness * (at - x);
  const [y0, y1] = autoYRange([f], window.x0, window.x1, [secant.y0, secant.y1]);
  return (
    <>
      <LabFigure
        legend={[
          { label: "f", tone: 1 },
          { label: labText("lab.calc.secant"), tone: 2 },
          { label: labText("lab.calc.tangent"), tone: 3 },
        ]}
      >
        <LabPlot
          {...window}
          y0={y0}
          y1={y1}
          label={labText("lab.calc.tangentAria")}
          curves={[
            { f, tone: 1 },
            { f: lineOf(slope), tone: 3, dashed: true, width: 2 },
            { f: lineOf(secant.slope), tone: 2, width: 2 },
          ]}
        >
          {({ X, Y }) => (
            <>
              {Number.isFinite(secant.y0) && (
                <circle className="calc-dot tk-tone1" cx={X(x)} cy={Y(secant.y0)} r={5} />
              )}
              {Number.isFinite(secant.y1) && (
                <circle className="calc-dot tk-tone2" cx={X(secant.x1)} cy={Y(secant.y1)} r={5} />
              )}
            </>
          )}
        </LabPlot>
      </LabFigure>
      <LabEquation>
        <TexMath latex={quotient} display />
      </LabEquation>
    </>
  );
}

/** The secant that turns into the tangent. */
export function TangentTool() {
  const [text, setText] = useState("X^3/4-X");
  const [x, setX] = useState(1);
  const [exponent, setExponent] = useState(0);
  const [isFromLeft, setFromLeft] = useState(false);
  const { isShrinking, shrink } = useShrinking(setExponent);
  const f = useMemo(() => compileLabFunction(text), [text]);
  // The step is no dependency, so the derivative isn't computed again for every frame of the
  // animation.
  const slope = useMemo(() => (f ? labDerivative(f, x) : Number.NaN), [f, x]);
  // Also labels the slider, which would otherwise show the exponent: 0 stands for a step of 1, or
  // -1 from the left.
  const stepOf = (power: number) => (isFromLeft ? -1 : 1) * 10 ** power;
  const h = stepOf(exponent);
  // The height serves differenceOf as a scale for rounding: at a height of 10^9, slopes less than
  // 0.001 apart count as equal.
  const { slope: secantSlope, y0: height } = f ? secantLine(f, x, h) : { slope: Number.NaN, y0: 0 };
  return (
    <ToolColumns
      figure={f && <SecantFigure f={f} x={x} h={h} slope={slope} />}
      fields={<FormulaField name="f" value={text} onChange={setText} />}
    >
      <LabSlider label="x₀" value={x} min={-3} max={3} step={0.05} onChange={setX} />
      <LabSlider
        label="h"
        value={exponent}
        min={narrowest}
        max={widest}
        step={0.01}
        fmt={(power) => formatLabNumber(stepOf(power), 3)}
        onChange={setExponent}
      />
      <div className="calc-actions">
        {/* Not disabled: the keyboard's focus would be lost each time. */}
        <button type="button" className="btn" aria-disabled={isShrinking} onClick={shrink}>
          {labText("lab.calc.animate")}
        </button>
        <label>
          <input
            type="checkbox"
            checked={isFromLeft}
            onChange={(event) => setFromLeft(event.target.checked)}
          />
          {labText("lab.calc.fromLeft")}
        </label>
      </div>
      <div className="lab-stats">
        <StatReadout label={labText("lab.calc.secSlope")} value={formatLabNumber(secantSlope, 8)} />
        <StatReadout label={labText("lab.calc.derivative")} value={formatLabNumber(slope, 8)} />
        <StatReadout
          label={labText("lab.calc.diff")}
          value={formatLabNumber(differenceOf(secantSlope, slope, height), 3)}
        />
      </div>
      <p className="lab-note">{labText("lab.calc.tangentNote")}</p>
    </ToolColumns>
  );
}
