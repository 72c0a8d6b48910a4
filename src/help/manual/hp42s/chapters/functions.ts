/*
 * Holds one manual chapter as plain data, built once when the module loads. Each worked example
 * joins instructions for the reader, a key script for the same presses and the text expected on
 * the display, so a change to one of them usually means changing the other two. The menu constants
 * are spliced into the scripts, and a key word that follows one names the physical key below a
 * menu label, not the function printed on that key. The sections begin with functions that have
 * their own keys, go on to those in menus, and end with those reached by name or through the
 * CATALOG.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import {
  CATALOG_MENU,
  CONVERT_MENU,
  MODES_MENU,
  PROB_MENU,
  sayDegrees,
  screenBlock,
  workedExample,
} from "../keys.ts";

/**
 * The top row chooses labels from left to right: sigma, inv, sqrt, log, ln, xeq. So inv after
 * CONVERT_MENU picks →RD, but FP once down has turned the page. The radian and gradian examples
 * end by restoring degrees, because the unit stays set and a calculator left in radians would not
 * give 36.8699 for ATAN of 3/4. Y is typed first: 17 enter 5 leaves Y 17 and X 5, remainder 2. RND
 * makes 2/3 into 0.6667, and three times that is 2.0001. The lone ln for RAN needs PROB still
 * open. In HMS+, inv sqrt spells H, sqrt log M and ln inv S.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions",
  summary: "Logarithms, angles, coordinates, times, rounding, combinations and random numbers.",
  sections: [
    {
      id: "logs-and-exponentials",
      title: "Logarithms and powers of e",
      blocks: [
        {
          p: "{{log}} and {{ln}} are the logarithms to the bases 10 and e. {{shift log}} and {{shift ln}} undo them.",
        },
        { math: String.raw`\log_b x=\frac{\ln x}{\ln b}` },
        workedExample("The logarithm of 1000", [["Type 1000 and press LOG.", "1000 log"]], ["x: 3.0000"]),
        workedExample("The natural logarithm of 10", [["Type 10 and press LN.", "10 ln"]], ["2.3026"]),
        workedExample("10 to the power 3.5", [["Type 3.5 and press ⇧ 10ˣ.", "3.5 S log"]], ["3,162.2777"]),
        workedExample("The number e", [["Type 1 and press ⇧ eˣ.", "1 S ln"]], ["2.7183"]),
        workedExample(
          "The logarithm of 32 to base 2",
          [["Press LN after 32 and after 2, then ÷.", "32 ln 2 ln div"]],
          ["x: 5.0000"],
          { formula: String.raw`\log_2 32=\frac{\ln 32}{\ln 2}=5` },
        ),
      ],
    },
    {
      id: "trigonometry",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          p: "Type the angle, then press {{sin}}, {{cos}} or {{tan}}. {{shift sin}}, {{shift cos}} and {{shift tan}} give the angle.",
        },
        workedExample("sin 30°", [["Type 30 and press SIN.", "30 sin"]], ["0.5000"]),
        workedExample("tan 60°", [["Type 60 and press TAN.", "60 tan"]], ["1.7321"], {
          formula: String.raw`\tan 60^\circ=\sqrt3`,
        }),
        workedExample(
          "The angle whose sine is 0.5",
          [["Type 0.5 and press ⇧ ASIN.", ".5 S sin"]],
          ["30.0000"],
        ),
        workedExample("The angle whose tangent is 1", [["Type 1 and press ⇧ ATAN.", "1 S tan"]], ["45.0000"]),
      ],
    },
    {
      id: "angle-units",
      title: "Radians and gradians",
      blocks: [
        { p: "A new calculator takes angles in degrees. {{shift chs}} opens MODES, where you change that." },
        workedExample(
          "sin(π/2) in radians",
          [
            ["Press ⇧ MODES, choose RAD and press EXIT.", `${MODES_MENU} inv exit`, true],
            ["Press ⇧ π, 2 and ÷ for the angle, then SIN.", "S rdn 2 div sin"],
            [sayDegrees, openers.hp42s.degrees],
          ],
          ["1.0000"],
        ),
        workedExample(
          "sin 100 in gradians",
          [
            ["Press ⇧ MODES, choose GRD and press EXIT.", `${MODES_MENU} sqrt exit`],
            ["Type 100 and press SIN. 100 gradians are a right angle.", "100 sin"],
            [sayDegrees, openers.hp42s.degrees],
          ],
          ["1.0000"],
        ),
        { note: "The unit stays until you change it, also when you come back another day." },
      ],
    },
    {
      id: "right-triangle",
      title: "Right-angled triangles",
      blocks: [
        { p: "The longest side is the root of the sum of the two squares." },
        { math: "c=\\sqrt{a^2+b^2}" },
        workedExample(
          "The longest side for 3 and 4",
          [["Square 3 and 4 with ⇧ x². Press + and √x.", "3 S sqrt 4 S sqrt add sqrt"]],
          ["x: 5.0000"],
        ),
        workedExample(
          "The angle opposite the side 3",
          [["Divide 3 by 4 and press ⇧ ATAN.", "3 enter 4 div S tan"]],
          ["36.8699"],
          { formula: String.raw`\tan\alpha=\frac34` },
        ),
      ],
    },
    {
      id: "convert-menu",
      title: "Convert angles, times and coordinates",
      blocks: [
        {
          p: "{{shift 5}} opens CONVERT. Times and angles in minutes are typed as H.MMSS: 1.3030 is 1 h 30 min 30 s.",
        },
        screenBlock(CONVERT_MENU, "The first page of CONVERT."),
        table(
          ["Label", "What it does"],
          [
            ["→DG", "Radians to degrees"],
            ["→RD", "Degrees to radians"],
            ["→HR", "Hours, minutes and seconds to hours with decimals"],
            ["→HM", "Hours with decimals to hours, minutes and seconds"],
            ["→RC", "Length in X and angle in Y to the coordinates x and y"],
            ["→PL", "The coordinates x in X and y in Y to length and angle"],
          ],
        ),
        { math: String.raw`r=\sqrt{x^2+y^2}\qquad\tan\theta=\frac{y}{x}` },
        workedExample(
          "180° in radians",
          [["Type 180, press ⇧ CONVERT and choose →RD.", `180 ${CONVERT_MENU} inv`]],
          ["3.1416"],
        ),
        workedExample(
          "2 radians in degrees",
          [["Type 2, press ⇧ CONVERT and choose →DG.", `2 ${CONVERT_MENU} sigma`]],
          ["114.5916"],
        ),
        workedExample(
          "1 h 30 min 30 s in hours",
          [["Type 1.3030, press ⇧ CONVERT and choose →HR.", `1.3030 ${CONVERT_MENU} sqrt`]],
          ["1.5083"],
        ),
        workedExample(
          "2.75 hours in hours and minutes",
          [["Type 2.75, press ⇧ CONVERT and choose →HM.", `2.75 ${CONVERT_MENU} log`]],
          ["2.4500"],
          { result: "2.4500, that is 2 h 45 min" },
        ),
        workedExample(
          "The length and the angle of the point (3, 4)",
          [
            ["Type y first: 4, ENTER, 3.", "4 enter 3"],
            ["Press ⇧ CONVERT, choose →PL and press EXIT.", `${CONVERT_MENU} xeq exit`],
          ],
          ["y: 53.1301", "x: 5.0000"],
          { result: "5.0000 in x:, the length, and 53.1301 in y:, the angle" },
        ),
        workedExample(
          "The point with the length 10 and the angle 30°",
          [
            ["Type the angle first: 30, ENTER, 10.", "30 enter 10"],
            ["Press ⇧ CONVERT, choose →RC and press EXIT.", `${CONVERT_MENU} ln exit`],
          ],
          ["y: 5.0000", "x: 8.6603"],
        ),
        { see: ["degrees-minutes-seconds", "polar-rectangular"] },
      ],
    },
    {
      id: "rounding-functions",
      title: "Parts of numbers and rounding",
      blocks: [
        { p: "The second page of CONVERT takes numbers apart. Press {{shift 5}}, then {{down}}." },
        screenBlock(`${CONVERT_MENU} down`, "Whole part, decimals, rounding, size, sign and remainder."),
        workedExample(
          "The whole part of 7.89",
          [
            [
              "Type 7.89, open the second page of ⇧ CONVERT and choose IP.",
              `7.89 ${CONVERT_MENU} down sigma`,
            ],
          ],
          ["7.0000"],
        ),
        workedExample(
          "The decimals of 7.89",
          [["Type 7.89, open the second page of ⇧ CONVERT and choose FP.", `7.89 ${CONVERT_MENU} down inv`]],
          ["0.8900"],
        ),
        workedExample(
          "Round to what you see",
          [
            [
              "Divide 2 by 3. Open the second page of ⇧ CONVERT and choose RND.",
              `2 enter 3 div ${CONVERT_MENU} down sqrt`,
              true,
            ],
            ["Type 3 and press ×. The rounded number gives a little more than 2.", "3 mul"],
          ],
          ["2.0001"],
        ),
        workedExample(
          "The size of −12",
          [
            [
              "Type 12 and +/−. Open the second page of ⇧ CONVERT and choose ABS.",
              `-12 ${CONVERT_MENU} down log`,
            ],
          ],
          ["x: 12.0000"],
        ),
        workedExample(
          "The sign of −12",
          [
            [
              "Type 12 and +/−. Open the second page of ⇧ CONVERT and choose SGN.",
              `-12 ${CONVERT_MENU} down ln`,
            ],
          ],
          ["-1.0000"],
        ),
        workedExample(
          "The remainder of 17 ÷ 5",
          [
            [
              "Type 17, ENTER and 5. Open the second page of ⇧ CONVERT and choose MOD.",
              `17 enter 5 ${CONVERT_MENU} down xeq`,
            ],
          ],
          ["2.0000"],
        ),
      ],
    },
    {
      id: "probability",
      title: "Combinations and chance",
      blocks: [
        {
          p: "{{shift mul}} opens PROB. CMB counts choices without order, PRM those with order, and N! is the factorial.",
        },
        screenBlock(
          PROB_MENU,
          "GAM is the gamma function. RAN gives a random number, and SED starts its sequence.",
        ),
        { math: String.raw`C(n,k)=\frac{n!}{k!\,(n-k)!}\qquad P(n,k)=\frac{n!}{(n-k)!}` },
        workedExample(
          "Hands of 5 cards out of 52",
          [["Type 52, ENTER and 5. Press ⇧ PROB and choose CMB.", `52 enter 5 ${PROB_MENU} sigma`]],
          ["2,598,960.0000"],
        ),
        workedExample(
          "First, second and third of 10 runners",
          [["Type 10, ENTER and 3. Press ⇧ PROB and choose PRM.", `10 enter 3 ${PROB_MENU} inv`]],
          ["720.0000"],
        ),
        workedExample(
          "5 factorial",
          [["Type 5, press ⇧ PROB and choose N!.", `5 ${PROB_MENU} sqrt`]],
          ["120.0000"],
          {
            formula: String.raw`5!=5\times4\times3\times2\times1`,
          },
        ),
        workedExample(
          "The gamma function of 0.5",
          [["Type 0.5, press ⇧ PROB and choose GAM.", `.5 ${PROB_MENU} log`]],
          ["1.7725"],
          { formula: String.raw`\Gamma\left(\tfrac12\right)=\sqrt\pi` },
        ),
        workedExample(
          "A random number that comes again",
          [
            ["Type 1, press ⇧ PROB and choose SED to start the sequence.", `1 ${PROB_MENU} xeq`],
            ["Choose RAN. After the same start you get the same number.", "ln"],
          ],
          ["0.0236"],
        ),
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        {
          p: "These functions have no key, so you run them by name. Press {{xeq}} and {{shift enter}}, type the name with the top row and press {{enter}}.",
        },
        { math: String.raw`\sinh x=\frac{e^x-e^{-x}}{2}\qquad\cosh x=\frac{e^x+e^{-x}}{2}` },
        workedExample(
          "sinh 1",
          [["Type 1 and press XEQ. Press ⇧ ALPHA, type SINH and press ENTER.", "1 xeq @SINH"]],
          ["1.1752"],
        ),
        workedExample(
          "cosh 1",
          [["Type 1 and press XEQ. Press ⇧ ALPHA, type COSH and press ENTER.", "1 xeq @COSH"]],
          ["1.5431"],
        ),
        workedExample(
          "The number whose tanh is 0.5",
          [["Type 0.5 and press XEQ. Press ⇧ ALPHA, type ATANH and press ENTER.", ".5 xeq @ATANH"]],
          ["0.5493"],
        ),
        {
          note: "A letter takes two keys of the top row: its group, then the letter. The chapter on ALPHA mode shows it step by step.",
        },
      ],
    },
    {
      id: "catalog-functions",
      title: "More functions in the CATALOG",
      blocks: [
        {
          p: "{{shift add}} opens the CATALOG. FCN lists every function in the order of its name, and {{down}} turns the page.",
        },
        table(
          ["Name", "What it does"],
          [
            ["%CH", "The change from Y to X in percent"],
            ["HMS+ and HMS-", "Add and subtract times written H.MMSS"],
            ["LN1+X", "ln(1 + X), exact also for a very small X"],
            ["E↑X-1", "eˣ − 1, exact also for a very small X"],
            ["R↑", "Rolls the stack up"],
            ["X<>", "Swaps X with a register or a variable"],
            ["SIZE", "Sets how many registers there are"],
          ],
        ),
        workedExample(
          "From 80 to 100 in percent",
          [
            [
              "Type 80, ENTER and 100. Press ⇧ CATALOG, choose FCN, then %CH.",
              `80 enter 100 ${CATALOG_MENU} sigma inv`,
            ],
          ],
          ["25.0000"],
        ),
        workedExample(
          "1 h 45 min 30 s plus 2 h 30 min 45 s",
          [
            ["Type 1.4530, ENTER and 2.3045.", "1.4530 enter 2.3045"],
            [
              "Press XEQ and ⇧ ALPHA, type HMS and + and press ENTER.",
              "xeq S enter inv sqrt sqrt log ln inv add enter",
            ],
          ],
          ["4.1615"],
          { result: "4.1615, that is 4 h 16 min 15 s" },
        ),
      ],
    },
  ],
};
