/*
 * Describes a tool on the page itself instead of a calculation on a calculator, so its steps are
 * plain sentences held by the guide, with no models, key runs or expected displays.
 */
import type { Guide } from "../../records.ts";

/**
 * At least one side is required because three angles fix only the shape of a triangle, not its
 * size. Clearing comes before filling in, so that values from an earlier triangle don't mix with
 * the new ones.
 */
export const toolkit: readonly Guide[] = [
  {
    id: "triangle-solver-tool",
    title: "Solve any triangle with the triangle solver",
    course: "trig",
    summary: "Enter three values, at least one of them a side, and see the whole triangle drawn to scale.",
    tags: [
      "SSS",
      "SAS",
      "ASA",
      "AAS",
      "SSA",
      "ambiguous case",
      "missing side",
      "missing angle",
      "Heron's formula",
    ],
    intro: [
      "The triangle solver finds every side and angle, the area and the perimeter. It also shows the law behind each result.",
      "Side a lies opposite angle A, b opposite B, and c opposite C. Name your triangle in the same way before you start.",
    ],
    steps: [
      "Open the reference library at the top of the page, and choose the triangle solver among the toolkits.",
      "Choose degrees or radians for your angles.",
      "Press Clear, then fill in the three values that you know. At least one must be a side.",
      "Read the results beside the drawing. If two triangles fit your values, choose the one that you need.",
      "Look at the steps to see how each value was found. Press Calculate at a step to send it to the calculator.",
    ],
    tips: [
      "Two sides and an angle that isn't between them can give two triangles, one triangle or none. This is the ambiguous case.",
      "Work your homework out on the calculator first, then use the solver to check it.",
    ],
    related: ["law-of-sines", "law-of-cosines", "reference-library"],
  },
];
