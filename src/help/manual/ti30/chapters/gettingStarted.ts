/*
 * Holds the introductory chapter of a calculator manual as one constant of plain data: sections
 * with ids, titles and ordered blocks. Some blocks are object literals keyed p, note or see, and
 * others come from calls to the builders, which run once when the module loads. Two notations name
 * the calculator's keys: a string of names parted by spaces, as in "3 mul 4 add 5 enter", and
 * names in double braces inside prose and table cells. Nothing here presses a key or works out an
 * answer, so keys, wording and stated answer must change together.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * After 123+4, three presses of left put the cursor on the 3, so delete leaves 12+4 = 16; after
 * 12+4, two presses reach the plus sign and 3 goes in before it, giving 123+4 = 127. In the
 * display section, right leaves the lower box of 1/3; without it, add would land in the
 * denominator. Answer lines write subtraction with a long minus and a negative number with a
 * hyphen, as in 12−-5. In the computer table, characters and keys pair by position: q r against sq
 * and 2nd sq. Case matters, since t is tan and T is table.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The keys and the display, a first calculation, and how to mend a typing mistake.",
  sections: [
    {
      id: "what-it-is",
      title: "The calculator",
      blocks: [
        {
          screen: {
            keys: [],
            caption: "The calculator and the keys that you need first.",
            frame: "device",
            callouts: [
              { at: "screen", label: "Shows what you type at the left and the answer at the right." },
              { at: "2nd", label: "Leads to the functions printed above the keys." },
              { at: "mode", label: "Opens the settings, such as degrees or radians." },
              { at: "nd", label: "Types a fraction." },
              { at: "toggle", label: "Changes an answer between exact and decimal." },
              { at: "data", label: "Opens the lists for statistics." },
              { at: "var", label: "Types x and, pressed again, the other variables." },
              { at: "neg", label: "Makes a number negative." },
              { at: "enter", label: "Works out what you have typed." },
            ],
          },
        },
        {
          p: "Type a calculation as it stands in your book and press {{enter}}. The answer appears below it.",
        },
        {
          p: "Answers are exact where they can be: 1 ÷ 2 gives 1/2. {{toggle}} turns 1/2 into 0.5 and back.",
        },
        { see: ["basic-arithmetic", "getting-started-tour"] },
      ],
    },
    {
      id: "screen",
      title: "The display",
      blocks: [
        screen(
          "1 nd 3 right add 1 nd 6 enter 2 pow 3 enter",
          "Two calculations: the answer 1/2 of the first, then 2³ with its answer 8.",
        ),
        {
          p: "The display has four lines. Older lines move up and out of sight, and {{up}} brings them back.",
        },
        {
          p: "Fractions, powers and roots open empty boxes. Fill a box, then press {{right}} to reach the next one or to leave.",
        },
        table(
          ["At the top", "What it means"],
          [
            ["S", "{{2nd}} is waiting: the next key does what is printed above it."],
            ["D, R or G", "Angles are in degrees, radians or gradians."],
            ["SCI or ENG", "Decimal answers are shown with a power of ten."],
            ["FIX", "Decimal answers have a fixed number of places."],
            ["CPX", "Answers may be complex numbers."],
            ["CLASSIC", "Lines are shown without the textbook layout."],
          ],
        ),
        {
          note: "When the display shows something you don't know, press {{2nd mode}}. It leads back to the main screen.",
        },
      ],
    },
    {
      id: "second-key",
      title: "The 2nd key",
      blocks: [
        {
          diagram: {
            kind: "keymap",
            caption: "Some keys and what they do after 2nd.",
            keys: [
              { id: "2nd", label: "Press it first" },
              { id: "sin", label: "sin⁻¹: the angle of a sine" },
              { id: "sq", label: "√: square root" },
              { id: "pow", label: "ˣ√: cube root and other roots" },
              { id: "xinv", label: "abs: the number without its sign" },
              { id: "neg", label: "ans: the last answer" },
              { id: "enter", label: "≈: the answer as a decimal" },
              { id: "mode", label: "quit: back to the main screen" },
            ],
          },
        },
        {
          p: "Press {{2nd}}, then the key below the small text: {{2nd sq}} opens a square root. Pressed by mistake, {{2nd}} is cancelled by pressing it again.",
        },
        { p: "The calculator is always on, so {{on}} does nothing." },
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        {
          p: "There are two minus keys. {{sub}} subtracts, and {{neg}} makes the number after it negative.",
        },
        example(
          "Work out 3 × 4 + 5",
          [
            step(
              "Type the calculation from left to right and press enter. The answer 17 appears at the right.",
              "3 mul 4 add 5 enter",
            ),
          ],
          ["3×4+5", "17"],
        ),
        example(
          "Begin with a negative number",
          [
            step(
              "Work out −15 + 8. Press the key (−) first, then type 15 + 8 and press enter.",
              "neg 1 5 add 8 enter",
            ),
          ],
          ["-15+8", "-7"],
        ),
        example(
          "Subtract a negative number",
          [
            step(
              "Work out 12 − (−5). Use the subtract key after 12 and the key (−) before 5.",
              "1 2 sub neg 5 enter",
            ),
          ],
          ["12−-5", "17"],
        ),
        { see: ["basic-arithmetic", "negative-numbers", "use-parentheses"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Mend a typing mistake",
      blocks: [
        {
          p: "{{left}} and {{right}} move the cursor. What you type goes in at the cursor, and {{clear}} empties the line.",
        },
        example(
          "Start the line again",
          [step("Type 45. Press clear, then work out 6 + 1.", "4 5 clear 6 add 1 enter")],
          ["6+1", "7"],
        ),
        example(
          "Delete a digit",
          [
            step(
              "Type 123 + 4 and press ◀ three times, so that the cursor stands on the 3. Press delete, then enter.",
              "1 2 3 add 4 left left left delete enter",
            ),
          ],
          ["12+4", "16"],
        ),
        example(
          "Put in a missing digit",
          [
            step(
              "Type 12 + 4 and press ◀ twice, so that the cursor stands on the plus sign. Type 3 and press enter.",
              "1 2 add 4 left left 3 enter",
            ),
          ],
          ["123+4", "127"],
        ),
        {
          note: "{{delete}} removes what stands at the cursor. At the end of the line it removes the last character.",
        },
      ],
    },
    {
      id: "return-home",
      title: "Back to the main screen",
      blocks: [
        {
          p: "{{2nd mode}} is quit: it leaves every menu and screen. {{clear}} closes only the one on top.",
        },
        example(
          "Leave the MODE screen",
          [
            step(
              "Open MODE, then press 2nd and quit. You are back on the main screen and can work out 8 + 5.",
              "mode 2nd mode 8 add 5 enter",
            ),
          ],
          ["8+5", "13"],
        ),
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer",
      blocks: [
        {
          p: "The keyboard of a computer works too. Some letters stand for a key, and capitals make a difference.",
        },
        table(
          ["On the computer", "On the calculator"],
          [
            ["0 to 9", "The digits"],
            ["The arrow keys", "{{left}} {{right}} {{up}} {{down}}"],
            ["Enter or =", "{{enter}}"],
            ["Esc", "{{clear}}"],
            ["Backspace", "Deletes what stands before the cursor"],
            ["Delete", "{{delete}}"],
            ["+ − *", "{{add}} {{sub}} {{mul}}"],
            ["/", "{{nd}}"],
            [":", "{{div}}"],
            ["^", "{{pow}}"],
            ["( )", "{{lparen}} {{rparen}}"],
            [". ,", "{{dot}} {{2nd dot}}"],
            ["% !", "{{2nd lparen}} {{2nd mul}}"],
            ["n", "{{neg}}"],
            ["e", "{{ee}}"],
            ["q r", "{{sq}} {{2nd sq}}"],
            ["x p", "{{var}} {{pi}}"],
            ["s c t", "{{sin}} {{cos}} {{tan}}"],
            ["l L", "{{ln}} {{log}}"],
            ["a", "{{2nd neg}}"],
            ["m d T", "{{mode}} {{data}} {{table}}"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
