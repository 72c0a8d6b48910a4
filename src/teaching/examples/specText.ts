import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";

/** The name that calculators give the function at a place. */
export function functionLabel({ mode }: Pick<GraphSpec, "mode">, index: number): string {
  const n = index + 1;
  if (mode === "par") return `(x${n}, y${n})`;
  return mode === "pol" ? `r${n}` : `Y${n}`;
}

export function prettyExpr(text: string): string {
  return text.replaceAll("*", "×").replaceAll("-", "−");
}

export function formatWindowNumber(value: number | undefined): string {
  return value === undefined ? "" : String(Math.round(value * 1000) / 1000).replace(/^-/, "−");
}

/** The window of a fresh calculator, which also stands in for bounds that a graph doesn't give. */
export const standardWindow = { xmin: -10, xmax: 10, ymin: -10, ymax: 10 } as const;

export function isStandardWindow(window: GraphSpecWindow = {}): boolean {
  return (["xmin", "xmax", "ymin", "ymax"] as const).every((name) => window[name] === standardWindow[name]);
}

/** The bounds as the texts of the interface name them. */
export function windowTexts(window: GraphSpecWindow = {}) {
  const { xmin, xmax, ymin, ymax } = { ...standardWindow, ...window };
  return {
    xmin: formatWindowNumber(xmin),
    xmax: formatWindowNumber(xmax),
    ymin: formatWindowNumber(ymin),
    ymax: formatWindowNumber(ymax),
  };
}
