import { type CalcValue, type NumericValue, realValue } from "../../numeric/index.ts";
import { withCommas } from "../displayedList.ts";
import { typableExponent } from "../displayedNumber.ts";
import { Ti84Error } from "./errors.ts";
import { type CommandResult, lineCommands } from "./extension.ts";
import { isFunctionSlot, isParametricSlot } from "./graph/slots.ts";
import { windowVariables } from "./graph/window.ts";
import type { Ti84Machine } from "./machine.ts";
import { editableNumber } from "./numberText.ts";
import type { TableSettings } from "./state.ts";
import { partOf } from "./tokenPlace.ts";
import { type Token, tokenizeEntry } from "./tokens.ts";

/** Typed or pasted into an empty home entry, these first insert `Ans`. */
export const autoAnsTokens: ReadonlySet<Token> = new Set([
  ..."+ − * / : ^ ² ⁻¹ → ! ³ ►Frac ►Dec ►DMS ►Rect ►Polar ►F◄►D = ≠ > ≥ < ≤ ˣ√ ° ' ʳ ᵀ".split(" "),
  " nPr ",
  " nCr ",
  " and ",
  " or ",
  " xor ",
]);

/** The arguments of a command: tokens between commas that stand outside all brackets. */
export function splitArgs(tokens: readonly Token[]): Token[][] {
  if (tokens.length === 0) return [];
  const args: Token[][] = [];
  let depth = 0;
  let start = 0;
  tokens.forEach((token, index) => {
    if (token.endsWith("(") || token === "{" || token === "[") {
      depth++;
    } else if (token === ")" || token === "}" || token === "]") {
      depth = Math.max(0, depth - 1);
    } else if (token === "," && depth === 0) {
      args.push(partOf(tokens, start, index));
      start = index + 1;
    }
  });
  return [...args, partOf(tokens, start)];
}

/** The arguments without the parenthesis that closes their command; one that closes a bracket inside stays. */
export function withoutClosing(args: readonly (readonly Token[])[]): (readonly Token[])[] {
  const last = args.at(-1);
  if (last?.at(-1) !== ")") return [...args];
  const opened = last.filter((token) => token.endsWith("(")).length;
  const closed = last.filter((token) => token === ")").length;
  return closed > opened ? [...args.slice(0, -1), partOf(last, 0, -1)] : [...args];
}

const tableVariables: Readonly<Record<Token, keyof TableSettings>> = { TblStart: "start", ΔTbl: "step" };

const isFunctionStore = (target: Token): boolean => isFunctionSlot(target) || isParametricSlot(target);

/** A store into a setting that the evaluator doesn't know, as 5→Xmin. */
export function storesSetting(tokens: readonly Token[]): boolean {
  const target = tokens.at(-1) ?? "";
  return (
    tokens.length > 2 &&
    tokens.at(-2) === "→" &&
    (isFunctionStore(target) ||
      Object.hasOwn(windowVariables, target) ||
      Object.hasOwn(tableVariables, target))
  );
}

/** The tokens of a line that is nothing but a text: read again from its characters, Q and 3 would be Q3. */
function quotedText(tokens: readonly Token[]): readonly Token[] | undefined {
  const closing = tokens.indexOf('"', 1);
  const end = closing < 0 ? tokens.length : closing;
  return tokens[0] === '"' && end > 1 && end >= tokens.length - 1 ? tokens.slice(1, end) : undefined;
}

function storeIntoSetting(machine: Ti84Machine, tokens: readonly Token[]): CommandResult {
  const target = tokens.at(-1) ?? "";
  const equation = isFunctionStore(target) ? quotedText(tokens.slice(0, -2)) : undefined;
  if (equation) {
    machine.changeSlot(target, { toks: equation });
    return { out: [equation.join("")] };
  }
  const value = machine.evalToks(partOf(tokens, 0, -2));
  if (isFunctionStore(target)) {
    if (value.k !== "str") throw new Ti84Error("DATA TYPE");
    machine.changeSlot(target, { toks: tokenizeEntry(value.v) });
    return { out: [value.v] };
  }
  if (value.k !== "real") throw new Ti84Error("DATA TYPE");
  const number = value.v.toNumber();
  const windowField = windowVariables[target];
  const tableField = tableVariables[target];
  if (windowField) machine.win = { ...machine.win, [windowField]: number };
  if (tableField) machine.tbl = { ...machine.tbl, [tableField]: number };
  machine.gver++;
  return { out: machine.fmtValue(value) };
}

/** Runs one line as ENTER does and tells what the home screen shows for it. */
export function executeLine(machine: Ti84Machine, tokens: readonly Token[]): CommandResult {
  const formula = machine.storeFormula(tokens);
  if (formula !== null) return { out: [formula] };
  const command = lineCommands.get(tokens[0] ?? "");
  if (command) return command.run(machine, splitArgs(partOf(tokens, 1)), tokens);
  if (storesSetting(tokens)) return storeIntoSetting(machine, tokens);
  return { out: machine.fmtValue(machine.evalToks(tokens)) };
}

/** A number with all its digits, whatever the modes show of it. */
function itemText(item: NumericValue): string {
  if (item.k === "real") return editableNumber(item.v);
  const [re, im] = [editableNumber(item.re), editableNumber(item.im)];
  return `${re}${im.startsWith("⁻") ? "−" : "+"}${im.replace(/^⁻/, "")}i`;
}

/** What RCL types for a value, so that it evaluates to the same value again. */
export function recallText(value: CalcValue): string {
  switch (value.k) {
    case "real":
    case "cplx":
      return itemText(value);
    case "list":
      return `{${value.v.map(itemText).join(",")}}`;
    case "mat":
      return `[${value.v.map((row) => `[${row.map((entry) => itemText(realValue(entry))).join(",")}]`).join("")}]`;
    case "str":
      return value.v;
    default:
      return "";
  }
}

/** No key types the sign of a mixed number: 1⌟3/4 is typed as a sum. */
const typableMixedNumbers = (text: string): string => text.replace(/(\d+)⌟(\d+\/\d+)/g, "($1+$2)");

/** A result on the display, typed again: lists and matrices get back the commas that the display leaves out. */
export const retypedResult = (lines: readonly string[]): string =>
  withCommas(typableMixedNumbers(typableExponent(lines.map((line) => line.trim()).join(""))));
