/*
 * Passes on what callers need of this model, and makes a fresh machine on each call of create.
 */
import type { Machine } from "../contract.ts";
import { Hp48 } from "./machine.ts";

export { default as pack } from "../../packs/hp48.ts";
export { autoClose, lineContext } from "./commandLine.ts";
export { ALPHA_KEYS } from "./keys.ts";
export { menuRow } from "./menus.ts";
export { savedForm } from "./savedState.ts";

export function create(): Machine {
  return new Hp48();
}
