/*
 * Makes fresh machines for callers that know only the shared contract.
 */
import type { Machine } from "../contract.ts";
import { Hp42s } from "./machine.ts";

export { default as pack } from "../../packs/hp42s.ts";
export { savedForm } from "./savedState.ts";

export function create(): Machine {
  return new Hp42s();
}
