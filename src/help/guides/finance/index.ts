/*
 * Joins the finance lists into one default export, with the money key guides first and business
 * last.
 */
import type { Guide } from "../../records.ts";
import { business } from "./business.ts";
import { cashFlows } from "./cashFlows.ts";
import { interest } from "./interest.ts";
import { moneyKeys } from "./moneyKeys.ts";

const guides: readonly Guide[] = [...moneyKeys, ...cashFlows, ...interest, ...business];

export default guides;
