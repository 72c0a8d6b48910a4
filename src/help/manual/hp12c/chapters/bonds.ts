/*
 * Builds the chapter on bond prices, accrued interest and yields. The examples fill the same
 * places before they calculate: the coupon in PMT, then the yield in i to find a price or the
 * price in PV to find a yield. The two dates go on the stack, the day of purchase first, so that
 * it ends in Y with the maturity in X. PRICE then leaves the price in X and the accrued interest
 * in Y, which is why a single + gives the whole sum to pay.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * A yield below the coupon lifts the price over 100 (4 % gives 108.18), and one above it pushes
 * the price under 100 (6 % gives 92.56). On 15 June a coupon has just been paid, so no interest
 * has accrued. By 15 September 92 of the 183 days up to the December coupon have passed, and 2.5 ·
 * 92 / 183 = 1.26 is due; 108.00 + 1.26 = 109.26. The dates rely on the month coming first, which
 * "g 5" sets in the first example. The swapped dates put the maturity before the purchase and so
 * show the error.
 */
export const bonds: ManualChapter = {
  id: "bonds",
  title: "Bonds",
  summary: "The price of a bond, its accrued interest and its yield.",
  sections: [
    {
      id: "bond-setup",
      title: "Where the values go",
      blocks: [
        {
          p: "A bond pays interest, the coupon, twice a year and gives 100 back at the end. All values are for 100 of the bond.",
        },
        table(
          ["Value", "Where it goes"],
          [
            ["Coupon, in percent a year", "{{pmt}}"],
            ["Yield, in percent a year, to find the price", "{{i}}"],
            ["Price, to find the yield", "{{pv}}"],
            ["The day you buy (settlement)", "Y: type it first and press {{enter}}"],
            ["The day you get the 100 back (maturity)", "X: type it second"],
          ],
        ),
        {
          p: "A date is typed as one number: 6.152026 is 15 June 2026. If the display shows D.MY, press {{g 5}} first.",
        },
      ],
    },
    {
      id: "bond-price",
      title: "The price of a bond",
      blocks: [
        {
          p: "{{f yx}} shows the price. Y holds the accrued interest, which you pay to the seller as well.",
        },
        {
          math: String.raw`\text{you pay}=\text{price}+\text{accrued interest}`,
        },
        rpnManualExample(
          "A 5 % bond over 10 years, at a yield of 4 %",
          [
            [
              "Put the month first with g M.DY. Store 5 in PMT and 4 in i. Type 6.152026, ENTER and 6.152036, then press f PRICE.",
              "g 5 5 pmt 4 i 6.152026 enter 6.152036 f yx",
            ],
          ],
          ["108.18"],
        ),
        rpnManualExample(
          "The same bond at a yield of 6 %",
          [
            [
              "Store 5 in PMT and 6 in i. Type 6.152026, ENTER and 6.152036, then press f PRICE.",
              "5 pmt 6 i 6.152026 enter 6.152036 f yx",
            ],
          ],
          ["92.56"],
        ),
        rpnManualExample(
          "Bought three months later: price and accrued interest",
          [
            [
              "Store 5 in PMT and 4 in i. Type 9.152026, ENTER and 6.152036, then press f PRICE.",
              "5 pmt 4 i 9.152026 enter 6.152036 f yx",
            ],
          ],
          ["108.00", "1.26"],
        ),
        rpnManualExample(
          "What you pay in all",
          [
            [
              "Store 5 in PMT and 4 in i. Type 9.152026, ENTER and 6.152036, press f PRICE, then +.",
              "5 pmt 4 i 9.152026 enter 6.152036 f yx add",
            ],
          ],
          ["109.26"],
        ),
      ],
    },
    {
      id: "bond-yield",
      title: "The yield of a bond",
      blocks: [
        { p: "{{f inv}} tells what a bond earns a year when you keep it to the end." },
        rpnManualExample(
          "A 5 % bond bought for 95",
          [
            [
              "Store 5 in PMT and 95 in PV. Type 6.152026, ENTER and 6.152036, then press f YTM.",
              "5 pmt 95 pv 6.152026 enter 6.152036 f inv",
            ],
          ],
          ["5.66"],
        ),
      ],
    },
    {
      id: "bond-errors",
      title: "Dates in the wrong order",
      blocks: [
        { p: "You must buy a bond before it ends. Otherwise you see Error 8." },
        rpnManualExample(
          "The two dates swapped",
          [
            [
              "Store 5 in PMT and 4 in i. Type 6.152036, ENTER and 6.152026, then press f PRICE.",
              "5 pmt 4 i 6.152036 enter 6.152026 f yx",
            ],
          ],
          ["Error 8"],
        ),
      ],
    },
  ],
};
