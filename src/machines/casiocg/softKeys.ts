import type { ScreenLine } from "../screen.ts";

/** What an F key does: an action, or further keys. Without a label the key does nothing. */
export interface SoftKeyItem {
  readonly label: string;
  readonly run?: () => void;
  readonly sub?: readonly SoftKeyItem[] | (() => readonly SoftKeyItem[]);
}

/** The labels above F1 to F6. */
export interface SoftKeyBar {
  readonly items: readonly SoftKeyItem[];
  /** The bar that EXIT returns to. */
  readonly parent?: SoftKeyBar | undefined;
  /** More than six items stand on pages of five, and F6 turns the page. */
  readonly page: number;
}

/** A screen, or the home screen, with its current keys. */
export interface BarHolder {
  bar?: SoftKeyBar | undefined;
}

export const softKeyBar = (items: readonly SoftKeyItem[], parent?: SoftKeyBar): SoftKeyBar => ({
  items,
  parent,
  page: 0,
});

export const noKey: SoftKeyItem = { label: "" };

const KEYS = 6;
const PAGE = KEYS - 1;

const isPaged = ({ items }: SoftKeyBar): boolean => items.length > KEYS;

function shownItems(bar: SoftKeyBar): readonly SoftKeyItem[] {
  return isPaged(bar) ? bar.items.slice(bar.page * PAGE, (bar.page + 1) * PAGE) : bar.items;
}

/** The line of the labels at the bottom of the display. */
export function softKeyLine(bar: SoftKeyBar): ScreenLine {
  const items = shownItems(bar);
  const labels = Array.from({ length: KEYS }, (_, position) => items[position]?.label ?? "");
  if (isPaged(bar)) labels[PAGE] = "▷";
  return { text: labels.map((label) => label || "·").join(" "), inverse: true, align: "left", keys: labels };
}

/** F1 to F6, counted from 0. */
export function pressSoftKey(holder: BarHolder, position: number): void {
  const { bar } = holder;
  if (!bar) return;
  if (isPaged(bar) && position === PAGE) {
    const pages = Math.ceil(bar.items.length / PAGE);
    holder.bar = { ...bar, page: (bar.page + 1) % pages };
    return;
  }
  const item = shownItems(bar)[position];
  if (!item) return;
  const { sub } = item;
  if (sub) holder.bar = softKeyBar(typeof sub === "function" ? sub() : sub, bar);
  else item.run?.();
}
