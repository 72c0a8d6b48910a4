/*
 * Shows the settings as rows of options and lets the arrow keys and enter change them. One table
 * drives the screen: it gives the names to draw and, at the same index, the partial settings that
 * enter merges into those of the machine. The selected row and column live in the closure of the
 * open view, and the lines are rebuilt from them after a key that doesn't close it.
 */
import { clamp } from "../../base/clamp.ts";
import type { ScreenLine } from "../screen.ts";
import type { Ti30Machine } from "./machine.ts";
import type { Ti30Settings } from "./settings.ts";

interface OptionRow {
  readonly names: readonly string[];
  /** What each option changes in the settings. */
  readonly options: readonly Partial<Ti30Settings>[];
}

/**
 * Splits the pairs into two arrays that share their index: for disp, column 1 is the name SCI and
 * the change { disp: "sci" }.
 */
const row = <Name extends keyof Ti30Settings>(
  setting: Name,
  choices: readonly (readonly [name: string, value: Ti30Settings[Name]])[],
): OptionRow => ({
  names: choices.map(([name]) => name),
  options: choices.map(([, value]) => ({ [setting]: value })),
});

const optionRows: readonly OptionRow[] = [
  row("angle", [
    ["DEG", "DEG"],
    ["RAD", "RAD"],
    ["GRAD", "GRAD"],
  ]),
  row("disp", [
    ["NORM", "normal"],
    ["SCI", "sci"],
    ["ENG", "eng"],
  ]),
  row("fix", [
    ["FLOAT", "float"],
    ...Array.from({ length: 10 }, (_, places) => [`${places}`, places] as const),
  ]),
  row("complex", [
    ["REAL", "real"],
    ["a+bi", "a+bi"],
    ["r∠θ", "polar"],
  ]),
  row("mathprint", [
    ["CLASSIC", false],
    ["MATHPRINT", true],
  ]),
];

/** The option that the settings hold now. */
function currentOption(settings: Ti30Settings, { options }: OptionRow): number {
  // Gives -1 when no option fits the settings; the row then has no brackets.
  return options.findIndex((option) =>
    Object.entries(option).every(([name, value]) => settings[name as keyof Ti30Settings] === value),
  );
}

export function modeScreen(machine: Ti30Machine): void {
  let selected = 0;
  let column = currentOption(machine.set, optionRows[0]!);

  const lines = (): ScreenLine[] =>
    optionRows.map((options, index) => {
      const current = currentOption(machine.set, options);
      // Brackets mark the option in force and ▸ the cursor. With DEG set and the cursor moved
      // right once, the row reads "[DEG] ▸RAD GRAD".
      const names = options.names.map((name, place) => {
        const text = place === current ? `[${name}]` : name;
        return index === selected && place === column ? `▸${text}` : text;
      });
      const text = names.join(" ");
      return { text, math: text };
    });

  const selectRow = (index: number) => {
    // Adding the length keeps the remainder from going negative: up from row 0 gives (-1 + 5) % 5
    // = 4, the last row.
    selected = (index + optionRows.length) % optionRows.length;
    // The cursor starts on the option in force, so enter directly after a change of row alters
    // nothing.
    column = currentOption(machine.set, optionRows[selected]!);
  };

  const view = machine.info(lines(), (action) => {
    const options = optionRows[selected]!;
    if (machine.isBack(action) || action === "mode") {
      machine.pop();
      return true;
    }
    if (action === "up") selectRow(selected - 1);
    else if (action === "down") selectRow(selected + 1);
    else if (action === "left" || action === "right") {
      // Columns stop at the ends, whereas rows wrap around.
      column = clamp(column + (action === "left" ? -1 : 1), 0, options.names.length - 1);
    } else if (action === "enter") {
      // Builds a new object, since after a reset machine.set is the shared defaultSettings itself.
      // The evaluator has its own copy of angle and complex, which applySettings() then renews.
      machine.set = { ...machine.set, ...options.options[column] };
      machine.applySettings();
    }
    view.lines = lines();
    // The display has one row less than there are settings.
    view.top = selected === 0 ? 0 : 1;
    return true;
  });
}
