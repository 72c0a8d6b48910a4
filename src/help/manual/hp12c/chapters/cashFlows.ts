/*
 * Explains cash flows in the manual, from entering them to judging an investment by net present
 * value and internal rate of return. Two key scripts hold the flows that several examples share,
 * and template strings append the keys that ask each question. A script has to come first in its
 * string, because "g pv" starts a new list and "g pmt" adds to it. The scripts end without a
 * space, so each template supplies one before its own keys. Changing an amount in a script moves
 * the result of each example built on it, and the timeline and instructions repeat the amounts by
 * hand.
 */
import type { ManualChapter } from "../../../records.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** 10,000 paid, then 3,000, 4,200 and 6,800 received. */
const projectScript = "10000 chs g pv 3000 g pmt 4200 g pmt 6800 g pmt";

/** Two rates balance these flows: 100 % and 200 %. */
const twoRatesScript = "1000 chs g pv 5000 g pmt 6000 chs g pmt";

/**
 * Register numbers match the flow numbers, which is why "4500 sto 2" corrects the second year: the
 * value at 10 % rises by 300 ÷ 1.21 = 247.93, from 1,307.29 to 1,555.22. The two-rate flows
 * balance at 100 %, as −1000 + 5000 ÷ 2 − 6000 ÷ 4 = 0, and at 200 %, as −1000 + 5000 ÷ 3 − 6000 ÷
 * 9 = 0, so only the typed guess selects the answer. "g fv" sets the repeat count of the flow
 * stored just before it, so it must follow its "g pmt". Diagram amounts use a typographic minus,
 * while expected display texts use a plain hyphen.
 */
export const cashFlows: ManualChapter = {
  id: "cash-flows",
  title: "Cash flows: NPV and IRR",
  summary: "Judge an investment whose payments differ from year to year.",
  sections: [
    {
      id: "what-cash-flows-are",
      title: "What cash flows are",
      blocks: [
        {
          p: "An investment costs money today and brings money later, often a different amount each year. Each amount is a cash flow.",
        },
        {
          p: "NPV tells what all flows together are worth today. IRR tells what interest the investment earns.",
        },
      ],
    },
    {
      id: "enter-flows",
      title: "Enter the flows",
      blocks: [
        {
          p: "{{g pv}} stores the first flow and starts a new list. {{g pmt}} stores each later one.",
        },
        {
          diagram: {
            kind: "timeline",
            caption: "You pay 10,000 and receive money for three years.",
            periods: 3,
            flows: [
              { at: 0, amount: "−10,000", label: "CF₀", out: true },
              { at: 1, amount: "+3,000", label: "CF₁" },
              { at: 2, amount: "+4,200", label: "CF₂" },
              { at: 3, amount: "+6,800", label: "CF₃" },
            ],
          },
        },
        rpnManualExample(
          "Store the four flows and count them",
          [
            [
              "Type 10000, press CHS and g CF₀. Store 3000, 4200 and 6800 with g CFj each, then press RCL n.",
              `${projectScript} rcl n`,
            ],
          ],
          ["3.00"],
          { result: "3.00: three flows after the first one" },
        ),
        {
          p: "The flows stand in the registers R0, R1, R2 and so on. To correct one, store the right amount there.",
        },
        rpnManualExample(
          "Correct the second year to 4,500",
          [
            [
              "Store the four flows as above, then 4500 with STO 2. Store 10 in i and press f NPV.",
              `${projectScript} 4500 sto 2 10 i f pv`,
            ],
          ],
          ["1,555.22"],
        ),
      ],
    },
    {
      id: "npv",
      title: "What an investment is worth today",
      blocks: [
        {
          p: "Store the interest that you could get elsewhere in {{i}} and press {{f pv}}. Above 0, the investment is better. PV keeps the answer.",
        },
        {
          math: String.raw`NPV=CF_0+\frac{CF_1}{1+i}+\frac{CF_2}{(1+i)^2}+\cdots`,
          caption: "Later money counts less.",
        },
        rpnManualExample(
          "The investment at 10 %",
          [
            [
              "Type 10000, press CHS and g CF₀, and store 3000, 4200 and 6800 with g CFj. Store 10 in i and press f NPV.",
              `${projectScript} 10 i f pv`,
            ],
          ],
          ["1,307.29"],
          { result: "1,307.29: better than 10 % elsewhere" },
        ),
        rpnManualExample(
          "The same investment at 20 %",
          [
            [
              "Store the four flows in the same way. Store 20 in i and press f NPV.",
              `${projectScript} 20 i f pv`,
            ],
          ],
          ["-648.15"],
        ),
      ],
    },
    {
      id: "irr",
      title: "What interest an investment earns",
      blocks: [
        {
          p: "{{f fv}} finds the rate for one period at which NPV is 0, and stores it in {{i}}. Where several rates fit, type a guess and press {{rcl}} {{g}} {{rs}} for the one near it.",
        },
        { math: String.raw`CF_0+\frac{CF_1}{1+IRR}+\frac{CF_2}{(1+IRR)^2}+\cdots=0` },
        rpnManualExample(
          "The rate of the investment",
          [
            [
              "Type 10000, press CHS and g CF₀, and store 3000, 4200 and 6800 with g CFj. Press f IRR.",
              `${projectScript} f fv`,
            ],
          ],
          ["16.34"],
        ),
        rpnManualExample(
          "1,000 becomes 1,100 in a year",
          [
            [
              "Type 1000, press CHS and g CF₀. Store 1100 with g CFj and press f IRR.",
              "1000 chs g pv 1100 g pmt f fv",
            ],
          ],
          ["10.00"],
        ),
        rpnManualExample(
          "A yearly rate from monthly flows",
          [
            [
              "Type 1000, press CHS and g CF₀; store 90 with g CFj and 12 with g Nj. Press f IRR and multiply by 12.",
              "1000 chs g pv 90 g pmt 12 g fv f fv 12 mul",
            ],
          ],
          ["14.45"],
        ),
        rpnManualExample(
          "Flows with two rates: a first guess of 90 % finds 100 %",
          [
            [
              "Store −1000 with g CF₀, then 5000 and −6000 with g CFj. Type 90 as your first guess and press RCL g R/S.",
              `${twoRatesScript} 90 rcl g rs`,
            ],
          ],
          ["100.00"],
        ),
        rpnManualExample(
          "A first guess of 220 % finds the other rate, 200 %",
          [
            [
              "Store the same three flows. Type 220 as your first guess and press RCL g R/S.",
              `${twoRatesScript} 220 rcl g rs`,
            ],
          ],
          ["200.00"],
        ),
      ],
    },
    {
      id: "repeated-flows",
      title: "The same flow several times",
      blocks: [
        { p: "Store the flow once, type how often it comes in a row and press {{g fv}}." },
        {
          diagram: {
            kind: "timeline",
            caption: "You pay 1,000 and receive 300 three times.",
            periods: 3,
            flows: [
              { at: 0, amount: "−1,000", label: "CF₀", out: true },
              { at: 1, amount: "+300" },
              { at: 2, amount: "+300" },
              { at: 3, amount: "+300" },
            ],
          },
        },
        rpnManualExample(
          "Three times 300 at 5 %",
          [
            [
              "Type 1000, press CHS and g CF₀; store 300 with g CFj and 3 with g Nj. Store 5 in i and press f NPV.",
              "1000 chs g pv 300 g pmt 3 g fv 5 i f pv",
            ],
          ],
          ["-183.03"],
        ),
      ],
    },
    {
      id: "cashflow-errors",
      title: "Limits",
      blocks: [
        {
          list: [
            "One first flow and up to 19 later ones. One more gives Error 6.",
            "A flow repeats 1 to 99 times. Other numbers give Error 6.",
            "IRR needs money in and money out. Without both you see Error 7.",
          ],
        },
        rpnManualExample(
          "A flow that comes 100 times",
          [
            [
              "Type 1000, press CHS and g CF₀, and store 300 with g CFj. Type 100 and press g Nj.",
              "1000 chs g pv 300 g pmt 100 g fv",
            ],
          ],
          ["Error 6"],
        ),
        {
          note: "Flows use the storage registers from R0 upwards. They write over what you have stored there.",
        },
      ],
    },
  ],
};
