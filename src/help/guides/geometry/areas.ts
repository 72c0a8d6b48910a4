/*
 * Gives key-by-key ways to find the area of a circle and of a triangle. The circle has one formula
 * for its five models, while the triangle guide mixes two formulas and uses label to tell which
 * one a method follows. Key strings and expected text describe the same calculation from two
 * sides, the keys pressed and what the display shows, with operator signs that differ by model: *
 * on ti84, × on casio991 and · on nspire. Where an exact answer is turned into a decimal, that
 * switch is a later step, because it acts on the result already on the screen.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * In the ti84 Heron method the first step must come right before the second, since (5 + 6 + 7) / 2
 * = 9 is passed on through Ans. Ans stays 9 while the formula is typed, giving 9 × 4 × 3 × 2 = 216
 * and the root 14.69693846. The 2nd sq keys open a parenthesis with the root, so the last rparen
 * closes it. The nspire method puts 9 in directly and needs no earlier step; its 6·√6 is √(36 ×
 * 6). On hp15c, g sqrt squares the number and g eex enters π, so the circle goes from 3 to 9 to
 * 28.2743.
 */
export const areas: readonly Guide[] = [
  {
    id: "area-of-circle",
    title: "Find the area of a circle",
    course: "geometry",
    summary: "Get the area of a circle from its radius.",
    tags: ["πr²", "pi", "radius", "how do I find the area", "diameter", "circumference"],
    intro: ["The area is π × r². With a radius of 3 cm that makes 9π, about 28.27 cm²."],
    methods: [
      {
        model: "ti84",
        steps: [step("Type π × 3².", "2nd pow mul 3 sq"), step("Work it out.", "enter")],
        expect: ["π*3²", "28.27433388"],
      },
      {
        model: "casio991",
        steps: [
          step("Enter π × 3². The answer is exact: 9π.", "shift ee mul 3 sq eq"),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["π×3²", "28.27433388"],
      },
      {
        model: "nspire",
        steps: [step("Type π × 3².", "pi mul 3 sq"), step("Work it out. The answer is exact.", "enter")],
        expect: ["π·3² 9·π"],
        notes: ["For the decimal, press ctrl before enter."],
      },
      {
        model: "ti30",
        steps: [
          step("Enter π × 3². The answer is exact: 9π.", "pi mul 3 sq enter"),
          step("Switch to the decimal.", "toggle"),
        ],
        expect: ["π×3²", "28.27433388"],
      },
      {
        model: "hp15c",
        steps: [step("Square the radius.", "3 g sqrt"), step("Multiply by π.", "g eex mul")],
        expect: ["28.2743"],
      },
    ],
    tips: [
      "If you know the diameter, halve it first: the formula needs the radius.",
      "Twice the radius gives four times the area, not twice.",
    ],
    related: ["volume-cylinder", "volume-sphere", "powers-and-exponents"],
  },
  {
    id: "triangle-area",
    title: "Find the area of a triangle",
    course: "geometry",
    summary: "Get the area from a side and its height, or from all three sides.",
    tags: ["base and height", "Heron's formula", "three sides", "semiperimeter", "half base times height"],
    intro: [
      "If you know a side and the height on it, the area is half their product. A base of 8 and a height of 5 give 20.",
      "If you know only the three sides, use Heron's formula. Call half the perimeter s: the area is √(s(s − a)(s − b)(s − c)). With sides of 5, 6 and 7, s is 9 and the area is √216 = 6√6, about 14.7.",
    ],
    methods: [
      {
        model: "casio991",
        label: "base and height",
        steps: [step("Multiply the base by the height and halve it.", "8 mul 5 div 2 eq")],
        expect: ["8×5÷2 20"],
      },
      {
        model: "hp15c",
        label: "base and height",
        steps: [step("Multiply the base by the height and halve it.", "8 enter 5 mul 2 div")],
        expect: ["20.0000"],
      },
      {
        model: "ti84",
        label: "Heron's formula",
        steps: [
          step(
            "Add the three sides and halve the sum. That is s.",
            "lparen 5 add 6 add 7 rparen div 2 enter",
          ),
          step(
            "Type the formula with Ans in place of s.",
            "2nd sq 2nd neg lparen 2nd neg sub 5 rparen lparen 2nd neg sub 6 rparen lparen 2nd neg sub 7 rparen rparen enter",
          ),
        ],
        expect: ["(5+6+7)/2", "14.69693846"],
      },
      {
        model: "nspire",
        label: "Heron's formula",
        steps: [
          step(
            "Half of 5 + 6 + 7 is 9. Enter the formula with 9 in place of s.",
            "ctrl sq 9 mul lparen 9 sub 5 rparen mul lparen 9 sub 6 rparen mul lparen 9 sub 7 rparen enter",
          ),
        ],
        expect: ["√(9·(9−5)·(9−6)·(9−7)) 6·√6"],
        notes: ["For the decimal, press ctrl before enter."],
      },
    ],
    tips: [
      "The height stands at a right angle to the base. A slanted side is not a height.",
      "If the root is taken of a negative number, there is no such triangle: one side is longer than the other two together.",
    ],
    related: ["pythagorean-theorem", "law-of-sines", "solve-right-triangle"],
  },
];
