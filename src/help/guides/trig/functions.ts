/*
 * Holds help guides on what can be done with the trigonometric functions: drawing them, taking
 * reciprocals, changing coordinates, reading exact values and using their hyperbolic relatives.
 * Each guide works one example through on the models it covers, and the set of models differs from
 * guide to guide. Sentences and key runs are paired by step, and the shared runs from openers
 * prepare the calculator before the example's own keys. Later steps of a method continue from the
 * state that earlier ones leave, such as a chosen mode, a drawn graph or numbers on the stack, so
 * their order can't be changed freely.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The steps of graph-sine-wave depend on one another. Old functions are cleared before sin x is
 * typed, so the new formula goes into an empty list, and the graph must be drawn before trace or a
 * maximum search has a curve to work on. The peak comes from two kinds of step. On ti84 the reader
 * types π ÷ 2 while tracing, so the x is given and the calculator supplies Y=1. On casiocg the
 * search starts with the peak at −3π/2, about −4.71, and the closing right key moves on to the one
 * at 1.570796327.
 */
export const functions: readonly Guide[] = [
  {
    id: "graph-sine-wave",
    title: "Graph a sine wave",
    course: "trig",
    summary: "Draw y = sin x in a window that suits it, and find its highest point.",
    tags: ["sine curve", "sinusoid", "period", "amplitude", "ZTrig", "wave", "cosine curve"],
    intro: [
      "The sine curve rises to 1, falls to −1 and repeats itself every 2π. Its first peak to the right of zero stands at x = π/2, about 1.57.",
      "Sine curves are drawn in radians. In degrees, the standard window shows an almost flat line.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Choose radians and function graphs, and switch old statistics plots off. Then clear old functions and enter sin x.",
            `mode down down left enter down left left enter 2nd mode ${openers.ti84.noStatisticsPlots} ${openers.ti84.emptyFunctions} sin xt rparen`,
          ),
          step("Draw it in the window for trigonometry, ZTrig.", "zoom 7"),
          step("Trace the curve and type π ÷ 2 to jump to the peak.", "trace 2nd pow div 2 enter"),
        ],
        expect: ["Y1=sin(X)", "X=1.570796327 Y=1"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Choose radians, clear old functions and enter sin x.",
            `${openers.casiocg.radians} ${openers.casiocg.functionGraphs} sin xt rparen exe`,
          ),
          step("Choose the TRIG window and draw.", "shift f3 f2 exit f6"),
          step(
            "Take MAX from the G-SOLV menu. It finds a peak on the left first, so go on to the next one.",
            "shift f5 f2 right",
          ),
        ],
        expect: ["MAX X=1.570796327 Y=1"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions and enter sin x.",
            `${openers.nspire.functionGraphs} sin xvar rparen enter`,
          ),
          step("Choose the Trig zoom.", "menu 2 2"),
          step("Open Analyze Graph and choose Maximum.", "menu 4 3"),
        ],
        expect: ["maximum x=1.5708 y=1"],
      },
    ],
    tips: [
      "In y = 3 sin x the wave is three times as high. In y = sin 3x it repeats three times as often.",
      "For the cosine curve, do the same with cos x. Its peak stands at x = 0.",
    ],
    related: ["sin-cos-tan", "graph-a-function", "zoom-graph"],
  },
  {
    id: "reciprocal-trig",
    title: "Find a secant, cosecant or cotangent",
    course: "trig",
    summary: "Get the three ratios that have no key of their own.",
    tags: ["sec", "csc", "cot", "reciprocal", "one over cosine", "cosec", "1/cos"],
    intro: [
      "Each of them is 1 divided by a ratio that has a key: sec x = 1 / cos x, csc x = 1 / sin x and cot x = 1 / tan x.",
      "The cosine of 60° is one half, so the secant of 60° is 2.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Switch to degrees.", openers.ti84.degrees),
          step("Type the cosine of 60° and take its reciprocal.", "cos 6 0 rparen inv enter"),
        ],
        expect: ["cos(60)⁻¹ 2"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees, type the cosine of 60° and take its reciprocal.",
            `${openers.ti30.degrees} cos 6 0 rparen xinv enter`,
          ),
        ],
        expect: ["cos(60)⁻¹ 2"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees, type the cosine of 60° and take its reciprocal.",
            `${openers.casio991.degrees} cos 6 0 rparen xinv eq`,
          ),
        ],
        expect: ["cos(60)⁻¹ 2"],
      },
      {
        model: "casiocg",
        steps: [
          step("Switch to degrees and type the cosine of 60°.", `${openers.casiocg.degrees} cos 6 0 rparen`),
          step("Take its reciprocal.", "shift rparen exe"),
        ],
        expect: ["cos(60)⁻¹ 2"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees and divide 1 by the cosine of 60°. Then go back to radians.",
            `${openers.nspire.degrees} 1 div cos 6 0 rparen enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["1/cos(60) 2"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees, find the cosine of 60° and take its reciprocal.",
            `${openers.hp15c.degrees} 6 0 cos inv`,
          ),
        ],
        expect: ["2.0000"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Switch to degrees, find the cosine of 60° and take its reciprocal.",
            `${openers.hp42s.degrees} 6 0 cos inv`,
          ),
        ],
        expect: ["x: 2.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Switch to degrees and find the cosine of 60°.", `${openers.hp48.degrees} 6 0 cos`),
          step("Take its reciprocal.", "lshift div"),
        ],
        expect: ["1: 2"],
      },
    ],
    tips: [
      "cos⁻¹ is something else: it turns a ratio back into an angle.",
      "Mind the pairs: the secant belongs to the cosine, and the cosecant to the sine.",
    ],
    related: ["sin-cos-tan", "inverse-trig"],
  },
  {
    id: "polar-rectangular",
    title: "Convert a point to polar coordinates",
    course: "trig",
    summary: "Find how far a point is from the origin, and in which direction.",
    tags: ["polar", "rectangular", "r and θ", "Pol", "Rec", "magnitude and direction", "vector", "Cartesian"],
    intro: [
      "A point can be given by x and y, or by its distance r from the origin and its angle θ from the x-axis.",
      "The point (3, 4) is 5 away from the origin, at an angle of about 53.1°.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Switch to degrees. Take R►Pr from the ANGLE menu and give it the point (3, 4). This is the distance.",
            `${openers.ti84.degrees} 2nd apps 5 3 comma 4 rparen enter`,
          ),
          step("R►Pθ gives the angle.", "2nd apps 6 3 comma 4 rparen enter"),
        ],
        expect: ["R►Pr(3,4) 5", "R►Pθ(3,4) 53.13010235"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees. Choose Pol and give it the point (3, 4).",
            `${openers.casio991.degrees} shift add 3 shift rparen 4 rparen eq`,
          ),
        ],
        expect: ["r=5, θ=53.13010235"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Switch to degrees. Take Pol from the ANGLE menu and give it the point (3, 4). The distance comes first, then the angle.",
            `${openers.casiocg.degrees} optn f6 f3 f3 3 comma 4 rparen exe`,
          ),
        ],
        expect: ["Pol(3,4) {5,53.13010235}"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees. Find the distance with the Pythagorean theorem.",
            `${openers.nspire.degrees} ctrl sq 3 sq add 4 sq enter`,
          ),
          step(
            "Find the angle: the inverse tangent of y ÷ x. Then go back to radians.",
            `ctrl tan 4 div 3 rparen ctrl enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["√(3²+4²) 5", "tan⁻¹(4/3) 53.1301"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees. Key in y first, then x, and convert with →P. You see the distance, 5.",
            `${openers.hp15c.degrees} 4 enter 3 g 1`,
          ),
          step("Swap to see the angle.", "swap"),
        ],
        expect: ["5.0000 53.1301"],
      },
      {
        model: "hp42s",
        steps: [
          step("Switch to degrees. Key in y first, then x.", `${openers.hp42s.degrees} 4 enter 3`),
          step(
            "Choose →PL in the CONVERT menu, then leave the menu. The distance is in x, the angle in y.",
            "shift 5 xeq exit",
          ),
        ],
        expect: ["y: 53.1301", "x: 5.0000"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Switch to degrees. Join 3 and 4 to one complex number and take its length.",
            `${openers.hp48.degrees} 3 enter 4 lshift 1 lshift mul`,
          ),
          step("Find the angle: the inverse tangent of y ÷ x.", "4 enter 3 div lshift tan"),
        ],
        expect: ["2: 5", "1: 53.1301023541"],
      },
    ],
    tips: [
      "If x is negative, tan⁻¹(y/x) points the wrong way. Add 180° to it.",
      "To go back, x is r × cos θ and y is r × sin θ.",
    ],
    related: ["complex-numbers", "inverse-trig", "distance-between-points"],
  },
  {
    id: "unit-circle-values",
    title: "Get exact values from the unit circle",
    course: "trig",
    summary: "See the sines of 30°, 45° and 60° as fractions and roots.",
    tags: ["exact value", "special angles", "30 45 60", "surd", "√3/2", "reference angle"],
    intro: [
      "Some angles have exact sines: 1/2 for 30°, √2/2 for 45° and √3/2 for 60°. The cosines are the same three in the opposite order.",
      "Some models show these values as they are. On the others, work out the root as well and compare the decimals.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Switch to degrees and work out the sine of 60°.",
            `${openers.ti84.degrees} sin 6 0 rparen enter`,
          ),
          step("Work out √3 ÷ 2. It is the same number.", "2nd sq 3 rparen div 2 enter"),
        ],
        expect: ["sin(60) .8660254038", "√(3)/2 .8660254038"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Switch to degrees and work out the sines of 30°, 45° and 60°.",
            `${openers.ti30.degrees} sin 3 0 rparen enter sin 4 5 rparen enter sin 6 0 rparen enter`,
          ),
        ],
        expect: ["√2/2", "sin(60) √3/2"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch to degrees and work out the sines of 30°, 45° and 60°.",
            `${openers.casio991.degrees} sin 3 0 rparen eq sin 4 5 rparen eq sin 6 0 rparen eq`,
          ),
        ],
        expect: ["sin(60) √3/2"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Switch to degrees and work out the sines of 30°, 45° and 60°.",
            `${openers.casiocg.degrees} sin 3 0 rparen exe sin 4 5 rparen exe sin 6 0 rparen exe`,
          ),
        ],
        expect: ["sin(45) √2/2", "sin(60) √3/2"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Switch to degrees and work out the sines of 30°, 45° and 60°. Then go back to radians.",
            `${openers.nspire.degrees} sin 3 0 rparen enter sin 4 5 rparen enter sin 6 0 rparen enter ${openers.nspire.radiansAgain}`,
          ),
        ],
        expect: ["sin(30) 1/2", "sin(45) √2/2", "sin(60) √3/2"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Switch to degrees and find the sine of 60°. It is 0.8660.",
            `${openers.hp15c.degrees} 6 0 sin`,
          ),
          step("Work out √3 ÷ 2. It is the same number.", "3 sqrt 2 div"),
        ],
        expect: ["0.8660 0.8660"],
      },
    ],
    tips: [
      "To remember the sines, write √1/2, √2/2 and √3/2 for 30°, 45° and 60°.",
      "In the other quarters of the circle the same values come back, some of them with a minus.",
    ],
    related: ["sin-cos-tan", "degrees-radians-convert"],
  },
  {
    id: "hyperbolic-functions",
    title: "Use hyperbolic functions",
    course: "trig",
    summary: "Find sinh, cosh and tanh of a number.",
    tags: ["sinh", "cosh", "tanh", "catenary", "HYP", "hanging chain"],
    intro: [
      "The hyperbolic sine is sinh x = (eˣ − e⁻ˣ) / 2, and cosh x has a plus in the middle. A chain that hangs between two posts has the shape of cosh.",
      "The example is sinh 2, about 3.627.",
    ],
    methods: [
      {
        model: "ti30",
        steps: [step("Take sinh from the HYP menu and work out sinh 2.", "2nd pi 1 2 rparen enter")],
        expect: ["sinh(2) 3.626860408"],
      },
      {
        model: "casio991",
        steps: [step("Take sinh from the hyperbolic menu and work out sinh 2.", "hyp 1 2 rparen eq")],
        expect: ["sinh(2) 3.626860408"],
      },
      {
        model: "casiocg",
        steps: [step("Take sinh from the HYPRBL menu and work out sinh 2.", "optn f5 f1 2 rparen exe")],
        expect: ["sinh(2) 3.626860408"],
      },
      {
        model: "hp15c",
        steps: [step("Key in 2, then press HYP before the sine.", "2 f gto sin")],
        expect: ["3.6269"],
        notes: ["For the way back, use HYP⁻¹ with the sine: g GTO SIN."],
      },
    ],
    tips: ["The angle mode doesn't matter here: x is a number, not an angle."],
    related: ["natural-log-and-e", "sin-cos-tan"],
  },
];
