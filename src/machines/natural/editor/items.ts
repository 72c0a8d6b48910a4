import { isRecord, isText } from "../../../base/checks.ts";
import { isTemplateKind, slotCount, type TemplateKind } from "./templates.ts";

/** A sign, number part, name or function that stands in the line as one piece. */
export interface TokenItem {
  readonly k: "tok";
  /** What the display shows. */
  readonly d: string;
  /** What the evaluator reads; empty for marks that the model reads itself. */
  readonly s: string;
  /** The variable that the token stands for. */
  readonly v?: string;
}

/** A fraction, power, root or the like, with a list of items in each of its slots. */
export interface TemplateItem {
  readonly k: "tpl";
  readonly kind: TemplateKind;
  readonly slots: readonly EditItems[];
}

/** Saved states hold these records, so their field names stay. */
export type EditItem = TokenItem | TemplateItem;
export type EditItems = readonly EditItem[];

export const tokenItem = (d: string, s = d, v?: string): TokenItem =>
  v === undefined ? { k: "tok", d, s } : { k: "tok", d, s, v };

export const templateItem = (kind: TemplateKind, slots: readonly EditItems[] = []): TemplateItem => ({
  k: "tpl",
  kind,
  slots: Array.from({ length: slotCount(kind) }, (_, slot) => slots[slot] ?? []),
});

export const isToken = (item: EditItem | undefined, display: string): boolean =>
  item?.k === "tok" && item.d === display;

/** A part of a number being typed. */
export const isDigitItem = (item: EditItem | undefined): boolean =>
  item?.k === "tok" && /^[0-9.]$/.test(item.d);

/** "(" itself and every function that opens one. */
export const opensGroup = (item: EditItem): boolean => item.k === "tok" && item.d.endsWith("(");

export const isEmptyTemplate = (item: TemplateItem): boolean => item.slots.every((slot) => slot.length === 0);

/** Every token of the items, also those in the slots of templates. */
export function* tokensIn(items: EditItems): Generator<TokenItem> {
  for (const item of items) {
    if (item.k === "tok") yield item;
    else for (const slot of item.slots) yield* tokensIn(slot);
  }
}

export const hasTemplate = (items: EditItems, kind: TemplateKind): boolean =>
  items.some(
    (item) => item.k === "tpl" && (item.kind === kind || item.slots.some((slot) => hasTemplate(slot, kind))),
  );

/** Deeper lines than anyone types would exhaust the stack of whoever draws them. */
const MAX_DEPTH = 50;

/** The sound items of a stored line. */
export function readItems(stored: unknown, depth = 0): EditItems {
  if (!Array.isArray(stored) || depth > MAX_DEPTH) return [];
  return stored.flatMap((item: unknown): EditItem[] => {
    if (!isRecord(item)) return [];
    const { k, d, s, v, kind, slots } = item;
    if (k === "tok" && isText(d) && isText(s)) return [tokenItem(d, s, isText(v) ? v : undefined)];
    if (k !== "tpl" || !isTemplateKind(kind) || !Array.isArray(slots)) return [];
    return [
      templateItem(
        kind,
        slots.map((slot) => readItems(slot, depth + 1)),
      ),
    ];
  });
}
