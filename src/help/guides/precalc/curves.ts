/*
 * Shows how to draw a parametric and a polar curve and read one point from it on three graphing
 * models. Control runs in a fixed order: set the graph type, clear the old curve, enter the
 * formula, draw, then trace to a typed parameter. The graph type comes first because it decides
 * which formulas the editor accepts and whether the ti84 xt key types T or θ. Setup keys come from
 * the shared openers and the two ti84 constants, while the curve's own keys are written here. In
 * the template strings, the spaces around placeholders keep neighbouring key names apart.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { ti84ParametricGraphs, ti84PolarGraphs } from "./keys.ts";

/**
 * Both traces stop at π/2, where the cosine is 0: the ellipse gives x = 4 × 0 = 0 and y = 3 × 1 =
 * 3, and the cardioid gives r = 2 + 2 × 0 = 2. This needs radians; in degrees, 4 cos 1.57° is
 * almost 4, and the trace would miss the expected point. The polar results look different because
 * casiocg reports r=2, while ti84 and nspire give the same point as x 0, y 2. On casiocg and
 * nspire the instructions mention clearing the first curve but the keys written here have no
 * clear, so that part rests on the opener.
 */
export const curves: readonly Guide[] = [
  {
    id: "parametric-graphs",
    title: "Graph a parametric curve",
    course: "precalc",
    summary: "Draw a curve whose x and y both depend on t.",
    tags: ["x(t)", "y(t)", "ellipse", "parameter", "path", "motion"],
    intro: [
      "In a parametric curve, x and y each have their own formula with the same t. You can think of t as time, and of the curve as the path of a moving point.",
      "With x = 4 cos t and y = 3 sin t the point runs round an ellipse. At t = π/2 it is at the top, (0, 3).",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose radians and PAR, the parametric graphs, on the mode screen.", ti84ParametricGraphs),
          step(
            "Switch old statistics plots off and clear the first curve. Then enter 4 cos T for x and 3 sin T for y.",
            `${openers.ti84.noStatisticsPlots} yeq clear 4 cos xt rparen enter clear 3 sin xt rparen`,
          ),
          step("Draw the curve, trace it and type π ÷ 2 for T.", "zoom 6 trace 2nd pow div 2 enter"),
        ],
        expect: ["T=1.570796327", "X=0 Y=3"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Choose radians and parametric graphs, and clear the first curve. Then enter 4 cos T for x and 3 sin T for y.",
            `${openers.casiocg.radians} ${openers.casiocg.parametricGraphs} 4 cos xt rparen exe 3 sin xt rparen exe`,
          ),
          step(
            "Draw the curve in the INITIAL window, trace it and type π ÷ 2 for T.",
            "shift f3 f1 exit f6 shift f1 shift ee div 2 exe",
          ),
        ],
        expect: ["T=1.570796327", "X=0 Y=3"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, choose parametric graphs and clear the first curve. Then enter 4 cos t for x and 3 sin t for y.",
            `${openers.nspire.parametricGraphs} 4 cos t rparen down 3 sin t rparen enter`,
          ),
          step(
            "Choose the standard zoom, trace the curve and type 0.5π for t.",
            "menu 2 1 menu 3 0 dot 5 pi enter",
          ),
        ],
        expect: ["x1(t)=4·cos(t)", "t=1.5708 x=0 y=3"],
      },
    ],
    tips: [
      "The calculator keeps the graph type. For ordinary graphs, choose FUNC on Classic Graphing 84, Y= on Natural Color Graphing, or Function on Classic CAS.",
      "With the same number before cos and sin you get a circle.",
    ],
    related: ["polar-graphs", "graph-sine-wave"],
  },
  {
    id: "polar-graphs",
    title: "Graph a polar curve",
    course: "precalc",
    summary: "Draw a curve whose distance from the middle depends on the angle.",
    tags: ["r(θ)", "cardioid", "rose", "spiral", "theta", "polar coordinates", "heart curve"],
    intro: [
      "In a polar graph, each angle θ has a distance r from the origin. The curve goes round the middle, nearer or farther as the formula says.",
      "The curve r = 2 + 2 cos θ looks like a heart on its side. It is called a cardioid. At θ = π/2 the distance is 2.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose radians and POL, the polar graphs, on the mode screen.", ti84PolarGraphs),
          step(
            "Switch old statistics plots off, clear the first curve and enter 2 + 2 cos θ.",
            `${openers.ti84.noStatisticsPlots} yeq clear 2 add 2 cos xt rparen`,
          ),
          step("Draw the curve, trace it and type π ÷ 2 for θ.", "zoom 6 trace 2nd pow div 2 enter"),
        ],
        expect: ["θ=1.570796327", "X=0 Y=2"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Choose radians and polar graphs, clear the first curve and enter 2 + 2 cos θ.",
            `${openers.casiocg.radians} ${openers.casiocg.polarGraphs} 2 add 2 cos xt rparen exe`,
          ),
          step("Draw the curve in the INITIAL window.", "shift f3 f1 exit f6"),
          step("Trace it and type π ÷ 2 for θ.", "shift f1 shift ee div 2 exe"),
        ],
        expect: ["r1=2+2cos(θ)", "θ=1.570796327 r=2"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, choose polar graphs, clear the first curve and enter 2 + 2 cos θ.",
            `${openers.nspire.polarGraphs} 2 add 2 cos theta rparen enter`,
          ),
          step(
            "Choose the standard zoom, trace the curve and type 0.5π for θ.",
            "menu 2 1 menu 3 0 dot 5 pi enter",
          ),
        ],
        expect: ["θ=1.5708 x=0 y=2"],
      },
    ],
    tips: [
      "Try r = 4 sin 3θ for a rose with three petals, or r = θ for a spiral.",
      "The calculator keeps the graph type. For ordinary graphs, choose FUNC on Classic Graphing 84, Y= on Natural Color Graphing, or Function on Classic CAS.",
    ],
    related: ["parametric-graphs", "polar-rectangular"],
  },
];
