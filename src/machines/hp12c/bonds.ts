import { type BondSpec, bondPrice, bondYield } from "../../numeric/index.ts";
import { hpFromNumber } from "../rpn/arithmetic.ts";
import { readDate } from "./dates.ts";
import { errorCodes, failingAs } from "./errors.ts";
import type { Hp12c } from "./machine.ts";

/** Two coupons a year and 100 back at maturity. The settlement date stands in Y, the maturity in X. */
function typedBond({ st, fin, dmy }: Hp12c): BondSpec {
  st.lastX = st.x;
  return { settlement: readDate(st.y, dmy), maturity: readDate(st.x, dmy), coupon: fin.pmt.toNumber() };
}

/** The clean price in X and the accrued interest in Y. */
export function priceBond(calculator: Hp12c): void {
  const { st, fin } = calculator;
  const bond = typedBond(calculator);
  const { price, accrued } = failingAs(errorCodes.date, () => bondPrice(bond, fin.i.toNumber()));
  [st.x, st.y] = [hpFromNumber(price), hpFromNumber(accrued)];
  st.lift = true;
}

export function yieldToMaturity(calculator: Hp12c): void {
  const { st, fin } = calculator;
  const bond = typedBond(calculator);
  st.x = hpFromNumber(failingAs(errorCodes.finance, () => bondYield(bond, fin.pv.toNumber())));
  st.drop();
  st.lift = true;
}
