import type { YFunction } from "../../../numeric/index.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { sourceOf } from "../../natural/editor/source.ts";

/** y of x, r of θ, x and y of t, or x of y. */
export type SlotType = "Y" | "r" | "Parm" | "X";

/** A line of the function list; a parametric function has two. */
export interface GraphSlot {
  readonly type: SlotType;
  readonly items: EditItems;
  /** The y half of a parametric function. */
  readonly items2: EditItems;
  readonly color: string;
  /** Selected for drawing. */
  readonly on: boolean;
}

interface SlotTypeFacts {
  readonly label: string;
  /** What X,θ,T types in such a line. */
  readonly variable: string;
  /** The names of its lines, without their number. */
  readonly names: readonly string[];
}

export const slotTypes: Readonly<Record<SlotType, SlotTypeFacts>> = {
  Y: { label: "Y=", variable: "X", names: ["Y"] },
  r: { label: "r=", variable: "θ", names: ["r"] },
  Parm: { label: "Parm", variable: "T", names: ["Xt", "Yt"] },
  X: { label: "X=", variable: "Y", names: ["X"] },
};

export const slotTypeNames = Object.keys(slotTypes) as readonly SlotType[];

const SLOTS = 20;

/** What TOOL offers. */
export const toolColors = [
  ["Blue", "blue"],
  ["Red", "red"],
  ["Green", "green"],
  ["Magnt", "magenta"],
  ["Black", "black"],
  ["Cyan", "darkcyan"],
  ["Orange", "darkorange"],
  ["Yellow", "goldenrod"],
] as const;

const FIRST_COLORS = 5;

export const freshSlots = (type: SlotType = "Y"): readonly GraphSlot[] =>
  Array.from({ length: SLOTS }, (_, i) => ({
    type,
    items: [],
    items2: [],
    color: toolColors[i % FIRST_COLORS]![1],
    on: true,
  }));

/** How many functions of a type an expression can call by name: Y1 to Y9 and r1 to r6. */
const namedCounts = { Y: 9, r: 6, Parm: 0, X: 0 } as const satisfies Record<SlotType, number>;

/** Y1 to Y9. The r of r1 is a shortcut. */
export const functionNames = Array.from({ length: namedCounts.Y }, (_, i) => `Y${i + 1}`);

/** The functions that expressions can call. */
export function namedFunctions(slots: readonly GraphSlot[]): Record<string, YFunction> {
  return Object.fromEntries(
    slots.flatMap(({ type, items, on }, i): [string, YFunction][] => {
      if (items.length === 0 || i >= namedCounts[type]) return [];
      return [[`${type}${i + 1}`, { src: sourceOf(items), indep: slotTypes[type].variable, on }]];
    }),
  );
}
