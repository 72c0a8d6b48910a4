/*
 * Gathers the faults of guides, manuals and key references as lists of sentences, where an empty
 * list means that nothing was found. Guides and manuals go the same way: their keys are looked up
 * in the model's pack, then their steps are played on a machine fresh from the engine and the
 * display is compared with what they expect. Each level puts its own place in front of the
 * sentences from below, so a fault ends up with the guide or section it belongs to. Key references
 * are compared with the pack alone, without playing.
 */
import type { Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import { isGap } from "../../packs/pack.ts";
import { blockTexts, splitManualText } from "../manualText.ts";
import { methodKeys, missing, norm, pressKeys, screenLines, startKeys } from "../playback/run.ts";
import type { Guide, Manual, ManualBlock, ManualScreen, Method, ModelRef } from "../records.ts";

/*
 * What is wrong with a piece of content, each fault as a sentence that says where to look. The links of all pieces
 * to each other are checked apart, since they depend on which pieces there are.
 */

const idPattern = /^[a-z0-9]+(-[a-z0-9]+)*$/;

/**
 * Gives every occurrence after the first: of a, b, a, a it returns a, a, so an id used three times
 * is reported twice.
 */
const repeated = (names: readonly string[]): string[] =>
  names.filter((name, index) => names.indexOf(name) < index);

/**
 * The direction pad is kept apart from the rows in a pack, so its ids are added here. A model
 * without a pack gives an empty set, and then every key counts as unknown.
 */
function keyIds(model: string): ReadonlySet<string> {
  const pack = packsByModel[model];
  const keys = pack?.rows.flat().filter((key) => !isGap(key)) ?? [];
  return new Set([...keys.map(({ id }) => id), ...Object.values(pack?.dpad ?? {})]);
}

/**
 * Chords are taken apart first, since the pack lists single keys. The set names a missing key
 * once, however often it is pressed.
 */
function unknownKeys(model: string, keys: readonly string[]): string[] {
  const known = keyIds(model);
  return [...new Set(keys.flatMap(expandChord).filter((key) => !known.has(key)))].map(
    (key) => `${model} has no key "${key}"`,
  );
}

type PlayedMethod = Pick<Method, "steps" | "expect">;

/** Plays on a calculator that nobody has used. */
function playFaults(model: string, create: () => Machine, method: PlayedMethod): string[] {
  const unknown = unknownKeys(model, methodKeys(method));
  // Stops before playing, so that the machine gets only keys that its pack has.
  if (unknown.length > 0) return unknown;
  if (method.steps.length === 0) return ["has no steps"];
  if (method.expect.length === 0) return ["expects nothing"];
  const machine = create();
  // The start keys go first, since the machine comes straight from create and the method's own
  // steps don't include them.
  pressKeys(machine, [...startKeys(model), ...methodKeys(method)]);
  // The bar keeps the lines of the display apart in the message, which quotes the whole display
  // for each text that is missing.
  const shown = norm(screenLines(machine.screen()).join(" ¦ "));
  return missing(machine.screen(), method.expect).map((text) => `doesn't show "${text}" but "${shown}"`);
}

async function methodFaults(method: Method): Promise<string[]> {
  // Asked before the engine is loaded, so that a misspelt model becomes a fault with a place
  // instead of an error that ends the run.
  if (!packsByModel[method.model]) return [`there is no model "${method.model}"`];
  const { create } = await loadEngine(method.model);
  return playFaults(method.model, create, method);
}

async function guideFaults(guide: Guide, course: string): Promise<string[]> {
  const { methods = [] } = guide;
  const faults = [
    ...(idPattern.test(guide.id) ? [] : ["its id isn't lower-case words joined by hyphens"]),
    ...(guide.course === course ? [] : [`its course is ${guide.course}`]),
    ...(guide.related.includes(guide.id) ? ["is related to itself"] : []),
    ...repeated(guide.related).map((id) => `names ${id} twice as related`),
  ];
  for (const [index, method] of methods.entries()) {
    // Only earlier methods count. Of two methods for the same model the first may go without a
    // label, while the second needs one to be told apart.
    const isSecond = methods.slice(0, index).some(({ model }) => model === method.model);
    if (isSecond && !method.label) faults.push(`its second method for ${method.model} has no label`);
    for (const fault of await methodFaults(method)) {
      faults.push(`${method.model}${method.label ? ` (${method.label})` : ""} ${fault}`);
    }
  }
  return faults.map((fault) => `${guide.id}: ${fault}`);
}

/** The faults of a course's guides. */
export async function courseFaults(course: string, guides: readonly Guide[]): Promise<string[]> {
  const faults = repeated(guides.map(({ id }) => id)).map((id) => `${id}: its id is used twice`);
  // One guide after the other, which keeps the faults in the order of the guides.
  for (const guide of guides) faults.push(...(await guideFaults(guide, course)));
  return faults;
}

function screenKeys(screen: ManualScreen): readonly string[] {
  // A callout at "screen" points to the display and not to a key, so it must not be looked up in
  // the pack.
  const places = screen.callouts?.map(({ at }) => at).filter((at) => at !== "screen") ?? [];
  return [...screen.keys, ...(screen.highlight ?? []), ...places];
}

/** The keys that a block names outside of its texts and its example. */
function namedKeys(block: ManualBlock): readonly string[] {
  if ("screen" in block) return screenKeys(block.screen);
  const isKeymap = "diagram" in block && block.diagram.kind === "keymap";
  return isKeymap ? block.diagram.keys.map(({ id }) => id) : [];
}

/**
 * A block must have exactly one of these properties. A new kind of block has to be added here, or
 * its blocks match none and are reported.
 */
const blockKinds = ["p", "note", "list", "table", "math", "screen", "diagram", "example", "see"];

function blockFaults(model: string, create: () => Machine, block: ManualBlock): string[] {
  const spans = blockTexts(block).flatMap(splitManualText);
  // Keys come from two places: the block's own fields, and the key spans inside its running texts.
  const faults = unknownKeys(model, [
    ...namedKeys(block),
    ...spans.flatMap((span) => ("keys" in span ? span.keys : [])),
  ]);
  if (blockKinds.filter((kind) => kind in block).length !== 1) faults.push("a block is of two kinds");
  if ("table" in block) {
    const { head, rows } = block.table;
    // With three heads, a row of two cells is reported as having 2 of 3 cells.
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
    faults.push(...playFaults(model, create, example).map((fault) => `"${example.title}" ${fault}`));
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
  // Chapters and sections share one list, so a section may not reuse the id of a chapter, nor that
  // of a section in another chapter.
  const ids = manual.chapters.flatMap((chapter) => [chapter.id, ...chapter.sections.map(({ id }) => id)]);
  const faults = [
    ...(manual.model === model ? [] : [`its model is ${manual.model}`]),
    ...repeated(ids).map((id) => `the id ${id} is used twice`),
    ...ids.filter((id) => !idPattern.test(id)).map((id) => `${id} isn't lower-case words joined by hyphens`),
  ];
  for (const chapter of manual.chapters) {
    // Skips only the playing of the other chapters. The ids above are checked for the whole manual
    // in any case.
    if (onlyChapter !== "" && chapter.id !== onlyChapter) continue;
    for (const section of chapter.sections) {
      const found = section.blocks.flatMap((block) => blockFaults(model, create, block));
      faults.push(...found.map((fault) => `${chapter.id}#${section.id}: ${fault}`));
    }
  }
  return faults;
}

/** The faults of a key reference: it describes what the keypad prints, no more and no less. */
export function modelRefFaults(model: string, ref: ModelRef): string[] {
  const keys = packsByModel[model]?.rows.flat().filter((key) => !isGap(key)) ?? [];
  // Only the rows count here, not the direction pad that keyIds adds.
  const printed = new Set(keys.map(({ id }) => id));
  const faults = [
    ...(ref.model === model ? [] : [`its model is ${ref.model}`]),
    ...Object.keys(ref.keys)
      .filter((id) => !printed.has(id))
      .map((id) => `the keypad has no key "${id}"`),
  ];
  for (const key of keys) {
    const entry = ref.keys[key.id];
    if (!entry) faults.push(`${key.id} isn't described`);
    else if (Boolean(entry.s) !== Boolean(key.shift)) faults.push(`${key.id}: "s" goes with ${key.shift}`);
    else if (Boolean(entry.a) !== Boolean(key.alpha)) faults.push(`${key.id}: "a" goes with ${key.alpha}`);
  }
  return faults;
}
