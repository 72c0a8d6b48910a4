/*
 * Describes volumes of a cylinder, sphere and cone, and the surface of a box, as data with the
 * same worked example carried across the models. The three round solids share a radius of 3, and
 * the cylinder and cone also share a height of 5, so their results can be checked against each
 * other: 45π for the cylinder and a third of it, 15π, for the cone. The casio991 methods for these
 * solids reach the exact multiple of π first and then press sd, so expect holds the decimal of the
 * last step. Changing one shared number breaks that comparison.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * In the casio991 sphere and cone, right leaves the fraction before mul; without it the rest would
 * land in the denominator. The ti84 works from left to right, so 4/3*π means (4/3) × π. The hp15c
 * sphere takes 3³ = 27, multiplies by π and 4, and divides by 3, which is 36π or 113.0973. Its box
 * method keeps a running sum on the stack: 12 waits while 4 × 2 = 8 is formed, add makes 20, then
 * 3 × 2 = 6 brings it to 26, and doubling gives 52. Each add therefore has to follow its second
 * product.
 */
export const solids: readonly Guide[] = [
  {
    id: "volume-cylinder",
    title: "Find the volume of a cylinder",
    course: "geometry",
    summary: "Work out how much a can or a pipe holds.",
    tags: ["πr²h", "can", "tube", "capacity"],
    intro: [
      "The volume is the area of the circle times the height: π × r² × h. A radius of 3 cm and a height of 5 cm give 45π, about 141.4 cm³.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [step("Type π × 3² × 5.", "2nd pow mul 3 sq mul 5"), step("Work it out.", "enter")],
        expect: ["π*3²*5", "141.3716694"],
      },
      {
        model: "casio991",
        steps: [
          step("Enter π × 3² × 5. The answer is exact: 45π.", "shift ee mul 3 sq mul 5 eq"),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["π×3²×5", "141.3716694"],
      },
      {
        model: "hp15c",
        steps: [
          step("Work out the area of the circle.", "3 g sqrt g eex mul"),
          step("Multiply by the height.", "5 mul"),
        ],
        expect: ["141.3717"],
      },
    ],
    tips: ["Use the same unit for radius and height. 1000 cm³ is one litre."],
    related: ["area-of-circle", "volume-cone", "volume-sphere"],
  },
  {
    id: "volume-sphere",
    title: "Find the volume of a sphere",
    course: "geometry",
    summary: "Get the volume of a ball from its radius.",
    tags: ["ball", "globe", "4/3 πr³"],
    intro: ["The volume is 4/3 × π × r³. A ball with a radius of 3 cm has 36π, about 113.1 cm³."],
    methods: [
      {
        model: "ti84",
        steps: [step("Type 4/3 × π × 3³.", "4 div 3 mul 2nd pow mul 3 pow 3"), step("Work it out.", "enter")],
        expect: ["4/3*π*3^3", "113.0973355"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Begin with the fraction 4/3, then multiply by π and 3³. The answer is exact: 36π.",
            "frac 4 down 3 right mul shift ee mul 3 shift sq eq",
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["4/3×π×3³", "113.0973355"],
      },
      {
        model: "hp15c",
        steps: [
          step("Raise the radius to the power of 3 and multiply by π.", "3 enter 3 yx g eex mul"),
          step("Multiply by 4 and divide by 3.", "4 mul 3 div"),
        ],
        expect: ["113.0973"],
      },
    ],
    tips: ["Twice the radius gives eight times the volume, because 2³ is 8."],
    related: ["volume-cylinder", "volume-cone", "area-of-circle"],
  },
  {
    id: "volume-cone",
    title: "Find the volume of a cone",
    course: "geometry",
    summary: "Get the volume of a cone from its radius and its height.",
    tags: ["1/3 πr²h", "funnel", "ice cream cone"],
    intro: [
      "A cone holds a third of a cylinder with the same radius and height: 1/3 × π × r² × h. A radius of 3 cm and a height of 5 cm give 15π, about 47.1 cm³.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type 1/3 × π × 3² × 5.", "1 div 3 mul 2nd pow mul 3 sq mul 5"),
          step("Work it out.", "enter"),
        ],
        expect: ["1/3*π*3²*5", "47.1238898"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Begin with the fraction 1/3, then multiply by π, 3² and 5. The answer is exact: 15π.",
            "frac 1 down 3 right mul shift ee mul 3 sq mul 5 eq",
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["1/3×π×3²×5", "47.1238898"],
      },
      {
        model: "hp15c",
        steps: [
          step("Work out the area of the circle.", "3 g sqrt g eex mul"),
          step("Multiply by the height and divide by 3.", "5 mul 3 div"),
        ],
        expect: ["47.1239"],
      },
    ],
    tips: [
      "The height goes straight up from the middle of the circle to the tip. If you know the slanted side instead, find the height with a² + b² = c².",
    ],
    related: ["volume-cylinder", "volume-sphere", "pythagorean-theorem"],
  },
  {
    id: "surface-area-box",
    title: "Find the surface area of a box",
    course: "geometry",
    summary: "Add up all six faces of a box to see how much paper covers it.",
    tags: ["cuboid", "rectangular prism", "faces", "wrapping"],
    intro: [
      "Opposite faces are equal, so add three faces and double the sum. A box of 4 by 3 by 2 has faces of 12, 8 and 6. Together that is 26, and doubled it is 52.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Type 2 and then the three faces in parentheses.",
            "2 lparen 4 mul 3 add 4 mul 2 add 3 mul 2 rparen",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["2(4*3+4*2+3*2)", "52"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Enter 2 and then the three faces in parentheses.",
            "2 lparen 4 mul 3 add 4 mul 2 add 3 mul 2 rparen eq",
          ),
        ],
        expect: ["2(4×3+4×2+3×2) 52"],
      },
      {
        model: "hp15c",
        steps: [
          step("Add the three faces.", "4 enter 3 mul 4 enter 2 mul add 3 enter 2 mul add"),
          step("Double the sum.", "2 mul"),
        ],
        expect: ["52.0000"],
      },
    ],
    tips: ["An area has square units: with lengths in cm, this box has 52 cm² of surface."],
    related: ["volume-cylinder", "powers-and-exponents"],
  },
];
