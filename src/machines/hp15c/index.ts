/*
 * Creates a new machine for each call and passes on `pack` and `savedForm`.
 */
import type { Machine } from "../contract.ts";
import { Hp15c } from "./machine.ts";

export { default as pack } from "../../packs/hp15c.ts";
export { savedForm } from "./savedState.ts";

export function create(): Machine {
  return new Hp15c();
}
