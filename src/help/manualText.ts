import { keySequenceText } from "../packs/keyLabels.ts";
import type { ManualBlock, ManualDiagram, ManualExample, ManualSection, Method } from "./records.ts";

/** A piece of a text with markup: plain, key ids or TeX. */
export type ManualSpan =
  { readonly text: string } | { readonly keys: readonly string[] } | { readonly math: string };

/** Braces with nothing between them and markup without an end stay text. */
const markup = /\{\{([^{}]+)\}\}|\\\(([\s\S]+?)\\\)/g;

export function splitManualText(source: string): ManualSpan[] {
  const spans: ManualSpan[] = [];
  let end = 0;
  for (const match of source.matchAll(markup)) {
    if (match.index > end) spans.push({ text: source.slice(end, match.index) });
    const [whole, keys, math = ""] = match;
    spans.push(keys === undefined ? { math: math.trim() } : { keys: keys.trim().split(/\s+/) });
    end = match.index + whole.length;
  }
  if (end < source.length) spans.push({ text: source.slice(end) });
  return spans;
}

/** One after the other: each step sees what the ones before have left. */
const readableTex: readonly (readonly [pattern: RegExp, text: string])[] = [
  // The end of a line, with its distance to the next.
  [/\\\\(?:\[[^\]]*\])?/g, " "],
  [/\\[dt]?frac\{([^{}]*)\}\{([^{}]*)\}/g, "($1)/($2)"],
  [/\\sqrt\{([^{}]*)\}/g, "√($1)"],
  [/\\(left|right|displaystyle|qquad|quad|[,;!])/g, " "],
  [/\\(?:text|mathrm|operatorname|mathbf)\{([^{}]*)\}/g, "$1"],
  [/\\pi/g, "π"],
  [/\\theta/g, "θ"],
  [/\\sigma/g, "σ"],
  [/\\mu/g, "μ"],
  [/\\alpha/g, "α"],
  [/\\beta/g, "β"],
  [/\\Sigma/g, "Σ"],
  [/\\Delta/g, "Δ"],
  [/\\lambda/g, "λ"],
  [/\\(cdot|times)/g, "×"],
  [/\\pm/g, "±"],
  // The longer name first, or its last letter would stay behind.
  [/\\(leq|le)/g, "≤"],
  [/\\(geq|ge)/g, "≥"],
  [/\\(neq|ne)/g, "≠"],
  [/\\int/g, "∫"],
  [/\\sum/g, "Σ"],
  [/\\infty/g, "∞"],
  [/\\to/g, "→"],
  [/\\([a-zA-Z]+)/g, "$1"],
  [/[{}]/g, ""],
  [/\s+/g, " "],
];

/** TeX as a search or a screen reader can use it. */
export function texToPlain(tex: string): string {
  return readableTex.reduce((text, [pattern, plain]) => text.replace(pattern, plain), tex).trim();
}

export function manualPlainText(model: string, source: string): string {
  return splitManualText(source)
    .map((span) => {
      if ("text" in span) return span.text;
      return "keys" in span ? keySequenceText(model, span.keys) : texToPlain(span.math);
    })
    .join("");
}

export function exampleToMethod(model: string, example: ManualExample): Method {
  const { title, steps, expect, result, notes } = example;
  return { model, label: title, steps, expect, result, notes };
}

function diagramTexts(diagram: ManualDiagram): readonly string[] {
  switch (diagram.kind) {
    case "flow":
      return diagram.steps;
    case "stack":
      return diagram.steps.flatMap(({ key, stack }) => [key, ...stack]);
    case "timeline":
      return diagram.flows.flatMap(({ amount, label = "" }) => [amount, label]);
    case "keymap":
      return diagram.keys.map(({ label = "" }) => label);
  }
}

/** Every text with markup that a block shows. */
export function blockTexts(block: ManualBlock): readonly string[] {
  if ("p" in block) return [block.p];
  if ("note" in block) return [block.note];
  if ("list" in block) return block.list;
  if ("table" in block) return [block.table.head, ...block.table.rows].flat();
  if ("math" in block) return [`\\(${block.math}\\)`, block.caption ?? ""];
  if ("screen" in block) {
    return [block.screen.caption, ...(block.screen.callouts?.map(({ label }) => label) ?? [])];
  }
  if ("diagram" in block) return [block.diagram.caption, ...diagramTexts(block.diagram)];
  if ("example" in block) {
    const { title, steps, notes = [] } = block.example;
    return [title, ...steps.map(({ say }) => say), ...notes];
  }
  return [];
}

/** What a search finds in a section besides its title. */
export function sectionText(model: string, section: ManualSection): string {
  return section.blocks
    .flatMap(blockTexts)
    .map((text) => manualPlainText(model, text))
    .join(" ");
}
