/*
 * Holds the guides for simple and compound interest as plain data. Each works one example on
 * several models, either as a written-out formula or with the money keys, and the results must
 * agree apart from the digits that a model shows: 1346.855007 on ti84 is 1,346.86 on ba2 and
 * hp12c. Methods with money keys empty them first, because a payment left over from earlier work
 * would change the answer.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The rate and the number of periods must use the same unit of time. For compound interest, ba2 is
 * told that a year has four periods, so it takes the yearly 6 with 20 quarters. On hp12c the i key
 * wants the rate of one period, so 6 enter 4 div makes 1.5 first. The f i function for simple
 * interest is different: it takes days in n and the yearly rate in i, and 1,200 × 0.05 × 90 ÷ 360
 * gives 15. In both cases chs makes the amount negative, so the answer comes out positive.
 */
export const interest: readonly Guide[] = [
  {
    id: "simple-interest",
    title: "Work out simple interest",
    course: "finance",
    summary: "Find the interest on an amount that you lend for some days.",
    tags: ["I = Prt", "how do I calculate interest", "days", "lend", "deposit", "bank year"],
    intro: [
      "Simple interest is the amount × the yearly rate × the time in years. You lend 1,200 at 5% a year for 90 days. Many banks count 360 days as a year, so the time is 90 ÷ 360.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Multiply the amount, the rate and the time.",
            "1 2 0 0 mul 0 dot 0 5 mul 9 0 div 3 6 0 enter",
          ),
        ],
        expect: ["1200*0.05*90/360 15"],
      },
      {
        model: "casio991",
        steps: [
          step("Multiply the amount, the rate and the time.", "1 2 0 0 mul 0 dot 0 5 mul 9 0 div 3 6 0 eq"),
        ],
        expect: ["1200×0.05×90÷360 15"],
      },
      {
        model: "hp15c",
        steps: [
          step("Find the interest for a whole year.", "1 2 0 0 enter dot 0 5 mul"),
          step("Take 90 of its 360 days.", "9 0 mul 3 6 0 div"),
        ],
        expect: ["15.0000"],
      },
      {
        model: "hp12c",
        label: "INT key",
        steps: [
          step(
            "Empty the money keys. Then enter 90 days, 5% a year and the 1,200 that you lend.",
            `${openers.hp12c.moneyKeys} 9 0 n 5 i 1 2 0 0 chs pv`,
          ),
          step("Ask for the simple interest.", "f i"),
        ],
        expect: ["15.00"],
        notes: ["For a year of 365 days, press R↓ and x⇄y. The interest is then 14.79."],
      },
    ],
    related: ["compound-interest", "percentages"],
  },
  {
    id: "compound-interest",
    title: "Work out compound interest",
    course: "finance",
    summary: "See how money grows when the interest earns interest too.",
    tags: ["growth", "quarterly", "compounding", "savings", "interest on interest", "investment"],
    intro: [
      "You put 1,000 into an account for five years. It pays 6% a year, and the interest is added every three months.",
      "So each quarter brings a quarter of the 6%, which is 1.5%. Five years have 20 quarters: the amount is multiplied by 1.015 twenty times.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [step("Multiply 1,000 by 1.015 to the power of 20.", "1 0 0 0 mul 1 dot 0 1 5 pow 2 0 enter")],
        expect: ["1000*1.015^20 1346.855007"],
      },
      {
        model: "casio991",
        steps: [step("Multiply 1,000 by 1.015 to the power of 20.", "1 0 0 0 mul 1 dot 0 1 5 pow 2 0 eq")],
        expect: ["1000×1.015^(20) 1346.855007"],
      },
      {
        model: "ba2",
        steps: [
          step("Empty the money keys and set four interest periods a year.", "2nd fv 2nd iy 4 enter 2nd cpt"),
          step("Enter 20 quarters, 6% a year and the 1,000 that you pay in.", "2 0 n 6 iy 1 0 0 0 neg pv"),
          step("Ask for the amount at the end.", "cpt fv"),
        ],
        expect: ["FV= 1,346.86"],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys. Then enter 20 quarters and a quarter of the 6%.",
            `${openers.hp12c.moneyKeys} 2 0 n 6 enter 4 div i`,
          ),
          step("Enter the 1,000 that you pay in and ask for the amount at the end.", "1 0 0 0 chs pv fv"),
        ],
        expect: ["1,346.86"],
      },
    ],
    tips: [
      "If the interest is added once a year, you end up with 1,338.23. Adding it more often earns more.",
    ],
    related: ["simple-interest", "interest-conversion", "exponential-growth"],
  },
];
