/**
 * Holds the English texts of the 3D graphing lab, from its controls and messages to the name,
 * summary and explanation of each example. The texts are split over several flat objects because
 * `english` in index.ts spreads some of them mid-list and the others at its very end, and that
 * order is the one translations follow. The keys also serve as types: `LabKey` is built from them,
 * so renaming one affects its callers, the translation tables and sometimes the preset ids. Parts
 * in braces, such as `{n}` or `{x0}`, are filled by `labText`, and a name without a matching
 * parameter stays visible as typed.
 */
export const graph3d = {
  "lab.g3.intro": "Type a surface in X and Y, like X^2−Y^2. Tap the surface to trace a point.",
  "lab.g3.mode": "What to graph",
  "lab.g3.mode.surface": "z = f(x, y)",
  "lab.g3.mode.param": "Parametric surface",
  "lab.g3.mode.curve": "Space curve",
  "lab.g3.aria": "3D graph",
  "lab.g3.window": "x from {x0} to {x1}, y from {y0} to {y1}, z from {z0} to {z1}.",
  "lab.g3.gaps": "{n} points are undefined and left as gaps.",
  "lab.g3.colormap": "Color by height",
  "lab.g3.wire": "Wireframe",
  "lab.g3.contours": "Contour lines",
  "lab.g3.trace": "Trace",
  "lab.g3.traceHint": "Tap the first surface to move the point, or use the sliders.",
  "lab.g3.surfaces": "Surfaces",
  "lab.g3.add": "+ Add a surface",
  "lab.g3.syntax": "Use X and Y (calculator style): XY means X·Y, √( ), sin( ), e^( ), π.",
  "lab.g3.domain": "Domain",
} as const;

/**
 * What follows `lab.g3.p.` is the id of an example: `PresetId` in surfaces/presets.ts is derived
 * from these keys, so "lab.g3.p.saddle" allows the id "saddle", and removing a key here makes a
 * preset with that id a type error. The visible name is independent of the id and can be reworded
 * freely. The two may even seem to disagree: the id "cone" is shown as Dome, as its formula is the
 * upper half of a ball, while "funnel" is shown as Cone.
 */
export const presets = {
  "lab.g3.p.saddle": "Saddle",
  "lab.g3.p.paraboloid": "Paraboloid",
  "lab.g3.p.sinc": "Wave rings",
  "lab.g3.p.ripples": "Ripples",
  "lab.g3.p.monkey": "Monkey saddle",
  "lab.g3.p.cone": "Dome",
  "lab.g3.p.sphere": "Sphere",
  "lab.g3.p.torus": "Torus",
  "lab.g3.p.mobius": "Möbius strip",
  "lab.g3.p.helix": "Helix",
  "lab.g3.p.trefoil": "Trefoil knot",
  "lab.g3.p.conical": "Conical spiral",
  "lab.g3.p.plane": "Slope",
  "lab.g3.p.valley": "Valley",
  "lab.g3.p.funnel": "Cone",
} as const;

/**
 * The long text explains only z = f(x, y), where each point of the floor has at most one height.
 * That fits the surface presets but not the parametric ones: over the middle of its floor circle,
 * for example, the sphere has the two heights 1 and −1. However long it is, the text must stay one
 * line with single spaces, or the test of the English texts fails.
 */
export const gallery = {
  "lab.g3.gal.title": "3D graph examples",
  "lab.g3.gal.start": "Start here",
  "lab.g3.gal.more": "More examples",
  "lab.g3.gal.howTitle": "How to read a 3D graph",
  "lab.g3.gal.how":
    "The x and y axes lie flat, like a floor, and z is the height. Every point (x, y) on the floor is lifted up to the height z = f(x, y), and all those lifted points together form a surface. Drag to turn it around.",
  "lab.g3.gal.open": "Open {name}",
} as const;

/**
 * These two keys share their prefixes with the texts in `presetExplanations`, where an example's
 * id stands in place of `h`. An example with the id "h" would therefore collide with the headings,
 * and a key type made from the prefix `lab.g3.why.` contains "h" next to the real ids.
 */
export const explanationHeadings = {
  "lab.g3.why.h": "The math behind it",
  "lab.g3.look.h": "Try this",
} as const;

/**
 * One sentence for each key in `presets`, under the same id. The starter examples come first, from
 * plane to helix, and the others follow. `PresetId` comes from the names alone, so it doesn't
 * notice when a new example has no summary here; looked up at run time, a key without a text is
 * returned as the text itself.
 */
export const presetNotes = {
  "lab.g3.short.plane": "A tilted flat sheet with a slope in two directions.",
  "lab.g3.short.valley": "A parabola stretched into a half-pipe.",
  "lab.g3.short.paraboloid": "A bowl: height grows with distance from the center.",
  "lab.g3.short.saddle": "Curves up in one direction and down in the other.",
  "lab.g3.short.funnel": "Height equals the distance from the center.",
  "lab.g3.short.sinc": "Rings spreading out like ripples in water.",
  "lab.g3.short.sphere": "Two angles, like latitude and longitude, make a ball.",
  "lab.g3.short.helix": "A curve with one input that spirals up like a spring.",
  "lab.g3.short.ripples": "Rings that fade away as they spread.",
  "lab.g3.short.monkey": "A saddle with room for two legs and a tail.",
  "lab.g3.short.cone": "The top half of a ball, cut off by a square root.",
  "lab.g3.short.torus": "A doughnut made from two circling angles.",
  "lab.g3.short.mobius": "A twisted strip with only one side.",
  "lab.g3.short.trefoil": "A path that weaves over and under itself.",
  "lab.g3.short.conical": "A spiral that widens as it climbs.",
} as const;

/**
 * Each example has a pair: `why` explains the shape and `look` suggests something to try. Both
 * quote formulas and ranges from surfaces/presets.ts, and nothing but care keeps them in step. The
 * helix text promises three turns because T runs to 6π and one turn takes 2π; the torus text says
 * 1.3 to 2.7 because its formula contains 2 + 0.7cos(V), thus 2 − 0.7 and 2 + 0.7. What the reader
 * should type is in calculator style, as X^2, while the explanations use x².
 */
export const presetExplanations = {
  "lab.g3.why.plane":
    "In z = 0.5x + 0.25y, each step of 1 in the x direction raises the surface by 0.5, and each step of 1 in the y direction raises it by 0.25. The two slopes are the same everywhere, so the surface is flat: a plane.",
  "lab.g3.look.plane":
    "Turn on Trace and move x by 1 while y stays the same: z rises by 0.5. Then change 0.25 to −0.25 and watch the sheet tip the other way.",
  "lab.g3.why.valley":
    "The formula z = x² has no y in it, so y can't change the height. Every cut across the valley is the same parabola, and side by side these parabolas form a half-pipe.",
  "lab.g3.look.valley":
    "Turn on Trace and move only the y slider: z stays the same. Then type X^2+Y in place of X^2, and the valley runs downhill.",
  "lab.g3.why.paraboloid":
    "By the Pythagorean theorem, x² + y² is the square of the distance from the center. All points at the same distance have the same height, so every level cut is a circle, and the bowl gets steeper as you go out.",
  "lab.g3.look.paraboloid":
    "Look at the contour lines on the floor: the circles lie closer together where the bowl is steeper. Then type X^2+4Y^2 and see them become ellipses.",
  "lab.g3.why.saddle":
    "Along the x-axis y is 0 and the height is x², a parabola that opens up. Along the y-axis x is 0 and the height is −y², a parabola that opens down. The center is flat, yet it is neither a highest nor a lowest point: it is a saddle point.",
  "lab.g3.look.saddle":
    "Set Trace to (0, 0). Move x and the height rises; go back and move y, and it falls. The two contour lines that cross in the middle are where x² = y².",
  "lab.g3.why.funnel":
    "√(x² + y²) is the distance from the center, so the height grows by 1 for every step of 1 outward, in every direction. The slope never changes, and that makes straight sides and a sharp tip: a cone.",
  "lab.g3.look.funnel":
    "Compare the contour lines with those of the paraboloid: here the circles are evenly spaced. Then type 2√(X^2+Y^2) for a cone that is twice as steep.",
  "lab.g3.why.sinc":
    "The distance from the center, √(x² + y²), goes into a sine. The height therefore swings between −1 and 1 as you walk outward, and it is the same all the way around each circle. Those circles are the rings.",
  "lab.g3.look.sinc":
    "Turn on Trace, set y to 0 and move x: the first crest comes at π/2 ≈ 1.57, the next one 2π further out. Then multiply the root by 2 and count the rings.",
  "lab.g3.why.sphere":
    "U is the angle measured down from the top and V is the angle around, like latitude and longitude on a globe. sin(U) is the radius of the circle at that height, and cos(U) is the height itself. Since sin² + cos² = 1, every point is exactly 1 away from the center.",
  "lab.g3.look.sphere":
    "Set V max to π and half of the ball disappears. Then set V max back to 2π and U max to π/2: only the upper half is left.",
  "lab.g3.why.helix":
    "cos(T) and sin(T) go around a circle while the height T/(2π) grows steadily. After one full turn, when T has grown by 2π, the curve is back above where it started, exactly 1 higher.",
  "lab.g3.look.helix":
    "T max is 6π, which makes three turns. Set it to 10π for five turns, or change z to T/π to pull the spring apart.",
  "lab.g3.why.ripples":
    "The cosine of x² + y² makes the rings. Dividing by 1 + x² + y² makes them smaller the farther out they are: at the center the division is by 1, at the edge by a large number.",
  "lab.g3.look.ripples":
    "Turn on Wireframe to see the rings through one another. Then delete the division, so that only cos(X^2+Y^2) is left, and the rings no longer fade.",
  "lab.g3.why.monkey":
    "Going once around the center, x³ − 3xy² rises three times and falls three times. An ordinary saddle has two dips, one for each leg; this one has a third, for the monkey's tail.",
  "lab.g3.look.monkey":
    "Look at it from above and count the dips with the contour lines: three go down and three go up, 60° apart.",
  "lab.g3.why.cone":
    "Squaring z = √(4 − x² − y²) gives x² + y² + z² = 4, a ball of radius 2. A square root is never negative, so only the upper half appears. Outside the circle x² + y² = 4 the number under the root is negative, and there is no surface.",
  "lab.g3.look.cone":
    "Read below the picture how many points are undefined. Then add a surface and type −√(4-X^2-Y^2): it is the lower half of the ball.",
  "lab.g3.why.torus":
    "V draws a small circle (radius 0.7), and U carries this circle around a large one (radius 2). The distance from the axis, 2 + 0.7cos(V), changes between 1.3 and 2.7, and that leaves the hole.",
  "lab.g3.look.torus":
    "Set U max to π to see half a doughnut and the small circle at its ends. Turn on Wireframe to see both kinds of circles.",
  "lab.g3.why.mobius":
    "V runs across the strip and U goes once around. The strip turns with half the angle, U/2, so after one full round it has made only half a turn: its top edge meets its bottom edge, and both sides become one.",
  "lab.g3.look.mobius":
    "Follow the strip around with your finger and turn the picture as you go: you come back on the other side without crossing an edge.",
  "lab.g3.why.trefoil":
    "Two circling motions are added, one of them twice as fast, and together they draw three loops. Meanwhile −sin(3T) moves up and down three times, so at each crossing one strand passes above the other. The result can't be untied without cutting it.",
  "lab.g3.look.trefoil":
    "Look at it from above to see the three loops. Then type 0 for z: the curve lies flat and runs through itself.",
  "lab.g3.why.conical":
    "cos(4T) and sin(4T) go around as in a helix, but both are multiplied by T. The radius T/6 therefore grows together with the height T/6, and the curve winds around a cone.",
  "lab.g3.look.conical":
    "Change z to 0 and look from above: a flat spiral with evenly spaced turns. Then replace 4T by 8T in x and y for twice as many turns.",
} as const;
