/*
 * Holds the manual chapter on finding functions, forms, signs and stored names through the
 * calculator's menus. Its tables list items by number or letter, screens are described by the keys
 * that open a menu, and worked examples then press those same item numbers. A number therefore
 * appears in several places that must agree: the table, the instruction and the key script. The
 * chapters on lists and matrices also name menus 5, 6 and 7 from the subject table here, so a
 * renumbering reaches beyond this chapter.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * Item positions in the scripts come from the order of the lists: "{ctrl templates 4}" is !
 * because ∞, θ and ° come first, and "{ctrl eq 4}" is > after =, ≠ and <. A chosen function brings
 * its opening bracket, so a script such as "{menu 3 2}x²-9)⏎" has just the closing one. In
 * "x^2›-5x" the › is the right arrow; without it the rest would land in the exponent. With the
 * catalog the first ⏎ picks the name and the last one calculates. "{var enter}" takes the name
 * selected when the list opens, and h·3 is then 5·3=15.
 */
export const menus: ManualChapter = {
  id: "menus",
  title: "Menus, templates and catalog",
  summary: "Where to find functions, forms to fill in, signs and your own variables.",
  sections: [
    {
      id: "choosing",
      title: "Choose from a menu",
      blocks: [
        {
          p: "Press the number in front of an item. After 9 the items have letters: press the letter key. You can also go to an item with {{up}} and {{down}} and press {{enter}}. A function is typed into your line with its opening bracket.",
        },
        flowDiagram("From the menu to an equation to solve.", [
          "{{menu}}",
          "3: Algebra",
          "1: solve(",
          "Type the equation, a comma and x, then )",
        ]),
      ],
    },
    {
      id: "main-menu",
      title: "All functions by subject",
      blocks: [
        scriptScreen("{menu}", "The first seven subjects. ▼ leads to the others."),
        table(
          ["Item", "Name", "What it holds"],
          [
            ["1", "Actions", "Define a function, store, delete a variable, clear the history."],
            ["2", "Number", "Decimals and fractions, divisors and multiples, rounding, primes."],
            ["3", "Algebra", "Solve, factor, expand, and tools for polynomials."],
            ["4", "Calculus", "Derivatives, integrals, limits, sums, products and series."],
            ["5", "Probability", "Factorial, selections, random numbers and distributions."],
            ["6", "Statistics", "Mean, median, deviation, sums and sequences."],
            ["7", "Matrix & Vector", "Matrices, their determinant and row forms, products of vectors."],
            ["8", "Complex", "The imaginary unit and the parts of a complex number."],
            ["9", "Settings", "The four settings of the calculator."],
          ],
        ),
        oneStepExample(
          "Solve an equation",
          "Press menu, 3 and 1, type x, press ^ and 2, then ▶ to leave the exponent. Type −5x+6=0,x) and press enter.",
          "{menu 3 1}x^2›-5x+6=0,x)⏎",
          ["x=2 or x=3"],
          { formula: "x^2-5x+6=(x-2)(x-3)=0" },
        ),
        oneStepExample(
          "Factor an expression",
          "Press menu, 3 and 2. Type x²−9 (x, then the key x²), close the bracket and press enter.",
          "{menu 3 2}x²-9)⏎",
          ["(x-3)·(x+3)"],
        ),
      ],
    },
    {
      id: "home-menu",
      title: "The home menu",
      blocks: [
        scriptScreen("{home}", "The home menu."),
        table(
          ["Item", "What it does"],
          [
            ["1: Calculator", "Goes to the Calculator page."],
            ["2: Graphs", "Goes to the Graphs page."],
            ["3: Settings", "Opens the settings."],
            ["4: Clear History", "Clears the earlier lines from the display."],
            ["5: Clear a–z (all variables)", "Deletes all variables and functions that you have stored."],
            ["6: Reset", "Deletes everything and brings back the first settings. It doesn't ask first."],
          ],
        ),
      ],
    },
    {
      id: "templates-menu",
      title: "Forms to fill in",
      blocks: [
        {
          p: "{{templates}} holds forms with empty boxes. Fill in a box and press {{right}} for the next one. After the last box {{right}} leaves the form.",
        },
        scriptScreen("{templates}", "The first templates. ▼ leads to the others."),
        table(
          ["Item", "Template", "Boxes to fill"],
          [
            ["1", "Fraction", "Top, bottom"],
            ["2", "Power", "Exponent. Type the base first."],
            ["3", "Square root", "The number under the root"],
            ["4", "Nth root", "Which root, the number under it"],
            ["5", "e to a power", "Exponent"],
            ["6", "log", "Base, number"],
            ["7", "Absolute value", "The number between the bars"],
            ["8", "Derivative", "Variable, function"],
            ["9", "Integral", "Function, variable"],
            ["A", "Definite integral", "Lower limit, upper limit, function, variable"],
            ["B", "Sum", "Variable, first value, last value, term"],
            ["C", "Product", "Variable, first value, last value, factor"],
            ["D", "Limit", "Variable, where it goes, function"],
            ["E", "Mixed number", "Whole number, top, bottom"],
          ],
        ),
        oneStepExample(
          "The distance between 3 and 8",
          "Press templates and 7. Type 3−8 between the bars and press enter.",
          "{templates 7}3-8⏎",
          ["5"],
          { formula: "|3-8|=|-5|=5" },
        ),
        oneStepExample(
          "A factorial from the menu of signs",
          "Type 6, press ctrl and templates, then 4 for the exclamation mark. Press enter.",
          "6{ctrl templates 4}⏎",
          ["720"],
        ),
      ],
    },
    {
      id: "symbols-relations",
      title: "Signs without a key",
      blocks: [
        {
          p: "{{ctrl templates}} opens Symbols with ∞, θ, °, !, ≠, ≤, ≥, |, →, :=, ᵀ and i. {{ctrl eq}} opens Relations with =, ≠, <, >, ≤, ≥, | and :=.",
        },
        scriptScreen("{ctrl templates}", "The menu Symbols. ▼ leads to the last signs."),
        scriptScreen("{ctrl eq}", "The menu Relations. The last item is :=."),
        oneStepExample(
          "Compare two numbers",
          "Type 3, press ctrl and =, then 4 for the sign >. Type 2 and press enter.",
          "3{ctrl eq 4}2⏎",
          ["3>2", "true"],
        ),
        oneStepExample(
          "1 divided by infinity",
          "Type 1÷, press ctrl and templates, then 1 for ∞. Press enter.",
          "1/{ctrl templates 1}⏎",
          ["1/∞", "0"],
        ),
        oneStepExample("An equation that isn't true", "Type 2+2=5 and press enter.", "2+2=5⏎", ["false"]),
      ],
    },
    {
      id: "catalog",
      title: "The catalog",
      blocks: [
        {
          p: "{{catalog}} lists all functions from a to z. A letter key jumps to the first name with this letter, and {{enter}} types the selected name.",
        },
        scriptScreen("{catalog}t", "The catalog after the letter t: tan( is selected."),
        oneStepExample(
          "Factor from the catalog",
          "Press catalog and f to select factor(, then press enter. Type x²−x−6, close the bracket and press enter.",
          "{catalog}f⏎x²-x-6)⏎",
          ["(x+2)·(x-3)"],
        ),
        oneStepExample(
          "Absolute value from the catalog",
          "Press catalog, where abs( stands at the top, and press enter. Type 3−10, close the bracket and press enter.",
          "{catalog}⏎3-10)⏎",
          ["abs(3−10)", "7"],
        ),
      ],
    },
    {
      id: "var-list",
      title: "The list of your variables",
      blocks: [
        {
          p: "{{var}} lists what you have stored. Choose a name and press {{enter}} to type it. {{ctrl var}} types the arrow that stores a value.",
        },
        oneStepExample(
          "Use a stored value",
          "Type h:=5 and press enter. Press var and enter for the name h, type ×3 and press enter.",
          "h:5⏎{var enter}*3⏎",
          ["h·3", "15"],
        ),
        oneStepExample(
          "Store with the arrow",
          "Type 7, press ctrl and var, type k and press enter.",
          "7{ctrl var}k⏎",
          ["7→k"],
        ),
      ],
    },
  ],
};
