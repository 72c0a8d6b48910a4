/*
 * Draws the small picture of what a line puts on the graph, coloured by whatever surrounds it.
 */
import type { ItemKind } from "../analysis/index.ts";
import type { ExprItem } from "../document/graphDocument.ts";

/**
 * Drawn and skipped lengths in units of the 20 by 20 box. Round caps on a 2.4 wide stroke add 1.2
 * at both ends, so a dot of 0.5 becomes 2.9 long and its gap of 3.5 shrinks to 1.1.
 */
const dashes = { dashed: "4 3", dotted: "0.5 3.5" } as const;

/** What a line draws, in small: points, a region or a curve in its style. */
export function KindIcon({ kind, style }: { readonly kind: ItemKind; readonly style?: ExprItem["style"] }) {
  return (
    <svg width="20" height="20" viewBox="0 0 20 20" fill="none" aria-hidden="true">
      {kind === "points" && <circle cx="10" cy="10" r="4" fill="currentColor" />}
      {kind === "region" && (
        <>
          <rect x="3.5" y="3.5" width="13" height="13" rx="3" fill="currentColor" opacity="0.35" />
          <path d="M4 16 L16 4" stroke="currentColor" strokeWidth="2.2" strokeLinecap="round" />
        </>
      )}
      {kind !== "points" && kind !== "region" && (
        <path
          d="M3 14 C7 14 7 6 10.5 6 S14 12 17 9"
          stroke="currentColor"
          strokeWidth="2.4"
          strokeLinecap="round"
          strokeDasharray={style && dashes[style]}
        />
      )}
    </svg>
  );
}
