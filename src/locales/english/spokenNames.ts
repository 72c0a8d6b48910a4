/** What a screen reader says for controls. */
export const spokenNames = {
  "a11y.calculator": "{model} calculator",
  "a11y.keypad": "Keypad",
  "a11y.familyTab": "{family} family, {model}",
  "a11y.resetCalc": "Reset calculator",
  "a11y.resetConfirm": "Tap to confirm: reset calculator",
  "a11y.onboardingShow": "Show pick by class",
  "a11y.examSetUp": "Set up exam practice",
  "a11y.classLinkCreate": "Create class setup link",
  "a11y.classLinkHide": "Hide class setup link",
} as const;
