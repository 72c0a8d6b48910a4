/*
 * Solves a triangle from exactly three given sides and angles. The input is checked in its own
 * unit, then angles go to radians, and methodFor names the case and returns one plan of rules for
 * each triangle that may fit. A plan is run by derive, where each rule reads what the rules before
 * it found, so the order within a plan matters. Only the values of the steps go back to the unit
 * of the question.
 */
import {
  type Angle,
  angleOpposite,
  angles,
  isAngle,
  type Letter,
  otherAngles,
  type Side,
  sides,
} from "./letters.ts";
import { type AngleUnit, type Notation, notations } from "./notation.ts";
import {
  angleByCosines,
  angleBySines,
  angleBySum,
  area,
  type Finding,
  hair,
  heron,
  type Known,
  perimeter,
  type Rule,
  sideByCosines,
  sideBySines,
  sineOpposite,
  supplementBySines,
} from "./rules.ts";

export type TriangleValues = Readonly<Partial<Record<Letter, number>>>;
export type TriangleCase = "SSS" | "SAS" | "ASA" | "AAS" | "SSA";
export type TriangleError =
  "needThree" | "nonPositive" | "needSide" | "angleSum" | "inequality" | "noTriangle";

/** Its angles are in radians. */
export interface SolvedTriangle extends Known {
  readonly area: number;
  readonly perimeter: number;
  /** Values in the unit of the question. */
  readonly steps: readonly Finding[];
}

/**
 * The case is absent when the input itself is refused. With an error the list is empty.
 */
export interface TriangleSolution {
  readonly case?: TriangleCase;
  readonly error?: TriangleError;
  readonly triangles: readonly SolvedTriangle[];
}

/**
 * The order of the checks decides which error is reported. Comparing with !(value > 0) refuses NaN
 * as well as zero and negative numbers.
 */
function inputError(values: TriangleValues, halfTurn: number): TriangleError | undefined {
  const given = Object.values(values);
  if (given.length !== 3) return "needThree";
  if (given.some((value) => !(value > 0))) return "nonPositive";
  if (sides.every((side) => values[side] === undefined)) return "needSide";
  // The angles are still in the unit of the question, and so is halfTurn. Angles of 90 and 90
  // already reach 180 and leave nothing for a third.
  const turn = angles.reduce((sum, angle) => sum + (values[angle] ?? 0), 0);
  return turn >= halfTurn - hair ? "angleSum" : undefined;
}

/** Follows a plan of rules; undefined if the numbers are beyond what can be computed. */
function derive(given: Known, plan: readonly Rule[], notation: Notation): SolvedTriangle | undefined {
  let known = given;
  // Area needs a, b and C, and the other two need all sides, so these rules must follow the plan
  // that finds the missing letters.
  const findings = [...plan, area, heron, perimeter].map((rule) => {
    const finding = rule(known, notation);
    known = { ...known, [finding.find]: finding.value };
    return finding;
  });
  // Written as a negation so that NaN and a letter still undefined fail too, along with values
  // that have become zero, negative or infinite.
  if ([...sides, ...angles].some((letter) => !(known[letter] > 0 && known[letter] < Infinity)))
    return undefined;
  const steps = findings.map((finding) =>
    isAngle(finding.find) ? { ...finding, value: notation.fromRadians(finding.value) } : finding,
  );
  return { ...known, area: area(known, notation).value, perimeter: perimeter(known, notation).value, steps };
}

/**
 * The tolerance grows with the third side, so the size of the triangle does not matter. Sides 1,
 * 2, 3 fail because 3 is not more than 3 plus a hair.
 */
function isTooShort({ a, b, c }: Known): boolean {
  const reaches = (one: number, two: number, third: number) => one + two > third + hair * third;
  return !(reaches(a, b, c) && reaches(a, c, b) && reaches(b, c, a));
}

/** The angle lies opposite side x; the side opposite the angle at y is unknown. Up to two triangles fit. */
function ambiguousPlans(known: Known, x: Side, y: Side): Rule[][] {
  const [X, Y] = [angleOpposite(x), angleOpposite(y)];
  const Z = otherAngles(X).find((angle) => angle !== Y)!;
  const z = sides.find((side) => side !== x && side !== y)!;
  const sine = sineOpposite(known, y, x);
  // With a = 3, b = 8 and A = 30 degrees the sine would be 8 · 0.5 / 3 = 1.33: side a does not
  // reach.
  if (sine > 1) return [];
  // The angle comes first, because the side is computed from its sine.
  const rest = [angleBySum(Z), sideBySines(z, x)];
  const acute = Math.asin(sine);
  const obtuse = Math.PI - acute;
  // For a = 6, b = 8, A = 30 the candidates 41.8 and 138.2 both stay below 180 with the 30 added,
  // giving two plans. For a = 8, b = 6 they are 22.0 and 158.0, and the second is too large. A
  // sine of exactly 1 makes both candidates 90, so only the first plan may take it.
  const fits = (angle: number) => known[X] + angle < Math.PI - hair;
  return [
    ...(sine === 1 || fits(acute) ? [[angleBySines(y, x), ...rest]] : []),
    ...(sine < 1 && fits(obtuse) ? [[supplementBySines(y, x), ...rest]] : []),
  ];
}

interface Method {
  readonly case: TriangleCase;
  /** One for each triangle that fits. */
  readonly plans: readonly (readonly Rule[])[];
}

/**
 * Expects three checked values with at least one side among them; three angles would fit none of
 * the branches.
 */
function methodFor(known: Known, givenSides: readonly Side[], givenAngles: readonly Angle[]): Method {
  const [first, second] = givenSides;
  if (givenSides.length === 3)
    return { case: "SSS", plans: [[angleByCosines("A"), angleByCosines("B"), angleBySum("C")]] };
  if (givenSides.length === 1) {
    const missing = angles.find((angle) => !givenAngles.includes(angle))!;
    const others = sides.filter((side) => side !== first);
    // For A, B and c the missing angle is C, opposite the given side, so that side lies between
    // the angles: ASA. Given a instead of c, it is AAS.
    return {
      case: missing === angleOpposite(first!) ? "ASA" : "AAS",
      plans: [[angleBySum(missing), ...others.map((side) => sideBySines(side, first!))]],
    };
  }
  const [angle] = givenAngles;
  // Found only if the angle faces one of the given sides; otherwise it lies between them, which is
  // SAS.
  const opposite = givenSides.find((side) => angleOpposite(side) === angle);
  if (opposite) {
    const other = opposite === first ? second! : first!;
    return { case: "SSA", plans: ambiguousPlans(known, opposite, other) };
  }
  const third = sides.find((side) => !givenSides.includes(side))!;
  // The third side has to come first, as both angles are then computed from all three sides. For
  // a, b and C this finds c, A and B in turn.
  const plan = [
    sideByCosines(third),
    angleByCosines(angleOpposite(first!)),
    angleBySum(angleOpposite(second!)),
  ];
  return { case: "SAS", plans: [plan] };
}

/** All triangles that have the three given sides and angles, with the way to them. */
export function solveTriangle(values: TriangleValues, unit: AngleUnit = "deg"): TriangleSolution {
  const notation = notations[unit];
  const error = inputError(values, notation.fromRadians(Math.PI));
  if (error) return { error, triangles: [] };
  const givenSides = sides.filter((side) => values[side] !== undefined);
  const givenAngles = angles.filter((angle) => values[angle] !== undefined);
  const inRadians = givenAngles.map((angle) => [angle, notation.toRadians(values[angle]!)]);
  // The cast hides that letters not given are still undefined; angleBySum tests for that to tell
  // whether all sides are known.
  const known = { ...values, ...Object.fromEntries(inRadians) } as Known;
  const method = methodFor(known, givenSides, givenAngles);
  if (method.case === "SSS" && isTooShort(known)) return { case: "SSS", error: "inequality", triangles: [] };
  // A plan whose numbers cannot be computed gives undefined and drops out of the list.
  const triangles = method.plans.flatMap((plan) => derive(known, plan, notation) ?? []);
  // Covers both an empty set of plans and plans that derive gave up.
  if (method.case === "SSA" && triangles.length === 0) return { case: "SSA", error: "noTriangle", triangles };
  return { case: method.case, triangles };
}
