/**
 * The width of a character cell in display units. The character spans about 8 across and 18 down; the rest of the
 * cell belongs to the point and the comma, which would otherwise touch the digits and be overlooked.
 */
export const SEG_PITCH = 13.5;

/** The width of the drawing space of a display with this many characters. */
export function segmentWidth(cols: number): number {
  return cols * SEG_PITCH + 6;
}

export function segmentHeight(stacked: boolean): number {
  return stacked ? 64.5 : 30;
}

export function segmentAspect(cols: number, stackView: boolean): number {
  return segmentWidth(cols) / segmentHeight(stackView);
}
