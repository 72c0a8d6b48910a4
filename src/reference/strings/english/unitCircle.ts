/**
 * Texts for a circle with a draggable point and the values at its angle. The letters in
 * `quadrantLetters` stand in quadrant order, so the second, S, means that sine is positive in
 * quadrant 2. A translation that changes the four words in `astcNote` must change these letters
 * too.
 */
export const unitCircle = {
  "tk.uc.intro":
    "Drag the point around the circle (or use the arrow keys). Its coordinates are (cos θ, sin θ).",
  "tk.uc.handle": "Angle θ on the unit circle",
  "tk.uc.angle": "Angle θ",
  "tk.uc.snap": "Snap to special angles",
  "tk.uc.special": "Special angles",
  "tk.uc.piForm": "As a multiple of π",
  "tk.uc.ref": "Reference angle",
  "tk.uc.quadrant": "Quadrant",
  "tk.uc.onAxis": "on an axis",
  "tk.uc.point": "Point (cos θ, sin θ)",
  "tk.uc.astcNote":
    "In quadrant {q} the positive functions are: {fns} (All, Sin, Tan, Cos going counter-clockwise).",
  // The initials of these four words.
  "tk.uc.quadrantLetters": "ASTC",
  "tk.uc.axisNote": "On an axis one coordinate is 0, so either sin or cos is 0 and tan may be undefined.",
  "tk.uc.notSpecial": "This is not a special angle, so the values are decimals.",
  "tk.uc.toRad": "Degrees to radians",
} as const;
