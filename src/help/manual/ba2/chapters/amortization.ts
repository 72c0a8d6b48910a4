/*
 * Builds the manual chapter on splitting loan payments into interest and principal, as plain data
 * made once when the module loads. The examples start from one mortgage: a shared sentence tells
 * the reader what to enter and a shared key string does it, then the example adds its own last
 * keys and names the line that the display should end on. Sentence, keys and expected display
 * describe the same walk, so a change to the loan or to the order of the keys has to be carried
 * through all three.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, step } from "../../../writing/builders.ts";
import { MORTGAGE_SETUP_KEYS } from "../keys.ts";

/**
 * Stops on P2, just after 12 is entered, and the examples count their arrows from there: one down
 * is BAL, two PRN, three INT, and one up is P1. PMT is computed before AMORT opens because the
 * split needs the payment.
 */
const firstYear = `${MORTGAGE_SETUP_KEYS} cpt pmt 2nd pv 1 enter down 1 2 enter`;

/**
 * Says in words what the setup keys followed by cpt pmt do, so it already ends with the computed
 * payment. The examples append only what happens in AMORT.
 */
const loan = "Set P/Y to 12, store 360 in N, 6 in I/Y, 200,000 in PV and 0 in FV, and compute PMT.";

/**
 * The three results of the first year check each other: 200,000 − 2,456.01 leaves 197,543.99, and
 * 2,456.01 + 11,933.19 is 14,389.20, twelve payments of 1,199.10. PRN and INT are negative because
 * they are paid out. In the second section, CPT on P2 moves both ends of the range on to 13 and
 * 24, so three downs then reach the interest of the second year. The example for payment 60 can't
 * use the first-year keys, and enters 60 on both lines instead.
 */
export const amortization: ManualChapter = {
  id: "amortization",
  title: "Pay back a loan",
  summary: "How much of the payments is interest, and what is still owed.",
  sections: [
    {
      id: "amort-setup",
      title: "Interest and principal of some payments",
      blocks: [
        {
          p: "Compute the payment of the loan first. {{2nd pv}} then asks for the first payment, P1, and the last one, P2. Below them stand BAL, what is still owed, PRN, what was paid back, and INT, the interest.",
        },
        {
          math: String.raw`\text{interest}=\text{balance}\times i\\[0.4em] \text{principal}=\text{payment}-\text{interest}`,
          caption: "How each payment is split. i is the interest of one period.",
        },
        flowDiagram("From the loan to its interest.", [
          "Compute the payment: {{cpt pmt}}",
          "{{2nd pv}}",
          "First payment {{enter}} {{down}}",
          "Last payment {{enter}}",
          "{{down}} to BAL, PRN and INT",
        ]),
        screen("2nd pv", "AMORT begins with the first payment."),
        example(
          "What is owed after a year",
          [
            step(
              `${loan} Open AMORT, enter 1 for P1 and 12 for P2, and go down to BAL.`,
              `${firstYear} down`,
            ),
          ],
          ["BAL= 197,543.99"],
        ),
        example(
          "What a year pays back",
          [
            step(
              `${loan} Open AMORT, enter 1 for P1 and 12 for P2, and go down to PRN.`,
              `${firstYear} down down`,
            ),
          ],
          ["PRN= -2,456.01"],
        ),
        example(
          "The interest of a year",
          [
            step(
              `${loan} Open AMORT, enter 1 for P1 and 12 for P2, and go down to INT.`,
              `${firstYear} down down down`,
            ),
          ],
          ["INT= -11,933.19"],
        ),
        { see: ["amortization-schedule"] },
      ],
    },
    {
      id: "amort-next-year",
      title: "The next year, or one payment",
      blocks: [
        {
          p: "Press {{cpt}} on P1 or P2 to go on by the same number of payments: 1 to 12 becomes 13 to 24. For a single payment, enter its number for both P1 and P2.",
        },
        example(
          "Go on to the second year",
          [
            step(
              `${loan} Open AMORT, enter 1 for P1 and 12 for P2, go back up to P1 and press CPT.`,
              `${firstYear} up cpt`,
            ),
          ],
          ["P1= 13.00"],
        ),
        example(
          "The interest of the second year",
          [
            step(
              `${loan} In AMORT enter 1 for P1 and 12 for P2, press CPT on P2 and go down to INT.`,
              `${firstYear} cpt down down down`,
            ),
          ],
          ["INT= -11,781.71"],
        ),
        example(
          "What one payment pays back",
          [
            step(
              `${loan} In AMORT enter 60 for both P1 and P2, and go down to PRN.`,
              `${MORTGAGE_SETUP_KEYS} cpt pmt 2nd pv 6 0 enter down 6 0 enter down down`,
            ),
          ],
          ["PRN= -267.22"],
        ),
        {
          note: "Every payment is rounded to the decimals on the display. Keep two decimals for amounts to the cent.",
        },
      ],
    },
  ],
};
