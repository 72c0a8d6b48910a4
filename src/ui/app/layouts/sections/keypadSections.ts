/*
 * Splits a model's keypad into the sections that can be drawn apart from one another. Each placed
 * key first gets a section from its id, label, style and place, then the pack's own assignments
 * and number pad rows overrule that. The number pad keeps rows as a grid, while the other sections
 * become a flow or a disc of four arrows. The result is stored per pack object, so a pack must not
 * change once its sections have been asked for.
 */
import { placeKeyRows } from "../../../../keypad/index.ts";
import { isGap, type KeyDef, type ModelPack, type SectionId, sectionIds } from "../../../../packs/pack.ts";
import { gapKeys } from "./gapKeys.ts";

interface SectionKeys {
  readonly id: SectionId;
  /** Row by row, left to right, as on the device. */
  readonly keys: readonly KeyDef[];
}

/** A group of keys that stays together when the keypad is spread over the screen. */
export type KeypadSection =
  | (SectionKeys & { readonly kind: "flow" | "dpad" })
  | (SectionKeys & { readonly kind: "grid"; readonly grid: readonly (readonly KeyDef[])[] });

type RawKey = ReturnType<typeof placeKeyRows>["raw"][number];

/**
 * Positions may be sums of fractional widths, so columns that should be equal are compared with
 * this tolerance.
 */
const rounding = 1e-9;
const functionKeyId = /^f[1-6]$/;
const oneDigit = /^\d$/;
const letterLabel = /^[a-zθ∞␣]$/u;
const operatorLabels: readonly string[] = ["+", "-", "−", "×", "÷", "*", "/"];
const controlStyles: readonly string[] = ["shift", "alpha", "menu", "clear"];
const controlIds: readonly string[] = [
  "on",
  "mode",
  "del",
  "delete",
  "2nd",
  "alpha",
  "shift",
  "ctrl",
  "esc",
  "tab",
  "home",
  "doc",
  "optn",
  "menu",
  "exit",
  "clear",
  "lshift",
  "rshift",
];

/**
 * The first rule that matches wins, so the order matters: the styles `alpha`, `menu` and `clear`
 * also count as control styles, and their special cases must be tested before that.
 */
function classifyKey(pack: ModelPack, { key, r, x }: RawKey, placed: readonly RawKey[]): SectionId {
  const packRow = (pack.rows[r] ?? []).filter((other) => !isGap(other));
  const isRowOf = (style: string, fewest: number) =>
    packRow.length >= fewest && packRow.every((other) => other.style === style);
  const isRightOfDigit = () =>
    placed.some((other) => other.r === r && other.x < x && oneDigit.test(other.key.label));

  // The length of the row tells letter keys from a lone `alpha` key, which falls through to the
  // control keys.
  if (key.style === "alpha" && letterLabel.test(key.label) && isRowOf("alpha", 8)) return "letters";
  if (key.style === "nav" || (pack.dpad && Object.values(pack.dpad).includes(key.id))) return "nav";
  if (functionKeyId.test(key.id) || isRowOf("menu", 3)) return "function";
  if (oneDigit.test(key.label) || key.style === "num" || key.style === "enter") return "numpad";
  if (key.style === "op" && operatorLabels.includes(key.label)) return "numpad";
  // A clear key to the right of a digit in its row stays with the digits, as in a row 7 8 9 DEL.
  if (key.style === "clear" && key.id !== "on" && isRightOfDigit()) return "numpad";
  if (controlStyles.includes(key.style ?? "") || controlIds.includes(key.id)) return "control";
  return "sci";
}

/** Keeps the keys' columns: what lies between them becomes gaps, what a taller key fills stays free. */
function rowsFromPositions(keys: readonly RawKey[]): KeyDef[][] {
  const gap = gapKeys();
  const leftmost = Math.min(...keys.map((entry) => entry.x));
  const packRows = [...new Set(keys.map((entry) => entry.r))].sort((a, b) => a - b);
  // Spans that taller keys fill in the rows below them. They are entered while earlier rows are
  // built, so the rows must be walked from top to bottom.
  const reserved = packRows.map((): { from: number; to: number }[] => []);
  return packRows.map((packRow, index) => {
    const row: KeyDef[] = [];
    const taken = reserved[index] ?? [];
    let column = 0;
    for (const { key, x, w, h } of keys.filter((entry) => entry.r === packRow).sort((a, b) => a.x - b.x)) {
      const target = x - leftmost;
      // With a key of width 1 at 0, the next at 3 and a taken span from 1 to 2, this skips to 2
      // without a gap and then adds a gap of 1.
      while (column < target - rounding) {
        const at = column;
        const inside = taken.find((span) => at >= span.from - rounding && at < span.to - rounding);
        const ahead = taken.filter((span) => span.from > at + rounding).map((span) => span.from);
        const next = inside ? inside.to : Math.min(target, ...ahead);
        if (!inside) row.push(gap(next - at));
        column = next;
      }
      row.push(key);
      column = target + w;
      // A key of height 2 reserves its span in the next row, one of height 1 in none.
      for (const later of reserved.slice(index + 1, index + h)) later.push({ from: target, to: column });
    }
    return row;
  });
}

function rowsFromOverride(rows: readonly string[], keys: ReadonlyMap<string, KeyDef>): KeyDef[][] {
  const gap = gapKeys();
  const readCell = (cell: string): KeyDef | undefined => {
    if (cell === "_") return gap(1);
    const [id = "", size = ""] = cell.split(":");
    const key = keys.get(id);
    // `enter:w2` yields a copy of the key with `w` set to 2; an id that is not among the keys
    // yields nothing and is dropped.
    return key && size ? { ...key, [size.charAt(0)]: Number(size.slice(1)) } : key;
  };
  return rows
    .map((row) =>
      row
        .split(" ")
        .map(readCell)
        .filter((key) => key !== undefined),
    )
    .filter((row) => row.length > 0);
}

function buildSections(pack: ModelPack): readonly KeypadSection[] {
  const { raw } = placeKeyRows(pack.rows);
  const { assign = {}, numpad } = pack.sections ?? {};
  const sectionOf = new Map(raw.map((entry) => [entry.key.id, classifyKey(pack, entry, raw)]));
  // Later entries replace earlier ones: `assign` overrules the classification, and the number pad
  // rows overrule both.
  for (const id of sectionIds) for (const key of assign[id] ?? []) sectionOf.set(key, id);
  for (const cell of numpad?.flatMap((row) => row.split(" ")) ?? [])
    sectionOf.set(cell.split(":")[0] ?? cell, "numpad");

  return sectionIds.flatMap((id): KeypadSection[] => {
    const placed = raw.filter((entry) => sectionOf.get(entry.key.id) === id);
    const keys = placed.map((entry) => entry.key);
    if (keys.length === 0) return [];
    if (id === "numpad") {
      const byId = new Map(keys.map((key) => [key.id, key]));
      return [
        { id, kind: "grid", keys, grid: numpad ? rowsFromOverride(numpad, byId) : rowsFromPositions(placed) },
      ];
    }
    const arrows = pack.dpad && Object.values(pack.dpad);
    // Without `dpad` in the pack, or with any further key in the section, the arrows are laid out
    // as a flow.
    const isDpad = id === "nav" && keys.length === 4 && keys.every((key) => arrows?.includes(key.id));
    return [{ id, kind: isDpad ? "dpad" : "flow", keys }];
  });
}

const sectionsByPack = new WeakMap<ModelPack, readonly KeypadSection[]>();

export function keypadSections(pack: ModelPack): readonly KeypadSection[] {
  const known = sectionsByPack.get(pack);
  if (known) return known;
  const sections = buildSections(pack);
  sectionsByPack.set(pack, sections);
  return sections;
}
