/*
 * Builds the calculator and passes on its key pack and saved form.
 */
import type { Machine } from "../contract.ts";
import { Hp12c } from "./machine.ts";

export { default as pack } from "../../packs/hp12c.ts";
export { savedForm } from "./savedState.ts";

export function create(): Machine {
  return new Hp12c();
}
