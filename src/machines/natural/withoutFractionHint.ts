import { type CalcValue, stripHint } from "../../numeric/index.ts";

/** Whether a result is a fraction or a decimal is for the model to say; other forms that a line asks for stay. */
export function withoutFractionHint(value: CalcValue): CalcValue {
  const isNumber = value.k === "real" || value.k === "cplx";
  return isNumber && (value.hint === "frac" || value.hint === "dec") ? stripHint(value) : value;
}
