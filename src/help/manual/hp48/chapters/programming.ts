/*
 * Teaches programming from a first stored program to branches, loops and error handling. An
 * example types a program between « and », where keys write commands instead of running them, and
 * enter then puts it on the stack. From there it goes one of two ways: eval runs it at once, or
 * storeProgram names it and opens VAR, where f1 runs it. Stored examples type their arguments
 * after that, since STO needs the name in level 1 and the program just above it. Steps share the
 * open menu, so a later step may press a function key without opening PRG again.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { menuPages, PRG_MENU, quotedName, STACK_MENU, TEST_MENU, workedExample } from "../keys.ts";

/** Stores the program in level 1 and shows its label. */
const storeProgram = (name: string): string => `${quotedName(name)} sto var`;

/**
 * In the WHILE example, L nxt turns back to page 1 of PRG, since END is f5 there but f5 on page 2
 * is WHILE. The loop doubles 1 while it is below 100: 64 passes, 128 ends it. FOR needs the 0
 * entered before its limits as the running sum, which reaches 55. In sdiv the failed 8 ÷ 0 leaves
 * two numbers on the stack, so DROP2 clears them before 0 goes on. In pos, DUP saves the -8 that
 * the test uses up, so NEG can turn it into 8.
 */
export const programming: ManualChapter = {
  id: "programming",
  title: "Programming",
  summary: "Write down steps once and run them with one key.",
  sections: [
    {
      id: "what-is-program",
      title: "What a program is",
      blocks: [
        {
          p: "A program is a row of values and commands between « and ». While you type it, the keys write their command down and don't carry it out. It takes its numbers from the stack and leaves its result there.",
        },
        { see: ["rpl-programs"] },
      ],
    },
    {
      id: "stack-programs",
      title: "Your first programs",
      blocks: [
        {
          p: "Store a program in a variable. Its label in {{var}} then runs it. {{eval}} runs a program that stands in level 1.",
        },
        workedExample(
          "A program that doubles a number",
          [
            ["Press « », type 2 and press × and ENTER.", "L 7 2 mul enter", true],
            [
              "Enter the name 'dbl' and press STO and VAR. Type 21 and press F1, the key under dbl.",
              `${storeProgram("dbl")} 21 f1`,
            ],
          ],
          ["1: 42"],
        ),
        workedExample(
          "Run a program once",
          [
            [
              "Enter 5, then the program « SQ 1 + »: x² writes SQ. Press EVAL.",
              "5 enter L 7 L sqrt 1 add enter eval",
            ],
          ],
          ["1: 26"],
        ),
      ],
    },
    {
      id: "local-variables",
      title: "Names inside a program",
      blocks: [
        {
          p: "→ takes values from the stack and gives them names. The names hold only in the formula or program that follows.",
        },
        { math: String.raw`c=\sqrt{a^2+b^2}` },
        workedExample(
          "The longest side of a right-angled triangle",
          [
            ["Press « » and →. Type a, SPC, b and SPC.", "L 7 L enter @a spc @b spc"],
            [
              "Press ' and √x, type a^2 + b^2 and press ENTER.",
              "quote sqrt @a pow 2 add @b pow 2 enter",
              true,
            ],
            [
              "Enter 'hyp' and press STO and VAR. Enter 3, type 4 and press F1.",
              `${storeProgram("hyp")} 3 enter 4 f1`,
            ],
          ],
          ["1: 5"],
        ),
      ],
    },
    {
      id: "prg-menu",
      title: "The menu PRG",
      blocks: [
        {
          p: "Each label writes its word with a blank on both sides. For DUP and DROP2 open STACK with {{lshift tool}}, for comparisons TEST with {{rshift mode}}.",
        },
        ...menuPages(PRG_MENU, [
          "{{lshift mode}} opens PRG. Page 1: choices.",
          "PRG, page 2: loops.",
          "PRG, page 3: loops, names and errors.",
          "PRG, page 4: choices and errors.",
        ]),
        table(
          ["Words", "What they do"],
          [
            ["IF test THEN … ELSE … END", "Does the first part if the test is true, else the second"],
            ["CASE test THEN … END … END", "Does the part of the first test that is true"],
            ["first last FOR i … NEXT", "Repeats, with i counting from first to last"],
            ["first last START … NEXT", "Repeats as often, without a name that counts"],
            ["… n STEP", "In place of NEXT: counts in steps of n"],
            ["WHILE test REPEAT … END", "Repeats as long as the test is true"],
            ["DO … UNTIL test END", "Repeats until the test is true"],
            ["→ a b", "Names for two values from the stack"],
            ["IFERR … THEN … END", "Does the second part if the first one fails"],
            ["EVAL", "Works out level 1"],
            ["test a IFT", "Gives a if the test is true"],
            ["test a b IFTE", "Gives a if the test is true, else b"],
            ["ERRM, ERRN, ERR0", "The message of the error that IFERR caught, its number; forgets it"],
            ["DOERR", "Stops with the message in level 1"],
            ["TYPE", "The kind of level 1 as a number"],
          ],
        ),
      ],
    },
    {
      id: "if-then",
      title: "Decide with IF",
      blocks: [
        {
          p: "A test gives 1 for true and 0 for false. DUP before it keeps a copy, since the test uses its numbers up.",
        },
        workedExample(
          "Make a negative number positive",
          [
            [
              "Press « ». In PRG press IF, in STACK press DUP, type 0, and in TEST press <.",
              `L 7 ${PRG_MENU} f2 ${STACK_MENU} f1 0 ${TEST_MENU} f3`,
            ],
            [
              "In PRG press THEN. Press +/−, which writes NEG, then END and ENTER.",
              `${PRG_MENU} f3 chs f5 enter`,
              true,
            ],
            [
              "Enter 'pos' and press STO and VAR. Type 8 and +/−, and press F1.",
              `${storeProgram("pos")} -8 f1`,
            ],
          ],
          ["1: 8"],
        ),
      ],
    },
    {
      id: "for-loops",
      title: "Count with FOR",
      blocks: [
        {
          p: "A loop repeats what stands between FOR and NEXT. Before FOR stand the first and the last number, after it the name that counts. START does the same without a name.",
        },
        { math: String.raw`1+2+\dots+10=55` },
        workedExample(
          "The sum from 1 to 10",
          [
            [
              "Press « » and type 0, 1 and 10 with SPC between them. Open PRG, press NXT and FOR.",
              `L 7 0 spc 1 spc 10 ${PRG_MENU} nxt f1`,
            ],
            ["Type i, SPC, i and +. Press NEXT and ENTER, then EVAL.", "@i spc @i add f2 enter eval"],
          ],
          ["1: 55"],
        ),
      ],
    },
    {
      id: "other-loops",
      title: "Repeat with WHILE and DO",
      blocks: [
        {
          p: "These loops don't count: a test ends them. WHILE tests before each round, DO after it. So DO does its steps at least once.",
        },
        workedExample(
          "WHILE: the first power of 2 that is 100 or more",
          [
            [
              "Press « » and type 1. On page 2 of PRG press WHILE, in STACK DUP, type 100, and in TEST press <.",
              `L 7 1 ${PRG_MENU} nxt f5 ${STACK_MENU} f1 100 ${TEST_MENU} f3`,
              true,
            ],
            [
              "On page 2 of PRG press REPEA, type 2 and ×, and press PREV and END. Press ENTER and EVAL.",
              `${PRG_MENU} nxt f6 2 mul L nxt f5 enter eval`,
            ],
          ],
          ["1: 128"],
        ),
        workedExample(
          "DO: the same, tested at the end",
          [
            [
              "Press « » and type 1. On page 3 of PRG press DO, type 2 and ×, and press UNTIL.",
              `L 7 1 ${PRG_MENU} nxt nxt f1 2 mul f2`,
              true,
            ],
            [
              "In STACK press DUP, type 100, in TEST press >, and in PRG press END. Press ENTER and EVAL.",
              `${STACK_MENU} f1 100 ${TEST_MENU} f4 ${PRG_MENU} f5 enter eval`,
            ],
          ],
          ["1: 128"],
        ),
      ],
    },
    {
      id: "errors-in-programs",
      title: "Go on after an error",
      blocks: [
        {
          p: "An error stops a program. IFERR catches it: the steps after THEN run in place of the rest.",
        },
        workedExample(
          "A division that gives 0 when it can't be done",
          [
            [
              "Press « ». On page 3 of PRG press IFERR, then ÷; open PRG again and press THEN.",
              `L 7 ${PRG_MENU} nxt nxt f4 div ${PRG_MENU} f3`,
            ],
            [
              "On page 2 of STACK press DROP2, type 0, and in PRG press END. Press ENTER.",
              `${STACK_MENU} nxt f6 0 ${PRG_MENU} f5 enter`,
              true,
            ],
            [
              "Enter 'sdiv' and press STO and VAR. Enter 8, type 0 and press F1.",
              `${storeProgram("sdiv")} 8 enter 0 f1`,
            ],
          ],
          ["1: 0"],
        ),
      ],
    },
    {
      id: "program-listing",
      title: "Programs as text",
      blocks: [
        {
          p: "A program is text, so you can copy, share and keep it. Two examples:",
        },
        {
          list: [
            "« SQ » squares level 1.",
            "« → a b '√(a^2+b^2)' » gives the longest side of a right-angled triangle.",
          ],
        },
        { see: ["programs-import-export"] },
      ],
    },
  ],
};
