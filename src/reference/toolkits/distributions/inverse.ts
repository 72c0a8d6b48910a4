import { brentRoot, chi2Tails, invNormal, invT } from "../../../numeric/index.ts";
import { type DistKind, type DistParams, INF_BOUND } from "./distribution.ts";
import { type KeyedCalculation, keyed, keyedCall } from "./keys.ts";
import { discreteCalls } from "./probability.ts";

export const tails = ["left", "right"] as const;
export type Tail = (typeof tails)[number];

export interface InverseResult extends KeyedCalculation {
  readonly x: number;
  /** The region that the cut-off closes. */
  readonly lo: number;
  readonly hi: number;
  /** Whether the Classic calculator has a key for it. */
  readonly builtin: boolean;
}

const noKey = { builtin: false, ...keyed("", []) };

function chi2CutOff(df: number, area: number, tail: Tail): number {
  // Each tail by itself: a small one has no digits left beside 1.
  const surplus = (x: number) => {
    const [lower, upper] = chi2Tails(x, df);
    return tail === "left" ? lower - area : area - upper;
  };
  let top = Math.max(1, df);
  while (surplus(top) < 0 && top < 1e6) top *= 2;
  return brentRoot(surplus, 0, top);
}

/** The smallest whole number that passes a test which all larger ones pass too, or the limit. */
function firstWhole(limit: number, passes: (k: number) => boolean): number {
  let [low, high] = [0, limit];
  while (low < high) {
    const middle = Math.floor((low + high) / 2);
    if (passes(middle)) high = middle;
    else low = middle + 1;
  }
  return low;
}

/** The share by which a computed area may lie beside the typed one. */
const areaSlack = 1e-12;

function discreteCutOff(kind: "binom" | "poisson", params: DistParams, area: number, tail: Tail): number {
  const { upTo, from } = discreteCalls(kind, params);
  const { n, lambda } = params;
  // No number at all reaches n + 1, so that every area has its cut-off.
  const limit = kind === "binom" ? n + 1 : Math.max(50, Math.ceil(lambda + 20 * Math.sqrt(lambda) + 20));
  return firstWhole(limit, (k) =>
    tail === "left" ? upTo(k) >= area * (1 - areaSlack) : from(k) <= area * (1 + areaSlack),
  );
}

/** The value that cuts a tail of the given area off. */
export function distInverse(kind: DistKind, params: DistParams, area: number, tail: Tail): InverseResult {
  if (!(area > 0 && area < 1)) throw new RangeError("DOMAIN");
  const { mu, sigma, df, n } = params;
  const isLeft = tail === "left";
  const leftArea = isLeft ? area : 1 - area;
  const region = (x: number, bottom: number, top: number) =>
    isLeft ? { x, lo: bottom, hi: x } : { x, lo: x, hi: top };
  switch (kind) {
    case "normal":
      return {
        ...region(invNormal(area, mu, sigma, isLeft ? "LEFT" : "RIGHT"), -INF_BOUND, INF_BOUND),
        builtin: true,
        ...keyedCall(
          "invNorm",
          [leftArea, mu, sigma],
          [
            ["Area", leftArea],
            ["σ", sigma],
            ["μ", mu],
          ],
        ),
      };
    case "t":
      return {
        ...region(isLeft ? invT(area, df) : 0 - invT(area, df), -INF_BOUND, INF_BOUND),
        builtin: true,
        ...keyedCall("invT", [leftArea, df]),
      };
    case "chi2":
      return { ...region(chi2CutOff(df, area, tail), 0, INF_BOUND), ...noKey };
    default:
      return {
        ...region(discreteCutOff(kind, params, area, tail), 0, kind === "binom" ? n : INF_BOUND),
        ...noKey,
      };
  }
}
