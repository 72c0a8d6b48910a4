/*
 * Supplies the manual chapter on the FORMAT worksheet: first a table of its lines with their
 * choices and first settings, then examples for each line. Decimals are typed and stored with
 * enter, whereas the other lines are switched with 2nd enter. Two key sequences for the decimals
 * come from a shared module and serve as prefixes, with the calculation appended. They must
 * therefore both store the number and leave the worksheet, as the step text beside them says.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { NINE_DECIMALS_KEYS, TWO_DECIMALS_KEYS } from "../keys.ts";

/**
 * The down presses count from DEC: one for angles, two for dates, three for separators, four for
 * the order of operations, so a new line in between would shift the sequences. SET moves to the
 * next choice rather than picking one, which is why those examples press 2nd clr first: starting
 * from EUR DATE, the same keys would end on US DATE. Two presses on Chn come back to Chn. The date
 * 31.1226 works only with the day first, since there is no month 31. With the other separators the
 * dot key still types the decimals, and 1234.5 appears as 1.234,50.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Settings",
  summary: "Decimals, angles, dates, separators and the order of operations.",
  sections: [
    {
      id: "format-sheet",
      title: "The FORMAT worksheet",
      blocks: [
        {
          p: "{{2nd dot}} opens the settings. On the first line, type a number and press {{enter}}. Switch each of the others with {{2nd enter}}. {{2nd clr}} brings all of them back to how they were at first.",
        },
        screen("2nd dot", "The settings begin with the number of decimals."),
        table(
          ["Line", "Choices", "At first"],
          [
            ["Decimals", "DEC= 0 to 9", "2"],
            ["Angles", "DEG or RAD: degrees or radians", "DEG"],
            ["Dates", "US DATE or EUR DATE: month or day first", "US DATE"],
            ["Separators", "US 1,000.0 or EUR 1.000,0", "US 1,000.0"],
            ["Order of operations", "Chn or AOS: from left to right, or × and ÷ before + and −", "Chn"],
          ],
        ),
      ],
    },
    {
      id: "decimals",
      title: "Decimals",
      blocks: [
        example(
          "Whole numbers",
          [
            step(
              "Open FORMAT, enter 0 for DEC and quit. Then divide 1,000 by 3.",
              "2nd dot 0 enter 2nd cpt 1 0 0 0 div 3 eq",
            ),
          ],
          ["333"],
        ),
        example(
          "All decimals",
          [
            step(
              "Open FORMAT, enter 9 for DEC and quit. Then divide 2 by 3.",
              `${NINE_DECIMALS_KEYS} 2 div 3 eq`,
            ),
          ],
          ["0.666666667"],
        ),
        example(
          "Two decimals",
          [
            step(
              "Open FORMAT, enter 2 for DEC and quit. Then divide 2 by 3.",
              `${TWO_DECIMALS_KEYS} 2 div 3 eq`,
            ),
          ],
          ["0.67"],
        ),
        {
          note: "9 means as many decimals as a number needs and the display can show: 1 ÷ 4 appears as 0.25.",
        },
      ],
    },
    {
      id: "angle-date-style",
      title: "Angles and dates",
      blocks: [
        example(
          "Radians",
          [
            step(
              "Open FORMAT, press CLR WORK and go down to DEG. Switch it with SET.",
              "2nd dot 2nd clr down 2nd enter",
            ),
          ],
          ["RAD"],
        ),
        example(
          "The day first",
          [
            step(
              "Open FORMAT, press CLR WORK and go down to US DATE. Switch it with SET.",
              "2nd dot 2nd clr down down 2nd enter",
            ),
          ],
          ["EUR DATE"],
        ),
        example(
          "Type a date with the day first",
          [
            step(
              "Open FORMAT, press CLR WORK, go down to US DATE and switch it with SET. Open DATE, type 31.1226 and press ENTER.",
              "2nd dot 2nd clr down down 2nd enter 2nd 5 3 1 dot 1 2 2 6 enter",
            ),
          ],
          ["DT1= 31-12-2026"],
        ),
      ],
    },
    {
      id: "number-style",
      title: "Separators",
      blocks: [
        example(
          "A comma before the decimals",
          [
            step(
              "Open FORMAT, press CLR WORK, go down to US 1,000.0, switch it with SET and quit. Type 1234.5 and press =.",
              "2nd dot 2nd clr down down down 2nd enter 2nd cpt 1 2 3 4 dot 5 eq",
            ),
          ],
          ["1.234,50"],
        ),
      ],
    },
    {
      id: "method-setting",
      title: "The order of operations",
      blocks: [
        example(
          "From Chn to AOS and back",
          [
            step(
              "Open FORMAT, press CLR WORK and go down to Chn. Press SET for AOS, and again for Chn.",
              "2nd dot 2nd clr down down down down 2nd enter 2nd enter",
            ),
          ],
          ["Chn"],
        ),
      ],
    },
  ],
};
