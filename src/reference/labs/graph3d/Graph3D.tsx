/*
 * Draws surfaces, parametric surfaces and space curves in one viewer, with the controls that
 * belong to the chosen mode. What a person sets lives in the state of Graph, as fields for each
 * mode; from these, each render derives compiled functions, samples, a common frame and the traced
 * point. The controls never change fields in place but hand back a new object, and the memos rely
 * on that to notice a change. Fields that can't be read become null, which the controls report as
 * an error while the viewer gets nothing to draw for them.
 */
import { useMemo, useRef, useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { ArPanel } from "../../space/export/ArPanel.tsx";
import { LabViewer } from "../../space/LabViewer.tsx";
import { sharedZWindow, surfaceFrame, surfaceScene } from "../../space/meshes/surfaceScene.ts";
import type { Object3D } from "../../space/three.ts";
import type { ViewerTheme } from "../../space/viewerTheme.ts";
import { type LabKey, labText } from "../../strings/labText.ts";
import {
  CURVE_PRESETS,
  type GalleryPreset,
  type GraphMode,
  PARAM_PRESETS,
  type Point,
  SURFACE_PRESETS,
  sampleSurface,
} from "../../surfaces/index.ts";
import { formatLabNumber, LabSlider, SegmentedControl, StatReadout } from "../../widgets/index.ts";
import { compileLabFunction2 } from "../calculus/labFunction.ts";
import { Explanation } from "./Explanation.tsx";
import {
  curveFields,
  paramFields,
  rangeText,
  readCurve,
  readParamSurface,
  type SurfaceFields,
  surfaceFields,
} from "./fields.ts";
import { CurveControls, ParamControls } from "./PointControls.tsx";
import { type FloorPoint, SurfaceControls, withinDomain } from "./SurfaceControls.tsx";
import { curveScene, paramScene } from "./scenes.ts";
import "../../widgets/layout.css";
import "./graph3d.css";

export interface Graph3DProps extends EntryProps {
  /** The example to begin with. */
  readonly initial?: Pick<GalleryPreset, "mode" | "id">;
}

const modes: readonly GraphMode[] = ["surface", "param", "curve"];
/**
 * Handed to ArPanel as the name of the model; they don't go through labText, so they are the same
 * in every language.
 */
const modelNames = { surface: "surface", param: "parametric-surface", curve: "space-curve" } as const;
const surfaceSteps = 56;

/** Where the fields of all modes begin: at the chosen example, otherwise at the first of each mode. */
function firstFields(initial: Graph3DProps["initial"]) {
  // The mode has to match as well as the id, so an example decides the fields of its own mode
  // only; the other two begin at their first preset. The lists must not be empty.
  const first = <P extends { readonly id: string }>(mode: GraphMode, presets: readonly P[]): P =>
    presets.find(({ id }) => initial?.mode === mode && initial.id === id) ?? presets[0]!;
  return {
    surface: surfaceFields(first("surface", SURFACE_PRESETS)),
    param: paramFields(first("param", PARAM_PRESETS)),
    curve: curveFields(first("curve", CURVE_PRESETS)),
  };
}

/**
 * Goes from text to functions, from functions to grids, and from grids to a frame, each step
 * memoized by itself. Moving a range keeps the same formulas array, so the surfaces are sampled
 * again but not compiled again. While another mode is shown, nothing is sampled.
 */
function useSurfaces({ formulas, x, y }: SurfaceFields, isShown: boolean) {
  const functions = useMemo(() => formulas.map((text) => compileLabFunction2(text)), [formulas]);
  // An unreadable formula leaves null in its place, so that the second grid still belongs to the
  // second formula.
  const grids = useMemo(
    () => (isShown ? functions.map((f) => f && sampleSurface(f, x, y, surfaceSteps)) : []),
    [functions, x, y, isShown],
  );
  // One frame for all surfaces, with a z window taken from all grids together, so that their
  // heights can be compared.
  const frame = useMemo(() => surfaceFrame(x, y, sharedZWindow(grids)), [x, y, grids]);
  return { functions, grids, frame };
}

interface CheckProps {
  readonly text: LabKey;
  readonly checked: boolean;
  readonly onChange: (checked: boolean) => void;
}

function Check({ text, checked, onChange }: CheckProps) {
  return (
    <label className="tk-check">
      <input type="checkbox" checked={checked} onChange={(event) => onChange(event.target.checked)} />
      {labText(text)}
    </label>
  );
}

function Graph({ initial }: Graph3DProps) {
  const [mode, setMode] = useState<GraphMode>(initial?.mode ?? "surface");
  // The fields of all three modes are kept side by side, so switching modes and back loses nothing
  // that was typed.
  const [fields, setFields] = useState(() => firstFields(initial));
  const [isColored, setColored] = useState(true);
  const [isWireframe, setWireframe] = useState(false);
  const [hasContours, setContours] = useState(true);
  const [isTracing, setTracing] = useState(false);
  const [tracePoint, setTracePoint] = useState<FloorPoint>([0.5, 0.5]);
  // Shared by LabViewer and ArPanel; as a ref, it can change without another render.
  const content = useRef<Object3D | null>(null);

  const { functions, grids, frame } = useSurfaces(fields.surface, mode === "surface");
  const param = useMemo(() => readParamSurface(fields.param), [fields.param]);
  const curve = useMemo(() => readCurve(fields.curve), [fields.curve]);
  // A formula that can't be read has no grid and adds no gaps.
  const gaps = grids.reduce((sum, grid) => sum + (grid?.gaps ?? 0), 0);

  // Clamped on each render instead of in the state: with x from 1 to 3, a stored 0.5 is traced at
  // 1, and once the range reaches 0.5 again, the point is back where it was.
  const [traceX, traceY] = withinDomain(tracePoint, fields.surface);
  // Only the first surface is traced. NaN stands for a formula that can't be read.
  const traceZ = functions[0]?.(traceX, traceY) ?? Number.NaN;
  const [low, high] = frame.zWin;
  // NaN fails both comparisons, so a point without a height gets no marker, and neither does one
  // above or below the window.
  const isMarked = mode === "surface" && isTracing && traceZ >= low && traceZ <= high;

  // Whatever this depends on is also in buildKey, apart from the theme, which comes as an
  // argument. A new option for the look has to be added in both places. The traced point is in
  // neither, since the marker is passed separately.
  const build = (theme: ViewerTheme) => {
    // A curve takes no look at all, which is why its mode shows no checkboxes.
    const look = { isColored, isWireframe, contourSteps: hasContours ? 12 : 0 };
    if (mode === "surface") return surfaceScene(grids, frame, theme, look);
    if (mode === "param") return param && paramScene(param, theme, look);
    return curve && curveScene(curve, theme);
  };
  const pick = (place: Point) => {
    // The frame converts in both directions: floorPoint from the picked place to x and y, and map
    // from x, y, z to the place of the marker.
    const [x, y] = frame.floorPoint(place);
    // Two decimals fit the sliders' step of 0.01. Rounding may carry the point just past the edge
    // of the domain, which withinDomain corrects on the next render.
    setTracePoint([Number(x.toFixed(2)), Number(y.toFixed(2))]);
    setTracing(true);
  };
  const { surface } = fields;

  return (
    <div className="lab-flow">
      <p>{labText("lab.g3.intro")}</p>
      <SegmentedControl
        label={labText("lab.g3.mode")}
        value={mode}
        options={modes.map((value) => ({ v: value, label: labText(`lab.g3.mode.${value}`) }))}
        onChange={setMode}
      />
      <div className="lab-columns has-more">
        <div className="lab-flow">
          <figure className="vqr-figure">
            <LabViewer
              tall
              label={labText("lab.g3.aria")}
              build={build}
              buildKey={JSON.stringify([mode, fields, isColored, isWireframe, hasContours])}
              onPick={mode === "surface" ? pick : undefined}
              marker={isMarked ? frame.map(traceX, traceY, traceZ) : null}
              contentRef={content}
            />
          </figure>
          {mode === "surface" && (
            <p className="lab-note">
              {labText("lab.g3.window", {
                x0: rangeText(surface.x[0]),
                x1: rangeText(surface.x[1]),
                y0: rangeText(surface.y[0]),
                y1: rangeText(surface.y[1]),
                z0: rangeText(low),
                z1: rangeText(high),
              })}
              {gaps > 0 && ` ${labText("lab.g3.gaps", { n: gaps })}`}
            </p>
          )}
          {mode !== "curve" && (
            <div className="g3-checks">
              <Check text="lab.g3.colormap" checked={isColored} onChange={setColored} />
              <Check text="lab.g3.wire" checked={isWireframe} onChange={setWireframe} />
              {mode === "surface" && (
                <>
                  <Check text="lab.g3.contours" checked={hasContours} onChange={setContours} />
                  <Check text="lab.g3.trace" checked={isTracing} onChange={setTracing} />
                </>
              )}
            </div>
          )}
        </div>
        <div className="lab-flow">
          {mode === "surface" && (
            <SurfaceControls
              fields={surface}
              isBad={functions.includes(null)}
              onChange={(changed) => setFields({ ...fields, surface: changed })}
            />
          )}
          {mode === "surface" && isTracing && (
            <>
              <h3>{labText("lab.g3.trace")}</h3>
              <LabSlider
                label="x"
                value={traceX}
                min={surface.x[0]}
                max={surface.x[1]}
                step={0.01}
                onChange={(x) => setTracePoint([x, traceY])}
              />
              <LabSlider
                label="y"
                value={traceY}
                min={surface.y[0]}
                max={surface.y[1]}
                step={0.01}
                onChange={(y) => setTracePoint([traceX, y])}
              />
              <div className="lab-stats">
                <StatReadout label="x" value={formatLabNumber(traceX)} />
                <StatReadout label="y" value={formatLabNumber(traceY)} />
                <StatReadout label="z" value={formatLabNumber(traceZ)} />
              </div>
              <p className="lab-note">{labText("lab.g3.traceHint")}</p>
            </>
          )}
          {mode === "param" && (
            <ParamControls
              fields={fields.param}
              isBad={!param}
              onChange={(changed) => setFields({ ...fields, param: changed })}
            />
          )}
          {mode === "curve" && (
            <CurveControls
              fields={fields.curve}
              isBad={!curve}
              onChange={(changed) => setFields({ ...fields, curve: changed })}
            />
          )}
        </div>
        <div className="lab-flow">
          <Explanation
            mode={mode}
            surfaces={surface.formulas}
            point={mode === "param" ? fields.param : fields.curve}
          />
          <ArPanel contentRef={content} name={modelNames[mode]} />
        </div>
      </div>
    </div>
  );
}

/** Graphs in space: surfaces over the floor, a surface of two letters, or a curve of one. */
export default function Graph3D({ initial }: Graph3DProps) {
  // State takes its initial value only when a component mounts, so another example needs another
  // key to replace the fields. Mode and id together make the key, as in firstFields.
  return <Graph key={initial && `${initial.mode}:${initial.id}`} initial={initial} />;
}
