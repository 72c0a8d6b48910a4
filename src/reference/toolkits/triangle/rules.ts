import type { LabKeyPart } from "../../strings/labText.ts";
import {
  type Angle,
  angleOpposite,
  type Letter,
  otherAngles,
  otherSides,
  type Side,
  sideOpposite,
  sides,
} from "./letters.ts";
import type { Notation } from "./notation.ts";

/** What is known of a triangle by now; angles in radians. */
export type Known = Readonly<Record<Letter, number>>;

/** A worked line of the solution. */
export interface Finding {
  readonly find: LabKeyPart<"tk.tri.find.">;
  readonly law: LabKeyPart<"tk.tri.law.">;
  /** An angle is in radians. */
  readonly value: number;
  readonly latex: string;
  readonly expr: string;
}

/** Finds one more quantity from those before it. */
export type Rule = (known: Known, notation: Notation) => Finding;

export const sideByCosines =
  (x: Side): Rule =>
  (known, { texLength, texAngle, exprLength, exprAngle }) => {
    const [p, q] = otherSides(x);
    const X = angleOpposite(x);
    // The law itself has no digits left in a thin triangle, as an astronomer draws it. This is the same sum without
    // the difference of nearly equal squares.
    const value = Math.hypot(
      known[p] - known[q],
      2 * Math.sqrt(known[p] * known[q]) * Math.sin(known[X] / 2),
    );
    const [texP, texQ] = [texLength(known[p]), texLength(known[q])];
    const [exprP, exprQ] = [exprLength(known[p]), exprLength(known[q])];
    return {
      find: x,
      law: "cos",
      value,
      latex:
        `${x} = \\sqrt{${p}^2 + ${q}^2 - 2${p}${q}\\cos ${X}} = ` +
        `\\sqrt{${texP}^2 + ${texQ}^2 - 2(${texP})(${texQ})\\cos ${texAngle(known[X])}} = ${texLength(value)}`,
      expr: `sqrt(${exprP}^2+${exprQ}^2-2*${exprP}*${exprQ}*cos(${exprAngle(known[X])}))`,
    };
  };

/** By how much two sides together are longer than the third; the nearly equal ones are subtracted first. */
const surplus = (one: number, two: number, third: number): number =>
  Math.max(0, Math.max(one, two) - third + Math.min(one, two));

/** The tangent of half the angle keeps the digits that a cosine near 1 loses. */
function angleFromSides(known: Known, X: Angle): number {
  const x = sideOpposite(X);
  const [p, q] = otherSides(x);
  const [one, two, three] = [known[x], known[p], known[q]];
  const opposite = Math.sqrt(surplus(one, two, three) * surplus(one, three, two));
  return 2 * Math.atan2(opposite, Math.sqrt((one + two + three) * surplus(two, three, one)));
}

export const angleByCosines =
  (X: Angle): Rule =>
  (known, { texLength, texAngle, exprLength }) => {
    const x = sideOpposite(X);
    const [p, q] = otherSides(x);
    const value = angleFromSides(known, X);
    const [texP, texQ, texX] = [texLength(known[p]), texLength(known[q]), texLength(known[x])];
    const [exprP, exprQ, exprX] = [exprLength(known[p]), exprLength(known[q]), exprLength(known[x])];
    return {
      find: X,
      law: "cos",
      value,
      latex:
        `${X} = \\cos^{-1}\\dfrac{${p}^2 + ${q}^2 - ${x}^2}{2${p}${q}} = ` +
        `\\cos^{-1}\\dfrac{${texP}^2 + ${texQ}^2 - ${texX}^2}{2(${texP})(${texQ})} = ${texAngle(value)}`,
      expr: `acos((${exprP}^2+${exprQ}^2-${exprX}^2)/(2*${exprP}*${exprQ}))`,
    };
  };

export const angleBySum =
  (X: Angle): Rule =>
  (known, { texAngle, exprAngle, halfTurn }) => {
    const [P, Q] = otherAngles(X);
    // Beside two angles of almost 90 degrees, a small third one would be a rest of rounding errors.
    const hasSides = sides.every((side) => known[side] !== undefined);
    const value = hasSides ? angleFromSides(known, X) : Math.PI - known[P] - known[Q];
    return {
      find: X,
      law: "sum",
      value,
      latex: `${X} = ${halfTurn.tex} - ${P} - ${Q} = ${texAngle(value)}`,
      expr: `${halfTurn.expr}-${exprAngle(known[P])}-${exprAngle(known[Q])}`,
    };
  };

export const sideBySines =
  (x: Side, from: Side): Rule =>
  (known, { texLength, texAngle, exprLength, exprAngle }) => {
    const [X, K] = [angleOpposite(x), angleOpposite(from)];
    const value = (known[from] * Math.sin(known[X])) / Math.sin(known[K]);
    return {
      find: x,
      law: "sin",
      value,
      latex:
        `\\dfrac{${x}}{\\sin ${X}} = \\dfrac{${from}}{\\sin ${K}} \\Rightarrow ${x} = ` +
        `\\dfrac{${texLength(known[from])}\\sin ${texAngle(known[X])}}{\\sin ${texAngle(known[K])}} = ${texLength(value)}`,
      expr: `${exprLength(known[from])}*sin(${exprAngle(known[X])})/sin(${exprAngle(known[K])})`,
    };
  };

/** For comparing sums and sines that rounding may have moved. */
export const hair = 1e-12;

/** The sine of the angle opposite side y; above 1 when side x is too short to reach. */
export function sineOpposite(known: Known, y: Side, x: Side): number {
  const sine = (known[y] * Math.sin(known[angleOpposite(x)])) / known[x];
  // Near 1, a rounding error in the sine is a visible one in the angle.
  return Math.abs(sine - 1) <= hair ? 1 : sine;
}

const inverseSine = (known: Known, y: Side, x: Side, { exprLength, exprAngle }: Notation): string =>
  `asin(${exprLength(known[y])}*sin(${exprAngle(known[angleOpposite(x)])})/${exprLength(known[x])})`;

export const angleBySines =
  (y: Side, x: Side): Rule =>
  (known, notation) => {
    const { texLength, texAngle } = notation;
    const [Y, X] = [angleOpposite(y), angleOpposite(x)];
    const sine = sineOpposite(known, y, x);
    const value = Math.asin(sine);
    return {
      find: Y,
      law: "sin",
      value,
      latex:
        `\\sin ${Y} = \\dfrac{${y}\\sin ${X}}{${x}} = ` +
        `\\dfrac{${texLength(known[y])}\\sin ${texAngle(known[X])}}{${texLength(known[x])}} = ` +
        `${texLength(sine)} \\Rightarrow ${Y} = ${texAngle(value)}`,
      expr: inverseSine(known, y, x, notation),
    };
  };

/** The sine belongs to an obtuse angle too. */
export const supplementBySines =
  (y: Side, x: Side): Rule =>
  (known, notation) => {
    const { texLength, texAngle, halfTurn } = notation;
    const Y = angleOpposite(y);
    const sine = sineOpposite(known, y, x);
    const value = Math.PI - Math.asin(sine);
    return {
      find: Y,
      law: "ambig",
      value,
      latex: `${Y} = ${halfTurn.tex} - \\sin^{-1}(${texLength(sine)}) = ${texAngle(value)}`,
      expr: `${halfTurn.expr}-${inverseSine(known, y, x, notation)}`,
    };
  };

export const area: Rule = ({ a, b, C }, { texLength, texAngle, exprLength, exprAngle }) => {
  const value = (a * b * Math.sin(C)) / 2;
  return {
    find: "area",
    law: "area",
    value,
    latex: `K = \\tfrac12 ab\\sin C = \\tfrac12(${texLength(a)})(${texLength(b)})\\sin ${texAngle(C)} = ${texLength(value)}`,
    expr: `1/2*${exprLength(a)}*${exprLength(b)}*sin(${exprAngle(C)})`,
  };
};

export const heron: Rule = ({ a, b, c }, { texLength, exprLength }) => {
  const s = (a + b + c) / 2;
  const value = Math.sqrt((a + b + c) * surplus(a, b, c) * surplus(b, c, a) * surplus(c, a, b)) / 4;
  const half = exprLength(s);
  return {
    find: "heron",
    law: "heron",
    value,
    latex: `s = \\tfrac{a+b+c}{2} = ${texLength(s)},\\ K = \\sqrt{s(s-a)(s-b)(s-c)} = ${texLength(value)}`,
    expr: `sqrt(${half}*${[a, b, c].map((side) => `(${half}-${exprLength(side)})`).join("*")})`,
  };
};

export const perimeter: Rule = ({ a, b, c }, { texLength, exprLength }) => {
  const value = a + b + c;
  return {
    find: "perimeter",
    law: "perim",
    value,
    latex: `P = a + b + c = ${texLength(value)}`,
    expr: [a, b, c].map(exprLength).join("+"),
  };
};
