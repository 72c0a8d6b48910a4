/*
 * Shows an explanation and a hint when the formulas on screen are those of an example, and no text
 * otherwise. The props are matched as text against the presets of the current mode, and the id of
 * the match picks the texts.
 */
import { labText } from "../../strings/labText.ts";
import {
  CURVE_PRESETS,
  type GraphMode,
  PARAM_PRESETS,
  type PointFormulas,
  SURFACE_PRESETS,
} from "../../surfaces/index.ts";

export interface ExplanationProps {
  readonly mode: GraphMode;
  readonly surfaces: readonly string[];
  /** The formulas of the parametric surface or curve. */
  readonly point: PointFormulas;
}

function findPreset({ mode, surfaces, point }: ExplanationProps) {
  // A second surface makes the picture something other than the example, even if the first still
  // matches.
  if (mode === "surface")
    return surfaces.length === 1 ? SURFACE_PRESETS.find(({ z }) => z === surfaces[0]) : undefined;
  const presets = mode === "param" ? PARAM_PRESETS : CURVE_PRESETS;
  return presets.find(({ x, y, z }) => x === point.x && y === point.y && z === point.z);
}

/** Why an example looks as it does, and what to try with it. */
export function Explanation(props: ExplanationProps) {
  const preset = findPreset(props);
  const { mode, surfaces, point } = props;
  const equation =
    mode === "surface" ? `z = ${surfaces[0]}` : `x = ${point.x},  y = ${point.y},  z = ${point.z}`;
  // Stays in the page without a match, so that screen readers announce a text that appears in it
  // later.
  return (
    <div aria-live="polite">
      {preset && (
        <div className="g3-why lab-flow">
          <h3>{labText("lab.g3.why.h")}</h3>
          <code dir="ltr">{equation}</code>
          <p>{labText(`lab.g3.why.${preset.id}`)}</p>
          <h3>{labText("lab.g3.look.h")}</h3>
          <p>{labText(`lab.g3.look.${preset.id}`)}</p>
        </div>
      )}
    </div>
  );
}
