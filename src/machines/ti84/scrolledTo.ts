/** The first visible position after the cursor moved: the view follows it and moves no more than it must. */
export const scrolledTo = (position: number, first: number, visible: number): number =>
  Math.max(position - visible + 1, Math.min(first, position));
