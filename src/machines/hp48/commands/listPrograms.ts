/*
 * Runs a program repeatedly over list items, over a range of numbers or over neighbouring items of
 * a list. Except for the fold, which leaves its running value on the stack, each round's results
 * are gathered from the stack into one list. Arguments are checked before they are taken off, and
 * the place within a run over sublists is kept in the runtime so that the program can ask for it.
 */
import { DEC_ZERO } from "../../../numeric/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type RplObject, realArg, rplList, rplProgram, rplReal, untag } from "../objects/objects.ts";
import { checkCount } from "../objects/size.ts";
import type { RplRuntime, SublistPlace } from "../runtime/runtime.ts";
import { depthOf, dropped, topObjects } from "../runtime/stack.ts";
import { countArg, isSymbolic, listArg, nameArg } from "./arguments.ts";
import { type CommandFamily, command, rawCommand } from "./command.ts";

/** What an object leaves above what was there when it began. */
function collectResults(rpl: RplRuntime, object: RplObject, ...args: readonly RplObject[]): RplObject[] {
  // The depth is taken before the arguments are pushed. At depth 3 with two arguments, a program
  // that adds them ends at depth 4, so one result is collected; ending below 3 is an error.
  const depth = depthOf(rpl.st);
  rpl.push(...args);
  rpl.evalObj(object);
  rpl.tick();
  const left = depthOf(rpl.st) - depth;
  return left < 0 ? rplRaise("Bad Argument Value") : rpl.args(left);
}

function doList(rpl: RplRuntime): RplObject {
  const [second, program] = topObjects(rpl.st, 2) as [RplObject, RplObject];
  // A real below the program says how many lists there are; otherwise there is one list. With two
  // lists, the number 2 and a program, four objects are taken and the first two are the lists.
  const isCounted = untag(second).t === "r";
  const count = isCounted ? countArg(second) : 1;
  if (count < 1) rplRaise("Bad Argument Value");
  const taken = count + (isCounted ? 2 : 1);
  const lists = topObjects(rpl.st, taken).slice(0, count).map(listArg);
  const length = lists[0]!.length;
  if (lists.some((list) => list.length !== length)) rplRaise("Invalid Dimension");
  // Nothing leaves the stack until counts, types and equal lengths have been checked.
  rpl.st = dropped(rpl.st, taken);
  const results: RplObject[] = [];
  for (let place = 0; place < length; place++) {
    results.push(...collectResults(rpl, program, ...lists.map((list) => list[place]!)));
    checkCount(results.length);
  }
  return rplList(results);
}

const MOST_VALUES = 100_000;

function sequence(rpl: RplRuntime, [object, variable, ...range]: readonly RplObject[]): RplObject {
  const name = nameArg(variable!);
  const [start = DEC_ZERO, end = DEC_ZERO, step = DEC_ZERO] = range.map(realArg);
  // With a zero step the loop below would not move towards its end.
  if (step.isZero()) rplRaise("Bad Argument Value");
  rpl.args(5);
  const body = isSymbolic(object!) ? rplProgram([object!, { t: "k", s: "EVAL" }]) : object!;
  const locals = new Map<string, RplObject>();
  const results: RplObject[] = [];
  rpl.withLocals(locals, () => {
    // The sign of the step decides the comparison: 1 to 10 by 4 gives 1, 5, 9, and 5 to 1 by −2
    // gives 5, 3, 1. A start already past the end gives an empty list.
    for (let value = start; step.isNeg() ? value.gte(end) : value.lte(end); value = value.plus(step)) {
      // The map handed to `withLocals` is changed in place, so each round sees the new value.
      locals.set(name, { t: "r", v: value });
      results.push(...collectResults(rpl, body));
      if (results.length > MOST_VALUES) rplRaise("Insufficient Memory");
    }
  });
  return rplList(results);
}

/**
 * Folds from the left: with + the list { 1 2 3 } goes 1, 3, 6. A single item is left without
 * running the program, and an empty list is an error.
 */
function stream(rpl: RplRuntime, list: RplObject, program: RplObject): void {
  const [first = rplRaise("Bad Argument Value"), ...others] = listArg(list);
  rpl.args(2);
  rpl.push(first);
  for (const item of others) {
    rpl.push(item);
    rpl.evalObj(program);
    rpl.tick();
  }
}

function doSublists(rpl: RplRuntime, list: RplObject, size: RplObject, program: RplObject): RplObject {
  const items = listArg(list);
  const length = countArg(size);
  if (length < 1 || length > items.length) rplRaise("Bad Argument Value");
  rpl.args(3);
  const outside = rpl.sublists;
  // Five items in groups of three give 5 − 3 + 1 = 3 rounds, with indices 1 to 3.
  const count = items.length - length + 1;
  const results: RplObject[] = [];
  try {
    for (let start = 0; start < count; start++) {
      // Builds a new array instead of changing `outside`, so nested runs see their own place last
      // and `finally` can restore the outer one, even after an error.
      rpl.sublists = [...outside, { index: start + 1, count }];
      results.push(...collectResults(rpl, program, ...items.slice(start, start + length)));
      checkCount(results.length);
    }
  } finally {
    rpl.sublists = outside;
  }
  return rplList(results);
}

const placeOf = (rpl: RplRuntime): SublistPlace => rpl.sublists.at(-1) ?? rplRaise("Undefined Local Name");

export const listProgramCommands: CommandFamily = {
  DOLIST: rawCommand(-1, doList),
  SEQ: rawCommand(5, (rpl, ...args) => sequence(rpl, args)),
  STREAM: rawCommand(2, stream),
  DOSUBS: rawCommand(3, doSublists),
  NSUB: command(0, (rpl) => rplReal(placeOf(rpl).index)),
  ENDSUB: command(0, (rpl) => rplReal(placeOf(rpl).count)),
};
