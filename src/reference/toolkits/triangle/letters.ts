/** Side a lies opposite angle A, and so on. */
export const sides = ["a", "b", "c"] as const;
/**
 * The order counts: TriangleFigure matches these by index with its vertices.
 */
export const angles = ["A", "B", "C"] as const;
export type Side = (typeof sides)[number];
export type Angle = (typeof angles)[number];
export type Letter = Side | Angle;

const angleOf = { a: "A", b: "B", c: "C" } as const;
const sideOf = { A: "a", B: "b", C: "c" } as const;
export const angleOpposite = (side: Side): Angle => angleOf[side];
export const sideOpposite = (angle: Angle): Side => sideOf[angle];

/**
 * Keeps the order of sides: b gives a and c. The cast is needed because filter does not keep the
 * length.
 */
export const otherSides = (side: Side) => sides.filter((other) => other !== side) as [Side, Side];
export const otherAngles = (angle: Angle) => angles.filter((other) => other !== angle) as [Angle, Angle];

/**
 * Case decides: "A" is an angle, "a" and "area" are not.
 */
export const isAngle = (letter: string): letter is Angle => (angles as readonly string[]).includes(letter);
