/*
 * Holds three how-to guides as plain data: showing the calculator on a big screen, practising
 * under exam limits, and setting up a class with one link. Nothing runs here beyond building the
 * array when the module loads. Unlike the calculus guides, these have no methods with key
 * sequences, so their steps are plain sentences about buttons and settings. The guides are tied
 * together through their related lists, though not always both ways: presenter-tv names
 * exam-practice, which doesn't name it back. The app index spreads this array between calculators
 * and access, so the order given here carries over into the joined list.
 */
import type { Guide } from "../../records.ts";

/**
 * An id is repeated as a plain string in related lists, here and in other guide arrays, so
 * renaming one means changing those strings too. Some sentences lean on others. "The first five
 * presets" counts along the list in the step before it, where Custom comes sixth, so a preset
 * added or moved there changes what that sentence says. Hiding History is also mentioned in
 * history-panel, and the ban on data import in import-data-lists, so those facts must change
 * together. The readonly type stops callers from adding or swapping guides at compile time, but it
 * freezes nothing at run time.
 */
export const classroom: readonly Guide[] = [
  {
    id: "presenter-tv",
    title: "Show the calculator to the class",
    course: "app",
    summary: "Put the calculator's screen on a projector or TV. The class also sees which keys you press.",
    tags: [
      "presenter",
      "projector",
      "tv",
      "airplay",
      "second screen",
      "freeze",
      "pointer",
      "whiteboard",
      "teaching",
    ],
    intro: [
      "The presenter view shows the display in large and the last keys below it. Your settings and sheets stay on your own screen.",
    ],
    steps: [
      "On a computer, press Present in the top bar. Drag the new window to the projector and press F for full screen.",
      "On an iPhone or iPad, connect the TV or projector by cable or AirPlay. The presenter view appears there by itself.",
      "Work on your own calculator as usual. The class sees every change.",
      "Move the mouse in the presenter window to bring up its tools. Key history (K) lists the keys you have pressed, and Clear empties the list.",
      "Freeze (Space) holds the picture while you prepare the next step. Pointer (L) shows a ring where your mouse is.",
    ],
    tips: [
      "Keep the main window open. Without it the picture stands still, or a message says that the presenter view is waiting for the calculator.",
      "The button Present needs a window wider than a phone's.",
    ],
    related: ["teacher-class-links", "keyboard-shortcuts", "exam-practice"],
  },
  {
    id: "exam-practice",
    title: "Practise for an exam",
    course: "app",
    summary: "Work with the limits that many exam rooms set. A timer shows the time used or the time left.",
    tags: [
      "exam",
      "test mode",
      "practice",
      "timer",
      "countdown",
      "sat",
      "ap",
      "ib",
      "a-level",
      "restrictions",
    ],
    intro: [
      "This is for practice only. The app is not approved for real exams, and the presets are a summary of typical rules. Ask your teacher what your exam allows.",
    ],
    steps: [
      "Open Settings, find Exam practice and press Set up.",
      "Choose a preset: AP Calculus style, AP Statistics style, SAT style, IB style, A-level style or Custom.",
      "Look at Restrictions. The first five presets hide Classic CAS, the reference library and the graph examples. IB style and A-level style also hide History.",
      "With Custom you set each restriction yourself. Decimal answers only is for the Natural models.",
      "Under Timer, choose Count up, or choose Countdown and type the minutes. Press Start practice and close Settings.",
      "A banner at the top shows the time. To stop, press End in the banner, then End practice.",
    ],
    tips: [
      "Every practice also turns off step-by-step explanations, data import and arranging the layout. When the reference library is hidden, so are the guides, the notebook and the graph canvas.",
      "If your model is hidden, another one opens. Yours comes back when the practice ends.",
      "Loading the page again doesn't end the practice, and the clock keeps running.",
      "The key reference of your model stays in Help.",
    ],
    related: ["teacher-class-links", "switch-models", "reference-library"],
  },
  {
    id: "teacher-class-links",
    title: "Set up a whole class with one link",
    course: "app",
    summary:
      "Give your class a link or QR code that opens Varnolt with the right model. It can bring a graph and exam practice too.",
    tags: ["teacher", "class link", "qr code", "share setup", "students", "lesson", "assignment"],
    intro: ["The setup is inside the link. Nothing is uploaded, and your students need no account."],
    steps: [
      "Open Settings, find For teachers and press Create beside Class setup link.",
      "Choose the Model. You can add a name that your students will recognise, such as Period 3: quadratics.",
      "For a graphing model, turn on Include a graph. Start from an example, or type the functions and set the window.",
      "If you want the class to practise under exam rules, choose a preset under Exam practice and set the timer.",
      "Press Copy link to send it, or Show QR on projector for the class to scan. Some devices also offer Share link.",
      "Your students see what the setup contains and press Load setup.",
    ],
    tips: [
      "Students keep their saved work. A graph replaces only the functions that are in their calculator.",
      "The link follows every change in the form, so copy it last.",
    ],
    related: ["presenter-tv", "exam-practice", "graph-examples"],
  },
];
