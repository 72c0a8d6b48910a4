/*
 * Explains the error messages in two parts: first how to leave an error, then a table to look a
 * message up in. The examples all provoke a division by 0 and show different ways on, from reading
 * the message to giving the line up or mending it. The table adds cause and remedy for the other
 * messages, and its remedies point to keys and menus with the same double-brace marks as the
 * paragraphs.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * After an error the next key decides what happens to the line. In "1 div 0 enter clear 6 add 2
 * enter" clear empties it, so 6 + 2 starts afresh and gives 8. In "8 div 0 enter left delete 2
 * enter" left keeps it with the cursor at the end, so delete takes away the 0 and the line becomes
 * 8 ÷ 2 = 4. A table row needs three cells in the order of the headings. Its first cell leaves out
 * the word Error, which the display adds, as in DIVIDE BY 0 Error. Limits are inclusive: 10¹⁰⁰
 * itself overflows, and 0 and 99 are both valid frequencies.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each message means and how to go on.",
  sections: [
    {
      id: "about-errors",
      title: "When an error appears",
      blocks: [
        screen("1 div 0 enter", "The error of a division by 0."),
        {
          p: "{{clear}} closes the error and empties the line. {{left}} or {{right}} lead back to the line, to mend it.",
        },
        example(
          "Divide by 0",
          [step("Work out 1 ÷ 0. The calculator says what is wrong.", "1 div 0 enter")],
          ["DIVIDE BY 0 Error"],
        ),
        example(
          "Give the line up",
          [step("Work out 1 ÷ 0 and press clear. Then work out 6 + 2.", "1 div 0 enter clear 6 add 2 enter")],
          ["6+2", "8"],
        ),
        example(
          "Mend the line",
          [
            step(
              "Work out 8 ÷ 0 and press ◀: the line is back, with the cursor at its end. Delete the 0, type 2 and press enter.",
              "8 div 0 enter left delete 2 enter",
            ),
          ],
          ["8÷2", "4"],
        ),
      ],
    },
    {
      id: "error-table",
      title: "All messages",
      blocks: [
        table(
          ["Message", "What is wrong", "What to do"],
          [
            [
              "SYNTAX",
              "The line can't be read, for example 2 + × 3.",
              "Look for a sign or a bracket too many, or one that is missing.",
            ],
            [
              "DOMAIN",
              "The function has no answer for this number, as with log(0) or √−4.",
              "Check the number. For √−4 choose a+bi in {{mode}}.",
            ],
            ["DIVIDE BY 0", "Something is divided by 0.", "Check the divisor."],
            ["OVERFLOW", "A number is 10¹⁰⁰ or larger.", "Work with smaller numbers."],
            [
              "ARGUMENT",
              "A function has too many or too few values, as with gcd(12).",
              "Type the missing value behind a comma: {{2nd dot}}.",
            ],
            [
              "DATA TYPE",
              "The value is of the wrong kind, such as i where a real number is needed.",
              "Type a real number. In a formula of the data editor, use a list.",
            ],
            ["DIM MISMATCH", "Two lists have different lengths.", "Fill both lists in {{data}}."],
            ["INVALID DIM", "A formula uses an empty list.", "Fill that list first."],
            ["STAT", "There are too few data for these results.", "Enter more values in {{data}}."],
            [
              "FRQ DOMAIN",
              "A frequency isn't a whole number from 0 to 99.",
              "Correct the list that FRQ names.",
            ],
            ["ITERATIONS", "The calculation takes too long, as with sums inside sums.", "Take fewer terms."],
          ],
        ),
        {
          note: "In a table of values only the rows without a value say Error. The other rows are right.",
        },
      ],
    },
  ],
};
