/*
 * Supplies the manual chapter on the date worksheet as a plain data object. Its two sections mix
 * paragraphs, a screen picture, worked examples and a note, which the imported builders assemble
 * when the module loads. An example joins instructions for the reader, the keys that carry them
 * out and the text left on the display, so all three have to change together. The first section
 * computes DBD from two dates, and the second computes a date from DT1 and DBD.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";

/**
 * The key sequences depend on the line order DT1, DT2, DBD, ACT. To reach 360 the keys go down
 * twice from DT2 and then up once to land on DBD again. Each sequence starts with 2nd clr, so
 * values from an earlier example can't leak in. Worked numbers: 1 June to 1 December 2026 is 183
 * days, and 24 more make 207. With 360, 1 January to 31 December is 11 × 30 + 30 = 360, against
 * 364 real days.
 */
export const dates: ManualChapter = {
  id: "dates",
  title: "Dates",
  summary: "Count the days between two dates, or find a date by its distance.",
  sections: [
    {
      id: "days-between",
      title: "Days between two dates",
      blocks: [
        {
          p: "{{2nd 5}} opens the date worksheet. Type a date as the month, a point, and two digits each for the day and the year: 6.0126 is 1 June 2026. DBD are the days between DT1 and DT2. The last line is ACT for real days or 360, which gives every month 30 days.",
        },
        screen("2nd 5", "The first date. The small word is its day of the week."),
        example(
          "From June to Christmas",
          [
            step(
              "Open DATE, press CLR WORK, and enter 6.0126 for DT1 and 12.2526 for DT2. Go down to DBD and press CPT.",
              "2nd 5 2nd clr 6 dot 0 1 2 6 enter down 1 2 dot 2 5 2 6 enter down cpt",
            ),
          ],
          ["DBD= 207.00"],
        ),
        example(
          "Two months of a leap year",
          [
            step(
              "Open DATE, press CLR WORK, and enter 1.0128 for DT1 and 3.0128 for DT2. Go down to DBD and press CPT: February 2028 has 29 days.",
              "2nd 5 2nd clr 1 dot 0 1 2 8 enter down 3 dot 0 1 2 8 enter down cpt",
            ),
          ],
          ["DBD= 60.00"],
        ),
        example(
          "Months of 30 days",
          [
            step(
              "Open DATE, press CLR WORK, enter 1.0126 for DT1 and 12.3126 for DT2, go down to ACT and switch it to 360 with SET. Go back up to DBD and press CPT.",
              "2nd 5 2nd clr 1 dot 0 1 2 6 enter down 1 2 dot 3 1 2 6 enter down down 2nd enter up cpt",
            ),
          ],
          ["DBD= 360.00"],
        ),
        { see: ["days-between-dates"] },
      ],
    },
    {
      id: "find-a-date",
      title: "Find a date",
      blocks: [
        {
          p: "Enter one date and the days, and compute the other date. DT2 comes DBD days after DT1. This works with real days, ACT.",
        },
        example(
          "90 days after 1 May",
          [
            step(
              "Open DATE, press CLR WORK, enter 5.0126 for DT1, go down to DBD and enter 90. Go back up to DT2 and press CPT.",
              "2nd 5 2nd clr 5 dot 0 1 2 6 enter down down 9 0 enter up cpt",
            ),
          ],
          ["DT2= 7-30-2026"],
        ),
        {
          note: "A date that doesn't exist, such as 30 February, gives Error 6. Two digits stand for the years 1950 to 2049.",
        },
      ],
    },
  ],
};
