/*
 * Checks each write-off method in two ways: as a schedule that carries the book value from year to
 * year, and as single years computed directly. Both must agree. Further cases cover years past the
 * end, enormous lives and refused input.
 */
import { expect, test } from "vitest";
import { type DepreciationSpec, depreciationSchedule, depreciationYear } from "./depreciation.ts";

const asset: DepreciationSpec = { method: "SL", cost: 10000, salvage: 1000, life: 5 };

/**
 * Each row gives the changes to the base asset and the yearly amounts expected. A start in month 7
 * uses half of the first year and so adds a sixth row. Plain declining balance would take 518.4 in
 * year five, but only 296 is left above salvage.
 */
const plans: readonly [Partial<DepreciationSpec>, number[]][] = [
  [{}, [1800, 1800, 1800, 1800, 1800]],
  [{ startMonth: 7 }, [900, 1800, 1800, 1800, 1800, 900]],
  [{ method: "SYD" }, [3000, 2400, 1800, 1200, 600]],
  [{ method: "SYD", startMonth: 7 }, [1500, 2700, 2100, 1500, 900, 300]],
  [{ method: "SYD", life: 4.5 }, [3240, 2520, 1800, 1080, 360]],
  [{ method: "DB" }, [4000, 2400, 1440, 864, 296]],
  [{ method: "DB", startMonth: 7, dbRate: 150 }, [1500, 2550, 1785, 1249.5, 874.65, 306.1275]],
  [{ method: "DB", life: 0.5 }, [9000]],
];

test.each(plans)("%o is written off year by year", (changes, amounts) => {
  const spec = { ...asset, ...changes };
  const rows = depreciationSchedule(spec);
  expect(rows.map((row) => row.dep)).toEqual(amounts.map((amount) => expect.closeTo(amount, 8)));
  for (const row of rows) {
    // This path reaches the year through the closed form for earlier years, not by walking the
    // rows, so it checks one against the other.
    const alone = depreciationYear(spec, row.year);
    expect(alone.dep).toBeCloseTo(row.dep, 8);
    expect(alone.rbv).toBeCloseTo(row.rbv, 8);
  }
});

test("after its life an asset keeps its last book value", () => {
  // Sevenths do not add up exactly; the last book value must still be exactly the salvage value.
  expect(depreciationYear({ ...asset, life: 7 }, 7)).toMatchObject({ rbv: 1000, rdv: 0 });
  expect(depreciationYear(asset, 9)).toEqual({ year: 9, dep: 0, rbv: 1000, rdv: 0 });
});

test("a year of any life is answered at once", () => {
  expect(depreciationYear({ ...asset, life: 9e15 }, 4.5e15).rbv).toBeCloseTo(5500, 6);
  // Half of a life at double rate leaves 1/e.
  expect(depreciationYear({ ...asset, method: "DB", life: 2e9 }, 1e9).rbv).toBeCloseTo(10000 / Math.E, 4);
  // At this size adding one to the life changes nothing, so the last year's digit comes out as 0.
  expect(depreciationYear({ ...asset, method: "SYD", life: 1e99 }, 1e99).dep).toBe(0);
  expect(depreciationYear({ ...asset, method: "DB", life: 1e16 }, 1e16).rbv).toBeCloseTo(
    10000 / Math.E ** 2,
    4,
  );
});

// The base salvage is 1000, so a cost of 999 lies below it; start months must be at least 1 and
// below 13.
test.each([{ life: 0 }, { cost: 999 }, { startMonth: 13 }, { startMonth: 0.5 }])(
  "%o is refused",
  (changes) => {
    expect(() => depreciationSchedule({ ...asset, ...changes })).toThrow("DOMAIN");
  },
);
