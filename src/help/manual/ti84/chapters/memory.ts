/*
 * Describes, as one data object, how to store, recall and clear values. Sections hold text,
 * diagrams, tables, screens and worked examples, and nothing here computes an answer: the builders
 * turn the written parts into blocks and the key helpers turn typed text into key presses. Each
 * example pairs steps and their keys with lines expected on the screen, so a change to a key
 * string calls for the same change in the step's wording and in those lines. Within an example the
 * steps build on each other: 5 goes into A before 2A+1 is worked out.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { typedEntries, typedKeys, typedKeysEnter } from "../keys.ts";

export const memory: ManualChapter = {
  id: "memory",
  title: "Variables and memory",
  summary: "Keep numbers and lists under a name, use them again, and clear what you no longer need.",
  sections: [
    {
      id: "store-a-value",
      title: "Store a value in a letter",
      blocks: [
        {
          p: "A letter keeps a number until you store another one in it. There are 27: A to Z and θ. Each of them is 0 at first.",
        },
        {
          diagram: {
            kind: "flow",
            caption: "How to store a number in A. Each letter is printed above its key.",
            steps: ["A number or a calculation", "{{sto}}", "{{alpha math}}", "{{enter}}"],
          },
        },
        example(
          "Store 5 in A and use it",
          [
            step(
              "Type 5, then press sto→, the letter A (alpha math) and enter. The calculator shows what it has stored.",
              typedKeysEnter("5→A"),
            ),
            step("Work out 2A + 1. No times sign is needed.", typedKeysEnter("2A+1")),
          ],
          ["2A+1", "11"],
        ),
        example(
          "Store the result of a calculation",
          [
            step("Store 15 × 12 in B. The result is stored, not the calculation.", typedKeysEnter("15*12→B")),
            step("Divide B by 4.", typedKeysEnter("B/4")),
          ],
          ["180", "B/4", "45"],
        ),
        example(
          "Count up by one",
          [
            step(
              "Store 10 in C. Then store C + 1 in C: the new value takes the place of the old one.",
              typedEntries("10→C", "C+1→C"),
            ),
          ],
          ["C+1→C", "11"],
        ),
        example(
          "A letter that holds nothing yet",
          [step("Work out Q + 3. Q is still 0, so the answer is 3.", typedKeysEnter("Q+3"))],
          ["Q+3", "3"],
        ),
      ],
    },
    {
      id: "recall-a-value",
      title: "Recall a stored number",
      blocks: [
        {
          p: "{{2nd sto}} types the number that a letter holds. So you can see its digits and change them.",
        },
        example(
          "Recall 7.25 from A",
          [
            step("Store 7.25 in A.", typedKeysEnter("7.25→A")),
            step(
              "Type 4 ×, then press RCL (2nd sto→), the letter A and enter. The line now reads 4 × 7.25, and you can go on typing.",
              pressed(typedKeys("4*"), "2nd sto alpha math enter"),
            ),
          ],
          ["4*7.25"],
        ),
      ],
    },
    {
      id: "store-lists",
      title: "Store a list",
      blocks: [
        example(
          "Store three numbers in L1",
          [
            step(
              "Type 2, 4 and 6 between braces, with commas between them. Press sto→, then L1 (2nd 1), then enter.",
              typedKeysEnter("{2,4,6}→@1"),
            ),
            step("Type L1(2) to read the second number.", typedKeysEnter("@1(2)")),
          ],
          ["{2 4 6}", "L1(2)", "4"],
        ),
        { see: ["lists"] },
      ],
    },
    {
      id: "ans-variable",
      title: "The last answer and the last line",
      blocks: [
        {
          p: "The calculator keeps two things by itself. {{2nd neg}} types Ans, the last answer, and {{2nd enter}} brings back the last line that you entered.",
        },
        { see: ["calculations#last-answer", "calculations#repeat-and-recall"] },
      ],
    },
    {
      id: "memory-menu",
      title: "Clear or reset the memory",
      blocks: [
        {
          p: "{{2nd add}} opens MEMORY. An item runs as soon as you press its number. Only Reset asks first.",
        },
        screen("2nd add", "The MEMORY menu."),
        table(
          ["Item", "What it does"],
          [
            ["1:About", "Shows the name of the calculator. {{enter}} closes it."],
            ["3:Clear Entries", "Forgets the lines that {{2nd enter}} brings back."],
            ["4:ClrAllLists", "Empties every list."],
            ["7:Reset…", "Opens RESET RAM. There 2:Reset erases everything and 1:No leaves it as it is."],
          ],
        ),
        example(
          "Empty all lists",
          [
            step(
              "Store 1, 2 and 3 in L1 first, so that there is something to clear.",
              typedKeysEnter("{1,2,3}→@1"),
            ),
            step("Open MEMORY and press 4.", "2nd add 4"),
          ],
          ["ClrAllLists", "Done"],
        ),
        example(
          "Reset the calculator",
          [
            step("Open MEMORY and press 7 for Reset.", "2nd add 7"),
            step("Press 2 to erase, or 1 to change your mind.", "2"),
          ],
          ["RAM cleared"],
        ),
        {
          note: "A reset can't be undone. It erases letters, lists, matrices, functions and programs, and sets the window and all modes back.",
        },
      ],
    },
  ],
};
