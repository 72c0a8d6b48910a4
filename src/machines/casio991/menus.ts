/*
 * Builds the MENU, SETUP and reset menus and carries out what is picked in them. Items hold
 * closures over the machine, so building a menu changes no setting; the change comes when an item
 * runs. Choices in SETUP end in changeSettings, which replaces the settings and then hands them to
 * the evaluator. A change of application goes through enterApplication, which clears the old entry
 * and result before the new application opens its first view.
 */
import { realValue } from "../../numeric/index.ts";
import { type MenuItem, shownItems } from "../natural/views/menu.ts";
import type { NaturalView } from "../natural/views/view.ts";
import { type ApplicationId, applications } from "./apps/registry.ts";
import type { Casio991Machine } from "./machine.ts";
import { type Casio991Settings, defaultSettings, type NumberSetting } from "./settings.ts";

/**
 * An entry without an application still appears in the menu, but choosing it opens a notice and
 * leaves the current application as it is.
 */
const mainMenuItems: readonly (readonly [key: string, label: string, app?: ApplicationId])[] = [
  ["1", "Calculate", "calc"],
  ["2", "Complex", "cplx"],
  ["3", "Base-N", "base"],
  ["4", "Matrix", "matrix"],
  ["5", "Vector", "vector"],
  ["6", "Statistics", "stat"],
  ["7", "Distribution", "dist"],
  ["8", "Spreadsheet"],
  ["9", "Table", "table"],
  ["A", "Equation/Func", "eqn"],
  ["B", "Inequality"],
  ["C", "Ratio", "ratio"],
];

/** Whether the keys with the letters A, B and C choose items of the view. */
export function picksLetters(view: NaturalView | undefined): boolean {
  if (view?.kind !== "menu") return false;
  const items = shownItems(view);
  const keys = items.map(({ key }) => key);
  // The main menu passes by its explicit key A. A numbered menu passes from ten items on, but only
  // if none has a key of its own: the Fix menu has ten items, yet their keys are 0 to 9, so it
  // gives false.
  return keys.includes("A") || (view.numbered && items.length > 9 && keys.every((key) => key === undefined));
}

export function mainMenu(machine: Casio991Machine): void {
  machine.menu(
    undefined,
    mainMenuItems.map(([key, label, app]) => ({
      key,
      label,
      run: () => {
        if (app) enterApplication(machine, app);
        else machine.info([label, "Not available", "on this model"].map((text) => ({ text })));
      },
    })),
  );
}

export function enterApplication(machine: Casio991Machine, app: ApplicationId): void {
  machine.closeAll();
  machine.app = app;
  machine.ed.clear();
  machine.res = null;
  machine.replay = [];
  machine.replayIdx = null;
  if (app === "base") machine.base = "DEC";
  // Must follow the assignment of app, from which apply chooses complex or real arithmetic.
  machine.apply();
  // Comes last, so that closeAll can't close the views it opens and it starts with an empty entry.
  applications[app].open?.(machine);
}

function changeSettings(machine: Casio991Machine, changes: Partial<Casio991Settings>): void {
  // A new object is needed because machine.set may be defaultSettings itself, and writing into
  // that would change what a later reset restores.
  machine.set = { ...machine.set, ...changes };
  machine.apply();
}

type Choice = readonly [label: string, changes: Partial<Casio991Settings>];

/**
 * The item is the label in SETUP and the title heads the menu it opens; they differ only for
 * Statistics, which asks "Frequency?".
 */
const choices: readonly (readonly [item: string, title: string, choices: readonly Choice[]])[] = [
  [
    "Input/Output",
    "Input/Output",
    (["MathI/MathO", "MathI/DecimalO", "LineI/LineO", "LineI/DecimalO"] as const).map((io) => [io, { io }]),
  ],
  [
    "Angle Unit",
    "Angle Unit",
    [
      ["Degree", { angle: "DEG" }],
      ["Radian", { angle: "RAD" }],
      ["Gradian", { angle: "GRAD" }],
    ],
  ],
  ["Fraction Result", "Fraction Result", (["ab/c", "d/c"] as const).map((frac) => [frac, { frac }])],
  ["Complex", "Complex", (["a+bi", "r∠θ"] as const).map((cplx) => [cplx, { cplx }])],
  [
    "Statistics",
    "Frequency?",
    [
      ["On", { freq: true }],
      ["Off", { freq: false }],
    ],
  ],
  [
    "Table",
    "Table",
    [
      ["f(x)", { table: "f" }],
      ["f(x),g(x)", { table: "fg" }],
    ],
  ],
];

/** A number format's digit is chosen by the key that bears it. */
function digitMenu(
  machine: Casio991Machine,
  title: string,
  digits: string,
  setting: (n: number) => NumberSetting,
): void {
  machine.menu(
    title,
    Array.from(digits, (key) => ({
      key,
      label: "",
      // The key's character is also the value: 7 in the Fix menu gives { k: "fix", n: 7 }.
      run: () => changeSettings(machine, { num: setting(Number(key)) }),
    })),
  );
}

function numberFormatMenu(machine: Casio991Machine): void {
  const digits = "0123456789";
  machine.menu("Number Format", [
    { label: "Fix", run: () => digitMenu(machine, "Fix 0~9?", digits, (n) => ({ k: "fix", n })) },
    { label: "Sci", run: () => digitMenu(machine, "Sci 0~9?", digits, (n) => ({ k: "sci", n })) },
    {
      label: "Norm",
      run: () => digitMenu(machine, "Norm 1~2?", "12", (n) => ({ k: "norm", n: n === 1 ? 1 : 2 })),
    },
  ]);
}

export function setupMenu(machine: Casio991Machine): void {
  const items = choices.map(
    ([label, title, options]): MenuItem => ({
      label,
      run: () =>
        void machine.menu(
          title,
          options.map(([choice, changes]) => ({
            label: choice,
            run: () => changeSettings(machine, changes),
          })),
        ),
    }),
  );
  const numberFormat: MenuItem = { label: "Number Format", run: () => numberFormatMenu(machine) };
  // Number Format goes third, after Angle Unit. It is kept out of the choices table because its
  // items open a digit menu instead of changing a setting directly.
  machine.menu("SETUP", [...items.slice(0, 2), numberFormat, ...items.slice(2)]);
}

export function resetMenu(machine: Casio991Machine): void {
  machine.menu("Reset", [
    { label: "Setup Data", run: () => changeSettings(machine, defaultSettings) },
    {
      label: "Variable Memory",
      run: () => {
        // An empty record reads as zeros, since recall, M+ and the variable fields take zero for a
        // missing name.
        machine.env.vars = {};
        machine.env.ans = realValue(0);
      },
    },
    { label: "Initialize All", run: () => machine.reset() },
  ]);
}
