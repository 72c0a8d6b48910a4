/*
 * Holds finance guides that mostly need no money keys: worksheets on ba2, stack arithmetic or
 * built-in functions on hp12c, and plain expressions on the other models. A method on ba2 starts
 * with an opener that leads to an empty worksheet, then walks through its lines with up and down,
 * entering values and pressing cpt on the line to be found. The methods of a guide solve the same
 * example, so their results must agree apart from the digits shown: 12.68 on ba2 and hp12c is
 * 12.68250301 on ti84.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The number of down presses counts worksheet lines, so each one matters. In the bond guide four
 * of them pass the redemption value, the day count and the coupon frequency to reach the yield;
 * the example relies on those staying at 100 and twice a year. On hp12c the stack carries the
 * values: for the margin, 50 enter enter leaves spare copies of 50, 40 sub makes 10, and pctT
 * compares it with the 50 below, which gives 20. Dates are month, point, two-digit day and year:
 * 3.0126 on ba2, but 3.012026 on hp12c.
 */
export const business: readonly Guide[] = [
  {
    id: "percent-change",
    title: "Find the percentage change",
    course: "finance",
    summary: "Work out by how many percent a price has gone up or down.",
    tags: [
      "percent change",
      "increase",
      "decrease",
      "rise",
      "price",
      "discount",
      "delta percent",
      "inflation",
    ],
    intro: [
      "A ticket used to cost 80 and now costs 92. The change is 12. Compare it with the old price: 12 ÷ 80 × 100 gives the percentage change.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Divide the change by the old price and multiply by 100.",
            "lparen 9 2 sub 8 0 rparen div 8 0 mul 1 0 0 enter",
          ),
        ],
        expect: ["(92−80)/80*100 15"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Divide the change by the old price and multiply by 100.",
            "lparen 9 2 sub 8 0 rparen div 8 0 mul 1 0 0 eq",
          ),
        ],
        expect: ["(92−80)÷80×100 15"],
      },
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty percentage change worksheet. Enter the old and the new price.",
            `${openers.ba2.percentChange} 8 0 enter down 9 2 enter`,
          ),
          step("Go down to the change and work it out.", "down cpt"),
        ],
        expect: ["%CH= 15.00"],
      },
      {
        model: "hp12c",
        steps: [
          step("Key in the old price.", "8 0 enter"),
          step("Key in the new price and ask for the change.", "9 2 dpct"),
        ],
        expect: ["15.00"],
        notes: [
          "The old price stays in the stack. To compare another one with it, press CLx, key in the price and press Δ%.",
        ],
      },
    ],
    tips: ["A rise of 15% and then a fall of 15% don't cancel out: 92 less 15% is 78.20, not 80."],
    related: ["percentages", "profit-margin"],
  },
  {
    id: "depreciation",
    title: "Work out depreciation",
    course: "finance",
    summary: "Find out how much value a machine loses each year.",
    tags: ["straight line", "SL", "book value", "salvage", "asset", "accounting", "write off"],
    intro: [
      "A machine costs 10,000. After five years it can still be sold for 1,000, so it loses 9,000 in that time.",
      "Straight-line depreciation spreads the loss evenly: every year takes the same share.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty depreciation worksheet and enter a life of 5 years.",
            `${openers.ba2.depreciation} down 5 enter`,
          ),
          step(
            "Pass the starting month. Then enter the cost and what the machine is worth at the end.",
            "down down 1 0 0 0 0 enter down 1 0 0 0 enter",
          ),
          step("Go down past year 1 to its depreciation.", "down down"),
        ],
        expect: ["DEP= 1,800.00"],
        notes: ["Press ↓ once more to see what the machine is worth after the first year: 8,200."],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys. Then enter the cost, the value at the end and the life of 5 years.",
            `${openers.hp12c.moneyKeys} 1 0 0 0 0 pv 1 0 0 0 fv 5 n`,
          ),
          step("Ask for the straight-line depreciation of year 1.", "1 f pctT"),
        ],
        expect: ["1,800.00"],
        notes: [
          "Press x⇄y to see what is left to lose: 7,200.",
          "For another year, key in its number and press f and SL again.",
        ],
      },
    ],
    related: ["tvm-basics", "percent-change"],
  },
  {
    id: "bond-price",
    title: "Find the price of a bond",
    course: "finance",
    summary: "Work out what to pay for a bond when you know the return that you want.",
    tags: ["coupon", "yield", "maturity", "redemption", "settlement", "fixed income", "accrued interest"],
    intro: [
      "A bond pays interest, called the coupon, and gives back 100 at the end. This one pays 6% a year, half of it every six months, until 15 June 2036.",
      "You buy it on 15 June 2026 and want a return of 5% a year. Prices are given for each 100 that the bond pays back.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty bond worksheet. Enter the day you buy, the coupon and the day the bond ends.",
            `${openers.ba2.bond} 6 dot 1 5 2 6 enter down 6 enter down 6 dot 1 5 3 6 enter`,
          ),
          step("Go down to the yield and enter 5%.", "down down down down 5 enter"),
          step("Go down to the price and work it out.", "down cpt"),
        ],
        expect: ["PRI= 107.79"],
      },
      {
        model: "hp12c",
        steps: [
          step("Enter the yield of 5% and the coupon of 6%.", "5 i 6 pmt"),
          step(
            "Set dates with the month first. Then key in the day you buy and the day the bond ends.",
            `${openers.hp12c.monthFirst} 6 dot 1 5 2 0 2 6 enter 6 dot 1 5 2 0 3 6`,
          ),
          step("Ask for the price.", "f yx"),
        ],
        expect: ["107.79"],
        notes: [
          "If you buy between two coupon days, you also pay the interest since the last one. Press x⇄y to see it; here it is 0.",
        ],
      },
    ],
    tips: ["The bond pays more than the 5% that you ask for, so it costs more than 100."],
    related: ["days-between-dates", "npv"],
  },
  {
    id: "days-between-dates",
    title: "Count the days between two dates",
    course: "finance",
    summary: "Let the calculator count the days, leap years included.",
    tags: ["calendar", "date", "how many days", "leap year", "countdown", "DBD"],
    intro: ["How many days are there from 1 March to 24 December 2026?"],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty date worksheet and enter both dates.",
            `${openers.ba2.dates} 3 dot 0 1 2 6 enter down 1 2 dot 2 4 2 6 enter`,
          ),
          step("Go down to the number of days and work it out.", "down cpt"),
        ],
        expect: ["DBD= 298.00"],
        result: "DBD = 298.00: there are 298 days between the two dates.",
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Set dates with the month first, then key in the first date.",
            `${openers.hp12c.monthFirst} 3 dot 0 1 2 0 2 6 enter`,
          ),
          step("Key in the second date and ask for the days.", "1 2 dot 2 4 2 0 2 6 g eex"),
        ],
        expect: ["298.00"],
        notes: ["Press x⇄y to see the count with 30 days in every month: 293."],
      },
    ],
    tips: [
      "Type the month, a point, then two digits for the day. The year has two digits on Classic Financial II and four on RPN Financial 12.",
    ],
    related: ["simple-interest", "bond-price"],
  },
  {
    id: "interest-conversion",
    title: "Find the effective interest rate",
    course: "finance",
    summary: "See what a yearly rate really costs when interest is added every month.",
    tags: ["nominal rate", "EFF", "APR", "APY", "compounding", "credit card"],
    intro: [
      "A credit card charges 12% a year, added monthly. That is 1% each month, and from the second month on you pay interest on the interest too. The effective rate says what this makes in a year.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty interest conversion worksheet and enter the 12%.",
            `${openers.ba2.interestConversion} 1 2 enter`,
          ),
          step("Go down to C/Y and enter 12 interest periods a year.", "down down 1 2 enter"),
          step("Go back up to the effective rate and work it out.", "up cpt"),
        ],
        expect: ["EFF= 12.68"],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Empty the money keys and let 100 grow for 12 months at 12% a year.",
            `${openers.hp12c.moneyKeys} 1 2 n 1 2 g i 1 0 0 chs pv fv`,
          ),
          step("Take away the 100. What is left is the rate in percent.", "1 0 0 sub"),
        ],
        expect: ["12.68"],
      },
      {
        model: "ti84",
        steps: [
          step(
            "Let 1 grow by 1% twelve times, take away the 1 and multiply by 100.",
            "lparen 1 dot 0 1 pow 1 2 sub 1 rparen mul 1 0 0 enter",
          ),
        ],
        expect: ["(1.01^12−1)*100 12.68250301"],
      },
    ],
    related: ["compound-interest", "tvm-basics"],
  },
  {
    id: "break-even",
    title: "Find the break-even point",
    course: "finance",
    summary: "How many do you have to sell before you stop losing money?",
    tags: ["fixed cost", "variable cost", "quantity", "profit", "business", "sales"],
    intro: [
      "Your class prints T-shirts. The printing screen costs 240, each shirt costs 7, and you sell it for 12.",
      "So every shirt brings in 5. At the break-even point, these 5s have paid for the screen.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty break-even worksheet. Enter the fixed cost, the cost of one shirt and its price.",
            `${openers.ba2.breakEven} 2 4 0 enter down 7 enter down 1 2 enter`,
          ),
          step("Pass the profit, which stays at 0, and work out the quantity.", "down down cpt"),
        ],
        expect: ["Q= 48.00"],
      },
      {
        model: "hp12c",
        steps: [
          step("Key in the fixed cost, then find what one shirt brings in.", "2 4 0 enter 1 2 enter 7 sub"),
          step("Divide.", "div"),
        ],
        expect: ["48.00"],
      },
      {
        model: "casio991",
        steps: [
          step("Divide the fixed cost by what one shirt brings in.", "2 4 0 div lparen 1 2 sub 7 rparen eq"),
        ],
        expect: ["240÷(12−7) 48"],
      },
    ],
    tips: ["To plan for a profit of 100, add it to the fixed cost: 340 ÷ 5 makes 68 shirts."],
    related: ["profit-margin", "percent-change"],
  },
  {
    id: "profit-margin",
    title: "Work out margin and markup",
    course: "finance",
    summary: "Compare your profit with the price and with the cost.",
    tags: ["profit", "selling price", "cost", "gross margin", "retail", "mark-up"],
    intro: [
      "You buy a lamp for 40 and sell it for 50, so you earn 10. The margin compares the 10 with the price: 10 ÷ 50 is 20%. The markup compares it with the cost: 10 ÷ 40 is 25%.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty profit worksheet. Enter the cost and the selling price.",
            `${openers.ba2.profit} 4 0 enter down 5 0 enter`,
          ),
          step("Go down to the margin and work it out.", "down cpt"),
        ],
        expect: ["MAR= 20.00"],
        notes: ["For the markup, use the %CH worksheet with 40 as the old and 50 as the new value."],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Key in the price twice, take away the cost and ask what percent of the price is left.",
            "5 0 enter enter 4 0 sub pctT",
          ),
        ],
        expect: ["20.00"],
      },
      {
        model: "ti84",
        steps: [
          step(
            "Divide the profit by the price and multiply by 100.",
            "lparen 5 0 sub 4 0 rparen div 5 0 mul 1 0 0 enter",
          ),
        ],
        expect: ["(50−40)/50*100 20"],
      },
    ],
    related: ["break-even", "percent-change", "percentages"],
  },
];
