/*
 * Holds the physical constants as compact rows, expands them into records with full dimension
 * vectors, and turns a name into a quantity to calculate with. The row keys are the ids, so the id
 * type, the list and the lookup all follow from them. A lookup first replaces other spellings by
 * the id, then searches the list.
 */
import { type DimVector, dimensions } from "./dimensions.ts";
import { type Quantity, quantity, UnitsError } from "./quantity.ts";

export interface PhysicalConstant {
  /** Stands in brackets in expressions. */
  readonly id: string;
  readonly tex: string;
  readonly v: number;
  readonly unit: string;
  readonly d: DimVector;
  /** Fixed by the definition of the SI units. */
  readonly exact: boolean;
}

/**
 * The value must be in coherent SI units, since the lookup passes it on without a factor. The
 * dimensions are given beside the unit text and have to agree with it; nothing derives one from
 * the other.
 */
type ConstantRow = readonly [
  tex: string,
  v: number,
  unit: string,
  d: Parameters<typeof dimensions>[0],
  certainty: "exact" | "measured",
];

/** CODATA 2022. */
const rows = {
  c: ["c", 299792458, "m/s", { m: 1, s: -1 }, "exact"],
  g: ["g_n", 9.80665, "m/s²", { m: 1, s: -2 }, "exact"],
  G: ["G", 6.6743e-11, "m³/(kg·s²)", { m: 3, kg: -1, s: -2 }, "measured"],
  h: ["h", 6.62607015e-34, "J·s", { m: 2, kg: 1, s: -1 }, "exact"],
  k_B: ["k_B", 1.380649e-23, "J/K", { m: 2, kg: 1, s: -2, K: -1 }, "exact"],
  N_A: ["N_A", 6.02214076e23, "1/mol", { mol: -1 }, "exact"],
  e: ["e", 1.602176634e-19, "C", { s: 1, A: 1 }, "exact"],
  eps0: ["\\varepsilon_0", 8.8541878188e-12, "F/m", { m: -3, kg: -1, s: 4, A: 2 }, "measured"],
  mu0: ["\\mu_0", 1.25663706127e-6, "N/A²", { m: 1, kg: 1, s: -2, A: -2 }, "measured"],
  R: ["R", 8.31446261815324, "J/(mol·K)", { m: 2, kg: 1, s: -2, K: -1, mol: -1 }, "exact"],
  m_e: ["m_e", 9.1093837139e-31, "kg", { kg: 1 }, "measured"],
  m_p: ["m_p", 1.67262192595e-27, "kg", { kg: 1 }, "measured"],
} as const satisfies Readonly<Record<string, ConstantRow>>;

export type ConstantId = keyof typeof rows;

export const CONSTANTS: readonly (PhysicalConstant & { readonly id: ConstantId })[] = Object.entries(
  rows,
).map(([id, [tex, v, unit, d, certainty]]) => ({
  id: id as ConstantId,
  tex,
  v,
  unit,
  d: dimensions(d),
  exact: certainty === "exact",
}));

/**
 * Greek mu and the micro sign look alike but are different characters, so both are keys.
 */
const aliases: ReadonlyMap<string, ConstantId> = new Map([
  ["ε0", "eps0"],
  ["ε_0", "eps0"],
  ["\u03bc0", "mu0"],
  ["\u00b50", "mu0"],
  ["\u03bc_0", "mu0"],
  ["kB", "k_B"],
  ["NA", "N_A"],
  ["me", "m_e"],
  ["mp", "m_p"],
  ["g_n", "g"],
]);

/**
 * Case matters: g and G are two constants. The error puts the brackets back around the name.
 */
export function lookupConstant(name: string): Quantity {
  const id = aliases.get(name) ?? name;
  const found = CONSTANTS.find((constant) => constant.id === id);
  if (!found) throw new UnitsError("unknown", `[${name}]`);
  return quantity(found.v, found.d);
}
