import type { IconProps } from "../../icons/index.ts";
import { LineIcon } from "../../icons/LineIcon.tsx";

/** A staircase. */
export const StepsIcon = (props: IconProps) => (
  <LineIcon path="M4 19.5 H8.5 V14.5 H13 V9.5 H17.5 V4.5 H20.5" {...props} />
);
