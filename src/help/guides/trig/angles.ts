/*
 * Holds help guides on angle units and on going between angles and ratios, as plain data built
 * once when the module loads. A guide explains one task with one worked example, then repeats that
 * example per calculator model. Each call to step pairs a sentence for the reader with the keys
 * that carry it out, written as names with spaces between them. Key runs that set the angle unit
 * come from openers, so the guides share one spelling of them per model. The expect strings record
 * the display that the keys lead to, so sentence, keys and display have to change together.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The angle mode outlives a calculation, so steps that depend on it set it first instead of
 * trusting what the reader left behind. An opener is a piece of key text: it is either a whole
 * step or the front of a longer one, joined by a space. That space matters, because without it the
 * last key of the opener and the first key of the sum would merge into one unknown name. The
 * opener also has to come before the sum, since the mode is applied when the sum is worked out:
 * the sine of 30 gives .5 in degrees but about −0.988 in radians.
 */
export const angles: readonly Guide[] = [
  {
    id: "set-angle-mode",
    title: "Set the calculator to degrees",
    course: "trig",
    summary: "Choose degrees as the angle unit, and check the setting with a sine that you know.",
    tags: [
      "DEG",
      "RAD",
      "angle unit",
      "switch to radian mode",
      "wrong answer",
      "how do I change to degrees or radians",
      "gradians",
    ],
    intro: [
      "An angle can be given in degrees or in radians. The calculator can't see which one you mean, so it goes by its angle mode.",
      "The sine of 30° is one half, which makes a good check. If you get −0.988 instead, the calculator is in radians.",
    ],
    methods: [
      {
        model: "ti84",
        stays: true,
        steps: [
          step("Choose DEGREE on the mode screen.", openers.ti84.degrees),
          step("Check it: the sine of 30° is one half.", "sin 3 0 rparen enter"),
        ],
        expect: ["sin(30) .5"],
      },
      {
        model: "ti30",
        stays: true,
        steps: [
          step("Choose DEG on the mode screen.", openers.ti30.degrees),
          step("Check it: the sine of 30° is one half.", "sin 3 0 rparen enter"),
        ],
        expect: ["sin(30) 1/2"],
      },
      {
        model: "casio991",
        stays: true,
        steps: [
          step("Open the setup menu, then Angle Unit, and choose Degree.", openers.casio991.degrees),
          step("Check it: the sine of 30° is one half.", "sin 3 0 rparen eq"),
        ],
        expect: ["sin(30) 1/2"],
      },
      {
        model: "casiocg",
        stays: true,
        steps: [
          step("Open the SET UP list, go down to Angle and choose Deg.", openers.casiocg.degrees),
          step("Check it: the sine of 30° is one half.", "sin 3 0 rparen exe"),
        ],
        expect: ["sin(30) 1/2"],
      },
      {
        model: "nspire",
        steps: [
          step("Open the settings and change the angle from Radian to Degree.", openers.nspire.degrees),
          step(
            "Check it: the sine of 30° is one half. Then change back to Radian, the unit for graphs and calculus.",
            `sin 3 0 rparen enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["sin(30) 1/2"],
      },
      {
        model: "hp15c",
        stays: true,
        steps: [
          step(
            "Switch complex numbers off, since they always count in radians. Then choose DEG.",
            `g 5 8 ${openers.hp15c.degrees}`,
          ),
          step("Check it: the sine of 30° is one half.", "3 0 sin"),
        ],
        expect: ["0.5000"],
        notes: ["A new RPN Scientific 15 is in degrees already. For radians, press g 8."],
      },
      {
        model: "hp42s",
        stays: true,
        steps: [
          step("Open the MODES menu and choose DEG.", openers.hp42s.degrees),
          step("Check it: the sine of 30° is one half.", "3 0 sin"),
        ],
        expect: ["x: 0.5000"],
      },
      {
        model: "hp48",
        stays: true,
        steps: [
          step("Open the MODE menu and choose DEG.", openers.hp48.degrees),
          step("Check it: the sine of 30° is one half.", "3 0 sin"),
        ],
        expect: ["1: .5"],
        notes: ["A new RPN Power 48 is in radians. RAD stands beside DEG in the same menu."],
      },
    ],
    tips: [
      "Most models show DEG or RAD on the display. Look there first when a sine seems wrong.",
      "The calculator keeps this setting. Go back to radians before you draw sine or cosine curves, and for calculus.",
    ],
    related: ["sin-cos-tan", "degrees-radians-convert"],
  },
  {
    id: "sin-cos-tan",
    title: "Find a sine, cosine or tangent",
    course: "trig",
    summary: "Get the three ratios of an angle in degrees.",
    tags: [
      "SOH CAH TOA",
      "how do I use sin, cos and tan",
      "opposite",
      "adjacent",
      "hypotenuse",
      "trigonometry",
      "degrees",
      "SOHCAHTOA",
    ],
    intro: [
      "In a right triangle, each angle has three ratios. The sine is opposite over hypotenuse, the cosine adjacent over hypotenuse, and the tangent opposite over adjacent.",
      "For 35° they are about 0.574, 0.819 and 0.700, whatever the size of the triangle.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step(
            "Work out the sine, the cosine and the tangent of 35°.",
            "sin 3 5 rparen enter cos 3 5 rparen enter tan 3 5 rparen enter",
          ),
        ],
        expect: ["sin(35) .5735764364", "cos(35) .8191520443", "tan(35) .7002075382"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees, then work out the sine, the cosine and the tangent of 35°.",
            `${openers.ti30.degrees} sin 3 5 rparen enter cos 3 5 rparen enter tan 3 5 rparen enter`,
          ),
        ],
        expect: ["tan(35) 0.7002075382"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees and work out the sine of 35°. It is about 0.574.",
            `${openers.casio991.degrees} sin 3 5 rparen eq`,
          ),
          step("Go on with the cosine, then the tangent.", "cos 3 5 rparen eq tan 3 5 rparen eq"),
        ],
        expect: ["tan(35) 0.7002075382"],
      },
      {
        model: "casiocg",
        steps: [
          step("Switch to degrees.", openers.casiocg.degrees),
          step(
            "Work out the sine, the cosine and the tangent of 35°.",
            "sin 3 5 rparen exe cos 3 5 rparen exe tan 3 5 rparen exe",
          ),
        ],
        expect: ["0.5735764364", "cos(35) 0.8191520443", "tan(35) 0.7002075382"],
      },
      {
        model: "nspire",
        steps: [
          step("Switch to degrees.", openers.nspire.degrees),
          step(
            "Work out the sine, the cosine and the tangent of 35° as decimals. Then go back to radians.",
            `sin 3 5 rparen ctrl enter cos 3 5 rparen ctrl enter tan 3 5 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["sin(35) 0.573576", "cos(35) 0.819152", "tan(35) 0.700208"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees and work out the sine of 35°. It is about 0.574.",
            `${openers.hp15c.degrees} 3 5 sin`,
          ),
          step("Go on with the cosine, then the tangent.", "3 5 cos 3 5 tan"),
        ],
        expect: ["0.7002"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees, then work out the sine, the cosine and the tangent of 35°.",
            `${openers.hp42s.degrees} 3 5 sin 3 5 cos 3 5 tan`,
          ),
        ],
        expect: ["y: 0.8192", "x: 0.7002"],
      },
      {
        model: "hp48",
        steps: [
          step("Switch to degrees.", openers.hp48.degrees),
          step("Work out the sine, the cosine and the tangent of 35°.", "3 5 sin 3 5 cos 3 5 tan"),
        ],
        expect: ["3: .573576436351", "2: .819152044289", "1: .70020753821"],
      },
    ],
    tips: [
      "Sine and cosine always lie between −1 and 1. A tangent can have any size.",
      "A right angle has no tangent. Most models show an error for it.",
    ],
    related: ["set-angle-mode", "inverse-trig", "unit-circle-values"],
  },
  {
    id: "inverse-trig",
    title: "Find an angle from a ratio",
    course: "trig",
    summary: "Go back from a sine, cosine or tangent to the angle.",
    tags: [
      "arctan",
      "arcsin",
      "arccos",
      "inverse tangent",
      "inverse sine",
      "inverse cosine",
      "tan⁻¹",
      "slope angle",
      "steepness",
    ],
    intro: [
      "Sine, cosine and tangent turn an angle into a ratio. The inverse functions sin⁻¹, cos⁻¹ and tan⁻¹ turn the ratio back into the angle.",
      "A roof rises 3 m over a distance of 4 m. The tangent of its angle is 3/4, so the angle is tan⁻¹(3/4), about 36.9°.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step("Work out the angle whose tangent is 3/4.", "2nd tan 3 div 4 rparen enter"),
        ],
        expect: ["tan⁻¹(3/4) 36.86989765"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees and work out the angle whose tangent is 3/4.",
            `${openers.ti30.degrees} 2nd tan 3 div 4 rparen enter`,
          ),
        ],
        expect: ["tan⁻¹(3÷4) 36.86989765"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees and work out the angle whose tangent is 3/4.",
            `${openers.casio991.degrees} shift tan 3 div 4 rparen eq`,
          ),
        ],
        expect: ["tan⁻¹(3÷4) 36.86989765"],
      },
      {
        model: "casiocg",
        steps: [
          step("Switch to degrees.", openers.casiocg.degrees),
          step("Work out the angle whose tangent is 3/4.", "shift tan 3 div 4 rparen exe"),
        ],
        expect: ["tan⁻¹(3÷4) 36.86989765"],
      },
      {
        model: "nspire",
        steps: [
          step("Switch to degrees.", openers.nspire.degrees),
          step(
            "Work out the angle whose tangent is 3/4, as a decimal. Then go back to radians.",
            `ctrl tan 3 div 4 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["tan⁻¹(3/4) 36.8699"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees, divide 3 by 4 and take the inverse tangent.",
            `${openers.hp15c.degrees} 3 enter 4 div g tan`,
          ),
        ],
        expect: ["36.8699"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees, divide 3 by 4 and take the inverse tangent.",
            `${openers.hp42s.degrees} 3 enter 4 div shift tan`,
          ),
        ],
        expect: ["x: 36.8699"],
      },
      {
        model: "hp48",
        steps: [
          step("Switch to degrees.", openers.hp48.degrees),
          step("Divide 3 by 4 and take the inverse tangent.", "3 enter 4 div lshift tan"),
        ],
        expect: ["1: 36.8698976458"],
      },
    ],
    tips: [
      "sin⁻¹ and cos⁻¹ need a number from −1 to 1. Anything else gives an error.",
      "tan⁻¹ is not 1 ÷ tan. The small −1 stands for the way back.",
    ],
    related: ["sin-cos-tan", "solve-right-triangle", "reciprocal-trig"],
  },
  {
    id: "degrees-radians-convert",
    title: "Convert between degrees and radians",
    course: "trig",
    summary: "Turn an angle in degrees into radians, or radians into degrees.",
    tags: ["π", "pi", "arc length", "convert angles", "degrees to radians", "180 degrees", "radian measure"],
    intro: [
      "Half a turn is 180° or π radians. So multiply degrees by π/180 to get radians, and radians by 180/π to get degrees.",
      "The example is one sixth of a turn: 60°, which is π/3 or about 1.047 radians.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Switch to radians, the unit of the answer. Type 60 and take the degree mark from the ANGLE menu.",
            `${openers.ti84.radians} 6 0 2nd apps 1`,
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["60° 1.047197551"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees, the unit of the answer. Type π ÷ 3 in parentheses and take the radian mark from the Angle Unit menu.",
            `${openers.casio991.degrees} lparen shift ee div 3 rparen optn 2 2`,
          ),
          step("Work it out. You get degrees.", "eq"),
        ],
        expect: ["(π÷3)ʳ 60"],
      },
      {
        model: "casiocg",
        steps: [
          step("Type 60 × π ÷ 180.", "6 0 mul shift ee div 1 8 0"),
          step("Work it out. The answer keeps its π.", "exe"),
        ],
        expect: ["60×π÷180 π/3"],
      },
      {
        model: "nspire",
        steps: [
          step("With the calculator in radians, type 60 and a degree mark.", "6 0 ctrl dot"),
          step("Work it out. The answer keeps its π.", "enter"),
        ],
        expect: ["60° π/3"],
      },
      {
        model: "hp15c",
        steps: [step("Key in 60 and convert it with →RAD.", "6 0 f 3")],
        expect: ["1.0472"],
        notes: ["For the way back, press g 3. Both work in every angle mode."],
      },
      {
        model: "hp42s",
        steps: [step("Key in 60, open the CONVERT menu and choose →RD.", "6 0 shift 5 inv")],
        expect: ["x: 1.0472"],
      },
      {
        model: "hp48",
        steps: [step("Multiply 60 by π and divide by 180.", "6 0 enter rshift tan mul 1 8 0 div")],
        expect: ["1: 'π/3'"],
        notes: ["→NUM turns the answer into a decimal."],
      },
    ],
    tips: ["Quick check: 1 radian is a little over 57°."],
    related: ["set-angle-mode", "unit-circle-values"],
  },
];
