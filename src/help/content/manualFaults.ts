/*
 * Checks a manual from its ids down to the single text, and plays its examples. The engine is
 * loaded once per manual, and its create function is handed down so that examples start on
 * calculators of their own. Texts are split into spans, whose keys are looked up and whose TeX is
 * parsed; whatever is left as plain text must hold no stray markup. Sentences gain their place on
 * the way up, ending as chapter#section. The link targets are only listed here, since checking
 * links takes the guides as well.
 */
import katex from "katex";
import { loadEngine } from "../../machines/loader.ts";
import { blockTexts, splitManualText } from "../manualText.ts";
import { methodKeys } from "../playback/run.ts";
import type { Manual, ManualBlock, ManualExample, ManualScreen } from "../records.ts";
import { idPattern, repeated } from "./ids.ts";
import { menuFaults } from "./menuFaults.ts";
import { type CreateMachine, displayFaults, playAnew, provesNothing, unknownKeys } from "./playing.ts";

/* What is wrong with a manual, each fault as a sentence that says where to look. */

function screenKeys(screen: ManualScreen): readonly string[] {
  // "screen" stands for the display, which is no key of the pack.
  const places = screen.callouts?.map(({ at }) => at).filter((at) => at !== "screen") ?? [];
  return [...screen.keys, ...(screen.highlight ?? []), ...places];
}

/** The keys that a block names outside of its texts and its example. */
function namedKeys(block: ManualBlock): readonly string[] {
  if ("screen" in block) return screenKeys(block.screen);
  const isKeymap = "diagram" in block && block.diagram.kind === "keymap";
  return isKeymap ? block.diagram.keys.map(({ id }) => id) : [];
}

/** The texts that a block can't do without; cells and labels may be empty. */
function neededTexts(block: ManualBlock): readonly string[] {
  if ("p" in block) return [block.p];
  if ("note" in block) return [block.note];
  if ("list" in block) return ["-", ...block.list];
  if ("math" in block) return [block.math];
  if ("screen" in block) return [block.screen.caption];
  if ("diagram" in block) return [block.diagram.caption];
  if ("example" in block) {
    // The dash stands in for an optional text that was left out, so it passes. A formula given as
    // an empty string keeps its value and is reported.
    const { title, steps, expect, notes = [], formula = "-", result = "-" } = block.example;
    return [title, ...steps.map(({ say }) => say), ...expect, ...notes, formula, result];
  }
  // Tables and links end up here, so an empty cell is no fault.
  return [];
}

function texFault(tex: string): string[] {
  try {
    // The output is thrown away; only whether it parses counts. With strict off, KaTeX accepts
    // input that LaTeX itself would not, without complaint.
    katex.renderToString(tex, { throwOnError: true, strict: false });
    return [];
  } catch (error) {
    return [`has TeX that doesn't parse, "${tex}": ${error instanceof Error ? error.message : error}`];
  }
}

function markupFaults(model: string, text: string): string[] {
  return splitManualText(text).flatMap((span) => {
    if ("keys" in span) return unknownKeys(model, span.keys);
    if ("math" in span) return texFault(span.math);
    // Complete marks have become spans of their own, so an opening one that is still in plain text
    // was never closed. "{{" directly followed by "}" is let through.
    return /\\\(|\{\{(?!\})/.test(span.text) ? [`has markup without an end: "${span.text}"`] : [];
  });
}

/** Also without a pause between the keys, as a picture of the display is made. */
function exampleFaults(model: string, create: CreateMachine, example: ManualExample): string[] {
  const keys = methodKeys(example);
  const unknown = unknownKeys(model, keys);
  // These guards come before any playing, so that the calculator gets only keys it has and there
  // is something to compare.
  if (unknown.length > 0) return unknown;
  if (keys.length === 0) return ["presses no key"];
  if (example.expect.length === 0) return ["expects nothing"];
  const { machine, start, wasBusy } = playAnew(model, create, keys, true);
  const faults = displayFaults(machine, example.expect);
  if (faults.length > 0) return faults;
  // Asked once the expected texts have been found. If the display showed them before the example's
  // keys, they would be there even if the keys did nothing.
  if (provesNothing(start, example.expect)) return ["expects only what a new calculator shows anyway"];
  // The second run without pauses is made only for examples that kept the calculator busy.
  if (!wasBusy) return [];
  const hurried = playAnew(model, create, keys, false).machine;
  return displayFaults(hurried, example.expect).map((fault) => `played without pauses ${fault}`);
}

/**
 * A new kind of block must be added here, or its blocks match nothing and are reported below.
 */
const blockKinds = ["p", "note", "list", "table", "math", "screen", "diagram", "example", "see"];

function blockFaults(model: string, create: CreateMachine, block: ManualBlock): string[] {
  const kinds = blockKinds.filter((kind) => kind in block);
  const faults = [
    ...unknownKeys(model, namedKeys(block)),
    ...blockTexts(block).flatMap((text) => markupFaults(model, text)),
    ...neededTexts(block).flatMap((text) => (text.trim() === "" ? [`has an empty text in "${kinds}"`] : [])),
  ];
  if (kinds.length !== 1) faults.push("a block is of two kinds");
  if ("table" in block) {
    const { head, rows } = block.table;
    const uneven = rows.filter((row) => row.length !== head.length);
    faults.push(
      ...uneven.map((row) => `the table row "${row[0]}" has ${row.length} of ${head.length} cells`),
    );
  }
  if ("screen" in block && !block.screen.frame && (block.screen.highlight || block.screen.callouts)) {
    faults.push('a screen without the frame "device" shows no highlight and no callouts');
  }
  if ("example" in block) {
    const { example } = block;
    // A formula is TeX as a whole, without marks around it, so it goes straight to the parser.
    if (example.formula !== undefined) faults.push(...texFault(example.formula));
    faults.push(...exampleFaults(model, create, example).map((fault) => `"${example.title}" ${fault}`));
  }
  return faults;
}

/** The targets of a manual's links into itself. */
export function manualTargets(manual: Manual): Set<string> {
  return new Set(
    manual.chapters.flatMap((chapter) => [
      chapter.id,
      ...chapter.sections.map((section) => `${chapter.id}#${section.id}`),
    ]),
  );
}

/** The faults of a manual or, while it is being written, of one of its chapters. */
export async function manualFaults(model: string, manual: Manual, onlyChapter = ""): Promise<string[]> {
  const { create } = await loadEngine(model);
  // One list for the whole manual, even if only one chapter is asked for: ids must differ between
  // chapters and sections alike.
  const ids = manual.chapters.flatMap((chapter) => [chapter.id, ...chapter.sections.map(({ id }) => id)]);
  const faults = [
    ...(manual.model === model ? [] : [`its model is ${manual.model}`]),
    ...repeated(ids).map((id) => `the id ${id} is used twice`),
    ...ids.filter((id) => !idPattern.test(id)).map((id) => `${id} isn't lower-case words joined by hyphens`),
  ];
  const chapters = manual.chapters.filter(({ id }) => onlyChapter === "" || id === onlyChapter);
  // Without this, a misspelt chapter name would check nothing and look like a manual without
  // faults.
  if (chapters.length === 0) faults.push(`there is no chapter ${onlyChapter}`);
  for (const { id, title, summary, sections } of chapters) {
    if (title.trim() === "" || summary.trim() === "") faults.push(`${id}: its title or summary is empty`);
    if (sections.length === 0) faults.push(`${id}: has no sections`);
    for (const section of sections) {
      const found = section.blocks.flatMap((block) => blockFaults(model, create, block));
      found.push(...menuFaults(model, create, section));
      if (section.title.trim() === "") found.push("its title is empty");
      faults.push(...found.map((fault) => `${id}#${section.id}: ${fault}`));
    }
  }
  return faults;
}
