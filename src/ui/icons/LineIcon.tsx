import type { SVGProps } from "react";

export interface IconProps extends SVGProps<SVGSVGElement> {
  /** Width and height in pixels. */
  readonly size?: number;
  readonly path?: string;
}

/** A line drawing on a 24 × 24 grid in the text colour; the button around it carries the name. */
export function LineIcon({ size = 20, path, children, ...attributes }: IconProps) {
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
      focusable="false"
      {...attributes}
    >
      {path && <path d={path} />}
      {children}
    </svg>
  );
}

/** Filled parts of a line drawing. */
export const filled = { fill: "currentColor", stroke: "none" } as const;
