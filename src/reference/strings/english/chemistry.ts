/**
 * Holds the English texts of the chemistry tools: one record for the tab labels and one for each
 * tool. Each tool's keys have their own prefix, such as tk.sig. or tk.mm., so the records can be
 * merged without clashes. Names in braces, such as {n}, are slots for values; they are plain text
 * here, so whoever shows such a text has to fill them, and a reworded text must keep the same
 * names.
 */
export const chemistry = {
  "tk.chem.tools": "Chemistry tools",
  "tk.chem.tab.sig": "Sig figs",
  "tk.chem.tab.sci": "Sci notation",
  "tk.chem.tab.table": "Periodic table",
  "tk.chem.tab.molar": "Molar mass",
  "tk.chem.tab.units": "Units",
} as const;

/**
 * Keys under tk.sig.place. end in a power of ten: -2 is hundredths, 0 ones, 3 thousands. Names run
 * from -6 to 6, and the pow text can express any other exponent. In the ambiguous text {n} is the
 * sure count and {m} the highest: 1200 has 2 for sure and up to 4. For the sum in the example,
 * 31.123, the least precise term is 18.0, so it rounds to 31.1.
 */
export const significantFigures = {
  "tk.sig.count": "Count significant figures",
  "tk.sig.number": "Measured number",
  "tk.sig.sigfigs": "Significant figures",
  "tk.sig.bad": "Type a number such as 0.00450, 1200 or 1.20×10^3.",
  "tk.sig.ambiguous":
    "The trailing zeros in a whole number are ambiguous: it has {n} sig figs for sure, up to {m} if the zeros were measured. Write it in scientific notation (or add a decimal point) to be clear.",
  "tk.sig.rules":
    "Non-zero digits count; zeros between them count; leading zeros never count; trailing zeros count only after a decimal point.",
  "tk.sig.arith": "Calculate with sig-fig rules",
  "tk.sig.expr": "Expression",
  "tk.sig.exprHint": "Use + − × ÷ (or * /). Scientific notation like 6.02e23 works.",
  "tk.sig.badExpr": "Use numbers joined by + − × ÷, for example 12.11 + 18.0 + 1.013.",
  "tk.sig.result": "Rounded result",
  "tk.sig.calcHint": "The calculator shows the unrounded value {exact}; round it by the rule above.",
  "tk.sig.reasonMul": "× and ÷: keep as many sig figs as the least precise number, {term} with {n}.",
  "tk.sig.reasonAdd":
    "+ and −: keep the decimal places of the least precise number, {term}, rounded to the {place}.",
  "tk.sig.reasonMixed":
    "× and ÷ are done first with sig-fig counts, then + and − round the total to the {place}.",
  "tk.sig.termSig": "{n} sig figs",
  "tk.sig.termPlace": "known to the {place}",
  "tk.sig.place.-6": "millionths",
  "tk.sig.place.-5": "hundred-thousandths",
  "tk.sig.place.-4": "ten-thousandths",
  "tk.sig.place.-3": "thousandths",
  "tk.sig.place.-2": "hundredths",
  "tk.sig.place.-1": "tenths",
  "tk.sig.place.0": "ones",
  "tk.sig.place.1": "tens",
  "tk.sig.place.2": "hundreds",
  "tk.sig.place.3": "thousands",
  "tk.sig.place.4": "ten-thousands",
  "tk.sig.place.5": "hundred-thousands",
  "tk.sig.place.6": "millions",
  "tk.sig.place.pow": "10^{n} place",
} as const;

/**
 * The slot {e} carries its sign: 6.02×10^-4 moves the point four places left, to 0.000602.
 * Engineering notation uses exponents divisible by 3, so the same number is 602×10^-6 there.
 */
export const scientificNotation = {
  "tk.sci.input": "Number",
  "tk.sci.hint": "Plain (0.000602) or scientific (6.02×10^-4, 6.02e-4).",
  "tk.sci.standard": "Standard form",
  "tk.sci.sci": "Scientific notation",
  "tk.sci.eng": "Engineering notation",
  "tk.sci.e": "Calculator E form",
  "tk.sci.note":
    "The exponent {e} counts how many places the decimal point moves (positive = right, negative = left). Significant figures stay the same.",
} as const;

/**
 * The bracket text is needed because two kinds of number appear as atomic weight: a standard
 * weight, or the mass of a single isotope.
 */
export const periodicTable = {
  "tk.pt.title": "Periodic table of the elements",
  "tk.pt.categories": "Element categories",
  "tk.pt.z": "Atomic number",
  "tk.pt.mass": "Atomic weight",
  "tk.pt.group": "Group",
  "tk.pt.period": "Period",
  "tk.pt.category": "Category",
  "tk.pt.bracket":
    "Brackets mean there is no standard atomic weight; the number is the mass of its longest-lived isotope.",
  "tk.pt.useInMolar": "Use in molar mass",
  "tk.pt.cat.alkali": "Alkali metal",
  "tk.pt.cat.alkaline": "Alkaline earth metal",
  "tk.pt.cat.transition": "Transition metal",
  "tk.pt.cat.post": "Post-transition metal",
  "tk.pt.cat.metalloid": "Metalloid",
  "tk.pt.cat.nonmetal": "Reactive nonmetal",
  "tk.pt.cat.halogen": "Halogen",
  "tk.pt.cat.noble": "Noble gas",
  "tk.pt.cat.lanthanide": "Lanthanide",
  "tk.pt.cat.actinide": "Actinide",
} as const;

/**
 * In the unknown error {x} is the symbol that wasn't recognised; in the syntax error it is the
 * spot where reading failed. In the hint's CuSO4·5H2O the 5 multiplies the whole water part, so it
 * has 4 + 5 = 9 oxygen atoms.
 */
export const molarMass = {
  "tk.mm.formula": "Chemical formula",
  "tk.mm.hint":
    "Case matters (Co is cobalt, CO is carbon monoxide). Parentheses and hydrates work: Ca(OH)2, CuSO4·5H2O.",
  "tk.mm.total": "Molar mass",
  "tk.mm.element": "Element",
  "tk.mm.count": "Atoms",
  "tk.mm.atomic": "g/mol each",
  "tk.mm.subtotal": "Subtotal",
  "tk.mm.note": "Uses IUPAC conventional atomic weights, the values in most school tables.",
  "tk.mm.err.empty": "Type a formula such as H2O.",
  "tk.mm.err.unknown": '"{x}" is not an element symbol. Symbols start with a capital letter.',
  "tk.mm.err.paren": "The brackets don't match up.",
  "tk.mm.err.syntax": 'Can\'t read the formula near "{x}".',
} as const;

/**
 * Keys under tk.units.q. name quantities; the units themselves have no texts in this record.
 */
export const unitConverter = {
  "tk.units.quantity": "Quantity",
  "tk.units.value": "Value",
  "tk.units.from": "From",
  "tk.units.to": "To",
  "tk.units.swap": "Swap units",
  "tk.units.bad": "Type a number to convert.",
  "tk.units.q.length": "Length",
  "tk.units.q.mass": "Mass",
  "tk.units.q.volume": "Volume",
  "tk.units.q.temperature": "Temperature",
  "tk.units.q.pressure": "Pressure",
  "tk.units.q.energy": "Energy",
  "tk.units.q.amount": "Amount of substance",
} as const;
