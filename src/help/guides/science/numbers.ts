/*
 * Holds science guides about writing, rounding and converting numbers, each with one example
 * worked on three calculators. Some of them change the display format on purpose, and that setting
 * outlives the method, so the expected results depend on what was chosen before. The ti84 methods
 * that switch the format switch it back within their own steps, after the answer has been worked
 * out. For the other two models, later examples begin with a shared opener where they need a known
 * format. Guides that also use the reference library have their own list of plain steps, and their
 * introduction ends with a colon to lead into it.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

// The guides to notations leave two models in theirs, so those that follow them or are linked there set the normal one.
const { fourDecimals } = openers.hp15c;
/**
 * Goes in front of the number keys, because the setting has to be in place before the result is
 * shown. The rounding guide leaves this model in Sci with 3 digits, where 4567.89 appears as
 * 4.57×10^3. In that format, two moles of molecules would show as 1.20×10^24 and not as the
 * expected 1.2044×10^24, and the energy in a gram as 8.99×10^13 and not as 8.988004×10^13. It is
 * pasted into a template string with a space behind it, so it must stay a string of key names.
 */
const { normalNotation } = openers.casio991;

/**
 * Cursor keys in the ti84 mode screen are counted. For SCI with two decimals, the left presses
 * first reach the start of each row; then one right lands on SCI, and three rights from FLOAT pass
 * 0 and 1 to reach 2. The way back counts from exactly those positions, so both sequences change
 * together. Restoring comes after enter because an answer already on the screen keeps its format.
 * On the hp15c, enter must close 6.022 × 10²³ before the 2, or that digit would go into the
 * exponent. The speed example runs 60 × 1609.344 = 96560.64, then ÷ 3600 = 26.8224.
 */
export const numbers: readonly Guide[] = [
  {
    id: "scientific-notation",
    title: "Enter very large and very small numbers",
    course: "science",
    summary: "Type a number with a power of ten, such as 6.022 × 10²³, and calculate with it.",
    tags: [
      "EE",
      "EXP",
      "EEX",
      "power of ten",
      "exponent",
      "standard form",
      "Avogadro",
      "how do I convert to scientific notation",
    ],
    intro: [
      "One mole of water has 6.022 × 10²³ molecules. Written out, that number has 24 digits, so you enter it with a power of ten.",
      "How many molecules are in two moles? Double the number.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Key in 6.022, then EE and the exponent 23.", "6 dot 0 2 2 2nd comma 2 3"),
          step("Double it. The E in the answer means × 10 to the power of.", "mul 2 enter"),
        ],
        expect: ["6.022ᴇ23*2 1.2044E24"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Set the normal way to show numbers. Then key in 6.022, the power of ten and the exponent 23.",
            `${normalNotation} 6 dot 0 2 2 ee 2 3`,
          ),
          step("Double it.", "mul 2 eq"),
        ],
        expect: ["6.022ᴇ23×2 1.2044×10^24"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Show four decimals. Then key in 6.022, EEX and the exponent 23.",
            `${fourDecimals} 6 dot 0 2 2 eex 2 3 enter`,
          ),
          step("Double it. The exponent stands at the right of the display.", "2 mul"),
        ],
        expect: ["1.2044 24"],
      },
    ],
    tips: [
      "For a very small number, make the exponent negative: 1.6 × 10⁻¹⁹ has the exponent −19.",
      "Use the power-of-ten key and not × 10. It keeps the number together when you divide by it.",
    ],
    related: ["engineering-notation", "significant-figures", "physical-constants"],
  },
  {
    id: "engineering-notation",
    title: "Show numbers in thousands and millions",
    course: "science",
    summary: "Let the exponent go in steps of three, to match kilo, mega and milli.",
    tags: ["ENG", "engineering notation", "kilo", "mega", "milli", "micro", "prefix", "exponent"],
    intro: [
      "A resistor has 47,000 ohms. In engineering notation that is 47 × 10³, and you can read off 47 kilo-ohms. The exponent is always a multiple of 3, as the prefixes are.",
    ],
    methods: [
      {
        model: "casio991",
        steps: [step("Enter 47,000.", "4 7 0 0 0 eq"), step("Show it with an exponent of 3.", "eng")],
        expect: ["47×10^3"],
        notes: ["Press S⇔D to see the plain number again."],
      },
      {
        model: "ti84",
        steps: [
          step("Choose ENG in the mode screen.", "mode right right enter 2nd mode"),
          step(
            "Enter 47,000, then go back to NORMAL. The answer stays as it is.",
            `4 7 0 0 0 enter ${openers.ti84.normalNotation}`,
          ),
        ],
        expect: ["47000 47E3"],
        notes: [
          "In step 2, the keys from MODE on bring NORMAL back. Leave them out if you want more answers in ENG.",
        ],
      },
      {
        model: "hp15c",
        steps: [
          step("Enter 47,000.", "4 7 0 0 0 enter"),
          step("Choose engineering notation with two digits after the first.", "f 9 2"),
        ],
        expect: ["47.0 03"],
        notes: ["To go back to four decimals, press f, FIX and 4."],
      },
    ],
    tips: ["The exponent 3 is kilo, 6 is mega and 9 is giga. −3 is milli, −6 is micro and −9 is nano."],
    related: ["scientific-notation", "unit-conversions"],
  },
  {
    id: "significant-figures",
    title: "Round to significant figures",
    course: "science",
    summary: "Show a result with as many digits as your measurement deserves.",
    tags: ["sig figs", "precision", "rounding", "SCI", "accuracy", "measurement"],
    intro: [
      "Significant figures are the digits that you know from measuring. Zeros at the front don't count: 0.0045 has two significant figures.",
      "In scientific notation there is one digit before the point. So two decimals show three significant figures.",
      "Here 4567.89 is rounded to three significant figures. The reference library can also count the figures for you:",
    ],
    steps: [
      "Open the reference library and choose Chemistry toolkit.",
      "On the Sig figs tab, type a measured number. The digits that count are marked.",
      "In the Expression field, type a calculation such as 4.56 × 1.4. You see the rounded result, 6.4, and the reason for it.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "In the mode screen, choose SCI and two decimals.",
            "mode left left right enter down left left left right right right enter 2nd mode",
          ),
          step(
            "Enter 4567.89, then go back to NORMAL and FLOAT. The answer stays as it is.",
            "4 5 6 7 dot 8 9 enter mode left enter down left left left enter 2nd mode",
          ),
        ],
        expect: ["4567.89 4.57E3"],
        notes: [
          "In step 2, the keys from MODE on bring NORMAL and FLOAT back. Leave them out if you want more answers in this format.",
        ],
      },
      {
        model: "casio991",
        steps: [
          step("In the setup menu, choose Sci with 3 digits.", "shift menu 3 2 3"),
          step("Enter 4567.89 and switch from the fraction to the decimal number.", "4 5 6 7 dot 8 9 eq sd"),
        ],
        expect: ["4567.89 4.57×10^3"],
        notes: ["To go back to normal numbers, press SHIFT and SETUP, then 3, 3 and 1."],
      },
      {
        model: "hp15c",
        steps: [
          step("Enter 4567.89.", "4 5 6 7 dot 8 9 enter"),
          step("Choose scientific notation with two decimals.", "f 8 2"),
        ],
        expect: ["4.57 03"],
      },
    ],
    tips: [
      "Round only the final answer. The calculator keeps all digits and goes on with them.",
      "On RPN Scientific 15, press f, FIX and 4 to go back to four decimals.",
    ],
    related: ["scientific-notation", "rounding-and-display-format"],
  },
  {
    id: "physical-constants",
    title: "Calculate with physical constants",
    course: "science",
    summary: "Use the speed of light to find the energy in one gram of matter.",
    tags: [
      "speed of light",
      "E = mc²",
      "Einstein",
      "Planck",
      "Avogadro",
      "constant",
      "energy",
      "mass",
      "CODATA",
    ],
    intro: [
      "Einstein's formula E = mc² gives the energy in a mass. The speed of light c is about 2.998 × 10⁸ metres per second.",
      "Use kilograms for the mass, and the energy comes out in joules. One gram is 0.001 kg. The reference library knows this constant and many others:",
    ],
    steps: [
      "Open the reference library and choose Physics units & constants. Press Constants to see their values.",
      "Press Unit calculator and type 1 g * [c]^2 to J. It puts in the constant and takes care of the units.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Type 0.001 × c², with c in parentheses.",
            "0 dot 0 0 1 mul lparen 2 dot 9 9 8 2nd comma 8 rparen sq",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["0.001*(2.998ᴇ8)² 8.988004E13"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Set the normal way to show numbers. Then type 0.001 × c², with c in parentheses.",
            `${normalNotation} 0 dot 0 0 1 mul lparen 2 dot 9 9 8 ee 8 rparen sq`,
          ),
          step("Work it out.", "eq"),
        ],
        expect: ["0.001×(2.998ᴇ8)² 8.988004×10^13"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Show four decimals. Then key in c and square it.",
            `${fourDecimals} 2 dot 9 9 8 eex 8 g sqrt`,
          ),
          step("Multiply by the mass of 0.001 kg.", "dot 0 0 1 mul"),
        ],
        expect: ["8.9880 13"],
      },
    ],
    tips: [
      "The answer is about 9 × 10¹³ joules. You would have to burn more than 2,000 tonnes of oil to get as much.",
      "If you need a constant several times, store it in a variable.",
    ],
    related: ["scientific-notation", "store-variables", "unit-conversions"],
  },
  {
    id: "unit-conversions",
    title: "Convert units step by step",
    course: "science",
    summary: "Turn miles per hour into metres per second with one factor for each unit.",
    tags: [
      "mph",
      "m/s",
      "km/h",
      "metric",
      "conversion factor",
      "dimensional analysis",
      "speed",
      "how do I convert units",
      "inches to cm",
    ],
    intro: [
      "A car drives at 60 miles per hour. A mile has 1609.344 metres and an hour has 3600 seconds. So multiply by 1609.344 and divide by 3600.",
      "The reference library converts units too:",
    ],
    steps: [
      "Open the reference library and choose Physics units & constants. Under Unit calculator, type 60 mi/h to m/s.",
      "For lengths, masses, volumes, pressures and the like, choose Chemistry toolkit and its Units tab.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type the speed with both factors.", "6 0 mul 1 6 0 9 dot 3 4 4 div 3 6 0 0"),
          step("Work it out.", "enter"),
        ],
        expect: ["60*1609.344/3600 26.8224"],
      },
      {
        model: "casio991",
        steps: [
          step("Type the speed with both factors.", "6 0 mul 1 6 0 9 dot 3 4 4 div 3 6 0 0"),
          step("Work it out and switch from the fraction to the decimal number.", "eq sd"),
        ],
        expect: ["60×1609.344÷3600 26.8224"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Show four decimals. Then turn the miles into metres.",
            `${fourDecimals} 6 0 enter 1 6 0 9 dot 3 4 4 mul`,
          ),
          step("Divide by the seconds in an hour.", "3 6 0 0 div"),
        ],
        expect: ["26.8224"],
      },
    ],
    tips: [
      "Write the units next to the numbers and cross out those that cancel. What is left must be the unit you want.",
      "To go the other way, swap × and ÷.",
    ],
    related: ["physical-constants", "engineering-notation", "degrees-radians-convert"],
  },
];
