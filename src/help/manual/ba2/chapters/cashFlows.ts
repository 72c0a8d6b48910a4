/*
 * Builds the manual chapter on uneven cash flows: entering them, judging them by NPV and IRR, and
 * editing the list. Two projects run through it, a short one of −100, 60, 60 and one of −7,000
 * with a repeated income. Their keys come from shared constants, and the first section shows them
 * alone, which also fixes the line where they end: C02 for the short project, F02 for the repeated
 * one. Later examples append keys that open NPV or IRR, or arrows counted from that end line, so a
 * shared key string that stopped elsewhere would break the editing examples.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import {
  NINE_DECIMALS_KEYS,
  REPEATED_CASH_FLOWS_KEYS,
  SHORT_CASH_FLOWS_KEYS,
  TWO_DECIMALS_KEYS,
} from "../keys.ts";

/**
 * These two sentences are the spoken side of the shared key strings, so amounts and line names
 * must change together with them. They leave out F01, which the keys step over: the lines run CF0,
 * C01, F01, C02, F02, and an F line left alone counts its amount once. CLR WORK comes first in
 * both, because amounts left from a longer project would otherwise still enter the result.
 */
const shortFlows = "In CF press CLR WORK, and enter −100 for CF0, 60 for C01 and 60 for C02.";
const repeatedFlows =
  "In CF press CLR WORK, and enter −7,000 for CF0, 3,000 for C01, 5,000 for C02 and 4 for F02.";

/**
 * In the timeline the payment is a plain 100 marked as going out, while the keys enter −100. At 10
 * % the short project gives −100 + 54.55 + 49.59, about 4.13 before rounding the parts. The 4 in
 * F02 makes 5,000 come in years two to five, so the longer project lasts five years. Nine decimals
 * are set for one IRR example and two again in the next. From F02, three ups pass C02 and F01 to
 * reach C01, where DEL lets the 5,000 move up; one up reaches C02, where INS puts 4,000 before it.
 */
export const cashFlows: ManualChapter = {
  id: "cash-flows",
  title: "Uneven cash flows",
  summary: "Judge a project whose amounts change: present value and rate of return.",
  sections: [
    {
      id: "enter-cash-flows",
      title: "Enter the amounts",
      blocks: [
        {
          p: "{{cf}} takes one amount for each period. CF0 is paid or received today, C01 after one period, C02 after that. F01 says how many times in a row C01 comes; leave it at 1 if it comes once. Press {{2nd clr}} first, so that no old amount counts.",
        },
        {
          diagram: {
            kind: "timeline",
            caption: "Pay 100 today and receive 60 after each of two periods.",
            periods: 2,
            flows: [
              { at: 0, amount: "100", label: "CF0", out: true },
              { at: 1, amount: "60", label: "C01" },
              { at: 2, amount: "60", label: "C02" },
            ],
          },
        },
        screen("cf", "The cash flows begin with CF0, the amount of today."),
        example(
          "Pay once, receive twice",
          [
            step(
              "Open CF, press CLR WORK, and enter −100 for CF0 and 60 for C01. Go down past F01 to C02 and enter 60.",
              SHORT_CASH_FLOWS_KEYS,
            ),
          ],
          ["C02= 60.00"],
        ),
        example(
          "An amount that comes four times",
          [
            step(
              "Open CF, press CLR WORK, enter −7,000 for CF0 and 3,000 for C01, and go past F01. Enter 5,000 for C02 and 4 for F02.",
              REPEATED_CASH_FLOWS_KEYS,
            ),
          ],
          ["F02= 4.00"],
        ),
        { see: ["npv", "irr"] },
      ],
    },
    {
      id: "npv-calc",
      title: "Net present value",
      blocks: [
        {
          p: "NPV is what all the amounts are worth today at a given interest. After entering the cash flows, press {{npv}} and enter the interest of one period for I. Go down to NPV and press {{cpt}}.",
        },
        {
          math: String.raw`NPV=\sum_{k=0}^{n}\frac{C_k}{(1+i)^k}`,
          caption: "Each amount is divided by the interest that it would have earned until then.",
        },
        { p: "A positive result means that the project earns more than this interest, a negative one less." },
        example(
          "Two payments of 60 for 100",
          [
            step(
              `${shortFlows} Open NPV, enter 10 for I, go down and press CPT.`,
              `${SHORT_CASH_FLOWS_KEYS} npv 1 0 enter down cpt`,
            ),
          ],
          ["NPV= 4.13"],
        ),
        example(
          "Five years of income for 7,000",
          [
            step(
              `${repeatedFlows} Open NPV, enter 20 for I, go down and press CPT.`,
              `${REPEATED_CASH_FLOWS_KEYS} npv 2 0 enter down cpt`,
            ),
          ],
          ["NPV= 6,286.39"],
        ),
        { see: ["npv"] },
      ],
    },
    {
      id: "irr-calc",
      title: "Rate of return",
      blocks: [
        {
          p: "IRR is the interest at which a project neither gains nor loses. After entering the cash flows, press {{irr}} and {{cpt}}. At least one amount must be negative and one positive, or Error 5 appears.",
        },
        {
          math: String.raw`\sum_{k=0}^{n}\frac{C_k}{(1+IRR)^k}=0`,
          caption: "At this rate the net present value is 0.",
        },
        example(
          "The rate of two payments of 60 for 100",
          [step(`${shortFlows} Open IRR and press CPT.`, `${SHORT_CASH_FLOWS_KEYS} irr cpt`)],
          ["IRR= 13.07"],
        ),
        example(
          "The same rate with all its digits",
          [
            step(
              "Open FORMAT, enter 9 for DEC and quit. In CF press CLR WORK, enter −100 for CF0, 60 for C01 and 60 for C02, then open IRR and press CPT.",
              `${NINE_DECIMALS_KEYS} ${SHORT_CASH_FLOWS_KEYS} irr cpt`,
            ),
          ],
          ["IRR= 13.06623863"],
        ),
        example(
          "Nothing is paid",
          [
            step(
              "Open FORMAT, enter 2 for DEC and quit. In CF press CLR WORK, enter 100 for CF0 and 60 for C01, both positive, then open IRR and press CPT.",
              `${TWO_DECIMALS_KEYS} cf 2nd clr 1 0 0 enter down 6 0 enter irr cpt`,
            ),
          ],
          ["Error 5"],
        ),
        { see: ["irr"] },
      ],
    },
    {
      id: "edit-cash-flows",
      title: "Delete and insert amounts",
      blocks: [
        {
          p: "Go to the line of an amount, such as C02. {{2nd up}} deletes it together with its F line. {{2nd down}} inserts a new amount before it. To change an amount, type over it and press {{enter}}.",
        },
        example(
          "Delete the first amount",
          [
            step(
              `${repeatedFlows} Go up to C01 and press DEL: the 5,000 moves up.`,
              `${REPEATED_CASH_FLOWS_KEYS} up up up 2nd up`,
            ),
          ],
          ["C01= 5,000.00"],
        ),
        example(
          "Insert an amount",
          [
            step(
              `${repeatedFlows} Go up to C02, press INS and enter 4,000.`,
              `${REPEATED_CASH_FLOWS_KEYS} up 2nd down 4 0 0 0 enter`,
            ),
          ],
          ["C02= 4,000.00"],
        ),
      ],
    },
  ],
};
