import {
  type CalcValue,
  DecNum,
  inverseFit,
  kahanSum,
  numlibCodeOf,
  type OneVarResult,
  oneVarStats,
  polyFit,
  raiseCalcError,
  realValue,
  round14,
  transformedFit,
  twoVarStats,
} from "../../../numeric/index.ts";
import type { EstimateName } from "./estimates.ts";

/** The data of the statistics editor in doubles. */
export interface StatData {
  readonly x: readonly number[];
  /** As long as x. */
  readonly y: readonly number[];
  /** Frequencies, where the editor has a column for them. */
  readonly f?: readonly number[] | undefined;
}

export interface Coefficients {
  readonly a: number;
  readonly b: number;
  readonly c?: number;
  readonly r?: number;
}

interface StatModel {
  readonly name: string;
  /** Missing where there is only one variable. */
  readonly regression?: {
    readonly fit: (data: StatData) => Coefficients;
    readonly y: (x: number, coefficients: Coefficients) => number;
    /** Missing where a y belongs to two x. */
    readonly x?: (y: number, coefficients: Coefficients) => number;
  };
}

function polynomial({ x, y, f }: StatData, degree: 1 | 2): Coefficients {
  const { c, r } = polyFit(x, y, f, degree);
  const [a, b] = c as [number, number];
  return degree === 1 ? { a, b, r } : { a, b, c: c[2]! };
}

/** A factor or a base that the machine can hold: with nanoseconds for x, the b of a·b^x would be 0. */
const heldFactor = (value: number): number =>
  value >= 1e-99 && value < 1e100 ? value : raiseCalcError("OVERFLOW");

const transformed =
  (kind: "ln" | "exp" | "pow") =>
  ({ x, y, f }: StatData): Coefficients => {
    const fit = transformedFit(kind, x, y, f);
    return kind === "ln" ? fit : { ...fit, a: heldFactor(fit.a) };
  };

/** Saved states hold the places in this list, so its order stays. */
export const statModels: readonly StatModel[] = [
  { name: "1-Variable" },
  {
    name: "y=a+bx",
    regression: {
      fit: (data) => polynomial(data, 1),
      y: (x, { a, b }) => a + b * x,
      x: (y, { a, b }) => (y - a) / b,
    },
  },
  {
    name: "y=a+bx+cx²",
    regression: { fit: (data) => polynomial(data, 2), y: (x, { a, b, c = 0 }) => a + b * x + c * x * x },
  },
  {
    name: "y=a+b·ln(x)",
    regression: {
      fit: transformed("ln"),
      y: (x, { a, b }) => a + b * Math.log(x),
      x: (y, { a, b }) => Math.exp((y - a) / b),
    },
  },
  {
    name: "y=a·e^(bx)",
    regression: {
      fit: transformed("exp"),
      y: (x, { a, b }) => a * Math.exp(b * x),
      x: (y, { a, b }) => Math.log(y / a) / b,
    },
  },
  {
    name: "y=a·b^x",
    regression: {
      fit: (data) => {
        const { a, b, r } = transformed("exp")(data);
        return { a, b: heldFactor(Math.exp(b)), ...(r !== undefined && { r }) };
      },
      y: (x, { a, b }) => a * b ** x,
      x: (y, { a, b }) => Math.log(y / a) / Math.log(b),
    },
  },
  {
    name: "y=a·x^b",
    regression: {
      fit: transformed("pow"),
      y: (x, { a, b }) => a * x ** b,
      x: (y, { a, b }) => (y / a) ** (1 / b),
    },
  },
  {
    name: "y=a+b/x",
    regression: {
      fit: ({ x, y, f }) => inverseFit(x, y, f),
      y: (x, { a, b }) => a + b / x,
      x: (y, { a, b }) => b / (y - a),
    },
  },
];

/** Data that a fit can't use: outside its domain, or too few different points. */
function fitted<Result>(compute: () => Result): Result {
  try {
    return compute();
  } catch (thrown) {
    if (!(thrown instanceof RangeError)) throw thrown;
    return raiseCalcError(numlibCodeOf(thrown) === "DOMAIN" ? "DOMAIN" : "STAT");
  }
}

export function regression(type: number, data: StatData): Coefficients {
  const model = statModels[type]?.regression ?? raiseCalcError("STAT");
  return fitted(() => model.fit(data));
}

type Measure = (data: StatData) => number;

interface StatVariable {
  readonly name: string;
  /** Only data with two variables have it. */
  readonly paired?: boolean;
  readonly measure?: Measure;
  /** A coefficient of the regression, in place of a measure. */
  readonly coefficient?: keyof Coefficients;
}

const ofX =
  (pick: (result: OneVarResult) => number): Measure =>
  ({ x, f }) =>
    pick(oneVarStats(x, f));

const ofY =
  (pick: (result: OneVarResult) => number): Measure =>
  ({ y, f }) =>
    pick(oneVarStats(y, f));

const sumOf =
  (term: (x: number, y: number) => number): Measure =>
  ({ x, y, f }) =>
    kahanSum(x.map((value, i) => (f?.[i] ?? 1) * term(value, y[i]!)));

const descriptions: readonly (readonly [xName: string, yName: string, pick: (r: OneVarResult) => number])[] =
  [
    ["x̄", "ȳ", (r) => r.mean],
    ["Σx", "Σy", (r) => r.sumX],
    ["Σx²", "Σy²", (r) => r.sumX2],
    ["σ²x", "σ²y", (r) => r.sigmaX ** 2],
    ["σx", "σy", (r) => r.sigmaX],
    ["s²x", "s²y", (r) => r.Sx ** 2],
    ["sx", "sy", (r) => r.Sx],
  ];

/** Saved lines hold the places in this list, so its order stays. */
export const statVariables: readonly StatVariable[] = [
  ...descriptions.map(([name, , pick]) => ({ name, measure: ofX(pick) })),
  { name: "n", measure: ofX((r) => r.n) },
  ...descriptions.map(([, name, pick]) => ({ name, paired: true, measure: ofY(pick) })),
  { name: "Σxy", paired: true, measure: ({ x, y, f }) => twoVarStats(x, y, f).sumXY },
  { name: "Σx³", measure: sumOf((x) => x ** 3) },
  { name: "Σx²y", paired: true, measure: sumOf((x, y) => x * x * y) },
  { name: "Σx⁴", measure: sumOf((x) => x ** 4) },
  { name: "min(x)", measure: ofX((r) => r.minX) },
  { name: "max(x)", measure: ofX((r) => r.maxX) },
  { name: "min(y)", paired: true, measure: ofY((r) => r.minX) },
  { name: "max(y)", paired: true, measure: ofY((r) => r.maxX) },
  { name: "Q1", measure: ofX((r) => r.Q1) },
  { name: "Med", measure: ofX((r) => r.med) },
  { name: "Q3", measure: ofX((r) => r.Q3) },
  ...(["a", "b", "c", "r"] as const).map((name) => ({ name, paired: true, coefficient: name })),
];

/** The value of a statistics variable; NaN where the data have none, such as sx of a single value. */
export function statMeasure(name: string, type: number, data: StatData): number {
  const variable = statVariables.find((entry) => entry.name === name) ?? raiseCalcError("STAT");
  if (variable.paired && !statModels[type]?.regression) return raiseCalcError("STAT");
  if (variable.measure) return fitted(() => variable.measure!(data));
  return regression(type, data)[variable.coefficient!] ?? raiseCalcError("STAT");
}

/** The x (two for a parabola) or the y that belongs to a value. */
export function estimate(name: EstimateName, value: number, type: number, data: StatData): number {
  const model = statModels[type]?.regression ?? raiseCalcError("STAT");
  const coefficients = regression(type, data);
  if (name === "ŷ") return model.y(value, coefficients);
  if (model.x) return name === "x̂" ? model.x(value, coefficients) : raiseCalcError("STAT");
  const { a, b, c = 0 } = coefficients;
  if (name === "x̂" || c === 0) return raiseCalcError("STAT");
  const discriminant = b * b - 4 * c * (a - value);
  if (discriminant < 0) return raiseCalcError("DOMAIN");
  const root = Math.sqrt(discriminant) * (name === "x̂₁" ? 1 : -1);
  return (-b + root) / (2 * c);
}

export function toStatValue(x: number): CalcValue {
  return Number.isFinite(x) ? realValue(round14(new DecNum(x))) : raiseCalcError("DOMAIN");
}
