import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import type { CourseId } from "../records.ts";

export const courseColors: Readonly<Record<CourseId, string>> = {
  algebra: "#7c5cff",
  geometry: "#0fa89b",
  trig: "#f2742b",
  precalc: "#3b82f6",
  calculus: "#e0458f",
  statistics: "#22a35a",
  finance: "#d4a00f",
  science: "#0aa6c2",
  programming: "#8b5cf6",
  app: "#64748b",
};

export const familyColors: Readonly<Record<ModelFamily, string>> = {
  ti: "#4f8cf0",
  casio: "#e5574f",
  hp: "#e3a43a",
};

export function familyOf(model: string): ModelFamily {
  return getModelInfo(model)?.family ?? "ti";
}

/** The models that are drawn with a graph on their display. */
export const graphingModels: ReadonlySet<string> = new Set(["ti84", "casiocg", "nspire"]);

/** The line of the glyphs on a 24 × 24 grid. */
export const glyphStroke = {
  fill: "none",
  stroke: "currentColor",
  strokeWidth: 1.9,
  strokeLinecap: "round",
  strokeLinejoin: "round",
} as const;
