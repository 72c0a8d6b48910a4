/*
 * Draws the main menu and turns arrows, digits and EXE into an opened application or a notice
 * page. The selection is `machine.mainSel`, a zero-based index into `mainMenuEntries`; the key
 * handler writes it and both launching and drawing look entries up with it unchecked, so it has to
 * stay below the number of entries.
 */
import type { ScreenLine } from "../screen.ts";
import type { CasioCgMachine } from "./machine.ts";
import { PageView } from "./views/page.ts";

export const applicationIds = ["main", "run", "stat", "graph", "table", "eqn"] as const;

export type ApplicationId = (typeof applicationIds)[number];

interface MainMenuEntry {
  readonly name: string;
  readonly short: string;
  /** Missing for what the menu only names. */
  readonly application?: ApplicationId;
}

/** In their order, which is also the number that opens them. */
export const mainMenuEntries: readonly MainMenuEntry[] = [
  { name: "Run-Matrix", short: "Run-Mat", application: "run" },
  { name: "Statistics", short: "Stat", application: "stat" },
  { name: "Graph", short: "Graph", application: "graph" },
  { name: "Table", short: "Table", application: "table" },
  { name: "Equation", short: "Equa", application: "eqn" },
  { name: "Recursion", short: "Recur" },
];

const COLUMNS = 3;
const steps: ReadonlyMap<string, number> = new Map([
  ["left", -1],
  ["right", 1],
  ["up", -COLUMNS],
  ["down", COLUMNS],
]);

export function mainMenuAction(machine: CasioCgMachine, action: string): void {
  const count = mainMenuEntries.length;
  const step = steps.get(action);
  // The count is added because % keeps a negative sign: with six entries, left from 0 gives (0 - 1
  // + 6) % 6 = 5, and down from 4 gives (4 + 3 + 6) % 6 = 1.
  if (step !== undefined) machine.mainSel = (machine.mainSel + step + count) % count;
  else if (action === "enter") launch(machine);
  else if (/^[1-9]$/.test(action) && Number(action) <= count) {
    machine.mainSel = Number(action) - 1;
    launch(machine);
  }
}

const centred = (text: string): ScreenLine => ({ text, align: "center" });

/**
 * A notice page is pushed on top while `app` stays "main", so the menu and its selection are still
 * there once the page is gone.
 */
function launch(machine: CasioCgMachine): void {
  const { name, application } = mainMenuEntries[machine.mainSel]!;
  if (application) machine.openApp(application);
  else machine.push(new PageView(machine, [name, "Not available", "on this model"].map(centred)));
}

export function mainMenuLines({ mainSel }: CasioCgMachine): ScreenLine[] {
  // Brackets and blanks take the same width, so the names don't shift when the selection moves.
  const cells = mainMenuEntries.map(({ short }, i) =>
    i === mainSel ? `[${i + 1} ${short}]` : ` ${i + 1} ${short} `,
  );
  return [
    centred("MAIN MENU"),
    centred(cells.slice(0, COLUMNS).join(" ")),
    { text: "" },
    centred(cells.slice(COLUMNS).join(" ")),
    { text: "" },
    { ...centred(mainMenuEntries[mainSel]!.name), inverse: true },
  ];
}
