import { typesLetter } from "../typedLetter.ts";
import type { Token } from "./tokens.ts";

/** What a key press asks for: typing a token, or a command that the screen or the machine carries out. */
export type KeyAction = TokenAction | CommandAction;

export interface TokenAction {
  readonly t: "tok";
  readonly v: Token;
  /** Present on tokens of the alpha layer; true for A to Z and θ. */
  readonly letter?: boolean;
  /** Typed on a computer's keyboard, where the calculator has no key or another one. */
  readonly named?: true;
}

export interface CommandAction {
  readonly t: "cmd";
  readonly v: string;
}

interface KeyLayers {
  readonly primary: string;
  readonly second?: string;
  readonly alpha?: Token;
}

/** Each layer's entry: a command name behind "!", or else the token that the key types. */
const layers: Readonly<Record<string, KeyLayers>> = {
  yeq: { primary: "!yeq", second: "!statplot" },
  window: { primary: "!window", second: "!tblset" },
  zoom: { primary: "!zoom", second: "!format" },
  trace: { primary: "!trace", second: "!calc" },
  graph: { primary: "!graph", second: "!table" },
  mode: { primary: "!mode", second: "!quit" },
  del: { primary: "!del", second: "!ins" },
  left: { primary: "!left", second: "!home" },
  up: { primary: "!up" },
  xt: { primary: "!xt", second: "!link" },
  stat: { primary: "!stat", second: "!list" },
  down: { primary: "!down" },
  right: { primary: "!right", second: "!end" },
  math: { primary: "!math", second: "!test", alpha: "A" },
  apps: { primary: "!apps", second: "!angle", alpha: "B" },
  prgm: { primary: "!prgm", second: "!draw", alpha: "C" },
  vars: { primary: "!vars", second: "!distr" },
  clear: { primary: "!clear" },
  inv: { primary: "⁻¹", second: "!matrix", alpha: "D" },
  sin: { primary: "sin(", second: "sin⁻¹(", alpha: "E" },
  cos: { primary: "cos(", second: "cos⁻¹(", alpha: "F" },
  tan: { primary: "tan(", second: "tan⁻¹(", alpha: "G" },
  pow: { primary: "^", second: "π", alpha: "H" },
  sq: { primary: "²", second: "√(", alpha: "I" },
  comma: { primary: ",", second: "ᴇ", alpha: "J" },
  lparen: { primary: "(", second: "{", alpha: "K" },
  rparen: { primary: ")", second: "}", alpha: "L" },
  div: { primary: "/", second: "e", alpha: "M" },
  log: { primary: "log(", second: "10^(", alpha: "N" },
  "7": { primary: "7", second: "u", alpha: "O" },
  "8": { primary: "8", second: "v", alpha: "P" },
  "9": { primary: "9", second: "w", alpha: "Q" },
  mul: { primary: "*", second: "[", alpha: "R" },
  ln: { primary: "ln(", second: "e^(", alpha: "S" },
  "4": { primary: "4", second: "L4", alpha: "T" },
  "5": { primary: "5", second: "L5", alpha: "U" },
  "6": { primary: "6", second: "L6", alpha: "V" },
  sub: { primary: "−", second: "]", alpha: "W" },
  sto: { primary: "→", second: "!rcl", alpha: "X" },
  "1": { primary: "1", second: "L1", alpha: "Y" },
  "2": { primary: "2", second: "L2", alpha: "Z" },
  "3": { primary: "3", second: "L3", alpha: "θ" },
  add: { primary: "+", second: "!mem", alpha: '"' },
  on: { primary: "!on", second: "!off" },
  "0": { primary: "0", second: "!catalog", alpha: " " },
  dot: { primary: ".", second: "i", alpha: ":" },
  neg: { primary: "⁻", second: "Ans", alpha: "?" },
  enter: { primary: "!enter", second: "!entry" },
};

/** The names that keys type, such as sin( and L1. */
export const keyTokens: readonly Token[] = Object.values(layers)
  .flatMap(({ primary, second = "" }) => [primary, second])
  .filter((entry) => entry.length > 1 && !entry.startsWith("!"));

const toAction = (entry: string): KeyAction =>
  entry.startsWith("!") ? { t: "cmd", v: entry.slice(1) } : { t: "tok", v: entry };

/** The action of a key in the chosen layers. 2nd wins over alpha; a layer without an entry falls back. */
export function keyAction(
  keyId: string,
  second: boolean,
  alpha: boolean,
  typed?: string,
): KeyAction | undefined {
  const key = Object.hasOwn(layers, keyId) ? layers[keyId] : undefined;
  if (!key) return undefined;
  if (alpha && !second) {
    if (keyId === "enter") return { t: "cmd", v: "solve" };
    if (key.alpha && typesLetter(key.alpha, typed))
      return { t: "tok", v: key.alpha, letter: /^[A-Zθ]$/.test(key.alpha) };
  }
  return toAction((second && key.second) || key.primary);
}
