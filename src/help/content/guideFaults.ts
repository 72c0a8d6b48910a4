import type { Machine } from "../../machines/contract.ts";
import { loadEngine } from "../../machines/loader.ts";
import { pressKeys } from "../../machines/playing.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { clearTheWay } from "../playback/clearTheWay.ts";
import { methodKeys, playKeys } from "../playback/run.ts";
import type { Guide, Method } from "../records.ts";
import { idPattern, repeated } from "./ids.ts";
import {
  type CreateMachine,
  display,
  displayFaults,
  linesNeeded,
  provesNothing,
  unknownKeys,
} from "./playing.ts";

/*
 * What is wrong with the guides, each fault as a sentence that says where to look. People play guides on the
 * calculator that they use, one after the other, and nothing is reset between: so each method has to come out on a
 * new calculator, again on the same one, and after every method that stands before it.
 */

const methodName = ({ model, label }: Method): string => (label ? `${model} (${label})` : model);

function textFaults(guide: Guide): string[] {
  const { title, summary, tags, intro = [], steps = [], methods = [], tips = [] } = guide;
  const texts: [place: string, text: string | undefined][] = [
    ["title", title],
    ["summary", summary],
    ...tags.map((text): [string, string] => ["a tag", text]),
    ...intro.map((text): [string, string] => ["a paragraph of the intro", text]),
    ...steps.map((text): [string, string] => ["a step", text]),
    ...tips.map((text): [string, string] => ["a tip", text]),
    ...methods.flatMap((method): [string, string][] => {
      const { label = "-", steps, expect, result = "-", notes = [] } = method;
      const texts = [label, ...steps.map(({ say }) => say), ...expect, result, ...notes];
      return texts.map((text) => [`a text of ${methodName(method)}`, text]);
    }),
  ];
  return texts.flatMap(([place, text = ""]) => {
    if (text.trim() === "") return [`${place} is empty`];
    return /\{\{|\\\(/.test(text) ? [`${place} has markup, which guides don't read: "${text}"`] : [];
  });
}

/** Nobody can foretell the answer of a random command, so its entry has to do. */
const isRandom = ({ expect }: Method): boolean => expect.every((text) => /^ran\w*#?\(/i.test(text));

/** On a calculator that nobody has used, and once more on the same one. */
function methodFaults(create: CreateMachine, method: Method): string[] {
  const unknown = unknownKeys(method.model, methodKeys(method));
  if (unknown.length > 0) return unknown;
  if (methodKeys(method).length === 0) return ["presses no key"];
  if (method.expect.length === 0) return ["expects nothing"];
  const machine = create();
  const keys = playKeys(method);
  pressKeys(machine, keys.slice(0, -1));
  const before = display(machine);
  pressKeys(machine, keys.slice(-1));
  const faults = displayFaults(machine, method.expect);
  if (faults.length > 0) return faults;
  if (!isRandom(method) && provesNothing(before, method.expect)) {
    return [
      "expects only what the display shows before the last key: take the entry and its answer as one text",
    ];
  }
  const lines = linesNeeded(machine, method.expect);
  pressKeys(machine, keys);
  return displayFaults(machine, method.expect, lines).map((fault) => `run a second time ${fault}`);
}

async function guideFaults(guide: Guide, course: string): Promise<string[]> {
  const { methods = [] } = guide;
  const faults = [
    ...(idPattern.test(guide.id) ? [] : ["its id isn't lower-case words joined by hyphens"]),
    ...(guide.course === course ? [] : [`its course is ${guide.course}`]),
    ...(guide.related.length > 0 ? [] : ["is related to nothing"]),
    ...(guide.related.includes(guide.id) ? ["is related to itself"] : []),
    ...repeated(guide.related).map((id) => `names ${id} twice as related`),
    ...textFaults(guide),
  ];
  for (const [index, method] of methods.entries()) {
    const isSecond = methods.slice(0, index).some(({ model }) => model === method.model);
    if (isSecond && !method.label) faults.push(`its second method for ${method.model} has no label`);
    if (!packsByModel[method.model]) {
      faults.push(`there is no model "${method.model}"`);
      continue;
    }
    const { create } = await loadEngine(method.model);
    faults.push(...methodFaults(create, method).map((fault) => `${methodName(method)} ${fault}`));
  }
  return faults.map((fault) => `${guide.id}: ${fault}`);
}

/** As a person's own try begins. */
function playOnUsed(machine: Machine, method: Method): void {
  clearTheWay(
    method.model,
    (key) => pressKeys(machine, [key]),
    () => machine.screen().ind,
  );
  pressKeys(machine, playKeys(method));
}

/** A guide, or a manual's section with its examples. */
export type Lesson = Pick<Guide, "id" | "methods">;

interface PlacedMethod {
  readonly guide: string;
  readonly method: Method;
}

const placeName = ({ guide, method }: PlacedMethod): string => `${guide}, ${methodName(method)}`;

/** The last of the earlier methods after which this one fails even when nothing else was played. */
function culprit(
  create: CreateMachine,
  earlier: readonly PlacedMethod[],
  method: Method,
  lines: number,
): string {
  const found = [...earlier].reverse().find((candidate) => {
    const machine = create();
    pressKeys(machine, playKeys(candidate.method));
    playOnUsed(machine, method);
    return displayFaults(machine, method.expect, lines).length > 0;
  });
  return found ? `after ${placeName(found)}` : "after all the methods before it";
}

/** All methods of each model, or of one, played in their order on one calculator that nobody resets. */
export async function orderFaults(lessons: readonly Lesson[], onlyModel?: string): Promise<string[]> {
  const placed = lessons.flatMap(({ id, methods = [] }) => methods.map((method) => ({ guide: id, method })));
  const faults: string[] = [];
  const used = new Map<string, { readonly machine: Machine; readonly played: PlacedMethod[] }>();
  for (const place of placed) {
    const { method } = place;
    if (onlyModel !== undefined && method.model !== onlyModel) continue;
    const { create } = await loadEngine(method.model);
    const { machine, played } = used.get(method.model) ?? { machine: create(), played: [] };
    used.set(method.model, { machine, played });
    const unused = create();
    pressKeys(unused, playKeys(method));
    const lines = linesNeeded(unused, method.expect);
    playOnUsed(machine, method);
    const found = displayFaults(machine, method.expect, lines);
    if (found.length > 0) {
      const after = culprit(create, played, method, lines);
      faults.push(...found.map((fault) => `${place.guide}: ${methodName(method)} ${after} ${fault}`));
    }
    played.push(place);
  }
  return faults;
}

/** The faults of a course's guides. Their order is tried when each of them is right by itself. */
export async function courseFaults(course: string, guides: readonly Guide[]): Promise<string[]> {
  const faults = repeated(guides.map(({ id }) => id)).map((id) => `${id}: its id is used twice`);
  for (const guide of guides) faults.push(...(await guideFaults(guide, course)));
  return faults.length > 0 ? faults : orderFaults(guides);
}
