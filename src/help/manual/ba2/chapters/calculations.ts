/*
 * Builds the manual chapter on calculations done straight on the display, from the order of
 * operations to random numbers. Most examples are typed without opening a worksheet, so what they
 * show depends on the settings in FORMAT: decimals, angle unit and order of operations. Those
 * settings stay in force after FORMAT is closed, so examples that change one are followed by an
 * example that sets it back, and the order of the examples matters. An example moved elsewhere may
 * need its own FORMAT keys to keep its expected display.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step } from "../../../writing/builders.ts";
import { FIRST_FORMATS_KEYS, NINE_DECIMALS_KEYS, TWO_DECIMALS_KEYS } from "../keys.ts";

/**
 * SET switches between two values, so the AOS and RAD examples press CLR WORK first: starting from
 * AOS, the same keys would lead back to Chn and 2 + 3 × 4 would give 20, not 14. In the RAD
 * example CLR WORK also has to come before the 9, or the decimals would be lost. The arcsine
 * example then restores degrees and two decimals, hence 30.00. Rounding turns 2 ÷ 3 into 0.67, and
 * 0.67 × 3 is 2.01. The random number can only be matched by its label, so the text for the reader
 * is given apart as the result.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Everyday calculations",
  summary: "The order of operations, percentages, powers, logarithms, counting and angles.",
  sections: [
    {
      id: "chain-vs-aos",
      title: "The order of operations",
      blocks: [
        {
          p: "At first the calculator works from left to right, whatever the operation. Put brackets around what belongs together. Or change the last line of FORMAT from Chn to AOS: then × and ÷ come before + and −.",
        },
        example(
          "From left to right",
          [step("Work out 2 + 3 × 4. The sum 5 is multiplied by 4.", "2 add 3 mul 4 eq")],
          ["20.00"],
        ),
        example(
          "Multiply before adding",
          [
            step(
              "Open FORMAT and press CLR WORK, go down to Chn, switch it to AOS with SET and quit. Then work out 2 + 3 × 4.",
              "2nd dot 2nd clr down down down down 2nd enter 2nd cpt 2 add 3 mul 4 eq",
            ),
          ],
          ["14.00"],
        ),
        example(
          "With brackets",
          [
            step(
              "Open FORMAT, press CLR WORK to bring back Chn, and quit. Then work out 2 + (3 × 4).",
              `${FIRST_FORMATS_KEYS} 2 add lp 3 mul 4 rp eq`,
            ),
          ],
          ["14.00"],
        ),
        { see: ["use-parentheses"] },
      ],
    },
    {
      id: "percent",
      title: "Percentages",
      blocks: [
        {
          p: "{{pct}} divides the number on the display by 100. After + or − it takes that part of the number before, so 60 + 20 % adds 12.",
        },
        { math: String.raw`a+a\times\frac{p}{100}`, caption: "What a + p % works out." },
        example("A percentage as a decimal", [step("Write 45 % as a decimal.", "4 5 pct")], ["0.45"]),
        example("Add a percentage", [step("Raise a price of 60 by 20 %.", "6 0 add 2 0 pct eq")], ["72.00"]),
        example(
          "Part of a number",
          [step("Find 15 % of 200: multiply 200 by 15 %.", "2 0 0 mul 1 5 pct eq")],
          ["30.00"],
        ),
        { see: ["percentages"] },
      ],
    },
    {
      id: "powers-roots",
      title: "Powers and roots",
      blocks: [
        {
          p: "{{sq}}, {{sqrt}} and {{recip}} work at once on the number on the display. {{yx}} stands between two numbers: the base and the power. {{2nd yx}} does too: first the number, then which root.",
        },
        example("A square", [step("Square 12.", "1 2 sq")], ["144.00"]),
        example("Any power", [step("Raise 2 to the power of 10.", "2 yx 1 0 eq")], ["1,024.00"]),
        example("A square root", [step("Take the square root of 81.", "8 1 sqrt")], ["9.00"]),
        example(
          "A cube root",
          [step("Take the third root of 27. Type 27, then the root key, then 3.", "2 7 2nd yx 3 eq")],
          ["3.00"],
        ),
        example("One divided by a number", [step("Divide 1 by 4 with 1/x.", "4 recip")], ["0.25"]),
        { see: ["powers-and-exponents", "square-roots", "nth-roots"] },
      ],
    },
    {
      id: "logs",
      title: "Logarithms",
      blocks: [
        {
          p: "{{2nd ln}} raises e to the number on the display. {{ln}} goes the other way: it is the logarithm to base e. Both work at once.",
        },
        example(
          "The number e",
          [
            step(
              "Open FORMAT, enter 9 for DEC to see all decimals, and quit. Then raise e to the power of 1.",
              `${NINE_DECIMALS_KEYS} 1 2nd ln`,
            ),
          ],
          ["2.718281828"],
        ),
        example(
          "A natural logarithm",
          [
            step(
              "Open FORMAT, enter 2 for DEC and quit. Then type 10 and press LN.",
              `${TWO_DECIMALS_KEYS} 1 0 ln`,
            ),
          ],
          ["2.30"],
        ),
        { see: ["natural-log-and-e"] },
      ],
    },
    {
      id: "factorial-prob",
      title: "Count possibilities",
      blocks: [
        {
          p: "{{2nd rp}} is the factorial: for 5 it multiplies 5 × 4 × 3 × 2 × 1. {{2nd sub}} counts the ways to choose r of n things in order, {{2nd mul}} the ways without order. Type n, then the function, then r.",
        },
        {
          math: String.raw`\text{nPr}=\frac{n!}{(n-r)!}\\[0.8em] \text{nCr}=\frac{n!}{r!\,(n-r)!}`,
          caption: "Choices of r out of n things, with and without order.",
        },
        example(
          "Five books on a shelf",
          [step("Find in how many orders 5 books can stand: 5 factorial.", "5 2nd rp")],
          ["120.00"],
        ),
        example(
          "First, second and third",
          [
            step(
              "Ten people run. Find how many results the first three places can have: 10 nPr 3.",
              "1 0 2nd sub 3 eq",
            ),
          ],
          ["720.00"],
        ),
        example(
          "A team of four",
          [step("Find how many teams of 4 can be chosen out of 10 people: 10 nCr 4.", "1 0 2nd mul 4 eq")],
          ["210.00"],
        ),
        example(
          "Too large",
          [step("Take the factorial of 70. It has more than 100 digits, so an error appears.", "7 0 2nd rp")],
          ["Error 1"],
        ),
        { see: ["permutations-combinations", "factorials"] },
      ],
    },
    {
      id: "trig",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          p: "Type the angle first, then {{2nd sq}}, {{2nd recip}} or {{2nd div}}. To find an angle, press {{inv}} before the function. For a hyperbolic function, press {{2nd sqrt}} before it. Angles are in degrees until FORMAT says RAD.",
        },
        example("A sine", [step("Take the sine of 30 degrees.", "3 0 2nd sq")], ["0.50"]),
        example("A cosine", [step("Take the cosine of 180 degrees.", "1 8 0 2nd recip")], ["-1.00"]),
        example("A tangent", [step("Take the tangent of 45 degrees.", "4 5 2nd div")], ["1.00"]),
        example(
          "A hyperbolic sine",
          [
            step(
              "Open FORMAT, enter 9 for DEC and quit. Then type 1 and press HYP, then SIN.",
              `${NINE_DECIMALS_KEYS} 1 2nd sqrt 2nd sq`,
            ),
          ],
          ["1.175201194"],
        ),
        example(
          "An angle in radians",
          [
            step(
              "Open FORMAT and press CLR WORK, enter 9 for DEC, go down to DEG and switch it to RAD with SET. Quit and take the sine of 1.",
              "2nd dot 2nd clr 9 enter down 2nd enter 2nd cpt 1 2nd sq",
            ),
          ],
          ["0.841470985"],
        ),
        example(
          "The angle of a sine",
          [
            step(
              "Open FORMAT, press CLR WORK to bring back degrees, and quit. Find the angle whose sine is 0.5: type 0.5 and press INV, then SIN.",
              `${FIRST_FORMATS_KEYS} dot 5 inv 2nd sq`,
            ),
          ],
          ["30.00"],
        ),
        { see: ["sin-cos-tan", "set-angle-mode"] },
      ],
    },
    {
      id: "round-rand",
      title: "Round, repeat and random numbers",
      blocks: [
        {
          p: "{{2nd inv}} rounds a number to the decimals on the display. {{2nd lp}} gives a random number, {{2nd eq}} the last answer. {{2nd pct}} ends a calculation like {{eq}}, and keeps its last operation for the next numbers.",
        },
        example(
          "Go on with the rounded number",
          [
            step(
              "Divide 2 by 3 and round the result to 0.67. Multiply by 3: without rounding it would be 2.00.",
              "2 div 3 eq 2nd inv mul 3 eq",
            ),
          ],
          ["2.01"],
        ),
        example(
          "Keep a random number",
          [
            step(
              "Press RAND and store the number in memory 1. Open MEM and go down to M1.",
              "2nd lp sto 1 2nd 0 down",
            ),
          ],
          // The number itself is another one each time.
          ["M1="],
          { result: "M1= and a number between 0 and 1" },
        ),
        example(
          "The last answer",
          [
            step(
              "Multiply 6 by 7 and clear the display. Recall the answer with ANS and add 1.",
              "6 mul 7 eq clr 2nd eq add 1 eq",
            ),
          ],
          ["43.00"],
        ),
        example(
          "Multiply several numbers by 4",
          [
            step(
              "Type 3 × 4 and press K in place of =. Then type 5 and press =: it is multiplied by 4 too.",
              "3 mul 4 2nd pct 5 eq",
            ),
          ],
          ["20.00"],
        ),
        {
          note: "K keeps its operation until you press another one, such as {{add}}, or clear the calculation.",
        },
      ],
    },
  ],
};
