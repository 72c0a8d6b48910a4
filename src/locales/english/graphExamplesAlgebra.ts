/**
 * Graph examples from the first line to roots: title, description, the mathematics behind it, what to look for.
 * The numbers in these texts come from each example's functions and window.
 */
export const graphExamplesAlgebra = {
  "graphEx.start-const.t": "A flat line: y = 3",
  "graphEx.start-const.d": "A constant gives a flat line.",
  "graphEx.start-const.why":
    "The equation says that y is 3 and never mentions x. So every point with the height 3 belongs to the graph, whatever its x is. The slope is 0.",
  "graphEx.start-const.look": "Trace along the line: x changes, but y stays 3.",
  "graphEx.start-identity.t": "y = x",
  "graphEx.start-identity.d": "The height of each point equals its x.",
  "graphEx.start-identity.why":
    "Whatever you put in for x comes out as y, so (1, 1), (2, 2) and (3, 3) are all on the graph. Each step to the right is one step up: the slope is 1.",
  "graphEx.start-identity.look": "The line passes through the origin (0, 0), halfway between the two axes.",
  "graphEx.start-slope.t": "A steeper line: y = 2x",
  "graphEx.start-slope.d": "Doubling x makes the line climb twice as fast.",
  "graphEx.start-slope.why":
    "The number in front of x is the slope. Here each step to the right raises y by 2 instead of 1, so the line is steeper than y = x.",
  "graphEx.start-slope.look":
    "Start at (0, 0) and go 1 right and 2 up. You are on the line again, at (1, 2).",
  "graphEx.start-shift.t": "A line moved up: y = x + 2",
  "graphEx.start-shift.d": "Adding a number lifts the whole line.",
  "graphEx.start-shift.why":
    "Every height is 2 bigger than on y = x. The slope is still 1, so the line keeps its tilt and only its position changes.",
  "graphEx.start-shift.look":
    "The line crosses the y-axis at (0, 2). This crossing is called the y-intercept.",
  "graphEx.start-neg.t": "A falling line: y = -x",
  "graphEx.start-neg.d": "A minus sign turns the line downhill.",
  "graphEx.start-neg.why":
    "Every height is the opposite of x, so y goes down while x goes up. The slope is -1: each step to the right is one step down.",
  "graphEx.start-neg.look": "The line still passes through (0, 0), but now it falls from left to right.",
  "graphEx.start-square.t": "Squaring: y = x^2",
  "graphEx.start-square.d": "Squaring x bends the line into a U-shape.",
  "graphEx.start-square.why":
    "A square is never negative: 3 and -3 both give 9. So the graph rises on both sides, and its left half mirrors its right half. This curve is called a parabola.",
  "graphEx.start-square.look":
    "The lowest point is (0, 0). Compare the heights at x = 2 and x = -2: both are 4.",
  "graphEx.start-sqrt.t": "Square root: y = √x",
  "graphEx.start-sqrt.d": "The curve starts at 0 and rises more and more slowly.",
  "graphEx.start-sqrt.why":
    "The square root undoes squaring: √9 is 3, because 3² is 9. No real number has a negative square, so there is no graph to the left of 0.",
  "graphEx.start-sqrt.look": "The curve begins at (0, 0) and passes through (1, 1), (4, 2) and (9, 3).",
  "graphEx.start-recip.t": "One over x: y = 1/x",
  "graphEx.start-recip.d": "The graph comes in two separate branches.",
  "graphEx.start-recip.why":
    "Dividing 1 by a large number gives a small one, and dividing 1 by a small number gives a large one. Dividing by 0 is impossible, so the graph breaks at x = 0.",
  "graphEx.start-recip.look":
    "The branches come close to both axes but never touch them. A line like that is called an asymptote.",
  "graphEx.start-abs.t": "Absolute value: y = |x|",
  "graphEx.start-abs.d": "The distance from zero makes a V-shape.",
  "graphEx.start-abs.why":
    "The absolute value tells how far a number is from 0, so |3| and |-3| are both 3. The right arm is the line y = x, the left arm is y = -x.",
  "graphEx.start-abs.look": "Two straight arms meet in a sharp corner at (0, 0).",
  "graphEx.start-sin.t": "A wave: y = sin(x)",
  "graphEx.start-sin.d": "Sine makes a wave that repeats forever.",
  "graphEx.start-sin.why":
    "Think of a point going around a circle of radius 1. Sine is its height, so it swings between -1 and 1 and starts over after each full turn, which is 2π or about 6.28.",
  "graphEx.start-sin.look":
    "The wave starts at (0, 0), reaches 1 near x = 1.57 and is back at 0 near x = 3.14.",

  "graphEx.lin-slope.t": "Slope",
  "graphEx.lin-slope.d": "y = 2x, y = x and y = 0.5x, from steep to gentle.",
  "graphEx.lin-slope.why":
    "Slope is rise over run: how much y changes when x grows by 1. All three lines pass through (0, 0), so only the slope tells them apart.",
  "graphEx.lin-slope.look":
    "At x = 4 the heights are 8, 4 and 2. The bigger the slope, the steeper the line.",
  "graphEx.lin-intercept.t": "y-intercept",
  "graphEx.lin-intercept.d": "y = x + 2, y = -x + 2 and y = 3x + 2 share one point.",
  "graphEx.lin-intercept.why":
    "In y = mx + b, putting in x = 0 leaves y = b. All three lines have b = 2, so they all cross the y-axis at (0, 2), whatever their slope is.",
  "graphEx.lin-intercept.look": "Find the one point that all three lines share. It is on the y-axis.",
  "graphEx.lin-parallel.t": "Parallel lines",
  "graphEx.lin-parallel.d": "y = 2x + 3, y = 2x and y = 2x - 3 never meet.",
  "graphEx.lin-parallel.why":
    "All three lines have the slope 2, so they climb at the same rate. The gap between them stays the same everywhere, and that is why they never cross.",
  "graphEx.lin-parallel.look": "Go straight down from one line to the next: the height always drops by 3.",
  "graphEx.lin-perp.t": "Perpendicular lines",
  "graphEx.lin-perp.d": "y = 2x + 1 and y = -x/2 + 1 cross at a right angle.",
  "graphEx.lin-perp.why":
    "Lines are perpendicular when their slopes multiply to -1. Here 2 × (-1/2) = -1: one line goes 1 right and 2 up, the other goes 2 right and 1 down.",
  "graphEx.lin-perp.look":
    "They cross at (0, 1). The corner looks square because both axes have about the same scale.",
  "graphEx.lin-system.t": "Where two lines meet",
  "graphEx.lin-system.d": "y = x + 1 and y = -x + 5 cross in one point.",
  "graphEx.lin-system.why":
    "A point on both lines makes both equations true at once. x + 1 = -x + 5 gives 2x = 4, so x = 2 and y = 3. This pair of numbers solves the system.",
  "graphEx.lin-system.look": "The lines cross at (2, 3). Put these numbers into both equations to check.",
  "graphEx.lin-system3.t": "Three lines, one point",
  "graphEx.lin-system3.d": "y = x + 1, y = -x + 5 and y = 2x - 1 meet in the same place.",
  "graphEx.lin-system3.why":
    "Three lines usually cross in three different places. These three share (2, 3), because 2 + 1, -2 + 5 and 2 × 2 - 1 are all 3.",
  "graphEx.lin-system3.look": "Zoom in on the crossing: all three lines pass through the same point.",
  "graphEx.lin-special.t": "No solution, or endless solutions",
  "graphEx.lin-special.d": "y = x + 2 beside a parallel line and a line that is secretly the same.",
  "graphEx.lin-special.why":
    "y = x + 2 and y = x - 1 are parallel, so that system has no solution. But (2x + 4)/2 simplifies to x + 2, so the third equation is the first line again and every point on it is a solution.",
  "graphEx.lin-special.look":
    "There are three equations but only two lines to see. One line is drawn on top of another.",

  "graphEx.quad-vertex.t": "Vertex form",
  "graphEx.quad-vertex.d": "y = (x - 2)^2 - 3 shows its own lowest point.",
  "graphEx.quad-vertex.why":
    "A square is never negative, so (x - 2)² is smallest when it is 0, at x = 2. Then y is -3. In y = a(x - h)² + k the vertex is always (h, k).",
  "graphEx.quad-vertex.look":
    "The vertex is (2, -3). The two arms are mirror images on either side of the line x = 2.",
  "graphEx.quad-roots.t": "Two roots",
  "graphEx.quad-roots.d": "y = x^2 - x - 6 crosses the x-axis twice.",
  "graphEx.quad-roots.why":
    "On the x-axis y is 0. Factoring gives (x - 3)(x + 2) = 0, and a product is 0 only when one of its factors is 0. So the roots are 3 and -2.",
  "graphEx.quad-roots.look":
    "Find the crossings at x = -2 and x = 3. The vertex is halfway between them, at x = 0.5.",
  "graphEx.quad-double.t": "One double root",
  "graphEx.quad-double.d": "y = x^2 - 4x + 4 just touches the x-axis.",
  "graphEx.quad-double.why":
    "This is a perfect square, (x - 2)², and it is 0 only at x = 2. Two roots have become one. The discriminant b² - 4ac shows it too: 16 - 16 = 0.",
  "graphEx.quad-double.look": "The curve comes down to (2, 0), touches the x-axis and turns back up.",
  "graphEx.quad-none.t": "No real roots",
  "graphEx.quad-none.d": "y = x^2 - 2x + 3 never reaches the x-axis.",
  "graphEx.quad-none.why":
    "Completing the square gives (x - 1)² + 2. A square is never negative, so y is never below 2. The discriminant b² - 4ac is 4 - 12 = -8, and a negative discriminant means no real roots.",
  "graphEx.quad-none.look": "The lowest point is (1, 2), and that is already above the x-axis.",
  "graphEx.quad-family.t": "Narrow, wide, upside down",
  "graphEx.quad-family.d": "y = ax^2 with a = 1, 2, 0.5 and -1.",
  "graphEx.quad-family.why":
    "The number a multiplies every height. Above 1 it stretches the parabola and makes it look narrow, between 0 and 1 it flattens it, and a minus sign turns it upside down.",
  "graphEx.quad-family.look":
    "All four curves share the vertex (0, 0). At x = 2 their heights are 4, 8, 2 and -4.",
  "graphEx.quad-shift.t": "Shifting a parabola",
  "graphEx.quad-shift.d": "Move x^2 right, left and up.",
  "graphEx.quad-shift.why":
    "With x - 3 in place of x, each height comes 3 later, so the parabola moves 3 to the right. With x + 3 it moves 3 to the left. Adding 3 after squaring makes every height 3 bigger, so the parabola moves up.",
  "graphEx.quad-shift.look":
    "The shape never changes. Follow the vertex: (0, 0), (3, 0), (-3, 0) and (0, 3).",
  "graphEx.quad-tangent.t": "Cross, touch or miss",
  "graphEx.quad-tangent.d":
    "y = x^2 with a line that crosses it, one that touches it and one that misses it.",
  "graphEx.quad-tangent.why":
    "They meet where x² equals the line. x² = x + 2 has two solutions, x² = 2x - 1 has only x = 1, and x² = x - 2 has none. A line that just touches the curve is called a tangent.",
  "graphEx.quad-tangent.look":
    "The crossing line meets the curve at (-1, 1) and (2, 4), the tangent only at (1, 1).",

  "graphEx.poly-cubic.t": "Cubic",
  "graphEx.poly-cubic.d": "y = x^3 - 4x has an S-shape and three roots.",
  "graphEx.poly-cubic.why":
    "Factoring gives x(x - 2)(x + 2), so the roots are 0, 2 and -2. Far from 0 the x³ part is the strongest, so the left end points down and the right end points up.",
  "graphEx.poly-cubic.look":
    "The curve rises, falls and rises again. Turn the picture upside down and it looks the same.",
  "graphEx.poly-quartic.t": "Quartic",
  "graphEx.poly-quartic.d": "y = x^4 - 5x^2 + 4 has a W-shape.",
  "graphEx.poly-quartic.why":
    "With u for x² this is u² - 5u + 4, or (u - 1)(u - 4). So x² must be 1 or 4, and that gives four roots: -2, -1, 1 and 2.",
  "graphEx.poly-quartic.look":
    "There is a valley on each side and a hill at (0, 4). The left half mirrors the right half.",
  "graphEx.poly-end.t": "End behavior",
  "graphEx.poly-end.d": "x^4, x^3, -x^4 and -x^3 show where the ends of a graph go.",
  "graphEx.poly-end.why":
    "An even power is positive on both sides, so both ends point the same way. An odd power keeps the sign of x, so the ends point opposite ways. A minus sign turns the graph upside down.",
  "graphEx.poly-end.look":
    "Far from 0 every polynomial acts like its highest power. Compare the left ends, then the right ends.",
  "graphEx.poly-mult.t": "Crossing or touching",
  "graphEx.poly-mult.d": "y = (x + 2)(x - 1)^2 crosses the x-axis once and touches it once.",
  "graphEx.poly-mult.why":
    "The factor x + 2 changes its sign at -2, so the curve crosses the axis there. The factor (x - 1)² is never negative, so at x = 1 the curve touches the axis and turns back.",
  "graphEx.poly-mult.look": "Compare the two roots: a clean crossing at x = -2 and a soft landing at x = 1.",
  "graphEx.poly-sextic.t": "Six roots",
  "graphEx.poly-sextic.d": "y = (x^2 - 1)(x^2 - 4)(x^2 - 9)/10 has degree 6.",
  "graphEx.poly-sextic.why":
    "Each factor gives two roots: 1 and -1, 2 and -2, 3 and -3. A polynomial of degree 6 can have up to 6 real roots and 5 turning points, and this one has them all.",
  "graphEx.poly-sextic.look":
    "Count the roots, the hills and the valleys. All three valleys are equally deep, at y = -3.6.",

  "graphEx.rat-recip.t": "Two reciprocals",
  "graphEx.rat-recip.d": "y = 1/x beside y = 1/x^2.",
  "graphEx.rat-recip.why":
    "Close to 0 both fractions become huge. 1/x has the sign of x, so its branches lie in opposite corners. 1/x² is always positive, so both of its branches are above the x-axis.",
  "graphEx.rat-recip.look":
    "Both curves pass through (1, 1). To the right of it 1/x² is the lower one, between 0 and 1 it is the higher one.",
  "graphEx.rat-vert.t": "Vertical asymptote",
  "graphEx.rat-vert.d": "y = 1/(x - 2) breaks at x = 2.",
  "graphEx.rat-vert.why":
    "At x = 2 the denominator is 0, and you can't divide by 0. Close to 2 the denominator is tiny, so the fraction is huge: positive on the right side and negative on the left.",
  "graphEx.rat-vert.look": "This is y = 1/x moved 2 to the right. Trace toward x = 2 and watch y run away.",
  "graphEx.rat-slant.t": "Slant asymptote",
  "graphEx.rat-slant.d": "y = (x^2 + 1)/x comes close to the line y = x.",
  "graphEx.rat-slant.why":
    "Dividing gives x + 1/x. When x is large, 1/x is almost 0, so the curve comes closer and closer to the line y = x but never touches it.",
  "graphEx.rat-slant.look":
    "Near x = 0 the 1/x part takes over. The lowest point of the right branch is (1, 2).",
  "graphEx.rat-hole.t": "A line with a hole",
  "graphEx.rat-hole.d": "y = (x^2 - 4)/(x - 2) is a line with one missing point.",
  "graphEx.rat-hole.why":
    "The top is (x - 2)(x + 2), so x - 2 cancels and y = x + 2 is left. But x = 2 is still not allowed, because it makes the denominator 0.",
  "graphEx.rat-hole.look":
    "Trace to x = 2: there is no y. The missing point would be (2, 4). Only the CAS model cancels first and draws the whole line.",
  "graphEx.rat-horiz.t": "Horizontal asymptote",
  "graphEx.rat-horiz.d": "y = 2x^2/(x^2 + 1) levels off at y = 2.",
  "graphEx.rat-horiz.why":
    "When x is large, the 1 in the denominator hardly matters and the fraction is almost 2x²/x², which is 2. The denominator is never 0, so the curve has no break.",
  "graphEx.rat-horiz.look":
    "The curve touches the x-axis at (0, 0). On both sides it climbs toward the line y = 2 but stays below it.",
  "graphEx.rat-two.t": "Two vertical asymptotes",
  "graphEx.rat-two.d": "y = 1/(x^2 - 4) falls into three pieces.",
  "graphEx.rat-two.why":
    "The denominator is 0 at x = 2 and at x = -2, so the curve breaks twice. Between the breaks x² - 4 is negative, so the middle piece is below the x-axis.",
  "graphEx.rat-two.look":
    "The highest point of the middle piece is (0, -0.25). The outer pieces are mirror images.",

  "graphEx.exp-growth.t": "Exponential growth",
  "graphEx.exp-growth.d": "y = 2^x and y = 3^x grow faster and faster.",
  "graphEx.exp-growth.why":
    "Each time x grows by 1, 2ˣ doubles and 3ˣ triples. Sooner or later this beats any straight line. To the left the heights shrink toward 0 but never reach it.",
  "graphEx.exp-growth.look": "Both curves pass through (0, 1), because 2 and 3 to the power 0 are both 1.",
  "graphEx.exp-decay.t": "Exponential decay",
  "graphEx.exp-decay.d": "y = 0.5^x and y = 0.8^x shrink step by step.",
  "graphEx.exp-decay.why":
    "Multiplying by a number between 0 and 1 makes a height smaller. 0.5ˣ loses half of its height in each step, 0.8ˣ only a fifth. Both come ever closer to 0 without reaching it.",
  "graphEx.exp-decay.look": "Both curves pass through (0, 1). At x = 2 the heights are 0.25 and 0.64.",
  "graphEx.exp-inverse.t": "Exponential and logarithm",
  "graphEx.exp-inverse.d": "y = e^x and y = ln(x) are mirror images.",
  "graphEx.exp-inverse.why":
    "The natural logarithm undoes eˣ: e² is about 7.39, so ln(7.39) is about 2. Swapping x and y in every point turns one curve into the other, and that makes the line y = x a mirror.",
  "graphEx.exp-inverse.look": "(0, 1) on the first curve becomes (1, 0) on the second.",
  "graphEx.log-bases.t": "Logarithms with different bases",
  "graphEx.log-bases.d": "log base 2, natural log and log base 10, from steep to flat.",
  "graphEx.log-bases.why":
    "A logarithm asks: which power of the base gives x? For x = 8 and base 2 the answer is 3, because 2³ = 8. A bigger base needs a smaller power, so its curve is flatter.",
  "graphEx.log-bases.look":
    "All three curves pass through (1, 0), because any of the bases to the power 0 is 1.",
  "graphEx.exp-compound.t": "Compound interest",
  "graphEx.exp-compound.d": "1000 grows at a rate of 0.05 a year, with interest added yearly or monthly.",
  "graphEx.exp-compound.why":
    "With 5% interest a year, 1000 becomes 1000 × 1.05ˣ after x years. Adding a twelfth of the rate every month lets the interest earn interest sooner, so the second curve is a little higher.",
  "graphEx.exp-compound.look": "After 30 years the heights are about 4322 and 4468. The gap keeps growing.",
  "graphEx.exp-logistic.t": "Growth with a limit",
  "graphEx.exp-logistic.d": "y = 10/(1 + 9e^(-x)) grows faster and faster, then levels off at 10.",
  "graphEx.exp-logistic.why":
    "At first this grows almost like an exponential curve. As y comes closer to 10 there is less and less room left, and the growth slows down. Animals on an island can grow in number like this.",
  "graphEx.exp-logistic.look": "The curve is steepest halfway up, at y = 5, around x = 2.2.",

  "graphEx.abs-basic.t": "Moving the V",
  "graphEx.abs-basic.d": "y = |x| and y = |x - 3| - 2 have the same shape.",
  "graphEx.abs-basic.why":
    "|x - 3| is the distance between x and 3, so the corner moves to x = 3. Subtracting 2 lowers the whole graph. In y = |x - h| + k the corner is always (h, k).",
  "graphEx.abs-basic.look":
    "The second V has its corner at (3, -2) and crosses the x-axis at x = 1 and x = 5.",
  "graphEx.abs-piece.t": "Two rules, one graph",
  "graphEx.abs-piece.d": "y = -x to the left of 0, y = x^2 from 0 on.",
  "graphEx.abs-piece.why":
    "On the calculator x < 0 counts as 1 when it is true and as 0 when it is false, so it switches a rule on or off. At x = 0 both rules give 0, so the two parts join.",
  "graphEx.abs-piece.look": "A straight line meets half a parabola at (0, 0). There is a corner but no gap.",
  "graphEx.abs-step.t": "Steps",
  "graphEx.abs-step.d": "y = int(x) rounds down to a whole number.",
  "graphEx.abs-step.why":
    "int(x) is the largest whole number that isn't above x: int(2.7) is 2 and int(-1.5) is -2. It stays the same until x reaches the next whole number, and then it jumps up by 1.",
  "graphEx.abs-step.look": "Each step is 1 wide and 1 high. At x = 2 the height is already 2, not 1.",
  "graphEx.abs-ineq.t": "Solving an inequality",
  "graphEx.abs-ineq.d": "|x - 1| < 3, read from a graph.",
  "graphEx.abs-ineq.why":
    "|x - 1| is the distance between x and 1. It is less than 3 for every x that is closer than 3 to 1, and that means -2 < x < 4.",
  "graphEx.abs-ineq.look":
    "The V is below the line y = 3 between the crossings at x = -2 and x = 4. The solutions are there.",
  "graphEx.abs-jump.t": "A jump",
  "graphEx.abs-jump.d": "y = x up to x = 1, then y = x + 2.",
  "graphEx.abs-jump.why":
    "Coming from the left, the height gets close to 1. At x = 1 the second rule takes over and gives 3. The two sides don't meet, so the function is not continuous there.",
  "graphEx.abs-jump.look": "At x = 1 the graph jumps up by 2. You can't draw it without lifting the pen.",

  "graphEx.rad-sqrt.t": "Square root",
  "graphEx.rad-sqrt.d": "y = √x and y = √(x + 4) - 2 have the same shape.",
  "graphEx.rad-sqrt.why":
    "A square root asks: which number that isn't negative gives x when squared? A negative x has no answer. The second curve needs x + 4 ≥ 0, so it starts at x = -4.",
  "graphEx.rad-sqrt.look":
    "The first curve starts at (0, 0), the second at (-4, -2): it is moved 4 left and 2 down.",
  "graphEx.rad-cbrt.t": "Cube root",
  "graphEx.rad-cbrt.d": "y = x^(1/3) beside y = √|x|.",
  "graphEx.rad-cbrt.why":
    "Cubing keeps the sign: (-2)³ is -8. So negative numbers have cube roots too, and the cube root of -8 is -2. A square root only works on the left side with the help of |x|.",
  "graphEx.rad-cbrt.look":
    "The cube root goes below the x-axis on the left. The other curve has a sharp tip at (0, 0).",
  "graphEx.rad-inverse.t": "Cube and cube root",
  "graphEx.rad-inverse.d": "y = x^3 and y = x^(1/3) undo each other.",
  "graphEx.rad-inverse.why":
    "The cube of 2 is 8, and the cube root of 8 is 2 again. For every point (a, b) on one curve there is a point (b, a) on the other, so the line y = x acts as a mirror.",
  "graphEx.rad-inverse.look": "The three graphs meet at (-1, -1), (0, 0) and (1, 1).",
} as const;
