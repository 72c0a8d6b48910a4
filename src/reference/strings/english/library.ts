/** The frame of the library, its item screens and the key lists of all labs. */
export const library = {
  "ui.title": "Reference library",
  "ui.search": "Search shapes and formulas",
  "ui.cat.all": "All",
  "ui.cat.2d": "2D shapes",
  "ui.cat.3d": "3D solids",
  "ui.cat.algebra": "Algebra",
  "ui.noResults": 'Nothing matches "{q}".',
  "ui.back": "Back to library",
  "ui.inputs": "Values",
  "ui.formulas": "Formulas",
  "ui.calculate": "Calculate",
  "ui.calculateAria": "Send {name} to the calculator",
  "ui.showKeys": "Show keys",
  "ui.keys": "Keystrokes",
  "ui.tab.classic": "Classic",
  "ui.tab.natural": "Natural",
  "ui.tab.rpn": "RPN",
  "ui.keysFor": "Keys: {name}",
  "ui.keysHint.rpn": "Type a number, press ENTER to separate it from the next, then the operator.",
  "ui.keysHint.infix": "Press the keys in order, left to right.",
  "ui.keysTrig":
    "Angles in this formula use radians for the key presses; switch the calculator to RADIAN mode.",
  "ui.transparent": "See-through faces",
  "ui.solid": "Solid faces",
  "ui.autoRotate": "Drag to rotate, pinch to zoom",
  "ui.noWebgl": "3D preview is not available on this device.",
  "ui.noValue": "no real value",
  "ui.result": "Result",
  "ui.whatItMeans": "What it means",
  "ui.graph": "Graph",
  "ui.sliderAria": "{name} slider",
  "ui.inputAria": "{name} value",
  "ui.viewer3d": "3D view of {name}",
  "ui.viewer2d": "Diagram of {name}",
  "ui.cardOpen": "Open {name}",
  "ui.categories": "Categories",
} as const;

/**
 * A single key in an object of its own, because its place in the list matters: index.ts spreads it
 * after `namedVariables` and just before the toolkit texts, while the other categories, such as
 * "ui.cat.2d", come much earlier with `library`. Moving the key into `library` would leave
 * `LabKey` unchanged but shift it in the order that translations follow. Nor should it stand in
 * both objects: on a duplicate key the later spread replaces the text without a warning, while the
 * key keeps its earlier place.
 */
export const toolkitCategory = { "ui.cat.toolkits": "Toolkits" } as const;

/** What several toolkits say. */
export const sharedToolkitTexts = {
  "tk.loading": "Loading…",
  "tk.clear": "Clear",
  "tk.examples": "Examples",
  "tk.steps": "Steps",
  "tk.deg": "Degrees",
  "tk.rad": "Radians",
  "tk.angleUnit": "Angle unit",
  "tk.undefined": "undefined",
  "tk.hint.deg": "Angles here are in degrees; switch the calculator to DEGREE mode.",
  "tk.hint.rad": "Angles here are in radians; switch the calculator to RADIAN mode.",
  "tk.keys.none": "This model has no built-in key for this; use the Classic keys or the result shown.",
  "tk.keys.graphing": "Calculate opens the Classic Graphing model, which has this function.",
} as const;

/** Names, notes and search words, as the library lists them. */
export const toolkits = {
  "tk.triangle-solver.name": "Triangle solver",
  "tk.triangle-solver.note":
    "Any 3 sides or angles: SSS, SAS, ASA, AAS and the ambiguous SSA case, drawn to scale.",
  "tk.triangle-solver.tags": "law of sines cosines sine rule cosine rule trigonometry ambiguous case heron",
  "tk.unit-circle.name": "Unit circle",
  "tk.unit-circle.note": "Drag the angle: exact sine, cosine and tangent, reference angle and quadrant.",
  "tk.unit-circle.tags": "trigonometry sin cos tan radians degrees special angles quadrant",
  "tk.conics.name": "Conics explorer",
  "tk.conics.note":
    "Circles, ellipses, parabolas and hyperbolas: foci, vertices, directrix, asymptotes, eccentricity.",
  "tk.conics.tags": "conic sections circle ellipse parabola hyperbola focus directrix",
  "tk.distributions.name": "Distribution visualizer",
  "tk.distributions.note": "Normal, t, χ², binomial and Poisson: areas, cut-offs and pasted data.",
  "tk.distributions.tags":
    "statistics probability bell curve normal binomial poisson mean median standard deviation histogram box plot normalcdf invnorm",
  "tk.chemistry.name": "Chemistry toolkit",
  "tk.chemistry.note":
    "Significant figures, scientific notation, periodic table, molar mass and unit conversions.",
  "tk.chemistry.tags": "sig figs periodic table elements molar mass units conversion",
  "tk.finance.name": "Personal finance",
  "tk.finance.note": "Loans, compound interest, savings goals and credit-card payoff, with charts.",
  "tk.finance.tags": "money loan mortgage interest savings credit card amortization tvm",
} as const;

/**
 * Kept apart for the same reason as `toolkitCategory`: in `english` it comes after `elements` and
 * opens the lab texts. For types the split makes no difference, since they are taken from the
 * merged object: `LabKeyPart<"ui.cat.">` yields "labs" and "toolkits" together with "all", "2d",
 * "3d" and "algebra" from `library`. Code that needs only real categories has to leave out "all"
 * itself, because the key pattern can't tell it from the rest.
 */
export const labCategory = { "ui.cat.labs": "Labs" } as const;

/** What several labs say. */
export const sharedLabTexts = {
  "lab.orbitHint": "Drag to orbit · pinch or scroll to zoom",
  "lab.zoomIn": "Zoom in",
  "lab.zoomOut": "Zoom out",
  "lab.presets": "Examples",
  "lab.badExpr": "Check the formula: it could not be read, or the range is empty.",
  "lab.remove": "Remove",
  "lab.minOf": "{v} min",
  "lab.maxOf": "{v} max",
} as const;

/**
 * Each lab has a `name`, a `note` and `tags` under its id, the part between `lab.` and the ending.
 * `LabKeyPart<"lab.", ".name">` turns "lab.lab-3d.name" into "lab-3d" and skips shared keys such
 * as "lab.zoomIn", which lack the ending. An id need not begin with `lab-`, as "ref-sheets" shows,
 * and it doesn't lead to the texts inside the lab: those of "lab-3d" start with `lab.g3.`, those
 * of "lab-vectors" with `lab.vec.`. The tags are one string of lower-case words with single spaces
 * between them, and they may hold words that name and note lack, such as "helix".
 */
export const labs = {
  "lab.lab-3d.name": "3D graphing",
  "lab.lab-3d.note": "Surfaces z = f(x, y), parametric surfaces and space curves",
  "lab.lab-3d.tags": "3d graph surface parametric curve saddle paraboloid sphere helix contour ar",
  "lab.lab-calc.name": "Calculus visuals",
  "lab.lab-calc.note": "Tangent lines, Riemann sums, area between curves, Taylor polynomials",
  "lab.lab-calc.tags": "calculus derivative limit secant tangent integral riemann area taylor series",
  "lab.lab-solids.name": "Solids of revolution",
  "lab.lab-solids.note": "Disk and washer method in 3D, with volume and AR",
  "lab.lab-solids.tags": "calculus volume integral disk washer rotate 3d ar",
  "lab.lab-units.name": "Physics units & constants",
  "lab.lab-units.note": "Calculate with units, check dimensions, convert; CODATA constants",
  "lab.lab-units.tags":
    "physics units dimensional analysis si converter constants speed of light velocity force kinetic energy density mole temperature celsius fahrenheit",
  "lab.lab-vectors.name": "Vectors",
  "lab.lab-vectors.note": "Add, project and multiply vectors in 2D and 3D",
  "lab.lab-vectors.tags": "physics vector dot cross product projection angle magnitude 2d 3d",
  "lab.ref-sheets.name": "Formula sheets",
  "lab.ref-sheets.note": "Exam-style sheets: Algebra, Geometry, Precalc, Calculus, Statistics, Physics",
  "lab.ref-sheets.tags":
    "formula sheet reference exam test review algebra geometry precalculus calculus statistics physics",
} as const;
