/*
 * Turns two vectors into the rows of a results table: a label, a formula in LaTeX, a value to read
 * and, where a row comes down to one number, an expression for the calculator. vectorResults takes
 * its numbers from vectorMath.ts and leaves the cross product to crossResult, since that row
 * changes its form with the dimension. A vector is written into the LaTeX by vectorTex and has no
 * expression of its own.
 */
import { exprNumber } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import { type FormulaResult, formatLabNumber } from "../../widgets/index.ts";
import {
  type Vector,
  vecAdd,
  vecAngle,
  vecComponent,
  vecCross,
  vecDot,
  vecNorm,
  vecProject,
  vecSub,
} from "./vectorMath.ts";

export type Dimension = "2" | "3";

/**
 * Cuts the vector to the components in use, so (1, −2, 0) in two dimensions reads ⟨1, -2⟩. The
 * typographic minus becomes a hyphen, which TeX sets as a minus itself, and a component that isn't
 * finite becomes a dash.
 */
function vectorTex(v: Vector, dimension: Dimension): string {
  const parts = v
    .slice(0, Number(dimension))
    .map((part) => (Number.isFinite(part) ? formatLabNumber(part, 5).replace("−", "-") : "\\text{—}"));
  return `\\langle ${parts.join(",\\ ")} \\rangle`;
}

/** A number as it is read and as it is sent to the calculator. */
const sent = (value: number, digits = 10) => ({
  value: formatLabNumber(value, digits),
  expr: exprNumber(value),
});

function crossResult(a: Vector, b: Vector, dimension: Dimension): FormulaResult {
  const product = vecCross(a, b);
  // In the plane only z can differ from 0, so it's given as a signed number: (3, 1) and (1, 2)
  // give 3·2 − 1·1 = 5, and −5 the other way round.
  if (dimension === "2") {
    return { id: "cross", label: labText("lab.vec.cross2"), latex: "a_xb_y - a_yb_x", ...sent(product[2]) };
  }
  // The calculator takes one number, so it gets the length of the product.
  const { value, expr } = sent(vecNorm(product), 8);
  return {
    id: "cross",
    label: labText("lab.vec.cross"),
    latex: `a\\times b = ${vectorTex(product, dimension)}`,
    value: `|a×b| = ${value}`,
    expr,
  };
}

export function vectorResults(a: Vector, b: Vector, dimension: Dimension): FormulaResult[] {
  // NaN if either vector is zero; the row then shows dashes and has nothing to send.
  const radians = vecAngle(a, b);
  const degrees = (radians * 180) / Math.PI;
  const along = sent(vecComponent(a, b), 8);
  return [
    { id: "sum", label: "a + b", latex: vectorTex(vecAdd(a, b), dimension), value: "" },
    { id: "diff", label: "a − b", latex: vectorTex(vecSub(a, b), dimension), value: "" },
    {
      id: "dot",
      label: labText("lab.vec.dot"),
      latex: `a\\cdot b = a_xb_x + a_yb_y${dimension === "3" ? " + a_zb_z" : ""}`,
      ...sent(vecDot(a, b)),
    },
    crossResult(a, b, dimension),
    { id: "ma", label: "|a|", latex: "\\lVert a\\rVert", ...sent(vecNorm(a)) },
    { id: "mb", label: "|b|", latex: "\\lVert b\\rVert", ...sent(vecNorm(b)) },
    {
      id: "ang",
      label: labText("lab.vec.angle"),
      latex: "\\theta = \\cos^{-1}\\dfrac{a\\cdot b}{\\lVert a\\rVert\\,\\lVert b\\rVert}",
      value: `${formatLabNumber(degrees, 8)}° = ${formatLabNumber(radians, 8)} rad`,
      expr: exprNumber(degrees),
    },
    {
      id: "proj",
      label: labText("lab.vec.proj"),
      latex: `\\operatorname{proj}_b a = \\dfrac{a\\cdot b}{\\lVert b\\rVert^2}\\,b = ${vectorTex(vecProject(a, b), dimension)}`,
      value: `${labText("lab.vec.comp")} ${along.value}`,
      expr: along.expr,
    },
  ];
}
