/*
 * Shows how to set, clear and test flags, in one data object with a single section. The scripts
 * open FLAGS once and then choose by place in the top row: sigma is SF, inv CF, sqrt FS?, log FC?
 * and ln FSC. The menu stays open after a choice, so a second one follows directly. A flag takes
 * two digits, so flag 5 is typed as 0 5.
 */
import type { ManualChapter } from "../../../records.ts";
import { FLAGS_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * The examples with flag 05 set it first, so none depends on what an earlier one left behind. FSC
 * answers Yes and clears the flag, so the FC? after it says Yes too. The flag 28 example ends with
 * the decimal point back on, so its last display is 2.5000; the result option adds the 2,5000 seen
 * in between.
 */
export const flags: ManualChapter = {
  id: "flags",
  title: "Flags",
  summary: "Set, clear and test the flags 00 to 99.",
  sections: [
    {
      id: "flags-menu",
      title: "The FLAGS menu",
      blocks: [
        {
          p: "A flag is a switch that is set or clear. {{shift 6}} opens FLAGS; choose what to do and type the two digits of the flag.",
        },
        {
          p: "SF sets and CF clears a flag. FS? asks whether it is set, FC? whether it is clear; FSC and FCC clear it after the answer.",
        },
        screenBlock(FLAGS_MENU, "Each choice asks for the number of a flag."),
        workedExample(
          "Set flag 05 and test it",
          [
            [
              "Press ⇧ FLAGS, choose SF and type 05. Choose FS? and type 05.",
              `${FLAGS_MENU} sigma 0 5 sqrt 0 5`,
            ],
          ],
          ["Yes"],
        ),
        workedExample(
          "Clear it again",
          [
            [
              "Press ⇧ FLAGS, choose SF and type 05. Choose CF and type 05.",
              `${FLAGS_MENU} sigma 0 5 inv 0 5`,
            ],
            ["Choose FS? and type 05.", "sqrt 0 5"],
          ],
          ["No"],
        ),
        workedExample(
          "Test and clear in one go",
          [
            [
              "Press ⇧ FLAGS, choose SF and type 05. Choose FSC and type 05: the answer is Yes.",
              `${FLAGS_MENU} sigma 0 5 ln 0 5`,
              true,
            ],
            ["Choose FC? and type 05. The flag is clear now.", "log 0 5"],
          ],
          ["Yes"],
        ),
        workedExample(
          "A decimal comma with flag 28",
          [
            ["Type 2.5, press ⇧ FLAGS, choose CF and type 28.", `2.5 ${FLAGS_MENU} inv 2 8`, true],
            ["For the decimal point again, choose SF and type 28.", "sigma 2 8"],
          ],
          ["x: 2.5000"],
          { result: "2,5000, and 2.5000 with the decimal point again" },
        ),
        workedExample(
          "A flag that you can't set",
          [["Press ⇧ FLAGS, choose SF and type 36.", `${FLAGS_MENU} sigma 3 6`]],
          ["Restricted Operation"],
        ),
        {
          note: "Use flags 00 to 10 for your programs. Flags 36 to 80 tell how the calculator is set, and only its menus change them.",
        },
      ],
    },
  ],
};
