/*
 * Evaluates objects, turns them into decimals, chooses between branches by a condition, raises
 * errors and works with tags. The raw entries take their operands off the runtime's stack
 * themselves, while the others are handed their arguments and return a result. The last error
 * lives in the runtime as a message and a number, which two entries read and a third clears
 * together.
 */
import { RplError, type RplMessage, rplRaise } from "../objects/errors.ts";
import { binaryInteger, type RplObject, rplList, untag } from "../objects/objects.ts";
import { checkSize } from "../objects/size.ts";
import { objectText } from "../objects/text.ts";
import { evalAlgObj } from "../runtime/algebraic.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { intArg } from "./arguments.ts";
import { type CommandFamily, command, rawCommand } from "./command.ts";

/** The value in decimals; objects that are no expression are their own value. */
function numericValue(rpl: RplRuntime, object: RplObject): RplObject {
  const bare = untag(object);
  if (bare.t === "l") return rplList(bare.a.map((item) => numericValue(rpl, item)));
  // Returns the object as it came, so a tagged real keeps its tag here.
  if (bare.t !== "n" && bare.t !== "a") return object;
  if (bare.t === "a" || rpl.lookup(bare.s)?.t !== "p") return evalAlgObj(rpl, bare, true);
  // A name holding a program is run, and the top result is converted again, since it may be a
  // name, an algebraic or a list.
  rpl.evalName(bare.s);
  return numericValue(rpl, rpl.pop());
}

const raisedByNumber: ReadonlyMap<number, RplMessage> = new Map([
  [513, "Too Few Arguments"],
  [514, "Bad Argument Type"],
  [515, "Bad Argument Value"],
  [516, "Undefined Name"],
  [773, "Infinite Result"],
]);

function raiseError(rpl: RplRuntime): never {
  const what = untag(rpl.pop());
  if (what.t === "s") throw new RplError(what.s);
  const number = what.t === "b" ? Number(what.v) : intArg(what);
  // 514 raises "Bad Argument Type"; a number without an entry, such as 1, raises "Interrupted".
  return rplRaise(raisedByNumber.get(number) ?? "Interrupted");
}

function tagged(object: RplObject, mark: RplObject, rpl: RplRuntime): RplObject {
  const bare = untag(mark);
  return checkSize({ t: "tag", tag: bare.t === "n" ? bare.s : objectText(bare, rpl.modes), o: object });
}

export const evaluationCommands: CommandFamily = {
  EVAL: rawCommand(1, (rpl) => rpl.evalObj(rpl.pop())),
  "→NUM": rawCommand(1, (rpl) => numericValue(rpl, rpl.pop())),
  IFT: rawCommand(2, (rpl) => {
    const [condition, object] = rpl.args(2) as [RplObject, RplObject];
    // The condition goes back on the stack because `test` reads it from there.
    rpl.push(condition);
    if (rpl.test()) rpl.evalObj(object);
  }),
  IFTE: rawCommand(3, (rpl) => {
    const [condition, yes, no] = rpl.args(3) as [RplObject, RplObject, RplObject];
    rpl.push(condition);
    rpl.evalObj(rpl.test() ? yes : no);
  }),
  ERRM: command(0, (rpl) => ({ t: "s", s: rpl.errm })),
  ERRN: command(0, (rpl) => binaryInteger(BigInt(rpl.errn))),
  ERR0: command(0, (rpl) => {
    rpl.errm = "";
    rpl.errn = 0;
  }),
  DOERR: rawCommand(1, raiseError),
  "→TAG": command(2, (rpl, object, mark) => tagged(object, mark, rpl)),
  DTAG: command(1, (_, object) => untag(object)),
};
