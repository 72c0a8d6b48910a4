/*
 * Joins the guide lists of the precalc course into one list and exports it as the default.
 */
import type { Guide } from "../../records.ts";
import { curves } from "./curves.ts";
import { graphs } from "./graphs.ts";
import { logarithms } from "./logarithms.ts";
import { numbers } from "./numbers.ts";

/**
 * The spread keeps the order within each list and puts the graph guides first. Nothing here looks
 * for an id that occurs twice, so a new guide needs an id that none of the four lists has.
 */
const guides: readonly Guide[] = [...graphs, ...logarithms, ...numbers, ...curves];

export default guides;
