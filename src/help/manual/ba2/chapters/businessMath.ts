/*
 * Builds the manual chapter on four small worksheets: change in percent, margin, break-even and
 * interest conversion. They share one way of working: enter the known values, move to the line of
 * the unknown one and press CPT there. After ENTER the cursor stays on the line just filled, so
 * the downs and ups in a key string are counted from that line, and the line that is computed is
 * also the one in the expected display. The conversion examples first set the decimals through
 * shared key strings, because the display text depends on them.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { NINE_DECIMALS_KEYS, TWO_DECIMALS_KEYS } from "../keys.ts";

/**
 * The first two %CH examples never enter #PD, so they clear the worksheet first; the third fills
 * OLD, NEW and #PD itself. Its 10.00 is the change per period, since 1,000 × 1.1 × 1.1 is 1,210,
 * while the formula covers a single change. A margin of 25 on a cost of 60 gives 60 / 0.75 = 80.
 * Break-even is 600 / (5 − 3) = 300, and 400 pieces leave 2 × 400 − 600 = 200. ICONV runs NOM,
 * EFF, C/Y, so from C/Y one up reaches EFF and two reach NOM. The last example returns to two
 * decimals, or 4.89 would show more digits.
 */
export const businessMath: ManualChapter = {
  id: "business-math",
  title: "Prices, profit and interest",
  summary: "Four small worksheets: enter what you know and compute the rest.",
  sections: [
    {
      id: "percent-change",
      title: "Change in percent",
      blocks: [
        {
          p: "{{2nd 1}} links an old value, a new value and the change in percent. Enter two of them and compute the third. #PD is the number of periods: leave it at 1 for a single change.",
        },
        {
          math: String.raw`p=100\times\frac{b-a}{a}`,
          caption: "The change p from an old value a to a new value b.",
        },
        screen("2nd 1", "The change in percent begins with the old value."),
        example(
          "From 40 to 50",
          [
            step(
              "Open %CH, press CLR WORK, and enter 40 for OLD and 50 for NEW. Go down to %CH and press CPT.",
              "2nd 1 2nd clr 4 0 enter down 5 0 enter down cpt",
            ),
          ],
          ["%CH= 25.00"],
        ),
        example(
          "15 % off",
          [
            step(
              "Open %CH, press CLR WORK, enter 80 for OLD and go down to %CH. Enter −15, go back up to NEW and press CPT.",
              "2nd 1 2nd clr 8 0 enter down down 1 5 neg enter up cpt",
            ),
          ],
          ["NEW= 68.00"],
        ),
        example(
          "Growth a year",
          [
            step(
              "1,000 became 1,210 in two years: open %CH and enter 1,000 for OLD, 1,210 for NEW and 2 for #PD. Go back up to %CH and press CPT.",
              "2nd 1 1 0 0 0 enter down 1 2 1 0 enter down down 2 enter up cpt",
            ),
          ],
          ["%CH= 10.00"],
        ),
        { see: ["percent-change"] },
      ],
    },
    {
      id: "profit-margin",
      title: "Cost, price and margin",
      blocks: [
        {
          p: "{{2nd 2}} links the cost, CST, the selling price, SEL, and the margin in percent, MAR. Enter two of them and compute the third.",
        },
        {
          math: String.raw`m=100\times\frac{s-c}{s}`,
          caption: "The margin m is a part of the selling price s, not of the cost c.",
        },
        example(
          "The margin",
          [
            step(
              "Open PROFIT, enter 40 for CST and 50 for SEL. Go down to MAR and press CPT.",
              "2nd 2 4 0 enter down 5 0 enter down cpt",
            ),
          ],
          ["MAR= 20.00"],
        ),
        example(
          "The price for a margin",
          [
            step(
              "Open PROFIT, enter 60 for CST and go down to MAR. Enter 25, go back up to SEL and press CPT.",
              "2nd 2 6 0 enter down down 2 5 enter up cpt",
            ),
          ],
          ["SEL= 80.00"],
        ),
        { see: ["profit-margin"] },
      ],
    },
    {
      id: "break-even",
      title: "Break-even point",
      blocks: [
        {
          p: "{{2nd 3}} tells how much you must sell. FC are the fixed costs, VC the cost of each piece, P its price, PFT the profit and Q the quantity. Enter four of them and compute the fifth; with a profit of 0, Q is the break-even point.",
        },
        {
          math: String.raw`Q=\frac{F+G}{P-V}`,
          caption: "The quantity Q for fixed costs F, a profit G, a price P and a cost V for each piece.",
        },
        example(
          "Where the profit begins",
          [
            step(
              "Open BRKEVN and enter 600 for FC, 3 for VC, 5 for P and 0 for PFT. Go down to Q and press CPT.",
              "2nd 3 6 0 0 enter down 3 enter down 5 enter down 0 enter down cpt",
            ),
          ],
          ["Q= 300.00"],
        ),
        example(
          "The profit of 400 pieces",
          [
            step(
              "Open BRKEVN, enter 600 for FC, 3 for VC and 5 for P, and go down to Q. Enter 400, go back up to PFT and press CPT.",
              "2nd 3 6 0 0 enter down 3 enter down 5 enter down down 4 0 0 enter up cpt",
            ),
          ],
          ["PFT= 200.00"],
        ),
        { see: ["break-even"] },
      ],
    },
    {
      id: "interest-conversion",
      title: "Nominal and effective interest",
      blocks: [
        {
          p: "When interest is added several times a year, it earns interest itself. {{2nd 6}} converts the rate that is named, NOM, into what a year really brings, EFF, and back. C/Y is how often a year interest is added.",
        },
        {
          math: String.raw`e=100\left(\left(1+\frac{r}{100\,c}\right)^{c}-1\right)`,
          caption: "The effective rate e for a nominal rate r that is added c times a year.",
        },
        example(
          "What 12 % a year really costs",
          [
            step(
              "Open FORMAT, enter 9 for DEC and quit. Open ICONV, enter 12 for NOM and 12 for C/Y, go up to EFF and press CPT.",
              `${NINE_DECIMALS_KEYS} 2nd 6 1 2 enter down down 1 2 enter up cpt`,
            ),
          ],
          ["EFF= 12.68250301"],
        ),
        example(
          "The nominal rate behind 5 %",
          [
            step(
              "Open FORMAT, enter 2 for DEC and quit. Open ICONV, go down to EFF, enter 5 there and 12 for C/Y, then go back up to NOM and press CPT.",
              `${TWO_DECIMALS_KEYS} 2nd 6 down 5 enter down 1 2 enter up up cpt`,
            ),
          ],
          ["NOM= 4.89"],
        ),
        { see: ["interest-conversion", "compound-interest"] },
      ],
    },
  ],
};
