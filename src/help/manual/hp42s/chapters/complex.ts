/*
 * Explains how to make complex numbers, calculate with them and show them as two parts or as
 * length and angle, in one data object. Two constants hold the step that allows complex results,
 * since two examples start with it. The way a number is shown is a lasting setting, so the
 * examples on length and angle first choose REC or POL themselves. The arithmetic examples choose
 * nothing and give their results as two parts, so they count on REC being on. The angles such as
 * 53.1301 are in degrees, while the imaginary part of a logarithm stays in radians.
 */
import type { ManualChapter } from "../../../records.ts";
import { CONVERT_MENU, MODES_MENU, realResults, workedExample } from "../keys.ts";

/**
 * CPX is the first item on the second page of MODES, so down must come before sigma, or sigma
 * would choose the first item of page one. The exit at the end matters because √x and LN are keys
 * of the top row: with the menu still open, the next step would choose a menu item and take no
 * root or logarithm.
 */
const ALLOW_COMPLEX = `${MODES_MENU} down sigma exit`;
/**
 * Tells the reader the same presses as ALLOW_COMPLEX, in the same order: the menu, ▼, CPX, EXIT.
 * The two are used side by side as one step, so a change in one needs the same change in the
 * other.
 */
const sayAllowComplex = "Press ⇧ MODES, turn the page with ▼, choose CPX and press EXIT.";

/**
 * S sto works both ways: with two real numbers it takes Y as the real and X as the imaginary part,
 * and with a complex number in X it puts the parts back, so 3 lands in Y and 4 in X. In POL the
 * same keys read length and angle, so 3+4i is typed under REC before POL shows it as 5∠53.1301,
 * while 2∠60° is typed under POL and becomes 1+1.7321i under REC. By hand, (1+2i)(3+4i) is
 * (3−8)+(4+6)i = −5+10i. The √−9 example for real results chooses REA itself, so it gives its
 * message whatever was set before.
 */
export const complex: ManualChapter = {
  id: "complex",
  title: "Complex numbers",
  summary: "Join two numbers to a complex one, calculate with it and show it as length and angle.",
  sections: [
    {
      id: "build-complex",
      title: "Make and part a complex number",
      blocks: [
        {
          p: "Type the real part, {{enter}} and the imaginary part, then press {{shift sto}}. The same keys part a complex number again.",
        },
        workedExample(
          "3 + 4i",
          [["Type 3, ENTER and 4. Press ⇧ COMPLEX.", "3 enter 4 S sto"]],
          ["3.0000 i4.0000"],
        ),
        workedExample(
          "The two parts of 3 + 4i",
          [
            ["Type 3, ENTER and 4. Press ⇧ COMPLEX.", "3 enter 4 S sto", true],
            ["Press ⇧ COMPLEX again.", "S sto"],
          ],
          ["y: 3.0000", "x: 4.0000"],
        ),
      ],
    },
    {
      id: "complex-arithmetic",
      title: "Calculate with complex numbers",
      blocks: [
        {
          p: "A complex number takes one level of the stack. The operations are the same as for other numbers.",
        },
        { math: "(a+bi)(c+di)=(ac-bd)+(ad+bc)i" },
        workedExample(
          "(1 + 2i) + (3 + 4i)",
          [
            ["Type 1, ENTER and 2. Press ⇧ COMPLEX.", "1 enter 2 S sto"],
            ["Type 3, ENTER and 4. Press ⇧ COMPLEX and +.", "3 enter 4 S sto add"],
          ],
          ["4.0000 i6.0000"],
        ),
        workedExample(
          "(5 + 3i) − (2 + 7i)",
          [
            ["Type 5, ENTER and 3. Press ⇧ COMPLEX.", "5 enter 3 S sto"],
            ["Type 2, ENTER and 7. Press ⇧ COMPLEX and −.", "2 enter 7 S sto sub"],
          ],
          ["3.0000 -i4.0000"],
        ),
        workedExample(
          "(1 + 2i) × (3 + 4i)",
          [
            ["Type 1, ENTER and 2. Press ⇧ COMPLEX.", "1 enter 2 S sto"],
            ["Type 3, ENTER and 4. Press ⇧ COMPLEX and ×.", "3 enter 4 S sto mul"],
          ],
          ["-5.0000 i10.0000"],
        ),
        workedExample(
          "(1 + 2i) ÷ (3 + 4i)",
          [
            ["Type 1, ENTER and 2. Press ⇧ COMPLEX.", "1 enter 2 S sto"],
            ["Type 3, ENTER and 4. Press ⇧ COMPLEX and ÷.", "3 enter 4 S sto div"],
          ],
          ["0.4400 i0.0800"],
        ),
        workedExample(
          "Twice 3 + 4i",
          [["Type 3, ENTER and 4. Press ⇧ COMPLEX, type 2 and press ×.", "3 enter 4 S sto 2 mul"]],
          ["6.0000 i8.0000"],
        ),
        workedExample(
          "1 ÷ (1 + 2i)",
          [["Type 1, ENTER and 2. Press ⇧ COMPLEX and 1/x.", "1 enter 2 S sto inv"]],
          ["0.2000 -i0.4000"],
          { formula: String.raw`\frac1{1+2i}=\frac{1-2i}{5}` },
        ),
      ],
    },
    {
      id: "complex-functions",
      title: "Functions of complex numbers",
      blocks: [
        { p: "Roots, powers, logarithms and the functions of angles take complex numbers too." },
        workedExample(
          "The size of 3 + 4i",
          [
            ["Type 3, ENTER and 4. Press ⇧ COMPLEX.", "3 enter 4 S sto"],
            ["Press ⇧ CONVERT, turn the page with ▼ and choose ABS.", `${CONVERT_MENU} down log`],
          ],
          ["x: 5.0000"],
          { formula: String.raw`|3+4i|=\sqrt{3^2+4^2}=5` },
        ),
        workedExample(
          "(2 + i) squared",
          [["Type 2, ENTER and 1. Press ⇧ COMPLEX and ⇧ x².", "2 enter 1 S sto S sqrt"]],
          ["3.0000 i4.0000"],
        ),
        workedExample(
          "The root of −3 + 4i",
          [["Type 3, +/−, ENTER and 4. Press ⇧ COMPLEX and √x.", "-3 enter 4 S sto sqrt"]],
          ["1.0000 i2.0000"],
        ),
        workedExample(
          "The natural logarithm of i",
          [["Type 0, ENTER and 1. Press ⇧ COMPLEX and LN.", "0 enter 1 S sto ln"]],
          ["0.0000 i1.5708"],
          { formula: String.raw`\ln i=\frac{\pi}{2}\,i` },
        ),
        workedExample(
          "(1 + i) to the power 4",
          [["Type 1, ENTER and 1. Press ⇧ COMPLEX, type 4 and press ⇧ yˣ.", "1 enter 1 S sto 4 S inv"]],
          ["-4.0000"],
        ),
        {
          note: "The imaginary part of a logarithm is always in radians. It doesn't follow the unit of angles.",
        },
      ],
    },
    {
      id: "polar-form",
      title: "Length and angle",
      blocks: [
        {
          p: "POL in MODES shows complex numbers as length and angle, until you choose REC. You also type them that way: the length, {{enter}}, the angle, {{shift sto}}.",
        },
        { math: String.raw`a+bi=r(\cos\theta+i\sin\theta)` },
        workedExample(
          "3 + 4i as length and angle",
          [
            [
              "Press ⇧ MODES, choose REC and press EXIT. Type 3, ENTER and 4 and press ⇧ COMPLEX.",
              `${MODES_MENU} ln exit 3 enter 4 S sto`,
            ],
            ["Press ⇧ MODES, choose POL and press EXIT.", `${MODES_MENU} xeq exit`],
          ],
          ["5.0000 ∠53.1301"],
        ),
        workedExample(
          "2∠90° × 3∠0°",
          [
            ["Press ⇧ MODES, choose POL and press EXIT.", `${MODES_MENU} xeq exit`],
            ["Type 2, ENTER and 90. Press ⇧ COMPLEX.", "2 enter 90 S sto", true],
            ["Type 3, ENTER and 0. Press ⇧ COMPLEX and ×.", "3 enter 0 S sto mul"],
          ],
          ["6.0000 ∠90.0000"],
        ),
        workedExample(
          "2∠60° as two parts",
          [
            [
              "Press ⇧ MODES and choose POL. Type 2, ENTER and 60, then press ⇧ COMPLEX.",
              `${MODES_MENU} xeq exit 2 enter 60 S sto`,
            ],
            ["Press ⇧ MODES, choose REC and press EXIT.", `${MODES_MENU} ln exit`],
          ],
          ["1.0000 i1.7321"],
        ),
      ],
    },
    {
      id: "complex-real-results",
      title: "Complex results of real numbers",
      blocks: [
        {
          p: "√−9 has no real result. Allow complex results in MODES, and the calculator gives one.",
        },
        workedExample(
          "√−9",
          [[sayAllowComplex, ALLOW_COMPLEX], ["Type 9 and +/−. Press √x.", "-9 sqrt"], realResults],
          ["0.0000 i3.0000"],
        ),
        workedExample(
          "The natural logarithm of −1",
          [[sayAllowComplex, ALLOW_COMPLEX], ["Type 1 and +/−. Press LN.", "-1 ln"], realResults],
          ["0.0000 i3.1416"],
        ),
        workedExample(
          "Real results again",
          [
            [
              "Press ⇧ MODES, turn the page with ▼, choose REA and press EXIT.",
              `${MODES_MENU} down inv exit`,
            ],
            ["Type 9 and +/−. Press √x: a message takes the place of the result.", "-9 sqrt"],
          ],
          ["Invalid Data"],
        ),
        { note: "This setting is only for real numbers. A complex number always has complex results." },
      ],
    },
  ],
};
