/*
 * Turns an analysed item into curves, points, hole marks and shading for one view. buildGeometry
 * first wraps the item's functions when there is a deadline, then drawItem picks a sampler by the
 * kind of item. The wrapped functions share one flag, which is read once the drawing is done and
 * marks the result as truncated. The array of holes belongs to the caller and is updated in place.
 */
import type { ItemAnalysis, RealFunction } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { sampleGraph, sampleGraphOfY } from "./functionCurve.ts";
import { findHoles, type KnownHoles, searchHoles } from "./holeMarks.ts";
import { traceImplicit } from "./implicit/traceImplicit.ts";
import type { CanvasSize, GeomCurve, GeometryOptions, HoleMark, ItemGeometry } from "./itemGeometry.ts";
import { sampleParametricCurve } from "./parametricCurve.ts";
import { buildRegion, isIdentity } from "./region.ts";
import { type DeadlineFlag, withDeadline } from "./withDeadline.ts";

/**
 * In radians; used for polar and parametric curves whose item brings no range.
 */
const TURN: readonly [number, number] = [0, 2 * Math.PI];

/** The holes found earlier in each of the item's functions. */
export type HoleMemory = (KnownHoles | undefined)[];

/** The item with functions that give up at the deadline. */
export function limitItem(item: ItemAnalysis, until: number, flag: DeadlineFlag): ItemAnalysis {
  const limit = <F extends (a: number, b: number) => number>(f: F): F => withDeadline(f, until, flag);
  // Parts that the item lacks stay absent, since spreading undefined adds nothing, and the
  // defaults in drawItem still apply.
  const { fns, param, implicit, region, regression } = item;
  return {
    ...item,
    ...(fns && { fns: fns.map(limit) }),
    ...(param && { param: { fx: param.fx.map(limit), fy: param.fy.map(limit) } }),
    ...(implicit && { implicit: { ...implicit, F: limit(implicit.F) } }),
    ...(region && {
      region: {
        conds: region.conds.map((cond) => ({ ...cond, F: limit(cond.F) })),
        ...(region.explicit && { explicit: { ...region.explicit, f: limit(region.explicit.f) } }),
      },
    }),
    ...(regression?.curve && { regression: { ...regression, curve: limit(regression.curve) } }),
  };
}

/** What the canvas draws for an item in a view. */
export function buildGeometry(
  item: ItemAnalysis,
  view: ViewRect,
  size: CanvasSize,
  options: GeometryOptions = {},
  holes: HoleMemory = [],
): ItemGeometry {
  // Without a deadline the functions run unwrapped, which spares a check with every call.
  if (options.until === undefined) return drawItem(item, view, size, options, holes);
  const flag: DeadlineFlag = { hit: false };
  const geometry = drawItem(limitItem(item, options.until, flag), view, size, options, holes);
  // What was drawn before the deadline is kept, only marked as incomplete.
  return flag.hit ? { ...geometry, truncated: true } : geometry;
}

function drawItem(
  item: ItemAnalysis,
  view: ViewRect,
  size: CanvasSize,
  options: GeometryOptions,
  holes: HoleMemory,
): ItemGeometry {
  const { kind, fns = [], param, implicit, region, regression, range = TURN, thetaScale = 1 } = item;
  const { marks: wantsMarks = true, regionCell, budget } = options;
  const graph = (f: RealFunction) => sampleGraph(f, view, size, options);
  const along = (fx: RealFunction, fy: RealFunction): GeomCurve => ({
    segs: sampleParametricCurve(fx, fy, range[0], range[1], view, size),
  });
  const drawing = (curves: readonly GeomCurve[]): ItemGeometry => ({ curves, points: [] });
  switch (kind) {
    case "fx":
    case "fndef": {
      const marks: HoleMark[] = [];
      const curves = fns.map((f, index) => {
        const segs = graph(f);
        if (wantsMarks) {
          // An item marked as whole skips the search. Otherwise the holes found last time for the
          // same index go in, and the result replaces them for the next call, so the order of the
          // functions must stay the same between calls.
          const found = item.isWhole ? undefined : searchHoles(f, view, size, holes[index]);
          holes[index] = found;
          marks.push(...findHoles(f, segs, view, size, found?.holes ?? []));
        }
        return { segs };
      });
      return { ...drawing(curves), ...(marks.length > 0 && { marks }) };
    }
    case "fy":
      return drawing(fns.map((g) => ({ segs: sampleGraphOfY(g, view, size, options) })));
    // Only the angle for cos and sin is scaled; f gets theta as it is. With a scale of π/180, f
    // sees 90 while cos sees π/2.
    case "polar":
      return drawing(
        fns.map((f) =>
          along(
            (theta) => f(theta) * Math.cos(thetaScale * theta),
            (theta) => f(theta) * Math.sin(thetaScale * theta),
          ),
        ),
      );
    case "param":
      // The two lists are paired by index, so fy needs an entry for each one in fx.
      return drawing(param?.fx.map((fx, index) => along(fx, param.fy[index]!)) ?? []);
    case "points":
      return { curves: [], points: item.points ?? [] };
    case "table":
      return { curves: [], points: item.table?.flatMap(({ points }) => points) ?? [] };
    case "implicit":
      if (!implicit || isIdentity(implicit, view)) return drawing([]);
      return drawing([{ segs: traceImplicit(implicit.F, view, size, { budget }) }]);
    case "region": {
      // Without an explicit boundary the conditions are tested over the view, with regionCell and
      // budget passed on.
      if (!region?.explicit)
        return { points: [], ...buildRegion(region?.conds ?? [], view, size, regionCell, budget) };
      const { axis, f, op } = region.explicit;
      // For y < x^2 the axis is y: the boundary is sampled as a graph over x, the side is -1 and
      // the line is dashed, as a strict comparison leaves it out. Boundary and shade share the
      // same segments.
      const segs = axis === "y" ? graph(f) : sampleGraphOfY(f, view, size, options);
      const side = op === ">" || op === "≥" ? 1 : -1;
      return { ...drawing([{ segs, dashed: op === "<" || op === ">" }]), shade: { axis, side, segs } };
    }
    case "regression":
      // A regression without a curve draws nothing here.
      return drawing(regression?.curve ? [{ segs: graph(regression.curve) }] : []);
    default:
      return drawing([]);
  }
}
