/*
 * Builds the keyboard chapter of the TI-84 manual as one data object, put together once when the
 * module loads. Every section names a group of keys in a spaced string that goes through splitKeys
 * into a captioned block, and then explains those same keys in a table under the shared head
 * keyTableHead. The two halves are written by hand and nothing here compares them, so a key added
 * to one must be added to the other. The last section also has worked examples, which pair an
 * instruction in words with the keys to press and the text that ends up on the screen.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, splitKeys, step, table } from "../../../writing/builders.ts";
import { deviceScreenBlock, keyTableHead, keyTableRow } from "../keys.ts";

/**
 * The texts of keyTableRow go by position: the key alone, after 2nd, after alpha. An alpha text
 * therefore needs a 2nd text before it, while later ones can be left out, as for down. Table rows
 * follow the order of the key string except under number-keys, where they run 7, 8, 9, mul first.
 * The uvw example stops without enter because a line with those names ends in an error. The nCr
 * example relies on the log row, where alpha gives N: its enter follows the jump directly, so nCr
 * must be the entry the jump lands on; 10·9·8/6 = 120.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "The keyboard, key by key",
  summary: "What every key does alone, after 2nd and after alpha.",
  sections: [
    {
      id: "graphing-keys",
      title: "Graphing keys",
      blocks: [
        deviceScreenBlock("", "The five keys under the screen.", splitKeys("yeq window zoom trace graph")),
        {
          p: "Each of these keys opens one part of a graph. F1 to F5 above them do the same as the keys alone.",
        },
        table(keyTableHead, [
          keyTableRow("yeq", "Opens the functions to draw.", "STAT PLOT: plots of your lists.", "F1: as y=."),
          keyTableRow(
            "window",
            "Sets the edges of the graph.",
            "TBLSET: start and step of the table.",
            "F2: as window.",
          ),
          keyTableRow("zoom", "Opens ready-made windows.", "FORMAT: grid, axes and labels.", "F3: as zoom."),
          keyTableRow(
            "trace",
            "Moves along a curve and shows its points.",
            "CALC: zeros, extremes, crossings, slopes and areas.",
            "F4: as trace.",
          ),
          keyTableRow("graph", "Draws the graph.", "TABLE: the values of your functions.", "F5: as graph."),
        ]),
      ],
    },
    {
      id: "editing-keys",
      title: "Shift and editing keys",
      blocks: [
        deviceScreenBlock(
          "",
          "The keys to change, move, delete and enter.",
          splitKeys("2nd mode del left up alpha xt down right clear enter on"),
        ),
        table(keyTableHead, [
          keyTableRow("2nd", "The next key does what is above it in the colour of 2nd."),
          keyTableRow("mode", "Opens the settings.", "QUIT: back to the home screen."),
          keyTableRow("del", "Deletes what the cursor covers.", "INS: inserts without replacing."),
          keyTableRow("left", "Moves left.", "Jumps to the start of the line."),
          keyTableRow("up", "Moves up. On the home screen it selects earlier lines."),
          keyTableRow("alpha", "The next key types its letter.", "A-LOCK: letters until you press alpha."),
          keyTableRow("xt", "Types the variable of the graph type: X, T or θ.", "LINK: does nothing."),
          keyTableRow("down", "Moves down."),
          keyTableRow("right", "Moves right.", "Jumps to the end of the line."),
          keyTableRow("clear", "Clears the line. On an empty line it clears the screen."),
          keyTableRow(
            "enter",
            "Works out the line, or chooses an item.",
            "ENTRY: brings back the last line.",
            "SOLVE: opens the equation solver, and solves there.",
          ),
          keyTableRow("on", "Stops a running program.", "OFF: does nothing."),
        ]),
      ],
    },
    {
      id: "menu-keys",
      title: "Menu keys",
      blocks: [
        deviceScreenBlock(
          "",
          "Five keys that open menus, and the reciprocal key.",
          splitKeys("stat math apps prgm vars inv"),
        ),
        table(keyTableHead, [
          keyTableRow("stat", "Data lists, statistics and tests.", "LIST: names and commands of lists."),
          keyTableRow(
            "math",
            "Fractions, roots, rounding, complex numbers and probability.",
            "TEST: comparisons and logic.",
            "A",
          ),
          keyTableRow("apps", "Opens an empty list.", "ANGLE: degrees, minutes and coordinates.", "B"),
          keyTableRow("prgm", "Runs, edits and creates programs.", "DRAW: draws on the graph.", "C"),
          keyTableRow(
            "vars",
            "Names of window, statistics and function values.",
            "DISTR: probability distributions.",
          ),
          keyTableRow(
            "inv",
            "1 divided by the number before it.",
            "MATRIX: names, commands and editor.",
            "D",
          ),
        ]),
      ],
    },
    {
      id: "scientific-keys",
      title: "Scientific keys",
      blocks: [
        deviceScreenBlock(
          "",
          "The keys for functions, powers and brackets.",
          splitKeys("sin cos tan pow sq comma lparen rparen div log ln"),
        ),
        table(keyTableHead, [
          keyTableRow("sin", "Sine of an angle.", "sin⁻¹: the angle of a sine.", "E"),
          keyTableRow("cos", "Cosine of an angle.", "cos⁻¹: the angle of a cosine.", "F"),
          keyTableRow("tan", "Tangent of an angle.", "tan⁻¹: the angle of a tangent.", "G"),
          keyTableRow("pow", "Raises to a power.", "The number π.", "H"),
          keyTableRow("sq", "Squares the number before it.", "√: the square root.", "I"),
          keyTableRow("comma", "Separates two values.", "EE: times ten to the power.", "J"),
          keyTableRow("lparen", "Opens a bracket.", "{ begins a list.", "K"),
          keyTableRow("rparen", "Closes a bracket.", "} ends a list.", "L"),
          keyTableRow("div", "Divides.", "The number e.", "M"),
          keyTableRow("log", "Logarithm to base 10.", "Ten to a power.", "N"),
          keyTableRow("ln", "Natural logarithm, to base e.", "e to a power.", "S"),
        ]),
      ],
    },
    {
      id: "number-keys",
      title: "Numbers and arithmetic",
      blocks: [
        deviceScreenBlock(
          "",
          "The keys for numbers, arithmetic and storing.",
          splitKeys("0 1 2 3 4 5 6 7 8 9 dot neg add sub mul sto"),
        ),
        table(keyTableHead, [
          keyTableRow("7", "7", "The name u.", "O"),
          keyTableRow("8", "8", "The name v.", "P"),
          keyTableRow("9", "9", "The name w.", "Q"),
          keyTableRow("mul", "Multiplies.", "[ begins a matrix or a row of it.", "R"),
          keyTableRow("4", "4", "The list L4.", "T"),
          keyTableRow("5", "5", "The list L5.", "U"),
          keyTableRow("6", "6", "The list L6.", "V"),
          keyTableRow("sub", "Subtracts.", "] ends a matrix or a row of it.", "W"),
          keyTableRow("1", "1", "The list L1.", "Y"),
          keyTableRow("2", "2", "The list L2.", "Z"),
          keyTableRow("3", "3", "The list L3.", "θ"),
          keyTableRow("add", "Adds.", "MEM: clears entries or lists, or resets.", "A quotation mark."),
          keyTableRow(
            "sto",
            "Stores the value under the name that follows.",
            "RCL: types what a name holds.",
            "X",
          ),
          keyTableRow("0", "0", "CATALOG: all commands from A to Z.", "A space."),
          keyTableRow("dot", "The decimal point.", "The imaginary unit i.", "A colon, between two commands."),
          keyTableRow("neg", "The sign of a negative number.", "ANS: the last answer.", "A question mark."),
        ]),
        {
          note: "You can type u, v and w, but they have no value. A line with one of them ends in an error.",
        },
        example(
          "Type the names u, v and w",
          [step("Press 2nd before each of 7, 8 and 9.", "2nd 7 2nd 8 2nd 9")],
          ["uvw"],
        ),
        example(
          "Groups of 3 from 10 people: nCr in the CATALOG",
          [
            step(
              "Type 10, open CATALOG with 2nd 0, and press alpha log to jump to N. Choose nCr with enter, type 3 and press enter.",
              "1 0 2nd 0 alpha log enter 3 enter",
            ),
          ],
          ["120"],
        ),
      ],
    },
  ],
};
