/*
 * Checks the coupon calendar first, then the prices and yields built on it. One base bond is
 * varied by spreading changed fields over it, and yields are tested by feeding computed prices
 * back in.
 */
import { expect, test } from "vitest";
import { type BondSpec, bondPrice, bondYield, couponSchedule } from "./bonds.ts";

const bond: BondSpec = { settlement: "2024-01-15", maturity: "2030-06-30", coupon: 5 };

test("coupon dates are counted back from maturity and keep to month ends", () => {
  // Twelve half-years back from maturity is 2024-06-30, still after settlement, so N moves on to
  // 13 and the period starts on 2023-12-31.
  expect(couponSchedule(bond)).toEqual({ N: 13, A: 15, DSC: 167, E: 182 });
  expect(couponSchedule({ ...bond, dayCount: "360" })).toEqual({ N: 13, A: 15, DSC: 165, E: 180 });
  // 31 August, 28 February, 31 August: not 28 August.
  const august = { ...bond, settlement: "2022-08-30", maturity: "2023-08-31" };
  expect(couponSchedule(august)).toEqual({ N: 3, A: 183, DSC: 1, E: 184 });
  // Settling on a coupon date opens a new period: that day's coupon is no longer counted.
  expect(couponSchedule({ ...august, settlement: "2022-08-31" })).toMatchObject({ N: 2, A: 0 });
});

test("accrued interest never exceeds the coupon", () => {
  const august: BondSpec = { ...bond, settlement: "2022-08-30", maturity: "2023-08-31", dayCount: "360" };
  // The 182 days counted are capped at 180, which leaves one whole half-yearly coupon, 5 / 2.
  expect(bondPrice(august, 5).accrued).toBe(2.5);
});

test("prices between coupon dates", () => {
  const { price, accrued, dirty } = bondPrice(bond, 6);
  expect(price).toBeCloseTo(94.7074218200302, 11);
  expect(accrued).toBeCloseTo(0.206043956043956, 13);
  expect(dirty).toBe(price + accrued);
  expect(bondPrice({ ...bond, dayCount: "360" }, 6).price).toBeCloseTo(94.7077016426822, 11);
  // With one coupon left the price takes the simple-interest branch.
  expect(bondPrice({ ...bond, maturity: "2024-06-30" }, 6).price).toBeCloseTo(99.5479798929481, 11);
});

test("the yield gives the price back", () => {
  for (const percent of [6, 0, -3, 45]) {
    expect(bondYield(bond, bondPrice(bond, percent).price)).toBeCloseTo(percent, 9);
  }
  expect(() => bondYield(bond, -5)).toThrow("NO SIGN CHNG");
  expect(() => bondPrice({ ...bond, settlement: "2030-06-30" }, 6)).toThrow("DOMAIN");
});
