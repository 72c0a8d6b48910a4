/*
 * Commands that steer a running program, count loops, show values and ask for input. The frame
 * decides how they act: with one, they move or stop the run it belongs to; without one, the
 * command came from the keyboard. Setting done on the frame ends the run, and skipping or jumping
 * changes the machine's program position.
 */
import { DecNum } from "../../../numeric/index.ts";
import { type Value42, v42Real, v42Round, v42Zero } from "../../value42/index.ts";
import { getTarget, resolved, setTarget, targetName } from "../addresses.ts";
import type { Hp42s } from "../machine.ts";
import { findLabel } from "../programs/labels.ts";
import { enterCall, jump, returnFrom, runFrom } from "../programs/run.ts";
import { lineText, xText } from "../screen/valueText.ts";
import { type Action, type CommandTable, plain, realOf, recorded, skipLine, untaped } from "./command.ts";

const nothing: Action = () => {};

const returns: Action = (m, _line, frame) => {
  if (frame) returnFrom(m, frame);
  else {
    // From the keyboard this goes back to the top of the program and forgets the pending returns.
    m.pc = 0;
    m.ret = [];
  }
};

const execute: Action = (m, { arg }, frame) => {
  const label = findLabel(m, arg);
  // From the keyboard there is no run to come back to, so a new one starts at the label.
  if (!frame) return runFrom(m, label);
  enterCall(m);
  // The place to return to has to be saved before the jump, which changes the position.
  frame.ret.push({ space: m.cur, line: m.pc });
  jump(m, label);
};

const goTo: Action = (m, { arg }, frame) => {
  jump(m, findLabel(m, arg));
  if (!frame) m.ret = [];
};

/** Counts ccc of ccc.fffii up or down by ii, and skips the next line once it has passed fff. */
const count =
  (direction: 1 | -1): Action =>
  (m, { arg }, frame) => {
    const value = realOf(getTarget(m, arg));
    const counter = value.trunc();
    const fraction = value.minus(counter).abs();
    const limits = fraction.times(1000);
    const last = limits.trunc();
    // With ISG, 5.01002 has counter 5, limits 10.02, last 10 and increment 2, so 7.01002 is stored
    // and nothing is skipped. An increment of 00 counts as 1.
    const increment = DecNum.max(1, limits.minus(last).times(100).round());
    const next = counter.plus(increment.times(direction));
    // The fraction is added away from zero, so that a negative counter keeps its limits: -3.01
    // counts up to -2.01.
    setTarget(m, arg, v42Real(v42Round(next.isNeg() ? next.minus(fraction) : next.plus(fraction))));
    // ISG skips once the counter is above the limit, DSE already when it equals it. From the
    // keyboard the counter changes but nothing is skipped.
    if (frame && (direction > 0 ? next.gt(last) : next.lte(last))) skipLine(m);
  };

const message =
  (text: (m: Hp42s, arg: string | undefined) => string): Action =>
  (m, { arg }) => {
    m.msg = text(m, arg);
  };

function valueOrZero(m: Hp42s, arg: string): Value42 {
  try {
    return getTarget(m, arg);
  } catch {
    // A variable that isn't there yet is made by the answer.
    return v42Zero;
  }
}

const input: Action = (m, { arg = "" }, frame) => {
  const target = resolved(m, arg);
  // The prompt shows the value from before the answer, and the same value goes onto the stack.
  const value = valueOrZero(m, target);
  m.st.push(value);
  m.inputPrompt = { arg: target, label: lineText(m, `${targetName(m, target)}?`, value) };
  // Ends the run, so that the answer can be typed.
  if (frame) frame.done = true;
};

export const programCommands: CommandTable = {
  num: plain((m, { arg = "0" }) => m.st.push(v42Real(v42Round(new DecNum(arg))))),
  LBL: untaped(nothing),
  MVAR: untaped(nothing),
  RTN: plain(returns),
  END: plain(returns),
  STOP: plain((_m, _line, frame) => {
    if (frame) frame.done = true;
  }),
  XEQ: recorded(execute),
  GTO: plain(goTo),
  ISG: plain(count(1)),
  DSE: plain(count(-1)),
  VIEW: plain(message((m, arg) => lineText(m, `${targetName(m, arg)}=`, getTarget(m, arg)))),
  AVIEW: plain(message(({ alpha }) => alpha)),
  PROMPT: plain((m, _line, frame) => {
    // Unlike AVIEW, which shows the same text, PROMPT also ends the run.
    m.msg = m.alpha;
    if (frame) frame.done = true;
  }),
  PSE: plain(message(xText)),
  INPUT: plain(input),
};
