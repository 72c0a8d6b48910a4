/*
 * Explains root finding and integration with small keystroke programs that the reader records and
 * then runs. Scripts and sentences used more than once are module constants, joined by template
 * literals to the keys that follow them. A typical script enters program mode, records a label and
 * its function, leaves program mode, types two guesses or limits, and ends with f div or f mul and
 * the label. Digits are typed numbers or arguments depending on the key before them: in f div 0
 * the 0 is a label, while in f 7 9 0 enter the 9 sets the decimals and the 0 is a limit.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen, stackDiagram } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** x² − 2 under label 0. */
const parabola = "g rs f sst 0 g sqrt 2 sub g gsb g rs";
/**
 * Tells the reader in words what the parabola script presses, so a change to one needs the same
 * change in the other. The final g P/R matters, because the guesses typed next would otherwise be
 * recorded as program lines. The function gives 1 − 2 = −1 at the guess 1 and 4 − 2 = 2 at the
 * guess 2, so its sign changes between them and the root 1.4142 lies there. The guesses −1 and −2
 * enclose −1.4142 in the same way. The sentence ends with a full stop and no space, so each
 * template adds its own.
 */
const recordParabola = "Press g P/R, record f LBL 0, g x², 2, − and g RTN, and leave with g P/R.";

/** x² under label 1. */
const square = "g rs f sst 1 g sqrt g gsb g rs";
/**
 * Shared by both x² area examples, which differ only in the order of the limits: 0 to 1 gives
 * 0.3333 and 1 to 0 gives −0.3333. Label 1 also holds x² + 1 in the example without a root, and an
 * older program under the same label may run instead of this one. The area from 0 to 1 would then
 * read 1.3333, which is why the integration section asks the reader to clear the programs first. A
 * new example with a different function is better given a label that is still free.
 */
const recordSquare = "Press g P/R, record f LBL 1, g x² and g RTN, and leave with g P/R.";

/**
 * Examples leave calculator settings behind, so their order matters. The nine-decimal root is
 * followed by a script that starts with f 7 4, and both radian examples end with g 7 to return to
 * degrees. The recorded functions rely on x filling the whole stack: after cos, sub takes cos x
 * from the x still in Y, giving x − cos x, which is 0 where cos x = x. Under label 5 the function
 * is −1 at 1 and 0.5 at 4, yet the answer is Error 8, because the sign changes at a jump and not
 * at a root.
 */
export const solveAndIntegrate: ManualChapter = {
  id: "solve-integrate",
  title: "SOLVE and integration",
  summary: "Record a function, find where it is 0 and measure the area under it.",
  sections: [
    {
      id: "function-program",
      title: "Record the function",
      blocks: [
        {
          p: "The calculator needs your function as a short program with a label. {{g rs}} starts the recording, and the same keys end it.",
        },
        {
          p: "After {{f sst}} and the label, press the keys that turn x into the value of the function. {{g gsb}} ends the program.",
        },
        { p: "The program finds x on all four levels of the stack. So x is there each time you need it." },
        {
          note: "An older program with the same label may run instead of the new one. To clear all programs before an example, press {{g rs}}, {{f rdn}} and {{g rs}}.",
        },
      ],
    },
    {
      id: "solve",
      title: "Find a root",
      blocks: [
        {
          p: "A root is an x where the function is 0. Give two guesses near it, one in Y and one in X, and press {{f div}} and the label.",
        },
        flowDiagram("What SOLVE needs.", [
          "A guess",
          "{{enter}}",
          "A second guess",
          "{{f div}}",
          "The label",
          "The root stands in X",
        ]),
        { math: "f(x)=x^2-2", caption: "This function is 0 at √2 and at −√2." },
        rpnManualExample(
          "The positive root of x² − 2",
          [
            [
              `${recordParabola} Type the guesses 1, ENTER, 2. Press f SOLVE and 0.`,
              `${parabola} 1 enter 2 f div 0`,
            ],
          ],
          ["1.4142"],
        ),
        {
          p: "Y shows the estimate before it, and Z the value of the function at the root. The nearer Z is to 0, the better the root.",
        },
        screen(
          `${parabola} 1 enter 2 f div 0`,
          "After SOLVE: the root in X, the estimate before it in Y, and 0 in Z.",
        ),
        rpnManualExample(
          "The same root with nine decimals",
          [
            [
              `${recordParabola} Type 1, ENTER, 2 and press f SOLVE and 0. Press f FIX and 9.`,
              `${parabola} 1 enter 2 f div 0 f 7 9`,
            ],
          ],
          ["1.414213562"],
          { result: "1.414213562. Press f FIX and 4 for four decimals again." },
        ),
        rpnManualExample(
          "The negative root of x² − 2",
          [
            [
              `Show four decimals with f FIX 4. ${recordParabola} Type the guesses 1, CHS, ENTER, 2, CHS. Press f SOLVE and 0.`,
              `f 7 4 ${parabola} 1 chs enter 2 chs f div 0`,
            ],
          ],
          ["-1.4142"],
          { result: "-1.4142. The guesses decide which root you get." },
        ),
      ],
    },
    {
      id: "solve-equation",
      title: "Solve an equation",
      blocks: [
        {
          p: "Bring everything to one side first. The equation \\(x^3-x=5\\) becomes \\(x^3-x-5=0\\).",
        },
        rpnManualExample(
          "x³ − x = 5",
          [
            [
              "Press g P/R, record f LBL 2, 3, yˣ, x⇄y, −, 5, − and g RTN, and leave with g P/R. Type 1, ENTER, 2 and press f SOLVE and 2.",
              "g rs f sst 2 3 yx swap sub 5 sub g gsb g rs 1 enter 2 f div 2",
            ],
          ],
          ["1.9042"],
        ),
        { p: "For an equation with {{sin}}, {{cos}} or {{tan}}, choose the angle unit before you solve." },
        rpnManualExample(
          "cos x = x",
          [
            [
              "Press g P/R, record f LBL 3, COS, − and g RTN, and leave with g P/R. Press g RAD, type 0, ENTER, 1 and press f SOLVE and 3, then g DEG to switch back.",
              "g rs f sst 3 cos sub g gsb g rs g 8 0 enter 1 f div 3 g 7",
            ],
          ],
          ["0.7391"],
          { result: "0.7391 radians" },
        ),
      ],
    },
    {
      id: "solve-with-register",
      title: "A number that changes",
      blocks: [
        {
          p: "Record {{rcl}} and a register where a number of the equation may change. You then solve it for many numbers with one program.",
        },
        rpnManualExample(
          "x² + x = 30, with the 30 in R1",
          [
            [
              "Press g P/R, record f LBL 4, g x², +, RCL 1, − and g RTN, and leave with g P/R. Store 30 with STO 1, type 0, ENTER, 10 and press f SOLVE and 4.",
              "g rs f sst 4 g sqrt add rcl 1 sub g gsb g rs 30 sto 1 0 enter 10 f div 4",
            ],
          ],
          ["5.0000"],
          { result: "5.0000. For another number, store it in R1 and solve again." },
        ),
      ],
    },
    {
      id: "solve-errors",
      title: "When there is no root",
      blocks: [
        {
          p: "Error 8 means that no root was found. Try other guesses, or the function never is 0. In a program there is no message: the next line is left out.",
        },
        rpnManualExample(
          "x² + 1 is never 0",
          [
            [
              "Press g P/R, record f LBL 1, g x², 1, + and g RTN, and leave with g P/R. Type 1, ENTER, 2 and press f SOLVE and 1.",
              "g rs f sst 1 g sqrt 1 add g gsb g rs 1 enter 2 f div 1",
            ],
          ],
          ["Error 8"],
        ),
        rpnManualExample(
          "1 ÷ (x − 2) jumps at 2 and has no root",
          [
            [
              "Press g P/R, record f LBL 5, 2, −, 1/x and g RTN, and leave with g P/R. Type 1, ENTER, 4 and press f SOLVE and 5.",
              "g rs f sst 5 2 sub inv g gsb g rs 1 enter 4 f div 5",
            ],
          ],
          ["Error 8"],
        ),
        { p: "The function itself can't use SOLVE." },
        rpnManualExample(
          "SOLVE inside SOLVE",
          [
            [
              "Press g P/R, record f LBL 6, f SOLVE 6 and g RTN, and leave with g P/R. Press f SOLVE and 6.",
              "g rs f sst 6 f div 6 g gsb g rs f div 6",
            ],
          ],
          ["Error 7"],
        ),
      ],
    },
    {
      id: "integrate",
      title: "The area under a function",
      blocks: [
        {
          p: "Type the lower limit, {{enter}}, and the upper limit. Press {{f mul}} and the label. Clear the programs first if label 1 still holds x² + 1.",
        },
        { math: String.raw`\int_0^1 x^2\,dx=\frac13`, caption: "The area under x² from 0 to 1." },
        stackDiagram("The area comes to X and its possible error to Y. The limits move up.", [
          ["0 {{enter}} 1", "1", "0"],
          ["{{f mul}} 1", "0.3333", "error", "1", "0"],
        ]),
        rpnManualExample(
          "The area under x² from 0 to 1",
          [[`${recordSquare} Type 0, ENTER, 1 and press f ∫xy and 1.`, `${square} 0 enter 1 f mul 1`]],
          ["0.3333"],
        ),
        rpnManualExample(
          "The same area from 1 to 0",
          [[`${recordSquare} Type 1, ENTER, 0 and press f ∫xy and 1.`, `${square} 1 enter 0 f mul 1`]],
          ["-0.3333"],
          { result: "-0.3333. Limits in the other order change the sign." },
        ),
        rpnManualExample(
          "The area under one arch of the sine",
          [
            [
              "Press g P/R, record f LBL 7, SIN and g RTN, and leave with g P/R. Press g RAD, type 0, press ENTER and g π, then f ∫xy and 7, and g DEG to switch back.",
              "g rs f sst 7 sin g gsb g rs g 8 0 enter g eex f mul 7 g 7",
            ],
          ],
          ["2.0000"],
          { result: "2.0000. The arch reaches from 0 to π." },
        ),
        rpnManualExample(
          "The area under 1 ÷ x from 1 to 2",
          [
            [
              "Press g P/R, record f LBL 8, 1/x and g RTN, and leave with g P/R. Type 1, ENTER, 2 and press f ∫xy and 8.",
              "g rs f sst 8 inv g gsb g rs 1 enter 2 f mul 8",
            ],
          ],
          ["0.6931"],
        ),
        {
          p: "The area is as exact as the display format. For more digits, choose more decimals before you press {{f mul}}.",
        },
        rpnManualExample(
          "The area under a bell curve, with nine decimals",
          [
            [
              "Press g P/R, record f LBL 9, g x², CHS, eˣ and g RTN, and leave with g P/R. Press f FIX and 9, type 0, ENTER, 1 and press f ∫xy and 9.",
              "g rs f sst 9 g sqrt chs ex g gsb g rs f 7 9 0 enter 1 f mul 9",
            ],
          ],
          ["0.746824133"],
          { result: "0.746824133. Press f FIX and 4 for four decimals again." },
        ),
        { see: ["rpn-integrate", "rpn-solve-with-program", "numeric-solver"] },
      ],
    },
  ],
};
