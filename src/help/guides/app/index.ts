/*
 * Joins seven topic arrays into one list of app guides and hands it out as the default export.
 */
import type { Guide } from "../../records.ts";
import { access } from "./access.ts";
import { calculators } from "./calculators.ts";
import { classroom } from "./classroom.ts";
import { graphCanvas } from "./graphCanvas.ts";
import { library } from "./library.ts";
import { notebook } from "./notebook.ts";
import { results } from "./results.ts";

/**
 * Spread order decides guide order: results come first and graphCanvas last. The guide objects
 * themselves are shared with the topic arrays, not copied.
 */
const guides: readonly Guide[] = [
  ...results,
  ...notebook,
  ...library,
  ...calculators,
  ...classroom,
  ...access,
  ...graphCanvas,
];

export default guides;
