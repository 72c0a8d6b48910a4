/**
 * Holds the English texts of the distribution tool, for areas, inverses and pasted lists. The
 * notes state conventions that the results must match. Discrete bounds include both ends, so 2 to
 * 4 covers 2, 3 and 4. A right-tail area of 0.05 is entered on the handheld as 0.95. A discrete
 * inverse is the smallest whole number that reaches the area: for n = 2 and p = 0.5 the running
 * totals are 0.25, 0.75 and 1, so an area of 0.5 gives 1. The slot {n} in the histogram text
 * stands for the number of bars and must survive rewording.
 */
export const distributions = {
  "tk.dist.mode": "Mode",
  "tk.dist.mode.prob": "Area",
  "tk.dist.mode.inv": "Inverse",
  "tk.dist.mode.list": "Paste a list",
  "tk.dist.kind": "Distribution",
  "tk.dist.normal": "Normal",
  "tk.dist.t": "Student t",
  "tk.dist.chi2": "χ²",
  "tk.dist.binom": "Binomial",
  "tk.dist.poisson": "Poisson",
  "tk.dist.normal.note":
    "Bell curve with mean μ and standard deviation σ. The shaded area is the probability.",
  "tk.dist.t.note":
    "Like the normal curve but with heavier tails; use it for means when σ is unknown. df = n − 1.",
  "tk.dist.chi2.note": "Skewed right and never negative; used for variance and goodness-of-fit tests.",
  "tk.dist.binom.note":
    "Number of successes in n independent tries, each with chance p. Bounds include both ends.",
  "tk.dist.poisson.note":
    "Number of events in an interval when they happen at an average rate λ. Bounds include both ends.",
  "tk.dist.df": "Degrees of freedom",
  "tk.dist.region": "Region",
  "tk.dist.region.left": "Left tail",
  "tk.dist.region.between": "Between",
  "tk.dist.region.right": "Right tail",
  "tk.dist.lower": "Lower bound",
  "tk.dist.upper": "Upper bound",
  "tk.dist.tail": "Area is in the",
  "tk.dist.area": "Area (probability)",
  "tk.dist.prob": "Probability",
  "tk.dist.badParams":
    "Check the parameters: σ, df and λ must be positive; n a whole number; p between 0 and 1.",
  "tk.dist.badBounds": "Enter the bounds as numbers.",
  "tk.dist.badArea": "The area must be between 0 and 1.",
  "tk.dist.noNatural":
    "The Natural Scientific model has no menu item for this distribution; use the Classic keys.",
  "tk.dist.invRight": "The handheld's inverse uses the left-tail area, so the keys enter 1 − area.",
  "tk.dist.invChi2":
    "There is no built-in inverse χ² key; this value is found numerically. On the calculator, use the equation solver with χ²cdf.",
  "tk.dist.invDiscrete":
    "For a discrete distribution this is the smallest whole number that reaches the area; there is no single key for it.",
  "tk.dist.plotAria": "Distribution curve with the chosen area shaded",
  "tk.dist.listLabel": "Data (separate values with commas, spaces or new lines)",
  "tk.dist.listEmpty": "Paste at least one number.",
  "tk.dist.histAria": "Histogram with {n} bars",
  "tk.dist.boxAria": "Box plot: minimum, quartiles, median and maximum",
  "tk.dist.med": "median",
  "tk.dist.mean": "Mean x̄",
  "tk.dist.sx": "Sample standard deviation Sx",
  "tk.dist.listKeys":
    "On the Classic Graphing model: STAT ▸ 1:Edit, type the data into L1, then STAT ▸ CALC ▸ 1:1-Var Stats ▸ ENTER.",
} as const;
