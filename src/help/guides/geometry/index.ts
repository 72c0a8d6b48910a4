/*
 * Joins the four geometry arrays into one default export, points and lines first, angles last.
 */
import type { Guide } from "../../records.ts";
import { angles } from "./angles.ts";
import { areas } from "./areas.ts";
import { pointsAndLines } from "./pointsAndLines.ts";
import { solids } from "./solids.ts";

const guides: readonly Guide[] = [...pointsAndLines, ...areas, ...solids, ...angles];

export default guides;
