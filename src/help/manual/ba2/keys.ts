import { openers } from "../../writing/openers.ts";

/*
 * Keys that several examples press. An example is also played on the reader's own calculator, after other examples,
 * so these keys clear a worksheet before they fill it, and a switch starts from its first setting. Where it fits, the
 * last example of a section brings back the settings that one before it has changed. Where the keys go on outside of a
 * worksheet, they leave it with QUIT.
 */

export const {
  twoDecimals: TWO_DECIMALS_KEYS,
  firstFormats: FIRST_FORMATS_KEYS,
  monthlyPeriods: MONTHLY_PY_KEYS,
} = openers.ba2;

/** Payments at the start of a period. */
export const BGN_KEYS = "2nd pmt 2nd clr 2nd enter 2nd cpt";

/** A loan of 200,000 at 6 % in 360 monthly payments; the payment isn't computed yet. */
export const MORTGAGE_SETUP_KEYS = `${MONTHLY_PY_KEYS} 3 6 0 n 6 iy 2 0 0 0 0 0 pv 0 fv`;

/** As many decimals as the display can show. */
export const NINE_DECIMALS_KEYS = "2nd dot 9 enter 2nd cpt";

/** 100 paid, then 60 received twice. */
export const SHORT_CASH_FLOWS_KEYS = `${openers.ba2.cashFlows} 1 0 0 neg enter down 6 0 enter down down 6 0 enter`;

/** 7,000 paid, then 3,000 received once and 5,000 four times. */
export const REPEATED_CASH_FLOWS_KEYS = `${openers.ba2.cashFlows} 7 0 0 0 neg enter down 3 0 0 0 enter down down 5 0 0 0 enter down 4 enter`;

/** The points (1, 2), (2, 4), (3, 5), (4, 4) and (5, 5). */
export const FIVE_POINTS_KEYS =
  "2nd 7 2nd clr 1 enter down 2 enter down 2 enter down 4 enter down 3 enter down 5 enter down 4 enter down 4 enter down 5 enter down 5 enter down";

/** A machine bought for 10,000 and sold for 1,000 after 5 years, up to the line of the year. */
export const SL_ASSET_KEYS = `${openers.ba2.depreciation} down 5 enter down down 1 0 0 0 0 enter down 1 0 0 0 enter down`;
