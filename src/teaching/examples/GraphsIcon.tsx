import { LineIcon } from "../../ui/icons/LineIcon.tsx";

/** A picture of a curve: the gallery of graphs. */
export const GraphsIcon = ({ size }: { readonly size?: number }) => (
  <LineIcon size={size} path="M3 4 H21 V20 H3 Z M6.5 15.5 C10 15.5 9.5 8 12 8 S14 15.5 17.5 15.5" />
);
