import {
  type CalcEnv,
  compileFloat,
  compileFloat2,
  createEnv,
  normalizeNumberInput,
  raiseCalcError,
  withDecimalPoints,
} from "../../../numeric/index.ts";
import type { LabFunction } from "../../widgets/index.ts";

export type LabFunction2 = (x: number, y: number) => number;

/** A letter that a field doesn't bind is a mistake: read as 0, it would draw SIN(X) as a flat line. */
const noVariables = new Proxy<CalcEnv["vars"]>({}, { get: () => raiseCalcError("UNDEFINED") });

/** In radians; lab formulas store nothing. */
const env = createEnv({ vars: noVariables });

const typedSigns: Readonly<Record<string, string>> = {
  "**": "^",
  "·": "*",
  "×": "*",
  "÷": "/",
  "−": "-",
};

function toEngineSyntax(text: string): string {
  return text
    .replace(/\*\*|[·×÷−]/g, (sign) => typedSigns[sign]!)
    .replace(/\bpi\b/gi, "π")
    .replace(/[A-Za-z]+/g, (word) => (/^[xytuv]+$/.test(word) ? word.toUpperCase() : word));
}

function compiled<F>(text: string, compile: (source: string) => F): F | null {
  if (text.trim() === "") return null;
  try {
    return compile(toEngineSyntax(text));
  } catch {
    // 0,5x; the comma of max(1,2) has been read by now.
    const other = withDecimalPoints(text);
    return other === text ? null : compiled(other, compile);
  }
}

/** What a person typed, as a function that is NaN where it has no value; null when it can't be read. */
export function compileLabFunction(text: string, variable = "X"): LabFunction | null {
  return compiled(text, (source) => compileFloat(source, env, variable));
}

export function compileLabFunction2(text: string, first = "X", second = "Y"): LabFunction2 | null {
  return compiled(text, (source) => compileFloat2(source, env, first, second));
}

/** A limit such as 1,5 or pi/2; NaN when it can't be read. */
export function readLimit(text: string): number {
  return compileLabFunction(normalizeNumberInput(text))?.(0) ?? Number.NaN;
}
