import { isFunctionSlot, isParametricSlot } from "../graph/slots.ts";
import { windowVariables } from "../graph/window.ts";
import type { Token } from "../tokens.ts";

const isSetting = (name: Token): boolean =>
  isFunctionSlot(name) ||
  isParametricSlot(name) ||
  name === "TblStart" ||
  name === "ΔTbl" ||
  Object.hasOwn(windowVariables, name);

/** A store that the machine carries out itself, as 5→Xmin. */
export const storesSetting = (tokens: readonly Token[]): boolean =>
  tokens.at(-2) === "→" && isSetting(tokens.at(-1) ?? "");
