/*
 * Turns the name of an action into an open menu. `menus` holds a function for each such action,
 * most of them made by `opens`, which builds the items anew at every opening and binds them to the
 * machine. A chosen item then types into the machine's target line, opens a further menu or form,
 * or changes the machine's state. The result of openMenu tells the caller whether the action had a
 * menu.
 */
import { newContext } from "../../../cas/index.ts";
import { type EditItem, templateItem, tokenItem } from "../../natural/editor/items.ts";
import type { TemplateKind } from "../../natural/editor/templates.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import { openGraphMenu } from "../graph/graphMenu.ts";
import { assignItem, imaginaryItem, textItems } from "../keys.ts";
import type { NspireMachine } from "../machine.ts";
import {
  algebraCommands,
  calculusCommands,
  catalog,
  complexCommands,
  matrixCommands,
  numberCommands,
  probabilityCommands,
  statisticsCommands,
  vectorCommands,
} from "./contents.ts";
import { openSettings } from "./settingsForm.ts";

/** What a menu does with the machine that shows it. */
type Run = (machine: NspireMachine) => void;
type Item = readonly [label: string, run: Run];

/**
 * The target is asked for when the item is chosen, not when the menu is built. The items go to the
 * function list while that is open on the Graphs page, and to the Calculator line otherwise.
 */
const types =
  (...items: readonly EditItem[]): Run =>
  (machine) =>
    machine.target().insertAll(items);

/** An item that types its own label, or another text. */
const text = (label: string, typed = label): Item => [label, types(...textItems(typed))];
/**
 * The label is only what the menu shows; the item decides what is typed. Its display may differ
 * from its source, as with sin⁻¹( on the line and asin( for the engine. Without an item, the label
 * itself becomes the token.
 */
const token = (label: string, item: EditItem = tokenItem(label)): Item => [label, types(item)];
const template = (label: string, kind: TemplateKind): Item => [label, types(templateItem(kind))];
const texts = (labels: readonly string[]): Item[] => labels.map((label) => text(label));

/**
 * The items come from a function because some depend on the moment: the list of variables must
 * show those that exist when it opens. Where `numbered` is false, as in the catalog, a letter
 * jumps to a label instead of choosing the item with that key.
 */
const opens =
  (title: string, items: (machine: NspireMachine) => readonly Item[], numbered = true): Run =>
  (machine) => {
    const shown = items(machine).map(([label, run]): MenuItem => ({ label, run: () => run(machine) }));
    machine.menu(title, shown, numbered);
  };
const submenu = (title: string, items: readonly Item[]): Item => [title, opens(title, () => items)];

function clearHistory(machine: NspireMachine): void {
  // The entries are hidden, not deleted: `input` still searches them for the full digits of an
  // answer. With 5 entries this becomes 5, so the next one made is the first shown.
  machine.shownFrom = machine.entries.length;
  // The line that ▲ had selected is now among the hidden ones.
  machine.browse = null;
}

/**
 * The matrix item types only "[[", the start of the notation in its label; the numbers and the
 * closing brackets are left to the person.
 */
const openPageMenu = opens("Menu", () => [
  submenu("Actions", [
    text("Define", "Define "),
    text("Delete Variable", "DelVar "),
    token(":= assign", assignItem),
    token("→ store", tokenItem("→")),
    token("| with", tokenItem("|")),
    ["Clear History", clearHistory],
  ]),
  submenu("Number", texts(numberCommands)),
  submenu("Algebra", texts(algebraCommands)),
  submenu("Calculus", [
    template("Derivative d/d□(□)", "cder"),
    template("Integral ∫□d□", "cint"),
    template("Definite integral ∫ₐᵇ", "cdint"),
    template("Limit lim", "clim"),
    template("Sum Σ", "csum"),
    template("Product Π", "cprod"),
    ...texts(calculusCommands),
  ]),
  submenu("Probability", [token("Factorial !", tokenItem("!")), ...texts(probabilityCommands)]),
  submenu("Statistics", texts(statisticsCommands)),
  submenu("Matrix & Vector", [
    text("2×2 matrix [[a,b][c,d]]", "[["),
    ...texts(matrixCommands),
    token("Transpose ᵀ", tokenItem("ᵀ")),
    ...texts(vectorCommands),
  ]),
  submenu("Complex", [token("𝑖", imaginaryItem), ...texts(complexCommands)]),
  ["Settings", openSettings],
]);

const relations = ["=", "≠", "<", ">", "≤", "≥", "|"];

/** x^2<9 typed on a computer keyboard compares x² with 9. */
const relation = (sign: string): Item => [
  sign,
  (machine) => {
    // This has to come before the insertion, which puts the sign wherever the cursor then stands.
    if (machine.kb) machine.target().exitToRelation();
    machine.target().insert(tokenItem(sign));
  },
];

/**
 * Variables come first, then functions with their opening parenthesis, each group sorted by
 * itself. With b, a and f(x) defined, the items are a, b and f(. The last answer is kept in the
 * same map under the name ans and is left out.
 */
function variableItems({ cas }: NspireMachine): Item[] {
  const variables = [...cas.vars.keys()].filter((name) => name !== "ans").sort();
  const functions = [...cas.fns.keys()].sort().map((name) => `${name}(`);
  const items = texts([...variables, ...functions]);
  // With nothing defined, one item that does nothing keeps the menu from being empty.
  return items.length > 0 ? items : [["(no variables)", () => {}]];
}

/**
 * Clearing the variables assigns a new context instead of emptying the old one, because a graph
 * learns from the changed object that it must draw anew. Defined functions go with the variables,
 * as one context holds both.
 */
const menus: Readonly<Record<string, Run>> = {
  home: opens("Home", () => [
    ["Calculator", (machine) => (machine.page = "calc")],
    ["Graphs", (machine) => (machine.page = "graph")],
    ["Settings", openSettings],
    ["Clear History", clearHistory],
    ["Clear a–z (all variables)", (machine) => (machine.cas = newContext())],
    ["Reset", (machine) => machine.reset()],
  ]),
  menu: (machine) => (machine.page === "graph" ? openGraphMenu(machine) : openPageMenu(machine)),
  templates: opens("Templates", () => [
    template("Fraction □/□", "frac"),
    template("Power □^□", "pow"),
    template("Square root √□", "sqrt"),
    template("Nth root ⁿ√□", "root"),
    template("e^□", "exp"),
    template("log_□(□)", "logb"),
    template("Absolute |□|", "abs"),
    template("Derivative d/d□(□)", "cder"),
    template("Integral ∫□d□", "cint"),
    template("Definite ∫ₐᵇ□d□", "cdint"),
    template("Sum Σ", "csum"),
    template("Product Π", "cprod"),
    template("Limit lim", "clim"),
    template("Mixed number", "mixed"),
  ]),
  symbols: opens("Symbols", () => [
    ...["∞", "θ", "°", "!", "≠", "≤", "≥", "|", "→"].map((sign) => token(sign)),
    token(":=", assignItem),
    token("ᵀ"),
    token("𝑖", imaginaryItem),
  ]),
  relmenu: opens("Relations", () => [...relations.map(relation), token(":=", assignItem)]),
  trig: opens("Trig", () => [
    ...texts(["sin(", "cos(", "tan("]),
    token("sin⁻¹(", tokenItem("sin⁻¹(", "asin(")),
    token("cos⁻¹(", tokenItem("cos⁻¹(", "acos(")),
    token("tan⁻¹(", tokenItem("tan⁻¹(", "atan(")),
    ...texts(["sec(", "csc(", "cot(", "sinh(", "cosh(", "tanh("]),
    token("sinh⁻¹(", tokenItem("sinh⁻¹(", "asinh(")),
    token("cosh⁻¹(", tokenItem("cosh⁻¹(", "acosh(")),
    token("tanh⁻¹(", tokenItem("tanh⁻¹(", "atanh(")),
  ]),
  catalog: opens("Catalog", () => texts(catalog), false),
  var: opens("Variables", variableItems, false),
};

/** Opens the menu of a key; false for every other action. */
export function openMenu(machine: NspireMachine, action: string): boolean {
  // For "trig" the menu opens and the result is true. For "sin" there is no entry, so nothing
  // opens and false leaves the action to the caller.
  const open = menus[action];
  open?.(machine);
  return open !== undefined;
}
