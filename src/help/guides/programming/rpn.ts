/*
 * Holds the help guides that teach stack arithmetic, keystroke programs, solving and RPL commands
 * as plain data. Each guide explains one worked example and repeats it for one or more calculator
 * models. A method pairs the keys to press with the text that the display should show at the end,
 * so keys, wording and expected result have to change together. Longer key sequences come from the
 * shared writing helpers, and the two guides about FX build on the same set of program helpers.
 * The steps of a method run in order and each starts from the stack, menu or mode that the one
 * before it left.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import {
  alphaNameKeys,
  FX_PROGRAM_PARTS,
  HP15C_PROGRAM_END,
  MENU_ROW_KEYS,
  WRITE_FX_PROGRAM,
} from "../../writing/programKeys.ts";

/**
 * Opening keys that bring a model into a known state before the real example starts. They are
 * pasted into template strings with a space after them, so they have to remain strings of key
 * names separated by spaces; an array would be joined with commas and break the sequence. The
 * two-decimal opener is what makes the 12c method end in 77.00, while the 15c method for the same
 * sum has no opener and counts on a display with four decimals. The new-program opener has to come
 * before the label keys, because those keys belong inside program mode.
 */
const { hp12c, hp15c } = openers;

/**
 * The first key of the menu row, taken by position, so reordering that list changes the keys in
 * the guides below. What it does depends on the menu that is open: it picks FX in the solver's
 * list and in the XEQ menu, but stands for X once FX is chosen. There, 1 followed by this key
 * stores the guess, and the key alone solves for X. That is why the storing step must come
 * directly before the solving step. The sequences assume that FX is the first program listed, and
 * the guide texts tell the reader what to do if it isn't.
 */
const [firstField] = MENU_ROW_KEYS;

/**
 * An id is what the related lists refer to, also from guides defined elsewhere, so renaming one
 * means updating those lists. Keys are given as one string separated by spaces, or as an array
 * when shared arrays are spread into them. In the stack example, 3 and 4 give 7, typing 5 lifts
 * the 7, 5 and 6 give 11, and one multiplication leaves 77. The solver guesses 1 and 2 enclose the
 * root because x² − 2 is −1 at the first and 2 at the second. SQ is deleted before it is stored
 * again, since the last step expects it first in the VAR menu.
 */
export const rpn: readonly Guide[] = [
  {
    id: "rpn-stack-basics",
    title: "Calculate with the RPN stack",
    course: "programming",
    summary:
      "Key in the numbers first and the operation last. The stack keeps your results until you need them.",
    tags: ["rpn", "stack", "enter", "postfix", "no brackets", "registers", "first steps"],
    intro: [
      "An RPN model keeps your numbers on a stack, like plates one on top of the other. An operation takes the last two numbers and puts the result in their place.",
      "That is why you need no parentheses. For (3 + 4) × (5 + 6) you work out both sums and then multiply them: 7 × 11 = 77.",
    ],
    methods: [
      {
        model: "hp15c",
        steps: [
          step("Add 3 and 4. ENTER separates the two numbers.", "3 enter 4 add"),
          step("Add 5 and 6. The 7 moves up and waits.", "5 enter 6 add"),
          step("Multiply the two sums.", "mul"),
        ],
        expect: ["77.0000"],
        notes: [
          "You don't need ENTER after the first sum. The next number that you type moves it up by itself.",
          "The stack holds four numbers. If you add a fifth, the oldest one is lost.",
        ],
      },
      {
        model: "hp12c",
        steps: [
          step("Show two decimals, then add 3 and 4.", `${hp12c.twoDecimals} 3 enter 4 add`),
          step("Add 5 and 6. The 7 moves up and waits.", "5 enter 6 add"),
          step("Multiply the two sums.", "mul"),
        ],
        expect: ["77.00"],
      },
      {
        model: "hp42s",
        steps: [
          step("Add 3 and 4. The result stands in the line x.", "3 enter 4 add"),
          step("Add 5 and 6. The 7 moves up to the line y.", "5 enter 6 add"),
          step("Multiply the two sums.", "mul"),
        ],
        expect: ["x: 77.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Add 3 and 4. The result stands on level 1.", "3 enter 4 add"),
          step("Add 5 and 6. The 7 moves up to level 2.", "5 enter 6 add"),
          step("Multiply the two sums.", "mul"),
        ],
        expect: ["1: 77"],
      },
    ],
    tips: [
      "Start with the innermost parentheses and work your way out, as you would on paper.",
      "If two numbers are the wrong way round, swap them before you subtract or divide: press x⇄y, or SWAP on RPN Power 48.",
    ],
    related: ["rpn-keystroke-program", "rpl-stack-commands", "basic-arithmetic"],
  },
  {
    id: "rpn-keystroke-program",
    title: "Record your first RPN program",
    course: "programming",
    summary: "Save a row of keys under a letter and run it for any number.",
    tags: ["program", "keystroke", "label", "record", "circle", "area", "rtn"],
    intro: [
      "A keystroke program is a calculation that the calculator remembers. You type the keys once, and later one label runs them all.",
      "This one works out the area of a circle, π × r². For a radius of 3 that is about 28.27.",
    ],
    methods: [
      {
        model: "hp15c",
        steps: [
          step("Go to the top of the program memory and switch to program mode.", hp15c.newProgram),
          step("Give the program the label A.", "f sst sqrt"),
          step("Square the radius and multiply by π.", "g sqrt g eex mul"),
          step("End the program, leave program mode and go back to the top.", HP15C_PROGRAM_END),
          step("Key in the radius 3 and run program A.", "3 f sqrt"),
        ],
        expect: ["28.2743"],
        result: "The area is about 28.27.",
        notes: [
          "In program mode the display shows the number of the line and a code for each key, not a result.",
        ],
      },
    ],
    tips: [
      "Key in another radius and run program A again. You don't have to type the program twice.",
      "Work your example through by hand first. The same keys in the same order make the program.",
    ],
    related: ["rpn-solve-with-program", "advanced-rpn-programs", "rpn-stack-basics"],
  },
  {
    id: "rpn-solve-with-program",
    title: "Find a root with your own program",
    course: "programming",
    summary: "Write a function as a program and let the solver find where it is 0.",
    tags: ["solve", "root", "zero", "solver", "program", "guess", "function"],
    intro: [
      "The solver runs your program again and again with different numbers until the result is 0. Your program tells it what to work out.",
      "The function here is x² − 2. It is 0 at √2, about 1.4142.",
    ],
    methods: [
      {
        model: "hp15c",
        steps: [
          step("Begin a new program with the label B.", `${hp15c.newProgram} f sst ex`),
          step("Write x² − 2, end the program and go back to the top.", `g sqrt 2 sub ${HP15C_PROGRAM_END}`),
          step("Key in two guesses, 1 and 2. The root lies between them.", "1 enter 2"),
          step("Solve program B.", "f div ex"),
        ],
        expect: ["1.4142"],
        notes: [
          "Before each run, the solver fills the whole stack with x. Your program can use it right away.",
          "If the solver finds no root, the display shows an error. Press any key and try other guesses.",
        ],
      },
      {
        model: "hp42s",
        label: "Solver menu with FX",
        steps: [
          WRITE_FX_PROGRAM,
          step(
            "Open the solver and choose FX. If the menu shows other programs before it, press the key below FX.",
            ["shift", "7", firstField],
          ),
          step("Store 1 in X as your guess.", ["1", firstField]),
          step("Press X again, without a number, to solve for it.", [firstField]),
        ],
        expect: ["X=1.4142"],
      },
    ],
    tips: ["This function has a second root, −1.4142. To find it, start from negative guesses."],
    related: ["rpn-keystroke-program", "advanced-rpn-programs", "numeric-solver"],
  },
  {
    id: "advanced-rpn-programs",
    title: "Write a program with a name and a variable",
    course: "programming",
    summary: "Give a program a name, let it read a variable and run it from a menu.",
    tags: ["program", "name", "variable", "mvar", "label", "xeq", "menu"],
    intro: [
      "On RPN Advanced 42 a program can have a name, and it can read variables that have names too. That makes it easier to find and to understand.",
      "The program FX works out X² − 2. You store 3 in X, run it and get 7.",
    ],
    methods: [
      {
        model: "hp42s",
        steps: [
          step("Make room for a new program and switch to program mode.", FX_PROGRAM_PARTS.open),
          step("Give the program the name FX.", FX_PROGRAM_PARTS.label),
          step("Make X a menu variable, so that the solver can offer it.", FX_PROGRAM_PARTS.mvar),
          step("Recall X, square it and subtract 2.", FX_PROGRAM_PARTS.body),
          step("End the program and leave program mode.", [
            ...FX_PROGRAM_PARTS.rtn,
            ...FX_PROGRAM_PARTS.close,
          ]),
          step("Store 3 in X and run FX from the XEQ menu.", [
            "3",
            "sto",
            ...alphaNameKeys("X"),
            "xeq",
            firstField,
          ]),
        ],
        expect: ["x: 7.0000"],
        result: "For X = 3, the program gives 3² − 2 = 7.",
      },
    ],
    tips: [
      "The XEQ menu lists all your programs. If FX isn't the first one, press the key below its name.",
      "You can use the same program in the solver and to integrate.",
    ],
    related: ["rpn-solve-with-program", "rpn-keystroke-program"],
  },
  {
    id: "rpl-programs",
    title: "Write a program on RPN Power 48",
    course: "programming",
    summary: "Put commands between « and », give them a name and run them with one key.",
    tags: ["rpl", "program", "dup", "store", "var menu", "square"],
    intro: [
      "On RPN Power 48 a program is a list of commands between « and ». It lies on the stack like a number until you store it under a name.",
      "The program SQ makes a copy of a number and multiplies the two. That gives the square: 7 becomes 49.",
    ],
    methods: [
      {
        model: "hp48",
        steps: [
          step(
            "Delete an older SQ, if there is one, and begin a program. Both signs, « and », appear together.",
            "quote alpha alpha tan sin alpha enter rshift sto lshift 7",
          ),
          step("Type DUP, the command that copies a number.", "alpha alpha f4 chs sqrt alpha"),
          step("Add × and put the program on the stack.", "mul enter"),
          step("Enter the name SQ.", "quote alpha alpha tan sin alpha enter"),
          step("Store the program under this name.", "sto"),
          step("Type 7, open the VAR menu and press the key below SQ.", "7 var f1"),
        ],
        expect: ["1: 49"],
        notes: [
          "Pressing α twice keeps the letters on. Pressing it once more turns them off.",
          "The quotes around SQ matter. Without them the calculator would look for a program SQ and run it.",
        ],
      },
    ],
    tips: [
      "The newest name comes first in the VAR menu.",
      "Test the commands one by one on the stack before you put them into a program.",
    ],
    related: ["rpl-stack-commands", "rpn-stack-basics"],
  },
  {
    id: "rpl-stack-commands",
    title: "Swap, copy and drop numbers on the stack",
    course: "programming",
    summary: "Put the numbers on the stack of RPN Power 48 in the order that you need.",
    tags: ["swap", "dup", "drop", "stack", "rpl", "levels", "copy"],
    intro: [
      "Three commands do most of the work. SWAP changes the places of the last two numbers, DUP copies the last one and DROP removes it.",
      "Here you have 5 and 8 in the wrong order for 8 − 5. You swap them, try DUP and DROP, and subtract.",
    ],
    methods: [
      {
        model: "hp48",
        steps: [
          step(
            "Open the STACK menu, which shows these commands, and enter 5 and 8.",
            "lshift tool 5 enter 8 enter",
          ),
          step("Swap them. Now 5 is on level 1.", "rshift 0"),
          step("Type DUP to copy the 5.", "alpha alpha f4 chs sqrt alpha enter"),
          step("Drop the copy again.", "back"),
          step("Subtract: 8 − 5.", "sub"),
        ],
        expect: ["1: 3"],
        notes: [
          "The ← key drops a number only while you aren't typing. Otherwise it deletes the last character.",
        ],
      },
    ],
    tips: [
      "You can type a command in letters, as you did with DUP, or press the key below its name in the STACK menu.",
      "ENTER copies the last number too, as long as you aren't typing.",
    ],
    related: ["rpl-programs", "rpn-stack-basics"],
  },
];
