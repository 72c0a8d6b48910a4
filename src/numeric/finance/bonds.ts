import {
  compareFinDates,
  type DateInput,
  days360,
  daysBetween,
  monthsFrom,
  readFinDate,
} from "./calendar.ts";
import { fail } from "./failure.ts";
import { annuityFactor, discountFactor } from "./interest.ts";
import { gridRoot } from "./rootSearch.ts";

export interface BondSpec {
  readonly settlement: DateInput;
  readonly maturity: DateInput;
  /** Annual coupon in percent of par. */
  readonly coupon: number;
  /** Coupons a year: 2 when absent. */
  readonly frequency?: number;
  /** Redemption value per 100 of par: 100 when absent. */
  readonly redemption?: number;
  /** ACT (the default) counts real days, 360 months of 30 days. */
  readonly dayCount?: "ACT" | "360";
}

export interface BondPrice {
  /** The clean price per 100 of par. */
  readonly price: number;
  readonly accrued: number;
  /** Price and accrued interest together: what the buyer pays. */
  readonly dirty: number;
}

export interface CouponSchedule {
  /** Coupons still to be paid, the one at maturity included. */
  readonly N: number;
  /** Days from the previous coupon date to settlement. */
  readonly A: number;
  /** Days from settlement to the next coupon date. */
  readonly DSC: number;
  /** Days in the coupon period. */
  readonly E: number;
}

const YIELD_STEPS = 400;
const HIGHEST_YIELD = 1000;
const USUAL_YIELD = 5;

export function couponSchedule(bond: BondSpec): CouponSchedule {
  const { frequency = 2, dayCount = "ACT" } = bond;
  const settlement = readFinDate(bond.settlement);
  const maturity = readFinDate(bond.maturity);
  const step = 12 / frequency;
  if (!Number.isInteger(step) || compareFinDates(settlement, maturity) >= 0) fail("DOMAIN");

  // Each coupon date is counted from maturity: from coupon to coupon, a 31st would shrink to a 30th for good.
  const couponDate = (stepsBack: number) => monthsFrom(maturity, -step * stepsBack);
  const monthsLeft = 12 * (maturity.y - settlement.y) + maturity.m - settlement.m;
  let N = Math.max(1, Math.floor(monthsLeft / step));
  while (compareFinDates(couponDate(N), settlement) > 0) N++;
  const previous = couponDate(N);
  const next = couponDate(N - 1);

  if (dayCount === "ACT") {
    return {
      N,
      A: daysBetween(previous, settlement),
      DSC: daysBetween(settlement, next),
      E: daysBetween(previous, next),
    };
  }
  const E = 360 / frequency;
  // From 28 February to 30 August this basis counts 182 days: more than the whole period.
  const A = Math.min(days360(previous, settlement), E);
  return { N, A, DSC: E - A, E };
}

function priceAt(bond: BondSpec, { N, A, DSC, E }: CouponSchedule, yieldPercent: number): BondPrice {
  const { frequency = 2, redemption = 100 } = bond;
  const coupon = bond.coupon / frequency;
  const accrued = (A / E) * coupon;
  const rate = yieldPercent / 100 / frequency;
  const toNext = DSC / E;
  const dirty =
    N === 1
      ? (redemption + coupon) / (1 + toNext * rate)
      : redemption * discountFactor(rate, N - 1 + toNext) +
        coupon * annuityFactor(rate, N) * discountFactor(rate, toNext - 1);
  return { price: dirty - accrued, accrued, dirty };
}

export function bondPrice(bond: BondSpec, yieldPercent: number): BondPrice {
  return priceAt(bond, couponSchedule(bond), yieldPercent);
}

/** The yield in percent at which the bond has the given clean price. */
export function bondYield(bond: BondSpec, cleanPrice: number): number {
  const schedule = couponSchedule(bond);
  // Just above the yield at which a coupon period loses everything.
  const lowest = -99 * (bond.frequency ?? 2);
  const grid = Array.from(
    { length: YIELD_STEPS + 1 },
    (_, k) => lowest + ((HIGHEST_YIELD - lowest) * k) / YIELD_STEPS,
  );
  const found = gridRoot((percent) => priceAt(bond, schedule, percent).price - cleanPrice, grid, USUAL_YIELD);
  return Math.abs(found) < 1e-9 ? 0 : found;
}
