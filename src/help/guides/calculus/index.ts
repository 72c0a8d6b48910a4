/*
 * Joins the calculus lists into one default export; the order of the spreads is the order of the
 * guides.
 */
import type { Guide } from "../../records.ts";
import { equationsAndSums } from "./equationsAndSums.ts";
import { exactCalculus } from "./exactCalculus.ts";
import { slopesAndAreas } from "./slopesAndAreas.ts";

const guides: readonly Guide[] = [...slopesAndAreas, ...exactCalculus, ...equationsAndSums];

export default guides;
