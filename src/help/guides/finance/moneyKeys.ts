/*
 * Holds the guides for the five money keys as plain data. Each describes a loan or a saving,
 * enters the known numbers on ba2 and hp12c and asks for the missing one. The methods begin by
 * emptying the keys, since a value left in one that the example doesn't mention would still count.
 * Openers for one period a year serve the yearly examples, and monthlyPayments serves those with a
 * payment each month. A guide must take the one that fits its rate and its number of periods, or
 * the result is wrong without an error.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { monthlyPayments } from "./keys.ts";

/**
 * On ba2 the rate is entered per year and cpt comes before the key to be found; on hp12c pressing
 * that key is enough, and g i turns 6% a year into 0.5 a month. Money received is positive and
 * money paid is negative, so a loan of 20,000 gives −386.66. The schedule uses the stored payment,
 * so it must be worked out first. Its first year adds up: 1,103.81 + 3,536.11 = 12 × 386.66. The
 * step with empty keys there just reads the stack. Asked for n, hp12c rounds 40.75 up to 41.
 */
export const moneyKeys: readonly Guide[] = [
  {
    id: "tvm-basics",
    title: "Get to know the five money keys",
    course: "finance",
    summary: "Learn what N, I/Y, PV, PMT and FV stand for, and when an amount is negative.",
    tags: [
      "time value of money",
      "TVM",
      "cash flow sign",
      "negative",
      "present value",
      "future value",
      "payment",
      "interest rate",
      "lump sum",
    ],
    intro: [
      "Loans and savings are described by five numbers: how many periods (N), the interest rate (I/Y, or i), the amount at the start (PV), the regular payment (PMT) and the amount at the end (FV). Enter the ones you know, and the calculator finds the missing one.",
      "The sign says which way the money goes. What you pay out is negative, what you receive is positive. Say you put 1,000 into a savings account for 3 years at 5% a year.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step("Empty the money keys and set one interest period a year.", openers.ba2.moneyKeys),
          step("Enter 3 years at 5%.", "3 n 5 iy"),
          step("You pay 1,000 into the account, so make it negative.", "1 0 0 0 neg pv"),
          step("Ask for the amount at the end.", "cpt fv"),
        ],
        expect: ["FV= 1,157.63"],
        notes: ["FV is positive because this money comes back to you."],
      },
      {
        model: "hp12c",
        steps: [
          step("Empty the money keys, then enter 3 years at 5%.", `${openers.hp12c.moneyKeys} 3 n 5 i`),
          step("You pay 1,000 into the account, so make it negative.", "1 0 0 0 chs pv"),
          step("Ask for the amount at the end.", "fv"),
        ],
        expect: ["1,157.63"],
        notes: [
          "The i key takes the rate for one period. Here a period is a year, so it is the yearly rate.",
        ],
      },
    ],
    tips: [
      "To see what a money key holds, press RCL and then the key.",
      "Error 5 often means that two amounts have the same sign where one of them should be negative.",
    ],
    related: ["loan-payment", "savings-future-value", "present-value"],
  },
  {
    id: "loan-payment",
    title: "Work out a loan payment",
    course: "finance",
    summary: "Find out what you pay each month to clear a loan.",
    tags: ["PMT", "monthly payment", "car loan", "mortgage", "instalment", "borrow"],
    intro: [
      "You borrow 20,000 for a car at 6% a year and pay it back over five years. That makes 60 monthly payments, all of the same size.",
      "You receive the 20,000, so it is positive. The payments leave your pocket, so the answer is negative.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step("Empty the money keys and set a payment at the end of every month.", monthlyPayments.ba2),
          step("Enter 60 payments and 6% a year.", "6 0 n 6 iy"),
          step("Enter the 20,000 that you receive.", "2 0 0 0 0 pv"),
          step("Ask for the payment.", "cpt pmt"),
        ],
        expect: ["PMT= -386.66"],
        result: "PMT = −386.66: you pay 386.66 each month.",
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys and set payments at the end of the month. Then enter 60 payments and 6% a year, which the 12÷ key turns into a monthly rate.",
            `${monthlyPayments.hp12c} 6 0 n 6 g i`,
          ),
          step("Enter the 20,000 that you receive.", "2 0 0 0 0 pv"),
          step("Ask for the payment.", "pmt"),
        ],
        expect: ["-386.66"],
      },
    ],
    tips: [
      "Sixty payments of 386.66 add up to 23,199.60, so borrowing costs you 3,199.60.",
      "Try it again with 72 payments. Each one is smaller, but you pay more interest in all.",
    ],
    related: ["amortization-schedule", "number-of-payments", "solve-interest-rate"],
  },
  {
    id: "amortization-schedule",
    title: "See where your loan payments go",
    course: "finance",
    summary: "Split a year of payments into interest and the part that pays off the loan.",
    tags: ["amortisation", "amortization", "principal", "balance", "interest paid", "mortgage"],
    intro: [
      "Each payment on a loan does two jobs. One part pays the interest, and the rest makes the loan smaller.",
      "This is the first year of a loan of 20,000 at 6% a year, paid back in 60 monthly payments.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Empty the money keys, set a payment at the end of every month and enter the loan.",
            `${monthlyPayments.ba2} 6 0 n 6 iy 2 0 0 0 0 pv`,
          ),
          step("Work out the monthly payment first.", "cpt pmt"),
          step("Open the payment schedule and choose payments 1 to 12.", "2nd pv 1 enter down 1 2 enter"),
          step("Go down past the balance and the principal to the interest.", "down down down"),
        ],
        expect: ["INT= -1,103.81"],
        result:
          "INT = −1,103.81: this is the interest of the first year. Press ↑ to see the 3,536.11 that you paid off.",
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys, enter the loan and work out the monthly payment.",
            `${monthlyPayments.hp12c} 6 0 n 6 g i 2 0 0 0 0 pv pmt`,
          ),
          step("Ask for the first 12 payments.", "1 2 f n"),
          step(
            "Read the stack from the bottom up: the interest, the amount paid off and the number of payments.",
            "",
          ),
        ],
        expect: ["-1,103.81", "-3,536.11", "12.00"],
        notes: [
          "PV now holds what you still owe. For the second year, key in 12 and press f and AMORT again.",
        ],
      },
    ],
    tips: [
      "For the second year on Classic Financial II, open the schedule again and enter 13 for P1 and 24 for P2.",
    ],
    related: ["loan-payment", "tvm-basics"],
  },
  {
    id: "savings-future-value",
    title: "How much will my savings grow to?",
    course: "finance",
    summary: "Save the same amount every month and see what you have at the end.",
    tags: ["FV", "annuity", "monthly deposit", "saving", "pension", "future value", "retirement"],
    intro: [
      "You save 100 at the end of every month for ten years. The account pays 4% a year, added monthly.",
      "The 100 leaves your pocket each month, so it is negative. The savings come back to you, so they are positive.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step("Empty the money keys and set a payment at the end of every month.", monthlyPayments.ba2),
          step("Enter 120 months and 4% a year.", "1 2 0 n 4 iy"),
          step("Enter the 100 that you pay in each month.", "1 0 0 neg pmt"),
          step("Ask for the amount at the end.", "cpt fv"),
        ],
        expect: ["FV= 14,724.98"],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys and set payments at the end of the month. Then enter 10 years and 4% a year: 12× and 12÷ turn them into months.",
            `${monthlyPayments.hp12c} 1 0 g n 4 g i`,
          ),
          step("Enter the 100 that you pay in each month.", "1 0 0 chs pmt"),
          step("Ask for the amount at the end.", "fv"),
        ],
        expect: ["14,724.98"],
      },
    ],
    tips: ["You pay in 12,000 yourself. The other 2,724.98 is interest."],
    related: ["present-value", "compound-interest", "tvm-basics"],
  },
  {
    id: "present-value",
    title: "Find out what to put aside today",
    course: "finance",
    summary: "Start from an amount that you need later and work back to today.",
    tags: ["PV", "discount", "target", "savings goal", "lump sum"],
    intro: [
      "You need 10,000 in five years, and your bank pays 4% a year. The amount to put aside today is called the present value.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step("Empty the money keys and set one interest period a year.", openers.ba2.moneyKeys),
          step("Enter 5 years, 4% and the 10,000 that you want to receive.", "5 n 4 iy 1 0 0 0 0 fv"),
          step("Ask for the amount today.", "cpt pv"),
        ],
        expect: ["PV= -8,219.27"],
        result: "PV = −8,219.27: you pay in 8,219.27 today.",
      },
      {
        model: "hp12c",
        steps: [
          step("Empty the money keys, then enter 5 years at 4%.", `${openers.hp12c.moneyKeys} 5 n 4 i`),
          step("Enter the 10,000 that you want to receive.", "1 0 0 0 0 fv"),
          step("Ask for the amount today.", "pv"),
        ],
        expect: ["-8,219.27"],
      },
    ],
    related: ["savings-future-value", "tvm-basics", "npv"],
  },
  {
    id: "solve-interest-rate",
    title: "Find the interest rate",
    course: "finance",
    summary: "Work out the yearly rate from what you put in and what you get back.",
    tags: ["I/Y", "rate of growth", "double your money", "yield", "CAGR"],
    intro: ["You invest 1,000 and have 2,000 ten years later. Which yearly rate doubles your money?"],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Empty the money keys and set one interest period a year. Then enter 10 years, the 1,000 that you pay and the 2,000 that you get.",
            `${openers.ba2.moneyKeys} 1 0 n 1 0 0 0 neg pv 2 0 0 0 fv`,
          ),
          step("Ask for the rate.", "cpt iy"),
        ],
        expect: ["I/Y= 7.18"],
        result: "I/Y = 7.18: your money grows by 7.18% a year.",
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys. Then enter 10 years, the 1,000 that you pay and the 2,000 that you get.",
            `${openers.hp12c.moneyKeys} 1 0 n 1 0 0 0 chs pv 2 0 0 0 fv`,
          ),
          step("Ask for the rate.", "i"),
        ],
        expect: ["7.18"],
      },
    ],
    tips: ["For a quick estimate, divide 72 by the years that doubling takes: 72 ÷ 10 is 7.2."],
    related: ["tvm-basics", "irr"],
  },
  {
    id: "number-of-payments",
    title: "Find out how long a loan takes",
    course: "finance",
    summary: "Choose what you can pay each month and see how many payments you need.",
    tags: ["N", "pay off", "how many months", "credit card", "debt"],
    intro: ["You owe 5,000 at 12% a year, and you can pay 150 a month. How many payments will it take?"],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Empty the money keys, set a payment at the end of every month and enter 12% a year.",
            `${monthlyPayments.ba2} 1 2 iy`,
          ),
          step("Enter the 5,000 that you owe and the 150 that you pay.", "5 0 0 0 pv 1 5 0 neg pmt"),
          step("Ask for the number of payments.", "cpt n"),
        ],
        expect: ["N= 40.75"],
        result: "N = 40.75: you make 40 full payments and a smaller last one.",
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys, set payments at the end of the month and enter 12% a year.",
            `${monthlyPayments.hp12c} 1 2 g i`,
          ),
          step("Enter the 5,000 that you owe and the 150 that you pay.", "5 0 0 0 pv 1 5 0 chs pmt"),
          step("Ask for the number of payments.", "n"),
        ],
        expect: ["41.00"],
        notes: ["This model rounds up to whole payments. The last one is smaller than the others."],
      },
    ],
    related: ["loan-payment", "tvm-basics"],
  },
];
