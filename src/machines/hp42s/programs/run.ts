import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import type { Position, RunFrame } from "../state.ts";

const MOST_OPEN_CALLS = 32;

export function jump(m: Hp42s, { space, line }: Position): void {
  m.cur = space;
  m.pc = line;
}

/** Counts a subroutine, or a function that SOLVE or an integration calls. */
export function enterCall(m: Hp42s): void {
  if (m.depth >= MOST_OPEN_CALLS) fail("Stack Depth Error");
  m.depth++;
}

/** RTN, END, and the end of a program. */
export function returnFrom(m: Hp42s, frame: RunFrame): void {
  const back = frame.ret.pop();
  if (back) {
    jump(m, back);
    m.depth--;
    return;
  }
  frame.done = true;
  if (frame.top) m.pc = 0;
}

function runNextLine(m: Hp42s, frame: RunFrame): void {
  const line = m.progs[m.cur]![m.pc];
  if (line) {
    m.pc++;
    try {
      m.execGuarded(line, frame);
    } catch (thrown) {
      // R/S begins this line again: the next one would go on with half a result.
      if (m.budget.spent) m.pc--;
      throw thrown;
    }
  } else {
    returnFrom(m, frame);
  }
}

function runLoop(m: Hp42s, frame: RunFrame): void {
  while (!frame.done) {
    m.budget.countStep();
    runNextLine(m, frame);
  }
}

/** Goes on behind the current line, within the subroutines that are still open. */
export function continueRun(m: Hp42s): void {
  m.depth = m.ret.length;
  runLoop(m, { ret: m.ret, top: true, done: false });
}

export function runFrom(m: Hp42s, position: Position): void {
  m.ret = [];
  jump(m, position);
  continueRun(m);
}

/** Runs a program until it returns; the machine is then where it was. */
export function callProgram(m: Hp42s, start: Position): void {
  const { cur, pc, depth } = m;
  enterCall(m);
  try {
    jump(m, start);
    m.st.lift = true;
    runLoop(m, { ret: [], top: false, done: false });
  } finally {
    jump(m, { space: cur, line: pc });
    m.depth = depth;
  }
}

/** Runs one line; a subroutine is entered without running it. */
export function singleStep(m: Hp42s): void {
  const { length } = m.progs[m.cur]!;
  if (length === 0) return;
  if (m.pc >= length) m.pc = 0;
  m.depth = m.ret.length;
  runNextLine(m, { ret: m.ret, top: true, done: false });
}
