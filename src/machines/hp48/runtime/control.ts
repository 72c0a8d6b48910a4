/*
 * Runs the control structures of a program on the runtime they share. runStructure picks the
 * branch or loop; tests and bodies go back through rpl.run, which comes here again for a nested
 * structure. A test leaves its answer on the stack, so it has to run before rpl.test pops it.
 * Loops call rpl.tick between rounds, so the step limit can stop one that has no end.
 */
import { DEC_ONE, type DecNum } from "../../../numeric/index.ts";
import {
  type CaseStructure,
  type ForLoop,
  type IfStructure,
  type LocalStructure,
  type RplObject,
  realArg,
  type Structure,
} from "../objects/objects.ts";
import { normalizeRplError, rplErrorNumber } from "./errors.ts";
import type { RplRuntime } from "./runtime.ts";

export function runStructure(rpl: RplRuntime, structure: Structure): void {
  switch (structure.t) {
    case "if":
      if (structure.err) runTrap(rpl, structure);
      else runCondition(rpl, structure);
      break;
    case "case":
      runCase(rpl, structure);
      break;
    case "for":
      runFor(rpl, structure);
      break;
    case "while":
      while (isTrue(rpl, structure.c)) {
        rpl.run(structure.body);
        rpl.tick();
      }
      break;
    case "do":
      for (;;) {
        rpl.run(structure.body);
        if (isTrue(rpl, structure.c)) break;
        rpl.tick();
      }
      break;
    case "loc":
      runLocal(rpl, structure);
  }
}

function isTrue(rpl: RplRuntime, test: readonly RplObject[]): boolean {
  rpl.run(test);
  return rpl.test();
}

function runCondition(rpl: RplRuntime, { c, th, el = [] }: IfStructure): void {
  rpl.run(isTrue(rpl, c) ? th : el);
}

function runTrap(rpl: RplRuntime, { c, th, el = [] }: IfStructure): void {
  try {
    rpl.run(c);
  } catch (thrown) {
    const error = normalizeRplError(thrown);
    // Interrupted passes through the trap; otherwise a program could catch the step limit and
    // carry on.
    if (error.is("Interrupted")) throw error;
    rpl.errm = error.message;
    rpl.errn = rplErrorNumber(error.message);
    rpl.run(th);
    return;
  }
  // Outside the try, so this trap doesn't catch an error that arises in el.
  rpl.run(el);
}

function runCase(rpl: RplRuntime, { cl, dflt = [] }: CaseStructure): void {
  // Tests after the first true one don't run.
  const chosen = cl.find(([test]) => isTrue(rpl, test));
  rpl.run(chosen ? chosen[1] : dflt);
}

/** The counter keeps all its digits, or 0.1 added a thousand times would miss its end. */
function runFor(rpl: RplRuntime, { v, body, step }: ForLoop): void {
  const [start, end] = rpl.args(2).map(realArg) as [DecNum, DecNum];
  const locals = new Map<string, RplObject>();
  const loop = () => {
    // The end is checked after the body, which therefore runs at least once: from 5 to 1 it runs
    // with 5, then 6 > 1 ends the loop.
    for (let counter = start; ; rpl.tick()) {
      if (v !== undefined) locals.set(v, { t: "r", v: counter });
      rpl.run(body);
      const change = step ? realArg(rpl.pop()) : DEC_ONE;
      // The body may have stored another value in the variable.
      const reached = v === undefined ? counter : realArg(locals.get(v)!);
      counter = reached.plus(change);
      if (change.isNeg() ? counter.lt(end) : counter.gt(end)) return;
    }
  };
  if (v === undefined) loop();
  else rpl.withLocals(locals, loop);
}

function runLocal(rpl: RplRuntime, { names, body }: LocalStructure): void {
  // The first name gets the deepest object: with 10 below 20 on the stack, names a and b hold 10
  // and 20.
  const values = rpl.args(names.length);
  const locals = new Map(names.map((name, place) => [name, values[place]!]));
  rpl.withLocals(locals, () => (body.t === "p" ? rpl.run(body.a) : rpl.evalObj(body)));
}
