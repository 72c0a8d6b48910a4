/** Outlines that more than one icon set draws, on the 24 × 24 grid. */
export const shapes = {
  cross: "M6 6 L18 18 M18 6 L6 18",
  check: "M5 12.5 L10 17.5 L19.5 7",
  plus: "M12 5 V19 M5 12 H19",
  minus: "M5 12 H19",
  chevronUp: "M6 15 L12 9 L18 15",
  chevronDown: "M6 9 L12 15 L18 9",
  chevronLeft: "M15 6 L9 12 L15 18",
  chevronRight: "M9 6 L15 12 L9 18",
  play: "M8 5.5 V18.5 L18.5 12 Z",
  turnBack: "M9 14.5 L4.5 10 L9 5.5 M4.5 10 H14 A5 5 0 0 1 14 20 H11",
  turnForward: "M15 14.5 L19.5 10 L15 5.5 M19.5 10 H10 A5 5 0 0 0 10 20 H13",
  trash: "M4.5 7 H19.5 M9.5 7 V4.5 H14.5 V7 M6.5 7 L7.3 19.5 H16.7 L17.5 7 M10.3 10.5 V16 M13.7 10.5 V16",
  /** Axes with a curve. */
  graph: "M4.5 3.5 V19.5 H20.5 M7 16 C10 16 10.5 6.5 13.5 6.5 S17 12.5 20 12.5",
  /** An arrow up out of a tray. */
  share: "M12 15 V3.8 M8 7.6 L12 3.8 L16 7.6 M5 12.5 V20 H19 V12.5",
} as const;
