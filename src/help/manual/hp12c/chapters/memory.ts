/*
 * Supplies the manual chapter on storage registers, together with a small list of clear commands
 * that the reference chapter shares. The chapter goes from storing and recalling to arithmetic
 * inside a register, the money keys, clearing and the memory display. Its worked examples give the
 * same calculation twice, once as prose for the reader and once as a string of key names, followed
 * by the expected display, so a changed number has to be changed in all three. Both chapters
 * spread the shared rows into a new array and add their own rows about the program, which leaves
 * the exported array as it was.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** What to clear, and the keys that do it. */
export const clearKeyRows = [
  ["The number in X", "{{clx}}"],
  ["The statistics in R1 to R6, and the stack", "{{f sst}}"],
  ["The five money keys", "{{f swap}}"],
  ["All registers, the money keys and the stack", "{{f clx}}"],
];

/**
 * The formulas need String.raw: in an ordinary string the \t of \times would turn into a tab, and
 * the backslashes of \leftarrow and \div would be lost. Key strings put the operation between sto
 * and the digit, so "10 sto 1 5 sto add 1 rcl 1" makes R1 10 + 5 = 15 and then recalls it. An
 * expected display with several numbers ends with X. In the clearing example 200.00 is the typed
 * number, 0.00 comes from PV after f FIN, and 7.00 is the untouched R1. P-00 in the last example
 * holds only while no program is stored.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Storage registers",
  summary: "Keep numbers in 20 registers, calculate in them and clear them.",
  sections: [
    {
      id: "registers-overview",
      title: "Twenty places for numbers",
      blocks: [
        {
          p: "The registers are called R0 to R9 and R.0 to R.9. They keep their numbers until you store others or clear them.",
        },
        {
          note: "Statistics use R1 to R6, and cash flows use R0 upwards. Keep your own numbers in the last registers.",
        },
      ],
    },
    {
      id: "store-and-recall",
      title: "Store and recall",
      blocks: [
        { p: "{{sto}} and a digit copy X to a register. {{rcl}} and the digit bring the number back." },
        flowDiagram("A number goes to R1 and comes back.", [
          "X = 5",
          "{{sto}} {{1}}",
          "R1 = 5",
          "{{rcl}} {{1}}",
          "X = 5",
        ]),
        rpnManualExample(
          "A price with tax, from a stored factor",
          [["Store 1.2 with STO 1. Type the price 50, press RCL 1 and ×.", "1.2 sto 1 50 rcl 1 mul"]],
          ["60.00"],
        ),
        rpnManualExample(
          "An exchange rate in R.5",
          [
            [
              "Store 1.08 with STO, the point and 5. Type 250, recall the rate with RCL, the point and 5, and press ×.",
              "1.08 sto dot 5 250 rcl dot 5 mul",
            ],
          ],
          ["270.00"],
        ),
      ],
    },
    {
      id: "register-arithmetic",
      title: "Calculate in a register",
      blocks: [
        {
          p: "Press an operation between {{sto}} and the digit. The register changes and X stays; {{rcl}} can't do this.",
        },
        table(
          ["Keys", "What happens in register n"],
          [
            ["{{sto}} {{add}} n", String.raw`\(R_n \leftarrow R_n + X\)`],
            ["{{sto}} {{sub}} n", String.raw`\(R_n \leftarrow R_n - X\)`],
            ["{{sto}} {{mul}} n", String.raw`\(R_n \leftarrow R_n \times X\)`],
            ["{{sto}} {{div}} n", String.raw`\(R_n \leftarrow R_n \div X\)`],
          ],
        ),
        rpnManualExample(
          "Add 5 to a stored 10",
          [["Store 10 with STO 1. Type 5, press STO + 1 and look with RCL 1.", "10 sto 1 5 sto add 1 rcl 1"]],
          ["15.00"],
        ),
        rpnManualExample(
          "Take 30 from a stored 100",
          [
            [
              "Store 100 with STO 2. Type 30, press STO − 2 and look with RCL 2.",
              "100 sto 2 30 sto sub 2 rcl 2",
            ],
          ],
          ["70.00"],
        ),
        rpnManualExample(
          "Multiply a stored 12 by 4",
          [["Store 12 with STO 3. Type 4, press STO × 3 and look with RCL 3.", "12 sto 3 4 sto mul 3 rcl 3"]],
          ["48.00"],
        ),
        rpnManualExample(
          "Divide a stored 90 by 6",
          [["Store 90 with STO 4. Type 6, press STO ÷ 4 and look with RCL 4.", "90 sto 4 6 sto div 4 rcl 4"]],
          ["15.00"],
        ),
      ],
    },
    {
      id: "financial-registers",
      title: "The money keys as registers",
      blocks: [
        {
          p: "{{n}}, {{i}}, {{pv}}, {{pmt}} and {{fv}} each keep a number too. {{rcl}} and the key show it.",
        },
        rpnManualExample(
          "Look at the stored monthly rate",
          [
            [
              "Type 6 and press g 12÷, which stores the monthly rate. Clear X with CLx and press RCL i.",
              "6 g i clx rcl i",
            ],
          ],
          ["0.50"],
        ),
      ],
    },
    {
      id: "clear-registers",
      title: "Clear registers",
      blocks: [
        { p: "Each clear key empties a different part of the memory." },
        table(["What to clear", "Keys"], [...clearKeyRows, ["The program", "{{f rdn}} in program mode"]]),
        rpnManualExample(
          "Clear the money keys and keep R1",
          [
            [
              "Store 7 with STO 1 and 200 with PV. Press f FIN, then look with RCL PV and RCL 1.",
              "7 sto 1 200 pv f swap rcl pv rcl 1",
            ],
          ],
          ["200.00 0.00 7.00"],
          { result: "0.00 from PV, and then 7.00 from R1" },
        ),
      ],
    },
    {
      id: "program-memory",
      title: "How much memory is in use",
      blocks: [
        {
          p: "{{g 9}} shows the lines of your program after P and the number of registers after r. There are always 99 lines and 20 registers.",
        },
        rpnManualExample("Memory without a program", [["Press g MEM.", "g 9"]], ["P-00 r-20"]),
      ],
    },
  ],
};
