/** How people write something that a calculator writes otherwise, or has no key for. */
export interface Habit {
  /** Capitals count only in names of one letter. */
  readonly names: string;
  /** In the names of `operations`, with a and b for its values; an angle depends on the calculator's unit. */
  readonly means: string | Readonly<Record<"deg" | "rad" | "grad", string>>;
}

/** Behind a name stand its values, in brackets or without. */
export const functions: readonly Habit[] = [
  { names: "sin sen seno sinus جا", means: "sin(a)" },
  { names: "cos cosinus coseno جتا", means: "cos(a)" },
  { names: "tan tg tangens ظا", means: "tan(a)" },
  { names: "cot ctg cotg cotan ctn", means: "1/tan(a)" },
  { names: "sec", means: "1/cos(a)" },
  { names: "csc cosec cossec", means: "1/sin(a)" },
  { names: "asin asen arcsin arcsen sin^(-1) sen^(-1) sin^-1 sin-1", means: "asin(a)" },
  { names: "acos arccos cos^(-1) cos^-1 cos-1", means: "acos(a)" },
  { names: "atan atg arctan arctg tan^(-1) tg^(-1) tan^-1 tan-1", means: "atan(a)" },
  { names: "acot arccot arcctg", means: "atan(1/a)" },
  { names: "sinh senh sh", means: "sinh(a)" },
  { names: "cosh ch", means: "cosh(a)" },
  { names: "tanh tgh th", means: "tanh(a)" },
  { names: "asinh arsinh arcsinh argsinh sinh^(-1) sinh^-1", means: "asinh(a)" },
  { names: "acosh arcosh arccosh argcosh cosh^(-1) cosh^-1", means: "acosh(a)" },
  { names: "atanh artanh arctanh argtanh tanh^(-1) tanh^-1", means: "atanh(a)" },
  { names: "ln loge", means: "ln(a)" },
  { names: "log lg log10 لو", means: "log(a)" },
  { names: "log", means: "log(a)/log(b)" },
  { names: "lb ld", means: "log(a)/log(2)" },
  { names: "exp", means: "exp(a)" },
  { names: "√ sqrt wurzel raiz racine radice pierwiastek", means: "√(a)" },
  { names: "∛ ³√ cbrt", means: "a^(1/3)" },
  { names: "root nthroot", means: "a^(1/b)" },
  { names: "pow power potenz puissance potencia potenza", means: "a^b" },
  { names: "hypot", means: "√(a^2+b^2)" },
  { names: "abs betrag", means: "abs(a)" },
  { names: "fact factorial fakultät", means: "a!" },
  { names: "C ncr comb combin binom binomial kombinationen", means: "ncr(a,b)" },
  { names: "P npr perm permut variationen", means: "npr(a,b)" },
  { names: "mod rest resto reste", means: "mod(a,b)" },
  { names: "floor int ganzzahl ent", means: "int(a)" },
  { names: "int", means: "max(int(a),0)-max(int(-a),0)" },
  { names: "ceil ceiling", means: "-int(-a)" },
  { names: "round runden arrondi redondear arrotonda", means: "round(a,b)" },
  { names: "round runden arrondi redondear arrotonda", means: "round(a,0)" },
  { names: "max", means: "max(a,b)" },
  { names: "min", means: "min(a,b)" },
  { names: "gcd ggt pgcd hcf gcf mcd mdc", means: "gcd(a,b)" },
  { names: "lcm kgv ppcm mcm mmc", means: "lcm(a,b)" },
  { names: "rad radians bogenmass", means: "a*π/180" },
  { names: "deg degrees", means: "a*180/π" },
];

/** Between two values, and closer than any product. */
export const pairs: readonly Habit[] = [
  { names: "C ncr choose über", means: "ncr(a,b)" },
  { names: "P npr", means: "npr(a,b)" },
];

/** Between two values, as a product. */
export const infixes: readonly Habit[] = [
  { names: "mod", means: "mod(a,b)" },
  { names: "of von de di af", means: "a*b" },
];

/** Behind a value. */
export const units: readonly Habit[] = [
  { names: "°", means: "°(a)" },
  // Typed by those whose keyboard has no °.
  { names: "deg degrees", means: { deg: "a", rad: "a*π/180", grad: "a*10/9" } },
];
