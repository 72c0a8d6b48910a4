import type { GraphItem } from "./graphDocument.ts";

/** Blue, red, green, purple, orange, black. */
export const GRAPH_PALETTE: readonly string[] = [
  "#2d70b3",
  "#c74440",
  "#388c46",
  "#6042a6",
  "#fa7e19",
  "#000000",
];

/** What a colour is drawn in on a dark background, where it would vanish. */
export const DARK_CURVE_COLORS: Readonly<Record<string, string>> = { "#000000": "#e8eaee" };

function colorsInUse(items: readonly GraphItem[]): string[] {
  return items.flatMap((item) => {
    if (item.type === "expr") return [item.color];
    return item.type === "table" ? item.cols.slice(1).map(({ color }) => color) : [];
  });
}

/** The least used palette colour, searched from the one after the last colour in use. */
export function nextColor(items: readonly GraphItem[]): string {
  const used = colorsInUse(items);
  const counts = GRAPH_PALETTE.map((color) => used.filter((other) => other === color).length);
  const fewest = Math.min(...counts);
  const start = GRAPH_PALETTE.indexOf(used.at(-1) ?? "") + 1;
  const ahead = counts.indexOf(fewest, start);
  return GRAPH_PALETTE[ahead < 0 ? counts.indexOf(fewest) : ahead]!;
}
