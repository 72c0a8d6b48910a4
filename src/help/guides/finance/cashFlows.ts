/*
 * Holds the guides for investments with uneven returns, which work on a list of cash flows instead
 * of the five money keys. Both use the same machine, first to value it at a given rate and then to
 * find the rate at which that value is zero. The ba2 keys for the list stand here once as a
 * constant for the rate of return, and again in the other guide, split over two steps so that each
 * part can be explained. If an amount changes, both places and the hp12c keys must follow.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/** The worksheet of Classic Financial II with −1,000, 300, 400 and 500; the frequencies stay at 1. */
const flowsOnBa2 = `${openers.ba2.cashFlows} 1 0 0 0 neg enter down 3 0 0 enter down down 4 0 0 enter down down 5 0 0 enter`;

/**
 * The first amount on ba2 has no line for how often it repeats, so one down leads on from it,
 * while the later ones need two. What you pay must be negative, by neg or chs, or there is nothing
 * to weigh the returns against. At 8% the returns are worth 277.78 + 342.94 + 396.92 = 1,017.63
 * today, which leaves 17.63. At 9% they fall just short of 1,000, so the 8.90 of the second guide
 * lies between the two.
 */
export const cashFlows: readonly Guide[] = [
  {
    id: "npv",
    title: "Decide if an investment is worth it",
    course: "finance",
    summary: "Compare what you pay today with what comes back over the next years.",
    tags: [
      "NPV",
      "VAN",
      "VPL",
      "VPN",
      "net present value",
      "cash flow",
      "discount rate",
      "investment",
      "project",
    ],
    intro: [
      "You pay 1,000 for a machine. It earns 300 after one year, 400 after two and 500 after three. Your money could earn 8% elsewhere.",
      "The net present value turns all of this into today's money. Above zero, the machine beats the 8%.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step(
            "Open an empty list of cash flows and enter the 1,000 that you pay.",
            `${openers.ba2.cashFlows} 1 0 0 0 neg enter`,
          ),
          step(
            "Enter the three amounts that come back. The extra ↓ passes the line that says how often an amount repeats.",
            "down 3 0 0 enter down down 4 0 0 enter down down 5 0 0 enter",
          ),
          step("Open NPV and enter the 8%.", "npv 8 enter"),
          step("Go down to the result line and work it out.", "down cpt"),
        ],
        expect: ["NPV= 17.63"],
      },
      {
        model: "hp12c",
        steps: [
          step("Enter the 1,000 that you pay. CF₀ starts a new list.", "1 0 0 0 chs g pv"),
          step("Add the three amounts that come back.", "3 0 0 g pmt 4 0 0 g pmt 5 0 0 g pmt"),
          step("Enter the 8% and ask for the net present value.", "8 i f pv"),
        ],
        expect: ["17.63"],
      },
    ],
    tips: ["Try 9% as well. The result falls below zero, so at that rate the machine is not worth it."],
    related: ["irr", "present-value"],
  },
  {
    id: "irr",
    title: "Find the rate of return",
    course: "finance",
    summary: "See which yearly rate an investment with uneven returns earns.",
    tags: ["IRR", "TIR", "TRI", "internal rate of return", "yield", "cash flow", "investment"],
    intro: [
      "You pay 1,000 for a machine. It earns 300 after one year, 400 after two and 500 after three.",
      "The internal rate of return is the rate at which you would come out even. If your money earns less elsewhere, the machine is the better choice.",
    ],
    methods: [
      {
        model: "ba2",
        steps: [
          step("Open an empty list of cash flows and enter all four amounts.", flowsOnBa2),
          step("Open IRR and work it out.", "irr cpt"),
        ],
        expect: ["IRR= 8.90"],
      },
      {
        model: "hp12c",
        steps: [
          step(
            "Enter the 1,000 that you pay, then the three amounts that come back.",
            "1 0 0 0 chs g pv 3 0 0 g pmt 4 0 0 g pmt 5 0 0 g pmt",
          ),
          step("Ask for the rate of return.", "f fv"),
        ],
        expect: ["8.90"],
      },
    ],
    tips: ["If you have to pay again later on, there may be more than one rate. Then look at NPV instead."],
    related: ["npv", "solve-interest-rate"],
  },
];
