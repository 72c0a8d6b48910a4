/** How the calculator fills the screen: keypad layouts and dual screens. */
export const layout = {
  "layout.spreadToggle": "Spread keypad across the screen",
  "layout.letters": "Letter keys",
  "layout.arrange": "Arrange layout",
  "layout.arrangeHint": "Move and resize the display and key groups",
  "layout.arrangeExam": "Arranging the layout is turned off during exam practice",

  "section.display": "Display",
  "section.history": "History",
  "section.function": "Function keys",
  "section.control": "Control keys",
  "section.nav": "Arrow keys",
  "section.sci": "Math keys",
  "section.numpad": "Number pad",
  "section.letters": "Letters",

  "duo.tutor": "Tutor view",
  "duo.tutorHint":
    "Lay the phone open between you: the other half shows the screen and every key, turned to face them",
} as const;
