/*
 * Covers entering vectors and working with them as chapter data: sums, multiples, both products,
 * lengths, angles and unit vectors. Two constants hold the steps that define the vectors used
 * most, and examples put them before the step that calculates. Those shared steps open the Vector
 * app themselves, so the steps after them begin with OPTN or an operation and don't press MENU
 * again. Examples with other vectors carry their own defining keys.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { PLANE_VECTOR_KEYS, SPACE_VECTORS_KEYS } from "../keys.ts";

/**
 * Shared first step of four examples. The vector (3, 4) is chosen well for them because its length
 * is a whole number, √(9 + 16) = 5, and its unit vector is therefore the plain pair 3/5 and 4/5.
 * The other two results also follow from it: adding (1, 2) gives (4, 6), and doubling gives (6,
 * 8). New elements would need new results in all four, and the imported keys must enter the same
 * numbers as this sentence.
 */
const enterVctA = step("Open Vector and define VctA with 2 elements. Enter 3 and 4.", PLANE_VECTOR_KEYS);
/**
 * Shared first step of the three product examples, which need both vectors defined before a
 * product is typed. The dot product is 1×4 + 2×5 + 3×6 = 32. The cross product is (2×6 − 3×5, 3×4
 * − 1×6, 1×5 − 2×4) = (−3, 6, −3), and it is expected twice, once through CrossP( and once through
 * ×. Both must have 3 elements for that second way. Swapping the two vectors would reverse the
 * signs of the cross product but leave 32 as it is.
 */
const enterSpaceVectors = step(
  "Open Vector and define VctA and VctB with 3 elements each. Enter 1, 2, 3 and 4, 5, 6.",
  SPACE_VECTORS_KEYS,
);

/**
 * Digits run together in the defining keys, so read them by position. In "optn 1 1 2 2 eq 3 eq 6
 * eq" the first 1 is Define Vector, the next is VctA, the first 2 is the size choice for 3
 * elements, and the second 2 is already the first element; the length is √(4 + 9 + 36) = 7. "shift
 * rparen" types the comma between two arguments, while a plain "rparen" closes the bracket. Menu
 * items A and B use the keys "neg" and "dms". The angle 45 comes from cos θ = 1 ÷ √2 and is in
 * degrees.
 */
export const vector: ManualChapter = {
  id: "vector",
  title: "Vectors",
  summary: "Enter vectors in the plane or in space, and find products, lengths and angles.",
  sections: [
    {
      id: "define-vector",
      title: "Enter a vector",
      blocks: [
        screen("menu 5 optn", "The first items of OPTN in the Vector app."),
        table(
          ["OPTN", "What it does"],
          [
            ["1:Define Vector", "Sets the number of elements and asks for them."],
            ["2:Edit Vector", "Changes elements of a vector."],
            ["3:VctA to 6:VctD", "Type the name of a vector."],
            ["7:VctAns", "Types the last answer."],
            ["8:Dot Product", "Types DotP(."],
            ["9:Cross Product", "Types CrossP(."],
            ["A:Angle", "Types Angle(. The key is {{neg}}."],
            ["B:Unit Vector", "Types UnitV(. The key is {{dms}}."],
          ],
        ),
        {
          p: "Press {{menu}} and {{5}} for the Vector app. {{optn}} and {{1}} ask for the vector and its size.",
        },
        { p: "In the size menu, {{1}} means 2 elements and {{2}} means 3 elements." },
        example(
          "The vector (1, 2, 3)",
          [
            step(
              "Press MENU and 5. Press OPTN and 1, then 1 for VctA and 2 for 3 elements.",
              "menu 5 optn 1 1 2",
            ),
            step(
              "Enter 1, 2 and 3, each with =. Press OPTN and 3 for VctA, then =.",
              "1 eq 2 eq 3 eq optn 3 eq",
            ),
          ],
          ["[[1 2 3]]"],
        ),
      ],
    },
    {
      id: "vector-arithmetic",
      title: "Add and stretch",
      blocks: [
        { p: "Add and subtract vectors of the same size, or multiply them by a number." },
        example(
          "Add (3, 4) and (1, 2)",
          [
            enterVctA,
            step("Define VctB with 2 elements. Enter 1 and 2.", "optn 1 2 1 1 eq 2 eq"),
            step("Press OPTN and 3, then +, then OPTN and 4. Press =.", "optn 3 add optn 4 eq"),
          ],
          ["[[4 6]]"],
        ),
        example(
          "Twice a vector",
          [enterVctA, step("Type 2 ×. Press OPTN and 3 for VctA, then =.", "2 mul optn 3 eq")],
          ["[[6 8]]"],
        ),
      ],
    },
    {
      id: "dot-cross",
      title: "Dot product and cross product",
      blocks: [
        {
          math: "\\vec a\\cdot\\vec b=a_1b_1+a_2b_2+a_3b_3",
          caption: "The dot product is a number. It is 0 for vectors at a right angle.",
        },
        {
          p: "The cross product is a vector at a right angle to both. Between two vectors with 3 elements, {{mul}} gives the cross product too.",
        },
        example(
          "The dot product of (1, 2, 3) and (4, 5, 6)",
          [
            enterSpaceVectors,
            step(
              "Press OPTN and 8. Type VctA, a comma and VctB: OPTN and 3, SHIFT and ), OPTN and 4.",
              "optn 8 optn 3 shift rparen optn 4",
            ),
            step("Close the bracket and press =.", "rparen eq"),
          ],
          ["32"],
        ),
        example(
          "The cross product of the same vectors",
          [
            enterSpaceVectors,
            step(
              "Press OPTN and 9. Type VctA, a comma and VctB, close the bracket and press =.",
              "optn 9 optn 3 shift rparen optn 4 rparen eq",
            ),
          ],
          ["[[-3 6 -3]]"],
        ),
        example(
          "The cross product with ×",
          [
            enterSpaceVectors,
            step("Press OPTN and 3, then ×, then OPTN and 4. Press =.", "optn 3 mul optn 4 eq"),
          ],
          ["VctA×VctB", "[[-3 6 -3]]"],
        ),
      ],
    },
    {
      id: "vector-length",
      title: "The length of a vector",
      blocks: [
        {
          math: "|\\vec a|=\\sqrt{a_1^2+a_2^2+a_3^2}",
          caption: "In the plane there is no third element.",
        },
        { p: "{{shift hyp}} types Abs(, which gives the length." },
        example(
          "The length of (3, 4)",
          [
            enterVctA,
            step(
              "Press SHIFT and hyp, then OPTN and 3. Close the bracket and press =.",
              "shift hyp optn 3 rparen eq",
            ),
          ],
          ["5"],
        ),
        example(
          "The length of (2, 3, 6)",
          [
            step(
              "Open Vector and define VctA with 3 elements. Enter 2, 3 and 6.",
              "menu 5 optn 1 1 2 2 eq 3 eq 6 eq",
            ),
            step(
              "Press SHIFT and hyp, then OPTN and 3. Close the bracket and press =.",
              "shift hyp optn 3 rparen eq",
            ),
          ],
          ["7"],
        ),
      ],
    },
    {
      id: "vector-angle-unit",
      title: "Angle and unit vector",
      blocks: [
        {
          math: "\\cos\\theta=\\frac{\\vec a\\cdot\\vec b}{|\\vec a|\\,|\\vec b|}",
          caption: "The angle θ between two vectors.",
        },
        { p: "A unit vector has the length 1 and keeps the direction." },
        example(
          "The angle between (1, 0) and (1, 1)",
          [
            step(
              "Open Vector and define VctA and VctB with 2 elements each. Enter 1, 0 and 1, 1.",
              "menu 5 optn 1 1 1 1 eq 0 eq optn 1 2 1 1 eq 1 eq",
            ),
            step(
              "Press OPTN and (−) for Angle. Type VctA, a comma and VctB, close the bracket and press =.",
              "optn neg optn 3 shift rparen optn 4 rparen eq",
            ),
          ],
          ["45"],
        ),
        example(
          "The unit vector of (3, 4)",
          [
            enterVctA,
            step(
              "Press OPTN and °'\" for Unit Vector, then OPTN and 3. Close the bracket and press =.",
              "optn dms optn 3 rparen eq",
            ),
          ],
          ["[[3/5 4/5]]"],
        ),
      ],
    },
  ],
};
