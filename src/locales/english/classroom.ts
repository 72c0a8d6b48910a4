/** Exam practice. */
export const classroom = {
  "exam.modelHidden": "{model} is hidden during exam practice",
} as const;
