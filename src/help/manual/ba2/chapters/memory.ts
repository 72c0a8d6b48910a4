/*
 * Supplies the manual chapter on the ten memories. It moves from storing and recalling, through
 * arithmetic done directly on a memory, to the worksheet that lists them all. The examples end
 * with a recall or on a memory's own line, so the number shown proves what the memory holds. Those
 * in the worksheet show the line's label too, as in "M2= 25.00", while the others show the bare
 * number.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";

/**
 * The clr before rcl 1 matters: without it 45 would still be on the display and the recall would
 * prove nothing. For the same reason 7 is stored in memory 3 before CLR WORK, so that 0.00 is a
 * visible change. An operation after sto combines the old content with the display: 10 + 5 = 15
 * and 6 × 7 = 42, and the final rcl is needed because the display keeps the typed 5 or 7. MEM
 * opens at M0, so the number of down presses equals the memory's number, two for M2.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Memories",
  summary: "Keep up to ten numbers for later.",
  sections: [
    {
      id: "store-recall",
      title: "Store and recall",
      blocks: [
        {
          p: "There are ten memories, 0 to 9. {{sto}} and a digit store the number on the display, {{rcl}} and the digit bring it back.",
        },
        example(
          "Store a number",
          [step("Store 45 in memory 1 and clear the display. Then recall memory 1.", "4 5 sto 1 clr rcl 1")],
          ["45.00"],
        ),
        example(
          "Calculate with a memory",
          [
            step(
              "Store 8 in memory 2. Then type 5 ×, recall memory 2 and press =.",
              "8 sto 2 5 mul rcl 2 eq",
            ),
          ],
          ["40.00"],
        ),
      ],
    },
    {
      id: "memory-arithmetic",
      title: "Change a memory",
      blocks: [
        {
          p: "Press an operation between {{sto}} and the digit. {{sto add 3}} adds the number on the display to memory 3. The display itself stays as it is.",
        },
        example(
          "Add to a memory",
          [
            step(
              "Store 10 in memory 3, type 5 and press STO + 3. Then recall memory 3.",
              "1 0 sto 3 5 sto add 3 rcl 3",
            ),
          ],
          ["15.00"],
        ),
        example(
          "Multiply a memory",
          [
            step(
              "Store 6 in memory 4, type 7 and press STO × 4. Then recall memory 4.",
              "6 sto 4 7 sto mul 4 rcl 4",
            ),
          ],
          ["42.00"],
        ),
      ],
    },
    {
      id: "mem-sheet",
      title: "See all memories",
      blocks: [
        screen("2nd 0", "The memories begin with M0."),
        {
          p: "{{2nd 0}} shows the memories, a line for each. Go through them with {{down}}. Type a number and press {{enter}} to change the one on the display.",
        },
        example(
          "Look a memory up",
          [step("Store 25 in memory 2. Open MEM and go down to M2.", "2 5 sto 2 2nd 0 down down")],
          ["M2= 25.00"],
        ),
        example(
          "Change a memory in its line",
          [step("Open MEM and go down to M1. Type 8 and press ENTER.", "2nd 0 down 8 enter")],
          ["M1= 8.00"],
        ),
        example(
          "Clear all memories",
          [
            step(
              "Store 7 in memory 3, open MEM, press CLR WORK and go down to M3.",
              "7 sto 3 2nd 0 2nd clr down down down",
            ),
          ],
          ["M3= 0.00"],
        ),
      ],
    },
  ],
};
