/*
 * Joins the RPN, function and classic program guides, in that order, into the course's single
 * list.
 */
import type { Guide } from "../../records.ts";
import { classicPrograms } from "./classicPrograms.ts";
import { functions } from "./functions.ts";
import { rpn } from "./rpn.ts";

const guides: readonly Guide[] = [...rpn, ...functions, ...classicPrograms];

export default guides;
