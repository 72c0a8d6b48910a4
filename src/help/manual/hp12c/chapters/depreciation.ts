/*
 * Describes three ways to spread the loss in value of an asset over its years, with examples that
 * share one machine. The common script fills the price, end value and life, and each example then
 * types a year and presses the shifted key of a method. The year has to come last, because the
 * method takes it from X. Declining balance also needs a rate, so its examples put "200 i" or "150
 * i" between the script and the year. The prose and the instructions spell out the machine's
 * figures again, so they have to change together with the script.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** A machine for 15,000 that is worth 3,000 after 5 years. */
const machineScript = "15000 pv 3000 fv 5 n";

/**
 * Straight line writes off (15000 − 3000) ÷ 5 = 2,400 a year. After two years Y holds 12000 − 4800
 * = 7,200 still to be written off, and adding the end value from FV gives the machine's worth of
 * 10,200. By the years' digits, the years take 5, 4 and finally 1 fifteenth of 12,000: 4,000,
 * 3,200 and 800. Declining balance works on the full price: 40 % takes 6,000, 3,600 and 2,160,
 * leaving 3,240. In the fourth year 40 % would be 1,296, but only 240 remains above the end value,
 * so the example expects 240.00.
 */
export const depreciation: ManualChapter = {
  id: "depreciation",
  title: "Depreciation",
  summary: "How much value a machine or a car loses each year, by three methods.",
  sections: [
    {
      id: "depreciation-setup",
      title: "Enter the price, the end value and the years",
      blocks: [
        {
          p: "Store the price in {{pv}}, the value at the end in {{fv}} and the years of use in {{n}}. Then type a year and choose a method.",
        },
        table(
          ["Method", "Keys", "Idea"],
          [
            ["Straight line", "{{f pctT}}", "The same amount each year"],
            ["Sum of the years' digits", "{{f dpct}}", "More at first, a step less each year"],
            ["Declining balance", "{{f pct}}", "A fixed percentage of what is left"],
          ],
        ),
        { p: "X shows the loss of that year. Y holds what is still to be written off; {{swap}} shows it." },
      ],
    },
    {
      id: "straight-line",
      title: "Straight line",
      blocks: [
        { p: "The examples use a machine for 15,000 that is worth 3,000 after 5 years." },
        { math: String.raw`\text{loss a year}=\frac{PV-FV}{n}` },
        rpnManualExample(
          "The loss in the first year",
          [["Store 15000 in PV, 3000 in FV and 5 in n. Type 1 and press f SL.", `${machineScript} 1 f pctT`]],
          ["2,400.00"],
        ),
        rpnManualExample(
          "What the machine is worth after two years",
          [
            [
              "Store the same values, type 2 and press f SL. Press x⇄y and add the end value with RCL FV and +.",
              `${machineScript} 2 f pctT swap rcl fv add`,
            ],
          ],
          ["10,200.00"],
        ),
      ],
    },
    {
      id: "soyd",
      title: "Sum of the years' digits",
      blocks: [
        {
          p: "For 5 years the digits add up to 15. The first year takes 5 parts of 15, the second 4, the last 1.",
        },
        rpnManualExample(
          "The first year",
          [
            [
              "Store 15000 in PV, 3000 in FV and 5 in n. Type 1 and press f SOYD.",
              `${machineScript} 1 f dpct`,
            ],
          ],
          ["4,000.00"],
        ),
        rpnManualExample(
          "The second year",
          [["Store the same values. Type 2 and press f SOYD.", `${machineScript} 2 f dpct`]],
          ["3,200.00"],
        ),
        rpnManualExample(
          "The last year",
          [["Store the same values. Type 5 and press f SOYD.", `${machineScript} 5 f dpct`]],
          ["800.00"],
        ),
      ],
    },
    {
      id: "declining-balance",
      title: "Declining balance",
      blocks: [
        {
          p: "Store the speed in {{i}}. 200 means twice the share of a straight line: over 5 years, 40 % of what is left. The value never falls below FV.",
        },
        rpnManualExample(
          "The first year at 200 %",
          [
            [
              "Store 15000 in PV, 3000 in FV, 5 in n and 200 in i. Type 1 and press f DB.",
              `${machineScript} 200 i 1 f pct`,
            ],
          ],
          ["6,000.00"],
        ),
        rpnManualExample(
          "The second year at 200 %",
          [["Store the same values. Type 2 and press f DB.", `${machineScript} 200 i 2 f pct`]],
          ["3,600.00"],
        ),
        rpnManualExample(
          "The fourth year, when the end value is reached",
          [["Store the same values. Type 4 and press f DB.", `${machineScript} 200 i 4 f pct`]],
          ["240.00"],
        ),
        rpnManualExample(
          "The first year at 150 %",
          [["Store the same values, but 150 in i. Type 1 and press f DB.", `${machineScript} 150 i 1 f pct`]],
          ["4,500.00"],
        ),
      ],
    },
    {
      id: "depreciation-errors",
      title: "Years that don't exist",
      blocks: [
        { p: "Years are whole numbers from 1. Other years, and a life of 0 years, give Error 5." },
        rpnManualExample(
          "Year 0",
          [["Store 15000 in PV, 3000 in FV and 5 in n. Type 0 and press f SL.", `${machineScript} 0 f pctT`]],
          ["Error 5"],
        ),
      ],
    },
  ],
};
