import {
  autoSimplify,
  type CasContext,
  callOf,
  degreesInRadians,
  divide,
  type Expr,
  eExpr,
  exactNum,
  mapChildren,
  mul,
  piExpr,
  powOf,
  withSettings,
} from "../../cas/index.ts";

/** Their argument is an angle. */
const takesAngle = new Set("sin cos tan sec csc cot".split(" "));
/** Their value is an angle. */
const givesAngle = new Set("asin acos atan asec acsc acot angle".split(" "));

const degreesPerRadian = divide(exactNum(180), piExpr);
const radiansPerDegree = divide(piExpr, exactNum(180));

/** Multiplies every angle that goes into a function by one factor and every angle that comes out by the other. */
function rescale(x: Expr, into: Expr, outOf: Expr): Expr {
  const change = (part: Expr) => rescale(part, into, outOf);
  // There the degrees count π/180 in every notebook.
  if (x.k === "pow" && x.b === eExpr) return powOf(x.b, change(degreesInRadians(x.e)));
  if (x.k !== "fn") return mapChildren(x, change);
  // A definition keeps 40° as it was typed, which is a plain 40 in a notebook in degrees.
  if (x.f === "_deg" && outOf === degreesPerRadian) return change(x.a[0]!);
  const args = x.a.map(change);
  if (takesAngle.has(x.f)) return callOf(x.f, [mul(args[0]!, into), ...args.slice(1)]);
  const call = callOf(x.f, args);
  return givesAngle.has(x.f) ? mul(call, outOf) : call;
}

/** The same value for a notebook in degrees: sin(1) becomes sin(180/π). */
export function fromRadians(x: Expr): Expr {
  return withSettings({ angle: "DEG" }, () => rescale(x, degreesPerRadian, radiansPerDegree));
}

/** What a notebook in degrees has stored, for an engine that works in radians. */
export function contextInRadians({ vars, fns }: CasContext): CasContext {
  const toRadians = (x: Expr) => rescale(x, radiansPerDegree, degreesPerRadian);
  return withSettings({ angle: "RAD" }, () => ({
    vars: new Map([...vars].map(([name, value]) => [name, autoSimplify(toRadians(value))])),
    fns: new Map([...fns].map(([name, fn]) => [name, { ...fn, body: toRadians(fn.body) }])),
  }));
}
