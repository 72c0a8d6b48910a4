/*
 * Builds one chapter of the calculator manual as a single constant of nested data: sections hold
 * blocks, and blocks are either plain objects such as p and note or the results of the imported
 * builders. An opening section explains the notation, four sections go through the keyboard row by
 * row, and the last one covers keys that wait for further keys. In a row section, markedKeys takes
 * the key names as one string and keyTable takes one row for each of those names. The builders run
 * once, when the module is first loaded, so importers share the same object.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, markedKeys, table } from "../../../writing/builders.ts";
import { keyTable } from "../../../writing/prefixKeypads.ts";

/**
 * Cells in a keyTable row have a fixed order: the key, what it does alone, after f, and after g.
 * An idle place needs its dash, because dropping the f cell would move the g text into its place.
 * The rdn row, for instance, gives PRGM for f and GTO for g, so "g rdn" means GTO in the last
 * section. Rows follow the order of the markedKeys string before them; a moved key must move in
 * both. The note on clearing must agree with the f cells of sst, swap, clx and rdn, which hold Σ,
 * FIN, REG and PRGM.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "The keyboard, key by key",
  summary: "What every key does alone, after f and after g.",
  sections: [
    {
      id: "how-to-read",
      title: "How to read the tables",
      blocks: [
        {
          p: "There is one table for each row of keys, from left to right. What stands before a colon is printed on the key; a dash means that nothing happens.",
        },
        {
          note: "Four f functions clear something. Their words are Σ, FIN, REG and PRGM.",
        },
      ],
    },
    {
      id: "financial-row",
      title: "The top row",
      blocks: [
        markedKeys("n i pv pmt fv chs 7 8 9 div", "The money keys and the first digits."),
        keyTable([
          [
            "{{n}}",
            "Number of periods",
            "AMORT: interest and repayment",
            "12×: years into months, stored in n",
          ],
          [
            "{{i}}",
            "Interest for each period, in percent",
            "INT: simple interest",
            "12÷: yearly rate into monthly, stored in i",
          ],
          ["{{pv}}", "Present value", "NPV: present value of cash flows", "CF₀: the first cash flow"],
          ["{{pmt}}", "Payment of each period", "RND: rounds X to what you see", "CFj: the next cash flow"],
          [
            "{{fv}}",
            "Future value",
            "IRR: rate of return of cash flows",
            "Nj: how often the last flow comes",
          ],
          ["{{chs}}", "Changes the sign", "–", "DATE: a date some days later"],
          ["{{7}}", "Types 7", "Shows 7 decimals", "BEG: payments at the start of periods"],
          ["{{8}}", "Types 8", "Shows 8 decimals", "END: payments at the end of periods"],
          ["{{9}}", "Types 9", "Shows 9 decimals", "MEM: program lines and registers"],
          ["{{div}}", "Divides Y by X", "–", "–"],
        ]),
      ],
    },
    {
      id: "second-row",
      title: "The second row",
      blocks: [
        markedKeys("yx inv pctT dpct pct eex 4 5 6 mul", "Powers, percent and more digits."),
        keyTable([
          ["{{yx}}", "Y to the power X", "PRICE: price of a bond", "√x: square root"],
          ["{{inv}}", "1 divided by X", "YTM: yield of a bond", "eˣ: e to the power X"],
          [
            "{{pctT}}",
            "How many percent X is of Y",
            "SL: straight-line depreciation",
            "LN: natural logarithm",
          ],
          [
            "{{dpct}}",
            "Change from Y to X in percent",
            "SOYD: depreciation by years' digits",
            "FRAC: keeps the decimals",
          ],
          ["{{pct}}", "X percent of Y", "DB: declining balance", "INTG: keeps the whole number"],
          ["{{eex}}", "Times ten to a power", "–", "ΔDYS: days between two dates"],
          ["{{4}}", "Types 4", "Shows 4 decimals", "D.MY: dates with the day first"],
          ["{{5}}", "Types 5", "Shows 5 decimals", "M.DY: dates with the month first"],
          ["{{6}}", "Types 6", "Shows 6 decimals", "x̄w: weighted mean"],
          ["{{mul}}", "Multiplies", "–", "x²: square"],
        ]),
      ],
    },
    {
      id: "third-row",
      title: "The third row",
      blocks: [
        markedKeys("rs sst rdn swap clx enter 1 2 3 sub", "Programs, the stack and ENTER."),
        keyTable([
          ["{{rs}}", "Runs the program", "P/R: program mode on and off", "PSE: does nothing here"],
          [
            "{{sst}}",
            "Runs one program line",
            "Σ: clears the statistics and the stack",
            "BST: one program line back",
          ],
          [
            "{{rdn}}",
            "Rolls the stack down",
            "PRGM: clears the program, in program mode",
            "GTO: goes to a program line",
          ],
          ["{{swap}}", "Swaps X and Y", "FIN: clears the five money keys", "x≤y: test in a program"],
          ["{{clx}}", "Clears X", "REG: clears all registers and the stack", "x=0: test in a program"],
          [
            "{{enter}}",
            "Ends a number and copies X to Y",
            "PREFIX: shows all ten digits",
            "LSTx: the X of the last operation",
          ],
          ["{{1}}", "Types 1", "Shows 1 decimal", "x̂,r: estimates x"],
          ["{{2}}", "Types 2", "Shows 2 decimals", "ŷ,r: estimates y"],
          ["{{3}}", "Types 3", "Shows 3 decimals", "n!: factorial"],
          ["{{sub}}", "Subtracts X from Y", "–", "–"],
        ]),
      ],
    },
    {
      id: "bottom-row",
      title: "The bottom row",
      blocks: [
        markedKeys("on f g sto rcl 0 dot sigma add", "The f and g keys, the memory and Σ+."),
        keyTable([
          ["{{on}}", "Takes back an f, a g or an unfinished command", "–", "–"],
          ["{{f}}", "The next key does its f function", "–", "–"],
          ["{{g}}", "The next key does its g function", "–", "–"],
          ["{{sto}}", "Stores X in a register", "–", "–"],
          ["{{rcl}}", "Brings back what a register holds", "–", "–"],
          ["{{0}}", "Types 0", "Shows no decimals", "x̄: means"],
          ["{{dot}}", "Types the decimal point", "Shows a power of ten", "s: standard deviations"],
          ["{{sigma}}", "Adds a data point", "–", "Σ−: takes a data point out"],
          ["{{add}}", "Adds", "–", "–"],
        ]),
      ],
    },
    {
      id: "argument-keys",
      title: "Keys that wait for more",
      blocks: [
        { p: "Some keys need one or two more keys before they do anything." },
        flowDiagram("Store a number in register 5.", [
          "{{sto}} waits for a register",
          "{{5}} names it",
          "R5 holds the number in X",
        ]),
        table(
          ["Function", "Press next", "Meaning"],
          [
            [
              "{{sto}} or {{rcl}}",
              "A digit, or {{dot}} and a digit",
              "One of the registers R0 to R9 and R.0 to R.9",
            ],
            ["{{sto}} or {{rcl}}", "{{n}}, {{i}}, {{pv}}, {{pmt}} or {{fv}}", "The value of a money key"],
            [
              "{{sto}}",
              "{{add}}, {{sub}}, {{mul}} or {{div}}, then a register",
              "Calculates in the register",
            ],
            ["{{sto}}", "{{eex}}", "Compound interest for part of a period, on or off"],
            ["{{g rdn}}", "Two digits, or {{dot}} and two digits", "A line of the program"],
            ["{{f}}", "A digit", "The number of decimals that you see"],
          ],
        ),
      ],
    },
  ],
};
