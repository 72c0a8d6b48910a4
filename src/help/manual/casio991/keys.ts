import { openers } from "../../writing/openers.ts";

/*
 * Data that several examples enter. Each example plays on a new calculator, so it brings all that it needs. The
 * openers empty what could be left over from another example on a calculator in use.
 */

export const { emptyStatistics, emptyTable, radians } = openers.casio991;

/** MatA with the rows 1, 2 and 3, 4. */
export const MATRIX_A_KEYS = "menu 4 optn 1 1 2 2 1 eq 2 eq 3 eq 4 eq";
/** After MatA: MatB with the rows 5, 6 and 7, 8. */
export const MATRIX_B_KEYS = "optn 1 2 2 2 5 eq 6 eq 7 eq 8 eq";

/** VctA = (3, 4). */
export const PLANE_VECTOR_KEYS = "menu 5 optn 1 1 1 3 eq 4 eq";
/** VctA = (1, 2, 3) and VctB = (4, 5, 6). */
export const SPACE_VECTORS_KEYS = "menu 5 optn 1 1 2 1 eq 2 eq 3 eq optn 1 2 2 4 eq 5 eq 6 eq";

/** Eight values with the mean 5 and the deviation 2. */
export const EIGHT_VALUES_KEYS = `${emptyStatistics} 2 eq 4 eq 4 eq 4 eq 5 eq 5 eq 7 eq 9 eq`;
/** The points (1, 3), (2, 5) and (3, 7), which lie on y = 1 + 2x. */
export const LINE_POINTS_KEYS = "menu 6 2 optn 4 1 eq 2 eq 3 eq right 3 eq 5 eq 7 eq";
