/*
 * Supplies the manual chapter on storage registers as one constant object of plain data plus the
 * return values of the builders. The sections run in teaching order: storing comes first, then
 * arithmetic, swapping, addressing through I, clearing and program memory. Explanations mark keys
 * in double braces, while the examples and the screen write the same keys as a plain string
 * separated by spaces. An example therefore states one calculation three times, as an instruction
 * in words, as a key string and as the resulting display, and the three have to change together.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Key strings name a key by one fixed word even after f or g, so "f 4" is the register swap, "f
 * swap" clears the registers and "g rcl" shows the memory. A result with several numbers lists the
 * stack with X last. In the swap example R3 holds 4 and X is 9; the swap leaves 4 in X and 9 in
 * R3, and RCL 3 then pushes the 4 up to Y, which gives "4.0000 9.0000". For the pointer 13,
 * subtract 10 to find R.3, where the example stored 12 beforehand. Tables use String.raw so that
 * the backslashes of the formulas survive.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Storage registers",
  summary: "Keep numbers in 20 registers, calculate with them and clear them.",
  sections: [
    {
      id: "registers-overview",
      title: "Places for numbers",
      blocks: [
        {
          p: "There are 20 registers, R0 to R9 and R.0 to R.9. They keep their numbers until you store others or clear them.",
        },
        { p: "One more, called I, holds a number that can point to a register or to a label." },
        { p: "Statistics use R2 to R7. Keep your own numbers in the others." },
      ],
    },
    {
      id: "store-and-recall",
      title: "Store and recall",
      blocks: [
        {
          p: "{{sto}} and a digit copy X to a register. {{rcl}} and the digit bring the number back. For R.0 to R.9, press {{dot}} before the digit.",
        },
        flowDiagram("A number goes to R5 and comes back.", [
          "X = 3",
          "{{sto}} {{5}}",
          "R5 = 3",
          "{{rcl}} {{5}}",
          "X = 3",
        ]),
        rpnManualExample(
          "A price of 50 with a stored factor",
          [["Store 1.2 with STO 1. Type 50, press RCL 1 and ×.", "1.2 sto 1 50 rcl 1 mul"]],
          ["60.0000"],
        ),
        rpnManualExample(
          "How fast a stone falls after 3 s",
          [
            [
              "Store 9.81 with STO, the point and 5. Type 3, recall the number with RCL, the point and 5, and press ×.",
              "9.81 sto dot 5 3 rcl dot 5 mul",
            ],
          ],
          ["29.4300"],
        ),
      ],
    },
    {
      id: "register-arithmetic",
      title: "Calculate with a register",
      blocks: [
        {
          p: "Press an operation between {{sto}} and the digit: the register changes and X stays. With {{rcl}}, X changes and the register stays.",
        },
        table(
          ["Keys", "What happens with register n"],
          [
            ["{{sto}} {{add}} n", String.raw`\(R_n \leftarrow R_n + X\)`],
            ["{{sto}} {{sub}} n", String.raw`\(R_n \leftarrow R_n - X\)`],
            ["{{sto}} {{mul}} n", String.raw`\(R_n \leftarrow R_n \times X\)`],
            ["{{sto}} {{div}} n", String.raw`\(R_n \leftarrow R_n \div X\)`],
            ["{{rcl}} {{add}} n", String.raw`\(X \leftarrow X + R_n\)`],
            ["{{rcl}} {{sub}} n", String.raw`\(X \leftarrow X - R_n\)`],
            ["{{rcl}} {{mul}} n", String.raw`\(X \leftarrow X \times R_n\)`],
            ["{{rcl}} {{div}} n", String.raw`\(X \leftarrow X \div R_n\)`],
          ],
        ),
        rpnManualExample(
          "Add 5 to a stored 10",
          [["Store 10 with STO 1. Type 5, press STO + 1 and look with RCL 1.", "10 sto 1 5 sto add 1 rcl 1"]],
          ["15.0000"],
        ),
        rpnManualExample(
          "Take 30 from a stored 100",
          [
            [
              "Store 100 with STO 2. Type 30, press STO − 2 and look with RCL 2.",
              "100 sto 2 30 sto sub 2 rcl 2",
            ],
          ],
          ["70.0000"],
        ),
        rpnManualExample(
          "Add a stored 10 to 7",
          [["Store 10 with STO 1. Type 7 and press RCL + 1.", "10 sto 1 7 rcl add 1"]],
          ["17.0000"],
        ),
      ],
    },
    {
      id: "exchange-register",
      title: "Swap X and a register",
      blocks: [
        { p: "{{f 4}} and a digit swap X and a register. Neither number is lost." },
        rpnManualExample(
          "Swap 9 with a stored 4",
          [["Store 4 with STO 3. Type 9, press f x⇄ and 3, then look with RCL 3.", "4 sto 3 9 f 4 3 rcl 3"]],
          ["4.0000 9.0000"],
          { result: "4.0000 in Y, from the register, and 9.0000 in X, which the register holds now" },
        ),
      ],
    },
    {
      id: "indirect-addressing",
      title: "Let a number choose the register",
      blocks: [
        {
          p: "{{sto}} {{tan}} stores a number in I. {{sto}} {{cos}} and {{rcl}} {{cos}} then use the register with this number.",
        },
        { p: "0 to 9 mean R0 to R9, and 10 to 19 mean R.0 to R.9." },
        rpnManualExample(
          "Store 7 in the register that I names",
          [
            [
              "Store 5 in I with STO TAN. Type 7, press STO COS and look with RCL 5.",
              "5 sto tan 7 sto cos rcl 5",
            ],
          ],
          ["7.0000"],
        ),
        rpnManualExample(
          "Read register 13",
          [
            [
              "Store 12 with STO, the point and 3. Store 13 in I with STO TAN and press RCL COS.",
              "12 sto dot 3 13 sto tan rcl cos",
            ],
          ],
          ["12.0000 13.0000 12.0000"],
          { result: "12.0000, which comes from R.3" },
        ),
      ],
    },
    {
      id: "clear-registers",
      title: "Clear registers",
      blocks: [
        { p: "{{f swap}} sets all registers and I to zero. The stack keeps its numbers." },
        rpnManualExample(
          "Clear a stored 7",
          [["Store 7 with STO 1, type 8, press f CLR REG and look with RCL 1.", "7 sto 1 8 f swap rcl 1"]],
          ["8.0000 0.0000"],
          { result: "0.0000 in X. The 8 is still on the stack." },
        ),
      ],
    },
    {
      id: "program-memory",
      title: "How much program memory is in use",
      blocks: [
        { p: "{{g rcl}} shows the number of lines of your programs after a P. There is room for 448." },
        screen("g rcl", "No program yet."),
        rpnManualExample("Memory without a program", [["Press g MEM.", "g rcl"]], ["P-000"]),
      ],
    },
  ],
};
