/*
 * Builds the BA2 chapter on loans and savings, from the equation behind the five money keys to the
 * case where it has no solution. Each computing example stores four values and then presses cpt
 * with the fifth key, and signs follow the direction of the money: received is positive, paid is
 * negative. Payments a year, the begin setting and stored values outlast an example, so the key
 * strings set what their result depends on instead of relying on the example before. The wording
 * of a step and its keys are separate strings and have to say the same.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, shownStep, step } from "../../../writing/builders.ts";
import { BGN_KEYS, MONTHLY_PY_KEYS, MORTGAGE_SETUP_KEYS } from "../keys.ts";

/**
 * A 0 is stored even for a value that isn't needed, since an old one would still count. P/Y comes
 * before xP/Y, which multiplies by it: in `3 0 2nd n n` the first n makes 360 and the second
 * stores it. The single deposit sets P/Y back to 1, or its 5 periods would be months: 10,000 /
 * 1.03⁵ = 8,626.09. BGN_KEYS clears before it switches, so it can't flip BGN back to END, and one
 * period more of interest turns 27,948.28 into 27,948.28 × 1.0025 = 28,018.15. The section's last
 * example restores END.
 */
export const tvm: ManualChapter = {
  id: "tvm",
  title: "Loans and savings",
  summary: "Five money keys: store four values and compute the fifth.",
  sections: [
    {
      id: "tvm-concept",
      title: "The five money keys",
      blocks: [
        {
          p: "{{n}} is the number of payments and {{iy}} the interest a year in percent. {{pv}} is the money at the start, {{pmt}} each payment and {{fv}} the money at the end. What you receive is positive, what you pay is negative.",
        },
        {
          math: String.raw`PV+PMT\,\frac{1-(1+i)^{-N}}{i}\\[0.4em] {}+FV\,(1+i)^{-N}=0\\[0.8em] i=\left(1+\frac{\text{I/Y}}{100\times\text{C/Y}}\right)^{\frac{\text{C/Y}}{\text{P/Y}}}-1`,
          caption:
            "The five values always balance; \\(i\\) is the interest of one period. A payment at the beginning of a period earns interest for one period more, so multiply PMT by \\(1+i\\).",
        },
        {
          p: String.raw`With monthly payments, 6 % a year is \(\frac{6}{100\times 12}=0.005\) a month. The loan below has yearly payments: you receive 1,000 at 5 % and pay 282.01 four times. Then nothing is owed.`,
        },
        {
          diagram: {
            kind: "timeline",
            caption:
              "The loan is received above the line and paid back below it. After the fourth payment, 0 is left to pay.",
            periods: 4,
            flows: [
              { at: 0, amount: "1,000", label: "loan" },
              { at: 1, amount: "282.01", label: "payment", out: true },
              { at: 2, amount: "282.01", label: "payment", out: true },
              { at: 3, amount: "282.01", label: "payment", out: true },
              { at: 4, amount: "282.01", label: "0 left", out: true },
            ],
          },
        },
        { see: ["tvm-basics"] },
      ],
    },
    {
      id: "store-and-compute",
      title: "Store and compute",
      blocks: [
        {
          p: "Type a number and press a money key to store it. Press {{cpt}} and a money key to work that one out. {{rcl}} and a money key show what is stored.",
        },
        screen("6 iy", "6 is stored in I/Y."),
        example(
          "The payment of a mortgage",
          [
            step(
              "Press 2ND P/Y, enter 12 and quit: payments are monthly. Store 360 in N, 6 in I/Y, 200,000 in PV and 0 in FV.",
              MORTGAGE_SETUP_KEYS,
            ),
            step("Press CPT and PMT.", "cpt pmt"),
          ],
          ["PMT= -1,199.10"],
          { formula: String.raw`PMT=-\frac{200000\times 0.005}{1-1.005^{-360}}=-1199.10` },
        ),
        example(
          "See a stored value again",
          [step("Store 6 in I/Y and 30 in N. Then press RCL and I/Y.", "6 iy 3 0 n rcl iy")],
          ["I/Y= 6.00"],
        ),
      ],
    },
    {
      id: "payments-per-year",
      title: "Payments a year",
      blocks: [
        {
          p: "{{2nd iy}} opens P/Y, the payments a year. The line below it is C/Y: how often a year interest is added. A new P/Y also changes C/Y, so enter P/Y first. {{2nd n}} turns years into a number of payments.",
        },
        screen("2nd iy", "At first there is one payment a year."),
        example("Monthly payments", [step("Open P/Y and enter 12.", "2nd iy 1 2 enter")], ["P/Y= 12.00"]),
        example(
          "Monthly payments, quarterly interest",
          [step("Open P/Y and enter 12. Go down to C/Y and enter 4.", "2nd iy 1 2 enter down 4 enter")],
          ["C/Y= 4.00"],
        ),
        example(
          "Thirty years in months",
          [
            step(
              "Open P/Y, enter 12 and quit. Type 30, press xP/Y to get 360, and store it in N.",
              `${MONTHLY_PY_KEYS} 3 0 2nd n n`,
            ),
          ],
          ["N= 360.00"],
        ),
      ],
    },
    {
      id: "loan-payment",
      title: "The payment of a loan",
      blocks: [
        {
          p: "Store the loan in PV as a positive number, since you receive it, and 0 in FV. The payment comes out negative: you pay it.",
        },
        example(
          "A car loan over five years",
          [
            step("Open P/Y, enter 12 and quit.", MONTHLY_PY_KEYS),
            step("Store 60 in N, 6 in I/Y, 15,000 in PV and 0 in FV.", "6 0 n 6 iy 1 5 0 0 0 pv 0 fv"),
            shownStep("Compute PMT.", "cpt pmt"),
          ],
          ["PMT= -289.99"],
        ),
        example(
          "A home loan over 25 years",
          [
            step(
              "Open P/Y, enter 12 and quit. Type 25, press xP/Y and N, store 4.8 in I/Y, 180,000 in PV and 0 in FV, and compute PMT.",
              `${MONTHLY_PY_KEYS} 2 5 2nd n n 4 dot 8 iy 1 8 0 0 0 0 pv 0 fv cpt pmt`,
            ),
          ],
          ["PMT= -1,031.39"],
        ),
        { see: ["loan-payment"] },
      ],
    },
    {
      id: "solve-other-keys",
      title: "Solve for any of the five",
      blocks: [
        {
          p: "Store the four values that you know, with 0 for one that you don't need. Then press {{cpt}} and the fifth key. Type a payment or a deposit with {{neg}}, because you pay it.",
        },
        example(
          "The loan that 800 a month can pay back",
          [
            step(
              "Open P/Y, enter 12 and quit. Store 240 in N, 5 in I/Y, −800 in PMT and 0 in FV, and compute PV.",
              `${MONTHLY_PY_KEYS} 2 4 0 n 5 iy 8 0 0 neg pmt 0 fv cpt pv`,
            ),
          ],
          ["PV= 121,220.25"],
        ),
        example(
          "The months until a credit card is paid off",
          [
            step(
              "Open P/Y, enter 12 and quit. Store 18 in I/Y, 2,000 in PV, −100 in PMT and 0 in FV, and compute N.",
              `${MONTHLY_PY_KEYS} 1 8 iy 2 0 0 0 pv 1 0 0 neg pmt 0 fv cpt n`,
            ),
          ],
          ["N= 23.96"],
        ),
        example(
          "The interest of a loan",
          [
            step(
              "Open P/Y, enter 12 and quit. Store 48 in N, 10,000 in PV, −240 in PMT and 0 in FV, and compute I/Y.",
              `${MONTHLY_PY_KEYS} 4 8 n 1 0 0 0 0 pv 2 4 0 neg pmt 0 fv cpt iy`,
            ),
          ],
          ["I/Y= 7.12"],
        ),
        example(
          "Save 200 a month for ten years",
          [
            step(
              "Open P/Y, enter 12 and quit. Store 120 in N, 3 in I/Y, 0 in PV and −200 in PMT, and compute FV.",
              `${MONTHLY_PY_KEYS} 1 2 0 n 3 iy 0 pv 2 0 0 neg pmt cpt fv`,
            ),
          ],
          ["FV= 27,948.28"],
        ),
        example(
          "One deposit that grows to 10,000",
          [
            step(
              "Open P/Y, enter 1 and quit. Store 5 in N, 3 in I/Y, 0 in PMT and 10,000 in FV, and compute PV.",
              "2nd iy 1 enter 2nd cpt 5 n 3 iy 0 pmt 1 0 0 0 0 fv cpt pv",
            ),
          ],
          ["PV= -8,626.09"],
        ),
        {
          see: ["savings-future-value", "present-value", "solve-interest-rate", "number-of-payments"],
        },
      ],
    },
    {
      id: "begin-mode",
      title: "Payments at the beginning",
      blocks: [
        {
          p: "Rent and many savings plans are paid at the beginning of each period. {{2nd pmt}} opens this setting, and {{2nd enter}} switches between END and BGN. The display says BGN until you switch back.",
        },
        screen("2nd pmt 2nd enter", "Payments are now made at the beginning of each period."),
        example(
          "Save at the beginning of each month",
          [
            step(
              "Set P/Y to 12 and open BGN: press CLR WORK, then SET, and quit. Store 120 in N, 3 in I/Y, 0 in PV and −200 in PMT, and compute FV.",
              `${MONTHLY_PY_KEYS} ${BGN_KEYS} 1 2 0 n 3 iy 0 pv 2 0 0 neg pmt cpt fv`,
            ),
          ],
          ["FV= 28,018.15"],
        ),
        example(
          "Back to the end of the period",
          [step("Open BGN and press CLR WORK: END appears.", "2nd pmt 2nd clr")],
          ["END"],
        ),
      ],
    },
    {
      id: "clear-tvm",
      title: "Clear the money keys",
      blocks: [
        {
          p: "{{2nd fv}} sets all five money keys to 0. Press it before a new loan, so that no old value counts. P/Y, C/Y and the setting END or BGN stay.",
        },
        example(
          "Forget an old loan",
          [
            step(
              "Open P/Y, enter 12, quit, and store 360 in N, 6 in I/Y, 200,000 in PV and 0 in FV. Press CLR TVM, then RCL and PV.",
              `${MORTGAGE_SETUP_KEYS} 2nd fv rcl pv`,
            ),
          ],
          ["PV= 0.00"],
        ),
        example(
          "P/Y stays",
          [
            step(
              "Open P/Y, enter 12, quit, and store 360 in N, 6 in I/Y, 200,000 in PV and 0 in FV. Press CLR TVM and open P/Y again.",
              `${MORTGAGE_SETUP_KEYS} 2nd fv 2nd iy`,
            ),
          ],
          ["P/Y= 12.00"],
        ),
      ],
    },
    {
      id: "tvm-errors",
      title: "When there is no solution",
      blocks: [
        {
          p: "Error 5 means that no value fits the other four. Often a minus is missing: a loan that you receive and its payments need opposite signs. Press {{clr}} and store that value again with the right sign.",
        },
        example(
          "A payment without its minus",
          [
            step(
              "Store 12 in N, 1,000 in PV, 100 in PMT and 0 in FV. Compute I/Y.",
              "1 2 n 1 0 0 0 pv 1 0 0 pmt 0 fv cpt iy",
            ),
          ],
          ["Error 5"],
        ),
      ],
    },
  ],
};
