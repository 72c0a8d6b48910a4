/*
 * Holds help guides for finding unknown sides and angles of triangles, with and without a right
 * angle. Each guide states a law, puts numbers into it in the intro and then works out those same
 * numbers on every model it lists. The angles are in degrees, so each method begins with the
 * degrees opener of its model, either as a step of its own or in front of the first sum. Where a
 * method has more than one step, the later ones rely on that setting and, on the RPN models,
 * sometimes on results still lying on the stack.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * A forgotten opener would not cause an error here, only a believable or odd number. In radians,
 * 12 × sin 35 is about −5.14 instead of 6.88, and 10 × sin 45 ÷ sin 30 is about −8.61 instead of
 * 14.14. The inverse tangent of 5/8 would be 0.559, the same angle in the other unit. On nspire
 * the switch back to radians comes after the last sum; in solve-right-triangle that is the second
 * step, since the inverse tangent there still has to answer in degrees.
 */
export const triangles: readonly Guide[] = [
  {
    id: "solve-right-triangle",
    title: "Solve a right triangle",
    course: "trig",
    summary: "Find a missing side from an angle, and a missing angle from two sides.",
    tags: [
      "missing side",
      "missing angle",
      "SOH CAH TOA",
      "height",
      "elevation",
      "ladder",
      "SOHCAHTOA",
      "opposite and adjacent",
    ],
    intro: [
      "A slide is 12 m long and rises at 35°. Its length is the hypotenuse, so its height is 12 × sin 35°, about 6.88 m.",
      "Another triangle has a right angle between sides of 5 and 8. The angle opposite the 5 is tan⁻¹(5/8), about 32°.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step("Find the height: 12 times the sine of 35°.", "1 2 sin 3 5 rparen enter"),
          step("Find the angle: the inverse tangent of 5/8.", "2nd tan 5 div 8 rparen enter"),
        ],
        expect: ["12sin(35) 6.882917236", "tan⁻¹(5/8) 32.00538321"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°.",
            `${openers.ti30.degrees} 1 2 sin 3 5 rparen enter`,
          ),
          step("Find the angle: the inverse tangent of 5/8.", "2nd tan 5 div 8 rparen enter"),
        ],
        expect: ["tan⁻¹(5÷8) 32.00538321"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°, about 6.88.",
            `${openers.casio991.degrees} 1 2 sin 3 5 rparen eq`,
          ),
          step("Find the angle: the inverse tangent of 5/8.", "shift tan 5 div 8 rparen eq"),
        ],
        expect: ["tan⁻¹(5÷8) 32.00538321"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°.",
            `${openers.casiocg.degrees} 1 2 sin 3 5 rparen exe`,
          ),
          step("Find the angle: the inverse tangent of 5/8.", "shift tan 5 div 8 rparen exe"),
        ],
        expect: ["12sin(35) 6.882917236", "tan⁻¹(5÷8) 32.00538321"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°.",
            `${openers.nspire.degrees} 1 2 mul sin 3 5 rparen ctrl enter`,
          ),
          step(
            "Find the angle: the inverse tangent of 5/8. Then go back to radians.",
            `ctrl tan 5 div 8 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["12·sin(35) 6.88292", "tan⁻¹(5/8) 32.0054"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°, about 6.88.",
            `${openers.hp15c.degrees} 3 5 sin 1 2 mul`,
          ),
          step("Find the angle: divide 5 by 8 and take the inverse tangent.", "5 enter 8 div g tan"),
        ],
        expect: ["32.0054"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°.",
            `${openers.hp42s.degrees} 3 5 sin 1 2 mul`,
          ),
          step("Find the angle: divide 5 by 8 and take the inverse tangent.", "5 enter 8 div shift tan"),
        ],
        expect: ["y: 6.8829", "x: 32.0054"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Switch to degrees. Find the height: 12 times the sine of 35°.",
            `${openers.hp48.degrees} 3 5 sin 1 2 mul`,
          ),
          step("Find the angle: divide 5 by 8 and take the inverse tangent.", "5 enter 8 div lshift tan"),
        ],
        expect: ["2: 6.88291723621", "1: 32.0053832081"],
      },
    ],
    tips: [
      "Sketch the triangle and mark the right angle first. Then you see which sides you have.",
      "The two smaller angles add up to 90°, so one gives you the other.",
    ],
    related: ["sin-cos-tan", "inverse-trig", "pythagorean-theorem"],
  },
  {
    id: "law-of-sines",
    title: "Use the law of sines",
    course: "trig",
    summary: "Find a side of any triangle from another side and two angles.",
    tags: ["sine rule", "oblique triangle", "ASA", "AAS", "two angles"],
    intro: [
      "In every triangle, a side divided by the sine of the angle opposite it gives the same number: a / sin A = b / sin B.",
      "Side a is 10, angle A is 30° and angle B is 45°. So side b is 10 × sin 45° ÷ sin 30°, about 14.1.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step("Work out 10 × sin 45° ÷ sin 30°.", "1 0 sin 4 5 rparen div sin 3 0 rparen enter"),
        ],
        expect: ["10sin(45)/sin(30) 14.14213562"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees and work out 10 × sin 45° ÷ sin 30°. The answer is exact: 10√2.",
            `${openers.ti30.degrees} 1 0 sin 4 5 rparen div sin 3 0 rparen enter`,
          ),
          step("Switch to the decimal.", "toggle"),
        ],
        expect: ["10sin(45)÷sin(30) 14.14213562"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees and work out 10 × sin 45° ÷ sin 30°. The answer is exact: 10√2.",
            `${openers.casio991.degrees} 1 0 sin 4 5 rparen div sin 3 0 rparen eq`,
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["10sin(45)÷sin(30) 14.14213562"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Switch to degrees and work out 10 × sin 45° ÷ sin 30°. The answer is exact: 10√2.",
            `${openers.casiocg.degrees} 1 0 sin 4 5 rparen div sin 3 0 rparen exe`,
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["10sin(45)÷sin(30) 14.14213562"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees and work out 10 × sin 45° ÷ sin 30° as a decimal. Then go back to radians.",
            `${openers.nspire.degrees} 1 0 mul sin 4 5 rparen div sin 3 0 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["10·sin(45)/sin(30) 14.1421"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees and multiply the sine of 45° by 10.",
            `${openers.hp15c.degrees} 4 5 sin 1 0 mul`,
          ),
          step("Divide by the sine of 30°.", "3 0 sin div"),
        ],
        expect: ["14.1421"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees, multiply the sine of 45° by 10 and divide by the sine of 30°.",
            `${openers.hp42s.degrees} 4 5 sin 1 0 mul 3 0 sin div`,
          ),
        ],
        expect: ["x: 14.1421"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Switch to degrees, multiply the sine of 45° by 10 and divide by the sine of 30°.",
            `${openers.hp48.degrees} 4 5 sin 1 0 mul 3 0 sin div`,
          ),
        ],
        expect: ["1: 14.1421356237"],
      },
    ],
    tips: [
      "You need one side and the angle opposite it. If you know two angles, take both away from 180° to get the third.",
      "If you look for an angle instead, there can be two answers: the one that sin⁻¹ gives, and 180° minus it.",
    ],
    related: ["law-of-cosines", "triangle-solver-tool", "solve-right-triangle"],
  },
  {
    id: "law-of-cosines",
    title: "Use the law of cosines",
    course: "trig",
    summary: "Find the third side of a triangle from two sides and the angle between them.",
    tags: ["cosine rule", "SAS", "SSS", "oblique triangle"],
    intro: [
      "The law says c² = a² + b² − 2ab cos C, where C is the angle between a and b. At 90° its last part is zero, and the Pythagorean theorem remains.",
      "Two sides are 5 and 7, with 60° between them. The third side is √(5² + 7² − 2 × 5 × 7 × cos 60°) = √39, about 6.24.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step(
            "Work out the square root of 5² + 7² − 2 × 5 × 7 × cos 60°.",
            "2nd sq 5 sq add 7 sq sub 2 mul 5 mul 7 mul cos 6 0 rparen rparen enter",
          ),
        ],
        expect: ["√(5²+7²−2*5*7*cos(60)) 6.244997998"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees and work out the square root. The answer is exact: √39.",
            `${openers.ti30.degrees} 2nd sq 5 sq add 7 sq sub 2 mul 5 mul 7 mul cos 6 0 rparen enter`,
          ),
          step("Switch to the decimal.", "toggle"),
        ],
        expect: ["√(5²+7²−2×5×7×cos(60)) 6.244997998"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees and work out the square root. The answer is exact: √39.",
            `${openers.casio991.degrees} sqrt 5 sq add 7 sq sub 2 mul 5 mul 7 mul cos 6 0 rparen eq`,
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["√(5²+7²−2×5×7×cos(60)) 6.244997998"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Switch to degrees and work out the square root. The answer is exact: √39.",
            `${openers.casiocg.degrees} shift sq 5 sq add 7 sq sub 2 mul 5 mul 7 mul cos 6 0 rparen exe`,
          ),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["√(5²+7²−2×5×7×cos(60)) 6.244997998"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees and work out the square root as a decimal. Then go back to radians.",
            `${openers.nspire.degrees} ctrl sq 5 sq add 7 sq sub 2 mul 5 mul 7 mul cos 6 0 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["√(5²+7²−2·5·7·cos(60)) 6.245"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees. Add the squares of 5 and 7.",
            `${openers.hp15c.degrees} 5 g sqrt 7 g sqrt add`,
          ),
          step("Take away 2 × 5 × 7 × cos 60°.", "6 0 cos 5 mul 7 mul 2 mul sub"),
          step("Take the square root.", "sqrt"),
        ],
        expect: ["6.2450"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees. Add the squares of 5 and 7.",
            `${openers.hp42s.degrees} 5 shift sqrt 7 shift sqrt add`,
          ),
          step("Take away 2 × 5 × 7 × cos 60°.", "6 0 cos 5 mul 7 mul 2 mul sub"),
          step("Take the square root.", "sqrt"),
        ],
        expect: ["x: 6.2450"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Switch to degrees. Add the squares of 5 and 7.",
            `${openers.hp48.degrees} 5 lshift sqrt 7 lshift sqrt add`,
          ),
          step(
            "Take away 2 × 5 × 7 × cos 60°, then take the square root.",
            "6 0 cos 5 mul 7 mul 2 mul sub sqrt",
          ),
        ],
        expect: ["1: 6.2449979984"],
      },
    ],
    tips: [
      "Without the square root you get c², here 39. Don't forget that last step.",
      "If you know all three sides, the same law gives an angle: C = cos⁻¹((a² + b² − c²) / (2ab)).",
    ],
    related: ["law-of-sines", "triangle-solver-tool", "inverse-trig"],
  },
];
