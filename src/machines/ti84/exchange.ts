import { listToNumbers, numbersToList } from "../../numeric/index.ts";
import type { GraphSpec, ProgramText } from "../contract.ts";
import { withGivenBounds } from "../givenWindow.ts";
import { paletteColor, slotNames, type YSlot } from "./graph/slots.ts";
import { isStandardList, listNameIn } from "./listFormulas.ts";
import type { Ti84Machine } from "./machine.ts";
import { textToEntryTokens } from "./typedText.ts";

function loadedSlots(machine: Ti84Machine, spec: GraphSpec): Record<string, YSlot> {
  const slots: Record<string, YSlot> = { ...machine.yeq };
  const names = slotNames[spec.mode];
  const change = (name: string | undefined, changes: Partial<YSlot>): void => {
    const slot = name === undefined ? undefined : slots[name];
    if (name !== undefined && slot) slots[name] = { ...slot, ...changes };
  };
  for (const name of names) change(name, { toks: [], on: true });
  spec.fns.slice(0, spec.mode === "func" ? 10 : 6).forEach(({ expr, color }, index) => {
    // A parametric function fills a pair of slots.
    const texts = spec.mode === "par" ? expr.split(";").slice(0, 2) : [expr];
    const width = spec.mode === "par" ? 2 : 1;
    for (let part = 0; part < width; part++) {
      const toks = textToEntryTokens(texts[part] ?? "");
      change(names[index * width + part], { toks, color: color ?? paletteColor(index), on: true });
    }
  });
  return slots;
}

/** A graph that is handed over should stand whole; a very slow one goes on in slices after this time. */
const LOADING_MS = 500;

/** Takes over a graph's functions, window and angle, and shows it. */
export function loadGraph(machine: Ti84Machine, spec: GraphSpec): void {
  const angle = spec.angle === "RAD" || spec.angle === "DEG" ? spec.angle : machine.mode.angle;
  machine.mode = { ...machine.mode, graph: spec.mode, angle };
  machine.yeq = loadedSlots(machine, spec);
  // Of lists that have changed since, a plot may end in an error instead of the graph.
  machine.plots = machine.plots.map((plot) => ({ ...plot, on: false }));
  machine.win = withGivenBounds(machine.win, spec.window);
  machine.applyMode();
  machine.syncY();
  machine.clearLayers();
  try {
    machine.show("graph");
    const end = Date.now() + LOADING_MS;
    while (machine.screen().ind.busy && Date.now() < end) machine.tick();
  } catch (error) {
    machine.goHome();
    machine.error(error);
  }
}

export function getLists(machine: Ti84Machine): Record<string, number[]> {
  const names = Object.keys(machine.env.lists);
  const standard = names.filter(isStandardList).sort();
  const ordered = [...standard, ...names.filter((name) => !standard.includes(name))];
  return Object.fromEntries(ordered.map((name) => [name, listToNumbers(machine.env.lists[name])]));
}

/** Stores lists of numbers; names that the model doesn't know are skipped. */
export function setLists(machine: Ti84Machine, lists: Readonly<Record<string, readonly number[]>>): void {
  for (const [givenName, numbers] of Object.entries(lists)) {
    const name = listNameIn(givenName.trim().toUpperCase().replaceAll("Θ", "θ"));
    if (name) machine.env.lists[name] = numbersToList(numbers);
  }
  machine.gver++;
}

const PROGRAM_NAME = /^[A-Zθ][A-Z0-9θ]{0,7}$/;

export const isProgramName = (name: string): boolean => PROGRAM_NAME.test(name);

export const getPrograms = (machine: Ti84Machine): ProgramText[] =>
  Object.keys(machine.programs)
    .sort()
    .map((name) => ({ name, text: machine.programs[name] ?? "" }));

/** Stores a program's listing. Throws when the name can't be a program's. */
export function setProgram(machine: Ti84Machine, givenName: string, text: string): void {
  const name = givenName.trim().toUpperCase().replaceAll("Θ", "θ");
  if (!isProgramName(name)) throw new Error(`Invalid program name: ${givenName}`);
  const lines = text.split(/\r\n?|\n/).map((line) => line.replace(/^:/, ""));
  machine.programs = { ...machine.programs, [name]: lines.join("\n").replace(/\n+$/, "") };
  // An open editor would put its old lines back with the next key.
  machine.rereadScreens();
}
