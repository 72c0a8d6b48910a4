/*
 * Draws the player's icons as lines; the keys of the path table are also the permitted values of
 * `kind`.
 */
import { LineIcon } from "../../ui/icons/LineIcon.tsx";
import { shapes } from "../../ui/icons/shapes.ts";

const paths = {
  back: shapes.chevronLeft,
  fwd: shapes.chevronRight,
  play: shapes.play,
  pause: "M8.5 5.5 V18.5 M15.5 5.5 V18.5",
  replay: "M4 12 A8 8 0 1 0 6.5 6.2 L4 8.5 M4 4.5 V8.5 H8",
} as const;

export function PlayerIcon({ kind }: { readonly kind: keyof typeof paths }) {
  return <LineIcon size={18} path={paths[kind]} />;
}
