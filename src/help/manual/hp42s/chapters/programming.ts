/*
 * Holds the manual's chapter on recording, running and correcting programs, together with the
 * small programs that its examples record. The constants above the chapter build up in layers: key
 * prefixes for common PGM.FCN commands go into the program scripts, and the worked examples use
 * each program through its `say` sentence and its `script` of keys. An example records what it
 * needs first and only then runs it by name. The name therefore stands in several places, in the
 * listing sentence, after `@` in the script and in the running step, and these must agree.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import {
  CLEAR_MENU,
  CONVERT_MENU,
  circle,
  FLAGS_MENU,
  hypotenuse,
  PGMFCN_MENU,
  program,
  screenBlock,
  sumToN,
  workedExample,
} from "../keys.ts";

const LABEL = `${PGMFCN_MENU} sigma`;
/**
 * Chooses RTN, the second label on the first page. It takes no operand, so it can close a program
 * script as it is. The menu is opened afresh here, because the script before it may have left
 * PGM.FCN on its second page, where `inv` means X?Y.
 */
const RETURN = `${PGMFCN_MENU} inv`;
/**
 * Goes to the second page of PGM.FCN and chooses X?0, which only opens the list of comparisons.
 * One more top-row key has to follow to pick the test: `sqrt` gives X<0?, and `log` gives X>0?.
 * The chapter also uses it unfinished, to show that list on a screen.
 */
const COMPARE_ZERO = `${PGMFCN_MENU} down sigma`;
/**
 * Works like the comparison with 0, but takes the second label, X?Y. It needs a further key as
 * well: `sqrt` picks X<Y?.
 */
const COMPARE_Y = `${PGMFCN_MENU} down inv`;

const run = (name: string): string => `Press XEQ and ⇧ ALPHA, type ${name} and press ENTER`;

/** 1² + 2² + 3². IP takes the counter out of 1.003. */
const squares = program(
  "LBL SQ, 0, STO 01, 1.003, STO 00, LBL 01, RCL 00, IP, x², STO+ 01, ISG 00, GTO 01, RCL 01 and RTN",
  `${LABEL} @SQ 0 sto 0 1 1.003 sto 0 0 ${LABEL} 0 1 rcl 0 0 ${CONVERT_MENU} down sigma S sqrt sto add 0 1 ${PGMFCN_MENU} down ln 0 0 S xeq 0 1 rcl 0 1 ${RETURN}`,
);

/**
 * The test guards just the one line after it. With −8 in X the answer is yes, +/− runs and X
 * becomes 8; with 8 or 0 the answer is no, +/− is left out and X stays as it is. A second line put
 * after +/− would run in both cases.
 */
const positive = program("LBL POS, X<0?, +/− and RTN", `${LABEL} @POS ${COMPARE_ZERO} sqrt chs ${RETURN}`);

/**
 * Leaves the larger of X and Y in X. After 12, ENTER and 7, X is 7 and Y is 12, so X<Y? is true
 * and the swap brings 12 into X. For equal numbers the test fails, and X already holds the right
 * value.
 */
const larger = program("LBL BIG, X<Y?, x⇄y and RTN", `${LABEL} @BIG ${COMPARE_Y} sqrt swap ${RETURN}`);

/**
 * Needs CIRC in memory, so an example must record `circle` before it runs this one. The height
 * waits in Y while CIRC turns the radius in X into the area: with 5 and 2, CIRC leaves 12.5664
 * above the 5, and × gives 62.8319. The order of entry matters, since the radius has to be typed
 * last.
 */
const cylinder = program("LBL CYL, XEQ CIRC, × and RTN", `${LABEL} @CYL xeq @CIRC mul ${RETURN}`);

const asking = program(
  "LBL ASK, INPUT R, x², π, × and RTN",
  `${LABEL} @ASK ${PGMFCN_MENU} sqrt @R S sqrt S rdn mul ${RETURN}`,
);

const showing = program(
  "LBL SHOW, x², STO Q, VIEW Q and RTN",
  `${LABEL} @SHOW S sqrt sto @Q ${PGMFCN_MENU} log @Q ${RETURN}`,
);

const prompting = program(
  "LBL TWICE, the text PRICE, PROMPT, 2, × and RTN",
  `${LABEL} @TWICE @PRICE ${PGMFCN_MENU} down sqrt 2 mul ${RETURN}`,
);

/**
 * FS? 05 guards +/− just as a comparison would: 8 becomes −8 with flag 05 set and stays 8 with it
 * clear. The two examples that use this program set or clear the flag themselves before running
 * it, so neither depends on what the other left behind.
 */
const signed = program("LBL NEG, FS? 05, +/− and RTN", `${LABEL} @NEG ${FLAGS_MENU} sqrt 0 5 chs ${RETURN}`);

/**
 * A plain `rs` while recording becomes the line STOP; with `S` before it, the same key would
 * switch program mode instead. The run halts with 5 in X, and the next R/S carries on with 2 and
 * ×, which gives 10.
 */
const stopping = program("LBL WAIT, 5, STOP, 2, × and RTN", `${LABEL} @WAIT 5 rs 2 mul ${RETURN}`);

/**
 * Exists to be deleted: the example records it, removes it with CLP and then expects Label Not
 * Found when it is run. If the deletion didn't work, the run would show 5 instead.
 */
const unwanted = program("LBL OLD, 5 and RTN", `${LABEL} @OLD 5 ${RETURN}`);

/**
 * Programs are recorded again in each example that needs them; CIRC is first spelled out key by
 * key and later comes from `circle`. Some expected displays depend on line numbers: 04▸+ counts 1,
 * ENTER, 2 and + as four lines, and 03▸PI fits the listing of CIRC, so a line added to that
 * program would shift them. In the indirect recall, register 03 holds 5 and register 05 holds 9,
 * so the result is 9. Without `String.raw`, `\times` and `\frac` would turn into a tab and a form
 * feed.
 */
export const programming: ManualChapter = {
  id: "programming",
  title: "Programming",
  summary: "Record keys as a program, run it, and let it decide, repeat, ask and answer.",
  sections: [
    {
      id: "program-mode",
      title: "Record keys",
      blocks: [
        {
          p: "{{shift rs}} switches program mode on and off. While it is on, each key becomes a line of the program instead of doing its work.",
        },
        screenBlock("S rs", "An empty program. The ▸ marks the line after which the next one goes."),
        screenBlock(`S rs ${LABEL} @FX`, "After LBL FX, the first line."),
        workedExample(
          "Record 1 + 2",
          [
            ["Press ⇧ GTO, then . twice, and open the new program with ⇧ PRGM.", "S xeq dot dot S rs"],
            ["Press 1, ENTER, 2 and +. Nothing is added: these are four lines.", "1 enter 2 add"],
          ],
          ["04▸+"],
        ),
        {
          note: "Always begin a new program with {{shift xeq}} {{dot}} {{dot}}. Otherwise its lines go into the program that stands there.",
        },
        { see: ["rpn-keystroke-program", "advanced-rpn-programs"] },
      ],
    },
    {
      id: "pgmfcn-menu",
      title: "Commands for programs",
      blocks: [
        { p: "{{shift 3}} opens PGM.FCN, which has three pages." },
        screenBlock(PGMFCN_MENU, "The first page."),
        screenBlock(`${PGMFCN_MENU} down`, "The second page."),
        table(
          ["Label", "Page", "What it does"],
          [
            ["LBL", "1", "Gives a place in the program a name or a number"],
            ["RTN", "1", "Ends the program, or goes back to where it was called"],
            ["INP", "1", "INPUT: stops and asks for a value"],
            ["VEW", "1", "VIEW: shows a register or a variable"],
            ["AVW", "1", "AVIEW: shows the text in the ALPHA register"],
            ["XEQ", "1", "Runs another program and comes back"],
            ["X?0", "2", "Compares X with 0"],
            ["X?Y", "2", "Compares X with Y"],
            ["PMT", "2", "PROMPT: shows the text and stops"],
            ["PSE", "2", "Shows X and goes on"],
            ["ISG", "2", "Counts up, and leaves out the next line after the last round"],
            ["DSE", "2", "Counts down, and leaves out the next line after the last round"],
            ["MVR", "3", "MVAR: names a variable for the SOLVER and ∫f(x)"],
          ],
        ),
      ],
    },
    {
      id: "labels-and-run",
      title: "Name a program and run it",
      blocks: [
        {
          p: "The first line is LBL with a name, the last one RTN. To run the program, press {{xeq}} and type its name or choose it with the top row.",
        },
        workedExample(
          "The area of a circle, step by step",
          [
            ["Press ⇧ GTO, then . twice, and open the new program with ⇧ PRGM.", "S xeq dot dot S rs"],
            ["Press ⇧ PGM.FCN and choose LBL. Press ⇧ ALPHA, type CIRC and press ENTER.", `${LABEL} @CIRC`],
            ["Press ⇧ x², ⇧ π and ×. Press ⇧ PGM.FCN and choose RTN.", `S sqrt S rdn mul ${RETURN}`],
            ["Close the program with ⇧ PRGM and press EXIT.", "S rs exit exit"],
            [`Type the radius 2. ${run("CIRC")}.`, "2 xeq @CIRC"],
          ],
          ["12.5664"],
          { formula: String.raw`\pi\times2^2` },
        ),
        workedExample(
          "Run it from the CATALOG",
          [
            [circle.say, circle.script],
            ["Type 3 and press ⇧ CATALOG. Choose PGM and press the key below CIRC.", "3 S add inv sigma"],
          ],
          ["28.2743"],
        ),
        workedExample(
          "The longest side of a triangle",
          [
            [hypotenuse.say, hypotenuse.script],
            [`Type 3, ENTER and 4. ${run("HYP")}.`, "3 enter 4 xeq @HYP"],
          ],
          ["x: 5.0000"],
          {
            notes: [
              "EXIT closes PGM.FCN, so that the key √x takes the root again. It doesn't become a line.",
            ],
          },
        ),
      ],
    },
    {
      id: "loops",
      title: "Repeat lines",
      blocks: [
        {
          p: "A loop repeats the lines between a label and GTO. DSE 00 counts register 00 down by one. While it is above 0, GTO goes back to the label; after that GTO is left out.",
        },
        { p: "SUMN adds the numbers from N down to 1:" },
        {
          list: [
            "LBL SUMN",
            "STO 00 keeps N as the counter",
            "0",
            "STO 01 begins the sum with 0",
            "LBL 01 is where each round begins",
            "RCL 00",
            "STO+ 01 adds the counter to the sum",
            "DSE 00 counts down",
            "GTO 01 goes to the next round",
            "RCL 01 shows the sum",
            "RTN",
          ],
          ordered: true,
        },
        workedExample(
          "1 + 2 + … + 10",
          [
            [sumToN.say, sumToN.script],
            [`Type 10. ${run("SUMN")}.`, "10 xeq @SUMN"],
          ],
          ["55.0000"],
          { formula: String.raw`\frac{10\times11}{2}=55` },
        ),
        { p: "ISG counts up. The counter 1.003 means: begin with 1 and end after 3." },
        workedExample(
          "1² + 2² + 3²",
          [
            [squares.say, squares.script],
            [`${run("SQ")}.`, "xeq @SQ"],
          ],
          ["14.0000"],
        ),
      ],
    },
    {
      id: "tests",
      title: "Decide with a test",
      blocks: [
        {
          p: "A test asks about X. If the answer is yes, the next line runs; if not, it is left out.",
        },
        screenBlock(COMPARE_ZERO, "X?0 compares X with 0."),
        workedExample(
          "Is 5 above 0?",
          [
            [
              "Type 5 and press ⇧ PGM.FCN. Turn the page with ▼ and choose X?0, then x>0.",
              `5 ${COMPARE_ZERO} log`,
            ],
          ],
          ["Yes"],
        ),
        workedExample(
          "Take a minus sign away",
          [
            [positive.say, positive.script],
            [`Type 8 and +/−. ${run("POS")}.`, "-8 xeq @POS"],
          ],
          ["x: 8.0000"],
        ),
        workedExample(
          "The larger of 12 and 7",
          [
            [larger.say, larger.script],
            [`Type 12, ENTER and 7. ${run("BIG")}.`, "12 enter 7 xeq @BIG"],
          ],
          ["x: 12.0000"],
        ),
      ],
    },
    {
      id: "subroutines",
      title: "Use one program in another",
      blocks: [
        { p: "XEQ in a program runs another one, a subroutine. Its RTN comes back to the line after XEQ." },
        workedExample(
          "The volume of a cylinder",
          [
            [circle.say, circle.script],
            [cylinder.say, cylinder.script],
            [`Type the height 5, ENTER and the radius 2. ${run("CYL")}.`, "5 enter 2 xeq @CYL"],
          ],
          ["62.8319"],
          { formula: String.raw`V=\pi r^2h` },
        ),
      ],
    },
    {
      id: "input-output",
      title: "Ask and answer",
      blocks: [
        {
          p: "INPUT stops and asks for a variable: type the value and press {{rs}}. PROMPT shows a text of yours and stops; VIEW shows a value and goes on.",
        },
        workedExample(
          "A program that asks for the radius",
          [
            [asking.say, asking.script],
            [`${run("ASK")}: the program asks for R.`, "xeq @ASK", true],
            ["Type 3 and press R/S.", "3 rs"],
          ],
          ["28.2743"],
        ),
        workedExample(
          "Show a result with its name",
          [
            [showing.say, showing.script],
            [`Type 12. ${run("SHOW")}.`, "12 xeq @SHOW"],
          ],
          ["Q=144.0000"],
        ),
        workedExample(
          "Ask with a text",
          [
            [prompting.say, prompting.script],
            [`${run("TWICE")}: you see PRICE.`, "xeq @TWICE", true],
            ["Type 45 and press R/S.", "45 rs"],
          ],
          ["90.0000"],
          { notes: ["To record a text, press ⇧ ALPHA, type it and press ENTER."] },
        ),
      ],
    },
    {
      id: "indirect",
      title: "Let a register choose a register",
      blocks: [
        {
          p: "Press {{shift dot}} after {{sto}} or {{rcl}}. The number in the register that you name then tells which register is meant.",
        },
        workedExample(
          "Recall by a number in register 03",
          [
            ["Type 9 and press STO 05. Type 5 and press STO 03.", "9 sto 0 5 5 sto 0 3"],
            ["Press RCL, ⇧ . and 03. The 5 there leads to register 05.", "rcl S dot 0 3"],
          ],
          ["x: 9.0000"],
        ),
        workedExample(
          "Store by a number in register 03",
          [
            ["Type 7 and press STO 03.", "7 sto 0 3"],
            [
              "Type 64 and press STO, ⇧ . and 03. Clear X with ← and press RCL 07.",
              "64 sto S dot 0 3 back rcl 0 7",
            ],
          ],
          ["x: 64.0000"],
        ),
      ],
    },
    {
      id: "flags-in-programs",
      title: "Flags in programs",
      blocks: [
        { p: "FS? and FC? work like the other tests. So you can switch a part of a program on and off." },
        workedExample(
          "A sign that follows flag 05",
          [
            [signed.say, signed.script],
            ["Press ⇧ FLAGS, choose SF and type 05. Press EXIT.", `${FLAGS_MENU} sigma 0 5 exit`],
            [`Type 8. ${run("NEG")}.`, "8 xeq @NEG"],
          ],
          ["-8.0000"],
        ),
        workedExample(
          "The same with flag 05 clear",
          [
            [signed.say, signed.script],
            ["Press ⇧ FLAGS, choose CF and type 05. Press EXIT.", `${FLAGS_MENU} inv 0 5 exit`],
            [`Type 8. ${run("NEG")}.`, "8 xeq @NEG"],
          ],
          ["x: 8.0000"],
        ),
      ],
    },
    {
      id: "step-and-stop",
      title: "Stop, go on and step",
      blocks: [
        {
          p: "{{rs}} in a program becomes STOP. After it, {{rs}} goes on with the next line; {{shift down}} runs only one line.",
        },
        workedExample(
          "Stop in the middle",
          [
            [stopping.say, stopping.script],
            [`${run("WAIT")}: the program stops with 5.`, "xeq @WAIT", true],
            ["Press R/S to go on.", "rs"],
          ],
          ["10.0000"],
        ),
        workedExample(
          "Run line by line",
          [
            [circle.say, circle.script],
            ["Type 2. Press ⇧ SST three times, for LBL, x² and π.", "2 S down S down S down"],
          ],
          ["y: 4.0000", "x: 3.1416"],
        ),
      ],
    },
    {
      id: "program-files",
      title: "Several programs",
      blocks: [
        {
          p: "{{shift xeq}} {{dot}} {{dot}} goes behind all programs, where a new one begins. {{shift xeq}} and a name bring you back to an old one.",
        },
        workedExample(
          "Room for a second program",
          [
            [circle.say, circle.script],
            ["Press ⇧ GTO, then . twice, then ⇧ PRGM.", "S xeq dot dot S rs"],
          ],
          ["{ 0-Step Prgm }"],
        ),
        workedExample(
          "Back to the first program",
          [
            [circle.say, circle.script],
            [hypotenuse.say, hypotenuse.script],
            ["Press ⇧ GTO and ⇧ ALPHA, type CIRC and press ENTER. Press ⇧ PRGM.", "S xeq @CIRC S rs"],
          ],
          ['01▸LBL "CIRC"'],
        ),
      ],
    },
    {
      id: "clear-program",
      title: "Delete lines and programs",
      blocks: [
        { p: "In program mode {{back}} deletes the line at the ▸. CLP in CLEAR deletes a whole program." },
        workedExample(
          "Delete one line",
          [
            [
              "Press ⇧ GTO, then . twice, then ⇧ PRGM. Record 5, ENTER and ×.",
              "S xeq dot dot S rs 5 enter mul",
              true,
            ],
            ["Delete × with ←.", "back"],
          ],
          ["02▸ENTER"],
        ),
        workedExample(
          "Delete the program OLD",
          [
            [unwanted.say, unwanted.script],
            [
              "Press ⇧ CLEAR and choose CLP. Press ⇧ ALPHA, type OLD, press ENTER and EXIT.",
              `${CLEAR_MENU} inv @OLD exit`,
            ],
            [`${run("OLD")}: there is no such program any more.`, "xeq @OLD"],
          ],
          ["Label Not Found"],
        ),
      ],
    },
    {
      id: "program-listing",
      title: "Read a listing",
      blocks: [
        { p: "A program that you export is a text with one numbered line for each step. This is CIRC:" },
        {
          list: ['01 LBL "CIRC"', "02 X↑2", "03 PI", "04 ×", "05 RTN"],
        },
        workedExample(
          "Go to line 3",
          [
            [circle.say, circle.script],
            ["Press ⇧ GTO, . and 003, then ⇧ PRGM.", "S xeq dot 0 0 3 S rs"],
          ],
          ["03▸PI"],
        ),
        { see: ["programs-import-export"] },
      ],
    },
  ],
};
