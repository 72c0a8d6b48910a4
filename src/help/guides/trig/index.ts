/*
 * Joins the four lists of trigonometry guides into one default export, angles first and toolkit
 * last.
 */
import type { Guide } from "../../records.ts";
import { angles } from "./angles.ts";
import { functions } from "./functions.ts";
import { toolkit } from "./toolkit.ts";
import { triangles } from "./triangles.ts";

const guides: readonly Guide[] = [...angles, ...triangles, ...functions, ...toolkit];

export default guides;
