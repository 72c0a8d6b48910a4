/*
 * Provides the commands that turn values into text and back, and those that cut, search and encode
 * text. Text is handled as an array of code points, so lengths and places agree between the
 * commands. Places count from 1 for the user and from 0 inside. The two commands that take an end
 * also accept lists and relations.
 */
import { toDisplayText } from "../../text/linearText.ts";
import { parse } from "../../text/parser.ts";
import { casFail } from "../../tree/errors.ts";
import { type Expr, exactNum, listOf, smallInt, strOf } from "../../tree/expr.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { userFunctionHook } from "../parseHooks.ts";

/** The characters of a text argument; what a person sees as one character counts once. */
function characters(call: CommandCall, place: number): string[] {
  const value = call.value(place);
  return value.k === "str" ? [...value.s] : casFail("Argument error");
}

function stringOf(call: CommandCall): Expr {
  const value = call.value(0);
  return value.k === "str" ? value : strOf(toDisplayText(value));
}

function readExpression(call: CommandCall): Expr {
  const value = call.value(0);
  if (value.k !== "str") return casFail("Argument error");
  // The parser is told of the user's own functions, and the result is evaluated with the names
  // bound around this call.
  return call.evaluator.ev(parse(value.s, userFunctionHook(call.evaluator.env)), call.bound);
}

function middle(call: CommandCall): Expr {
  const text = characters(call, 0);
  const start = call.intArg(1, 1) - 1;
  // For "hello", 2 and 3 the slice runs from 1 to 4 and gives "ell". A count past the end just
  // stops at the end.
  return strOf(text.slice(start, start + call.intArg(2, 0, text.length)).join(""));
}

/**
 * Gives the place of the first match at or after the start, or 0 if there is none. Searching
 * "banana" for "an" from 3 gives 4. An empty wanted text matches at the start place itself.
 */
function position(call: CommandCall): Expr {
  const [text, wanted] = [characters(call, 0), characters(call, 1)];
  for (let start = call.intArg(2, 1, 1) - 1; start + wanted.length <= text.length; start++)
    if (wanted.every((character, i) => text[start + i] === character)) return exactNum(start + 1);
  return exactNum(0);
}

const LAST_CODE_POINT = 0x10ffff;

function character(call: CommandCall): Expr {
  const code = smallInt(call.value(0));
  // String.fromCodePoint throws a RangeError outside this range, so the check comes first and
  // reports a calculator error instead.
  if (code === null || code < 0 || code > LAST_CODE_POINT) return casFail("Domain error");
  return strOf(String.fromCodePoint(code));
}

function codeOf(call: CommandCall): Expr {
  const [first] = characters(call, 0);
  return first === undefined ? casFail("Argument error") : exactNum(first.codePointAt(0)!);
}

/** One side of a relation, or the first or last characters or items. */
const end =
  (side: "a" | "b") =>
  (call: CommandCall): Expr => {
    const raw = call.raw(0);
    // Each side by itself: 1+1=2 as a whole would be true.
    if (raw.k === "rel") return call.evaluator.ev(raw[side], call.bound);
    const value = call.value(0);
    // An argument such as a name may turn into a relation only when evaluated.
    if (value.k === "rel") return value[side];
    const take = <Item>(items: readonly Item[]): Item[] => {
      // Read only when something is cut, so a relation needs no count.
      const count = call.intArg(1, 0);
      // A plain slice(-count) would return everything for a count of 0. The maximum keeps a count
      // above the length from becoming a negative start.
      return side === "a" ? items.slice(0, count) : items.slice(Math.max(0, items.length - count));
    };
    if (value.k === "list") return listOf(take(value.a));
    return value.k === "str" ? strOf(take([...value.s]).join("")) : casFail("Argument error");
  };

export function registerStrings(): void {
  registerCommand("string", stringOf);
  registerCommand("expr", readExpression);
  registerCommand("left", end("a"));
  registerCommand("right", end("b"));
  registerCommand("mid", middle);
  registerCommand("instring", position);
  registerCommand("char", character);
  registerCommand("ord", codeOf);
}
