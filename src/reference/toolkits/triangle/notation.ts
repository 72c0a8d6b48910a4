import { exprNumber } from "../../formula/index.ts";

export type AngleUnit = "deg" | "rad";

/** To so many digits, without those that are zero anyway. */
export function shortNumber(x: number, digits = 10): string {
  if (!Number.isFinite(x)) return "—";
  return Math.abs(x) < 1e-12 ? "0" : String(Number(x.toPrecision(digits)));
}

/** How lengths and angles (in radians) are written in worked lines and for the calculator. */
export interface Notation {
  readonly fromRadians: (angle: number) => number;
  readonly toRadians: (angle: number) => number;
  readonly texLength: (length: number) => string;
  readonly texAngle: (angle: number) => string;
  readonly exprLength: (length: number) => string;
  readonly exprAngle: (angle: number) => string;
  /** What the angles add up to. */
  readonly halfTurn: { readonly tex: string; readonly expr: string };
}

const texLength = (length: number): string => shortNumber(length, 6);

const degree = Math.PI / 180;

export const notations: Readonly<Record<AngleUnit, Notation>> = {
  deg: {
    fromRadians: (angle) => angle / degree,
    toRadians: (angle) => angle * degree,
    texLength,
    texAngle: (angle) => `${texLength(angle / degree)}^\\circ`,
    exprLength: exprNumber,
    exprAngle: (angle) => exprNumber(angle / degree),
    halfTurn: { tex: "180^\\circ", expr: "180" },
  },
  rad: {
    fromRadians: (angle) => angle,
    toRadians: (angle) => angle,
    texLength,
    texAngle: texLength,
    exprLength: exprNumber,
    exprAngle: exprNumber,
    halfTurn: { tex: "\\pi", expr: "π" },
  },
};
