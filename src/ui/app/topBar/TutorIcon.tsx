import type { IconProps } from "../../icons/index.ts";
import { LineIcon } from "../../icons/LineIcon.tsx";

/** A device divided across its middle, each half pointing to its own person. */
export const TutorIcon = (props: IconProps) => (
  <LineIcon
    path="M8.5 2.5 H15.5 A2 2 0 0 1 17.5 4.5 V19.5 A2 2 0 0 1 15.5 21.5 H8.5 A2 2 0 0 1 6.5 19.5 V4.5 A2 2 0 0 1 8.5 2.5 Z M6.5 12 H17.5 M10 8.6 L12 6.6 L14 8.6 M10 15.4 L12 17.4 L14 15.4"
    {...props}
  />
);
