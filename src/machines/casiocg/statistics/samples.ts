import type { Alternative, StatSample, TestResult } from "../../../numeric/index.ts";
import { raiseCalcError } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type FieldKey, type FormField, type FormValues, field } from "./forms.ts";
import { frequencies, listNumbers } from "./lists.ts";
import type { ResultPair } from "./results.ts";

/** Whether a sample comes from a list or is described by its mean and size. */
export const dataField = field("data", "Data", 0, ["List", "Variable"]);
export const pooledField = field("pooled", "Pooled", 0, ["Off", "On"]);
export const levelField = field("c", "C-Level", 0.95);

type Suffix = "" | "1" | "2";

interface SampleKind {
  /** Asks for the standard deviation. */
  readonly deviation?: boolean;
  readonly mean?: boolean;
}

const key = (name: "l" | "f" | "xb" | "sx" | "n", suffix: Suffix): FieldKey => `${name}${suffix}`;

/** The fields of a sample, as the Data field wants them. */
export function sampleFields(
  { data }: FormValues,
  suffix: Suffix,
  { deviation = false, mean = true }: SampleKind = {},
): FormField[] {
  if (data !== 1) {
    return [
      field(key("l", suffix), `List${suffix}`, suffix === "2" ? 2 : 1, "list"),
      field(key("f", suffix), `Freq${suffix}`, 0, "frequencies"),
    ];
  }
  return [
    ...(mean ? [field(key("xb", suffix), `x̄${suffix}`)] : []),
    ...(deviation ? [field(key("sx", suffix), `sx${suffix}`, 1)] : []),
    field(key("n", suffix), `n${suffix}`, 10),
  ];
}

/** A sample as the statistics library takes it. */
export function sampleOf(
  machine: CasioCgMachine,
  values: FormValues,
  suffix: Suffix,
  deviation = false,
): StatSample {
  const value = (name: Parameters<typeof key>[0]): number => values[key(name, suffix)];
  if (values.data === 1) {
    return { xbar: value("xb") ?? 0, n: value("n"), ...(deviation && { sx: value("sx") }) };
  }
  const data = listNumbers(machine, value("l"));
  if (data.length === 0) raiseCalcError("STAT");
  const freq = frequencies(machine, value("f"), data.length);
  return freq ? { data, freq } : { data };
}

const signs = ["≠", "<", ">"] as const;
const alternatives: readonly Alternative[] = ["ne", "lt", "gt"];

/** What a test compares the parameter with, and in which direction. */
export const alternativeField = (parameter: string): FormField => field("alt", parameter, 0, signs);
export const alternativeOf = ({ alt }: FormValues): Alternative => alternatives[alt]!;
export const hypothesis = (parameter: string, { alt }: FormValues, other: string): ResultPair => [
  "",
  `${parameter}${signs[alt]}${other}`,
];

/** The results of tests and intervals, with the names that they are shown by. */
const resultNames = {
  z: "z",
  t: "t",
  F: "F",
  chi2: "χ²",
  p: "p",
  df: "df",
  lower: "Left",
  upper: "Right",
  xbar: "x̄",
  xbar1: "x̄1",
  xbar2: "x̄2",
  Sx: "sx",
  Sx1: "sx1",
  Sx2: "sx2",
  Sxp: "sp",
  phat1: "p̂1",
  phat2: "p̂2",
  phat: "p̂",
  a: "a",
  b: "b",
  s: "s",
  r: "r",
  r2: "r²",
  n: "n",
  n1: "n1",
  n2: "n2",
} as const satisfies Partial<Record<keyof TestResult, string>>;

/** The lines of a result, as far as it has them. */
export const resultPairs = (result: TestResult, names: readonly (keyof typeof resultNames)[]): ResultPair[] =>
  names.flatMap((name): ResultPair[] => {
    const value = result[name];
    return value === undefined ? [] : [[resultNames[name], value]];
  });
