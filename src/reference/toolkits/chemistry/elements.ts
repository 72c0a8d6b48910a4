/*
 * Builds the list of the 118 elements from a compact text of symbols and weights. The position in
 * that text is the atomic number, and period, group, category and table cell all follow from it.
 * The map by symbol holds the same objects as the list, so elements can be compared by identity
 * and used as keys.
 */
import type { LabKeyPart } from "../../strings/labText.ts";

export type ElementSymbol = LabKeyPart<"el.">;

/**
 * The periodic table shows its category buttons in this order, and the type below is derived from
 * the list.
 */
export const elementCategories = [
  "alkali",
  "alkaline",
  "transition",
  "post",
  "metalloid",
  "nonmetal",
  "halogen",
  "noble",
  "lanthanide",
  "actinide",
] as const satisfies readonly LabKeyPart<"tk.pt.cat.">[];
export type ElementCategory = (typeof elementCategories)[number];

export interface ChemicalElement {
  /** Its atomic number. */
  readonly z: number;
  readonly sym: ElementSymbol;
  /** As school tables print it, with its last zeros; in brackets where there is no standard weight. */
  readonly massText: string;
  readonly period: number;
  /** 0 for lanthanides and actinides. */
  readonly group: number;
  readonly cat: ElementCategory;
  /** Its cell in the table. */
  readonly col: number;
  readonly row: number;
}

/** Conventional atomic weights, by atomic number. */
const weights = `
  H 1.008 | He 4.0026 | Li 6.94 | Be 9.0122 | B 10.81 | C 12.011 | N 14.007 | O 15.999 | F 18.998 | Ne 20.180
  Na 22.990 | Mg 24.305 | Al 26.982 | Si 28.085 | P 30.974 | S 32.06 | Cl 35.45 | Ar 39.95 | K 39.098 | Ca 40.078
  Sc 44.956 | Ti 47.867 | V 50.942 | Cr 51.996 | Mn 54.938 | Fe 55.845 | Co 58.933 | Ni 58.693 | Cu 63.546 | Zn 65.38
  Ga 69.723 | Ge 72.630 | As 74.922 | Se 78.971 | Br 79.904 | Kr 83.798 | Rb 85.468 | Sr 87.62 | Y 88.906 | Zr 91.224
  Nb 92.906 | Mo 95.95 | Tc [98] | Ru 101.07 | Rh 102.91 | Pd 106.42 | Ag 107.87 | Cd 112.41 | In 114.82 | Sn 118.71
  Sb 121.76 | Te 127.60 | I 126.90 | Xe 131.29 | Cs 132.91 | Ba 137.33 | La 138.91 | Ce 140.12 | Pr 140.91 | Nd 144.24
  Pm [145] | Sm 150.36 | Eu 151.96 | Gd 157.25 | Tb 158.93 | Dy 162.50 | Ho 164.93 | Er 167.26 | Tm 168.93 | Yb 173.05
  Lu 174.97 | Hf 178.49 | Ta 180.95 | W 183.84 | Re 186.21 | Os 190.23 | Ir 192.22 | Pt 195.08 | Au 196.97 | Hg 200.59
  Tl 204.38 | Pb 207.2 | Bi 208.98 | Po [209] | At [210] | Rn [222] | Fr [223] | Ra [226] | Ac [227] | Th 232.04
  Pa 231.04 | U 238.03 | Np [237] | Pu [244] | Am [243] | Cm [247] | Bk [247] | Cf [251] | Es [252] | Fm [257]
  Md [258] | No [259] | Lr [266] | Rf [267] | Db [268] | Sg [269] | Bh [270] | Hs [269] | Mt [278] | Ds [281]
  Rg [282] | Cn [285] | Nh [286] | Fl [289] | Mc [290] | Lv [293] | Ts [294] | Og [294]`;

/** The last element of each period: the noble gases. */
const periodEnds = [2, 10, 18, 36, 54, 86, 118];

/** In the long periods, the third to seventeenth element belong to no group. */
const lastInner = 17;

/**
 * Expects 1 to 118. Groups are counted from the start of a period for its first two elements and
 * from its end for the rest: B (5) is 5 before Ne, so 18 − 5 = 13.
 */
function elementPlace(z: number): { readonly period: number; readonly group: number } {
  const period = periodEnds.findIndex((end) => z <= end) + 1;
  // The place within the period, from 1. Period 1 has no predecessor and counts from 0.
  const fromStart = z - (periodEnds[period - 2] ?? 0);
  const fromEnd = periodEnds[period - 1]! - z;
  // Has to precede the inner check, which would otherwise take Cs and Ba too. The second condition
  // sends He, second in its period but also last, to group 18.
  if (fromStart <= 2 && fromEnd > 0) return { period, group: fromStart };
  const isInner = period >= 6 && fromStart <= lastInner;
  return { period, group: isInner ? 0 : 18 - fromEnd };
}

/**
 * Listed by number because the group alone doesn't decide: H is in group 1 but no alkali metal.
 */
const categoryMembers: readonly (readonly [ElementCategory, readonly number[]])[] = [
  ["alkali", [3, 11, 19, 37, 55, 87]],
  ["alkaline", [4, 12, 20, 38, 56, 88]],
  ["noble", periodEnds],
  ["halogen", [9, 17, 35, 53, 85, 117]],
  ["metalloid", [5, 14, 32, 33, 51, 52]],
  ["nonmetal", [1, 6, 7, 8, 15, 16, 34]],
  ["post", [13, 31, 49, 50, 81, 82, 83, 84, 113, 114, 115, 116]],
];

function elementCategory(z: number, period: number, group: number): ElementCategory {
  // Comes first, since these elements are in no list and would otherwise end up as transition
  // metals.
  if (group === 0) return period === 6 ? "lanthanide" : "actinide";
  return categoryMembers.find(([, members]) => members.includes(z))?.[0] ?? "transition";
}

/**
 * Without the trim, an empty first entry would shift every atomic number by one.
 */
const entries = weights.trim().split(/\s*[|\n]\s*/);

export const ELEMENTS: readonly ChemicalElement[] = entries.map((entry, index) => {
  const [sym, massText] = entry.split(" ") as [ElementSymbol, string];
  const z = index + 1;
  // La (57) gets group 0, so its column is 57 − 54 = 3 and its row 6 + 3 = 9.
  const { period, group } = elementPlace(z);
  // Lanthanides and actinides stand below the table, an empty row apart.
  const cell =
    group > 0 ? { col: group, row: period } : { col: z - periodEnds[period - 2]!, row: period + 3 };
  return { z, sym, massText, period, group, cat: elementCategory(z, period, group), ...cell };
});

export const elementBySymbol: ReadonlyMap<string, ChemicalElement> = new Map(
  ELEMENTS.map((element) => [element.sym, element]),
);

/** Without the brackets of a longest-lived isotope. */
export const weightText = ({ massText }: ChemicalElement): string => massText.replace(/[[\]]/g, "");
