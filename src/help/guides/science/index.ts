/*
 * Puts the guides about numbers before those about formulas.
 */
import type { Guide } from "../../records.ts";
import { formulas } from "./formulas.ts";
import { numbers } from "./numbers.ts";

const guides: readonly Guide[] = [...numbers, ...formulas];

export default guides;
