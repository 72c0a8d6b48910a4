/*
 * Gives callers a factory for fresh machines, beside the model's pack and saved form.
 */
import type { Machine } from "../contract.ts";
import { CasioCgMachine } from "./machine.ts";

export { default as pack } from "../../packs/casiocg.ts";
export { savedForm } from "./savedState.ts";

export const create = (): Machine => new CasioCgMachine();
