import type { Guide } from "../../records.ts";

/** Ways into the application: for every pair of eyes and hands, in every language, and for beginners. */
export const access: readonly Guide[] = [
  {
    id: "accessibility",
    title: "Make the app work for you",
    course: "app",
    summary: "Use a screen reader, a keyboard, stronger contrast or larger text.",
    tags: [
      "accessibility",
      "screen reader",
      "blind",
      "low vision",
      "high contrast",
      "large text",
      "zoom",
      "keyboard only",
    ],
    intro: ["You can combine these as you need them. Most work without any setting."],
    steps: [
      "With a screen reader, every key has a spoken name, such as close parenthesis. Results are read aloud as they appear.",
      "To see what a key does, rest the mouse on it, or press and hold it on a touch screen. A note lists what it does alone and after each shift key.",
      "Without a mouse, press Tab to move through the page. On the keypad, the arrow keys go from key to key and Enter presses one.",
      "For stronger contrast, open Settings and choose the skin High Contrast.",
      "Choose Light or Dark under App appearance if one of them is kinder to your eyes.",
      "Enlarge the page with your browser's zoom, or set a larger text size on your device. The calculator arranges itself to fit.",
      "The app speaks 15 languages. Arabic is read from right to left.",
    ],
    tips: [
      "On a phone, turn on Big keys on phones in Settings for larger keys.",
      "The graph canvas can play a curve as sound and describe it in words.",
    ],
    related: ["skins-and-appearance", "keyboard-shortcuts", "language-setting"],
  },
  {
    id: "language-setting",
    title: "Change the language",
    course: "app",
    summary: "Use Varnolt in one of 15 languages. You can change it at any time.",
    tags: ["language", "translate", "español", "français", "deutsch", "中文", "العربية", "right to left"],
    steps: [
      "Open Settings from the top bar.",
      "Find Language and open the list App language. Each language is written in its own words.",
      "Choose yours. The page changes at once, and in Arabic it turns to read from right to left.",
      "Close Settings. The device remembers your choice.",
    ],
    tips: [
      "The titles of the guides are translated. What stands inside guides and manuals is in English for now.",
      "The keys and the display stay as they are, as on a real calculator.",
    ],
    related: ["accessibility", "skins-and-appearance"],
  },
  {
    id: "step-by-step",
    title: "See a solution step by step",
    course: "app",
    summary: "Find out how an answer comes about, one step at a time.",
    tags: ["steps", "explain", "show work", "solution", "how to solve", "method", "factoring", "derivative"],
    intro: [
      "Fractions, equations, derivatives and many other calculations can explain themselves. Try to think of the next step before you look.",
    ],
    steps: [
      "Work out the calculation on your model and find it in History. If History isn't open, press its button in the top bar.",
      "Press Steps under it.",
      "Read which method is used. Some problems offer several, such as Factoring and Quadratic formula.",
      "Press Next step for one step at a time, or Show all for the whole way to the answer.",
      "Press Copy steps to put them into your notes.",
    ],
    tips: [
      "If Steps is missing, there is no explanation for that entry.",
      "Explanations are turned off during exam practice.",
    ],
    related: ["history-panel", "solve-quadratic"],
  },
  {
    id: "getting-started-tour",
    title: "Get started",
    course: "app",
    summary: "Find the calculator that fits your class. A short tour then shows you around.",
    tags: [
      "start",
      "tour",
      "first steps",
      "beginner",
      "introduction",
      "which calculator",
      "class",
      "onboarding",
    ],
    intro: [
      "The first time you open the app, it asks what class you are in. You can answer or skip the question.",
    ],
    steps: [
      "Choose your class, for example Algebra 1 or Chemistry. The app recommends a model.",
      "Press the button that begins with Use to start with that model, or Skip for now.",
      "The tour points at the parts of the calculator one by one. Press Next to go on and Back to return.",
      "Press Skip tour to leave it. Each family has its own tour, which starts the first time you use that family.",
      "To see a tour again, open Help and press Take the tour.",
    ],
    tips: [
      "To choose another class later, open Settings and press Show beside Pick by class.",
      "Help also holds a guide for most tasks, and a manual for your model.",
    ],
    related: ["switch-models", "keyboard-shortcuts", "accessibility"],
  },
];
