/*
 * Builds the chapter for someone who has never held the calculator, going from a labelled picture
 * through the apps and the key layers to a first calculation, editing and typing on a computer.
 * Explanations come before the examples that use them, so moving a section can leave a key
 * unexplained. Pictures are made from a key string and a caption, examples from steps that pair a
 * sentence with its keys. Within an example the steps share one state: stored letters, the cursor
 * and the earlier lines carry over from one step to the next, so their order can't change.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * The first picture has no keys to press, and its callouts point at the display or at a key by
 * name. In the editing examples cursor places count: after 12+4 two lefts stand before the plus,
 * so 3 makes 123+4 = 127. Up recalls the latest line first, so reaching 6×7 past 9−1 takes two
 * presses, and adding 1 gives 43. DEL-H empties the display but keeps the lines, so up still finds
 * 2+3. AB multiplies 4 by 6. In the keyboard table capitals matter: s is sin and S is SHIFT, so
 * such rows must stay apart.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display, the apps and the F keys, a first calculation, and how to mend a mistake.",
  sections: [
    {
      id: "the-screen",
      title: "The display",
      blocks: [
        {
          screen: {
            keys: [],
            caption: "The calculator and the keys that you need first.",
            frame: "device",
            callouts: [
              { at: "screen", label: "Shows your lines at the left and the answers at the right." },
              { at: "f1", label: "F1 to F6 choose the labels at the bottom of the display." },
              { at: "shift", label: "The next key does what is printed in the colour of SHIFT." },
              { at: "alpha", label: "The next key types the letter printed in the colour of ALPHA." },
              { at: "optn", label: "Puts more functions above the F keys." },
              { at: "menu", label: "Opens the list of apps." },
              { at: "exit", label: "Goes back one step, or closes an error." },
              { at: "xt", label: "Types the X of a function." },
              { at: "exe", label: "Works out what you have typed." },
            ],
          },
        },
        { p: "Small signs at the top of the display tell you what is switched on." },
        table(
          ["Sign", "What it means"],
          [
            [
              "S, A or A-LOCK",
              "{{shift}} or {{alpha}} is waiting for the next key. With A-LOCK, letters stay on.",
            ],
            ["R, D or G", "Angles are in radians, degrees or gradians."],
            ["Math or Line", "Fractions and roots look as in a textbook, or stand in one line."],
            ["Norm1, Norm2, Fix or Sci", "How many digits a decimal shows."],
            ["d/c or ab/c", "Answers are fractions or mixed numbers."],
            ["Real, a+bi or r∠θ", "Whether answers can be complex numbers, and how they look."],
          ],
        ),
      ],
    },
    {
      id: "main-menu",
      title: "The apps",
      blocks: [
        screen("menu", "The main menu. The app in square brackets is selected."),
        { p: "{{menu}} opens the main menu. Press the number of an app to open it." },
        table(
          ["App", "What it is for"],
          [
            ["{{1}} Run-Matrix", "Everyday calculations, matrices and complex numbers"],
            ["{{2}} Statistics", "Lists of data, means, curves through points, tests and probability"],
            ["{{3}} Graph", "Graphs of functions"],
            ["{{4}} Table", "The values of functions"],
            ["{{5}} Equation", "Systems of equations, polynomials and other equations"],
            ["{{6}} Recursion", "Not available on this model"],
          ],
        ),
      ],
    },
    {
      id: "f-keys",
      title: "The F keys",
      blocks: [
        {
          p: "The bottom line of the display has a label for each of the keys {{f1}} to {{f6}}. A label can open further labels, and {{exit}} leads back. With ▷ above {{f6}} there are more: press it to see them.",
        },
        screen("f4", "The labels after F4, which is MATH. F1 now types a logarithm, F2 an absolute value."),
        example(
          "The distance between 3 and 8",
          [step("Press F4 for MATH and F2 for Abs. Type 3 − 8 and press EXE.", "f4 f2 3 sub 8 exe")],
          ["|3−8|", "5"],
        ),
      ],
    },
    {
      id: "shift-and-alpha",
      title: "SHIFT and ALPHA",
      blocks: [
        {
          p: "Most keys can do more than one thing. Press {{shift}}, let it go and press the next key: {{shift sq}} is the square root. {{alpha}} types letters: {{alpha xt}} is A.",
        },
        example(
          "The square root of 49",
          [
            step(
              "Press SHIFT, then x², which has √ printed on it. Type 49 and press EXE.",
              "shift sq 4 9 exe",
            ),
          ],
          ["√(49)", "7"],
        ),
        example(
          "Two letters in a row",
          [
            step("Store 4 in A: type 4, press →, then ALPHA and X,θ,T. Press EXE.", "4 store alpha xt exe"),
            step("Store 6 in B, which is on the log key.", "6 store alpha log exe"),
            step(
              "Press SHIFT and ALPHA to lock the letters, and type AB. Press ALPHA to unlock them, then EXE.",
              "shift alpha xt log alpha exe",
            ),
          ],
          ["AB", "24"],
        ),
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        { p: "Type a calculation as it stands in your book. {{exe}} shows the answer." },
        example("Work out 2 + 3 × 4", [step("Type 2 + 3 × 4 and press EXE.", "2 add 3 mul 4 exe")], ["14"]),
        example(
          "Work out −15 + 8",
          [
            step(
              "Press (−), which begins a negative number. Type 15 + 8 and press EXE.",
              "neg 1 5 add 8 exe",
            ),
          ],
          ["-15+8", "-7"],
        ),
        { see: ["calculations#order-of-operations"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Mend a mistake, or use a line again",
      blocks: [
        {
          list: [
            "{{ac}} clears the line that you are typing.",
            "{{del}} deletes what stands before the cursor.",
            "{{left}} and {{right}} move the cursor. What you type goes in at the cursor.",
            "{{up}} brings back earlier lines, the latest first. {{down}} goes forward again.",
            "{{f2}} (DEL-H) clears the calculations from the display.",
          ],
        },
        example(
          "Delete a wrong digit",
          [step("Type 123 + 4. Press DEL to remove the 4, type 5 and press EXE.", "1 2 3 add 4 del 5 exe")],
          ["123+5", "128"],
        ),
        example(
          "Put in a missing digit",
          [
            step("Type 12 + 4. You meant 123 + 4.", "1 2 add 4"),
            step(
              "Press ◀ twice, so that the cursor stands before the plus sign. Type 3 and press EXE.",
              "left left 3 exe",
            ),
          ],
          ["123+4", "127"],
        ),
        { p: "The last 30 lines are kept. You can change one and work it out again." },
        example(
          "Bring back an earlier line",
          [
            step("Work out 6 × 7, then 9 − 1.", "6 mul 7 exe 9 sub 1 exe"),
            step("Press ▲ twice to reach 6 × 7. Add 1 and press EXE.", "up up add 1 exe"),
          ],
          ["6×7+1", "43"],
        ),
        example(
          "Clear the display",
          [
            step("Work out 2 + 3. Press F2, and the calculation is gone.", "2 add 3 exe f2"),
            step("Press ▲ to bring the line back. Add 4 and press EXE.", "up add 4 exe"),
          ],
          ["2+3+4", "9"],
        ),
        { note: "When you open an app in {{menu}}, the line that you were typing is gone." },
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer",
      blocks: [
        table(
          ["On the computer", "On the calculator"],
          [
            ["F1 to F6", "{{f1}} to {{f6}}"],
            ["The arrow keys", "{{left}} {{right}} {{up}} {{down}}"],
            ["Enter", "{{exe}}"],
            ["=", "{{alpha dot}} for an equation"],
            ["Backspace or Delete", "{{del}}"],
            ["Esc", "{{exit}}"],
            ["+ −", "{{add}} {{sub}}"],
            ["* :", "{{mul}} {{div}}"],
            ["/", "{{frac}}"],
            ["^", "{{pow}}"],
            ["( )", "{{lparen}} {{rparen}}"],
            [". ,", "{{dot}} {{comma}}"],
            ["x >", "{{xt}} {{store}}"],
            ["s c t", "{{sin}} {{cos}} {{tan}}"],
            ["l L", "{{ln}} {{log}}"],
            ["r q", "{{shift sq}} {{sq}}"],
            ["e p", "{{ee}} {{shift ee}}"],
            ["n a", "{{neg}} {{shift neg}}"],
            ["m o v", "{{menu}} {{optn}} {{vars}}"],
            ["d", "{{sd}}"],
            ["S A", "{{shift}} {{alpha}}"],
          ],
        ),
      ],
    },
  ],
};
