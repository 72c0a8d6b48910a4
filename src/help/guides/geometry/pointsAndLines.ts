/*
 * Covers right triangles, distance, midpoints and slope in the coordinate plane, with the distance
 * guide using the same root of added squares as the triangle guide. Methods pair instructions with
 * key strings, and expect records the display they should end in. The hp15c triangle method also
 * pastes a shared opener in front of its own keys; the space after the placeholder keeps the last
 * opener key apart from the 2. That setup has to run first, because the expected 4.4721 depends on
 * four decimals. The stack models need their steps in the given order, since later keys use
 * numbers left by earlier ones.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The hp42s midpoint relies on stack lift: 5 from the x values moves up to y when the second
 * average, 3, is worked out, so swapping the steps would swap the answers. For slope, hp15c needs
 * the rise first because div divides the older number by the newer, 4 / 6 = 0.6667. On ti84 the
 * slope parentheses matter: 6 − 2/7 − 1 would give about 4.71, and its first step leaves the line
 * open for ►Frac. The distance text keeps minus and negative signs apart, as in 4−⁻2 on ti84 and
 * 4−-2 on casio991, because they come from different keys.
 */
export const pointsAndLines: readonly Guide[] = [
  {
    id: "pythagorean-theorem",
    title: "Find the longest side of a right triangle",
    course: "geometry",
    summary: "Use the theorem of Pythagoras, a² + b² = c², to get the hypotenuse from the two shorter sides.",
    tags: ["Pythagoras", "hypotenuse", "legs", "Pythagorean theorem", "a² + b² = c²"],
    intro: [
      "The hypotenuse is the side opposite the right angle. Its square is as large as the squares of the other two sides together.",
      "The example has sides of 2 and 4. Their squares are 4 and 16, so the hypotenuse is √20. That is 2√5, or about 4.47.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type the root of 2² + 4².", "2nd sq 2 sq add 4 sq rparen"),
          step("Work it out.", "enter"),
        ],
        expect: ["√(2²+4²)", "4.472135955"],
      },
      {
        model: "casio991",
        steps: [
          step("Enter the root of 2² + 4². The answer is exact: 2√5.", "sqrt 2 sq add 4 sq eq"),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["√(2²+4²)", "4.472135955"],
      },
      {
        model: "nspire",
        steps: [step("Enter the root of 2² + 4².", "ctrl sq 2 sq add 4 sq enter")],
        expect: ["√(2²+4²) 2·√5"],
        notes: ["For the decimal, press ctrl before enter."],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Set four decimals, then square both sides.",
            `${openers.hp15c.fourDecimals} 2 g sqrt 4 g sqrt`,
          ),
          step("Add the squares and take the root.", "add sqrt"),
        ],
        expect: ["4.4721"],
      },
    ],
    tips: [
      "The hypotenuse is longer than each of the other sides, but shorter than both together. Here it lies between 4 and 6.",
      "If you know the hypotenuse and one side, subtract the squares instead of adding them.",
    ],
    related: ["distance-between-points", "solve-right-triangle", "square-roots"],
  },
  {
    id: "distance-between-points",
    title: "Find the distance between two points",
    course: "geometry",
    summary: "Work out how far apart two points are when you know their coordinates.",
    tags: ["coordinates", "length of a segment", "distance formula", "plane"],
    intro: [
      "The example goes from (−2, 1) to (4, 9). That is 6 to the right and 8 up.",
      "These two steps are the short sides of a right triangle, and the distance is its hypotenuse: √(6² + 8²) = 10.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Type the root of both differences squared. Each difference needs its parentheses.",
            "2nd sq lparen 4 sub neg 2 rparen sq add lparen 9 sub 1 rparen sq rparen",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["√((4−⁻2)²+(9−1)²)", "10"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Type the root of both differences squared. Each difference needs its parentheses.",
            "sqrt lparen 4 sub neg 2 rparen sq add lparen 9 sub 1 rparen sq",
          ),
          step("Work it out.", "eq"),
        ],
        expect: ["√((4−-2)²+(9−1)²)", "10"],
      },
      {
        model: "hp15c",
        steps: [
          step("Take −2 away from 4 and square the difference.", "4 enter 2 chs sub g sqrt"),
          step("Take 1 away from 9 and square that too.", "9 enter 1 sub g sqrt"),
          step("Add the squares and take the root.", "add sqrt"),
        ],
        expect: ["10.0000"],
      },
    ],
    tips: [
      "It doesn't matter which point comes first: the squares are the same.",
      "Taking away a negative number adds: 4 − (−2) is 6.",
    ],
    related: ["pythagorean-theorem", "midpoint", "slope-of-line"],
  },
  {
    id: "midpoint",
    title: "Find the midpoint of a segment",
    course: "geometry",
    summary: "Find the point halfway between two others.",
    tags: ["middle", "halfway", "middle of two points", "bisect"],
    intro: [
      "The midpoint's x is the average of the two x values, and its y is the average of the two y values. Between (2, 1) and (8, 5) lies (5, 3).",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Take the average of the x values.", "lparen 2 add 8 rparen div 2 enter"),
          step("Take the average of the y values.", "lparen 1 add 5 rparen div 2 enter"),
        ],
        expect: ["(2+8)/2", "5", "(1+5)/2", "3"],
      },
      {
        model: "casio991",
        steps: [
          step("Take the average of the x values. It is 5.", "lparen 2 add 8 rparen div 2 eq"),
          step("Take the average of the y values.", "lparen 1 add 5 rparen div 2 eq"),
        ],
        expect: ["(1+5)÷2", "3"],
      },
      {
        model: "hp42s",
        steps: [
          step("Take the average of the x values.", "2 enter 8 add 2 div"),
          step("Take the average of the y values. The first average moves up.", "1 enter 5 add 2 div"),
        ],
        expect: ["y: 5.0000", "x: 3.0000"],
        notes: [
          "The y: and x: on the display name places on the stack, not coordinates. The midpoint's x is in the upper line and its y in the lower one.",
        ],
      },
    ],
    tips: ["Check it on paper: the midpoint lies on the segment, as far from one end as from the other."],
    related: ["distance-between-points", "slope-of-line"],
  },
  {
    id: "slope-of-line",
    title: "Find the slope of a line",
    course: "geometry",
    summary: "Work out how steep the line through two points is.",
    tags: [
      "how to find the gradient",
      "steepness",
      "rise over run",
      "rate of change",
      "how do I find the slope",
    ],
    intro: [
      "The slope is the rise divided by the run. From (1, 2) to (7, 6) the line rises by 4 while it runs 6 to the right, so its slope is 4/6 = 2/3.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Divide the rise by the run, both in parentheses.",
            "lparen 6 sub 2 rparen div lparen 7 sub 1 rparen",
          ),
          step("Ask for a fraction with ►Frac, the first item of the MATH menu.", "math 1 enter"),
        ],
        expect: ["(6−2)/(7−1)►Frac", "2/3"],
      },
      {
        model: "casio991",
        steps: [
          step("Write a fraction with the rise above and the run below.", "frac 6 sub 2 down 7 sub 1 eq"),
        ],
        expect: ["(6−2)/(7−1) 2/3"],
      },
      {
        model: "nspire",
        steps: [
          step("Write a fraction with the rise above and the run below.", "frac 6 sub 2 down 7 sub 1 enter"),
        ],
        expect: ["(6−2)/(7−1) 2/3"],
      },
      {
        model: "hp15c",
        steps: [
          step("Work out the rise.", "6 enter 2 sub"),
          step("Work out the run and divide by it.", "7 enter 1 sub div"),
        ],
        expect: ["0.6667"],
      },
    ],
    tips: [
      "Begin with the same point above and below. Otherwise the slope gets the wrong sign.",
      "If both x values are equal, the line is vertical. Its run is 0, and since nothing can be divided by 0, it has no slope.",
    ],
    related: ["distance-between-points", "midpoint", "graph-a-function"],
  },
];
