/*
 * Reads and writes flags by number. Some are worked out from the machine's state and the rest are
 * kept in m.flags; flag asks the readings first, while setFlag refuses the whole range from 36 to
 * 80.
 */
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";

type Reading = (m: Hp42s) => boolean;

const RADIX_FLAG = 28;
const FIRST_RESTRICTED = 36;
const LAST_RESTRICTED = 80;

/**
 * Flags 36 to 39 spell the digit count in binary: for 11, which is 1011, all but 37 are on.
 */
const digitBit =
  (bit: number): Reading =>
  ({ disp }) =>
    (disp.n & bit) !== 0;

/** Flags that report what the machine is doing instead of being stored. */
const readings: Readonly<Record<number, Reading | undefined>> = {
  [RADIX_FLAG]: (m) => !m.comma,
  36: digitBit(8),
  37: digitBit(4),
  38: digitBit(2),
  39: digitBit(1),
  40: ({ disp }) => disp.mode === "fix" || disp.mode === "all",
  41: ({ disp }) => disp.mode === "eng" || disp.mode === "all",
  42: (m) => m.angle === "GRAD",
  43: (m) => m.angle === "RAD",
  45: (m) => m.solving > 0,
  46: (m) => m.integrating > 0,
  48: (m) => m.alphaOn,
  50: (m) => m.msg !== null,
  52: (m) => m.prgm,
  53: (m) => m.inputPrompt !== null,
  56: (m) => m.fit === "LIN",
  57: (m) => m.fit === "LOG",
  58: (m) => m.fit === "EXP",
  59: (m) => m.fit === "PWR",
  65: (m) => m.editor !== null,
  73: (m) => m.polar,
  74: (m) => !m.cpxres,
};

export function flag(m: Hp42s, number: number): boolean {
  // A reading of false is final, as ?? passes on to the stored flag only without a reading. A flag
  // that was not stored counts as false.
  return readings[number]?.(m) ?? m.flags[number] === true;
}

/** What SF and CF do. */
export function setFlag(m: Hp42s, number: number, value: boolean): void {
  if (number >= FIRST_RESTRICTED && number <= LAST_RESTRICTED) fail("Restricted Operation");
  if (number === RADIX_FLAG) m.comma = !value;
  else m.flags[number] = value;
}
