/*
 * Builds a new Casio991Machine on each create call and re-exports its pack and savedForm.
 */
import type { Machine } from "../contract.ts";
import { Casio991Machine } from "./machine.ts";

export { default as pack } from "../../packs/casio991.ts";
export { savedForm } from "./savedState.ts";

export const create = (): Machine => new Casio991Machine();
