import { sumDoubles } from "../../formula/index.ts";
import {
  type DimVector,
  dimensionless,
  dimensionText,
  isDimensionless,
  sameDimensions,
} from "./dimensions.ts";

export type UnitsErrorCode =
  "syntax" | "unknown" | "incompatible" | "exponent" | "affine" | "empty" | "divzero";

export class UnitsError extends Error {
  readonly code: UnitsErrorCode;
  /** The text that is to blame, if any. */
  readonly detail: string;

  constructor(code: UnitsErrorCode, detail = "") {
    super(`${code} ${detail}`);
    this.name = "UnitsError";
    this.code = code;
    this.detail = detail;
  }
}

export interface Quantity {
  /** In coherent SI units. */
  readonly v: number;
  readonly d: DimVector;
  /**
   * The exponents of angles and of hertz. Both are plain numbers to the SI, which makes 60 revolutions
   * a minute 6.28 of the same 1/s of which they are 1 Hz.
   */
  readonly angle: number;
  readonly hertz: number;
}

export const quantity = (
  v: number,
  d: DimVector = dimensionless,
  counts: Partial<Quantity> = {},
): Quantity => ({
  angle: 0,
  hertz: 0,
  ...counts,
  v,
  d,
});

export const qMul = (a: Quantity, b: Quantity): Quantity => ({
  v: a.v * b.v,
  d: a.d.map((exponent, place) => exponent + b.d[place]!),
  angle: a.angle + b.angle,
  hertz: a.hertz + b.hertz,
});

export function qDiv(a: Quantity, b: Quantity): Quantity {
  if (b.v === 0) throw new UnitsError("divzero");
  return {
    v: a.v / b.v,
    d: a.d.map((exponent, place) => exponent - b.d[place]!),
    angle: a.angle - b.angle,
    hertz: a.hertz - b.hertz,
  };
}

export function qPow(base: Quantity, exponent: Quantity): Quantity {
  if (!isDimensionless(exponent.d)) throw new UnitsError("exponent");
  return {
    v: base.v ** exponent.v,
    d: base.d.map((own) => own * exponent.v),
    angle: base.angle * exponent.v,
    hertz: base.hertz * exponent.v,
  };
}

/** Whether one counts turns as angles and the other as cycles. */
const mixesTurns = (a: Quantity, b: Quantity): boolean =>
  (a.angle !== 0 && b.angle === 0 && b.hertz !== 0) || (b.angle !== 0 && a.angle === 0 && a.hertz !== 0);

function unitText({ d, angle, hertz }: Quantity, showsTurns: boolean): string {
  const text = dimensionText(d) || "1";
  if (!showsTurns) return text;
  if (angle !== 0) return text.replace(/^1/, "rad");
  return hertz === 1 && text === "1/s" ? "Hz" : text;
}

/** Refuses two quantities that can't stand for each other; `sign` joins them in the message. */
export function requireSameUnits(a: Quantity, b: Quantity, sign: string): void {
  const mixed = mixesTurns(a, b);
  if (sameDimensions(a.d, b.d) && !mixed) return;
  throw new UnitsError("incompatible", `${unitText(a, mixed)} ${sign} ${unitText(b, mixed)}`);
}

export function qAdd(a: Quantity, b: Quantity, sign: 1 | -1): Quantity {
  requireSameUnits(a, b, "±");
  return { ...a, v: sumDoubles([a.v, sign * b.v]) };
}
