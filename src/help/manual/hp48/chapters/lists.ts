/*
 * Builds a manual chapter as data: sections hold blocks, and a block is prose, a formula, a table,
 * a menu page or a worked example. A worked example pairs the words a reader sees with a string of
 * key names and the display lines those keys lead to. The strings are put together once, when the
 * module loads, with key sequences filled into templates. Words, keys and expected lines are
 * separate literals, so a changed number must change in all three. A function key depends on the
 * menu page, so LIST is opened and nxt turns pages before f1 to f6.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { LIST_123, LIST_MENU, menuPages, quotedName, workedExample } from "../keys.ts";

/**
 * Types { 10 20 30 } and leaves it in level 1: L 8 writes the braces, spc parts the items, and the
 * closing enter ends the entry. Without that enter, the digits typed next would run on in the same
 * command line. Five examples start from it: GET at 2 gives 20, PUT of 99 at 2 gives { 10 99 30 },
 * POS of 30 gives 3, TAIL gives { 20 30 } and ΣLIST gives 60. Items and places share no number
 * here, so the result 20 can't be mistaken for the place 2.
 */
const LIST_TENS = "L 8 10 spc 20 spc 30 enter";

/**
 * PUT wants the list in level 3, the place in level 2 and the value in level 1, so 2 needs its own
 * enter before 99. A last argument needs none, because the menu command ends the entry. SEQ takes
 * five: 'x^2', 'x', 1, 4 and 1 give { 1 4 9 16 }, and both ends count, so 0 to 5 gives six powers
 * of 2. DOLIST turns 1, 2 and 3 into 2, 5 and 10 with « SQ 1 + ». On two lists, add joins, while L
 * add sums pairs: 1+4 gives 5.
 */
export const lists: ManualChapter = {
  id: "lists",
  title: "Lists",
  summary: "Keep several values in one, and calculate with all of them at once.",
  sections: [
    {
      id: "make-list",
      title: "Make a list",
      blocks: [
        {
          p: "A list holds any values in their order. Type it between { and }, or collect values from the stack with →LIST.",
        },
        ...menuPages(LIST_MENU, [
          "{{rshift tool}} opens LIST. This is page 1.",
          "LIST, page 2.",
          "LIST, page 3.",
        ]),
        workedExample(
          "Type a list",
          [["Press { }. Type 1, 2 and 3 with SPC between them and press ENTER.", LIST_123]],
          ["{ 1 2 3 }"],
        ),
        workedExample(
          "Collect three values",
          [
            [
              "Enter 4, 5 and 6, and type 3 for their count. Open LIST and press →LIST.",
              `4 spc 5 spc 6 enter 3 ${LIST_MENU} f1`,
            ],
          ],
          ["{ 4 5 6 }"],
        ),
        workedExample(
          "Put a value at the end",
          [["Enter { 1 2 3 } and type 4. Press +.", `${LIST_123} 4 add`]],
          ["{ 1 2 3 4 }"],
        ),
      ],
    },
    {
      id: "list-commands",
      title: "The menu LIST",
      blocks: [
        table(
          ["Command", "What it does"],
          [
            ["→LIST", "Makes a list of as many values as level 1 says"],
            ["LIST→, OBJ→", "Puts the items on the stack, and their count"],
            ["GET", "The item at the place in level 1; the first is 1"],
            ["PUT", "Puts level 1 at the place in level 2"],
            ["SIZE", "Counts the items"],
            ["POS", "The place of level 1 in the list, or 0"],
            ["HEAD, TAIL", "The first item, all the others"],
            ["SUB", "The part from the place in level 2 to the place in level 1"],
            ["REVLIST", "Turns the order round"],
            ["SORT", "Puts the smallest first"],
            ["ADD", "Adds two lists item by item, or a number to each item"],
            ["ΣLIST, ΠLIST", "The sum, the product of all items"],
            ["ΔLIST", "The differences from item to item"],
            ["DOLIST", "Runs a program for each item"],
            ["SEQ", "Makes a list from a formula"],
            ["DROP", "Removes level 1"],
            ["STREAM", "Runs a program on the first two items, then on the result and the next"],
            ["DOSUBS", "Runs a program for each group of neighbours"],
            ["NSUB, ENDSUB", "Inside DOSUBS: the number of the group, the count of groups"],
          ],
        ),
        workedExample(
          "GET: the second item",
          [["Enter { 10 20 30 } and type 2. In LIST, press GET.", `${LIST_TENS} 2 ${LIST_MENU} f3`]],
          ["1: 20"],
        ),
        workedExample(
          "PUT: a new second item",
          [
            [
              "Enter { 10 20 30 }, the place 2 and the new value 99. In LIST, press PUT.",
              `${LIST_TENS} 2 enter 99 ${LIST_MENU} f4`,
            ],
          ],
          ["{ 10 99 30 }"],
        ),
        workedExample(
          "POS: where is the 30?",
          [["Enter { 10 20 30 } and type 30. In LIST, press POS.", `${LIST_TENS} 30 ${LIST_MENU} f6`]],
          ["1: 3"],
        ),
        workedExample(
          "TAIL: all but the first",
          [["Enter { 10 20 30 }. On page 2 of LIST, press TAIL.", `${LIST_TENS} ${LIST_MENU} nxt f2`]],
          ["{ 20 30 }"],
        ),
        workedExample(
          "REVLIST: the other way round",
          [["Enter { 1 2 3 }. On page 2 of LIST, press REVLI.", `${LIST_123} ${LIST_MENU} nxt f4`]],
          ["{ 3 2 1 }"],
        ),
        workedExample(
          "SORT: the smallest first",
          [
            [
              "Enter { 3 1 2 }. On page 2 of LIST, press SORT.",
              `L 8 3 spc 1 spc 2 enter ${LIST_MENU} nxt f5`,
            ],
          ],
          ["{ 1 2 3 }"],
        ),
        workedExample(
          "ΣLIST: the sum",
          [["Enter { 10 20 30 } and press ΣLIST.", `${LIST_TENS} R 3`]],
          ["1: 60"],
        ),
        workedExample(
          "DOLIST: a program for each item",
          [
            [
              "Enter { 1 2 3 } and the program « SQ 1 + »: SQ is x². On page 3 of LIST, press DOLIS.",
              `${LIST_123} L 7 L sqrt 1 add enter ${LIST_MENU} nxt nxt f3`,
            ],
          ],
          ["{ 2 5 10 }"],
        ),
      ],
    },
    {
      id: "list-arithmetic",
      title: "Calculate with lists",
      blocks: [
        {
          p: "Operations and functions work on every item. Only {{add}} is different: it joins lists, and {{lshift add}} adds them item by item.",
        },
        workedExample(
          "Ten times each item",
          [["Enter { 1 2 3 }, type 10 and press ×.", `${LIST_123} 10 mul`]],
          ["{ 10 20 30 }"],
        ),
        workedExample(
          "Add two lists item by item",
          [["Enter { 1 2 3 } and { 4 5 6 }. Press ADD.", `${LIST_123} L 8 4 spc 5 spc 6 enter L add`]],
          ["{ 5 7 9 }"],
        ),
        workedExample(
          "Join two lists",
          [["Enter { 1 2 3 } and { 4 5 6 }. Press +.", `${LIST_123} L 8 4 spc 5 spc 6 enter add`]],
          ["{ 1 2 3 4 5 6 }"],
        ),
      ],
    },
    {
      id: "seq",
      title: "A list from a formula",
      blocks: [
        {
          p: "SEQ works out a formula for one value after the other. It takes the formula, the name that changes, its first value, its last value and the step.",
        },
        { math: String.raw`x^2\ \text{for}\ x=1,2,3,4\colon\quad 1,\ 4,\ 9,\ 16` },
        workedExample(
          "The squares from 1 to 4",
          [
            [
              "Enter 'x^2', 'x', 1, 4 and 1. On page 3 of LIST, press SEQ.",
              `quote @x pow 2 enter ${quotedName("x")} 1 enter 4 enter 1 ${LIST_MENU} nxt nxt f4`,
            ],
          ],
          ["{ 1 4 9 16 }"],
        ),
        workedExample(
          "The powers of 2",
          [
            [
              "Enter '2^n', 'n', 0, 5 and 1. On page 3 of LIST, press SEQ.",
              `quote 2 pow @n enter ${quotedName("n")} 0 enter 5 enter 1 ${LIST_MENU} nxt nxt f4`,
            ],
          ],
          ["{ 1 2 4 8 16 32 }"],
        ),
      ],
    },
  ],
};
