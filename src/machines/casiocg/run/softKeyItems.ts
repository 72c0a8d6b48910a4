/*
 * Holds what the soft keys of Run-Matrix type and builds its bars from that. Each choice pairs a
 * label with an editor item, and an item has a display text for the screen and a source text for
 * the evaluator. The same choices feed the bars, through `typing`, and the tables of names that
 * can be typed, so a key added to `optnKeys` or `mathKeys` appears in both.
 */
import { templateItem, tokenItem } from "../../natural/editor/items.ts";
import type { TemplateKind } from "../../natural/editor/templates.ts";
import { type MenuChoice, namedItems } from "../../natural/namedItems.ts";
import { functionNames } from "../graph/slots.ts";
import type { CasioCgMachine } from "../machine.ts";
import { noKey, type SoftKeyBar, type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { openedCommand } from "./commands.ts";
import { matrixList } from "./matrices.ts";

/**
 * Each missing text is taken from the one before: `types("i")` uses "i" for all three, while
 * `types("nPr", "P", "nPr")` shows P in the line and hands nPr to the evaluator.
 */
const types = (label: string, display = label, source = display): MenuChoice => [
  label,
  tokenItem(display, source),
];
const opens = (label: string, kind: TemplateKind): MenuChoice => [label, templateItem(kind)];

/** A command that takes its argument without parentheses. */
const command = (label: string, name: string, source: string): MenuChoice => [
  label,
  tokenItem(`${name} `, `${source}(`),
];
/** A function whose parenthesis the key types along. */
const call = (label: string, name: string, source: string): MenuChoice => [
  label,
  tokenItem(`${name}(`, `${source}(`),
];

/**
 * For "A" the key reads MatA, the line shows Mat A and the evaluator gets [A], all as one item
 * that the cursor can't enter.
 */
const matrixKey = (name: string): MenuChoice => types(`Mat${name}`, `Mat ${name}`, `[${name}]`);

/**
 * These items stand in more than one menu, so they are defined once: the first three under LIST
 * and MAT, the others under MATH and CALC.
 */
const augment = call("Aug", "Augment", "augment");
const dimension = command("Dim", "Dim", "dim");
const fill = call("Fill", "Fill", "cgFill");
const derivative = opens("d/dx", "deriv");
const integral = opens("∫dx", "int");
const sum = opens("Σ(", "sum");
const logarithm = opens("logab", "logb");

const mathKeys: readonly MenuChoice[] = [
  logarithm,
  opens("Abs", "abs"),
  derivative,
  integral,
  sum,
  opens("ⁿ√", "root"),
  opens("a⌟b/c", "mixed"),
];

/**
 * The order of the properties is the order of the keys, since `Object.entries` keeps it. The ends
 * of the texts matter: a display ending in a blank with a source ending in "(" makes a bare
 * command, whose argument `evaluable` closes. "List " and "Ran# " end in a blank too, but their
 * sources don't end in "(", so they stay plain items. `evaluable` also looks for the source "L" to
 * read List 1[2] as an element.
 */
const optnKeys: Readonly<Record<string, readonly MenuChoice[]>> = {
  LIST: [
    types("List", "List ", "L"),
    call("L→M", "List→Mat", "cgL2M"),
    dimension,
    fill,
    call("Seq", "Seq", "seq"),
    call("Min", "Min", "min"),
    call("Max", "Max", "max"),
    call("Mean", "Mean", "mean"),
    call("Med", "Median", "median"),
    augment,
    command("Sum", "Sum", "sum"),
    command("Prod", "Prod", "prod"),
    command("Cuml", "Cuml", "cumSum"),
    command("%", "Percent", "cgPct"),
    command("ΔList", "ΔList", "deltaList"),
  ],
  MAT: [
    matrixKey("A"),
    matrixKey("B"),
    matrixKey("C"),
    command("Det", "Det", "det"),
    command("Trn", "Trn", "nsTrn"),
    command("Iden", "Identity", "identity"),
    matrixKey("D"),
    matrixKey("E"),
    matrixKey("F"),
    command("Ref", "Ref", "ref"),
    command("Rref", "Rref", "rref"),
    call("M→L", "Mat→List", "cgM2L"),
    augment,
    dimension,
    fill,
  ],
  CPLX: [
    types("i"),
    command("Abs", "Abs", "abs"),
    command("Arg", "Arg", "angle"),
    command("Conjg", "Conjg", "conj"),
    command("ReP", "ReP", "real"),
    command("ImP", "ImP", "imag"),
  ],
  CALC: [derivative, integral, sum, logarithm],
  HYPRBL: [
    types("sinh", "sinh("),
    types("cosh", "cosh("),
    types("tanh", "tanh("),
    call("sinh⁻¹", "sinh⁻¹", "asinh"),
    call("cosh⁻¹", "cosh⁻¹", "acosh"),
    call("tanh⁻¹", "tanh⁻¹", "atanh"),
  ],
  PROB: [
    types("x!", "!"),
    types("nPr", "P", "nPr"),
    types("nCr", "C", "nCr"),
    types("Ran#", "Ran# ", "rand()"),
    call("RanInt", "RanInt#", "randInt"),
  ],
  NUMRIC: [
    opens("Abs", "abs"),
    command("Int", "Int", "iPart"),
    command("Frac", "Frac", "fPart"),
    command("Rnd", "Rnd", "nsRnd"),
    command("Intg", "Intg", "int"),
    call("GCD", "GCD", "gcd"),
    call("LCM", "LCM", "lcm"),
  ],
  ANGLE: [types("°"), types("r", "ʳ"), call("Pol(", "Pol", "nsPol"), call("Rec(", "Rec", "nsRec")],
};

/**
 * Graph functions are listed both bare and with an opening parenthesis, so either way of writing
 * them has an entry.
 */
const named: readonly MenuChoice[] = [
  ...mathKeys,
  ...Object.values(optnKeys).flat(),
  ...functionNames.flatMap((name) => [types(name), types(`${name}(`)]),
];

/** What can be typed by name in Run-Matrix. */
export const runNames = namedItems(named);

/** The same elsewhere, where a command is a function: Int( instead of "Int ". */
export const fieldNames = namedItems(named.map(([label, item]) => [label, openedCommand(item) ?? item]));

/** Keys that type into the line of Run-Matrix, the only place where these bars are shown. */
const typing = (machine: CasioCgMachine, keys: readonly MenuChoice[]): SoftKeyItem[] =>
  keys.map(([label, item]) => ({ label, run: () => machine.ed.insert(item) }));

/**
 * The items close over the given machine, so each machine needs bars of its own; the choices
 * themselves are shared.
 */
export const optnItems = (machine: CasioCgMachine): SoftKeyItem[] =>
  Object.entries(optnKeys).map(([label, keys]) => ({ label, sub: typing(machine, keys) }));

/** Followed by a digit they name a function of the graph list. */
export const varsItems = (machine: CasioCgMachine): SoftKeyItem[] => [
  { label: "GRAPH", sub: typing(machine, [types("Y"), types("r")]) },
];

/**
 * `noKey` holds the first place, which puts DEL-H on F2, MAT on F3 and MATH on F4. Without it they
 * would all move one key to the left.
 */
export const rootBar = (machine: CasioCgMachine): SoftKeyBar =>
  softKeyBar([
    noKey,
    {
      label: "DEL-H",
      // Clears the shown results only. `machine.replay` stays, so ▲ can still recall the lines,
      // but a following + no longer starts with Ans because that depends on the log.
      run: () => {
        machine.log = [];
      },
    },
    { label: "MAT", run: () => matrixList(machine) },
    { label: "MATH", sub: typing(machine, mathKeys) },
  ]);
