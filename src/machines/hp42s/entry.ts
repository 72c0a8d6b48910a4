import { NumberEntry } from "../rpn/numberEntry.ts";
import { v42FromInt, v42ParseBase, v42Real, v42Round } from "../value42/index.ts";
import type { Hp42s } from "./machine.ts";
import { commitProgEntry, deleteLine } from "./programs/editing.ts";
import type { NumberBase } from "./state.ts";

const MANTISSA_DIGITS = 12;
const EXPONENT_DIGITS = 3;

/** As many digits as 36 bits take. */
const baseDigits: Readonly<Record<NumberBase, number>> = { 2: 36, 8: 12, 10: 12, 16: 9 };

const HISTORY_KEYS = 40;

export const isTyping = (m: Hp42s): boolean => m.entry !== null || m.baseEntry !== null;

/** Right behind the exponent key, unless something else waits for a key. */
export const awaitsExponent = (m: Hp42s): boolean =>
  !m.prompt && !m.alphaOn && ((m.prgm ? m.progEntry : m.entry)?.awaitsExponent() ?? false);

/** Keeps a part of the calculation for the history. */
export function addToTape(m: Hp42s, text: string): void {
  m.tape = [...m.tape, text].slice(-HISTORY_KEYS);
}

/** Makes room for a number that begins; X follows it from here on. */
function openEntry(m: Hp42s): void {
  if (m.st.lift) m.st.raise();
  m.st.lift = true;
  m.hasNewNumber = true;
}

function follow(m: Hp42s, entry: NumberEntry): void {
  m.st.x = v42Real(v42Round(entry.value()));
}

function typeInto(entry: NumberEntry, key: string): void {
  if (key === "dot") entry.dot();
  else if (key === "eex") entry.startExp();
  else entry.digit(key);
}

const newEntry = (): NumberEntry => new NumberEntry(MANTISSA_DIGITS, EXPONENT_DIGITS);

/** The number that was being typed when the state was stored. */
export const loadEntry = (stored: unknown): NumberEntry | null =>
  NumberEntry.load(stored, MANTISSA_DIGITS, EXPONENT_DIGITS) ?? null;

/** X becomes a number without digits yet. */
export function beginNumber(m: Hp42s): NumberEntry {
  openEntry(m);
  m.entry = newEntry();
  return m.entry;
}

/** A digit, the point or the exponent key. */
export function digitKey(m: Hp42s, key: string): void {
  if (m.prgm) {
    m.progEntry ??= newEntry();
    typeInto(m.progEntry, key);
  } else if (m.base !== 10) {
    baseDigit(m, key);
  } else {
    const entry = m.entry ?? beginNumber(m);
    typeInto(entry, key);
    follow(m, entry);
  }
}

function followDigits(m: Hp42s, digits: string): void {
  m.baseEntry = digits;
  m.st.x = v42FromInt(v42ParseBase(digits, m.base));
}

/** Of a digit that the base doesn't have, or that 36 bits have no room for, nothing is typed. */
export function baseDigit(m: Hp42s, digit: string): void {
  if (m.prgm || !(Number.parseInt(digit, 16) < m.base)) return;
  if (m.baseEntry === null) openEntry(m);
  const typed = m.baseEntry ?? "";
  if (typed.length < baseDigits[m.base]) followDigits(m, typed === "0" ? digit : typed + digit);
}

export function changeSign(m: Hp42s): void {
  if (m.prgm && m.progEntry) {
    m.progEntry.chs();
  } else if (m.entry && !m.prgm) {
    m.entry.chs();
    follow(m, m.entry);
  } else {
    m.command({ op: "+/-" });
  }
}

/** Takes back what was typed last; without a number being typed it clears X, or deletes a program line. */
export function backKey(m: Hp42s): void {
  if (m.prgm) {
    if (!m.progEntry) deleteLine(m);
    else if (!m.progEntry.back()) m.progEntry = null;
  } else if (m.baseEntry !== null) {
    const rest = m.baseEntry.slice(0, -1);
    if (rest === "") clearEntry(m);
    else followDigits(m, rest);
  } else if (m.entry) {
    if (m.entry.back()) follow(m, m.entry);
    else clearEntry(m);
  } else if (!m.inputPrompt) {
    m.command({ op: "CLX" });
  }
}

function clearEntry(m: Hp42s): void {
  m.entry = null;
  m.baseEntry = null;
  m.hasNewNumber = false;
  m.st.clx();
}

/** X already holds the number. `keep` writes it down for the history. */
export function finishEntry(m: Hp42s, keep: boolean): void {
  const typed = m.entry?.token() ?? m.baseEntry;
  if (keep && typed !== null) addToTape(m, typed);
  m.entry = null;
  m.baseEntry = null;
}

/** Ends whatever number is being typed, for X or for a program. */
export function finishTyping(m: Hp42s): void {
  finishEntry(m, true);
  commitProgEntry(m);
}
