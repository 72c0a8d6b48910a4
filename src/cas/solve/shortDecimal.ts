import { snapDecimal } from "../../numeric/analysis/index.ts";

/** The shortest decimal that a double found by a search stands for, however small it is: 0.30000000000000004 is 0.3. */
export const shortDecimal = (v: number): number => snapDecimal(v, 1e-12 * Math.abs(v));
