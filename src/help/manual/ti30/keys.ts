import { openers } from "../../writing/openers.ts";

/*
 * Settings that several examples choose in MODE. Each starts at the left end of its row, so that it also works on a
 * calculator where the row stands elsewhere, as after the example before.
 */

export const RAD_MODE_KEYS = openers.ti30.radians;
export const GRAD_MODE_KEYS = "mode right right enter clear";
/** From radians back to degrees, with the last answer still on show. */
export const DEG_AGAIN_KEYS = "mode left enter clear";
export const SCI_MODE_KEYS = "mode down left left right enter clear";
export const ENG_MODE_KEYS = "mode down right right enter clear";
/** NORM as well: an answer in ENG would keep its power of ten. */
export const FIX2_MODE_KEYS = "mode down left left enter down left left left right right right enter clear";
export const REAL_MODE_KEYS = "mode down down down left left enter clear";
export const RECT_COMPLEX_MODE_KEYS = "mode down down down left left right enter clear";
export const POLAR_COMPLEX_MODE_KEYS = "mode down down down right right enter clear";
/** FLOAT, from at most two decimals, and CLASSIC. */
export const CLASSIC_MODE_KEYS = "mode down down left left left enter down down left enter clear";
export const MATHPRINT_MODE_KEYS = "mode down down down down right enter clear";

/** The data editor with empty lists: values from an earlier example would count as well. */
export const NEW_DATA_KEYS = "data data 4";

/** The setup of the table with an empty function: clear alone would close it where there is none. */
export const NEW_TABLE_KEYS = "table 0 clear";
