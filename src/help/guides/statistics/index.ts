/*
 * Joins the guide lists of the statistics course into one array, summaries first, and hands it out
 * as the default export.
 */
import type { Guide } from "../../records.ts";
import { averages } from "./averages.ts";
import { chance } from "./chance.ts";
import { distributions } from "./distributions.ts";
import { fits } from "./fits.ts";
import { lists } from "./lists.ts";
import { summaries } from "./summaries.ts";

const guides: readonly Guide[] = [...summaries, ...fits, ...averages, ...distributions, ...chance, ...lists];

export default guides;
