/*
 * Joins the five topic lists into one flat list for the default export; spreading keeps the order
 * inside each list.
 */
import type { Guide } from "../../records.ts";
import { arithmetic } from "./arithmetic.ts";
import { equations } from "./equations.ts";
import { numbers } from "./numbers.ts";
import { powersAndPercentages } from "./powersAndPercentages.ts";
import { variables } from "./variables.ts";

const guides: readonly Guide[] = [
  ...arithmetic,
  ...powersAndPercentages,
  ...variables,
  ...equations,
  ...numbers,
];

export default guides;
