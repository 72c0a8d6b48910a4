/*
 * Teaches date arithmetic in the manual: counting the days between two dates, moving a date by
 * some days and reading the weekday. Dates in the key strings are ordinary decimal numbers whose
 * meaning depends on the date setting, so the same digits can name another day or none. The
 * sections use month-first dates until the day-first section, which switches with "g 4" and goes
 * back with "g 5" in each of its examples. The last section shows what impossible dates do.
 */
import type { ManualChapter } from "../../../records.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * The day needs two digits after the point, so 1 February 2028 is 2.012028. One "g eex" gives both
 * counts for 15 June to 25 December: 193 real days in X, and 30 × 6 + 10 = 190 by the banks' rule
 * in Y, which swap brings up. The order of the dates sets the sign, hence −193 when the later one
 * comes first. Without "g 4", 1.032026 and 1.052026 would mean 3 and 5 January, two days apart
 * instead of 61, and 15.062026 would ask for month 15 and give Error 8. After a switch back,
 * 25.122026 shows as 25.12 at two decimals.
 */
export const dates: ManualChapter = {
  id: "dates",
  title: "Dates",
  summary: "Days between two dates, a date some days later, and the day of the week.",
  sections: [
    {
      id: "date-entry",
      title: "How to type a date",
      blocks: [
        {
          p: "A date is one number. Type the month, the point, two digits for the day and four for the year: 6.152026 is 15 June 2026. If the display shows D.MY, press {{g 5}} first.",
        },
        { see: ["modes#date-format"] },
      ],
    },
    {
      id: "days-between",
      title: "Days between two dates",
      blocks: [
        {
          p: "Type the earlier date, {{enter}}, the later date, then {{g eex}}. Y holds the days by the rule of some banks: 30 days a month, 360 a year.",
        },
        {
          math: String.raw`360\,(y_2-y_1)+30\,(m_2-m_1)+(d_2-d_1)`,
          caption:
            "The banks' rule, with day d, month m and year y. The 31st counts as the 30th if the first date is a 30th or 31st.",
        },
        rpnManualExample(
          "From 15 June to 25 December 2026",
          [["Type 6.152026, ENTER and 12.252026. Press g ΔDYS.", "6.152026 enter 12.252026 g eex"]],
          ["193.00"],
        ),
        rpnManualExample(
          "The same with months of 30 days",
          [
            [
              "Type 6.152026, ENTER and 12.252026. Press g ΔDYS, then x⇄y.",
              "6.152026 enter 12.252026 g eex swap",
            ],
          ],
          ["193.00 190.00"],
          { result: "190.00, three days fewer" },
        ),
        rpnManualExample(
          "February in a leap year",
          [["Type 2.012028, ENTER and 3.012028. Press g ΔDYS.", "2.012028 enter 3.012028 g eex"]],
          ["29.00"],
        ),
        rpnManualExample(
          "The later date first",
          [["Type 12.252026, ENTER and 6.152026. Press g ΔDYS.", "12.252026 enter 6.152026 g eex"]],
          ["-193.00"],
        ),
      ],
    },
    {
      id: "add-days",
      title: "A date some days later",
      blocks: [
        {
          p: "Type the date, {{enter}}, the number of days, then {{g chs}}. The digit at the right is the day of the week, from 1 for Monday to 7 for Sunday.",
        },
        rpnManualExample(
          "193 days after 15 June 2026",
          [["Type 6.152026, ENTER and 193. Press g DATE.", "6.152026 enter 193 g chs"]],
          ["12.25.2026 5"],
          { result: "12.25.2026 5: 25 December 2026, a Friday" },
        ),
        rpnManualExample(
          "90 days before 15 June 2026",
          [
            [
              "Type 6.152026, ENTER and 90. Press CHS to go back in time, then g DATE.",
              "6.152026 enter 90 chs g chs",
            ],
          ],
          ["3.17.2026 2"],
        ),
        rpnManualExample(
          "The day of the week on 20 July 1969",
          [["Type 7.201969, ENTER and 0. Press g DATE.", "7.201969 enter 0 g chs"]],
          ["7.20.1969 7"],
        ),
      ],
    },
    {
      id: "day-first-dates",
      title: "Dates with the day first",
      blocks: [
        {
          p: "Press {{g 4}} and type the day, the point, two digits for the month and four for the year. {{g 5}} brings the month back to the front.",
        },
        rpnManualExample(
          "193 days after 15.06.2026",
          [
            [
              "Press g D.MY. Type 15.062026, ENTER and 193, then press g DATE.",
              "g 4 15.062026 enter 193 g chs",
              true,
            ],
            ["Press g M.DY for dates with the month first again.", "g 5"],
          ],
          ["25.12"],
          { result: "First 25.12.2026 5, a Friday. Then 25.12 stays in X." },
        ),
        rpnManualExample(
          "From 1 March to 1 May 2026",
          [
            [
              "Press g D.MY. Type 1.032026, ENTER and 1.052026, press g ΔDYS, then g M.DY to switch back.",
              "g 4 1.032026 enter 1.052026 g eex g 5",
            ],
          ],
          ["61.00"],
        ),
      ],
    },
    {
      id: "date-errors",
      title: "Dates that don't exist",
      blocks: [
        {
          p: "A date that isn't in the calendar gives Error 8. The calendar goes from 15 October 1582 to 25 November 4046.",
        },
        rpnManualExample(
          "30 February",
          [["Type 2.302026, ENTER and 1. Press g DATE.", "2.302026 enter 1 g chs"]],
          ["Error 8"],
        ),
        rpnManualExample(
          "The day typed first by mistake",
          [["Type 15.062026, ENTER and 1. Press g DATE: there is no month 15.", "15.062026 enter 1 g chs"]],
          ["Error 8"],
        ),
      ],
    },
  ],
};
