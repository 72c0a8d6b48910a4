/*
 * Gives each caller of create a new machine with its own state.
 */
import type { Machine } from "../contract.ts";
import { Ba2Machine } from "./machine.ts";

export { default as pack } from "../../packs/ba2.ts";
export { savedForm } from "./savedState.ts";

export function create(): Machine {
  return new Ba2Machine();
}
