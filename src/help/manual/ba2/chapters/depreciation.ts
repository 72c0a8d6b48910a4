/*
 * Supplies the manual chapter on the depreciation worksheet, from the choice of method to examples
 * with SL, SLF, SYD and DB. The worked amounts share one asset, whose cost and end value are
 * written once as prose and once as keys, then put into the steps by template strings. SL examples
 * that start in month 1 take their whole opening sequence from SL_ASSET_KEYS instead. Each of
 * those sequences ends on the YR line, where the example adds the year and moves down to the
 * result it shows.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, shownStep, step } from "../../../writing/builders.ts";
import { SL_ASSET_KEYS } from "../keys.ts";

/**
 * Prose twin of valueKeys, placed inside the step sentences. A new amount here also needs new keys
 * there and in SL_ASSET_KEYS, and a new DEP or RBV in the examples, as the results are typed in by
 * hand: (10,000 − 1,000) / 5 = 1,800.
 */
const values = "10,000 for CST and 1,000 for SAL";
/**
 * Expects the worksheet to stand on CST. The first enter down stores the cost and moves to SAL,
 * the second stores the end value and moves to YR, so a caller can append the year at once. After
 * that, "1 enter down" lands on DEP, and one more down on RBV.
 */
const valueKeys = "1 0 0 0 0 enter down 1 0 0 0 enter down";

/**
 * The number of 2nd enter presses follows the method order: none for SL, one for SLF, two for SYD,
 * three for DB. DB also has a rate line between M01 and CST, which is why its keys contain 200.
 * Results by hand: from 4.5, SL counts 8.5 months, 1,800 × 8.5 / 12 = 1,275, while SLF counts 9,
 * giving 1,350. SYD gives 9,000 × 5/15 = 3,000, or 9,000 × 4.5/12.5 = 3,240 for 4.5 years. DB
 * gives 10,000 × 200 / 500 = 4,000. String.raw keeps the backslashes of the formulas; otherwise \f
 * would turn into a form feed.
 */
export const depreciation: ManualChapter = {
  id: "depreciation",
  title: "Depreciation",
  summary: "Write off the cost of a machine over its life, by five methods.",
  sections: [
    {
      id: "depr-setup",
      title: "Method and values",
      blocks: [
        {
          p: "{{2nd 9}} opens the depreciation worksheet at its method, which {{2nd enter}} changes. LIF is the life in years and M01 the month in which it begins. CST is the cost, SAL the value at the end and YR the year that you want to see. Below them stand the results: DEP, the depreciation of that year, RBV, the value left in the books, and RDV, what is still to be written off.",
        },
        {
          math: String.raw`SL=\frac{C-S}{L}\\[0.8em] SYD=\frac{L-k+1}{L(L+1)/2}\,(C-S)\\[0.8em] DB=\frac{r}{100\,L}\,B`,
          caption:
            "The depreciation of year k. C is the cost, S the value at the end, L the life, B the value in the books before that year and r the rate in the line DB. DBX is DB until SL writes off more.",
        },
        screen(
          "2nd 9",
          "At first the method is SL, the same amount each year. The others are SLF, SYD, DB and DBX.",
        ),
        example(
          "Choose a method",
          [
            step(
              "Open DEPR and press CLR WORK for SL. Press SET twice: SLF appears, then SYD.",
              "2nd 9 2nd clr 2nd enter 2nd enter",
            ),
          ],
          ["SYD"],
        ),
        { see: ["depreciation"] },
      ],
    },
    {
      id: "depr-sl",
      title: "The same amount each year",
      blocks: [
        example(
          "The first year",
          [
            step(
              `Open DEPR, press CLR WORK, enter 5 for LIF and leave M01 at 1. Then enter ${values}.`,
              SL_ASSET_KEYS,
            ),
            shownStep("Enter 1 for YR and go down to DEP.", "1 enter down"),
          ],
          ["DEP= 1,800.00"],
        ),
        example(
          "The value after a year",
          [
            step(
              `In DEPR press CLR WORK, enter 5 for LIF, leave M01 at 1, and enter ${values}. Enter 1 for YR and go down to RBV.`,
              `${SL_ASSET_KEYS} 1 enter down down`,
            ),
          ],
          ["RBV= 8,200.00"],
        ),
        example(
          "The value after two years",
          [
            step(
              `In DEPR press CLR WORK, enter 5 for LIF, leave M01 at 1, and enter ${values}. Enter 2 for YR and go down to RBV.`,
              `${SL_ASSET_KEYS} 2 enter down down`,
            ),
          ],
          ["RBV= 6,400.00"],
        ),
      ],
    },
    {
      id: "depr-slf",
      title: "A start within the year",
      blocks: [
        {
          p: "M01 is the month in which the life begins: 4 for April, 4.5 for the middle of April. SL counts the half month, SLF counts all of it.",
        },
        example(
          "From the middle of April with SL",
          [
            step(
              `In DEPR press CLR WORK, enter 5 for LIF, 4.5 for M01, ${values}. Enter 1 for YR and go down to DEP.`,
              `2nd 9 2nd clr down 5 enter down 4 dot 5 enter down ${valueKeys} 1 enter down`,
            ),
          ],
          ["DEP= 1,275.00"],
        ),
        example(
          "From the middle of April with SLF",
          [
            step(
              `In DEPR press CLR WORK, switch to SLF with SET, enter 5 for LIF, 4.5 for M01, ${values}. Enter 1 for YR and go down to DEP.`,
              `2nd 9 2nd clr 2nd enter down 5 enter down 4 dot 5 enter down ${valueKeys} 1 enter down`,
            ),
          ],
          ["DEP= 1,350.00"],
        ),
      ],
    },
    {
      id: "depr-syd-db",
      title: "More in the first years",
      blocks: [
        example(
          "The first year with SYD",
          [
            step(
              `In DEPR press CLR WORK, then SET until SYD appears. Enter 5 for LIF, leave M01 at 1, enter ${values}, then 1 for YR and go down to DEP.`,
              `2nd 9 2nd clr 2nd enter 2nd enter down 5 enter down down ${valueKeys} 1 enter down`,
            ),
          ],
          ["DEP= 3,000.00"],
        ),
        example(
          "The second year with SYD",
          [
            step(
              `In DEPR press CLR WORK, then SET until SYD appears. Enter 5 for LIF, leave M01 at 1, enter ${values}, then 2 for YR and go down to DEP.`,
              `2nd 9 2nd clr 2nd enter 2nd enter down 5 enter down down ${valueKeys} 2 enter down`,
            ),
          ],
          ["DEP= 2,400.00"],
        ),
        example(
          "The first year with DB",
          [
            step(
              `In DEPR press CLR WORK, then SET until DB appears. Enter 5 for LIF, leave M01 at 1, enter 200 for DB, ${values}, then 1 for YR and go down to DEP.`,
              `2nd 9 2nd clr 2nd enter 2nd enter 2nd enter down 5 enter down down 2 0 0 enter down ${valueKeys} 1 enter down`,
            ),
          ],
          ["DEP= 4,000.00"],
        ),
        {
          p: "SYD divides by the sum of the years: 5 + 4 + 3 + 2 + 1 for a life of five years. The life may also end within a year.",
        },
        {
          math: String.raw`\frac{(n+1)(n+2f)}{2}`,
          caption: "The sum for n whole years and a part f: 12.5 for 4.5 years.",
        },
        example(
          "A life of four and a half years",
          [
            step(
              `In DEPR press CLR WORK, then SET until SYD appears. Enter 4.5 for LIF, leave M01 at 1, enter ${values}, then 1 for YR and go down to DEP.`,
              `2nd 9 2nd clr 2nd enter 2nd enter down 4 dot 5 enter down down ${valueKeys} 1 enter down`,
            ),
          ],
          ["DEP= 3,240.00"],
        ),
      ],
    },
  ],
};
