/*
 * Edits the number being typed on a calculator with a stack. entry is the typed text, or null
 * while no number is open. The first key opens one through startEntry, and later keys go through
 * withEntry, which sets the text and X together so that they agree. A key that does not fit gives
 * back the same state.
 */
import { hasRoomForExponent } from "./numberText.ts";
import { type RpnState, withNumber } from "./state.ts";

const MOST_DIGITS = 10;

function numberOf(entry: string): number {
  // An unfinished exponent does not count yet: "12e" and "12e-" are both 12.
  return Number(entry.replace(/e-?$/, ""));
}

/** X follows what is typed. */
function withEntry(state: RpnState, entry: string): RpnState {
  const [, y, z, t] = state.stack;
  return { ...state, entry, lift: true, stack: [numberOf(entry), y, z, t] };
}

function startEntry(state: RpnState, entry: string): RpnState {
  return { ...withNumber(state, numberOf(entry)), entry };
}

export function typeDigit(state: RpnState, digit: string): RpnState {
  const { entry } = state;
  if (entry === null) return startEntry(state, digit);
  const [number = "", exponent] = entry.split("e");
  // Signs and the point take no room in either limit.
  const isFull =
    exponent === undefined
      ? number.replace(/\D/g, "").length >= MOST_DIGITS
      : exponent.replace("-", "").length >= 2;
  return isFull ? state : withEntry(state, entry + digit);
}

export function typePoint(state: RpnState): RpnState {
  const { entry } = state;
  if (entry === null) return startEntry(state, "0.");
  const isFull = entry.replace(/\D/g, "").length >= MOST_DIGITS;
  return /[.e]/.test(entry) || isFull ? state : withEntry(state, `${entry}.`);
}

export function typeExponent(state: RpnState): RpnState {
  const { entry } = state;
  if (entry === null) return startEntry(state, "1e");
  return entry.includes("e") || !hasRoomForExponent(entry) ? state : withEntry(state, `${entry}e`);
}

export function changeSign(state: RpnState): RpnState {
  const { entry } = state;
  if (entry === null) {
    const [x, y, z, t] = state.stack;
    return { ...state, lift: true, stack: [-x, y, z, t] };
  }
  if (entry.includes("e")) {
    // Once there is an exponent the key turns its sign: 1e5 becomes 1e-5 and back.
    return withEntry(state, entry.includes("e-") ? entry.replace("e-", "e") : entry.replace("e", "e-"));
  }
  return withEntry(state, entry.startsWith("-") ? entry.slice(1) : `-${entry}`);
}

export function clearX(state: RpnState): RpnState {
  const [, y, z, t] = state.stack;
  return { ...state, entry: null, lift: false, stack: [0, y, z, t] };
}

export function deleteDigit(state: RpnState): RpnState {
  const left = state.entry?.slice(0, -1) ?? "";
  // A lone "-" is no number, so deleting the 5 of "-5" clears X, as does deleting with no entry
  // open.
  return left === "" || left === "-" ? clearX(state) : withEntry(state, left);
}
