/*
 * Runs the RPN machine: press takes a state and a key to the next state, and screen draws a state
 * without changing it. A key is tried as the end of a message, as a prefix and as the digit of a
 * format, in that order, before it reaches an action table.
 */
import type { Screen } from "../../screen.ts";
import type { PreviewKind } from "../previewMachine.ts";
import { entryText, numberText } from "./numberText.ts";
import { fActions, gActions, plainActions } from "./operations.ts";
import { freshRpn, type RpnState, savedRpn } from "./state.ts";

function press(before: RpnState, key: string): RpnState {
  // The key that dismisses a message does nothing else; ON dismisses it and acts too.
  if (before.msg !== "" && key !== "on") return { ...before, msg: "" };
  const { f, g, fmtPending } = before;
  const state: RpnState = { ...before, f: false, g: false, fmtPending: null, msg: "" };
  if (key === "f") return { ...state, f: !f };
  if (key === "g") return { ...state, g: !g };
  // FIX and then 2 sets fmt to FIX and fix to 2. Another key drops the waiting format and acts as
  // usual.
  if (fmtPending && /^\d$/.test(key)) return { ...state, fmt: fmtPending, fix: Number(key) };
  const action = (f && fActions.get(key)) || (g && gActions.get(key)) || plainActions.get(key);
  return action ? action(state) : state;
}

function screen(state: RpnState): Screen {
  const { stack, entry, msg, f, g, angle, fmt, fix, fmtPending } = state;
  return {
    kind: "rpn",
    ind: { shift: f, alpha: g, angle, extra: fmtPending ? [fmtPending] : [] },
    stack: stack.map((value) => ({ text: numberText(value, fmt, fix) })),
    ...(entry !== null && { entry: { text: entryText(entry) } }),
    ...(msg !== "" && { message: msg }),
  };
}

export const rpnPreview: PreviewKind<RpnState> = {
  fresh: freshRpn,
  saved: savedRpn,
  savedForm: { version: 0, named: [], unfinished: ["stack", "entry", "lift"] },
  press,
  screen,
  failed: (state) => ({ ...state, msg: "Error" }),
};
