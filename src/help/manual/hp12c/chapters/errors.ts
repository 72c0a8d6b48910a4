/*
 * Lists the calculator's error messages for the manual, with their causes and remedies, and shows
 * how to carry on after one. A table gives the reference part, while screens and worked examples
 * trigger some of the errors with real key strings. Several rows restate limits that the chapters
 * on cash flows, dates and depreciation explain, such as the 20 flows of Error 6, which are one
 * first flow and 19 later ones. A limit that changes in one place has to change in the other as
 * well.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * The recovery example needs clx twice: the first press only removes the message, the second
 * clears the 0 in X. The 8 still waits in Y, so typing 4 and dividing gives 2.00; with a single
 * clx the 0 would still be in X. The example of a mean starts with "f sst" so that no earlier
 * points can supply a result. Both money examples fail through their signs: 1000 and 100 are both
 * positive, as are 1000 and 500, so nothing is ever paid out. Table rows follow the header's order
 * of message, meaning and remedy.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each error number means and what to do.",
  sections: [
    {
      id: "clearing-an-error",
      title: "Clear an error",
      blocks: [
        { p: "Any key takes the message away and does nothing else. Your numbers are still on the stack." },
        screen("1 enter 0 div", "1 ÷ 0 has no result."),
        rpnManualExample(
          "Go on after 8 ÷ 0",
          [
            [
              "Divide 8 by 0: you see Error 0. Press CLx for the message, CLx again for the 0, then type 4 and press ÷.",
              "8 enter 0 div clx clx 4 div",
            ],
          ],
          ["2.00"],
        ),
      ],
    },
    {
      id: "error-table",
      title: "All error messages",
      blocks: [
        table(
          ["Message", "Meaning", "What to do"],
          [
            [
              "Error 0",
              "The operation has no result: division by 0, the root of a negative number, the logarithm of 0 or less, the factorial of 2.5, or %T and Δ% from 0.",
              "Check the numbers in X and Y.",
            ],
            [
              "Error 2",
              "Statistics have too few points, or all x are equal.",
              "Enter more data with {{sigma}}.",
            ],
            [
              "Error 3",
              "IRR found no rate, or there is no such register.",
              "Type a guess and press {{rcl}} {{g}} {{rs}}.",
            ],
            [
              "Error 4",
              "The program is full, or the line doesn't exist.",
              "Record a shorter program, or choose another line.",
            ],
            [
              "Error 5",
              "The money keys have no solution, no yield fits the price of a bond, or AMORT or depreciation got a number that it can't use.",
              "Check the signs: money that you pay is negative. Then check each number with {{rcl}}.",
            ],
            [
              "Error 6",
              "There are more than 20 cash flows, or a flow doesn't come 1 to 99 times.",
              "Join equal flows with {{g fv}}.",
            ],
            [
              "Error 7",
              "IRR needs money in and money out.",
              "Make the money that you pay negative with {{chs}}.",
            ],
            [
              "Error 8",
              "The date doesn't exist, or a bond ends before you buy it.",
              "Check the order of day and month, and of the two dates.",
            ],
          ],
        ),
        screen("2 dot 3 0 2 0 2 6 enter 1 g chs", "There is no 30 February."),
        rpnManualExample("The factorial of 2.5", [["Type 2.5 and press g n!.", "2 dot 5 g 3"]], ["Error 0"]),
        rpnManualExample(
          "A mean without data",
          [["Clear the statistics with f Σ and press g x̄.", "f sst g 0"]],
          ["Error 2"],
        ),
        rpnManualExample(
          "A loan whose payments have the wrong sign",
          [
            [
              "Store 12 in n, 1000 in PV, 100 in PMT and 0 in FV. Press i: all the money would come in.",
              "12 n 1000 pv 100 pmt 0 fv i",
            ],
          ],
          ["Error 5"],
        ),
        rpnManualExample(
          "An investment that costs nothing",
          [["Store 1000 with g CF₀ and 500 with g CFj. Press f IRR.", "1000 g pv 500 g pmt f fv"]],
          ["Error 7"],
        ),
      ],
    },
  ],
};
