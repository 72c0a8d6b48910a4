/*
 * Provides the line commands that switch functions on or off and that move an equation between a
 * slot and a string variable. Each one checks its arguments before it changes the machine, so a
 * command that fails on a bad name or number leaves the slots as they were.
 */
import { entryText } from "../entryText.ts";
import { Ti84Error } from "../errors.ts";
import type { CommandResult, LineCommand } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";
import { DONE } from "../plainCommand.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";
import { type GraphMode, isFunctionSlot, isParametricSlot, slotNames } from "./slots.ts";

/** The slots that a number means in FnOn and FnOff. */
function numberedSlots(graph: GraphMode, number: number): readonly string[] {
  // Function mode has the numbers 0 to 9, the other modes 1 to 6.
  const [low, high] = graph === "func" ? [0, 9] : [1, 6];
  if (!Number.isInteger(number) || number < low || number > high) throw new Ti84Error("DOMAIN");
  // A parametric number means a pair: 2 gives X2T and Y2T, which are switched together.
  if (graph === "par") return [`X${number}T`, `Y${number}T`];
  return [graph === "func" ? `Y${number}` : `r${number}`];
}

const switchFunctions =
  (on: boolean) =>
  (machine: Ti84Machine, args: readonly (readonly Token[])[]): CommandResult => {
    // Without arguments the command applies to all slot names of the current graph mode; slots of
    // other modes keep their state.
    const { graph } = machine.mode;
    const names =
      args.length === 0
        ? slotNames[graph]
        : args.flatMap((arg) => numberedSlots(graph, machine.evalNum(arg)));
    // All names are resolved before this copy is made, so with a DOMAIN error in a later argument
    // the earlier ones aren't switched either.
    const slots = { ...machine.yeq };
    for (const name of names) {
      const slot = slots[name];
      if (slot) slots[name] = { ...slot, on };
    }
    machine.yeq = slots;
    // Comes after the assignment, so that it works with the new slots.
    machine.syncY();
    return DONE;
  };

/** An argument as a bare name: blanks and the command's closing parenthesis don't belong to it. */
const nameIn = (tokens: readonly Token[]): string => tokens.join("").replaceAll(" ", "").replace(/\)$/, "");

function slotIn(tokens: readonly Token[]): string {
  const name = nameIn(tokens);
  if (!isFunctionSlot(name) && !isParametricSlot(name)) throw new Ti84Error("SYNTAX");
  return name;
}

function twoArguments(args: readonly (readonly Token[])[]): readonly [readonly Token[], readonly Token[]] {
  const [first, second] = args;
  if (!first || !second || args.length !== 2) throw new Ti84Error("ARGUMENT");
  return [first, second];
}

const stringToEquation: LineCommand = {
  tok: "String►Equ(",
  run: (machine, args) => {
    const [text, slot] = twoArguments(args);
    // The slot's name is checked first, so a bad one is reported before the text is evaluated.
    const name = slotIn(slot);
    const value = machine.evalToks(text, false);
    if (value.k !== "str") throw new Ti84Error("DATA TYPE");
    // The string's content is split into tokens but not evaluated: "X+1" becomes the equation X+1.
    machine.changeSlot(name, { toks: tokenizeEntry(value.v) });
    return DONE;
  },
};

const equationToString: LineCommand = {
  tok: "Equ►String(",
  run: (machine, args) => {
    const [slot, target] = twoArguments(args);
    // Tokens are only read here; a slot without any ends in UNDEFINED below, once the target's
    // name has passed.
    const tokens = machine.yeq[slotIn(slot)]?.toks ?? [];
    const text = nameIn(target);
    // Just Str0 to Str9 can be targets.
    if (!/^Str[0-9]$/.test(text)) throw new Ti84Error("SYNTAX");
    if (tokens.length === 0) throw new Ti84Error("UNDEFINED");
    machine.env.strs[text] = entryText(tokens);
    return DONE;
  },
};

export const functionCommands: readonly LineCommand[] = [
  { tok: "FnOn ", run: switchFunctions(true) },
  { tok: "FnOff ", run: switchFunctions(false) },
  stringToEquation,
  equationToString,
];
