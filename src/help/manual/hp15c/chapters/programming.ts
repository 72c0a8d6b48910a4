/*
 * Supplies the manual chapter on keystroke programs, from recording and running them to
 * subroutines, tests, flags, loops, editing and limits. Two constants hold the circle program,
 * once as keys and once in words, and several blocks build on them with template strings; other
 * programs are written out inside their own example. A typical example switches to program mode
 * with "g rs", records from a label to "g gsb", switches back with a second "g rs", and only then
 * types the input and starts the label. Without that second switch the input would be recorded
 * instead of used.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** The area of a circle under A, up to the RTN. */
const circleArea = "g rs f sst sqrt g sqrt g eex mul g gsb";
const recordCircleArea = "Press g P/R and record f LBL A, g x², g π, × and g RTN.";

/**
 * Labels such as A, 5 and 8 return in several examples, which works because each one assumes an
 * empty program memory. Stack order decides the tests: "7 enter 4" leaves 4 in X and 7 in Y, so X
 * ≤ Y holds, the swap runs and 7 ends in X. In the order example 30 meets 50; after the swap X is
 * 30 and Y is 50, X < Y holds and the jump adds 5 to give 35. The loop with 3 in R0 multiplies
 * before it counts, so 1.05 is applied at 3, 2 and 1, and the jump is left out at 0.
 */
export const programming: ManualChapter = {
  id: "programming",
  title: "Keystroke programming",
  summary: "Record the keys of a calculation once and run them with any number.",
  sections: [
    {
      id: "what-is-a-program",
      title: "What a program is",
      blocks: [
        {
          p: "A program is a row of keys that the calculator remembers. Later it presses them all again, with the number that you type.",
        },
        {
          p: "A label stands at the start of each program and names it. There are 25: 0 to 9, .0 to .9, and A to E on the keys {{sqrt}} to {{inv}}.",
        },
      ],
    },
    {
      id: "enter-a-program",
      title: "Record a program",
      blocks: [
        {
          p: "In program mode keys are recorded, not carried out. PRGM stands in the display until you press {{g rs}} again; do so before you start the next example.",
        },
        screen("g rs", "Program mode, before the first line."),
        {
          ordered: true,
          list: [
            "Press {{g rs}} to start program mode.",
            "Press {{f sst}} and a label.",
            "Press the keys of the calculation, without the number that changes.",
            "Press {{g gsb}}. Here the program ends.",
            "Press {{g rs}} to leave program mode.",
          ],
        },
        { math: String.raw`A=\pi r^2`, caption: "The program turns the radius in X into the area." },
        flowDiagram("What to record for the area.", [
          "{{g rs}}",
          "{{f sst}} and the label A",
          "{{g sqrt}} {{g eex}} {{mul}}",
          "{{g gsb}}",
          "{{g rs}}",
        ]),
        rpnManualExample(
          "The area of a circle with the radius 3",
          [
            [
              `Show four decimals with f FIX 4. ${recordCircleArea} Leave with g P/R.`,
              `f 7 4 ${circleArea} g rs`,
            ],
            ["Type the radius 3. Press f and the √x key, which is A.", "3 f sqrt"],
          ],
          ["28.2743"],
        ),
        {
          note: "The examples start without other programs: an older one with the same label may run instead of the new one. {{f rdn}} in program mode clears all programs.",
        },
      ],
    },
    {
      id: "program-display",
      title: "Read a program line",
      blocks: [
        { p: "At the left stands the number of the line, at the right the places of its keys." },
        {
          p: "42 means row 4, column 2: that is {{f}}. The tenth column counts as 0, and digit keys show their digit.",
        },
        screen(circleArea, "Line 005 holds {{g gsb}}, the end of the program."),
        screen(`${circleArea} g sst g sst g sst g sst`, "Four lines back, line 001 holds the label A."),
        rpnManualExample(
          "Look at the first line",
          [[`${recordCircleArea} Press g BST four times.`, `${circleArea} g sst g sst g sst g sst`]],
          ["001- 42,21,11"],
          { result: "001- 42,21,11: f, LBL and A" },
        ),
        rpnManualExample(
          "The end of a program",
          [["Press g P/R and record f LBL A and g RTN.", "g rs f sst sqrt g gsb"]],
          ["002- 43,32"],
          { result: "002- 43,32: g and RTN" },
        ),
      ],
    },
    {
      id: "run-a-program",
      title: "Run a program",
      blocks: [
        { p: "Type the number that the program needs. There are four ways to start it:" },
        {
          list: [
            "{{gsb}} and the label.",
            "{{f}} and one of the keys {{sqrt}} to {{inv}}, for the labels A to E.",
            "The same keys without {{f}}, in USER mode.",
            "{{gto}} and the label, then {{rs}}.",
          ],
        },
        rpnManualExample(
          "212 °F in °C, with label C",
          [
            [
              "Press g P/R, record f LBL C, 3, 2, −, 1, ., 8, ÷ and g RTN, and leave with g P/R. Type 212 and press f and the 10ˣ key, which is C.",
              "g rs f sst 10x 32 sub 1.8 div g gsb g rs 212 f 10x",
            ],
          ],
          ["100.0000"],
        ),
        rpnManualExample(
          "20 °C in °F, with label .1",
          [
            [
              "Press g P/R, record f LBL .1, 1, ., 8, ×, 3, 2, + and g RTN, and leave with g P/R. Type 20, press GTO .1 and R/S.",
              "g rs f sst dot 1 1.8 mul 32 add g gsb g rs 20 gto dot 1 rs",
            ],
          ],
          ["68.0000"],
        ),
        {
          p: "After a program {{rs}} starts at the first line of the memory. Right after recording, press it twice: the first time it only goes back there.",
        },
      ],
    },
    {
      id: "stop-and-continue",
      title: "Stop on the way",
      blocks: [
        {
          p: "Record {{rs}} where you want to read a result or type another number. Pressed then, {{rs}} goes on behind that line.",
        },
        rpnManualExample(
          "Double a number, stop, and add 1",
          [
            [
              "Press g P/R, record f LBL .3, 2, ×, R/S, 1, + and g RTN, and leave with g P/R. Type 5, press GSB .3, then R/S.",
              "g rs f sst dot 3 2 mul rs 1 add g gsb g rs 5 gsb dot 3 rs",
            ],
          ],
          ["11.0000"],
          { result: "11.0000. At the stop you see 10.0000." },
        ),
      ],
    },
    {
      id: "user-mode-programs",
      title: "One key for a program",
      blocks: [
        {
          p: "{{f rcl}} starts USER mode. The keys {{sqrt}} to {{inv}} then run the programs A to E without {{f}}.",
        },
        { see: ["modes#user-mode"] },
      ],
    },
    {
      id: "subroutines",
      title: "Programs that use other programs",
      blocks: [
        {
          p: "A program may run another one, a subroutine, with {{gsb}} and a label. After the {{g gsb}} of that one, the first program goes on.",
        },
        flowDiagram("Program B uses the program .2.", [
          "B starts",
          "{{gsb}} .2",
          "× 10 in .2",
          "{{g gsb}}: back to B",
          "+ 1",
          "{{g gsb}}: the end",
        ]),
        rpnManualExample(
          "4 × 10 + 1",
          [
            [
              "Press g P/R, record f LBL B, GSB .2, 1, +, g RTN, f LBL .2, 1, 0, × and g RTN, and leave with g P/R. Type 4 and press GSB B, the eˣ key.",
              "g rs f sst ex gsb dot 2 1 add g gsb f sst dot 2 10 mul g gsb g rs 4 gsb ex",
            ],
          ],
          ["41.0000"],
        ),
        { p: "The same lines then serve several times, here for both squares." },
        rpnManualExample(
          "3² + 4²",
          [
            [
              "Press g P/R, record f LBL D, GSB .4, x⇄y, GSB .4, +, g RTN, f LBL .4, g x² and g RTN, and leave with g P/R. Type 3, ENTER, 4 and press GSB D, the yˣ key.",
              "g rs f sst yx gsb dot 4 swap gsb dot 4 add g gsb f sst dot 4 g sqrt g gsb g rs 3 enter 4 gsb yx",
            ],
          ],
          ["25.0000"],
        ),
      ],
    },
    {
      id: "goto",
      title: "Go to a label or a line",
      blocks: [
        {
          p: "In a program, {{gto}} and a label go on at that label and don't come back. The calculator looks for the label further down first, then from the top.",
        },
        {
          p: "{{gto}} {{chs}} and three digits go to a line, such as 001. In program mode you then see it; these keys are never recorded.",
        },
        rpnManualExample(
          "Back to line 001",
          [
            [
              "Press g P/R and record f LBL 5, g x² and g RTN. Press GTO, CHS, 0, 0 and 1.",
              "g rs f sst 5 g sqrt g gsb gto chs 001",
            ],
          ],
          ["001- 42,21, 5"],
        ),
      ],
    },
    {
      id: "tests",
      title: "Let the program decide",
      blocks: [
        {
          p: "A test compares X with 0 or with Y. If it is true, the next line runs; if not, the program leaves that line out.",
        },
        flowDiagram("How a test works.", [
          "The test",
          "True: the next line runs",
          "False: the next line is left out",
          "The program goes on",
        ]),
        table(
          ["Keys", "True when"],
          [
            ["{{g div}}", "X ≤ Y"],
            ["{{g mul}}", "X = 0"],
            ["{{g sub}} {{0}}", "X ≠ 0"],
            ["{{g sub}} {{1}}", "X > 0"],
            ["{{g sub}} {{2}}", "X < 0"],
            ["{{g sub}} {{3}}", "X ≥ 0"],
            ["{{g sub}} {{4}}", "X ≤ 0"],
            ["{{g sub}} {{5}}", "X = Y"],
            ["{{g sub}} {{6}}", "X ≠ Y"],
            ["{{g sub}} {{7}}", "X > Y"],
            ["{{g sub}} {{8}}", "X < Y"],
            ["{{g sub}} {{9}}", "X ≥ Y"],
          ],
        ),
        rpnManualExample(
          "The larger of two numbers",
          [
            [
              "Press g P/R, record f LBL .5, g x≤y, x⇄y and g RTN, and leave with g P/R. Type 7, ENTER, 4 and press GSB .5.",
              "g rs f sst dot 5 g div swap g gsb g rs 7 enter 4 gsb dot 5",
            ],
          ],
          ["4.0000 7.0000"],
          { result: "7.0000. The swap runs only if X is the smaller one." },
        ),
        rpnManualExample(
          "1 divided by X, but not by 0",
          [
            [
              "Press g P/R, record f LBL .6, g x=0, g RTN, 1/x and g RTN, and leave with g P/R. Type 4 and press GSB .6.",
              "g rs f sst dot 6 g mul g gsb inv g gsb g rs 4 gsb dot 6",
            ],
          ],
          ["0.2500"],
        ),
        rpnManualExample(
          "Make a negative number positive",
          [
            [
              "Press g P/R, record f LBL .7, g TEST 2, CHS and g RTN, and leave with g P/R. Type 5, press CHS and GSB .7.",
              "g rs f sst dot 7 g sub 2 chs g gsb g rs 5 chs gsb dot 7",
            ],
          ],
          ["5.0000"],
        ),
        { p: "To leave out more than one line, put a {{gto}} after the test." },
        rpnManualExample(
          "Orders below 50 cost 5 more",
          [
            [
              "Press g P/R, record f LBL .8, 5, 0, x⇄y, g TEST 8, GTO .9, g RTN, f LBL .9, 5, + and g RTN, and leave with g P/R. Type 30 and press GSB .8.",
              "g rs f sst dot 8 50 swap g sub 8 gto dot 9 g gsb f sst dot 9 5 add g gsb g rs 30 gsb dot 8",
            ],
          ],
          ["35.0000"],
        ),
      ],
    },
    {
      id: "flags-in-programs",
      title: "Flags in programs",
      blocks: [
        {
          p: "A flag tells a program which way to go. {{g 6}} and a digit test it, and the next line runs only if the flag is set.",
        },
        rpnManualExample(
          "Add 20 % tax only if flag 3 is set",
          [
            [
              "Press g P/R, record f LBL 1, g F? 3, GTO 2, g RTN, f LBL 2, 1, ., 2, × and g RTN, and leave with g P/R. Set the flag with g SF 3, type 50 and press GSB 1.",
              "g rs f sst 1 g 6 3 gto 2 g gsb f sst 2 1.2 mul g gsb g rs g 4 3 50 gsb 1",
            ],
          ],
          ["60.0000"],
          { result: "60.0000. After g CF 3 the price stays 50." },
        ),
        rpnManualExample(
          "Whose turn is it, 1 or 2?",
          [
            [
              "Press g P/R, record f LBL 3, g F? 0, GTO 4, g SF 0, 1, g RTN, f LBL 4, g CF 0, 2 and g RTN, and leave with g P/R. Press g CF 0, then GSB 3 twice.",
              "g rs f sst 3 g 6 0 gto 4 g 4 0 1 g gsb f sst 4 g 5 0 2 g gsb g rs g 5 0 gsb 3 gsb 3",
            ],
          ],
          ["1.0000 2.0000"],
          { result: "2.0000. The first time it was 1.0000." },
        ),
        {
          p: "Flag 9 is set when a result is too large for the calculator. It stays set until you clear it with {{g 5}} {{9}}.",
        },
        rpnManualExample(
          "Was the last result too large?",
          [
            [
              "Press g P/R, record f LBL 5, g CLx, g F? 9, 1 and g RTN, and leave with g P/R. Type EEX, 99, ENTER, 10, press × and GSB 5.",
              "g rs f sst 5 g back g 6 9 1 g gsb g rs eex 99 enter 10 mul gsb 5",
            ],
          ],
          ["1.0000"],
          { result: "1.0000, which means yes" },
        ),
      ],
    },
    {
      id: "loops-dse",
      title: "Repeat and count down",
      blocks: [
        {
          p: "{{f 5}} and a register take 1 from the register. At 0 the program leaves out the next line.",
        },
        {
          p: "Put a {{gto}} there that goes back to the label: the lines between are a loop and repeat until the register is 0.",
        },
        rpnManualExample(
          "1000, growing by 5 % three times",
          [
            [
              "Press g P/R, record f LBL 6, 1, ., 0, 5, ×, f DSE 0, GTO 6 and g RTN, and leave with g P/R. Store 3 with STO 0, type 1000 and press GSB 6.",
              "g rs f sst 6 1.05 mul f 5 0 gto 6 g gsb g rs 3 sto 0 1000 gsb 6",
            ],
          ],
          ["1,157.6250"],
        ),
        { math: String.raw`5\times4\times3\times2\times1=120` },
        rpnManualExample(
          "Multiply 5, 4, 3, 2 and 1",
          [
            [
              "Press g P/R, record f LBL 7, RCL 0, ×, f DSE 0, GTO 7 and g RTN, and leave with g P/R. Store 5 with STO 0, type 1 and press GSB 7.",
              "g rs f sst 7 rcl 0 mul f 5 0 gto 7 g gsb g rs 5 sto 0 1 gsb 7",
            ],
          ],
          ["120.0000"],
        ),
      ],
    },
    {
      id: "loops-isg",
      title: "Repeat and count up",
      blocks: [
        {
          p: "{{f 6}} makes a loop that counts up to a limit: there it leaves out the next line. The register holds the count, a point, and the limit in three digits: 1.003 counts from 1 to 3.",
        },
        {
          math: "nnn.xxxyy",
          caption: "The count, the limit and the step. Without a step, {{f 5}} and {{f 6}} count by 1.",
        },
        rpnManualExample(
          "Watch the count",
          [
            [
              "Store 1.003 with STO 1. Press f ISG 1 and RCL 1, then both again.",
              "1.003 sto 1 f 6 1 rcl 1 f 6 1 rcl 1",
            ],
          ],
          ["2.0030", "3.0030"],
          { result: "2.0030 in Y, then 3.0030 in X" },
        ),
        rpnManualExample(
          "1² + 2² + 3² + 4²",
          [
            [
              "Press g P/R, record f LBL 8, RCL 1, g INT, g x², +, f ISG 1, GTO 8 and g RTN, and leave with g P/R. Store 1.004 with STO 1, type 0 and press GSB 8.",
              "g rs f sst 8 rcl 1 g sto g sqrt add f 6 1 gto 8 g gsb g rs 1.004 sto 1 0 gsb 8",
            ],
          ],
          ["30.0000"],
        ),
      ],
    },
    {
      id: "indirect-in-programs",
      title: "Let a number choose the way",
      blocks: [
        {
          p: "{{gsb}} {{tan}} and {{gto}} {{tan}} use the label whose number stands in I. 0 to 9 mean the labels 0 to 9, 10 to 19 mean .0 to .9, and 20 to 24 mean A to E.",
        },
        rpnManualExample(
          "Run label E by its number 24",
          [
            [
              "Press g P/R, record f LBL E, 3, × and g RTN, and leave with g P/R. Store 24 in I with STO TAN, type 5 and press GSB TAN.",
              "g rs f sst inv 3 mul g gsb g rs 24 sto tan 5 gsb tan",
            ],
          ],
          ["15.0000"],
        ),
        {
          p: "A loop that counts in I can also fill one register after the other. A negative number in I names a program line.",
        },
        rpnManualExample(
          "Store the squares of 5 to 1 in R5 to R1",
          [
            [
              "Press g P/R, record f LBL 9, RCL TAN, g x², STO COS, f DSE TAN, GTO 9 and g RTN, and leave with g P/R. Store 5 in I with STO TAN, press GSB 9 and look with RCL 3.",
              "g rs f sst 9 rcl tan g sqrt sto cos f 5 tan gto 9 g gsb g rs 5 sto tan gsb 9 rcl 3",
            ],
          ],
          ["4.0000 1.0000 9.0000"],
          { result: "9.0000, the square of 3" },
        ),
      ],
    },
    {
      id: "edit-a-program",
      title: "Change a program",
      blocks: [
        {
          p: "Go to a line in program mode. {{back}} deletes it, and a new line goes in behind it.",
        },
        rpnManualExample(
          "Delete two lines",
          [["Press g P/R and record 1, 2 and +. Press ← twice.", "g rs 12 add back back"]],
          ["001- 1"],
        ),
        rpnManualExample(
          "Put a line in",
          [
            [
              "Press g P/R and record 1, 2 and +. Go to line 001 with GTO, CHS, 0, 0 and 1, and press 5.",
              "g rs 12 add gto chs 001 5",
            ],
          ],
          ["002- 5"],
        ),
        rpnManualExample(
          "Clear all programs",
          [["Press g P/R, record 1, 2 and +, then press f CLR PRGM.", "g rs 12 add f rdn"]],
          ["000-"],
        ),
      ],
    },
    {
      id: "single-step",
      title: "One line at a time",
      blocks: [
        {
          p: "{{sst}} runs one line, so that you can find a mistake. In program mode {{sst}} and {{g sst}} show the next line and the one before.",
        },
        rpnManualExample(
          "Run two lines",
          [
            [
              "Press g P/R, record f LBL 0, 2, × and g RTN, and leave with g P/R. Type 5, press GTO 0, then SST twice.",
              "g rs f sst 0 2 mul g gsb g rs 5 gto 0 sst sst",
            ],
          ],
          ["10.0000"],
        ),
      ],
    },
    {
      id: "limits",
      title: "Limits",
      blocks: [
        {
          list: [
            "All programs together have up to 448 lines; one more gives Error 10. Each digit of a number takes a line, and so does a command such as {{sto}} {{1}}.",
            "Up to seven subroutines can call one another.",
            "The last program in the memory ends there, also without {{g gsb}}.",
            "{{g rs}}, {{sst}}, {{g sst}}, {{back}}, {{f rdn}}, {{f back}}, {{f rcl}} and {{g rcl}} are never recorded.",
            "A run stops after about three seconds or a million lines. {{rs}} goes on with it.",
          ],
        },
        rpnManualExample(
          "A program that calls itself",
          [
            [
              "Press g P/R, record f LBL 8 and GSB 8, and leave with g P/R. Press GSB 8.",
              "g rs f sst 8 gsb 8 g rs gsb 8",
            ],
          ],
          ["Error 5"],
        ),
      ],
    },
  ],
};
