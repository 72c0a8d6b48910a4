import type { ManualChapter } from "../../../records.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Check which part a display string shows: after "f cos" it is the imaginary part, otherwise the
 * real one. The product is 8 + 15 + (12 − 10)i = 23 + 2i, so its script ends on 2.0000, while the
 * quotient −1 + 2i ends on -1.0000. The root of −9 sets flag 8 first, because a negative root
 * outside complex mode gives Error 0. In the scripts "5 chs" comes before "f tan", so that the
 * minus belongs to the imaginary part.
 */
export const complexNumbers: ManualChapter = {
  id: "complex",
  title: "Complex numbers",
  summary: "Type numbers with an imaginary part, calculate with them and read both parts.",
  sections: [
    {
      id: "complex-mode",
      title: "Type and read complex numbers",
      blocks: [
        {
          p: "Type the real part, {{enter}}, the imaginary part, then {{f tan}}. The display shows the real part and a C for complex mode.",
        },
        {
          p: "{{f cos}} shows the imaginary part until the next key. {{f sub}} swaps the two parts.",
        },
        rpnManualExample(
          "2 + 3i",
          [
            ["Type 2, ENTER, 3 and press f I. You see the real part.", "2 enter 3 f tan", true],
            ["Press f (i) for the imaginary part.", "f cos"],
          ],
          ["3.0000"],
        ),
        rpnManualExample(
          "The square root of −9",
          [
            [
              "Start complex mode with g SF 8. Type 9, press CHS and √x, then f (i) for the imaginary part.",
              "g 4 8 9 chs sqrt f cos",
            ],
          ],
          ["3.0000"],
        ),
        {
          note: "In complex mode {{sin}}, {{cos}} and {{tan}} take angles in radians. {{g 5}} {{8}} ends it; all imaginary parts are then lost.",
        },
      ],
    },
    {
      id: "complex-arithmetic",
      title: "Calculate with complex numbers",
      blocks: [
        {
          p: "The four operations, powers, roots, logarithms and trigonometry work with both parts. {{g chs}} gives the length of the number.",
        },
        { math: "(2+3i)(4-5i)=23+2i" },
        rpnManualExample(
          "(2 + 3i) × (4 − 5i)",
          [
            [
              "Type 2, ENTER, 3, f I. Type 4, ENTER, 5, CHS, f I, and press ×.",
              "2 enter 3 f tan 4 enter 5 chs f tan mul",
            ],
            ["You see the real part, 23. Press f (i) for the imaginary part.", "f cos"],
          ],
          ["2.0000"],
        ),
        rpnManualExample(
          "The real part of (3 + 4i) ÷ (1 − 2i)",
          [
            [
              "Type 3, ENTER, 4, f I. Type 1, ENTER, 2, CHS, f I, and press ÷.",
              "3 enter 4 f tan 1 enter 2 chs f tan div",
            ],
          ],
          ["-1.0000"],
        ),
        rpnManualExample(
          "The length of 3 + 4i",
          [["Type 3, ENTER, 4, f I. Press g ABS.", "3 enter 4 f tan g chs"]],
          ["5.0000"],
        ),
        rpnManualExample(
          "e to the power πi",
          [
            [
              "Type 0, press ENTER, g π, f I and eˣ. Press g CF 8 to end complex mode.",
              "0 enter g eex f tan ex g 5 8",
            ],
          ],
          ["-1.0000"],
        ),
      ],
    },
  ],
};
