/*
 * Walks through loans, savings and simple interest with the five money keys, from what they mean
 * to how modes and old values change an answer. The examples follow one pattern: store the known
 * values, then press the key of the unknown one with no number typed before it, which makes the
 * calculator solve instead of store. Signs carry the direction of the money, so chs appears in
 * scripts wherever an amount is paid out. The 200,000 loan recurs in text, diagrams and examples,
 * and its setup keys come from a shared script, so its figures have to change together.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";
import { loanSetupScript } from "../keys.ts";

/**
 * Scripts that switch a mode also switch it back: g 7 is closed by g 8, and sto eex is pressed a
 * second time, because f swap clears the five values but leaves BEGIN and C on. A zero is typed
 * for an unused value, since an old one would still count; the last section relies on f swap for
 * that instead. The interest total is 360 × the payment + 200,000 and uses the payment's hidden
 * digits: the rounded 1,199.10 would give 231,676.00, not 231,676.38. Solving for n rounds up, so
 * about 40.7 months for the 5,000 loan shows as 41.
 */
export const timeValue: ManualChapter = {
  id: "tvm",
  title: "Time value of money",
  summary: "Loans, savings and leases: store four of the five numbers and get the fifth.",
  sections: [
    {
      id: "how-tvm-works",
      title: "Five keys for loans and savings",
      blocks: [
        {
          p: "Five numbers describe a loan or a savings plan. Store the four that you know, and the calculator finds the fifth.",
        },
        {
          diagram: {
            kind: "keymap",
            caption: "The keys for loans and savings.",
            keys: [
              { id: "n", label: "Number of periods; with {{g}}, years into months (12×)" },
              {
                id: "i",
                label: "Interest for each period; with {{g}}, a yearly rate into a monthly one (12÷)",
              },
              { id: "pv", label: "Money at the start" },
              { id: "pmt", label: "Money in each period" },
              { id: "fv", label: "Money at the end" },
              { id: "chs", label: "Makes money that you pay negative" },
            ],
          },
        },
        table(
          ["Key", "Meaning", "Good to know"],
          [
            ["{{n}}", "Number of periods", "In months when you pay monthly"],
            ["{{i}}", "Interest for each period", "In percent: 0.5 means 0.5 %"],
            ["{{pv}}", "Present value", "The amount of a loan, or a first deposit"],
            ["{{pmt}}", "Payment", "The same in every period"],
            ["{{fv}}", "Future value", "0 for a loan that you pay back in full"],
          ],
        ),
        {
          math: String.raw`PV+PMT\cdot\frac{1-(1+i)^{-n}}{i}+\frac{FV}{(1+i)^{n}}=0`,
          caption: "How the five belong together. Payments come at the end of each period.",
        },
        { see: ["tvm-basics", "loan-payment"] },
      ],
    },
    {
      id: "store-or-calculate",
      title: "Store or calculate",
      blocks: [
        { p: "Type a number and press one of the five keys: the number is stored there." },
        {
          p: "Press one of the five keys right after another one, without a number between: its value is calculated.",
        },
        flowDiagram("Four values go in, the fifth comes out.", [
          "Type the periods, {{n}}",
          "Type the rate, {{i}}",
          "Type the loan, {{pv}}",
          "Type 0, {{fv}}",
          "{{pmt}} calculates the payment",
        ]),
        { note: "To look at a stored value, press {{rcl}} and the key. Nothing is calculated then." },
      ],
    },
    {
      id: "sign-convention",
      title: "Money in and money out",
      blocks: [
        {
          p: "Money that you receive is positive, money that you pay is negative. A loan comes in once, and its payments go out.",
        },
        {
          diagram: {
            kind: "timeline",
            caption: "You receive 200,000 and pay 1,199.10 each month. The first four months are shown.",
            periods: 4,
            flows: [
              { at: 0, amount: "+200,000.00", label: "PV" },
              { at: 1, amount: "−1,199.10", label: "PMT", out: true },
              { at: 2, amount: "−1,199.10", label: "PMT", out: true },
              { at: 3, amount: "−1,199.10", label: "PMT", out: true },
              { at: 4, amount: "−1,199.10", label: "PMT", out: true },
            ],
          },
        },
      ],
    },
    {
      id: "monthly-conversion",
      title: "Years into months",
      blocks: [
        {
          p: "Most loans name years and a yearly rate, but are paid monthly. {{g n}} and {{g i}} convert both and store them.",
        },
        rpnManualExample("30 years in months", [["Type 30 and press g 12×.", "30 g n"]], ["360.00"]),
        rpnManualExample("6 % a year as a monthly rate", [["Type 6 and press g 12÷.", "6 g i"]], ["0.50"]),
      ],
    },
    {
      id: "loan-payment",
      title: "The payment of a loan",
      blocks: [
        { p: "You borrow 200,000 at 6 % a year and pay it back in 360 months. What do you pay each month?" },
        flowDiagram("What to press.", ["360 {{n}}", "6 {{g i}}", "200000 {{pv}}", "0 {{fv}}", "{{pmt}}"]),
        screen(
          "3 6 0 n 6 g i 2 0 0 0 0 0 pv 0 fv",
          "The loan is stored. The display shows the last value, 0 in FV.",
        ),
        rpnManualExample(
          "200,000 over 30 years at 6 %",
          [
            ["Store 360 in n and 6 with g 12÷. Store 200000 in PV and 0 in FV.", loanSetupScript],
            ["Press PMT for the monthly payment.", "pmt", true],
          ],
          ["-1,199.10"],
          { result: "-1,199.10: you pay 1,199.10 each month" },
        ),
        rpnManualExample(
          "All the interest of this loan",
          [
            [
              "Store the loan as above and press PMT. Multiply the payment by RCL n and add RCL PV.",
              `${loanSetupScript} pmt rcl n mul rcl pv add`,
            ],
          ],
          ["-231,676.38"],
          { result: "-231,676.38: you pay this much on top of the 200,000" },
        ),
        rpnManualExample(
          "A car for 18,000 over 4 years at 5.9 %",
          [
            [
              "Store 48 in n and 5.9 with g 12÷. Store 18000 in PV and 0 in FV, then press PMT.",
              "48 n 5.9 g i 18000 pv 0 fv pmt",
            ],
          ],
          ["-421.91"],
        ),
      ],
    },
    {
      id: "loan-balloon",
      title: "A loan with a last large payment",
      blocks: [
        {
          p: "Some loans leave an amount to pay at the end. Store it in FV, negative because you pay it.",
        },
        rpnManualExample(
          "25,000 over 5 years at 6 %, with 8,000 at the end",
          [
            [
              "Store 60 in n, 6 with g 12÷ and 25000 in PV. Type 8000, press CHS and FV, then PMT.",
              "60 n 6 g i 25000 pv 8000 chs fv pmt",
            ],
          ],
          ["-368.66"],
        ),
      ],
    },
    {
      id: "loan-amount",
      title: "How much you can borrow",
      blocks: [
        { p: "You know what you can pay each month. Store it in PMT, negative, and ask for PV." },
        rpnManualExample(
          "1,500 a month for 30 years at 6 %",
          [
            [
              "Store 360 in n and 6 with g 12÷. Type 1500, press CHS and PMT, store 0 in FV and press PV.",
              "360 n 6 g i 1500 chs pmt 0 fv pv",
            ],
          ],
          ["250,187.42"],
          { result: "250,187.42: you can borrow this much" },
        ),
      ],
    },
    {
      id: "savings-fv",
      title: "What a deposit grows to",
      blocks: [
        { p: "You put money into an account once and leave it there. PMT is 0, and FV is the answer." },
        { math: String.raw`FV=-PV\,(1+i)^n` },
        {
          diagram: {
            kind: "timeline",
            caption: "100 at 5 % for 10 years.",
            periods: 10,
            flows: [
              { at: 0, amount: "−100.00", label: "PV", out: true },
              { at: 10, amount: "+162.89", label: "FV" },
            ],
          },
        },
        rpnManualExample(
          "100 at 5 % for 10 years",
          [
            [
              "Store 10 in n and 5 in i. Type 100, press CHS and PV, store 0 in PMT and press FV.",
              "10 n 5 i 100 chs pv 0 pmt fv",
            ],
          ],
          ["162.89"],
        ),
      ],
    },
    {
      id: "regular-saving",
      title: "Save the same amount each month",
      blocks: [
        { p: "PV is 0 when you start with nothing. Each deposit is a negative payment." },
        {
          diagram: {
            kind: "timeline",
            caption: "100 at the end of each month, for a year at 1 % a month.",
            periods: 12,
            flows: [
              { at: 1, amount: "−100", out: true },
              { at: 2, amount: "−100", out: true },
              { at: 3, amount: "−100", out: true },
              { at: 12, amount: "−100", out: true },
              { at: 12, amount: "+1,268.25", label: "FV" },
            ],
          },
        },
        rpnManualExample(
          "100 a month for a year at 1 % a month",
          [
            [
              "Store 12 in n, 1 in i and 0 in PV. Type 100, press CHS and PMT, then FV.",
              "12 n 1 i 0 pv 100 chs pmt fv",
            ],
          ],
          ["1,268.25"],
        ),
      ],
    },
    {
      id: "begin-mode",
      title: "Payments at the start of each period",
      blocks: [
        {
          p: "Rents, leases and many savings plans are paid at the start of the month. Press {{g 7}} first.",
        },
        rpnManualExample(
          "Save 100 at the start of each month",
          [
            [
              "Press g BEG and store 12 in n, 1 in i and 0 in PV. Type 100, press CHS, PMT and FV, then g END to switch back.",
              "g 7 12 n 1 i 0 pv 100 chs pmt fv g 8",
            ],
          ],
          ["1,280.93"],
          { result: "1,280.93. Each deposit earns one month more than at the end." },
        ),
        rpnManualExample(
          "The 200,000 loan, paid at the start",
          [
            [
              "Press g BEG and store 360 in n and 6 with g 12÷. Store 200000 in PV and 0 in FV, press PMT, then g END to switch back.",
              `g 7 ${loanSetupScript} pmt g 8`,
            ],
          ],
          ["-1,193.14"],
        ),
        { note: "BEGIN stays on until you press {{g 8}}, and changes every answer." },
      ],
    },
    {
      id: "find-periods",
      title: "How long it takes",
      blocks: [
        { p: "Store the other four values and press {{n}}. The answer is a whole number of periods." },
        rpnManualExample(
          "Pay back 5,000 with 150 a month at 1 % a month",
          [
            [
              "Store 1 in i and 5000 in PV. Type 150, press CHS and PMT, store 0 in FV and press n.",
              "1 i 5000 pv 150 chs pmt 0 fv n",
            ],
          ],
          ["41.00"],
          { result: "41.00: you pay for 41 months" },
        ),
        rpnManualExample(
          "Double 1,000 at 6 % a year",
          [
            [
              "Store 6 in i. Type 1000, press CHS and PV, store 0 in PMT and 2000 in FV, then press n.",
              "6 i 1000 chs pv 0 pmt 2000 fv n",
            ],
          ],
          ["12.00"],
        ),
        {
          note: "A part of a period counts as a whole one, so the last payment of a loan is smaller. Only a part below 0.005 is left out.",
        },
      ],
    },
    {
      id: "find-rate",
      title: "What interest you pay or earn",
      blocks: [
        { p: "{{i}} gives the rate for one period. Multiply a monthly rate by 12 for the yearly one." },
        rpnManualExample(
          "The yearly rate of a loan",
          [
            [
              "Store 360 in n and 200000 in PV. Type 1199.10, press CHS and PMT, store 0 in FV, press i and multiply by 12.",
              "360 n 200000 pv 1199.10 chs pmt 0 fv i 12 mul",
            ],
          ],
          ["6.00"],
          { result: "6.00: the loan costs 6 % a year" },
        ),
        rpnManualExample(
          "1,000 became 2,000 in 10 years",
          [
            [
              "Store 10 in n. Type 1000, press CHS and PV, store 0 in PMT and 2000 in FV, then press i.",
              "10 n 1000 chs pv 0 pmt 2000 fv i",
            ],
          ],
          ["7.18"],
        ),
      ],
    },
    {
      id: "find-pv",
      title: "What to put aside today",
      blocks: [
        { p: "You need an amount in some years. PV tells what to deposit now." },
        rpnManualExample(
          "10,000 in 5 years, at 4 % a year",
          [["Store 5 in n, 4 in i, 0 in PMT and 10000 in FV. Press PV.", "5 n 4 i 0 pmt 10000 fv pv"]],
          ["-8,219.27"],
          { result: "-8,219.27: deposit 8,219.27 today" },
        ),
      ],
    },
    {
      id: "zero-interest",
      title: "A loan without interest",
      blocks: [
        { p: "Store 0 in {{i}}. The amount is shared out evenly over the payments." },
        rpnManualExample(
          "1,200 in 12 payments",
          [["Store 12 in n, 0 in i, 1200 in PV and 0 in FV. Press PMT.", "12 n 0 i 1200 pv 0 fv pmt"]],
          ["-100.00"],
        ),
      ],
    },
    {
      id: "odd-periods",
      title: "Part of a period at the start",
      blocks: [
        {
          p: "With 10.5 in {{n}}, half a period comes before ten full ones. That half bears simple interest, or compound interest while C is in the display.",
        },
        rpnManualExample(
          "1,000 for 10.5 months at 1 %, with simple interest for the half",
          [["Store 10.5 in n, 1 in i, 1000 in PV and 0 in PMT. Press FV.", "10.5 n 1 i 1000 pv 0 pmt fv"]],
          ["-1,110.15"],
        ),
        rpnManualExample(
          "The same with compound interest",
          [
            [
              "Press STO EEX so that C appears. Store the values as before and press FV; STO EEX then takes C away.",
              "sto eex 10.5 n 1 i 1000 pv 0 pmt fv sto eex",
            ],
          ],
          ["-1,110.13"],
        ),
      ],
    },
    {
      id: "simple-interest",
      title: "Simple interest for some days",
      blocks: [
        {
          p: "Here {{n}} holds days and {{i}} the yearly rate. {{f i}} shows the interest for a year of 360 days. Y then holds the amount, and Z the interest for a year of 365 days.",
        },
        {
          math: String.raw`I=-PV\cdot\frac{i}{100}\cdot\frac{n}{360}`,
          caption: "PV is the amount that you lend, stored as a negative number.",
        },
        rpnManualExample(
          "450 lent for 60 days at 7 %",
          [["Store 60 in n and 7 in i. Type 450, press CHS and PV, then f INT.", "60 n 7 i 450 chs pv f i"]],
          ["5.25"],
        ),
        rpnManualExample(
          "The same for a year of 365 days",
          [
            [
              "Store 60 in n and 7 in i. Type 450, press CHS, PV and f INT, then R↓ twice.",
              "60 n 7 i 450 chs pv f i rdn rdn",
            ],
          ],
          ["5.18"],
        ),
        rpnManualExample(
          "What you get back in all",
          [
            [
              "Store 60 in n and 7 in i. Type 450, press CHS, PV and f INT, then + to add the 450.",
              "60 n 7 i 450 chs pv f i add",
            ],
          ],
          ["455.25"],
        ),
      ],
    },
    {
      id: "clearing-tvm",
      title: "Clear old values",
      blocks: [
        {
          p: "The five keys keep their values. An old payment spoils the next answer, so press {{f swap}} first.",
        },
        rpnManualExample(
          "Savings after a loan",
          [
            [
              "Store an old payment, 1000 in PMT, and press f FIN. Store 10 in n and 5 in i, type 100, press CHS and PV, then FV.",
              "1000 pmt f swap 10 n 5 i 100 chs pv fv",
            ],
          ],
          ["162.89"],
        ),
        { note: "{{f swap}} leaves BEGIN and C as they are." },
      ],
    },
  ],
};
