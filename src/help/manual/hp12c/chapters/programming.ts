/*
 * Provides the manual chapter on recording, running, testing and editing keystroke programs. Most
 * examples follow one path: f rs opens program mode, the next keys are recorded as lines, a second
 * f rs closes it, and then a number and rs start the run. Examples about the display of a line
 * stop before the second f rs, since program mode is what shows it. Several examples insert the
 * shared tax program into their key strings, while their prose spells out the same keys by hand. A
 * change to that constant therefore also affects the prose, the line numbers and the expected
 * displays.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** Adds 20 % to X and ends. */
const taxProgram = "20 pct add g rdn 00";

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
          p: "A program is a row of keys that the calculator remembers. {{rs}} presses them all again, with the number that you type.",
        },
        flowDiagram("From recording to running.", [
          "{{f rs}} starts program mode",
          "Press the keys of the calculation",
          "{{f rs}} ends program mode",
          "Type a number",
          "{{rs}} runs the program",
        ]),
      ],
    },
    {
      id: "enter-a-program",
      title: "Record a program",
      blocks: [
        {
          p: "In program mode keys are recorded, not carried out. PRGM stands in the display until you press {{f rs}} again; do so before you start the next example.",
        },
        screen("f rs", "Program mode, before the first line."),
        {
          ordered: true,
          list: [
            "Press {{f rs}} to start program mode.",
            "Press the keys of the calculation, without the number that changes.",
            "Press {{g rdn}} {{0}} {{0}}. Here the program ends.",
            "Press {{f rs}} to leave program mode.",
          ],
        },
        rpnManualExample(
          "Add 20 % tax to a price",
          [["Press f P/R. Record 2, 0, %, + and g GTO 00.", `f rs ${taxProgram}`]],
          ["05- 43,33 00"],
          { result: "05- 43,33 00: the fifth line holds g GTO 00" },
        ),
        rpnManualExample(
          "Count the lines",
          [
            [
              "Press f P/R, record 2, 0, %, + and g GTO 00, and leave with f P/R. Press g MEM.",
              `f rs ${taxProgram} f rs g 9`,
            ],
          ],
          ["P-05 r-20"],
        ),
        {
          note: "New lines go in front of an older program. To start anew, press {{f rdn}} in program mode.",
        },
      ],
    },
    {
      id: "program-display",
      title: "Read a program line",
      blocks: [
        {
          p: "At the left stands the number of the line, at the right the places of its keys. 21 means row 2, column 1; the tenth column counts as 0.",
        },
        { p: "Digit keys show their digit instead." },
        screen("f rs 1 add 2", "Line 03 holds the digit 2."),
        rpnManualExample("A square root", [["Press f P/R and record g √x.", "f rs g yx"]], ["01- 43,21"], {
          result: "01- 43,21: 43 is g, and 21 is the key with √x",
        }),
        rpnManualExample("A digit", [["Press f P/R and record 7.", "f rs 7"]], ["01- 7"]),
        rpnManualExample(
          "Three keys on one line",
          [["Press f P/R and record STO + 1.", "f rs sto add 1"]],
          ["01- 44,40, 1"],
        ),
      ],
    },
    {
      id: "run-a-program",
      title: "Run a program",
      blocks: [
        {
          p: "Type the number that the program needs and press {{rs}}. For the next one, do the same again.",
        },
        rpnManualExample(
          "A price of 50 with tax",
          [
            [
              "Press f P/R, record 2, 0, %, + and g GTO 00, and leave with f P/R. Type 50 and press R/S.",
              `f rs ${taxProgram} f rs 50 rs`,
            ],
          ],
          ["60.00"],
        ),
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
              "Press f P/R, record 2, ×, R/S, 1, + and g GTO 00, and leave with f P/R. Type 5 and press R/S twice.",
              "f rs 2 mul rs 1 add g rdn 00 f rs 5 rs rs",
            ],
          ],
          ["11.00"],
          { result: "11.00. At the stop you see 10.00." },
        ),
      ],
    },
    {
      id: "goto",
      title: "Go to a line",
      blocks: [
        {
          p: "In a program, {{g rdn}} and two digits go on at that line. Line 00 ends the program.",
        },
        {
          p: "Outside program mode the same keys choose the line where {{rs}} starts. In program mode, type a point before the digits to look at a line.",
        },
        rpnManualExample(
          "Two programs, the second one from line 06",
          [
            [
              "Press f P/R, record 2, 0, %, +, g GTO 00, g x² and g GTO 00, and leave with f P/R. Type 7, press g GTO 06 and R/S.",
              `f rs ${taxProgram} g mul g rdn 00 f rs 7 g rdn 06 rs`,
            ],
          ],
          ["49.00"],
        ),
        rpnManualExample(
          "Look at line 03",
          [
            [
              "Press f P/R and record 2, 0, %, + and g GTO 00. Press g GTO, the point, 0 and 3.",
              `f rs ${taxProgram} g rdn dot 03`,
            ],
          ],
          ["03- 25"],
          { result: "03- 25: line 03 holds %, in row 2 and column 5" },
        ),
      ],
    },
    {
      id: "tests",
      title: "Let the program decide",
      blocks: [
        {
          p: "{{g swap}} asks whether X is at most Y, and {{g clx}} whether X is 0. The next line runs only if the answer is yes.",
        },
        flowDiagram("How a test works.", [
          "{{g clx}} tests X",
          "Yes: the next line runs",
          "No: the next line is left out",
          "The program goes on",
        ]),
        rpnManualExample(
          "At most 100",
          [
            [
              "Press f P/R, record 1, 0, 0, g x≤y, g GTO 00, x⇄y and g GTO 00, and leave with f P/R. Type 250 and press R/S.",
              "f rs 100 g swap g rdn 00 swap g rdn 00 f rs 250 rs",
            ],
          ],
          ["250.00 100.00"],
          { result: "100.00. A smaller number would stay as it is." },
        ),
        rpnManualExample(
          "1 divided by X, but not by 0",
          [
            [
              "Press f P/R, record g x=0, g GTO 00, 1/x and g GTO 00, and leave with f P/R. Type 4 and press R/S.",
              "f rs g clx g rdn 00 inv g rdn 00 f rs 4 rs",
            ],
          ],
          ["0.25"],
        ),
      ],
    },
    {
      id: "loops",
      title: "Repeat lines",
      blocks: [
        {
          p: "A jump back to an earlier line repeats what stands between: a loop. A test ends the loop.",
        },
        {
          p: "This program adds 10, 9, 8 and so on in R0. It takes 1 from X each time and ends at 0.",
        },
        rpnManualExample(
          "The sum of 1 to 10",
          [
            [
              "Press f P/R, record STO + 0, 1, −, g x=0, g GTO 00 and g GTO 01, and leave with f P/R. Store 0 with STO 0, type 10, press R/S and then RCL 0.",
              "f rs sto add 0 1 sub g clx g rdn 00 g rdn 01 f rs 0 sto 0 10 rs rcl 0",
            ],
          ],
          ["55.00"],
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
              "Press f P/R, record 2, × and g GTO 00, and leave with f P/R. Type 5 and press SST twice.",
              "f rs 2 mul g rdn 00 f rs 5 sst sst",
            ],
          ],
          ["10.00"],
        ),
        rpnManualExample(
          "One line back",
          [["Press f P/R and record 2, 0, % and +. Press g BST.", "f rs 20 pct add g sst"]],
          ["03- 25"],
        ),
      ],
    },
    {
      id: "edit-and-clear",
      title: "Change or clear a program",
      blocks: [
        {
          p: "A new line goes in behind the one that you see. No key takes a single line out: clear the program with {{f rdn}} and record it again.",
        },
        rpnManualExample(
          "Clear the program",
          [["Press f P/R, record 2 and ×, then press f PRGM.", "f rs 2 mul f rdn"]],
          ["00-"],
        ),
      ],
    },
    {
      id: "program-limits",
      title: "Limits",
      blocks: [
        {
          list: [
            "A program has up to 99 lines; one more gives Error 4. Each digit of a number takes a line, and so does a command such as {{sto}} {{1}}.",
            "{{f rs}}, {{sst}}, {{g sst}}, {{f rdn}}, {{f enter}} and {{g 9}} are never recorded.",
            "A run stops after about three seconds or a million lines. {{rs}} goes on with it.",
          ],
        },
        rpnManualExample(
          "The hundredth line",
          [
            [
              "This fills the program memory; f PRGM empties it. Press f P/R and type the digit 1 a hundred times.",
              `f rs ${"1".repeat(100)}`,
            ],
          ],
          ["Error 4"],
        ),
        rpnManualExample(
          "A line that doesn't exist",
          [["Press g GTO 99 while the program is shorter.", "g rdn 99"]],
          ["Error 4"],
        ),
      ],
    },
  ],
};
