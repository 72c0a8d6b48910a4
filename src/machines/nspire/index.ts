/*
 * Builds the model behind the shared Machine contract and re-exports its pack and savedForm.
 */
import type { Machine } from "../contract.ts";
import { NspireMachine } from "./machine.ts";

export { default as pack } from "../../packs/nspire.ts";
export { savedForm } from "./savedState.ts";

export const create = (): Machine => new NspireMachine();
