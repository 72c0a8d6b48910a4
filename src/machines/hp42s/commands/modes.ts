/*
 * Switches the machine's display, angle, complex-number and base settings. Most entries copy fixed
 * fields onto the machine and stay out of the history. They change no value on the stack, only how
 * later commands compute or show values.
 */
import type { Value42Display } from "../../value42/index.ts";
import { numberArgument } from "../addresses.ts";
import type { Hp42s } from "../machine.ts";
import { showText } from "../screen/valueText.ts";
import type { NumberBase } from "../state.ts";
import { type Command, type CommandTable, plain, untaped } from "./command.ts";

const MOST_DISPLAY_DIGITS = 11;

const display = (mode: Value42Display["mode"]): Command =>
  untaped((m, { arg }) => {
    // ALL takes no argument and stores 0. For the other modes the argument is read before disp is
    // replaced, so a failure keeps the old display.
    m.disp = { mode, n: mode === "all" ? 0 : numberArgument(m, arg, MOST_DISPLAY_DIGITS) };
  });

/**
 * One change object serves every run of its command, so it should hold plain values, not arrays or
 * objects that the machine later modifies.
 */
const setting = (change: Partial<Hp42s>): Command => untaped((m) => void Object.assign(m, change));
const numberBase = (base: NumberBase): Command => setting({ base });
const nothing = plain(() => {});

export const modeCommands: CommandTable = {
  DEG: setting({ angle: "DEG" }),
  RAD: setting({ angle: "RAD" }),
  GRAD: setting({ angle: "GRAD" }),
  RECT: setting({ polar: false }),
  POLAR: setting({ polar: true }),
  CPXRES: setting({ cpxres: true }),
  REALRES: setting({ cpxres: false }),
  FIX: display("fix"),
  SCI: display("sci"),
  ENG: display("eng"),
  ALL: display("all"),
  "RDX.": plain((m) => {
    m.comma = false;
  }),
  "RDX,": plain((m) => {
    m.comma = true;
  }),
  SHOW: {
    run: (m) => {
      m.msg = showText(m);
    },
    untaped: true,
    immediate: true,
  },
  CLD: plain((m) => {
    m.msg = null;
  }),
  // There is no sound: a program that beeps goes on.
  BEEP: nothing,
  TONE: nothing,
  HEXM: numberBase(16),
  DECM: numberBase(10),
  OCTM: numberBase(8),
  BINM: numberBase(2),
};
