/*
 * Holds the tables of functions that the menus offer, and opens those menus on the machine. The
 * tables serve twice: a menu types the chosen item into the entry line, and the name lookups built
 * from the same tables let a function be typed by name. A choice is either a bare text, which
 * becomes a token of that text, or a pair of label and item. The openers hand the machine labels
 * with callbacks, so nothing is typed, cleared or reset until the user picks a line.
 */
import { realValue } from "../../numeric/index.ts";
import { templateItem, tokenItem } from "../natural/editor/items.ts";
import { type MenuChoice, namedItems, standsBehindValue } from "../natural/namedItems.ts";
import type { MenuItem } from "../natural/views/menu.ts";
import { FD_TOKEN, ND_TOKEN, variableItem, variableLetters } from "./keys.ts";
import { listNames } from "./lists.ts";
import type { Ti30Machine } from "./machine.ts";

/** A function to choose: its label, and what it types where that isn't a token of the same text. */
type Choice = string | MenuChoice;

interface ChoiceTab {
  readonly title: string;
  readonly choices: readonly Choice[];
}

/**
 * For a function whose name on the screen differs from the one in the source: mod( is displayed
 * while remainder( is its source.
 */
const sourced = (display: string, source: string): Choice => [display, tokenItem(display, source)];

const mathTabs: readonly ChoiceTab[] = [
  {
    title: "MATH",
    choices: [
      sourced(ND_TOKEN, ""),
      "lcm(",
      "gcd(",
      ["Σ(", templateItem("sum")],
      ["Π(", templateItem("prod")],
      sourced(FD_TOKEN, ""),
    ],
  },
  {
    title: "NUM",
    choices: [
      ["abs(", templateItem("abs")],
      "round(",
      "iPart(",
      "fPart(",
      "int(",
      "min(",
      "max(",
      sourced("mod(", "remainder("),
    ],
  },
  { title: "CPX", choices: ["i", "conj(", "real(", "imag(", "angle("] },
];

const probabilityTabs: readonly ChoiceTab[] = [
  {
    title: "PRB",
    choices: [["nPr", tokenItem(" nPr ", "nPr")], ["nCr", tokenItem(" nCr ", "nCr")], "!"],
  },
  { title: "RAND", choices: [sourced("rand", "rand()"), sourced("randint(", "randInt(")] },
];

const angleTabs: readonly ChoiceTab[] = [
  { title: "DMS", choices: ["°", "'", '"', ["r", tokenItem("ʳ")], "►DMS"] },
  {
    title: "R◄►P",
    choices: [
      sourced("R►Pr(", "RtoPr("),
      sourced("R►Pθ(", "RtoPth("),
      sourced("P►Rx(", "PtoRx("),
      sourced("P►Ry(", "PtoRy("),
    ],
  },
];

const hyperbolicFunctions: readonly Choice[] = [
  "sinh(",
  "cosh(",
  "tanh(",
  sourced("sinh⁻¹(", "asinh("),
  sourced("cosh⁻¹(", "acosh("),
  sourced("tanh⁻¹(", "atanh("),
];

const menuChoice = (choice: Choice): MenuChoice =>
  typeof choice === "string" ? [choice, tokenItem(choice)] : choice;

/**
 * Flattens the tabs, so a function added to one of them can be typed by name without being entered
 * here too. The hyperbolic functions have a menu without tabs and are added separately.
 */
const named: readonly MenuChoice[] = [
  ...[...mathTabs, ...probabilityTabs, ...angleTabs].flatMap(({ choices }) => choices.map(menuChoice)),
  ...hyperbolicFunctions.map(menuChoice),
  ...variableLetters.map((letter) => [letter, variableItem(letter)] as const),
];

/** What can be typed by name wherever there is a line. */
export const typedNames = namedItems(named);

/** The same in the formula of a list, which may also read lists. */
export const formulaNames = namedItems([...named, ...listNames.map(menuChoice)]);

function menuItem(machine: Ti30Machine, choice: Choice): MenuItem {
  const [label, item] = menuChoice(choice);
  return {
    label,
    run: () => {
      // An item that needs a value before it continues the last answer. This has to precede the
      // insertion, because continueAnswer() puts Ans only into an empty line.
      if (standsBehindValue(item)) machine.continueAnswer();
      machine.ed.insert(item);
    },
  };
}

function openTabs(machine: Ti30Machine, tabs: readonly ChoiceTab[]): void {
  machine.tabs(
    tabs.map(({ title, choices }) => ({ title, items: choices.map((choice) => menuItem(machine, choice)) })),
  );
}

export const mathMenu = (machine: Ti30Machine): void => openTabs(machine, mathTabs);
export const probabilityMenu = (machine: Ti30Machine): void => openTabs(machine, probabilityTabs);
export const angleMenu = (machine: Ti30Machine): void => openTabs(machine, angleTabs);

export function hyperbolicMenu(machine: Ti30Machine): void {
  machine.menu(
    "HYP",
    hyperbolicFunctions.map((choice) => menuItem(machine, choice)),
  );
}

export function recallMenu(machine: Ti30Machine): void {
  const items = variableLetters.map((letter) => {
    // Variables are stored under capital letters but shown in small ones: x is read from
    // vars["X"]. One that holds nothing yet is listed as 0.
    const value = machine.env.vars[letter.toUpperCase()] ?? realValue(0);
    const label = `${letter}=${machine.fmtShort(value).text}`;
    // Types the variable itself, not the number shown beside it.
    return { label, run: () => machine.ed.insert(variableItem(letter)) };
  });
  machine.menu("RECALL VAR", items);
}

const nothing = () => {};

export function clearVariablesMenu(machine: Ti30Machine): void {
  const clear = () => {
    // Deletes the values instead of storing 0; the recall menu then falls back to 0 by itself.
    for (const letter of variableLetters) delete machine.env.vars[letter.toUpperCase()];
  };
  machine.menu("CLEAR VAR?", [
    { label: "Yes", run: clear },
    { label: "No", run: nothing },
  ]);
}

/**
 * The order of the two answers is the reverse of the one in CLEAR VAR?, so Yes is the second item
 * here.
 */
export function resetMenu(machine: Ti30Machine): void {
  machine.menu("RESET?", [
    { label: "No", run: nothing },
    { label: "Yes", run: () => machine.reset() },
  ]);
}
