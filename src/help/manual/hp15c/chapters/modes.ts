/*
 * Supplies the manual chapter on display formats, angle units, USER mode, flags and the starting
 * state, again as one constant object whose blocks are literals or builder results. Screens take a
 * key string and a caption, and examples pair an instruction in words with the keys and the
 * display they lead to. Modes outlast the calculation that set them, so several examples also
 * press the keys that restore the usual state, or name those keys in their result text. The
 * section on flags stays short and refers to the programming chapter for their use.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * The chapter id and a section id joined by # form a reference: the programming chapter points to
 * "modes#user-mode", so renaming either part here means changing it there too. In the results for
 * SCI and ENG the last two digits are the power of ten, not a second stack number. 12345.678 is
 * 1.2345678 × 10⁴, which SCI 3 rounds to "1.235 04"; ENG 3 keeps the same four digits but needs a
 * power divisible by three, hence "12.35 03". USER mode is a toggle, so its examples press "f rcl"
 * twice. The circle program is written out here, separately from the constant in the programming
 * chapter.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Display and angle modes",
  summary: "How numbers are shown, the three angle units, USER mode, flags and the usual settings.",
  sections: [
    {
      id: "display-format",
      title: "How numbers are shown",
      blocks: [
        {
          p: "Three formats change what you see. The calculator keeps all digits, and {{f 7}} {{4}} brings the usual display back.",
        },
        table(
          ["Format", "Keys", "What it shows", "π as an example"],
          [
            ["FIX", "{{f 7}} and a digit", "That many decimals", "3.14 in FIX 2"],
            [
              "SCI",
              "{{f 8}} and a digit",
              "One digit before the point, and a power of ten",
              "3.142 00 in SCI 3",
            ],
            [
              "ENG",
              "{{f 9}} and a digit",
              "A power of ten in threes, as in kilo and mega",
              "3.142 00 in ENG 3",
            ],
          ],
        ),
        screen("f 7 2 g eex", "π in FIX 2."),
        screen("f 8 3 g eex", "π in SCI 3: the power of ten stands at the right."),
        screen("f 9 3 1 2 3 4 5 enter 1 enter div", "ENG 3: the 12,345 in Y is about 12.35 × 10³."),
        { p: "In FIX, a number that is too long or too small for the display shows its power of ten." },
        rpnManualExample(
          "√2 with nine decimals",
          [["Take the square root of 2 with √x. Press f FIX and 9.", "2 sqrt f 7 9"]],
          ["1.414213562"],
        ),
        rpnManualExample(
          "12,345.678 in SCI 3",
          [["Type 12345.678. Press f SCI and 3.", "12345.678 f 8 3"]],
          ["1.235 04"],
          { result: "1.235 04, which means 1.235 × 10⁴" },
        ),
        rpnManualExample(
          "12,345.678 in ENG 3",
          [["Type 12345.678. Press f ENG and 3.", "12345.678 f 9 3"]],
          ["12.35 03"],
          { result: "12.35 03: for metres, 12.35 kilometres. Press f FIX and 4 for the usual display." },
        ),
      ],
    },
    {
      id: "show-all-digits",
      title: "See all ten digits for a moment",
      blocks: [
        {
          p: "{{f back}} shows the ten digits of X without a decimal point. The next key brings the number back.",
        },
        screen("2 sqrt f back", "The ten digits of √2."),
        rpnManualExample(
          "The ten digits of √2",
          [["Take the square root of 2 with √x. Press f PREFIX.", "2 sqrt f back"]],
          ["1414213562"],
        ),
      ],
    },
    {
      id: "angle-units",
      title: "Degrees, radians and gradians",
      blocks: [
        { p: "The display names the angle unit. Look at it before you press {{sin}}, {{cos}} or {{tan}}." },
        table(
          ["Unit", "Keys", "Full circle"],
          [
            ["Degrees", "{{g 7}}", "360"],
            ["Radians", "{{g 8}}", "2π"],
            ["Gradians", "{{g 9}}", "400"],
          ],
        ),
        rpnManualExample(
          "The sine of 100 gradians, a right angle",
          [
            [
              "Show four decimals with f FIX 4. Press g GRD. Type 100 and press SIN, then g DEG to switch back.",
              "f 7 4 g 9 100 sin g 7",
            ],
          ],
          ["1.0000"],
        ),
        rpnManualExample(
          "The sine of 30 in the wrong unit",
          [["Press g RAD. Type 30 and press SIN.", "g 8 30 sin"]],
          ["-0.9880"],
          { result: "-0.9880. In degrees it is 0.5000: press g DEG." },
        ),
      ],
    },
    {
      id: "user-mode",
      title: "USER mode",
      blocks: [
        {
          p: "In USER mode the keys {{sqrt}}, {{ex}}, {{10x}}, {{yx}} and {{inv}} run your programs A to E. Their own functions then need {{f}}.",
        },
        { p: "{{f rcl}} starts and ends USER mode." },
        screen("f rcl", "USER: the first five keys run programs."),
        rpnManualExample(
          "The square root of 9 in USER mode",
          [
            [
              "Press f USER. Type 9, press f and the √x key, then f USER to end USER mode.",
              "f rcl 9 f sqrt f rcl",
            ],
          ],
          ["3.0000"],
        ),
        rpnManualExample(
          "The area of a circle on one key",
          [
            [
              "Press g P/R, record f LBL A, g x², g π, × and g RTN, and leave with g P/R. Press f USER, type 5 and press the √x key, which is A. End USER mode with f USER.",
              "g rs f sst sqrt g sqrt g eex mul g gsb g rs f rcl 5 sqrt f rcl",
            ],
          ],
          ["78.5398"],
          { result: "78.5398: the area is about 78.54." },
        ),
      ],
    },
    {
      id: "flags",
      title: "Flags",
      blocks: [
        {
          p: "A flag remembers a yes or a no. There are ten, 0 to 9: {{g 4}} and a digit set one, {{g 5}} and a digit clear it. Flag 8 is complex mode, and a result that is too large sets flag 9.",
        },
        { see: ["programming#flags-in-programs"] },
      ],
    },
    {
      id: "default-settings",
      title: "The settings of a new calculator",
      blocks: [
        { p: "A new calculator starts like this, and so does one that you have reset." },
        table(
          ["Setting", "At the start"],
          [
            ["Display", "Four decimals ({{f 7}} {{4}})"],
            ["Angles", "Degrees ({{g 7}})"],
            ["USER mode", "Off"],
            ["Program mode", "Off"],
            ["Flags 0 to 9", "Clear"],
            ["Stack, registers and I", "All zero"],
          ],
        ),
      ],
    },
  ],
};
