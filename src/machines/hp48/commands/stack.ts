/*
 * Commands that rearrange, copy and drop stack objects. Those with a fixed number of operands get
 * them as arguments and return what is to be pushed; those that read a count from level 1 change
 * the stack themselves.
 */
import { RplError, rplRaise } from "../objects/errors.ts";
import { rplReal } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { depthOf, dropped, pushed, topObjects } from "../runtime/stack.ts";
import { countArg } from "./arguments.ts";
import { type Command, type CommandFamily, command } from "./command.ts";

/** A command that takes the number of levels from level 1, and changes those under it. */
const counted = (change: (rpl: RplRuntime, count: number) => void): Command =>
  command(-1, (rpl) => {
    // The count leaves the stack before the depth is compared, so it doesn't count as one of the
    // levels.
    const count = countArg(rpl.pop());
    if (depthOf(rpl.st) < count) rplRaise("Too Few Arguments");
    change(rpl, count);
  });

/** Deepest level first, as the stack shows it. */
export const stackCommands: CommandFamily = {
  DUP: command(1, (_, x) => [x, x]),
  DROP: command(1, () => {}),
  SWAP: command(2, (_, y, x) => [x, y]),
  OVER: command(2, (_, y, x) => [y, x, y]),
  ROT: command(3, (_, z, y, x) => [y, x, z]),
  UNROT: command(3, (_, z, y, x) => [x, z, y]),
  PICK3: command(3, (_, z, y, x) => [z, y, x, z]),
  NIP: command(2, (_, __, x) => x),
  DUP2: command(2, (_, y, x) => [y, x, y, x]),
  DROP2: command(2, () => {}),
  PICK: counted((rpl, count) => {
    // Zero levels would leave no object to copy.
    if (count < 1) rplRaise("Bad Argument Value");
    // The deepest of the `count` objects comes first, so place 0 is the level asked for.
    rpl.push(topObjects(rpl.st, count)[0]!);
  }),
  ROLL: counted((rpl, count) => {
    if (count === 0) return;
    // A B C with 3 becomes B C A.
    const [deepest, ...others] = rpl.args(count);
    rpl.st = pushed(rpl.st, [...others, deepest!]);
  }),
  ROLLD: counted((rpl, count) => {
    if (count === 0) return;
    const objects = rpl.args(count);
    // `pop` runs before the spread, which then lacks the object from level 1: A B C with 3 becomes
    // C A B.
    rpl.st = pushed(rpl.st, [objects.pop()!, ...objects]);
  }),
  DROPN: counted((rpl, count) => {
    rpl.st = dropped(rpl.st, count);
  }),
  DUPN: counted((rpl, count) => {
    rpl.st = pushed(rpl.st, topObjects(rpl.st, count));
  }),
  DEPTH: command(0, (rpl) => rplReal(depthOf(rpl.st))),
  CLEAR: command(-1, (rpl) => {
    rpl.st = null;
  }),
  LASTARG: command(0, (rpl) => {
    if (rpl.lastArgs.length === 0) throw new RplError("No Argument");
    return rpl.lastArgs;
  }),
};
