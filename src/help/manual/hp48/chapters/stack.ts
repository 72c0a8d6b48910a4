/*
 * Explains the stack in three forms: diagrams, a table of before and after, and worked examples
 * with key strings and expected levels. The forms order the levels differently, which matters when
 * values are carried from one to another. A diagram row starts with a label and then gives level 1
 * first, so after typing 1 to 4 it reads 4, 3, 2, 1. The command table writes level 1 last.
 * Expected lines mostly run from the highest level down, as in 4: 1 to 1: 4, and may leave levels
 * out: the PICK example names levels 4, 2 and 1.
 */
import type { ManualChapter } from "../../../records.ts";
import { stackDiagram, table } from "../../../writing/builders.ts";
import { menuPages, STACK_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * Rows of the SWAP diagram build on one another: SWAP gives 2, 3, 1 from level 1 up, ROT brings
 * that 1 down, and UNROT sends it back. PICK, ROLL, ROLLD and DUPN use up the number in level 1
 * before counting, so with 4 5 6 and 3, ROLL leaves 5 6 4 and ROLLD 6 4 5. DEPTH counts the whole
 * stack, so its example clears with L del first; leftovers would raise the 3. Without SWAP, 4
 * enter 10 sub would give -6, not 6. LAST keeps the result 5, now in level 3, while UNDO removes
 * it.
 */
export const stack: ManualChapter = {
  id: "stack",
  title: "The stack",
  summary: "Where your values wait, and how to copy, move and bring them back.",
  sections: [
    {
      id: "four-levels",
      title: "Numbered levels",
      blocks: [
        {
          p: "Your values stand in a pile, the stack. Level 1 is the newest, and each new value pushes the others one level up. The display shows the lowest levels; those above are still there.",
        },
        stackDiagram("Four values, one after the other.", [
          ["1 {{enter}}", "1"],
          ["2 {{enter}}", "2", "1"],
          ["3 {{enter}}", "3", "2", "1"],
          ["4 {{enter}}", "4", "3", "2", "1"],
        ]),
        screenBlock("1 enter 2 enter 3 enter 4 enter", "The same four values on the display."),
        workedExample(
          "Four values on the stack",
          [["Type 1, 2, 3 and 4, each followed by ENTER.", "1 enter 2 enter 3 enter 4 enter"]],
          ["4: 1", "3: 2", "2: 3", "1: 4"],
        ),
      ],
    },
    {
      id: "enter-and-dup",
      title: "ENTER and SPC",
      blocks: [
        {
          p: "{{enter}} puts what you typed on the stack; with {{spc}} you type several values at once. When you aren't typing, {{enter}} copies level 1.",
        },
        workedExample(
          "Three values at once",
          [["Type 1, 2 and 3 with SPC between them and press ENTER.", "1 spc 2 spc 3 enter"]],
          ["3: 1", "2: 2", "1: 3"],
        ),
        stackDiagram("The square of 7 by a copy.", [
          ["7 {{enter}}", "7"],
          ["{{enter}}", "7", "7"],
          ["{{mul}}", "49"],
        ]),
        workedExample(
          "Multiply 7 by itself",
          [["Type 7, press ENTER twice and multiply with ×.", "7 enter enter mul"]],
          ["1: 49"],
        ),
      ],
    },
    {
      id: "stack-menu",
      title: "The menu STACK",
      blocks: [
        {
          p: "{{lshift tool}} opens the menu that copies, moves and removes values. The table writes the stack in one line, level 1 last.",
        },
        ...menuPages(STACK_MENU, ["STACK, page 1.", "STACK, page 2.", "STACK, page 3."]),
        table(
          ["Command", "Before", "After"],
          [
            ["DUP", "a", "a a"],
            ["SWAP", "a b", "b a"],
            ["DROP", "a b", "a"],
            ["OVER", "a b", "a b a"],
            ["ROT", "a b c", "b c a"],
            ["UNROT", "a b c", "c a b"],
            ["PICK", "a b c 3", "a b c a"],
            ["ROLL", "a b c 3", "b c a"],
            ["ROLLD", "a b c 3", "c a b"],
            ["DEPTH", "a b c", "a b c 3"],
            ["DUP2", "a b", "a b a b"],
            ["DROP2", "a b c", "a"],
            ["DUPN", "a b c 2", "a b c b c"],
            ["DROPN", "a b c 2", "a"],
            ["CLEAR", "a b c", "Nothing"],
            ["LASTARG", "a", "a, then what the last command used"],
            ["PICK3", "a b c", "a b c a"],
            ["NIP", "a b", "b"],
          ],
        ),
        workedExample(
          "Copy level 1 with DUP",
          [["Put 5 on the stack. Open STACK and press DUP.", `5 enter ${STACK_MENU} f1`]],
          ["2: 5", "1: 5"],
        ),
      ],
    },
    {
      id: "swap-over-rot",
      title: "Swap, copy and turn",
      blocks: [
        {
          p: "Subtraction and division need their values in the right order. SWAP has a key of its own, {{rshift 0}}, and {{back}} does what DROP does.",
        },
        stackDiagram("SWAP changes levels 1 and 2. ROT and UNROT turn the lowest three.", [
          ["start", "3", "2", "1"],
          ["SWAP", "2", "3", "1"],
          ["ROT", "1", "2", "3"],
          ["UNROT", "2", "3", "1"],
        ]),
        workedExample(
          "SWAP: 10 − 4, typed in the wrong order",
          [["Type 4, ENTER and 10. Press SWAP, then −.", "4 enter 10 R 0 sub"]],
          ["1: 6"],
        ),
        workedExample(
          "OVER: copy level 2",
          [["Enter 1 and 2. In STACK, press OVER: the 1 is there again.", `1 spc 2 enter ${STACK_MENU} f4`]],
          ["3: 1", "2: 2", "1: 1"],
        ),
        workedExample(
          "ROT: bring level 3 down",
          [["Enter 1, 2 and 3. In STACK, press ROT.", `1 spc 2 spc 3 enter ${STACK_MENU} f5`]],
          ["3: 2", "2: 3", "1: 1"],
        ),
        workedExample(
          "UNROT: send level 1 up",
          [["Enter 1, 2 and 3. In STACK, press UNROT.", `1 spc 2 spc 3 enter ${STACK_MENU} f6`]],
          ["3: 3", "2: 1", "1: 2"],
        ),
        workedExample(
          "DUP2: copy two values",
          [
            [
              "Enter 1 and 2. Open STACK, press NXT for page 2 and choose DUP2.",
              `1 spc 2 enter ${STACK_MENU} nxt f5`,
            ],
          ],
          ["4: 1", "3: 2", "2: 1", "1: 2"],
        ),
        workedExample(
          "DROP2: remove two values",
          [
            [
              "Enter 7, 8 and 9. On page 2 of STACK, press DROP2: only the 7 stays.",
              `7 spc 8 spc 9 enter ${STACK_MENU} nxt f6`,
            ],
          ],
          ["1: 7"],
        ),
        workedExample(
          "NIP: remove level 2",
          [
            [
              "Enter 7, 8 and 9. On page 3 of STACK, press NIP: the 8 is gone.",
              `7 spc 8 spc 9 enter ${STACK_MENU} nxt nxt f6`,
            ],
          ],
          ["2: 7", "1: 9"],
        ),
      ],
    },
    {
      id: "pick-roll",
      title: "Reach any level",
      blocks: [
        {
          p: "PICK, ROLL and ROLLD take the number of a level from level 1. PICK copies that level, ROLL brings it down, ROLLD sends level 1 up to it.",
        },
        workedExample(
          "PICK: copy level 3",
          [
            [
              "Enter 4, 5 and 6, and type 3 for the level. On page 2 of STACK, press PICK.",
              `4 spc 5 spc 6 enter 3 ${STACK_MENU} nxt f1`,
            ],
          ],
          ["4: 4", "2: 6", "1: 4"],
        ),
        workedExample(
          "PICK3: the same without typing the 3",
          [
            [
              "Enter 4, 5 and 6. On page 3 of STACK, press PICK3.",
              `4 spc 5 spc 6 enter ${STACK_MENU} nxt nxt f5`,
            ],
          ],
          ["4: 4", "1: 4"],
        ),
        workedExample(
          "ROLL: bring level 3 down",
          [
            [
              "Enter 4, 5 and 6, and type 3. On page 2 of STACK, press ROLL.",
              `4 spc 5 spc 6 enter 3 ${STACK_MENU} nxt f2`,
            ],
          ],
          ["3: 5", "2: 6", "1: 4"],
        ),
        workedExample(
          "ROLLD: send level 1 up to level 3",
          [
            [
              "Enter 4, 5 and 6, and type 3. On page 2 of STACK, press ROLLD.",
              `4 spc 5 spc 6 enter 3 ${STACK_MENU} nxt f3`,
            ],
          ],
          ["3: 6", "2: 4", "1: 5"],
        ),
        workedExample(
          "DEPTH: count the values",
          [
            [
              "Clear the stack with CLEAR. Enter 7, 8 and 9 and press DEPTH.",
              "L del 7 spc 8 spc 9 enter L 0",
            ],
          ],
          ["1: 3", "4: 7"],
        ),
        workedExample(
          "DUPN: copy the lowest two values",
          [
            [
              "Enter 1, 2 and 3, and type 2 for the count. On page 3 of STACK, press DUPN.",
              `1 enter 2 enter 3 enter 2 ${STACK_MENU} nxt nxt f1`,
            ],
          ],
          ["5: 1", "2: 2", "1: 3"],
        ),
      ],
    },
    {
      id: "lastarg-undo",
      title: "Bring values back",
      blocks: [
        {
          p: "{{rshift hist}} brings back the values that the last command used, and keeps the result. {{lshift hist}} takes the last command back.",
        },
        workedExample(
          "See again what you subtracted",
          [["Work out 9 − 4. Press LAST: 9 and 4 are back under the result.", "9 enter 4 sub R hist"]],
          ["3: 5", "2: 9", "1: 4"],
        ),
        workedExample(
          "Take a subtraction back",
          [["Work out 9 − 4. Press UNDO: the stack is as before.", "9 enter 4 sub L hist"]],
          ["2: 9", "1: 4"],
        ),
      ],
    },
    {
      id: "plan-calculation",
      title: "Long calculations without brackets",
      blocks: [
        {
          p: "A value waits on the stack until you need it. Work out what stands in brackets before you use it.",
        },
        { math: String.raw`\frac{12}{2+4}=2` },
        stackDiagram("The 12 waits while you add 2 and 4.", [
          ["12 2 4 ENTER", "4", "2", "12"],
          ["{{add}}", "6", "12"],
          ["{{div}}", "2"],
        ]),
        workedExample(
          "12 ÷ (2 + 4)",
          [["Enter 12, 2 and 4. Press +, then ÷.", "12 spc 2 spc 4 enter add div"]],
          ["1: 2"],
        ),
        workedExample(
          "(3 + 4) × (5 − 2)",
          [
            [
              "Enter 3 and 4 and press +, then 5 and 2 and −. Both results wait: press ×.",
              "3 spc 4 add 5 spc 2 sub mul",
            ],
          ],
          ["1: 21"],
        ),
      ],
    },
    {
      id: "edit-level-one",
      title: "Change level 1",
      blocks: [
        {
          p: "{{down}} brings level 1 back into the command line. {{enter}} puts the changed value in its place, {{on}} leaves it as it was.",
        },
        workedExample(
          "Make 15 out of 12",
          [
            [
              "Put 12 on the stack and press ▼. Delete the 2 with ←, type 5 and press ENTER.",
              "12 enter down back 5 enter",
            ],
          ],
          ["1: 15"],
        ),
      ],
    },
  ],
};
