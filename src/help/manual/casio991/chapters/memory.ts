/*
 * Holds a manual chapter on the letter variables as plain data, from storing a number to clearing
 * the lot, by way of the running total in M, formulas with letters and equations. Sections hold
 * blocks, which are either literal objects or values built by the imported helpers when the module
 * loads. A worked example joins wording for the reader, a string of key names and the results to
 * expect, so a change to one of the three has to be carried into the other two. The examples enter
 * the values they depend on themselves, which lets a reader start at any of them.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, step } from "../../../writing/builders.ts";

/**
 * Key strings name physical keys, one token per press, so 100 is "1 0 0" and a prefix decides the
 * role: "shift rcl neg" stores in A, "alpha neg" types A, and a plain "neg" starts −3. Both M
 * examples store 0 first because M+ adds to what is there: 0 + 12 + 30 = 42. In the triangle,
 * "right" leaves the fraction before AB is typed, giving ½ × 6 × 5 = 15. The guess −3 leads to −2
 * instead of 2. After clearing, A+1 gives 1, where a surviving 5 would give 6.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Variables and memory",
  summary: "Store numbers under a letter, add up in M, try values in a formula and solve an equation.",
  sections: [
    {
      id: "store-variable",
      title: "Store a number",
      blocks: [
        flowDiagram("Store 25 in A.", ["Type 25", "{{shift rcl}} for STO", "{{neg}} for A", "25→A"]),
        {
          p: "There are nine variables: A to F, x, y and M. Store with the key of the letter alone; type the letter later with {{alpha}} in front.",
        },
        example(
          "Store 25 and use it",
          [
            step("Type 25. Press SHIFT and RCL for STO, then (−) for A.", "2 5 shift rcl neg"),
            step("Press ALPHA and (−) to type A. Multiply by 4 and press =.", "alpha neg mul 4 eq"),
          ],
          ["100"],
        ),
        example(
          "Store an answer",
          [
            step("Work out 3 + 4. Press SHIFT and RCL, then °'\" for B.", "3 add 4 eq shift rcl dms"),
            step("Press ALPHA and °'\" for B, then x² and =.", "alpha dms sq eq"),
          ],
          ["49"],
        ),
        example(
          "Multiply two variables",
          [
            step(
              "Store 5 in A and 3 in B. Type AB, each letter with ALPHA, and press =.",
              "5 shift rcl neg 3 shift rcl dms alpha neg alpha dms eq",
            ),
          ],
          ["15"],
        ),
      ],
    },
    {
      id: "recall-variables",
      title: "See what is stored",
      blocks: [
        { p: "{{rcl}} shows all nine variables. {{down}} leads to M, and {{ac}} closes the list." },
        screen("7 shift rcl rparen rcl", "7 is stored in x."),
        example(
          "Look up x",
          [
            step(
              "Type 7 and store it in x: press SHIFT and RCL, then ). Press RCL to see all variables.",
              "7 shift rcl rparen rcl",
            ),
          ],
          ["x=7"],
        ),
      ],
    },
    {
      id: "memory-m",
      title: "Add up in M",
      blocks: [
        {
          p: "{{mplus}} works the line out and adds the answer to M. {{shift mplus}} subtracts it.",
        },
        { note: "Store 0 in M before a new sum. M at the top of the display shows that something is in it." },
        example(
          "The total of two purchases",
          [
            step("Store 0 in M: type 0, press SHIFT and RCL, then M+.", "0 shift rcl mplus"),
            step("Type 3 × 4 and press M+. Type 5 × 6 and press M+.", "3 mul 4 mplus 5 mul 6 mplus"),
            step("Press ALPHA and M+ to type M, then =.", "alpha mplus eq"),
          ],
          ["42"],
        ),
        example(
          "Take something off",
          [
            step(
              "Store 0 in M. Type 100 and press M+, then type 35 and press SHIFT and M+.",
              "0 shift rcl mplus 1 0 0 mplus 3 5 shift mplus",
            ),
            step("Press ALPHA and M+ to type M, then =.", "alpha mplus eq"),
          ],
          ["65"],
        ),
      ],
    },
    {
      id: "calc-key",
      title: "Try values in a formula",
      blocks: [
        {
          p: "Type a formula with letters and press {{calc}}. The calculator asks for each letter and shows the value of the formula. Press {{calc}} again to try other values.",
        },
        example(
          "x² + 1 for x = 3",
          [
            step(
              "Type x² + 1, with ALPHA and ) for x. Press CALC, type 3 and press =.",
              "alpha rparen sq add 1 calc 3 eq",
            ),
          ],
          ["10"],
        ),
        example(
          "Two values one after the other",
          [
            step(
              "Type x² + 1, press CALC, type 3 and press =. Press CALC again, type 5 and press =.",
              "alpha rparen sq add 1 calc 3 eq calc 5 eq",
            ),
          ],
          ["26"],
        ),
        example(
          "The area of a triangle",
          [
            step(
              "In SETUP choose Input/Output, then 1:MathI/MathO. Type 1/2 and press ▶. Type AB, each letter with ALPHA.",
              "shift menu 1 1 1 frac 2 right alpha neg alpha dms",
            ),
            step("Press CALC. Enter 6 for A and 5 for B, each with =.", "calc 6 eq 5 eq"),
          ],
          ["15"],
          { formula: "\\tfrac{1}{2}AB" },
        ),
      ],
    },
    {
      id: "solve-key",
      title: "Solve an equation",
      blocks: [
        flowDiagram("From the equation to its solution.", [
          "Type the equation, with {{alpha calc}} for =",
          "{{shift calc}}",
          "Values of the other letters",
          "A first guess for x",
          "{{eq}}",
        ]),
        {
          p: "The calculator looks for x near your guess. L−R is what is left between the two sides: 0 says that the solution is right.",
        },
        example(
          "2x + 3 = 11",
          [
            step("Type the equation, with ALPHA and CALC for =.", "2 alpha rparen add 3 alpha calc 1 1"),
            step("Press SHIFT and CALC for SOLVE. Type 0 as a guess and press =.", "shift calc 0 eq"),
          ],
          ["x=4", "L−R=0"],
        ),
        {
          note: "Each search gives one solution. Start from another guess to find a second one. Before you type another equation, press {{ac}} twice, or it joins this one.",
        },
        example(
          "The negative solution of x² = 4",
          [
            step(
              "Type x² = 4, with ALPHA and CALC for =. Press SHIFT and CALC, type −3 as a guess and press =.",
              "alpha rparen sq alpha calc 4 shift calc neg 3 eq",
            ),
          ],
          ["x=-2", "L−R=0"],
        ),
        example(
          "An equation with other letters",
          [
            step(
              "Type Ax + B = 0. Press ALPHA before each letter and before CALC for =.",
              "alpha neg alpha rparen add alpha dms alpha calc 0",
            ),
            step(
              "Press SHIFT and CALC. Enter 2 for A, 4 for B and 0 as a guess for x.",
              "shift calc 2 eq 4 eq 0 eq",
            ),
          ],
          ["Ax+B=0", "x=-2"],
        ),
      ],
    },
    {
      id: "clear-memory",
      title: "Clear the variables",
      blocks: [
        {
          p: "{{shift 9}} and {{2}} set all variables and the last answer to 0. To clear a single one, store 0 in it.",
        },
        example(
          "Clear all variables",
          [
            step("Store 5 in A, to have something to clear.", "5 shift rcl neg"),
            step(
              "Press SHIFT and 9, then 2:Variable Memory. Type A + 1, with ALPHA and (−) for A, and press =.",
              "shift 9 2 alpha neg add 1 eq",
            ),
          ],
          ["A+1", "1"],
        ),
      ],
    },
  ],
};
