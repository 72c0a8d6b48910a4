import type { Guide } from "../../records.ts";

/** What a calculator has worked out, and its lists: seen again, copied, saved and loaded. */
export const results: readonly Guide[] = [
  {
    id: "history-panel",
    title: "Look back at your calculations",
    course: "app",
    summary: "Open History to see what you typed and what came out.",
    tags: ["history", "previous answers", "past results", "log", "tape", "side panel", "clear history"],
    intro: ["Every model keeps its own history. Switch to another model and you see what you did there."],
    steps: [
      "On a wide window History is open beside the calculator. If you don't see it, press History in the top bar.",
      "Read it from top to bottom. Each entry shows what you typed and, to the right below it, the result. The newest entry is at the bottom.",
      "Press a button under an entry: Steps explains the calculation, Use types the result into the calculator, Copy copies the result, and Copy as… offers other formats.",
      "On a wide window the panel stays open while you work. Press History in the top bar to hide it, and press it again to bring it back.",
      "The switch History side panel in Settings does the same.",
      "To clear the history, open Settings and find Reset calculator. Press Reset, then press it again to confirm. This also clears the memory and the modes of the model in use.",
    ],
    tips: [
      "Steps appears only under calculations that have an explanation, and Use only on models that accept typed input.",
      "Some exam practice presets hide History. It comes back with all its entries when you end the practice.",
    ],
    related: ["reuse-history", "copy-results", "step-by-step"],
  },
  {
    id: "reuse-history",
    title: "Use an old result again",
    course: "app",
    summary: "Put a result from History into a new calculation without typing it again.",
    tags: ["reuse", "recall result", "previous answer", "history", "insert", "use button"],
    intro: [
      "Long decimals are where typing mistakes happen. History can type them for you, with every digit it shows.",
    ],
    steps: [
      "Begin the new calculation and stop where the old result belongs, for example after 2 ×.",
      "Find the result in History. If History isn't open, press its button in the top bar.",
      "Press Use under it. The number appears at the cursor.",
      "Finish the calculation and work it out as usual.",
    ],
    tips: [
      "Classic Financial II, RPN Scientific 15, RPN Financial 12 and RPN Advanced 42 take numbers only from their keys, so Use is missing there. If something else sends them text, a notice says that this calculator can't accept typed input.",
      "For the latest result, the calculator's own answer key is quicker.",
    ],
    related: ["history-panel", "copy-results", "reuse-last-answer"],
  },
  {
    id: "copy-results",
    title: "Copy results to another app",
    course: "app",
    summary: "Copy a result, a whole calculation or the screen into your notes or homework.",
    tags: ["copy", "paste", "clipboard", "latex", "unicode", "plain text", "spreadsheet", "homework"],
    intro: [
      "Plain text works everywhere. Unicode keeps signs such as ² and √. LaTeX is for documents that typeset mathematics.",
    ],
    steps: [
      "To copy one result, press Copy under its entry in History. If History isn't open, press its button in the top bar.",
      "To copy the calculation together with its result, press Copy as… and choose Plain text, Unicode or LaTeX.",
      "To copy what the screen shows now, press Share and transfer at the top edge of the screen. It is the arrow that points out of a box.",
      "Under Copy as, choose Plain text, Unicode or LaTeX. Choose Image to copy the screen as a picture.",
      "Paste it into your document.",
    ],
    tips: [
      "When the screen shows a table, Plain text copies its rows with tabs between the columns. A spreadsheet puts each number into its own cell.",
      "A right click on the screen, or a long press on a touch screen, opens the same menu.",
    ],
    related: ["save-screen-image", "history-panel", "export-lists-csv"],
  },
  {
    id: "save-screen-image",
    title: "Save the screen as a picture",
    course: "app",
    summary: "Keep a calculation or a graph as a PNG picture for a report or a worksheet.",
    tags: ["screenshot", "png", "picture", "image", "save graph", "download", "worksheet"],
    steps: [
      "Bring the screen to what you want to show: a calculation, a table or a graph.",
      "Press Share and transfer at the top edge of the screen.",
      "Choose Save screen as PNG. When a graph is on the screen, the entry is called Save graph as PNG.",
      "On a computer the picture goes to your downloads. On an iPhone or iPad the share sheet opens, where you can save the picture or send it.",
    ],
    tips: [
      "The picture has the screen colours of your skin. Choose another skin in Settings first if you want other colours.",
      "To paste a picture straight into a document, choose Image in the same menu.",
    ],
    related: ["copy-results", "skins-and-appearance", "graph-examples"],
  },
  {
    id: "import-data-lists",
    title: "Import data into lists",
    course: "app",
    summary: "Bring numbers from a spreadsheet or a file into the calculator's lists.",
    tags: ["import", "csv", "tsv", "xlsx", "excel", "spreadsheet", "paste data", "lists", "l1", "upload"],
    intro: [
      "You can paste numbers or open a CSV, TSV, TXT or spreadsheet (.xlsx) file. Each column goes into a list of its own.",
      "All Classic and Natural models have lists. The RPN models have none, so their menu doesn't offer this.",
    ],
    steps: [
      "Press Share and transfer at the top edge of the screen and choose Import data…",
      "Paste the numbers into the box, or press Open file. If a spreadsheet has several sheets, choose one under Sheet.",
      "Compare the preview with your data. If the columns are wrong, choose another Separator. If your numbers look like 3,14, turn on Decimal comma.",
      "Turn on First row is column names when the first row holds words such as height.",
      "Above each column, choose the list that it goes into. Skip leaves a column out.",
      "Check how many values each column has, then press the Import button, which names your model.",
    ],
    tips: [
      "Cells that are not numbers are counted and skipped. If there are many, check the separator and the decimal comma.",
      "The new values replace what is in the chosen lists.",
      "Importing is turned off during exam practice.",
    ],
    related: ["export-lists-csv", "enter-data-lists", "one-variable-stats"],
  },
  {
    id: "export-lists-csv",
    title: "Export lists and tables",
    course: "app",
    summary: "Save the calculator's lists or a table as a CSV file that any spreadsheet opens.",
    tags: ["export", "csv", "spreadsheet", "excel", "save data", "download lists", "table"],
    steps: [
      "Press Share and transfer at the top edge of the screen and choose Export data…",
      "If the screen shows a table, Save table as CSV saves it.",
      "For lists, tick the ones you want. Lists that hold values are ticked already.",
      "Press Save CSV to get a file, or Copy CSV to paste the text somewhere else.",
    ],
    tips: [
      "Open the table on the calculator first if you want to export it. Only the table on the screen is offered.",
      "You can import the file again later, on this model or on another one that has lists.",
    ],
    related: ["import-data-lists", "copy-results", "enter-data-lists"],
  },
];
