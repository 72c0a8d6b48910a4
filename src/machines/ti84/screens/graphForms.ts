/*
 * Builds the window and format forms and the commands that set the same formats by word. Both
 * forms read the machine through closures and replace `win` or `fmt` with a changed copy. One
 * table of word pairs drives the format rows and the commands, so the two can't drift apart. A
 * form row raises `gver` itself after storing, whereas a command leaves the follow-up to
 * `modeChanged`.
 */
import type { LineCommand } from "../extension.ts";
import type { GraphMode } from "../graph/slots.ts";
import { type GraphWindow, windowVariables } from "../graph/window.ts";
import type { Ti84Machine } from "../machine.ts";
import { plainCommand } from "../plainCommand.ts";
import type { GraphFormat } from "../state.ts";
import { FormScreen } from "./form.ts";
import { choiceField, numberField } from "./formFields.ts";
import { modeChanged } from "./mode.ts";

const ranges = ["Xmin", "Xmax", "Xscl", "Ymin", "Ymax", "Yscl"];

/**
 * Rows appear, and take the focus, in this order. The list is looked up whenever the form asks for
 * its fields, so a change of graph mode shows without a new screen.
 */
const windowRows: Readonly<Record<GraphMode, readonly string[]>> = {
  func: [...ranges, "Xres"],
  par: ["Tmin", "Tmax", "Tstep", ...ranges],
  pol: ["θmin", "θmax", "θstep", ...ranges],
};

/** The WINDOW form. A window that can't be drawn is reported by the graph, not here. */
export const createWindowScreen = (machine: Ti84Machine): FormScreen =>
  new FormScreen(
    machine,
    "window",
    () =>
      windowRows[machine.mode.graph].map((name) => {
        // The name on the calculator leads to the key in `win`; each name listed in `windowRows`
        // needs an entry in `windowVariables`.
        const field = windowVariables[name] as keyof GraphWindow;
        return numberField(
          machine,
          `${name}=`,
          () => machine.win[field],
          (value) => {
            machine.win = { ...machine.win, [field]: value };
            machine.gver++;
          },
        );
      }),
    { title: () => "WINDOW" },
  );

/** Each format's two words, the default one first, which are options of the form and commands alike. */
const formatWords: readonly (readonly [
  field: keyof GraphFormat,
  first: string,
  second: string,
  firstMeans: boolean,
])[] = [
  ["polarGC", "RectGC", "PolarGC", false],
  ["coord", "CoordOn", "CoordOff", true],
  ["grid", "GridOff", "GridOn", false],
  ["axes", "AxesOn", "AxesOff", true],
  ["labels", "LabelOff", "LabelOn", false],
  ["expr", "ExprOn", "ExprOff", true],
];

function setFormat(machine: Ti84Machine, field: keyof GraphFormat, value: boolean): void {
  machine.fmt = { ...machine.fmt, [field]: value };
}

export const createFormatScreen = (machine: Ti84Machine): FormScreen =>
  new FormScreen(machine, "format", () =>
    formatWords.map(([field, first, second, firstMeans]) =>
      choiceField(
        "",
        [first, second],
        () => (machine.fmt[field] === firstMeans ? 0 : 1),
        (index) => {
          // Index 0 stands for the first word, whose meaning differs by row: CoordOff is index 1
          // with `firstMeans` true and stores false, while GridOn is index 1 with `firstMeans`
          // false and stores true.
          setFormat(machine, field, index === 0 ? firstMeans : !firstMeans);
          machine.gver++;
        },
      ),
    ),
  );

const formatCommand = (word: string, field: keyof GraphFormat, value: boolean): LineCommand =>
  plainCommand(word, (machine) => {
    setFormat(machine, field, value);
    modeChanged(machine);
    return undefined;
  });

/**
 * Each pair gives two commands with opposite values, so a new row in the table adds its option and
 * both commands at once.
 */
export const formatCommands: readonly LineCommand[] = formatWords.flatMap(
  ([field, first, second, firstMeans]) => [
    formatCommand(first, field, firstMeans),
    formatCommand(second, field, !firstMeans),
  ],
);
