import type { Keystrokes } from "../../formula/index.ts";
import { timesPowerOfTen } from "../../widgets/numberText.ts";
import { INF_BOUND } from "./distribution.ts";

/** What stands behind 2nd [DISTR] on the Classic graphing model. */
const classicDistrMenu = {
  normalcdf: "2:normalcdf(",
  invNorm: "3:invNorm(",
  invT: "4:invT(",
  tcdf: "6:tcdf(",
  chi2cdf: "8:χ²cdf(",
  binompdf: "A:binompdf(",
  binomcdf: "B:binomcdf(",
  poissonpdf: "C:poissonpdf(",
  poissoncdf: "D:poissoncdf(",
} as const;

export type DistFunction = keyof typeof classicDistrMenu;

/** What stands behind MENU 7 on the Natural scientific model, which lacks some of them. */
const naturalDistMenu: Partial<Readonly<Record<DistFunction, string>>> = {
  normalcdf: "2 [Normal CD]",
  invNorm: "3 [Inverse Normal]",
  binompdf: "4 [Binomial PD]",
  binomcdf: "5 [Binomial CD]",
  poissonpdf: "6 [Poisson PD]",
  poissoncdf: "7 [Poisson CD]",
};

/** A number to type, to 10 digits: 0.05, -1E99, 2.5E-7. */
export const keyNumberText = (x: number): string => String(Number(x.toPrecision(10))).replace(/e\+?/, "E");

const withNegationKey = (text: string): string => text.replace(/^-/, "(−)");

export const distCallText = (name: DistFunction, args: readonly number[]): string =>
  `${name}(${args.map(keyNumberText).join(",")})`;

function classicArgument(x: number): string[] {
  if (Math.abs(x) === INF_BOUND) return [...(x < 0 ? ["(−)"] : []), "1", "2nd [EE]", "99"];
  return [withNegationKey(keyNumberText(x))];
}

export const classicDistKeys = (name: DistFunction, args: readonly number[]): string[] => [
  "2nd [DISTR]",
  classicDistrMenu[name],
  ...args.flatMap((x, place) => (place > 0 ? [",", ...classicArgument(x)] : classicArgument(x))),
  ")",
];

export type NaturalField = readonly [label: string, value: number];

function naturalNumber(x: number): string {
  const [mantissa = "", exponent] = keyNumberText(x).split("E");
  return withNegationKey(mantissa) + (exponent ? timesPowerOfTen("", exponent).replaceAll(" ", "") : "");
}

/** None where the model has no such function. */
export function naturalDistKeys(name: DistFunction, fields: readonly NaturalField[]): string[] {
  const item = naturalDistMenu[name];
  if (!item) return [];
  const isDiscrete = /^(binom|poisson)/.test(name);
  return [
    "MENU",
    "7 [Distribution]",
    item,
    ...(isDiscrete ? ["2 [Variable]"] : []),
    ...fields.map(([label, value]) => `${label}: ${naturalNumber(value)} =`),
  ];
}

/** A calculation as text and as keys. */
export interface KeyedCalculation {
  readonly expr: string;
  readonly keys: Keystrokes;
}

export const keyed = (
  expr: string,
  classic: readonly string[],
  natural: readonly string[] = [],
): KeyedCalculation => ({ expr, keys: { classic, natural, rpn: [] } });

/** One call; without fields the Natural model has no way to it. */
export const keyedCall = (
  name: DistFunction,
  args: readonly number[],
  fields: readonly NaturalField[] = [],
): KeyedCalculation =>
  keyed(distCallText(name, args), [...classicDistKeys(name, args), "ENTER"], naturalDistKeys(name, fields));
