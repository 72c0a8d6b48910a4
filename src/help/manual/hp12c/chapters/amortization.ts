/*
 * Builds the chapter that splits loan payments into interest and repayment. Most examples use one
 * loan: loanSetupScript supplies its keys, loanWords says the same for the reader, and "pmt"
 * solves it before AMORT runs. The loan is set up anew in each of these examples because AMORT
 * changes PV and n, so a second run goes on from the reduced debt. The expected texts list the
 * stack from X upwards: interest, repayment, then the number of payments. A change to the loan in
 * the script therefore touches loanWords and almost all the results.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";
import { loanSetupScript } from "../keys.ts";

/** What `loanSetupScript` and PMT do. */
const loanWords = "Store 360 in n, 6 with g 12÷, 200000 in PV and 0 in FV, and press PMT";

/**
 * The results check each other. 11,933.19 + 2,456.01 = 14,389.20 is paid in the first year, and
 * 200,000 − 2,456.01 = 197,543.99 is left; the second year pays the same sum and leaves
 * 194,936.50. To count payments, 0 goes into n only after PMT, which needs the 360; then 12 + 12
 * gives 24. In the BEGIN example each payment is 87.97: the first is all repayment, the second
 * holds 1 % of 912.03 = 9.12 as interest, so 87.97 + 78.85 = 166.82 is repaid. "g 8" at the end
 * switches BEGIN off again.
 */
export const amortization: ManualChapter = {
  id: "amortization",
  title: "Amortization",
  summary: "How much of your payments is interest, how much pays the loan off, and what you still owe.",
  sections: [
    {
      id: "what-amortization-is",
      title: "Interest and repayment",
      blocks: [
        { p: "Part of every loan payment is interest. The rest pays off what you owe." },
        {
          math: String.raw`\text{interest}=\text{debt}\times\frac{i}{100}`,
          caption: "The interest of one payment.",
        },
        {
          p: "Solve the loan first, then type a number of payments and press {{f n}}. The answers stand on the stack.",
        },
        table(
          ["Level", "What AMORT leaves there"],
          [
            ["X", "The interest in these payments"],
            ["Y", "What they pay off; {{swap}} brings it to X"],
            ["Z", "The number of payments"],
          ],
        ),
      ],
    },
    {
      id: "first-year",
      title: "The first year of a loan",
      blocks: [
        { p: "The loan is 200,000 over 30 years at 6 %. Twelve payments make a year." },
        rpnManualExample(
          "Interest and repayment in the first year",
          [
            [`${loanWords}.`, `${loanSetupScript} pmt`],
            ["Type 12 and press f AMORT.", "12 f n", true],
          ],
          ["-11,933.19", "-2,456.01", "12.00"],
          { result: "-11,933.19 of interest. Y holds the -2,456.01 that paid off the loan." },
        ),
        { p: "PV now holds what you still owe." },
        rpnManualExample(
          "What you owe after a year",
          [[`${loanWords}. Type 12, press f AMORT, then RCL PV.`, `${loanSetupScript} pmt 12 f n rcl pv`]],
          ["197,543.99"],
          { result: "197,543.99: you still owe this much" },
        ),
        rpnManualExample(
          "What you paid in that year",
          [
            [
              `${loanWords}. Type 12, press f AMORT, then + to add interest and repayment.`,
              `${loanSetupScript} pmt 12 f n add`,
            ],
          ],
          ["-14,389.20"],
        ),
      ],
    },
    {
      id: "next-block",
      title: "The years after it",
      blocks: [
        { p: "Press {{f n}} again for the next payments. The calculator goes on from the debt in PV." },
        rpnManualExample(
          "Interest and repayment in the second year",
          [
            [
              `${loanWords}. Type 12 and press f AMORT, once for each of the two years.`,
              `${loanSetupScript} pmt 12 f n 12 f n`,
            ],
          ],
          ["-11,781.71", "-2,607.49"],
          { result: "-11,781.71 of interest, and in Y -2,607.49 of repayment" },
        ),
        rpnManualExample(
          "What you owe after two years",
          [
            [
              `${loanWords}. Type 12 and press f AMORT, do it once more, then press RCL PV.`,
              `${loanSetupScript} pmt 12 f n 12 f n rcl pv`,
            ],
          ],
          ["194,936.50"],
        ),
        rpnManualExample(
          "Count the payments",
          [
            [
              `${loanWords}; then store 0 in n. Type 12 and press f AMORT, do it once more, then press RCL n.`,
              `${loanSetupScript} pmt 0 n 12 f n 12 f n rcl n`,
            ],
          ],
          ["24.00"],
          { result: "24.00: you have made 24 payments" },
        ),
        {
          note: "AMORT changes PV and adds its payments to n. Store both again before you solve the loan anew.",
        },
      ],
    },
    {
      id: "amort-begin",
      title: "Payments at the start of each period",
      blocks: [
        { p: "In BEGIN mode the first payment bears no interest: you pay it on the day you get the loan." },
        rpnManualExample(
          "Two payments of a 1,000 loan at 1 % a month",
          [
            [
              "Press g BEG, store 12 in n, 1 in i, 1000 in PV and 0 in FV, and press PMT. Type 2, press f AMORT, then g END to switch back.",
              "g 7 12 n 1 i 1000 pv 0 fv pmt 2 f n g 8",
            ],
          ],
          ["-9.12", "-166.82"],
        ),
      ],
    },
    {
      id: "amort-errors",
      title: "Whole payments only",
      blocks: [
        { p: "AMORT takes a whole number of payments, up to 100,000. Anything else gives Error 5." },
        rpnManualExample(
          "Two and a half payments",
          [[`${loanWords}. Type 2.5 and press f AMORT.`, `${loanSetupScript} pmt 2.5 f n`]],
          ["Error 5"],
        ),
      ],
    },
  ],
};
