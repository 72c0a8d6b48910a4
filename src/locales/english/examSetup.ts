/** Exam practice in the settings, which wait for all texts. */
export const examSetup = {
  "exam.title": "Exam practice",
  "exam.hint":
    "Practice with the app restricted the way many exam rooms restrict calculators. Practice only: Varnolt is not approved for real exams.",
  "exam.setUp": "Set up",
  "exam.preset": "Preset",
  "exam.rules": "Restrictions",
  "exam.on": "On",
  "exam.off": "Off",
  "exam.timer": "Timer",
  "exam.minutes": "minutes",
  "exam.disclaimer":
    "These presets are our own summary of typical calculator rules, not any exam board's policy. Varnolt is not approved for use in real exams. Always check your exam's current rules with your teacher.",
  "exam.cancel": "Cancel",
  "exam.start": "Start practice",
  "exam.running": "{preset} practice is running",
  "exam.runningHint": "End it from the banner at the top of the screen.",
  "exam.rule.noCas": "Hide symbolic algebra (CAS) model",
  "exam.rule.noLibrary": "Hide reference library",
  "exam.rule.noGraphExamples": "Hide graph examples",
  "exam.rule.noHistory": "Hide history panel",
  "exam.rule.decimalOnly": "Decimal answers only (Natural models)",
  "exam.timer.up": "Count up",
  "exam.timer.down": "Countdown",
} as const;
