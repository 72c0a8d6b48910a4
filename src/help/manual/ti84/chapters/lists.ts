import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { listEditorKeys, typedEntries, typedKeysEnter } from "../keys.ts";

/** A command of the LIST menu with what stands behind it, entered. */
const listCommand = (path: string, rest: string): string[] => pressed("2nd stat", path, typedKeysEnter(rest));

/**
 * After 2, 4 and 6 are entered the editor cursor stands on row 4, so one up reaches 6, two reach 4
 * and four reach the name L1; another number of values changes these counts. Changing a value ends
 * with up because enter moves down: row 2, 5, enter, row 3, up, giving L1(2)=5. Inserting has no
 * such up, so it shows L1(3)=4. In listCommand, "right 5" is item 5 of OPS and "left 3" is item 3
 * of MATH, reached backwards from NAMES. The item types its own opening bracket, so the rest holds
 * only the closing one.
 */
export const lists: ManualChapter = {
  id: "lists",
  title: "Lists",
  summary: "Keep several numbers under one name and work with all of them at once.",
  sections: [
    {
      id: "what-is-a-list",
      title: "What a list is",
      blocks: [
        {
          p: "A list is a row of numbers between braces, such as {3,5,8}. {{2nd lparen}} and {{2nd rparen}} type the braces. Six lists have names of their own: {{2nd 1}} to {{2nd 6}} type L1 to L6.",
        },
        example(
          "Store a list and read its second number",
          [
            step("Type {3,5,8}, press sto→, then L1, then enter.", typedKeysEnter("{3,5,8}→@1")),
            step("Type L1(2) and press enter.", typedKeysEnter("@1(2)")),
          ],
          ["L1(2)", "5"],
        ),
        example(
          "Change one number",
          [
            step("Store {3,5,8} in L1.", typedKeysEnter("{3,5,8}→@1")),
            step(
              "Store 9 in L1(2). Then type L1 and press enter to see the list.",
              typedEntries("9→@1(2)", "@1"),
            ),
          ],
          ["{3 9 8}"],
        ),
        example(
          "Add a number at the end",
          [
            step("Store {3,5,8} in L1.", typedKeysEnter("{3,5,8}→@1")),
            step(
              "L1 has three numbers, so store 9 in L1(4). Then look at L1.",
              typedEntries("9→@1(4)", "@1"),
            ),
          ],
          ["9→L1(4)", "{3 5 8 9}"],
        ),
      ],
    },
    {
      id: "list-arithmetic",
      title: "Calculate with lists",
      blocks: [
        {
          p: "A number works on every item: {1,2,3} × 10 gives {10 20 30}. Two lists work item by item, so both must have the same length.",
        },
        example(
          "Add two lists",
          [step("Type {1,2,3} + {10,20,30} and press enter.", typedKeysEnter("{1,2,3}+{10,20,30}"))],
          ["{11 22 33}"],
          { formula: String.raw`1+10=11,\quad 2+20=22,\quad 3+30=33` },
        ),
        example(
          "Lists of different lengths",
          [
            step(
              "Add {1,2} and {1,2,3}. The third item has no partner, so the calculator refuses.",
              typedKeysEnter("{1,2}+{1,2,3}"),
            ),
          ],
          ["ERR:DIM MISMATCH"],
        ),
      ],
    },
    {
      id: "list-editor",
      title: "The list editor",
      blocks: [
        {
          p: "{{stat}} {{1}} opens the editor, which shows lists as columns. {{enter}} stores a value and moves down. {{left}} and {{right}} go to another list.",
        },
        screen("stat", "The STAT menu. Its first item opens the list editor."),
        example(
          "Enter three values",
          [
            step(
              "Open the editor and type 2, 4 and 6 in L1, each with enter. Go up once: the bottom line shows the third value.",
              pressed(listEditorKeys(["2", "4", "6"]), "up"),
            ),
          ],
          ["L1(3)=6"],
        ),
        example(
          "Change a value",
          [
            step(
              "Enter 2, 4 and 6 in L1 and go up twice to the 4. Type 5, press enter and go up again to see it.",
              pressed(listEditorKeys(["2", "4", "6"]), "up up 5 enter up"),
            ),
          ],
          ["L1(2)=5"],
        ),
        example(
          "Delete a value",
          [
            step(
              "Enter 2, 4 and 6 in L1 and go up twice to the 4. Press del: the 6 moves into its place.",
              pressed(listEditorKeys(["2", "4", "6"]), "up up del"),
            ),
          ],
          ["L1(2)=6"],
        ),
        example(
          "Insert a value",
          [
            step(
              "Enter 2, 4 and 6 in L1 and go up twice to the 4. Press 2nd del for a 0 above it, type 3 and press enter.",
              pressed(listEditorKeys(["2", "4", "6"]), "up up 2nd del 3 enter"),
            ),
          ],
          ["L1(3)=4"],
        ),
        example(
          "Fill a list by a formula",
          [
            step(
              "Enter 2, 4 and 6 in L1, then go up to the name L1 and right to the name L2. Type L1 × 10 and press enter.",
              pressed(listEditorKeys(["2", "4", "6"]), "up up up up right", typedKeysEnter("@1*10")),
            ),
          ],
          ["L2(1)=20"],
          { formula: String.raw`L_2=10\cdot L_1` },
        ),
        example(
          "Empty a list in the editor",
          [
            step(
              "Enter 2, 4 and 6 in L1 and go up to the name L1. Press clear, then look at L1 on the home screen.",
              pressed(listEditorKeys(["2", "4", "6"]), "up up up up clear 2nd mode", typedKeysEnter("@1")),
            ),
          ],
          ["{}"],
        ),
        example(
          "A list that follows another one",
          [
            shownStep(
              'Enter 2, 4 and 6 in L1, then go up to the name L1 and right to the name L2. Type "L1²" with quotation marks (alpha and +) and press enter.',
              pressed(listEditorKeys(["2", "4", "6"]), "up up up up right", typedKeysEnter('"@1²"')),
            ),
            step(
              "Go left and down to the 4 in L1, type 3 and press enter. Go right and up: the value in L2 is now 9.",
              "left down 3 enter right up",
            ),
          ],
          ["L1 | L2♦", "L2(2)=9"],
          { formula: "L_2=L_1^2" },
        ),
        {
          note: "The mark ♦ means that a formula is attached to the list. It goes when you type a value into that list yourself.",
        },
        {
          p: "5:SetUpEditor in the {{stat}} menu chooses the columns. Leave the editor with {{2nd mode}} first, and name the lists that you want to see. Without a name it brings L1 to L6 back.",
        },
        example(
          "Show L6 beside L1 and L2",
          [
            step(
              "Press stat, choose 5:SetUpEditor, type L1,L2,L6 and press enter. Then open the editor.",
              pressed("stat 5", typedKeysEnter("@1,@2,@6"), "stat 1"),
            ),
          ],
          ["L6"],
        ),
        {
          p: "4:ClrList empties lists from the home screen. Name one list or several, with commas between them.",
        },
      ],
    },
    {
      id: "list-menu",
      title: "The LIST menu",
      blocks: [
        {
          p: "{{2nd stat}} opens LIST with three tabs. {{right}} goes from NAMES to OPS and on to MATH. What you choose is typed into your line.",
        },
        screen("2nd stat right", "The tab OPS. Go down for the other commands."),
        table(
          ["Tab", "Items"],
          [
            ["NAMES", "1 to 6: L1 to L6. Lists with names of your own follow."],
            [
              "OPS",
              "1:SortA(, 2:SortD(, 3:dim(, 4:Fill(, 5:seq(, 6:cumSum(, 7:ΔList(, 9:augment(, 0:List►matr(, A:Matr►list(, B:∟",
            ],
            ["MATH", "1:min(, 2:max(, 3:mean(, 4:median(, 5:sum(, 6:prod(, 7:stdDev(, 8:variance("],
          ],
        ),
      ],
    },
    {
      id: "sort-lists",
      title: "Sort lists",
      blocks: [
        example(
          "From the smallest to the largest",
          [
            step("Store {7,2,5} in L1.", typedKeysEnter("{7,2,5}→@1")),
            step(
              "Open LIST, go right to OPS and choose 1:SortA(. Type L1), press enter and look at L1.",
              pressed(listCommand("right 1", "@1)"), typedKeysEnter("@1")),
            ),
          ],
          ["{2 5 7}"],
        ),
        example(
          "From the largest to the smallest",
          [
            step("Store {2,7,5} in L1.", typedKeysEnter("{2,7,5}→@1")),
            step(
              "Open LIST, go right to OPS and choose 2:SortD(. Type L1), press enter and look at L1.",
              pressed(listCommand("right 2", "@1)"), typedKeysEnter("@1")),
            ),
          ],
          ["{7 5 2}"],
        ),
        {
          p: "Name a second list behind the first and its items move along. So pairs of numbers stay together.",
        },
        example(
          "Sort pairs",
          [
            step("Store {7,2,5} in L1 and {4,9,6} in L2.", typedEntries("{7,2,5}→@1", "{4,9,6}→@2")),
            step(
              "Choose SortA( in the tab OPS of LIST, type L1,L2) and press enter. Look at L2: the 9 comes first, because it belongs to the 2.",
              pressed(listCommand("right 1", "@1,@2)"), typedKeysEnter("@2")),
            ),
          ],
          ["{9 6 4}"],
        ),
      ],
    },
    {
      id: "build-lists",
      title: "Make lists with commands",
      blocks: [
        {
          math: String.raw`\operatorname{seq}(X^2,\,X,\,1,\,5)\;\to\;1,\,4,\,9,\,16,\,25`,
          caption: "seq( takes a rule, its letter, the first value and the last one.",
        },
        example(
          "The first five squares",
          [
            step(
              "Open LIST, go right to OPS and choose 5:seq(. Type X²,X,1,5) and press enter.",
              listCommand("right 5", "X²,X,1,5)"),
            ),
          ],
          ["{1 4 9 16 25}"],
        ),
        example(
          "Running totals",
          [
            step(
              "In the tab OPS of LIST choose 6:cumSum(. Type {1,2,3,4}) and press enter: each item is the sum so far.",
              listCommand("right 6", "{1,2,3,4})"),
            ),
          ],
          ["{1 3 6 10}"],
        ),
        example(
          "Differences between neighbours",
          [
            step(
              "In the tab OPS of LIST choose 7:ΔList(. Type {1,4,9,16}) and press enter.",
              listCommand("right 7", "{1,4,9,16})"),
            ),
          ],
          ["{3 5 7}"],
        ),
        example(
          "Join two lists",
          [
            step(
              "In the tab OPS of LIST choose 9:augment(. Type {1,2},{3,4}) and press enter.",
              listCommand("right 9", "{1,2},{3,4})"),
            ),
          ],
          ["{1 2 3 4}"],
        ),
        example(
          "How long a list is",
          [
            step(
              "In the tab OPS of LIST choose 3:dim(. Type {5,6,7,8}) and press enter.",
              listCommand("right 3", "{5,6,7,8})"),
            ),
          ],
          ["dim({5,6,7,8}) 4"],
        ),
        example(
          "Put one number everywhere",
          [
            step("Store {1,2,3} in L1.", typedKeysEnter("{1,2,3}→@1")),
            step(
              "In the tab OPS of LIST choose 4:Fill(. Type 7,L1), press enter and look at L1.",
              pressed(listCommand("right 4", "7,@1)"), typedKeysEnter("@1")),
            ),
          ],
          ["{7 7 7}"],
        ),
        example(
          "Empty a list with a command",
          [
            step("Store {1,2,3} in L1.", typedKeysEnter("{1,2,3}→@1")),
            step(
              "Press stat and choose 4:ClrList. Type L1, press enter and look at L1.",
              pressed("stat 4", typedEntries("@1", "@1")),
            ),
          ],
          ["{}"],
        ),
      ],
    },
    {
      id: "list-math",
      title: "Mean, median, sum and standard deviation",
      blocks: [
        {
          math: String.raw`\bar x=\frac{\sum x}{n},\qquad s=\sqrt{\frac{\sum (x-\bar x)^2}{n-1}}`,
          caption:
            "mean( gives the average \\(\\bar x\\), and stdDev( gives s, the standard deviation of a sample. variance( gives s².",
        },
        example(
          "The mean",
          [
            step(
              "Open LIST, go left once to MATH and choose 3:mean(. Type {2,4,9}) and press enter.",
              listCommand("left 3", "{2,4,9})"),
            ),
          ],
          ["mean({2,4,9})", "5"],
          { formula: String.raw`\frac{2+4+9}{3}=5` },
        ),
        example(
          "The median",
          [
            step(
              "In the tab MATH of LIST choose 4:median(. Type {9,2,4}) and press enter: the middle value is 4.",
              listCommand("left 4", "{9,2,4})"),
            ),
          ],
          ["median({9,2,4})", "4"],
        ),
        example(
          "The sum",
          [
            step(
              "In the tab MATH of LIST choose 5:sum(. Type {2,4,9}) and press enter.",
              listCommand("left 5", "{2,4,9})"),
            ),
          ],
          ["sum({2,4,9}) 15"],
        ),
        example(
          "The product",
          [
            step(
              "In the tab MATH of LIST choose 6:prod(. Type {2,4,9}) and press enter.",
              listCommand("left 6", "{2,4,9})"),
            ),
          ],
          ["prod({2,4,9}) 72"],
        ),
        example(
          "Standard deviation and variance",
          [
            step(
              "In the tab MATH of LIST choose 7:stdDev(. Type {2,4,6}) and press enter.",
              listCommand("left 7", "{2,4,6})"),
            ),
            step("Do the same with 8:variance(.", listCommand("left 8", "{2,4,6})")),
          ],
          ["stdDev({2,4,6}) 2", "variance({2,4,6}) 4"],
        ),
        example(
          "The smallest and the largest item",
          [
            step(
              "In the tab MATH of LIST choose 1:min(, type {4,2,9}) and press enter. Do the same with 2:max(.",
              pressed(listCommand("left 1", "{4,2,9})"), listCommand("left 2", "{4,2,9})")),
            ),
          ],
          ["min({4,2,9}) 2", "max({4,2,9}) 9"],
        ),
      ],
    },
  ],
};
