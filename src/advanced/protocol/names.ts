const words = (text: string): readonly string[] => text.trim().split(/\s+/);

/** What the engine can be asked to do with an expression. */
export const ADV_COMMANDS: ReadonlySet<string> = new Set(
  words(`
    simplify expand factor apart together cancel nsimplify trigsimp texpand solve csolve integral derivative limit
    series taylor sigma sum prodseq product dsolve eigenvals eigenvects det inverse inv transpose rref rank trace
    approx exact
  `),
);

export const ADV_FUNCTIONS: ReadonlySet<string> = new Set(
  words(`
    sin cos tan sec csc cot asin acos atan acot asec acsc sinh cosh tanh coth sech csch asinh acosh atanh ln log
    logbase exp sqrt abs sign floor ceiling factorial ncr binomial npr gcd lcm mod real imag conj angle max min gamma
    loggamma digamma polygamma beta lowergamma uppergamma erf erfc erfi erfinv fresnels fresnelc si ci ei li zeta
    lambertw polylog besselj bessely besseli besselk hankel1 hankel2 airyai airybi legendre hermite laguerre
    chebyshevt chebyshevu elliptick elliptice heaviside diracdelta
  `),
);

/**
 * What the parser makes of a typed decimal, a degree sign, a condition after "|" and a prime, and the value of a
 * derivative at a point, y'(0).
 */
const ADV_INTERNAL: ReadonlySet<string> = new Set(words("_dec _deg _with _prime _dval"));

export const isRequestFunction = (name: string): boolean =>
  ADV_COMMANDS.has(name) || ADV_FUNCTIONS.has(name) || ADV_INTERNAL.has(name);

/** Answers may also hold an order term and functions that nobody has determined. */
export const isResultFunction = (name: string): boolean =>
  ADV_FUNCTIONS.has(name) || ADV_COMMANDS.has(name) || /^[A-Za-z]$/.test(name);
