/*
 * Documents the keyboard row by row, then the keys that wait for further input. For a row, a
 * picture marks its keys and a table explains them, both in the same order from left to right. A
 * table row gives the key, what it does alone, what it does after f and what it does after g. The
 * last section describes how commands are completed, since STO, GTO, FIX and others do nothing
 * until a register, label or digit follows.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, markedKeys, table } from "../../../writing/builders.ts";
import { keyTable } from "../../../writing/prefixKeypads.ts";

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
        { note: "CLR stands for clear. {{f}} and one of the three CLR keys empty a part of the memory." },
      ],
    },
    {
      id: "top-row",
      title: "The top row",
      blocks: [
        markedKeys("sqrt ex 10x yx inv chs 7 8 9 div", "Roots, powers and the programs A to E."),
        keyTable([
          ["{{sqrt}}", "Square root", "A: runs program A", "x²: square"],
          ["{{ex}}", "e to the power X", "B: runs program B", "LN: natural logarithm"],
          ["{{10x}}", "10 to the power X", "C: runs program C", "LOG: logarithm to base 10"],
          ["{{yx}}", "Y to the power X", "D: runs program D", "%: X percent of Y"],
          ["{{inv}}", "1 divided by X", "E: runs program E", "Δ%: change from Y to X in percent"],
          ["{{chs}}", "Changes the sign", "MATRIX: not included", "ABS: the number without its sign"],
          ["{{7}}", "Types 7", "FIX: a fixed number of decimals", "DEG: angles in degrees"],
          ["{{8}}", "Types 8", "SCI: numbers with a power of ten", "RAD: angles in radians"],
          ["{{9}}", "Types 9", "ENG: powers of ten in threes", "GRD: angles in gradians"],
          ["{{div}}", "Divides Y by X", "SOLVE: finds a root", "x≤y: test in a program"],
        ]),
      ],
    },
    {
      id: "second-row",
      title: "The second row",
      blocks: [
        markedKeys("sst gto sin cos tan eex 4 5 6 mul", "Angles, labels and more digits."),
        keyTable([
          ["{{sst}}", "Runs one program line", "LBL: a label in a program", "BST: one program line back"],
          ["{{gto}}", "Goes to a label", "HYP: hyperbolic functions", "HYP⁻¹: their inverses"],
          ["{{sin}}", "Sine", "DIM: not included", "SIN⁻¹: the angle of a sine"],
          ["{{cos}}", "Cosine", "(i): the imaginary part of X", "COS⁻¹: the angle of a cosine"],
          ["{{tan}}", "Tangent", "I: joins Y and X to a complex number", "TAN⁻¹: the angle of a tangent"],
          ["{{eex}}", "Times ten to a power", "RESULT: not included", "π"],
          ["{{4}}", "Types 4", "x⇄: swaps X and a register", "SF: sets a flag"],
          ["{{5}}", "Types 5", "DSE: counts a register down", "CF: clears a flag"],
          ["{{6}}", "Types 6", "ISG: counts a register up", "F?: tests a flag"],
          ["{{mul}}", "Multiplies", "∫xy: area under a function", "x=0: test in a program"],
        ]),
      ],
    },
    {
      id: "third-row",
      title: "The third row",
      blocks: [
        markedKeys("rs gsb rdn swap back enter 1 2 3 sub", "Programs, the stack and ENTER."),
        keyTable([
          ["{{rs}}", "Runs or stops the program", "PSE: does nothing here", "P/R: program mode on and off"],
          [
            "{{gsb}}",
            "Runs the program with a label",
            "CLR Σ: clears the statistics and the stack",
            "RTN: ends a program",
          ],
          [
            "{{rdn}}",
            "Rolls the stack down",
            "CLR PRGM: clears all programs, in program mode",
            "R↑: rolls the stack up",
          ],
          [
            "{{swap}}",
            "Swaps X and Y",
            "CLR REG: clears all registers",
            "RND: rounds X to the decimals shown",
          ],
          ["{{back}}", "Deletes the last digit", "PREFIX: shows all ten digits", "CLx: clears X"],
          [
            "{{enter}}",
            "Ends a number and copies X to Y",
            "RAN#: a random number",
            "LSTx: the X of the last operation",
          ],
          ["{{1}}", "Types 1", "→R: length and angle into x and y", "→P: x and y into length and angle"],
          [
            "{{2}}",
            "Types 2",
            "→H.MS: hours into hours, minutes and seconds",
            "→H: the same back into hours",
          ],
          ["{{3}}", "Types 3", "→RAD: degrees into radians", "→DEG: radians into degrees"],
          ["{{sub}}", "Subtracts X from Y", "Re⇄Im: swaps real and imaginary part", "TEST: ten more tests"],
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
          ["{{sto}}", "Stores X in a register", "FRAC: keeps the decimals", "INT: keeps the whole number"],
          [
            "{{rcl}}",
            "Brings back what a register holds",
            "USER: USER mode on and off",
            "MEM: program lines in use",
          ],
          ["{{0}}", "Types 0", "x!: factorial", "x̄: means"],
          ["{{dot}}", "Types the decimal point", "ŷ,r: estimates y", "s: standard deviations"],
          ["{{sigma}}", "Adds a data point", "L.R.: fits a line", "Σ−: takes a data point out"],
          ["{{add}}", "Adds", "Py,x: choices in order", "Cy,x: choices without order"],
        ]),
      ],
    },
    {
      id: "argument-keys",
      title: "Keys that wait for more",
      blocks: [
        { p: "Some keys need one or more further keys before they do anything." },
        flowDiagram("Store a number in register 5.", [
          "{{sto}} waits for a register",
          "{{5}} names it",
          "R5 holds the number in X",
        ]),
        flowDiagram("Show two decimals.", [
          "{{f 7}} waits for the number of decimals",
          "{{2}} names it",
          "The display has two decimals",
        ]),
        table(
          ["Function", "Press next", "Meaning"],
          [
            [
              "{{sto}} or {{rcl}}",
              "A digit, or {{dot}} and a digit",
              "One of the registers R0 to R9 and R.0 to R.9",
            ],
            ["{{sto}} or {{rcl}}", "{{tan}}", "The register I"],
            ["{{sto}} or {{rcl}}", "{{cos}}", "The register whose number stands in I"],
            [
              "{{sto}} or {{rcl}}",
              "{{add}}, {{sub}}, {{mul}} or {{div}}, then a register",
              "Calculates with the register",
            ],
            [
              "{{gto}} or {{gsb}}",
              "A digit, {{dot}} and a digit, or a key from {{sqrt}} to {{inv}}",
              "One of the labels 0 to 9, .0 to .9 and A to E",
            ],
            ["{{gto}} or {{gsb}}", "{{tan}}", "The label whose number stands in I"],
            [
              "{{f 7}}, {{f 8}} or {{f 9}}",
              "A digit, or {{tan}} for the number in I",
              "How many decimals you see; with {{f 9}}, how many digits after the first",
            ],
            ["{{g 4}}, {{g 5}} or {{g 6}}", "A digit", "One of the flags 0 to 9"],
            ["{{g sub}}", "A digit", "One of ten tests"],
            ["{{f 4}}, {{f 5}} or {{f 6}}", "A register", "The register to swap or to count"],
            ["{{f sst}}", "A label", "The name of the program that follows"],
            ["{{f div}} or {{f mul}}", "A label", "The function to solve or to integrate"],
            ["{{f gto}} or {{g gto}}", "{{sin}}, {{cos}} or {{tan}}", "The hyperbolic function"],
          ],
        ),
        { note: "{{on}} takes an unfinished command back." },
      ],
    },
  ],
};
