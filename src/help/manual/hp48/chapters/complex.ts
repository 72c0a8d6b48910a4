/*
 * Builds the chapter on complex numbers, from typing and joining parts to arithmetic, the menu
 * CPLX, polar form and arrays. Key scripts for two sample numbers and for one display setting are
 * kept as constants, and the worked examples put them together with the keys of an operation. The
 * display setting matters as much as the keys: the same number shows as two parts or as length and
 * angle, and the choice lasts from one example to the next until another is made. Examples whose
 * result depends on it therefore set it first.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { CPLX_MENU, menuPages, workedExample } from "../keys.ts";

/** Type 3 + 4i. */
const COMPLEX_34 = "R 8 3 R 9 4 enter";
/**
 * Type 1 + 2i: "R 8" opens the brackets and "R 9" stands between the two parts. The closing enter
 * puts the number on the stack, so that another number or an operation can follow at once. The
 * examples enter it before COMPLEX_34, which matters for the division: (1 + 2i)(3 − 4i) ÷ 25 = (11
 * + 2i) ÷ 25, shown as (.44,.08). With the numbers swapped, the result would be 2.2 − .4i.
 */
const COMPLEX_12 = "R 8 1 R 9 2 enter";

/** Degrees and POLAR, so that the angles are easy to read. */
const POLAR_DEGREES = "mode f5 nxt f3";

/**
 * Page and position choose the commands: f3 to f6 on page 1 of CPLX are RE, IM, ABS and ARG, and
 * CONJ is f1 after nxt. The example that returns to two parts presses f2 without opening MODE,
 * because POLAR_DEGREES has left page 2 of that menu open, where f2 is RECT. ARG needs DEG for its
 * 53.13, the angle whose tangent is 4/3. R→C takes the real part first, for numbers and for
 * vectors. In the last example, i turns (1,2) into (-2,1), since i·(1 + 2i) = i − 2.
 */
export const complex: ManualChapter = {
  id: "complex",
  title: "Complex numbers",
  summary: "Type numbers with i, calculate with them, and see their length and angle.",
  sections: [
    {
      id: "build-complex",
      title: "Type and take apart",
      blocks: [
        {
          p: "The calculator writes 3 + 4i as (3,4): first the real part, then the imaginary part. Type it so, or join two numbers from the stack.",
        },
        workedExample(
          "Type 3 + 4i",
          [
            ["Press MODE, NXT and RECT, so that you see both parts.", "mode nxt f2"],
            ["Press ( ). Type 3, a comma and 4, and press ENTER.", COMPLEX_34],
          ],
          ["(3,4)"],
        ),
        workedExample("Join 3 and 4", [["Type 3, ENTER and 4. Press R→C.", "3 enter 4 L 1"]], ["(3,4)"]),
        workedExample(
          "Take (3,4) apart",
          [["Enter (3,4) and press C→R.", `${COMPLEX_34} R 1`]],
          ["2: 3", "1: 4"],
        ),
        workedExample(
          "3 + 2i with the key for i",
          [["Enter 3 and 2. Press i, × and +.", "3 enter 2 enter L 2 mul add"]],
          ["(3,2)"],
        ),
      ],
    },
    {
      id: "complex-arithmetic",
      title: "Calculate with complex numbers",
      blocks: [
        { math: "i^2=-1" },
        workedExample(
          "(1 + 2i) + (3 + 4i)",
          [["Enter (1,2) and (3,4) and press +.", `${COMPLEX_12} ${COMPLEX_34} add`]],
          ["(4,6)"],
        ),
        workedExample(
          "(1 + 2i)(3 + 4i)",
          [["Enter (1,2) and (3,4) and press ×.", `${COMPLEX_12} ${COMPLEX_34} mul`]],
          ["(-5,10)"],
          { formula: "(1+2i)(3+4i)=3+4i+6i-8=-5+10i" },
        ),
        workedExample(
          "(1 + 2i) ÷ (3 + 4i)",
          [["Enter (1,2) and (3,4) and press ÷.", `${COMPLEX_12} ${COMPLEX_34} div`]],
          ["(.44,.08)"],
        ),
        workedExample(
          "The square root of −4",
          [["Type 4 and +/−. Press √x: the result is 2i.", "-4 sqrt"]],
          ["(0,2)"],
        ),
        workedExample(
          "The square root of 3 + 4i",
          [["Enter (3,4) and press √x.", `${COMPLEX_34} sqrt`]],
          ["(2,1)"],
          { formula: "(2+i)^2=4+4i-1=3+4i" },
        ),
      ],
    },
    {
      id: "cplx-menu",
      title: "The menu CPLX",
      blocks: [
        ...menuPages(CPLX_MENU, ["{{rshift apps}} opens CPLX. This is page 1.", "CPLX, page 2."]),
        table(
          ["Command", "What it gives for 3 + 4i"],
          [
            ["R→C", "Joins 3 and 4 to (3,4)"],
            ["C→R", "3 and 4, on two levels"],
            ["RE", "3, the real part"],
            ["IM", "4, the imaginary part"],
            ["ABS", "5, the length"],
            ["ARG", "The angle"],
            ["CONJ", "(3,-4): the other sign for the imaginary part"],
            ["NEG", "(-3,-4): the other sign for both parts"],
            ["i", "(0,1), whatever stands on the stack"],
          ],
        ),
        workedExample(
          "RE: the real part",
          [["Enter (3,4). In CPLX, press RE.", `${COMPLEX_34} ${CPLX_MENU} f3`]],
          ["1: 3"],
        ),
        workedExample(
          "IM: the imaginary part",
          [["Enter (3,4). In CPLX, press IM.", `${COMPLEX_34} ${CPLX_MENU} f4`]],
          ["1: 4"],
        ),
        workedExample(
          "ABS: the length",
          [["Enter (3,4). In CPLX, press ABS.", `${COMPLEX_34} ${CPLX_MENU} f5`]],
          ["1: 5"],
          { formula: String.raw`\left|3+4i\right|=\sqrt{3^2+4^2}=5` },
        ),
        workedExample(
          "ARG: the angle in degrees",
          [
            [
              "Choose DEG in the menu MODE and enter (3,4). In CPLX, press ARG.",
              `mode f5 ${COMPLEX_34} ${CPLX_MENU} f6`,
            ],
          ],
          ["1: 53.1301023542"],
        ),
        workedExample(
          "CONJ: the conjugate",
          [["Enter (3,4). On page 2 of CPLX, press CONJ.", `${COMPLEX_34} ${CPLX_MENU} nxt f1`]],
          ["(3,-4)"],
        ),
      ],
    },
    {
      id: "polar-form",
      title: "Length and angle",
      blocks: [
        {
          p: "With POLAR in the menu {{mode}}, complex numbers show as length and angle, until you press RECT. The sign ∠ stands before the angle.",
        },
        { math: String.raw`a+bi=r\,(\cos\theta+i\sin\theta)` },
        workedExample(
          "1 + i by its length and angle",
          [["In MODE, press DEG, NXT and POLAR. Enter (1,1).", `${POLAR_DEGREES} R 8 1 R 9 1 enter`]],
          ["(1.41421356237,∠45)"],
        ),
        workedExample(
          "Where 2i lies",
          [["In MODE, press DEG, NXT and POLAR. Enter (0,2).", `${POLAR_DEGREES} R 8 0 R 9 2 enter`]],
          ["(2,∠90)"],
        ),
        workedExample(
          "Back to two parts",
          [
            [
              "In MODE, press DEG, NXT and POLAR, and enter (1,1). Press RECT.",
              `${POLAR_DEGREES} R 8 1 R 9 1 enter f2`,
            ],
          ],
          ["(1,1)"],
        ),
      ],
    },
    {
      id: "complex-arrays",
      title: "Vectors and matrices of complex numbers",
      blocks: [
        {
          p: "A vector or matrix can hold complex numbers. R→C makes one from the real parts and the imaginary parts.",
        },
        workedExample(
          "Join two vectors",
          [
            [
              "Enter the real parts [ 1 3 ] and the imaginary parts [ 2 4 ]. Press R→C.",
              "L 9 1 spc 3 enter L 9 2 spc 4 enter L 1",
            ],
          ],
          ["[ (1,2) (3,4) ]"],
        ),
        workedExample(
          "Multiply a vector by i",
          [
            [
              "Make the vector [ (1,2) (3,4) ] as before. Press i, then ×.",
              "L 9 1 spc 3 enter L 9 2 spc 4 enter L 1 L 2 mul",
            ],
          ],
          ["[ (-2,1) (-4,3) ]"],
        ),
      ],
    },
  ],
};
