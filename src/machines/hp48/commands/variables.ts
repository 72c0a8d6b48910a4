/*
 * Commands that store, change, recall and delete variables, and that create, remove and walk
 * through directories. Names are checked by one helper, and the work is left to the runtime and
 * its directories. Deleting acts on the current directory alone, while reading a value goes
 * through the runtime's lookup.
 */
import { RplError, rplRaise } from "../objects/errors.ts";
import { quotedName, type RplObject, rplList, rplReal, untag } from "../objects/objects.ts";
import { copyOf } from "../runtime/directories.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { nameArg } from "./arguments.ts";
import { arithOp } from "./arithmetic.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import type { ArithmeticSign } from "./complexArrays.ts";

const storedValue = (rpl: RplRuntime, name: string): RplObject =>
  rpl.lookup(name) ?? rplRaise("Undefined Name");

function purge(rpl: RplRuntime, object: RplObject): void {
  const bare = untag(object);
  // All names are checked before the first deletion, so a wrong item in the list deletes nothing.
  const names = (bare.t === "l" ? bare.a : [bare]).map(nameArg);
  const { current } = rpl.dirs;
  for (const name of names) {
    const value = current.get(name);
    // An empty directory may be purged like a variable, and a name that isn't there is passed
    // over.
    if (value?.t === "dir" && value.v.size > 0) throw new RplError("Directory Not Allowed");
    current.delete(name);
  }
}

/**
 * Unlike `purge`, removes a directory with all that is in it, and raises an error for a missing
 * name.
 */
function removeDirectory(rpl: RplRuntime, name: string): void {
  const { current } = rpl.dirs;
  const found = current.get(name) ?? rplRaise("Undefined Name");
  if (found.t !== "dir") rplRaise("Bad Argument Type");
  current.delete(name);
}

/** Changes a stored value; the name stands on either side of the other operand. */
const storeWith = (sign: ArithmeticSign): Command =>
  command(2, (rpl, x, y) => {
    // The side of the name decides the order of the operands: with 5 in A, 'A' 2 STO- stores 5 − 2
    // = 3, and 2 'A' STO- stores 2 − 5 = −3.
    const isFirst = untag(x).t === "n";
    const name = nameArg(isFirst ? x : y);
    const value = storedValue(rpl, name);
    rpl.store(name, isFirst ? arithOp(rpl, sign, value, y) : arithOp(rpl, sign, x, value));
  });

const countWith = (sign: "+" | "-"): Command =>
  command(1, (rpl, object) => {
    const name = nameArg(object);
    const value = arithOp(rpl, sign, storedValue(rpl, name), rplReal(1));
    rpl.store(name, value);
    // Returned as well as stored, so INCR and DECR leave the new value on the stack.
    return value;
  });

/** Evaluating the list leads back to the directory: it begins with the command, not with a name. */
function pathList(rpl: RplRuntime): RplObject {
  const names = rpl.dirs.path.map((s): RplObject => ({ t: "n", s, u: true }));
  return rplList([{ t: "k", s: "HOME" }, ...names]);
}

/**
 * RCL hands out a copy made by `copyOf`, not the stored object. At the top UPDIR changes nothing,
 * as an empty path cut by one is still empty.
 */
export const variableCommands: CommandFamily = {
  "STO ▶ STO▶": command(2, (rpl, value, name) => rpl.store(nameArg(name), value)),
  RCL: command(1, (rpl, name) => copyOf(storedValue(rpl, nameArg(name)))),
  PURGE: command(1, purge),
  CRDIR: command(1, (rpl, name) => rpl.dirs.create(nameArg(name))),
  PGDIR: command(1, (rpl, name) => removeDirectory(rpl, nameArg(name))),
  UPDIR: command(0, (rpl) => rpl.dirs.setPath(rpl.dirs.path.slice(0, -1))),
  HOME: command(0, (rpl) => rpl.dirs.setPath([])),
  PATH: command(0, pathList),
  "STO+": storeWith("+"),
  "STO-": storeWith("-"),
  "STO*": storeWith("*"),
  "STO/": storeWith("/"),
  INCR: countWith("+"),
  DECR: countWith("-"),
  VARS: command(0, (rpl) => rplList([...rpl.dirs.current.keys()].reverse().map(quotedName))),
};
