/**
 * Holds the English texts of the algebra cards as flat records from key to text. Keys are
 * case-sensitive: card.var.p is plain p, card.var.P the principal. A symbol has one label whatever
 * the card, so the notes must explain it: r is a yearly rate for interest but the ratio of
 * neighbouring terms in a geometric series. Each card has a .name and a .note under the same id.
 * Notes also state where a formula ends, which rewording must keep: a = 1, b = 2, c = 5 gives b² −
 * 4ac = −16, so no real root.
 */
export const cardVariables = {
  "card.var.a": "a",
  "card.var.b": "b",
  "card.var.c": "c",
  "card.var.x1": "x1",
  "card.var.y1": "y1",
  "card.var.x2": "x2",
  "card.var.y2": "y2",
  "card.var.m": "m (slope)",
  "card.var.x": "x",
  "card.var.A": "A",
  "card.var.B": "B",
  "card.var.C": "C",
  "card.var.P": "P (principal)",
  "card.var.r": "r",
  "card.var.n": "n",
  "card.var.t": "t (years)",
  "card.var.p": "p",
  "card.var.d": "d",
  "card.var.a1": "a1",
} as const;

/** Formula cards of algebra. */
export const cards = {
  "card.quadratic.name": "Quadratic formula",
  "card.quadratic.note":
    "Solves a quadratic equation: where the parabola y = ax² + bx + c crosses the x-axis. No real value when b² − 4ac is negative.",
  "card.discriminant.name": "Discriminant",
  "card.discriminant.note":
    "Positive: the parabola crosses the x-axis twice. Zero: it touches the x-axis. Negative: it misses it.",
  "card.slope.name": "Slope between two points",
  "card.slope.note": "How far y rises for each step of 1 in x. A vertical line has no slope.",
  "card.slope-intercept.name": "Slope-intercept form",
  "card.slope-intercept.note":
    "m is the slope, b is where the line crosses the y-axis. Change both and watch the line.",
  "card.point-slope.name": "Point-slope form",
  "card.point-slope.note": "Use it when you know one point of the line and its slope.",
  "card.standard-form.name": "Standard form of a line",
  "card.standard-form.note":
    "Slope and intercepts come straight from A, B and C. With B = 0 the line is vertical.",
  "card.distance.name": "Distance formula",
  "card.distance.note": "The Pythagorean theorem applied to two points.",
  "card.midpoint.name": "Midpoint",
  "card.midpoint.note": "Take the average of both x values and the average of both y values.",
  "card.pythagorean.name": "Pythagorean theorem",
  "card.pythagorean.note":
    "Pythagoras' theorem: in a right triangle the squares of the legs add up to the square of the hypotenuse c, the longest side.",
  "card.exp-product.name": "Exponent rule: product",
  "card.exp-product.note": "To multiply powers of the same base, add the exponents.",
  "card.exp-quotient.name": "Exponent rule: quotient",
  "card.exp-quotient.note": "To divide powers of the same base, subtract the exponents.",
  "card.exp-power.name": "Exponent rule: power of a power",
  "card.exp-power.note": "To raise a power to a power, multiply the exponents.",
  "card.exp-zero.name": "Exponent rule: zero exponent",
  "card.exp-zero.note": "Every number except 0 gives 1 when its exponent is 0.",
  "card.exp-negative.name": "Exponent rule: negative exponent",
  "card.exp-negative.note": "A negative exponent means 1 divided by the positive power.",
  "card.log-product.name": "Log rule: product",
  "card.log-product.note": "The logarithm of a product is the sum of the logarithms.",
  "card.log-quotient.name": "Log rule: quotient",
  "card.log-quotient.note": "The logarithm of a quotient is the difference of the logarithms.",
  "card.log-power.name": "Log rule: power",
  "card.log-power.note": "The exponent moves in front of the logarithm.",
  "card.log-change-base.name": "Change of base",
  "card.log-change-base.note": "Finds a logarithm to any base with the ln or log key on your calculator.",
  "card.compound-interest.name": "Compound interest",
  "card.compound-interest.note":
    "Interest is added n times a year and earns interest itself. Enter the yearly rate r as a decimal: 5% is 0.05.",
  "card.simple-interest.name": "Simple interest",
  "card.simple-interest.note":
    "Only the principal earns interest. Enter the yearly rate r as a decimal: 5% is 0.05.",
  "card.vertex.name": "Vertex of a parabola",
  "card.vertex.note": "The lowest point of the parabola y = ax² + bx + c, or its highest when a is negative.",
  "card.arithmetic-series.name": "Arithmetic series sum",
  "card.arithmetic-series.note": "Add n terms that each grow by the same difference d.",
  "card.geometric-series.name": "Geometric series sum",
  "card.geometric-series.note":
    "Add n terms, each r times the one before. The sum formula has no value when r = 1.",
} as const;

/**
 * Holds the label of y apart from cardVariables, which has y1 and y2 but no plain y. Code that
 * needs the labels of all these symbols has to take both records. They share no key, so spreading
 * them into one object overwrites nothing, whichever comes first. As there, the const assertion
 * keeps the key and the text as literal types, so types derived from this record change along with
 * it.
 */
export const laterCardVariables = { "card.var.y": "y" } as const;
