/*
 * Builds a single guide for the nspire model that defines a function, saves it and then calls it,
 * first with one input and then with two.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * A definition must be saved with enter before the call in the next step can use it. In the first
 * method, right after "pow 2" moves out of the exponent; without it the 1 would be added to the 2,
 * and f(3) would give 3³ = 27 instead of 3² + 1 = 10. The second method squares with the sq key,
 * which needs no such step, and stays under the root until enter, so h(3,4) is √(9 + 16) = 5. It
 * opens Define again itself, so it doesn't depend on f.
 */
export const functions: readonly Guide[] = [
  {
    id: "define-function-cas",
    title: "Define your own function",
    course: "programming",
    summary: "Give a formula a name and use it with any number.",
    tags: ["define", "function", "f(x)", "formula", "cas", "two variables"],
    intro: [
      "If you need the same formula many times, define it as a function. With f(x) = x² + 1, typing f(3) gives 10.",
    ],
    methods: [
      {
        model: "nspire",
        steps: [
          step("Choose Define in the Actions menu.", "menu 1 1"),
          step(
            "Type the function with its variable in parentheses.",
            "f lparen x rparen eq x pow 2 right add 1",
          ),
          step("Save it. Done appears.", "enter"),
          step("Use it for x = 3.", "f lparen 3 rparen enter"),
        ],
        expect: ["Define f(x)=x^2+1", "Done", "f(3) 10"],
      },
      {
        model: "nspire",
        label: "two inputs",
        steps: [
          step(
            "Define h(a,b) = √(a² + b²), the longest side of a right triangle.",
            "menu 1 1 h lparen a comma b rparen eq ctrl sq a sq add b sq enter",
          ),
          step("Use it for the sides 3 and 4.", "h lparen 3 comma 4 rparen enter"),
        ],
        expect: ["Define h(a,b)=√(a²+b²)", "h(3,4) 5"],
      },
    ],
    tips: [
      "You can put letters in as well. For f(t) you get t^2+1.",
      "To change a function, define it again under the same name.",
    ],
    related: ["store-variables", "graph-a-function"],
  },
];
