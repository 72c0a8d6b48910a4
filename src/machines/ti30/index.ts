/*
 * Offers the pack, the saved form and a maker of new machines.
 */
import type { Machine } from "../contract.ts";
import { Ti30Machine } from "./machine.ts";

export { default as pack } from "../../packs/ti30.ts";
export { savedForm } from "./savedState.ts";

export const create = (): Machine => new Ti30Machine();
