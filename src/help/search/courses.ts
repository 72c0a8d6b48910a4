import type { Course } from "../records.ts";

/** In the order in which the help centre lists them. */
export const courses: readonly Course[] = [
  {
    id: "algebra",
    title: "Algebra",
    blurb: "Arithmetic, fractions, powers, roots, equations and systems.",
  },
  {
    id: "geometry",
    title: "Geometry",
    blurb: "Area, volume, the Pythagorean theorem, distance and angles.",
  },
  {
    id: "trig",
    title: "Trigonometry",
    blurb: "Angle modes, sine, cosine, tangent, their inverses and triangles.",
  },
  {
    id: "precalc",
    title: "Precalculus",
    blurb: "Functions, graphs, logarithms, complex numbers, sequences and matrices.",
  },
  { id: "calculus", title: "Calculus", blurb: "Derivatives, integrals, limits and graph analysis." },
  {
    id: "statistics",
    title: "Statistics",
    blurb: "Lists, one- and two-variable statistics, regression and distributions.",
  },
  {
    id: "finance",
    title: "Finance",
    blurb: "Time value of money, loans, cash flows, interest and depreciation.",
  },
  {
    id: "science",
    title: "Chemistry and Physics",
    blurb: "Scientific notation, constants, units, significant figures and formulas.",
  },
  {
    id: "programming",
    title: "Programming",
    blurb: "Storing keystroke programs, user functions and the stack language.",
  },
  {
    id: "app",
    title: "Using the app",
    blurb: "History, copying, files, the notebook, the library, presenting, exams and classes.",
  },
];
