import type { DecNum } from "../decimal.ts";
import type { CalcValue, ComplexMode, NumericValue, SeededRandom } from "../values.ts";
import { createRandom, realValue } from "../values.ts";
import type { ExprNode, ParseOptions } from "./nodes.ts";
import { DEFAULT_PARSE } from "./nodes.ts";
import type { FunctionTable } from "./registry.ts";
import { commonFunctions } from "./registry.ts";

export type AngleUnit = "RAD" | "DEG" | "GRAD";

export interface YFunction {
  src: string;
  /** The function's variable; "θ" for names that begin with "r", else "X", when absent. */
  indep?: string | undefined;
  /** The machine's graph selection flag; evaluation doesn't read it. */
  on?: boolean | undefined;
  /** The tree of `src`, kept with the text that it was made from. */
  ast?: ExprNode | undefined;
  astSrc?: string | undefined;
}

/** Everything that one calculator remembers. Its machine owns and changes it. */
export interface CalcEnv {
  vars: Record<string, NumericValue>;
  lists: Record<string, readonly NumericValue[]>;
  /** Machines edit these rows in place, so rows are copied whenever they enter or leave. */
  mats: Record<string, DecNum[][]>;
  strs: Record<string, string>;
  yfuncs: Record<string, YFunction>;
  ans: CalcValue;
  angle: AngleUnit;
  complex: ComplexMode;
  parse: ParseOptions;
  /** What its expressions can call. */
  functions: FunctionTable;
  rng: SeededRandom;
  /** tan at an odd multiple of π/2 in radians fails instead of giving a large number. */
  tanPoleError?: boolean | undefined;
  /** nPr and nCr with r > n fail instead of giving 0. */
  combRangeError?: boolean | undefined;
  /** The factorial of every non-integer fails, also of half-integers. */
  intFactorial?: boolean | undefined;
}

const STANDARD_LISTS = ["L1", "L2", "L3", "L4", "L5", "L6"] as const;

export const MAX_LIST_LENGTH = 999;
export const MAX_MATRIX_SIZE = 99;
/** A program that joins a string with itself again and again would fill the memory within thirty turns. */
export const MAX_STRING_LENGTH = 65_535;

export function createEnv(overrides: Partial<CalcEnv> = {}): CalcEnv {
  return {
    vars: {},
    lists: Object.fromEntries(STANDARD_LISTS.map((name) => [name, []])),
    mats: {},
    strs: {},
    yfuncs: {},
    ans: realValue(0),
    angle: "RAD",
    complex: "real",
    parse: { ...DEFAULT_PARSE },
    functions: commonFunctions,
    rng: createRandom(0),
    ...overrides,
  };
}
