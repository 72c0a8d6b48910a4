/*
 * Builds the catalogue of plane figures and solids, each with its input variables and the formulas
 * computed from them. Small curried builders fix the unit or category first, and the SHAPES table
 * then supplies the rest. A formula carries LaTeX to show and a separate expression to calculate,
 * which uses only the shape's variable keys: the cone's lateral area is shown with l but
 * calculated with sqrt(r^2+h^2). Guards wrap the formulas whose arithmetic would still give a
 * number for an impossible figure. The triangle's area has no guard, because sides 1, 1 and 5
 * already put a negative number under Heron's root.
 */
import type { FormulaValues } from "../formula/index.ts";
import type { LabKeyPart } from "../strings/labText.ts";
import {
  eitherForm,
  type FormulaDef,
  formula,
  onlyWhere,
  type ShapeDef,
  type ShapeId,
  tex,
  type VariableDef,
  type VariableUnit,
} from "./item.ts";

/**
 * Overrides for the defaults that variable fills in. They are spread last, so a field given here
 * wins over the one built from the name.
 */
interface VariableOptions {
  /** The letter in the formulas, where it isn't the name's own. */
  readonly key?: string;
  /**
   * Replaces the usual lower bound of 0.01. The tilt of the oblique cylinder sets it to 0, since
   * an upright cylinder is a valid case, and the polygon's n sets it to 3.
   */
  readonly min?: number;
  /**
   * There is no default upper bound, so a variable without this option states none. The guards on
   * formulas are separate: the tilt stops at 75 here, while its formulas hold for anything under
   * 90.
   */
  readonly max?: number;
}

/**
 * Takes the unit first, so that one call yields a builder for that kind of quantity. The name
 * serves as both key and label unless options rename the key: length("diagP", 8, { key: "p" })
 * gives key "p", label "var.diagP", default 8 and min 0.01. The key has to be the letter used in
 * the shape's expressions and guards, while the label stays tied to the name, so two shapes can
 * share a letter and still describe it differently. The bound of 0.01 leaves out zero, which
 * matters where an expression divides by a length, as atan(a/b) does.
 */
const variable =
  (unit: VariableUnit) =>
  (name: LabKeyPart<"var.">, value: number, options: VariableOptions = {}): VariableDef => ({
    key: name,
    label: `var.${name}`,
    unit,
    default: value,
    min: 0.01,
    ...options,
  });

/**
 * Defaults should form a possible figure, or the shape starts out with formulas that have no
 * value. The triangle's 3, 4 and 5 give p = 6 and an area of sqrt(6*3*2*1) = 6. The isosceles
 * triangle's leg 5 and base 6 give a height of sqrt(25-9) = 4 and an area of 12.
 */
const length = variable("length");
/**
 * Angles are held in degrees, while the expressions call sin, cos and tan in radians, so each use
 * converts: theta*π/180 for the whole angle and theta*π/360 for half of it. A sector with r = 5
 * and theta = 60 has an arc of 60*π*5/180, about 5.24, and a chord of 2*5*sin(π/6) = 5. Formulas
 * that result in an angle from atan or asin go the other way with *180/π.
 */
const angle = variable("angle");
/**
 * Used for the number of sides of the regular polygon, which overrides the inherited minimum: 0.01
 * would admit figures with fewer than three sides, and at n = 2 the area divides by tan(π/2). With
 * n = 6 the interior angle is (6-2)*180/6 = 120, and the area agrees with the regular hexagon's
 * own formula for the same side.
 */
const count = variable("count");

/**
 * Fixes the category and the optional flat mark, then takes what differs per shape. The text keys
 * for name and note are derived from the id, so a new shape needs both texts under its id: "cube"
 * reads shape.cube.name and shape.cube.note. Ids should stay unique, because a lookup by id with
 * find stops at the first match. The order of formulas is kept as given, and the ellipse's test
 * depends on it.
 */
const shape =
  (category: ShapeDef["category"], flat?: boolean) =>
  (id: ShapeId, variables: readonly VariableDef[], formulas: readonly FormulaDef[]): ShapeDef => ({
    id,
    category,
    flat,
    name: `shape.${id}.name`,
    note: `shape.${id}.note`,
    variables,
    formulas,
  });

/**
 * Leaves flat undefined, as solid does; only net sets it.
 */
const plane = shape("2d");
/**
 * For bodies with a volume. Their surface formulas include the bases unless the id says lateral or
 * curved: a cylinder with r = 3 and h = 5 has a lateral area of 30π and a surface of 2π*3*(3+5) =
 * 48π.
 */
const solid = shape("3d");
/**
 * Keeps the category "3d" but marks the shape as flat, for a solid laid out as its net. The cone
 * net with r = 3 and h = 4 has a slant of 5, so its side unrolls to a sector of 360*3/5 = 216
 * degrees with an area of 15π, and the base brings the surface to 24π.
 */
const net = shape("3d", true);

/**
 * Shared by the annulus and the torus, so both must use the keys R and r. Without it an annulus
 * with R = 3 and r = 5 would report an area of -16π, and a torus whose tube is wider than its ring
 * would get a volume although it runs through itself. Equality is allowed: the annulus then has
 * area and width 0. In the annulus only area and width are wrapped, because each circumference
 * depends on one radius and stays valid alone.
 */
const ring = onlyWhere(({ R, r }) => r! <= R!);
/**
 * Beyond a full turn the expressions still give numbers: at 400 degrees a sector would claim more
 * area than its circle. Exactly 360 is allowed, where the sector's area is the whole πr^2 and the
 * segment's height r*(1-cos π) is 2r. The sector and the circular segment map it over their whole
 * list, so a formula added there is guarded as well.
 */
const withinTurn = onlyWhere(({ theta }) => theta! <= 360);
/**
 * At 90 degrees the side would be endlessly long, yet volume and base area don't contain theta and
 * would still come out finite, so all four formulas are wrapped. The comparison is strict because
 * cos reaches 0 at the limit; at 89 degrees with h = 5 the side is long, about 286, but real. The
 * absolute value treats a lean to either side alike.
 */
const upright = onlyWhere(({ theta }) => Math.abs(theta!) < 90);
/**
 * A cap can be no higher than the sphere's diameter. With r = 4 and h = 12 only the base radius
 * would fail by itself, from the root of a negative number; the volume would come out as 0 and the
 * curved area as 96π. At h = 8 the cap is the whole sphere: the base radius is 0 and the volume
 * π*64*(12-8)/3 equals 4/3*π*4^3.
 */
const cap = onlyWhere(({ r, h }) => h! <= 2 * r!);
/**
 * Unlike the guards, this selects between two forms, since an ellipse is valid whichever semi-axis
 * is longer. It keeps the number under the root from going negative: a = 3 and b = 5 take
 * sqrt(b^2-a^2) = 4 and an eccentricity of 4/5. Equal axes take the first form and give 0 for
 * both. Focal distance and eccentricity must use the same test, or they could describe different
 * axes.
 */
const isWide = ({ a, b }: FormulaValues) => a! >= b!;

/** Plane figures, then solids, as the library lists them. */
export const SHAPES: readonly ShapeDef[] = [
  plane(
    "square",
    [length("s", 4)],
    [
      formula("area", "area", tex`A = s^2`, "s^2"),
      formula("perimeter", "perimeter", tex`P = 4s`, "4*s"),
      formula("diagonal", "diagonal", tex`d = s\sqrt{2}`, "s*sqrt(2)"),
    ],
  ),
  plane(
    "rectangle",
    [length("l", 6), length("w", 4)],
    [
      formula("area", "area", tex`A = l w`, "l*w"),
      formula("perimeter", "perimeter", tex`P = 2(l + w)`, "2*(l+w)"),
      formula("diagonal", "diagonal", tex`d = \sqrt{l^2 + w^2}`, "sqrt(l^2+w^2)"),
    ],
  ),
  plane(
    "triangle",
    [length("a", 3), length("b", 4), length("c", 5)],
    [
      formula("perimeter", "perimeter", tex`P = a + b + c`, "a+b+c"),
      formula("semiperimeter", "semiperimeter", tex`p = \dfrac{a+b+c}{2}`, "(a+b+c)/2"),
      formula(
        "area",
        "areaHeron",
        tex`A = \sqrt{p(p-a)(p-b)(p-c)}`,
        "sqrt(((a+b+c)/2)*((a+b+c)/2-a)*((a+b+c)/2-b)*((a+b+c)/2-c))",
      ),
    ],
  ),
  plane(
    "right-triangle",
    [length("a", 3), length("b", 4)],
    [
      formula("hypotenuse", "hypotenuse", tex`c = \sqrt{a^2 + b^2}`, "sqrt(a^2+b^2)"),
      formula("area", "area", tex`A = \dfrac{a b}{2}`, "a*b/2"),
      formula("perimeter", "perimeter", tex`P = a + b + \sqrt{a^2+b^2}`, "a+b+sqrt(a^2+b^2)"),
      formula("angleA", "angleA", tex`\alpha = \tan^{-1}\!\dfrac{a}{b}`, "atan(a/b)*180/π"),
    ],
  ),
  plane(
    "equilateral-triangle",
    [length("s", 4)],
    [
      formula("area", "area", tex`A = \dfrac{\sqrt{3}}{4}s^2`, "sqrt(3)/4*s^2"),
      formula("perimeter", "perimeter", tex`P = 3s`, "3*s"),
      formula("height", "height", tex`h = \dfrac{\sqrt{3}}{2}s`, "sqrt(3)/2*s"),
    ],
  ),
  plane(
    "circle",
    [length("r", 3)],
    [
      formula("area", "area", tex`A = \pi r^2`, "π*r^2"),
      formula("circumference", "circumference", tex`C = 2\pi r`, "2*π*r"),
      formula("diameter", "diameter", tex`d = 2r`, "2*r"),
    ],
  ),
  plane(
    "sector",
    [length("r", 5), angle("theta", 60, { min: 1, max: 360 })],
    [
      formula("area", "area", tex`A = \dfrac{\theta}{360}\pi r^2`, "theta/360*π*r^2"),
      formula("arc", "arcLength", tex`s = \dfrac{\theta}{180}\pi r`, "theta*π*r/180"),
      formula("chord", "chord", tex`c = 2r\sin\dfrac{\theta}{2}`, "2*r*sin(theta*π/360)"),
    ].map(withinTurn),
  ),
  plane(
    "parallelogram",
    [length("b", 6), length("h", 3), length("a", 4)],
    [
      formula("area", "area", tex`A = b h`, "b*h"),
      formula("perimeter", "perimeter", tex`P = 2(a + b)`, "2*(a+b)"),
    ],
  ),
  plane(
    "trapezoid",
    [length("a", 4), length("b", 8), length("h", 3), length("c", 3.5), length("d", 3.5)],
    [
      formula("area", "area", tex`A = \dfrac{a+b}{2}\,h`, "(a+b)/2*h"),
      formula("perimeter", "perimeter", tex`P = a + b + c + d`, "a+b+c+d"),
      formula("midsegment", "midsegment", tex`m = \dfrac{a+b}{2}`, "(a+b)/2"),
    ],
  ),
  plane(
    "regular-polygon",
    [count("n", 6, { min: 3, max: 20 }), length("s", 3)],
    [
      formula("area", "area", tex`A = \dfrac{n s^2}{4\tan(\pi/n)}`, "n*s^2/(4*tan(π/n))"),
      formula("perimeter", "perimeter", tex`P = n s`, "n*s"),
      formula("apothem", "apothem", tex`a = \dfrac{s}{2\tan(\pi/n)}`, "s/(2*tan(π/n))"),
      formula("interior", "interiorAngle", tex`\theta = \dfrac{(n-2)\,180^\circ}{n}`, "(n-2)*180/n"),
    ],
  ),
  plane(
    "rhombus",
    [length("diagP", 8, { key: "p" }), length("diagQ", 6, { key: "q" })],
    [
      formula("area", "area", tex`A = \dfrac{p q}{2}`, "p*q/2"),
      formula("side", "side", tex`s = \sqrt{(p/2)^2 + (q/2)^2}`, "sqrt((p/2)^2+(q/2)^2)"),
      formula("perimeter", "perimeter", tex`P = 4s`, "4*sqrt((p/2)^2+(q/2)^2)"),
    ],
  ),
  plane(
    "kite",
    [length("diagP", 8, { key: "p" }), length("diagQ", 6, { key: "q" }), length("kiteM", 2.5, { key: "m" })],
    [
      formula("area", "area", tex`A = \dfrac{p q}{2}`, "p*q/2"),
      formula("short", "shortSide", tex`a = \sqrt{m^2 + (q/2)^2}`, "sqrt(m^2+(q/2)^2)"),
      formula("long", "longSide", tex`b = \sqrt{(p-m)^2 + (q/2)^2}`, "sqrt((p-m)^2+(q/2)^2)"),
      formula("perimeter", "perimeter", tex`P = 2(a + b)`, "2*(sqrt(m^2+(q/2)^2)+sqrt((p-m)^2+(q/2)^2))"),
    ],
  ),
  plane(
    "ellipse",
    [length("semiA", 5, { key: "a" }), length("semiB", 3, { key: "b" })],
    [
      formula("area", "area", tex`A = \pi a b`, "π*a*b"),
      formula(
        "perimeter",
        "perimeterApprox",
        tex`P \approx \pi\left[3(a+b) - \sqrt{(3a+b)(a+3b)}\right]`,
        "π*(3*(a+b)-sqrt((3*a+b)*(a+3*b)))",
      ),
      eitherForm(
        isWide,
        formula("focal", "focalDistance", tex`c = \sqrt{a^2 - b^2}`, "sqrt(a^2-b^2)"),
        formula("focal", "focalDistance", tex`c = \sqrt{b^2 - a^2}`, "sqrt(b^2-a^2)"),
      ),
      eitherForm(
        isWide,
        formula("ecc", "eccentricity", tex`e = \dfrac{\sqrt{a^2 - b^2}}{a}`, "sqrt(a^2-b^2)/a"),
        formula("ecc", "eccentricity", tex`e = \dfrac{\sqrt{b^2 - a^2}}{b}`, "sqrt(b^2-a^2)/b"),
      ),
    ],
  ),
  plane(
    "annulus",
    [length("outerR", 5, { key: "R" }), length("innerR", 3, { key: "r" })],
    [
      ring(formula("area", "area", tex`A = \pi (R^2 - r^2)`, "π*(R^2-r^2)")),
      formula("outer", "outerCirc", tex`C_R = 2\pi R`, "2*π*R"),
      formula("inner", "innerCirc", tex`C_r = 2\pi r`, "2*π*r"),
      ring(formula("width", "ringWidth", tex`w = R - r`, "R-r")),
    ],
  ),
  plane(
    "circular-segment",
    [length("r", 5), angle("theta", 90, { min: 1, max: 360 })],
    [
      formula(
        "area",
        "area",
        tex`A = \dfrac{r^2}{2}\left(\dfrac{\pi\theta}{180} - \sin\theta\right)`,
        "r^2/2*(theta*π/180-sin(theta*π/180))",
      ),
      formula("arc", "arcLength", tex`s = \dfrac{\theta}{180}\pi r`, "theta*π*r/180"),
      formula("chord", "chord", tex`c = 2r\sin\dfrac{\theta}{2}`, "2*r*sin(theta*π/360)"),
      formula(
        "sagitta",
        "segHeight",
        tex`h = r\left(1 - \cos\dfrac{\theta}{2}\right)`,
        "r*(1-cos(theta*π/360))",
      ),
    ].map(withinTurn),
  ),
  plane(
    "regular-hexagon",
    [length("s", 3)],
    [
      formula("area", "area", tex`A = \dfrac{3\sqrt{3}}{2}s^2`, "3*sqrt(3)/2*s^2"),
      formula("perimeter", "perimeter", tex`P = 6s`, "6*s"),
      formula("apothem", "apothem", tex`a = \dfrac{\sqrt{3}}{2}s`, "sqrt(3)/2*s"),
      formula("longDiag", "longDiagonal", tex`d = 2s`, "2*s"),
    ],
  ),
  plane(
    "semicircle",
    [length("r", 4)],
    [
      formula("area", "area", tex`A = \dfrac{\pi r^2}{2}`, "π*r^2/2"),
      formula("arc", "arcLength", tex`s = \pi r`, "π*r"),
      formula("perimeter", "perimeter", tex`P = \pi r + 2r`, "π*r+2*r"),
    ],
  ),
  plane(
    "isosceles-triangle",
    [length("leg", 5, { key: "a" }), length("baseB", 6, { key: "b" })],
    [
      formula("height", "height", tex`h = \sqrt{a^2 - \dfrac{b^2}{4}}`, "sqrt(a^2-b^2/4)"),
      formula("area", "area", tex`A = \dfrac{b}{2}\sqrt{a^2 - \dfrac{b^2}{4}}`, "b/2*sqrt(a^2-b^2/4)"),
      formula("perimeter", "perimeter", tex`P = 2a + b`, "2*a+b"),
      formula("apex", "apexAngle", tex`\gamma = 2\sin^{-1}\!\dfrac{b}{2a}`, "2*asin(b/(2*a))*180/π"),
    ],
  ),
  solid(
    "cube",
    [length("s", 3)],
    [
      formula("volume", "volume", tex`V = s^3`, "s^3"),
      formula("surface", "surface", tex`S = 6s^2`, "6*s^2"),
      formula("faceDiagonal", "faceDiagonal", tex`d = s\sqrt{2}`, "s*sqrt(2)"),
      formula("spaceDiagonal", "spaceDiagonal", tex`D = s\sqrt{3}`, "s*sqrt(3)"),
    ],
  ),
  solid(
    "rectangular-prism",
    [length("l", 5), length("w", 3), length("h", 4)],
    [
      formula("volume", "volume", tex`V = l w h`, "l*w*h"),
      formula("surface", "surface", tex`S = 2(lw + lh + wh)`, "2*(l*w+l*h+w*h)"),
      formula("spaceDiagonal", "spaceDiagonal", tex`D = \sqrt{l^2 + w^2 + h^2}`, "sqrt(l^2+w^2+h^2)"),
    ],
  ),
  solid(
    "cylinder",
    [length("r", 3), length("h", 5)],
    [
      formula("volume", "volume", tex`V = \pi r^2 h`, "π*r^2*h"),
      formula("lateral", "lateral", tex`L = 2\pi r h`, "2*π*r*h"),
      formula("surface", "surface", tex`S = 2\pi r (r + h)`, "2*π*r*(r+h)"),
      formula("baseArea", "baseArea", tex`B = \pi r^2`, "π*r^2"),
    ],
  ),
  solid(
    "cone",
    [length("r", 3), length("h", 4)],
    [
      formula("volume", "volume", tex`V = \dfrac{1}{3}\pi r^2 h`, "π*r^2*h/3"),
      formula("slant", "slant", tex`l = \sqrt{r^2 + h^2}`, "sqrt(r^2+h^2)"),
      formula("lateral", "lateral", tex`L = \pi r l`, "π*r*sqrt(r^2+h^2)"),
      formula("surface", "surface", tex`S = \pi r (r + l)`, "π*r*(r+sqrt(r^2+h^2))"),
    ],
  ),
  solid(
    "sphere",
    [length("r", 3)],
    [
      formula("volume", "volume", tex`V = \dfrac{4}{3}\pi r^3`, "4/3*π*r^3"),
      formula("surface", "surface", tex`S = 4\pi r^2`, "4*π*r^2"),
    ],
  ),
  solid(
    "hemisphere",
    [length("r", 3)],
    [
      formula("volume", "volume", tex`V = \dfrac{2}{3}\pi r^3`, "2/3*π*r^3"),
      formula("curved", "curvedSurface", tex`S_{curved} = 2\pi r^2`, "2*π*r^2"),
      formula("surface", "surface", tex`S = 3\pi r^2`, "3*π*r^2"),
    ],
  ),
  solid(
    "square-pyramid",
    [length("s", 4), length("h", 3)],
    [
      formula("volume", "volume", tex`V = \dfrac{1}{3}s^2 h`, "s^2*h/3"),
      formula("slant", "slant", tex`l = \sqrt{h^2 + (s/2)^2}`, "sqrt(h^2+(s/2)^2)"),
      formula("lateral", "lateral", tex`L = 2 s l`, "2*s*sqrt(h^2+(s/2)^2)"),
      formula("surface", "surface", tex`S = s^2 + 2 s l`, "s^2+2*s*sqrt(h^2+(s/2)^2)"),
    ],
  ),
  solid(
    "triangular-prism",
    [length("a", 3), length("b", 4), length("l", 6)],
    [
      formula("volume", "volume", tex`V = \dfrac{a b}{2}\,l`, "a*b/2*l"),
      formula("hypotenuse", "hypotenuse", tex`c = \sqrt{a^2 + b^2}`, "sqrt(a^2+b^2)"),
      formula("lateral", "lateral", tex`L = (a + b + c)\,l`, "(a+b+sqrt(a^2+b^2))*l"),
      formula("surface", "surface", tex`S = a b + (a + b + c)\,l`, "a*b+(a+b+sqrt(a^2+b^2))*l"),
    ],
  ),
  solid(
    "frustum",
    [length("r1", 4), length("r2", 2), length("h", 5)],
    [
      formula(
        "volume",
        "volume",
        tex`V = \dfrac{\pi h}{3}(r_1^2 + r_1 r_2 + r_2^2)`,
        "π*h*(r1^2+r1*r2+r2^2)/3",
      ),
      formula("slant", "slant", tex`l = \sqrt{h^2 + (r_1 - r_2)^2}`, "sqrt(h^2+(r1-r2)^2)"),
      formula("lateral", "lateral", tex`L = \pi (r_1 + r_2)\,l`, "π*(r1+r2)*sqrt(h^2+(r1-r2)^2)"),
      formula(
        "surface",
        "surface",
        tex`S = \pi(r_1^2 + r_2^2) + \pi(r_1 + r_2)\,l`,
        "π*(r1^2+r2^2)+π*(r1+r2)*sqrt(h^2+(r1-r2)^2)",
      ),
    ],
  ),
  solid(
    "torus",
    [length("R", 4), length("r", 1.5)],
    [
      formula("volume", "volume", tex`V = 2\pi^2 R r^2`, "2*π^2*R*r^2"),
      formula("surface", "surface", tex`S = 4\pi^2 R r`, "4*π^2*R*r"),
    ].map(ring),
  ),
  solid(
    "oblique-cylinder",
    [length("r", 2), length("h", 5), angle("tilt", 25, { key: "theta", min: 0, max: 75 })],
    [
      formula("volume", "volume", tex`V = \pi r^2 h`, "π*r^2*h"),
      formula("baseArea", "baseArea", tex`B = \pi r^2`, "π*r^2"),
      formula("side", "sideLength", tex`l = \dfrac{h}{\cos\theta}`, "h/cos(theta*π/180)"),
      formula("offset", "offset", tex`d = h\tan\theta`, "h*tan(theta*π/180)"),
    ].map(upright),
  ),
  solid(
    "tetrahedron",
    [length("edge", 4, { key: "a" })],
    [
      formula("volume", "volume", tex`V = \dfrac{a^3}{6\sqrt{2}}`, "a^3/(6*sqrt(2))"),
      formula("surface", "surface", tex`S = \sqrt{3}\,a^2`, "sqrt(3)*a^2"),
      formula("height", "height", tex`h = a\sqrt{\dfrac{2}{3}}`, "a*sqrt(2/3)"),
    ],
  ),
  solid(
    "octahedron",
    [length("edge", 3, { key: "a" })],
    [
      formula("volume", "volume", tex`V = \dfrac{\sqrt{2}}{3}a^3`, "sqrt(2)/3*a^3"),
      formula("surface", "surface", tex`S = 2\sqrt{3}\,a^2`, "2*sqrt(3)*a^2"),
      formula("spaceDiagonal", "vertexToVertex", tex`D = a\sqrt{2}`, "a*sqrt(2)"),
    ],
  ),
  solid(
    "dodecahedron",
    [length("edge", 2, { key: "a" })],
    [
      formula("volume", "volume", tex`V = \dfrac{15 + 7\sqrt{5}}{4}a^3`, "(15+7*sqrt(5))/4*a^3"),
      formula("surface", "surface", tex`S = 3\sqrt{25 + 10\sqrt{5}}\,a^2`, "3*sqrt(25+10*sqrt(5))*a^2"),
    ],
  ),
  solid(
    "hexagonal-prism",
    [length("s", 2), length("h", 5)],
    [
      formula("volume", "volume", tex`V = \dfrac{3\sqrt{3}}{2}s^2 h`, "3*sqrt(3)/2*s^2*h"),
      formula("baseArea", "baseArea", tex`B = \dfrac{3\sqrt{3}}{2}s^2`, "3*sqrt(3)/2*s^2"),
      formula("lateral", "lateral", tex`L = 6 s h`, "6*s*h"),
      formula("surface", "surface", tex`S = 3\sqrt{3}\,s^2 + 6 s h`, "3*sqrt(3)*s^2+6*s*h"),
    ],
  ),
  solid(
    "rectangular-pyramid",
    [length("l", 6), length("w", 4), length("h", 5)],
    [
      formula("volume", "volume", tex`V = \dfrac{l w h}{3}`, "l*w*h/3"),
      formula("slantL", "slantL", tex`s_l = \sqrt{h^2 + (w/2)^2}`, "sqrt(h^2+(w/2)^2)"),
      formula("slantW", "slantW", tex`s_w = \sqrt{h^2 + (l/2)^2}`, "sqrt(h^2+(l/2)^2)"),
      formula(
        "surface",
        "surface",
        tex`S = l w + l s_l + w s_w`,
        "l*w+l*sqrt(h^2+(w/2)^2)+w*sqrt(h^2+(l/2)^2)",
      ),
    ],
  ),
  solid(
    "pyramid-frustum",
    [length("bottomSide", 6, { key: "a" }), length("topSide", 3, { key: "b" }), length("h", 4)],
    [
      formula("volume", "volume", tex`V = \dfrac{h}{3}(a^2 + a b + b^2)`, "h/3*(a^2+a*b+b^2)"),
      formula("slant", "slant", tex`l = \sqrt{h^2 + \left(\dfrac{a-b}{2}\right)^2}`, "sqrt(h^2+((a-b)/2)^2)"),
      formula("lateral", "lateral", tex`L = 2(a + b)\,l`, "2*(a+b)*sqrt(h^2+((a-b)/2)^2)"),
      formula(
        "surface",
        "surface",
        tex`S = a^2 + b^2 + 2(a + b)\,l`,
        "a^2+b^2+2*(a+b)*sqrt(h^2+((a-b)/2)^2)",
      ),
    ],
  ),
  solid(
    "ellipsoid",
    [length("semiA", 4, { key: "a" }), length("semiB", 3, { key: "b" }), length("semiC", 2, { key: "c" })],
    [
      formula("volume", "volume", tex`V = \dfrac{4}{3}\pi a b c`, "4/3*π*a*b*c"),
      formula(
        "surface",
        "surfaceApprox",
        tex`S \approx 4\pi\left(\dfrac{(ab)^{p} + (ac)^{p} + (bc)^{p}}{3}\right)^{1/p},\ p = 1.6075`,
        "4*π*(((a*b)^1.6075+(a*c)^1.6075+(b*c)^1.6075)/3)^(1/1.6075)",
      ),
    ],
  ),
  solid(
    "spherical-cap",
    [length("r", 4), length("capH", 1.5, { key: "h" })],
    [
      formula("volume", "volume", tex`V = \dfrac{\pi h^2}{3}(3r - h)`, "π*h^2*(3*r-h)/3"),
      formula("curved", "curvedSurface", tex`S_{cap} = 2\pi r h`, "2*π*r*h"),
      formula("baseRadius", "baseRadius", tex`a = \sqrt{h(2r - h)}`, "sqrt(h*(2*r-h))"),
      formula("surface", "surface", tex`S = 2\pi r h + \pi a^2`, "2*π*r*h+π*h*(2*r-h)"),
    ].map(cap),
  ),
  solid(
    "capsule",
    [length("r", 1.5), length("cylLength", 4, { key: "l" })],
    [
      formula("volume", "volume", tex`V = \pi r^2\left(\dfrac{4}{3}r + l\right)`, "π*r^2*(4/3*r+l)"),
      formula("surface", "surface", tex`S = 2\pi r (2r + l)`, "2*π*r*(2*r+l)"),
      formula("length", "totalLength", tex`L = l + 2r`, "l+2*r"),
    ],
  ),
  solid(
    "wedge",
    [
      length("baseA", 6, { key: "a" }),
      length("baseW", 4, { key: "b" }),
      length("ridge", 3, { key: "c" }),
      length("h", 3),
    ],
    [
      formula("volume", "volume", tex`V = \dfrac{b h}{6}(2a + c)`, "b*h/6*(2*a+c)"),
      formula("baseArea", "baseArea", tex`B = a b`, "a*b"),
    ],
  ),
  net(
    "cone-net",
    [length("r", 3), length("h", 4)],
    [
      formula("slant", "slant", tex`l = \sqrt{r^2 + h^2}`, "sqrt(r^2+h^2)"),
      formula("sectorAngle", "sectorAngle", tex`\theta = \dfrac{360^\circ\, r}{l}`, "360*r/sqrt(r^2+h^2)"),
      formula("lateral", "lateral", tex`L = \pi r l`, "π*r*sqrt(r^2+h^2)"),
      formula("surface", "surface", tex`S = \pi r^2 + \pi r l`, "π*r^2+π*r*sqrt(r^2+h^2)"),
    ],
  ),
];
