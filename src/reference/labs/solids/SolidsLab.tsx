/*
 * Lets a person type a region, turn it into a solid and read its volume and one slice. The typed
 * texts are the source of it all: readRegion makes limits and functions of them, and the frame,
 * the volume, the formula and the scene are derived from those. While region is null there is no
 * scene, the numbers are NaN and a note shows the error, but the texts stay as typed. The angle,
 * the slice and the transparency are kept apart from the texts, so editing a formula leaves them
 * alone.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import { prefersReducedMotion } from "../../../ui/display/index.ts";
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { ArPanel } from "../../space/export/ArPanel.tsx";
import { LabViewer } from "../../space/LabViewer.tsx";
import { radiiAt } from "../../space/meshes/index.ts";
import type { Object3D } from "../../space/three.ts";
import { labText } from "../../strings/labText.ts";
import {
  Chips,
  ErrorNote,
  formatLabNumber,
  LabSlider,
  NumberField,
  SegmentedControl,
  StatReadout,
} from "../../widgets/index.ts";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { readLimit } from "../calculus/labFunction.ts";
import { type Axis, type RegionFields, SOLID_PRESETS, type SolidPreset } from "./presets.ts";
import { RegionPlot } from "./RegionPlot.tsx";
import { placeInRegion, type ReadRegion, readRegion, renameVariable } from "./region.ts";
import { solidFrame, solidScene } from "./solidScene.ts";
import { isHoleWithin, sliceArea, volumeOfRevolution } from "./volumeOfRevolution.ts";
import "../../widgets/layout.css";

/**
 * Holds the keys of the labels, not the labels: they are looked up at each render.
 */
const axes = [
  { v: "x", text: "lab.sol.aboutX" },
  { v: "y", text: "lab.sol.aboutY" },
] as const;

/**
 * In milliseconds, as performance.now() counts.
 */
const sweepTime = 2400;
/**
 * In degrees. It is also the lower end of the slider, so neither the animation nor the slider
 * yields a sweep of 0.
 */
const smallestSweep = 2;

/** Sweeps the region once around, beginning anew at each call. */
function useRevolving(onSweep: (degrees: number) => void): () => void {
  // The id of the pending animation frame. It sits in a ref because changing it must not cause a
  // render.
  const frame = useRef(0);
  // Without this, a turn that is still running when the component goes away would keep calling
  // onSweep.
  useEffect(() => () => cancelAnimationFrame(frame.current), []);
  return () => {
    // Pressing the button again during a turn drops the old loop; otherwise two loops would write
    // different angles in turn.
    cancelAnimationFrame(frame.current);
    const start = performance.now();
    const turn = () => {
      // After 600 ms the share is 0.25 and the angle 90. With reduced motion the share is 1 at
      // once, so onSweep gets 360 in a single call and no frame is requested.
      const share = prefersReducedMotion() ? 1 : Math.min(1, (performance.now() - start) / sweepTime);
      onSweep(Math.max(smallestSweep, Math.round(360 * share)));
      if (share < 1) frame.current = requestAnimationFrame(turn);
    };
    turn();
  };
}

/**
 * Writes the area of a slice without its π, which volumeFormula puts before the integral. Squaring
 * f and g directly holds only while g stays between the axis and f. For X and X^2 up to 2 it
 * fails: at 2 they are 2 and 4, so the formula names the radii R and r instead. If there is no
 * region to check, f and g are shown.
 */
function sliceFormula({ region, hasInnerCurve }: ReadRegion, axis: Axis): string {
  if (!hasInnerCurve) return `[f(${axis})]^2\\,d${axis}`;
  const area = region && !isHoleWithin(region) ? "R^2 - r^2" : `[f(${axis})]^2 - [g(${axis})]^2`;
  return `\\left(${area}\\right)d${axis}`;
}

function volumeFormula(read: ReadRegion, axis: Axis): string {
  const [a, b] = read.limits;
  // A limit that can't be read shows as its letter, so the formula stays complete while someone is
  // typing.
  const tex = (limit: number, name: string) => (Number.isFinite(limit) ? formatLabNumber(limit, 4) : name);
  const limits = `_{${tex(a, "a")}}^{${tex(b, "b")}}`;
  return `V = \\pi\\int${limits} ${sliceFormula(read, axis)}`;
}

/** A flat region that turns into a solid, with its volume. */
export default function SolidsLab() {
  // The chip chosen last. It stays when the fields are edited, and also names the exported model.
  const [preset, setPreset] = useState<SolidPreset>(SOLID_PRESETS[0]!);
  const [fields, setFields] = useState<RegionFields>(preset);
  const [degrees, setDegrees] = useState(360);
  const [share, setShare] = useState(0.5);
  const [isSeeThrough, setSeeThrough] = useState(false);
  const content = useRef<Object3D | null>(null);
  const revolve = useRevolving(setDegrees);

  const read = useMemo(() => readRegion(fields), [fields]);
  const { region } = read;
  // Depends on the region alone, so sweeping or moving the slice neither samples the curves again
  // nor changes the scale.
  const frame = useMemo(() => region && solidFrame(region), [region]);
  // Takes the limits as read, not region.a and region.b. With b typed as 10,000 the picture is
  // drawn to 1, and the volume of that picture must not pass for the answer.
  const volume = useMemo(
    () => (region ? volumeOfRevolution(region.f, region.g, ...read.limits) : Number.NaN),
    [region, read],
  );
  const { f, g, a, b, axis } = fields;
  const formula = useMemo(() => volumeFormula(read, axis), [read, axis]);
  // The slider holds a share from 0 to 1, so the slice stays within the range when the limits
  // change: 0.5 is 2 for limits 0 and 4, and 5 for 0 and 10. It needs just a and b, which are
  // finite even without a region.
  const slice = placeInRegion(read, share);
  // Both are NaN without a region, and also where radiiAt finds no radii at this place.
  const { R, r } = (region && radiiAt(region.f, region.g, slice)) ?? { R: Number.NaN, r: Number.NaN };

  // Puts the slice back in the middle but keeps the angle and the transparency.
  const choose = (chosen: SolidPreset) => {
    setPreset(chosen);
    setFields(chosen);
    setShare(0.5);
  };
  // The formulas must change letter together with the axis, because readRegion compiles them in
  // the letter of the axis: X/2 about x becomes Y/2 about y.
  const turnTo = (next: Axis) =>
    setFields({ ...fields, f: renameVariable(f, next), g: renameVariable(g, next), axis: next });

  // The viewer's buildKey has to name whatever changes the scene. The fields stand for region and
  // frame, the share for the slice. A new input to solidScene belongs in the key as well, or the
  // picture may stay as it was.
  return (
    <div className="lab-flow">
      <p>{labText("lab.sol.intro")}</p>
      <Chips label={labText("lab.presets")}>
        {SOLID_PRESETS.map((one) => (
          <button
            key={one.id}
            type="button"
            aria-pressed={one === preset && f === one.f}
            onClick={() => choose(one)}
          >
            {labText(`lab.sol.p.${one.id}`)}
          </button>
        ))}
      </Chips>
      <div className="lab-columns has-more">
        <div className="lab-flow">
          <figure className="vqr-figure">
            <LabViewer
              tall
              label={labText("lab.sol.aria")}
              buildKey={JSON.stringify([fields, degrees, isSeeThrough, share])}
              build={(theme) =>
                region &&
                frame &&
                solidScene(region, frame, theme, { sweep: (degrees * Math.PI) / 180, slice, isSeeThrough })
              }
              contentRef={content}
            >
              <button
                type="button"
                className="vqr-chip vqr-viewer-faces"
                aria-pressed={isSeeThrough}
                onClick={() => setSeeThrough(!isSeeThrough)}
              >
                {labText(isSeeThrough ? "ui.solid" : "ui.transparent")}
              </button>
            </LabViewer>
          </figure>
          <button type="button" className="btn primary" onClick={revolve}>
            {labText("lab.sol.revolve")}
          </button>
          <LabSlider
            label={labText("lab.sol.sweep")}
            value={degrees}
            min={smallestSweep}
            max={360}
            step={1}
            fmt={(value) => `${value}°`}
            onChange={setDegrees}
          />
        </div>
        <div className="lab-flow">
          <SegmentedControl
            label={labText("lab.sol.axis")}
            value={axis}
            options={axes.map(({ v, text }) => ({ v, label: labText(text) }))}
            onChange={turnTo}
          />
          <div className="lab-form">
            <NumberField
              text
              wide
              label={<bdi dir="ltr">f({axis.toUpperCase()}) =</bdi>}
              hint={labText(axis === "x" ? "lab.sol.fHintX" : "lab.sol.fHintY")}
              value={f}
              onChange={(text) => setFields({ ...fields, f: text })}
            />
            <NumberField
              text
              wide
              label={<bdi dir="ltr">g({axis.toUpperCase()}) =</bdi>}
              hint={labText("lab.sol.gHint")}
              value={g}
              onChange={(text) => setFields({ ...fields, g: text })}
            />
            <NumberField
              text
              read={readLimit}
              label={`${axis} = a`}
              value={a}
              onChange={(text) => setFields({ ...fields, a: text })}
            />
            <NumberField
              text
              read={readLimit}
              label={`${axis} = b`}
              value={b}
              onChange={(text) => setFields({ ...fields, b: text })}
            />
          </div>
          {!region && <ErrorNote>{labText("lab.badExpr")}</ErrorNote>}
          <LabEquation>
            <TexMath latex={formula} display />
          </LabEquation>
          <div className="lab-stats">
            <StatReadout
              label={labText("lab.sol.method")}
              value={labText(read.hasInnerCurve ? "lab.sol.washer" : "lab.sol.disk")}
            />
            <StatReadout label={labText("label.volume")} value={formatLabNumber(volume, 10)} />
            <StatReadout label={labText("lab.sol.overPi")} value={formatLabNumber(volume / Math.PI, 8)} />
          </div>
          <h3>{labText("lab.sol.slice")}</h3>
          <LabSlider
            label={axis}
            value={share}
            min={0}
            max={1}
            step={0.005}
            fmt={(value) => formatLabNumber(placeInRegion(read, value), 4)}
            onChange={setShare}
          />
          <div className="lab-stats">
            <StatReadout label="R" value={formatLabNumber(R)} />
            {read.hasInnerCurve && <StatReadout label="r" value={formatLabNumber(r)} />}
            <StatReadout label={labText("lab.sol.sliceArea")} value={formatLabNumber(sliceArea({ R, r }))} />
          </div>
          {region && <RegionPlot region={region} slice={slice} />}
        </div>
        <ArPanel contentRef={content} name={`solid-${preset.id}`} />
      </div>
    </div>
  );
}
