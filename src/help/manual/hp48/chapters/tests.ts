/*
 * Builds the chapter on comparisons and logic as one plain object. Its worked examples type their
 * values, open the menu TEST and press one function key, and the expected display is 1 or 0.
 * Comparisons are on the page that opens first, while AND, OR, XOR and NOT need one nxt before
 * their key. Since the sentence and the key script of an example are separate strings, both have
 * to name the same command.
 */
import type { ManualChapter } from "../../../records.ts";
import { LIST_123, menuPages, TEST_MENU, workedExample } from "../keys.ts";

/**
 * On page 1 the keys f1 to f6 are ==, ≠, <, >, ≤ and ≥, and the order of typing decides the
 * answer: 3 goes to level 2 and 4 is level 1, so < gives 1 and > gives 0. The example with 12
 * opens TEST only once, because page 1 is still there for the second comparison. 12 < 10 leaves 0,
 * 12 > 5 leaves 1, and nxt f1 joins them to 0. In the list example, the enter after LIST_123 finds
 * an empty command line and so copies level 1.
 */
export const tests: ManualChapter = {
  id: "tests",
  title: "Tests and logic",
  summary: "Compare values and join conditions. The answer is 1 for true and 0 for false.",
  sections: [
    {
      id: "test-menu",
      title: "The menu TEST",
      blocks: [
        ...menuPages(TEST_MENU, ["{{rshift mode}} opens TEST. Page 1: comparisons.", "TEST, page 2: logic."]),
      ],
    },
    {
      id: "comparisons",
      title: "Compare two values",
      blocks: [
        { p: "Read a comparison from level 2 to level 1: 3, 4 and < ask whether 3 is less than 4." },
        workedExample(
          "Is 3 less than 4?",
          [["Enter 3 and type 4. In TEST, press <: the answer is yes.", `3 enter 4 ${TEST_MENU} f3`]],
          ["1: 1"],
        ),
        workedExample(
          "Is 3 greater than 4?",
          [["Enter 3 and type 4. In TEST, press >: the answer is no.", `3 enter 4 ${TEST_MENU} f4`]],
          ["1: 0"],
        ),
        workedExample(
          "Is 0.5 equal to 1 ÷ 2?",
          [["Enter .5 and divide 1 by 2. In TEST, press ==.", `.5 enter 1 enter 2 div ${TEST_MENU} f1`]],
          ["1: 1"],
        ),
        workedExample(
          "Is 5 different from 5?",
          [["Enter 5 and type 5. In TEST, press ≠.", `5 enter 5 ${TEST_MENU} f2`]],
          ["1: 0"],
        ),
        workedExample(
          "Is 4 at most 4?",
          [["Enter 4 and type 4. In TEST, press ≤.", `4 enter 4 ${TEST_MENU} f5`]],
          ["1: 1"],
        ),
        workedExample(
          "Is 4 at least 9?",
          [["Enter 4 and type 9. In TEST, press ≥.", `4 enter 9 ${TEST_MENU} f6`]],
          ["1: 0"],
        ),
      ],
    },
    {
      id: "logic",
      title: "AND, OR, XOR, NOT and SAME",
      blocks: [
        {
          p: "AND needs both values to be true, OR at least one, XOR exactly one. NOT turns true into false. SAME asks whether two values of any kind are exactly alike.",
        },
        workedExample(
          "1 AND 0",
          [["Enter 1 and type 0. On page 2 of TEST, press AND.", `1 enter 0 ${TEST_MENU} nxt f1`]],
          ["1: 0"],
        ),
        workedExample(
          "0 OR 1",
          [["Enter 0 and type 1. On page 2 of TEST, press OR.", `0 enter 1 ${TEST_MENU} nxt f2`]],
          ["1: 1"],
        ),
        workedExample(
          "1 XOR 1",
          [["Enter 1 and type 1. On page 2 of TEST, press XOR.", `1 enter 1 ${TEST_MENU} nxt f3`]],
          ["1: 0"],
        ),
        workedExample(
          "NOT 0",
          [["Type 0. On page 2 of TEST, press NOT.", `0 ${TEST_MENU} nxt f4`]],
          ["1: 1"],
        ),
        workedExample(
          "Does 12 lie between 5 and 10?",
          [
            [
              "Enter 12, type 10 and press < in TEST; enter 12, type 5 and press >. Press NXT and AND.",
              `12 enter 10 ${TEST_MENU} f3 12 enter 5 f4 nxt f1`,
            ],
          ],
          ["1: 0"],
        ),
        workedExample(
          "Are two lists the same?",
          [["Enter { 1 2 3 } and copy it with ENTER. Press SAME.", `${LIST_123} enter R 6`]],
          ["1: 1"],
        ),
      ],
    },
  ],
};
