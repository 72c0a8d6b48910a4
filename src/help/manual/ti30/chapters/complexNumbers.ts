/*
 * Describes how complex answers are switched on, how i is typed and used, and how an answer looks
 * with length and angle. What a line gives here depends on the number mode, so key sequences are
 * put together from a shared constant for the mode and the keys of the calculation. Putting the
 * mode first lets an example stand alone, whatever was chosen before it. The text of a step spells
 * out the same mode choice in words, so it must stay in line with the constant it goes with.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { POLAR_COMPLEX_MODE_KEYS, REAL_MODE_KEYS, RECT_COMPLEX_MODE_KEYS } from "../keys.ts";

/**
 * The two examples for √−9 end in the same keys, "2nd sq neg 9 enter", and differ only in the mode
 * constant before them: REAL leads to DOMAIN Error, a+bi to 3i. The space after an inserted
 * constant keeps its last key apart from the next one. Typing i takes four keys, math right right
 * 1, and in the product this happens twice: 2 − 2i + 3i − 3i² is 5 + i. Items 2 to 5 of CPX bring
 * their opening bracket along, so the keys hold just the closing one. The angle 45 for 1 + i holds
 * in degrees, and the length is √(1 + 1) = √2.
 */
export const complexNumbers: ManualChapter = {
  id: "complex-numbers",
  title: "Complex numbers",
  summary: "Let answers have an imaginary part, and work with i.",
  sections: [
    {
      id: "turn-on-complex",
      title: "Switch complex answers on",
      blocks: [
        { math: "i^2=-1 \\qquad \\sqrt{-9}=3i", caption: "i is the imaginary unit." },
        {
          p: "The fourth row of {{mode}} decides. With REAL the root of a negative number is an error, with a+bi it is an answer.",
        },
        example(
          "√−9 with REAL",
          [
            step(
              "Choose REAL in the fourth row of MODE. Press 2nd and √, type −9 and press enter: the calculator reports an error, and clear closes it.",
              `${REAL_MODE_KEYS} 2nd sq neg 9 enter`,
            ),
          ],
          ["DOMAIN Error"],
        ),
        example(
          "√−9 with a+bi",
          [
            step(
              "Open MODE, press ▼ three times, move to a+bi and press enter, then clear. Now work out √−9.",
              `${RECT_COMPLEX_MODE_KEYS} 2nd sq neg 9 enter`,
            ),
          ],
          ["√(-9)", "3i"],
        ),
        { see: ["complex-numbers"] },
      ],
    },
    {
      id: "cpx-menu",
      title: "Work with i",
      blocks: [
        screen("math right right", "The tab CPX of the menu MATH. Two more items stand below."),
        {
          math: "\\overline{a+bi}=a-bi",
          caption: "The conjugate has the other sign before i.",
        },
        {
          p: "{{math right right}} opens CPX, and item 1 there types i. All examples choose a+bi in {{mode}} first, in case it isn't set.",
        },
        example(
          "Multiply 2 + 3i by 1 − i",
          [
            step(
              "Choose a+bi in MODE. Work out (2 + 3i) × (1 − i): for each i open MATH and press ▶, ▶ and 1.",
              `${RECT_COMPLEX_MODE_KEYS} lparen 2 add 3 math right right 1 rparen mul lparen 1 sub math right right 1 rparen enter`,
            ),
          ],
          ["(2+3i)×(1−i)", "5+i"],
        ),
        example(
          "The conjugate of 3 + 4i",
          [
            step(
              "Choose a+bi in MODE, then item 2 of CPX. Type 3 + 4i, close the bracket and press enter.",
              `${RECT_COMPLEX_MODE_KEYS} math right right 2 3 add 4 math right right 1 rparen enter`,
            ),
          ],
          ["conj(3+4i)", "3-4i"],
        ),
        example(
          "The real part of 3 + 4i",
          [
            step(
              "Choose a+bi in MODE, then item 3 of CPX. Type 3 + 4i, close the bracket and press enter.",
              `${RECT_COMPLEX_MODE_KEYS} math right right 3 3 add 4 math right right 1 rparen enter`,
            ),
          ],
          ["real(3+4i)", "3"],
        ),
        example(
          "The imaginary part of 3 + 4i",
          [
            step(
              "Choose a+bi in MODE, then item 4 of CPX. Type 3 + 4i, close the bracket and press enter.",
              `${RECT_COMPLEX_MODE_KEYS} math right right 4 3 add 4 math right right 1 rparen enter`,
            ),
          ],
          ["imag(3+4i)", "4"],
        ),
        example(
          "The angle of 1 + i",
          [
            step(
              "Choose a+bi in MODE, then item 5 of CPX. Type 1 + i, close the bracket and press enter: the angle is 45°.",
              `${RECT_COMPLEX_MODE_KEYS} math right right 5 1 add math right right 1 rparen enter`,
            ),
          ],
          ["angle(1+i)", "45"],
        ),
      ],
    },
    {
      id: "polar-complex",
      title: "Answers with length and angle",
      blocks: [
        example(
          "1 + i as r∠θ",
          [
            step(
              "Open MODE, choose r∠θ in the fourth row and press enter, then clear. Enter 1 + i: its length is √2 and its angle 45°.",
              `${POLAR_COMPLEX_MODE_KEYS} 1 add math right right 1 enter`,
            ),
          ],
          ["1+i", "√2∠45"],
        ),
      ],
    },
  ],
};
