/*
 * Introduces the calculator from its display to a first calculation, then covers correcting a
 * line, leaving menus and typing on a computer. Besides prose and worked examples it holds a
 * labelled picture of the device, a keymap diagram and a table that pairs computer keys with
 * calculator keys. Two notations run through it: double braces such as {{ctrl del}} name keys
 * inside reader text, while single braces such as {ctrl del} press them inside a script. Mixing
 * them up would put the wrong notation into a text or a script. Later topics rely on ctrl being
 * explained first.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * The editing examples depend on where the cursor stands. After 12+5 it is at the end, one {left}
 * puts it before the 5 and a second before the plus sign, so typing 3 gives 123+5 = 128. With one
 * press less the 3 would land before the 5 and give 12+35. In 99{ctrl del}5+1⏎ the 99 has to
 * vanish completely, or the answer would not be 6. In the keyboard table the computer key comes
 * first. The entry "\\" is a single backslash, and the row for F2 uses single quotes because its
 * text contains a double quote.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display, the most important keys, a first calculation, and how to mend a mistake.",
  sections: [
    {
      id: "what-it-does",
      title: "What the calculator does",
      blocks: [
        {
          p: "This calculator works with letters as well as numbers. Answers stay exact: 1/3 + 1/6 is 1/2, and not 0.5.",
        },
        {
          p: "It has two pages. You calculate on the Calculator page and draw curves on the Graphs page. {{doc}} changes between them.",
        },
        {
          screen: {
            keys: [],
            caption: "The calculator and the keys that you need first.",
            frame: "device",
            callouts: [
              { at: "screen", label: "Shows what you type at the left and the answer at the right." },
              { at: "esc", label: "Closes a menu or an error." },
              { at: "home", label: "Opens the home menu with the pages and the settings." },
              { at: "doc", label: "Changes between the Calculator and the Graphs page." },
              { at: "menu", label: "Opens the functions by subject." },
              { at: "ctrl", label: "The next key does what is printed in the colour of ctrl." },
              { at: "templates", label: "Opens fractions, roots and other forms to fill in." },
              { at: "enter", label: "Works out what you have typed." },
            ],
          },
        },
      ],
    },
    {
      id: "screen-and-indicators",
      title: "The display and its status line",
      blocks: [
        {
          p: "The line at the top shows the settings. R, D or G is the angle unit: radian, degree or gradian. AUTO, EXACT or APPROX is the kind of answer, a+bi allows complex answers, and the name of the page comes last. While {{ctrl}} or {{shift}} waits for the next key, its name stands there too.",
        },
        scriptScreen("", "The empty Calculator page."),
        scriptScreen("1/3+1/6⏎2+3*4⏎", "Two calculations with their answers."),
      ],
    },
    {
      id: "layers",
      title: "ctrl and shift",
      blocks: [
        {
          p: "Many keys have a second function, printed in the colour of {{ctrl}}. Press {{ctrl}}, let it go and press the key: {{ctrl sq}} is the square root. The key after that works as usual again.",
        },
        { p: "{{shift}} is only for the two brackets: it turns them into the braces of a list." },
        {
          diagram: {
            kind: "keymap",
            caption: "The bracket keys have three functions each.",
            keys: [
              { id: "ctrl", label: "The next bracket key types a square bracket." },
              { id: "shift", label: "The next bracket key types a brace." },
              { id: "lparen", label: "( alone, [ after ctrl, { after shift" },
              { id: "rparen", label: ") alone, ] after ctrl, } after shift" },
            ],
          },
        },
        {
          note: "Pressed by mistake, {{ctrl}} is cancelled by pressing it again. Letters have keys of their own and need neither of the two.",
        },
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        { p: "Type a calculation as it stands in your book. {{enter}} shows the answer." },
        oneStepExample("Work out 2 + 3 × 4", "Type 2+3×4 and press enter.", "2+3*4⏎", ["14"]),
        oneStepExample(
          "Add two fractions",
          "Type 1÷3+1÷6 and press enter. The answer is a fraction too.",
          "1/3+1/6⏎",
          ["1/2"],
          { formula: "\\frac{1}{3}+\\frac{1}{6}=\\frac{1}{2}" },
        ),
      ],
    },
    {
      id: "clear-and-edit",
      title: "Mend a typing mistake",
      blocks: [
        {
          p: "{{del}} deletes what stands before the cursor, and {{ctrl del}} empties the whole line. {{left}} and {{right}} move the cursor. After {{ctrl}} they jump to the start or the end of the line.",
        },
        oneStepExample(
          "Empty the line and begin again",
          "Type 99. Press ctrl and del to empty the line, then type 5+1 and press enter.",
          "99{ctrl del}5+1⏎",
          ["5+1", "6"],
        ),
        oneStepExample(
          "Put in a missing digit",
          "Type 12+5 and press ◀ twice, so that the cursor stands before the plus sign. Type 3 and press enter.",
          "12+5{left left}3⏎",
          ["123+5", "128"],
        ),
      ],
    },
    {
      id: "main-screen",
      title: "Back to the Calculator page",
      blocks: [
        {
          p: "{{esc}} closes what is open. If you then see the Graphs page, press {{doc}}. From anywhere {{home}} and 1 lead to the Calculator page.",
        },
        scriptScreen("{home}", "The home menu. 1 opens the Calculator page."),
        oneStepExample(
          "Leave a menu and calculate",
          "Press home: the home menu opens. Press esc to close it, then type 6×7 and press enter.",
          "{home esc}6*7⏎",
          ["42"],
        ),
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer",
      blocks: [
        {
          p: "The keyboard of a computer works too. On the Graphs page, Esc changes between the functions and their graph.",
        },
        table(
          ["On the computer", "On the calculator"],
          [
            ["0 to 9, a to z", "The digits and the letters"],
            ["The arrow keys", "{{left}} {{right}} {{up}} {{down}}"],
            ["Enter", "{{enter}}"],
            ["\\", "{{ctrl enter}}"],
            ["Esc", "{{esc}}"],
            ["Backspace", "{{del}}"],
            ["Delete", "{{ctrl del}}"],
            ["Home", "{{ctrl left}}"],
            ["End", "{{ctrl right}}"],
            ["Page up", "{{ctrl up}}"],
            ["F1", "{{menu}}"],
            ['F2 or "', "{{templates}}"],
            ["F3 or ?", "{{catalog}}"],
            ["F4", "{{doc}}"],
            ["F5", "{{home}}"],
            ["+ − * /", "{{add}} {{sub}} {{mul}} {{div}}"],
            ["^", "{{pow}}"],
            ["=", "{{eq}}"],
            ["< >", "The signs < and > of the menu {{ctrl eq}}"],
            ["( )", "{{lparen}} {{rparen}}"],
            ["[ ]", "{{ctrl lparen}} {{ctrl rparen}}"],
            ["{ }", "{{shift lparen}} {{shift rparen}}"],
            [". ,", "{{dot}} {{comma}}"],
            [";", "{{ctrl comma}}"],
            [":", "{{assign}}"],
            ["|", "{{ctrl div}}"],
            ["!", "{{ctrl xvar}}"],
            ["~ or _", "{{neg}}"],
            ["&", "{{ctrl neg}}"],
            ["$", "{{ctrl sq}}"],
            ["#", "{{ctrl pi}}"],
            ["@", "{{theta}}"],
            ["The space bar", "{{space}}"],
          ],
        ),
      ],
    },
  ],
};
