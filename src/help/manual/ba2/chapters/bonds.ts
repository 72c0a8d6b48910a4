/*
 * Builds the manual chapter on bonds as constant data. The first section teaches the worksheet
 * line by line with short key strings of its own, while the second computes from one shared bond,
 * given once as keys and once as a sentence. The shared keys end on YLD, and each price example
 * moves on from that line, so adding or dropping an arrow there would shift what those examples
 * read or compute.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, step } from "../../../writing/builders.ts";

/** Bought on 15 August 2026, 5 % until 15 June 2030, two coupons a year; the next line is YLD. */
const bondKeys =
  "2nd 4 2nd clr 8 dot 1 5 2 6 enter down 5 enter down 6 dot 1 5 3 0 enter down 1 0 0 enter down down down";

/**
 * Must name the same four entries as the key string above. Dates are typed as month, point, day
 * and two-digit year, so 8.1526 is 15 August 2026. The sentence stops at RV although the keys
 * already go on to YLD, which is why the examples still tell the reader to go down.
 */
const bond = "In BOND press CLR WORK, and enter 8.1526 for SDT, 5 for CPN, 6.1530 for RDT and 100 for RV.";

/**
 * The lines run SDT, CPN, RDT, RV, day count, coupons a year, YLD, PRI, AI, which is why five
 * downs from SDT reach 2/Y. The results can be checked against the 5 % coupon: a yield of 4 % lies
 * below it, so the price is above 100, and a price of 98 gives a yield above it, 5.58. From 15
 * June to 15 August are 61 of the 183 days of the coupon period, and 2.50 × 61 / 183 is the 0.83
 * on AI.
 */
export const bonds: ManualChapter = {
  id: "bonds",
  title: "Bonds",
  summary: "The price of a bond from its yield, and the yield from its price.",
  sections: [
    {
      id: "bond-setup",
      title: "Describe a bond",
      blocks: [
        {
          p: "{{2nd 4}} opens the bond worksheet. SDT is the day on which you buy, CPN the yearly coupon in percent, RDT the day on which the bond is paid back, and RV what is paid back for 100. Type 6.1526 for 15 June 2026. Two settings follow: how days are counted, ACT or 360, and the coupons a year, 2/Y or 1/Y.",
        },
        screen("2nd 4", "The bond begins with the day on which you buy it."),
        flowDiagram("From the description of a bond to its price.", [
          "SDT, CPN, RDT and RV, each with {{enter}}",
          "{{2nd enter}} where a setting doesn't fit",
          "YLD with {{enter}}",
          "{{down}} to PRI and {{cpt}}",
        ]),
        example(
          "The day on which you buy",
          [step("Open BOND, type 6.1526 for SDT and press ENTER.", "2nd 4 6 dot 1 5 2 6 enter")],
          ["SDT= 6-15-2026"],
        ),
        example(
          "One coupon a year",
          [
            step(
              "Open BOND, press CLR WORK and go down to 2/Y. Switch it with SET.",
              "2nd 4 2nd clr down down down down down 2nd enter",
            ),
          ],
          ["1/Y"],
        ),
      ],
    },
    {
      id: "bond-price",
      title: "Price and yield",
      blocks: [
        {
          p: "YLD is the yearly yield in percent and PRI the price for 100. Enter one and compute the other. AI is the interest since the last coupon: the buyer pays it on top of the price.",
        },
        example(
          "The price for a yield of 4 %",
          [
            step(
              `${bond} Go down to YLD, enter 4, go on to PRI and press CPT.`,
              `${bondKeys} 4 enter down cpt`,
            ),
          ],
          ["PRI= 103.52"],
        ),
        example(
          "The interest since the last coupon",
          [step(`${bond} Go down to AI: it needs no CPT.`, `${bondKeys} down down`)],
          ["AI= 0.83"],
        ),
        example(
          "The yield at a price of 98",
          [
            step(
              `${bond} Go down to PRI, enter 98, go back up to YLD and press CPT.`,
              `${bondKeys} down 9 8 enter up cpt`,
            ),
          ],
          ["YLD= 5.58"],
        ),
        { see: ["bond-price"] },
      ],
    },
  ],
};
