/*
 * Builds the chapter on named values as one plain object, from storing and recalling to deleting,
 * directories and the menu TOOL. The scripts lean on two helpers: quotedName types a name between
 * its marks, and storeIn puts the value first, then the quoted name, then STO. Later keys recall
 * the value by name or through a label of the VAR menu. Labels are pressed by position, so the
 * order in which an example stores its variables is part of its result.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram } from "../../../writing/builders.ts";
import { quotedName, screenBlock, storeIn, workedExample } from "../keys.ts";

/** The menu for directories: APPS, page 3, second key. */
const MEM_MENU = "apps nxt nxt f2";

/**
 * Names are quoted wherever a command needs the name itself: a bare a, once 7 is stored in it,
 * would put 7 on the stack and RCL would have no name to look up. VAR lists the newest variable
 * first, so 7 in a and then 9 in b shows "b a", and f1 belongs to b. In the PURGE example h is
 * stored last, so f1 gives its 9. In the Maths example, f1 in MEM is CRDIR, while f1 after var
 * enters the new directory; f4 in MEM leads HOME, where the label Maths shows again.
 */
export const variables: ManualChapter = {
  id: "variables",
  title: "Variables and the VAR menu",
  summary: "Give a value a name, use it again, and keep your variables in order.",
  sections: [
    {
      id: "names",
      title: "Names",
      blocks: [
        {
          p: "A variable keeps a value under a name of letters and digits; capitals and small letters differ. Type the name between the marks of {{quote}}: without them you get its value.",
        },
        workedExample(
          "A name with a digit",
          [
            [
              "Enter 7 and 'x1' and press STO. Type x1 without marks and press ENTER.",
              `${storeIn("7", "x1")} @x1 enter`,
            ],
          ],
          ["1: 7"],
        ),
      ],
    },
    {
      id: "store-recall",
      title: "Store and recall",
      blocks: [
        { p: "The value comes first, then the name, then {{sto}}." },
        flowDiagram("Store 7 in a.", ["7", "{{enter}}", "'a'", "{{enter}}", "{{sto}}"]),
        workedExample(
          "Store 7 in a and double it",
          [
            ["Type 7 and ENTER, then 'a' and ENTER. Press STO.", `7 enter ${quotedName("a")} sto`, true],
            ["Press VAR: the menu shows a. Press F1 for its value and multiply by 2.", "var f1 2 mul"],
          ],
          ["1: 14"],
        ),
        workedExample(
          "Recall a by its name",
          [["Store 7 in a. Enter 'a' and press RCL.", `${storeIn("7", "a")} ${quotedName("a")} L sto`]],
          ["1: 7"],
        ),
        workedExample(
          "A new value takes the place of the old one",
          [
            [
              "Store 7 in a, then 9 in a. Press VAR, then F1 for its value.",
              `${storeIn("7", "a")} ${storeIn("9", "a")} var f1`,
            ],
          ],
          ["1: 9"],
        ),
      ],
    },
    {
      id: "var-menu",
      title: "The menu VAR",
      blocks: [
        {
          p: "{{var}} shows your variables, the newest first. A label gives the value or runs the program. After {{lshift}} it stores level 1 there, and after {{rshift}} it recalls without running.",
        },
        workedExample(
          "Two variables in the menu",
          [
            [
              "Store 7 in a and 9 in b. Press VAR: b comes first.",
              `${storeIn("7", "a")} ${storeIn("9", "b")} var`,
            ],
          ],
          ["b a"],
        ),
        workedExample(
          "Store with a label",
          [
            [
              "Store 7 in c and press VAR. Type 9, press left shift and F1 to store it, and F1 to see the new value.",
              `${storeIn("7", "c")} var 9 L f1 f1`,
            ],
          ],
          ["1: 9"],
        ),
        workedExample(
          "Recall with a label",
          [["Store 7 in d and press VAR. Press right shift and F1.", `${storeIn("7", "d")} var R f1`]],
          ["1: 7"],
        ),
      ],
    },
    {
      id: "purge",
      title: "Delete variables",
      blocks: [
        {
          p: "{{rshift sto}} deletes the variable whose name is in level 1. A list of names deletes several.",
        },
        workedExample(
          "Delete g and keep h",
          [
            [
              "Store 7 in g and 9 in h. Enter 'g' and press PURGE, then VAR: only h is left of the two. F1 gives its value.",
              `${storeIn("7", "g")} ${storeIn("9", "h")} ${quotedName("g")} R sto var f1`,
            ],
          ],
          ["1: 9"],
        ),
      ],
    },
    {
      id: "directories",
      title: "Directories",
      blocks: [
        {
          p: "A directory keeps variables apart from the others. The menu MEM is on the third page of {{apps}}: CRDIR makes a directory, UPDIR goes one step back and HOME to the start.",
        },
        workedExample(
          "Make the directory Work",
          [
            [
              "Enter 'Work'. Press APPS, NXT twice and MEM, then CRDIR. VAR shows it.",
              `${quotedName("Work")} ${MEM_MENU} f1 var`,
            ],
          ],
          ["Work"],
        ),
        workedExample(
          "Go into a directory and back",
          [
            [
              "Make the directory Maths in the same way. Press F1, the key under it: the status line shows { HOME Maths }.",
              `${quotedName("Maths")} ${MEM_MENU} f1 var f1`,
              true,
            ],
            ["Press APPS, NXT twice and MEM, then HOME. Press VAR for your variables.", `${MEM_MENU} f4 var`],
          ],
          ["Maths"],
          { result: "{ HOME } in the status line, and the directory Maths in the menu" },
        ),
      ],
    },
    {
      id: "tool-menu",
      title: "The menu TOOL",
      blocks: [
        screenBlock(
          "tool",
          "{{tool}} has six common commands. EDIT and VIEW open level 1 in the command line.",
        ),
        workedExample(
          "Recall with RCL",
          [
            [
              "Store 7 in a. Enter 'a', open TOOL and press RCL.",
              `${storeIn("7", "a")} ${quotedName("a")} tool f3`,
            ],
          ],
          ["1: 7"],
        ),
        workedExample(
          "Store with STO",
          [
            [
              "Enter 7 and 'k'. Open TOOL and press STO, then VAR and F1 for the value of k.",
              `7 enter ${quotedName("k")} tool f4 var f1`,
            ],
          ],
          ["1: 7"],
        ),
      ],
    },
  ],
};
