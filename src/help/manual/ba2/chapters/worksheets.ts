/*
 * Explains the keys that work alike in every BA2 worksheet, as a chapter of plain data that comes
 * before the chapters on single worksheets. Text and a flow diagram give the general path, open,
 * type, store, move, compute and leave, and the examples play parts of it in PROFIT. Key names in
 * double braces are the same names that the key strings use.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, step } from "../../../writing/builders.ts";

/**
 * Each example opens PROFIT itself with `2nd 2` and enters the value that it shows, so none needs
 * the one before it. Enter comes before down in the first, because an arrow would drop the 40. The
 * second goes up from CST, the first line, and lands on MAR, which shows that the lines form a
 * ring. The last enters 40 before it clears, so that 0.00 is a visible change.
 */
export const worksheets: ManualChapter = {
  id: "worksheets",
  title: "How worksheets work",
  summary: "Move, enter, compute and clear: the same keys in every worksheet.",
  sections: [
    {
      id: "move-and-enter",
      title: "Move and enter",
      blocks: [
        {
          p: "A worksheet shows one line at a time. {{down}} and {{up}} change the line, and after the last line comes the first. A number that you type counts only after {{enter}}: an arrow drops it.",
        },
        flowDiagram("From the first number to the result.", [
          "Open the worksheet",
          "Type a number",
          "{{enter}} to store it",
          "{{down}} to the next line",
          "{{cpt}} on the line that you want to know",
          "{{2nd cpt}} to leave",
        ]),
        example(
          "Two lines in a row",
          [
            step(
              "Open PROFIT, type 40 for CST and press ENTER. Go down to SEL, type 50 and press ENTER.",
              "2nd 2 4 0 enter down 5 0 enter",
            ),
          ],
          ["SEL= 50.00"],
        ),
        example(
          "From the first line to the last",
          [step("Open PROFIT and go up from CST to MAR. Type 20 and press ENTER.", "2nd 2 up 2 0 enter")],
          ["MAR= 20.00"],
        ),
      ],
    },
    {
      id: "compute-line",
      title: "Compute a line",
      blocks: [
        {
          p: "Enter what you know, go to the line that you want to know, and press {{cpt}}. The display says COMPUTE on every line where this works. Some results need no key: they appear as soon as you reach their line.",
        },
        {
          note: "✱ marks a value that was worked out. If you change another line afterwards, go back and press {{cpt}} again.",
        },
      ],
    },
    {
      id: "clear-worksheet",
      title: "Clear a line or a worksheet",
      blocks: [
        {
          p: "While you type, {{clr}} brings back the value that the line had before. {{2nd clr}} clears the worksheet that is open. Other worksheets keep their values.",
        },
        example(
          "Clear a worksheet",
          [step("Open PROFIT and enter 40 for CST. Then press CLR WORK.", "2nd 2 4 0 enter 2nd clr")],
          ["CST= 0.00"],
        ),
      ],
    },
  ],
};
