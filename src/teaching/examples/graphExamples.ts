/*
 * Builds the gallery of ready-made graphs, grouped by category, and the flat list derived from it.
 * Each entry goes through func, par or pol with its expressions, bounds and search words; par and
 * pol also take a range for T or θ. A parametric entry holds both coordinates in one string, split
 * at the semicolon by sampleExpr in sampleSpecCurves.ts. The object examplesByCategory is the one
 * source: the category type, the category order and the flat list are all computed from it at
 * load. TypeScript can't check the maths inside the strings, and sampleSpecCurves leaves out a
 * curve whose expression throws instead of reporting it.
 */
import { type Bounds, type ExampleContent, func, par, pol, type Range } from "./graphExample.ts";

/**
 * Holds the same four limits as standardWindow in specText.ts, and the two have to stay equal.
 * isStandardWindow compares with ===, so a window of exactly -10 to 10 on both axes gets the short
 * zoom 6 step in showMe.ts on the ti84 model, while a limit of 9.9 would lead to the step that
 * names all four bounds.
 */
const standard: Bounds = [-10, 10, -10, 10];
/** A unit is as long on both axes, so circles are round and right angles look right. */
const square: Bounds = [-9.4, 9.4, -6.2, 6.2];
/** For curves that reach further down: the lowest tenth of some displays is taken by a row of menu names. */
const largeSquare: Bounds = [-10.6, 10.6, -7, 7];
/**
 * Runs from -2π to 2π, rounded to four places, which is two full periods of sin(X) when X is in
 * radians. The examples that use it therefore pass "RAD": read as degrees, X would end at about
 * 6.28° and sin(X) would only climb to about 0.11, almost a flat line. The height of 2 leaves a
 * wave of height 1 in the middle half of the picture. The last number is a quarter of 6.2832, thus
 * π/2.
 */
const twoWaves: Bounds = [-6.2832, 6.2832, -2, 2, 1.5708];
/**
 * Start, end and step for T or θ, with the end at 2π in radians. The step gives 6.2832 / 0.05,
 * about 126 steps, so neighbouring points of a circle of radius 4 lie about 0.2 units apart.
 * Curves with quicker turns bring their own range with a step of 0.03, and those that close only
 * after several turns a longer one: fun-star needs 18.8496, because 2T/3 completes its two turns
 * while T completes three. The constant of the same name in sampleSpecCurves.ts is a separate
 * fallback with a step of 0.1.
 */
const fullTurn: Range = [0, 6.2832, 0.05];

/** The gallery by category, both in the order in which they are shown. */
const examplesByCategory = {
  start: [
    func("start-const", 1, ["3"], standard, "horizontal, constant, slope 0"),
    func("start-identity", 1, ["X"], standard, "identity, slope 1, origin"),
    func("start-slope", 1, ["2X"], standard, "slope 2, steep"),
    func("start-shift", 1, ["X+2"], standard, "y-intercept, vertical shift"),
    func("start-neg", 1, ["-X"], standard, "negative slope, decreasing"),
    func("start-square", 1, ["X^2"], standard, "parabola, quadratic, symmetry"),
    func("start-sqrt", 1, ["√(X)"], [-2, 16, -1, 5, 2], "radical, domain"),
    func("start-recip", 1, ["1/X"], [-5, 5, -5, 5], "reciprocal, hyperbola, asymptote"),
    func("start-abs", 1, ["abs(X)"], standard, "modulus, v shape"),
    func("start-sin", 1, ["sin(X)"], twoWaves, "sine, wave, period", "RAD"),
  ],
  linear: [
    func("lin-slope", 1, ["2X", "X", "0.5X"], standard, "gradient, steepness, rise over run"),
    func("lin-intercept", 1, ["X+2", "-X+2", "3X+2"], standard, "intercept, constant term"),
    func("lin-parallel", 1, ["2X+3", "2X", "2X-3"], standard, "same slope, gradient"),
    func("lin-perp", 1, ["2X+1", "-X/2+1"], square, "right angle, negative reciprocal, normal"),
    func("lin-system", 1, ["X+1", "-X+5"], standard, "system of equations, simultaneous equations"),
    func("lin-system3", 1, ["X+1", "-X+5", "2X-1"], standard, "system of equations, concurrent"),
    func("lin-special", 1, ["X+2", "X-1", "(2X+4)/2"], standard, "inconsistent, dependent, identical lines"),
  ],
  quadratic: [
    func("quad-vertex", 1, ["(X-2)^2-3"], standard, "parabola, minimum, turning point"),
    func("quad-roots", 2, ["X^2-X-6"], standard, "parabola, zeros, x-intercepts, factoring"),
    func("quad-double", 2, ["X^2-4X+4"], standard, "parabola, repeated root, perfect square, discriminant"),
    func("quad-none", 2, ["X^2-2X+3"], standard, "parabola, complex roots, discriminant"),
    func("quad-family", 2, ["X^2", "2X^2", "0.5X^2", "-X^2"], standard, "parabola, stretch, reflection"),
    func("quad-shift", 2, ["X^2", "(X-3)^2", "(X+3)^2", "X^2+3"], standard, "translation, transformation"),
    func("quad-tangent", 2, ["X^2", "X+2", "2X-1", "X-2"], [-5, 5, -5, 8], "parabola, tangent, secant"),
  ],
  polynomial: [
    func("poly-cubic", 2, ["X^3-4X"], [-4, 4, -8, 8, 1, 2], "degree 3, zeros, odd function"),
    func("poly-quartic", 2, ["X^4-5X^2+4"], [-3, 3, -4, 8, 1, 2], "degree 4, zeros, even function, w shape"),
    func("poly-end", 2, ["X^4", "X^3", "-X^4", "-X^3"], [-3, 3, -8, 8, 1, 2], "degree, leading term"),
    func("poly-mult", 2, ["(X+2)(X-1)^2"], [-4, 4, -4, 8, 1, 2], "multiplicity, repeated root, zeros"),
    func("poly-sextic", 3, ["(X^2-1)(X^2-4)(X^2-9)/10"], [-4, 4, -5, 5], "degree 6, zeros, factored form"),
  ],
  rational: [
    func("rat-recip", 2, ["1/X", "1/X^2"], [-5, 5, -5, 5], "hyperbola, asymptote, inverse square"),
    func("rat-vert", 2, ["1/(X-2)"], [-4, 8, -6, 6], "hyperbola, pole, undefined"),
    func("rat-slant", 2, ["(X^2+1)/X", "X"], [-6, 6, -6, 6], "oblique asymptote, long division"),
    func("rat-hole", 2, ["(X^2-4)/(X-2)"], [-6, 6, -3, 8], "removable discontinuity, undefined"),
    func("rat-horiz", 2, ["2X^2/(X^2+1)", "2"], [-8, 8, -1, 3], "limit at infinity, end behavior"),
    func("rat-two", 2, ["1/(X^2-4)"], [-6, 6, -4, 4], "poles, undefined, domain"),
  ],
  expLog: [
    func("exp-growth", 2, ["2^X", "3^X"], [-4, 4, -2, 10], "doubling, base, population"),
    func("exp-decay", 2, ["0.5^X", "0.8^X"], [-4, 8, -2, 10], "half-life, cooling, base"),
    func("exp-inverse", 2, ["e^X", "ln(X)", "X"], [-6, 6, -4, 4], "inverse function, natural logarithm"),
    func("log-bases", 2, ["ln(X)/ln(2)", "ln(X)", "log(X)"], [-1, 10, -3, 4], "change of base"),
    func("exp-compound", 2, ["1000*1.05^X", "1000*(1+0.05/12)^(12X)"], [0, 30, 0, 5000, 5, 1000], "finance"),
    func("exp-logistic", 2, ["10/(1+9e^(-X))", "10"], [-2, 8, -2, 12], "logistic, s-curve, population"),
  ],
  absPiece: [
    func("abs-basic", 2, ["abs(X)", "abs(X-3)-2"], standard, "v shape, transformation, shift"),
    func("abs-piece", 2, ["(X<0)(-X)+(X≥0)X^2"], [-5, 5, -2, 10], "piecewise, continuous"),
    func("abs-step", 2, ["int(X)"], [-5, 5, -5, 5], "floor, greatest integer, rounding down"),
    func("abs-ineq", 2, ["abs(X-1)", "3"], standard, "inequality, distance, interval"),
    func("abs-jump", 2, ["(X<1)X+(X≥1)(X+2)"], [-5, 5, -5, 8], "piecewise, discontinuity"),
  ],
  radical: [
    func("rad-sqrt", 2, ["√(X)", "√(X+4)-2"], [-6, 10, -4, 4], "radical, domain, shift"),
    func("rad-cbrt", 2, ["X^(1/3)", "√(abs(X))"], [-9, 9, -3, 4], "radical, fractional exponent, odd root"),
    func("rad-inverse", 2, ["X^3", "X^(1/3)", "X"], [-3, 3, -2, 2], "inverse function, reflection"),
  ],
  trig: [
    func("trig-basic", 2, ["sin(X)", "cos(X)"], twoWaves, "unit circle, wave, period", "RAD"),
    func(
      "trig-amp",
      2,
      ["sin(X)", "2sin(X)", "0.5sin(X)"],
      [-6.2832, 6.2832, -3, 3, 1.5708],
      "height, stretch, sine",
      "RAD",
    ),
    func(
      "trig-period",
      2,
      ["sin(X)", "sin(2X)", "sin(X/2)"],
      [0, 12.5664, -2, 2, 1.5708],
      "frequency, stretch, sine",
      "RAD",
    ),
    func("trig-phase", 2, ["sin(X)", "sin(X-π/3)"], twoWaves, "horizontal shift, sine", "RAD"),
    func("trig-tan", 2, ["tan(X)"], [-6.2832, 6.2832, -5, 5, 1.5708], "asymptote, period, slope", "RAD"),
    func(
      "trig-damped",
      2,
      ["e^(-X/5)sin(3X)", "e^(-X/5)", "-e^(-X/5)"],
      [0, 12.5664, -1.2, 1.2, 1.5708, 0.5],
      "damped oscillation, envelope, spring",
      "RAD",
    ),
    func(
      "trig-sum",
      2,
      ["sin(X)", "sin(X)+sin(3X)/3", "sin(X)+sin(3X)/3+sin(5X)/5"],
      [-6.2832, 6.2832, -1.5, 1.5, 1.5708, 0.5],
      "fourier series, square wave, harmonics",
      "RAD",
    ),
    func("trig-deg", 2, ["sin(X)", "cos(X)"], [-360, 360, -1.6, 1.6, 90, 0.5], "degrees", "DEG"),
    func(
      "trig-id",
      2,
      ["sin(X)^2", "cos(X)^2", "sin(X)^2+cos(X)^2"],
      [-6.2832, 6.2832, -0.5, 1.5, 1.5708, 0.5],
      "pythagorean identity, squares",
      "RAD",
    ),
  ],
  invTrig: [
    func("itrig-arc", 3, ["sin⁻¹(X)", "cos⁻¹(X)"], [-2, 2, -2, 4], "inverse sine, inverse cosine", "RAD"),
    func("itrig-atan", 3, ["tan⁻¹(X)", "π/2", "-π/2"], [-10, 10, -3, 3], "inverse tangent", "RAD"),
    func("itrig-mirror", 3, ["sin(X)", "sin⁻¹(X)", "X"], [-3, 3, -2, 2], "inverse function", "RAD"),
  ],
  calculus: [
    func("calc-deriv", 3, ["X^3-3X", "nDeriv(X^3-3X,X,X)"], [-4, 4, -5, 5], "derivative, slope"),
    func("calc-sinderiv", 3, ["sin(X)", "nDeriv(sin(X),X,X)"], twoWaves, "derivative, cosine", "RAD"),
    func("calc-tangent", 3, ["X^3", "3X-2"], [-3, 3, -9, 9], "derivative, linear approximation"),
    func("calc-area", 3, ["sin(X)", "1-cos(X)"], [0, 6.2832, -1.5, 2.5, 1.5708, 0.5], "integral", "RAD"),
    func("calc-riemann", 3, ["X^2", "1", "4", "9"], [0, 3.5, -2, 10], "riemann sum, integral, approximation"),
    func(
      "calc-limit",
      3,
      ["sin(X)/X"],
      [-12.5664, 12.5664, -0.5, 1.5, 1.5708, 0.5],
      "removable discontinuity, squeeze theorem, sinc",
      "RAD",
    ),
    func("calc-extrema", 3, ["X^3/3-X", "X^2-1"], [-3, 3, -3, 3], "maximum, minimum, critical point"),
  ],
  statistics: [
    func("stat-normal", 3, ["normalpdf(X,0,1)"], [-4, 4, -0.1, 0.45, 1, 0.1], "bell curve, gaussian"),
    func(
      "stat-sd",
      3,
      ["normalpdf(X,0,0.5)", "normalpdf(X,0,1)", "normalpdf(X,0,2)"],
      [-6, 6, -0.15, 0.9, 1, 0.1],
      "standard deviation, spread, bell curve",
    ),
    func(
      "stat-shift",
      3,
      ["normalpdf(X,-2,1)", "normalpdf(X,0,1)", "normalpdf(X,2,1)"],
      [-6, 6, -0.1, 0.45, 1, 0.1],
      "mean, center, bell curve",
    ),
    func(
      "stat-t",
      3,
      ["normalpdf(X,0,1)", "tpdf(X,2)", "tpdf(X,10)"],
      [-5, 5, -0.05, 0.5, 1, 0.1],
      "t distribution, tails",
    ),
  ],
  conics: [
    func("con-circle", 2, ["√(16-X^2)", "-√(16-X^2)"], square, "radius, center, two halves"),
    func("con-ellipse", 2, ["3√(1-X^2/25)", "-3√(1-X^2/25)"], square, "semi-axes, oval, two halves"),
    func("con-hyper", 3, ["√(X^2-4)", "-√(X^2-4)", "X", "-X"], square, "asymptotes, two branches"),
    func("con-parab", 2, ["√(X)", "-√(X)"], [-2, 10, -4, 4], "horizontal parabola, two halves"),
    func(
      "con-conc",
      3,
      ["√(9-X^2)", "-√(9-X^2)", "√(25-X^2)", "-√(25-X^2)"],
      largeSquare,
      "concentric, radius",
    ),
  ],
  parametric: [
    par("par-circle", 3, ["4cos(T);4sin(T)"], square, fullTurn, "circle"),
    par("par-ellipse", 3, ["6cos(T);3sin(T)"], square, fullTurn, "semi-axes, oval"),
    par("par-lissajous", 3, ["4sin(3T);4sin(2T)"], square, [0, 6.2832, 0.03], "frequency, oscilloscope"),
    par("par-cycloid", 3, ["T-sin(T);1-cos(T)"], [-1, 14, -4, 6], [0, 12.5664, 0.1], "rolling wheel, arches"),
    par(
      "par-proj",
      3,
      ["20Tcos(π/4);20Tsin(π/4)-4.9T^2"],
      [-2, 45, -5, 28, 5, 5],
      [0, 2.9, 0.05],
      "projectile, gravity, physics",
    ),
    par("par-spiral", 3, ["0.3Tcos(T);0.3Tsin(T)"], largeSquare, [0, 18.8496, 0.1], "archimedean spiral"),
  ],
  polar: [
    pol("pol-rose4", 3, ["4sin(2θ)"], square, fullTurn, "petals, even number"),
    pol("pol-rose3", 3, ["4sin(3θ)"], square, fullTurn, "petals, odd number"),
    pol("pol-cardioid", 3, ["2+2cos(θ)"], square, fullTurn, "heart, microphone"),
    pol("pol-limacon", 3, ["1+3cos(θ)"], square, fullTurn, "inner loop, snail"),
    pol("pol-spiral", 3, ["0.5θ"], largeSquare, [0, 12.5664, 0.05], "archimedean spiral"),
    pol(
      "pol-lemn",
      3,
      ["√(9cos(2θ))", "-√(9cos(2θ))"],
      [-6.2, 6.2, -4.1, 4.1],
      [0, 6.2832, 0.03],
      "lemniscate",
    ),
    pol("pol-circle", 3, ["4cos(θ)", "4sin(θ)"], square, fullTurn, "diameter, radius"),
  ],
  fun: [
    func(
      "fun-heart",
      3,
      ["abs(X)^(2/3)+0.9√(3.3-X^2)", "abs(X)^(2/3)-0.9√(3.3-X^2)"],
      [-3.9, 3.9, -2.4, 2.8],
      "valentine, love",
    ),
    par(
      "fun-heartpar",
      3,
      ["16sin(T)^3;13cos(T)-5cos(2T)-2cos(3T)-cos(4T)"],
      [-30, 30, -23, 17, 5, 5],
      fullTurn,
      "valentine, love",
    ),
    pol("fun-butterfly", 3, ["e^(sin(θ))-2cos(4θ)"], [-6.2, 6.2, -4.5, 5], [0, 37.6991, 0.05], "butterfly"),
    pol("fun-flower", 3, ["3+1.5cos(8θ)"], square, [0, 6.2832, 0.03], "petals, daisy"),
    par("fun-star", 3, ["2cos(T)+3cos(2T/3);2sin(T)-3sin(2T/3)"], square, [0, 18.8496, 0.1], "hypotrochoid"),
  ],
} satisfies Readonly<Record<string, readonly ExampleContent[]>>;

/**
 * The union of the keys above, such as "start" | "linear". It stays this narrow because the object
 * is checked with satisfies; a type annotation of Record<string, ...> would widen it to string. A
 * new category is thus added by writing its key in the object, and a renamed key shows up as a
 * type error wherever the old name is still used as this type.
 */
export type GraphExampleCategory = keyof typeof examplesByCategory;

/**
 * An entry as the flat list holds it. The lists above are written as plain ExampleContent, without
 * a category, so an entry can be moved to another list without a second place to keep in step.
 */
export interface GraphExample extends ExampleContent {
  /**
   * Taken from the key of the list that holds the entry, so "itrig-arc" gets "invTrig"; the prefix
   * of the id plays no part in it.
   */
  readonly category: GraphExampleCategory;
}

/**
 * The cast is needed because Object.keys is typed as string[]; it holds since the object literal
 * has just the keys of the union. The order is that in which the keys are written, which
 * JavaScript keeps for names like these. A key that looks like a whole number, such as "3", would
 * jump to the front and break the gallery's order.
 */
export const graphExampleCategories = Object.keys(examplesByCategory) as readonly GraphExampleCategory[];

/**
 * Walks the categories in order and joins their lists, so the result begins with start-const and
 * ends with fun-star. Each entry is copied with its category added: start-const becomes its own
 * content plus category "start". The copy is shallow, so any arrays inside are shared with the
 * entries above and must not be changed in place. The category comes after the spread and would
 * win over a property of that name. Nothing here checks that ids are unique across categories, so
 * a new entry needs an id not yet taken.
 */
export const graphExamples: readonly GraphExample[] = graphExampleCategories.flatMap((category) =>
  examplesByCategory[category].map((example) => ({ ...example, category })),
);
