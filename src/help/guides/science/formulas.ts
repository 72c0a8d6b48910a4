/*
 * Holds science guides that each put numbers into one formula, from molar mass to kinetic energy,
 * and work it out on several calculators. The introduction sets the numbers, the methods type them
 * in the way each model wants, and the tips add a check or a common variation. The same numbers
 * therefore appear in the prose, the step texts, the key strings and the expected displays, and a
 * change to one of them has to reach all four. The graphing and fraction models take the formula
 * as it is written, while the RPN model builds it from partial results on the stack.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * Expected displays for ti84 and casio991 hold the last expression and its result; those for hp15c
 * hold only the number, with four decimals. When a model appears twice in one guide, a label tells
 * the methods apart. On the ti84, the half-life exponent needs its parentheses: without them, 80 ×
 * 0.5^12 ÷ 5 gives 0.00390625 instead of 15.157. In the hp15c circuit, typing 12 pushes the 68.75
 * Ω up, so the swap is needed to get 12 ÷ 68.75 = 0.1745 and not 5.729. In its pH method, the
 * first chs negates the exponent being typed, the second the finished logarithm.
 */
export const formulas: readonly Guide[] = [
  {
    id: "molar-mass",
    title: "Work out a molar mass",
    course: "science",
    summary: "Add up the atoms of a molecule to find what one mole of it weighs.",
    tags: [
      "molecular weight",
      "glucose",
      "g/mol",
      "mole",
      "atomic mass",
      "periodic table",
      "formula",
      "stoichiometry",
    ],
    intro: [
      "Glucose is C₆H₁₂O₆: 6 atoms of carbon, 12 of hydrogen and 6 of oxygen. Their molar masses are 12.011, 1.008 and 15.999 grams per mole.",
      "Multiply each mass by its number of atoms and add the three parts. You find the masses in the reference library:",
    ],
    steps: [
      "Open the reference library and choose Chemistry toolkit. On the Periodic table tab, choose an element to see its mass.",
      "To check your result, type C6H12O6 on the Molar mass tab.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Start with the carbon.", "6 mul 1 2 dot 0 1 1 enter"),
          step("Add the hydrogen.", "add 1 2 mul 1 dot 0 0 8 enter"),
          step("Add the oxygen.", "add 6 mul 1 5 dot 9 9 9 enter"),
        ],
        expect: ["Ans+6*15.999 180.156"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Type all three parts in one line.",
            "6 mul 1 2 dot 0 1 1 add 1 2 mul 1 dot 0 0 8 add 6 mul 1 5 dot 9 9 9",
          ),
          step("Work it out and switch from the fraction to the decimal number.", "eq sd"),
        ],
        expect: ["6×12.011+12×1.008+6×15.999 180.156"],
      },
      {
        model: "hp15c",
        steps: [
          step("Start with the carbon.", "6 enter 1 2 dot 0 1 1 mul"),
          step("Add the hydrogen.", "1 2 enter 1 dot 0 0 8 mul add"),
          step("Add the oxygen.", "6 enter 1 5 dot 9 9 9 mul add"),
        ],
        expect: ["180.1560"],
      },
    ],
    tips: [
      "One mole of glucose weighs 180.156 g. To turn grams into moles, divide by this number.",
      "In a formula such as Ca(OH)₂, the 2 counts for everything in the parentheses: two O and two H.",
    ],
    related: ["significant-figures", "ideal-gas-law"],
  },
  {
    id: "ideal-gas-law",
    title: "Use the ideal gas law",
    course: "science",
    summary: "Find the volume of a gas from its amount, temperature and pressure.",
    tags: ["PV = nRT", "gas constant", "volume", "pressure", "temperature", "mole", "kelvin", "litres"],
    intro: [
      "The ideal gas law is PV = nRT. Divide by the pressure P, and you have the volume: V = nRT ÷ P.",
      "Take 2 moles of gas at 300 kelvin and 100 kilopascals. With R = 8.314, the volume comes out in litres.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type n × R × T ÷ P.", "2 mul 8 dot 3 1 4 mul 3 0 0 div 1 0 0"),
          step("Work it out.", "enter"),
        ],
        expect: ["2*8.314*300/100 49.884"],
      },
      {
        model: "casio991",
        steps: [
          step("Type n × R × T ÷ P.", "2 mul 8 dot 3 1 4 mul 3 0 0 div 1 0 0"),
          step("Work it out and switch from the fraction to the decimal number.", "eq sd"),
        ],
        expect: ["2×8.314×300÷100 49.884"],
      },
      {
        model: "hp15c",
        steps: [
          step("Multiply n, R and T.", "2 enter 8 dot 3 1 4 mul 3 0 0 mul"),
          step("Divide by the pressure.", "1 0 0 div"),
        ],
        expect: ["49.8840"],
      },
    ],
    tips: [
      "The temperature must be in kelvin. Add 273.15 to degrees Celsius.",
      "If your pressure is in atmospheres, use R = 0.08206 to get litres.",
    ],
    related: ["physical-constants", "molar-mass", "unit-conversions"],
  },
  {
    id: "kinematics",
    title: "Find distance and speed under acceleration",
    course: "science",
    summary: "See how far a cart rolls while it speeds up, and how fast it is at the end.",
    tags: [
      "motion",
      "velocity",
      "acceleration",
      "SUVAT",
      "displacement",
      "equations of motion",
      "cart",
      "free fall",
    ],
    intro: [
      "A cart rolls at 5 m/s. Then it speeds up by 2 m/s every second, for 4 seconds.",
      "The distance is the starting speed × the time, plus half the acceleration × the time squared. The final speed is the starting speed plus the acceleration × the time.",
    ],
    methods: [
      {
        model: "ti84",
        label: "distance",
        steps: [
          step("Type 5 × 4 + 0.5 × 2 × 4².", "5 mul 4 add 0 dot 5 mul 2 mul 4 sq"),
          step("Work it out. The cart rolls 36 metres.", "enter"),
        ],
        expect: ["5*4+0.5*2*4² 36"],
      },
      {
        model: "ti84",
        label: "final speed",
        steps: [
          step("Type 5 + 2 × 4.", "5 add 2 mul 4"),
          step("Work it out. The cart ends at 13 m/s.", "enter"),
        ],
        expect: ["5+2*4 13"],
      },
      {
        model: "casio991",
        label: "distance",
        steps: [step("Work out 5 × 4 + 0.5 × 2 × 4².", "5 mul 4 add 0 dot 5 mul 2 mul 4 sq eq")],
        expect: ["5×4+0.5×2×4² 36"],
      },
      {
        model: "casio991",
        label: "final speed",
        steps: [step("Work out 5 + 2 × 4.", "5 add 2 mul 4 eq")],
        expect: ["5+2×4 13"],
      },
    ],
    tips: [
      "Check it with the average speed. Halfway between 5 and 13 is 9 m/s, and 9 × 4 makes 36 metres.",
      "When something slows down, its acceleration is negative.",
    ],
    related: ["energy-equations", "square-roots"],
  },
  {
    id: "ph-and-logs",
    title: "Work out a pH value",
    course: "science",
    summary: "Go from the concentration of hydrogen ions to the pH, and back.",
    tags: [
      "acid",
      "base",
      "alkaline",
      "hydrogen ions",
      "logarithm",
      "concentration",
      "H+",
      "antilog",
      "acidity",
    ],
    intro: [
      "The pH is the negative logarithm of the hydrogen-ion concentration: pH = −log[H⁺]. To go back, raise 10 to the power of −pH.",
      "A soft drink has 2.5 × 10⁻⁴ moles of hydrogen ions in each litre.",
    ],
    methods: [
      {
        model: "ti84",
        label: "concentration to pH",
        steps: [
          step("Type the negative logarithm of 2.5 × 10⁻⁴.", "neg log 2 dot 5 2nd comma neg 4 rparen"),
          step("Work it out. The pH is about 3.6.", "enter"),
        ],
        expect: ["⁻log(2.5ᴇ⁻4) 3.602059991"],
      },
      {
        model: "ti84",
        label: "pH to concentration",
        steps: [step("Raise 10 to the power of −3.6.", "2nd log neg 3 dot 6 rparen enter")],
        expect: ["10^(⁻3.6) 2.511886432E⁻4"],
      },
      {
        model: "casio991",
        steps: [step("Work out the negative logarithm of 2.5 × 10⁻⁴.", "neg log 2 dot 5 ee neg 4 rparen eq")],
        expect: ["-log(2.5ᴇ-4) 3.602059991"],
      },
      {
        model: "hp15c",
        steps: [
          step("Key in the concentration.", "2 dot 5 eex 4 chs"),
          step("Take the common logarithm and change its sign.", "g 10x chs"),
        ],
        expect: ["3.6021"],
      },
    ],
    tips: [
      "A pH below 7 means acid, above 7 alkaline.",
      "One step down in pH means ten times as many hydrogen ions.",
    ],
    related: ["logarithms", "scientific-notation", "natural-log-and-e"],
  },
  {
    id: "half-life",
    title: "Calculate with a half-life",
    course: "science",
    summary: "Find out how much of a radioactive substance is left after some days.",
    tags: [
      "radioactive",
      "decay",
      "isotope",
      "exponential",
      "half life",
      "nuclear",
      "carbon dating",
      "medicine",
    ],
    intro: [
      "A substance has a half-life of 5 days: every 5 days, half of it is gone. You start with 80 grams. How much is left after 12 days?",
      "Twelve days are 12 ÷ 5 half-lives. So multiply 80 by 0.5 to the power of 12 ÷ 5.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type it with the exponent in parentheses.", "8 0 mul 0 dot 5 pow lparen 1 2 div 5 rparen"),
          step("Work it out.", "enter"),
        ],
        expect: ["80*0.5^(12/5) 15.15716567"],
      },
      {
        model: "casio991",
        steps: [step("Type it with 12 ÷ 5 as the exponent.", "8 0 mul 0 dot 5 pow 1 2 div 5 eq")],
        expect: ["80×0.5^(12÷5) 15.15716567"],
      },
      {
        model: "hp15c",
        steps: [
          step("Raise 0.5 to the power of 12 ÷ 5.", "dot 5 enter 1 2 enter 5 div yx"),
          step("Multiply by the 80 grams.", "8 0 mul"),
        ],
        expect: ["15.1572"],
      },
    ],
    tips: [
      "Check that it makes sense: after 10 days 20 grams are left, so after 12 days it must be less.",
      "Use the same unit for both times, such as days.",
    ],
    related: ["exponential-growth", "powers-and-exponents", "logarithms"],
  },
  {
    id: "ohms-law",
    title: "Find resistance and current in a circuit",
    course: "science",
    summary: "Combine two parallel resistors and use Ohm's law to see how much current flows.",
    tags: [
      "Ohm's law",
      "V = IR",
      "resistor",
      "parallel",
      "voltage",
      "ampere",
      "electricity",
      "reciprocal",
      "circuit",
    ],
    intro: [
      "Two resistors of 100 Ω and 220 Ω are connected side by side to a battery of 12 V.",
      "For parallel resistors, add the reciprocals and take the reciprocal of the sum: 1 ÷ (1 ÷ 100 + 1 ÷ 220).",
      "Ohm's law then gives the current: the voltage divided by the resistance.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Combine the two resistors.", "1 div lparen 1 div 1 0 0 add 1 div 2 2 0 rparen enter"),
          step("Divide the 12 volts by this answer.", "1 2 div 2nd neg enter"),
        ],
        expect: ["12/Ans .1745454545"],
        result: ".1745454545: a current of about 0.17 A flows through the 68.75 Ω of both resistors.",
      },
      {
        model: "casio991",
        steps: [
          step(
            "Combine the two resistors and switch from the fraction to the decimal number.",
            "1 div lparen 1 div 1 0 0 add 1 div 2 2 0 rparen eq sd",
          ),
          step("Divide the 12 volts by this answer.", "1 2 div ans eq sd"),
        ],
        expect: ["12÷Ans 0.1745454545"],
      },
      {
        model: "hp15c",
        steps: [
          step("Combine the two resistors with the 1/x key.", "1 0 0 inv 2 2 0 inv add inv"),
          step("Divide the 12 volts by this answer.", "1 2 swap div"),
        ],
        expect: ["0.1745"],
      },
    ],
    tips: [
      "Parallel resistors always have less resistance together than the smallest of them alone.",
      "If the resistors are connected one after the other, add them: 100 + 220 is 320 Ω.",
    ],
    related: ["energy-equations", "use-parentheses"],
  },
  {
    id: "energy-equations",
    title: "Work out kinetic and potential energy",
    course: "science",
    summary: "Find the energy of a moving car and of a weight that you lift.",
    tags: ["joule", "½mv²", "mgh", "mass", "speed", "height", "gravity", "physics"],
    intro: [
      "A moving car has kinetic energy: half its mass × its speed squared. This one has a mass of 1,200 kg and drives at 20 m/s.",
      "A lifted weight has potential energy: its mass × 9.81 × its height. Here you lift 50 kg by 3 metres. Both energies are in joules.",
    ],
    methods: [
      {
        model: "ti84",
        label: "kinetic energy",
        steps: [
          step("Type 0.5 × 1200 × 20².", "0 dot 5 mul 1 2 0 0 mul 2 0 sq"),
          step("Work it out.", "enter"),
        ],
        expect: ["0.5*1200*20² 240000"],
      },
      {
        model: "ti84",
        label: "potential energy",
        steps: [step("Work out 50 × 9.81 × 3.", "5 0 mul 9 dot 8 1 mul 3 enter")],
        expect: ["50*9.81*3 1471.5"],
      },
      {
        model: "casio991",
        steps: [step("Work out the car's 0.5 × 1200 × 20².", "0 dot 5 mul 1 2 0 0 mul 2 0 sq eq")],
        expect: ["0.5×1200×20² 240000"],
      },
      {
        model: "hp15c",
        steps: [
          step("Square the car's speed.", "2 0 g sqrt"),
          step("Multiply by its mass and take half.", "1 2 0 0 mul 2 div"),
        ],
        expect: ["240,000.0000"],
      },
    ],
    tips: [
      "At twice the speed, a car has four times the energy. That is why it needs so much more room to stop.",
      "If you know the speed in km/h, divide it by 3.6 first to get m/s.",
    ],
    related: ["kinematics", "ohms-law", "physical-constants"],
  },
];
