/*
 * Teaches programming through small programs that are written, run and answered key by key. The
 * constants name menu commands once, so that a program line is one list of keys made from a
 * command and typed text. writtenKeys turns such lines into a program and keeps the editor open;
 * leaveAndRunKeys then leaves the editor, starts the program by its name and sends the answers.
 * That order matters, because keys pressed before leaving would go into the program. Programs made
 * with programKeys have already left the editor, so the keys that follow start from the home
 * screen.
 */
import type { ManualChapter, MethodStep } from "../../../records.ts";
import { example, type Keys, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import {
  ctlItemKeys,
  DISP_KEYS,
  END_KEYS,
  GE_KEYS,
  INPUT_KEYS,
  ioItemKeys,
  LT_KEYS,
  newProgramKeys,
  PROMPT_KEYS,
  programKeys,
  runNamedProgramKeys,
  runProgramKeys,
  typedKeys,
} from "../keys.ts";

/**
 * If has two forms in this chapter. In GRADE it is followed by Then and rules a whole block; in
 * CNT it stands alone and rules just the next line. There Goto A runs while C is below 10 and is
 * skipped at 10, so Disp C shows 10. A line put between If and Goto would take over the condition,
 * and the loop would not end.
 */
const IF_KEYS = ctlItemKeys("1");
/**
 * A complete line by itself, which must come directly below If. From there the lines down to Else
 * or End depend on the condition, so GRADE could show more than one line for a pass. A block begun
 * this way needs its End.
 */
const THEN_KEYS = ctlItemKeys("2");
/**
 * Closes the block of Then and begins the one for the other case, both inside the same If and End.
 * With S = 70 the program shows PASS and skips from here to End; with S = 30 it starts here and
 * shows FAIL.
 */
const ELSE_KEYS = ctlItemKeys("3");
const FOR_KEYS = ctlItemKeys("4");
/**
 * The condition is tested before each pass. DBL starts with N = 1 and doubles it to 2, 4, 8, 16,
 * 32 and 64; 64 is still below 100, so one more pass makes 128 and the loop ends. The result is
 * therefore the first power of two that is not below 100, not the last one under it.
 */
const WHILE_KEYS = ctlItemKeys("5");
/**
 * Goes on until its condition holds, the reverse of While. KEY uses the bare variable K as the
 * condition: 0 counts as false and any other number as true. The loop therefore turns for as long
 * as getKey gives 0 and ends with the first real key code.
 */
const REPEAT_KEYS = ctlItemKeys("6");
/**
 * Item 8 of the CTL tab; the same digit on the I/O tab is ClrHome. In WAIT it is a line without a
 * value, so it just halts between 11 and 22. That is why the example starts the program in one
 * step and presses enter in another: 22 appears only after the second.
 */
const PAUSE_KEYS = ctlItemKeys("8");
/**
 * Needs the name of the place typed behind it, and Goto or Menu( must use the same name. Its
 * position matters: in CNT, Lbl A stands below 0→C. Above it, each jump would set C back to 0 and
 * the count would never reach 10.
 */
const LBL_KEYS = ctlItemKeys("9");
/**
 * Reached with 0, which follows 9 in the menu and comes before the items with letters. In CNT it
 * jumps back to Lbl A, so C+1→C runs ten times in all, nine of them after a jump.
 */
const GOTO_KEYS = ctlItemKeys("0");
/**
 * The item is given as a bare letter, though the step text tells the reader to press alpha before
 * it. It brings its opening bracket, and the title is followed by pairs of a text and a Lbl name.
 * In PICK the second pair is "TWO",B, so pressing 2 goes on at Lbl B and shows TWO.
 */
const MENU_KEYS = ctlItemKeys("C");
/**
 * Types prgm into a line, and the name follows without a space or quotation marks. MAIN sets A to
 * 5, SUB doubles the same A, and MAIN then shows 10. SUB is created first, so that it exists when
 * MAIN calls it. It has no Return, because reaching its last line also leads back.
 */
const CALL_KEYS = ctlItemKeys("D");
/**
 * A line by itself between the two choices of PICK. Without it, the first choice would show ONE
 * and run on through Lbl B to show TWO as well, since a label doesn't halt anything. The second
 * choice needs none, because the program ends there. In a subroutine it would also end the program
 * that called it.
 */
const STOP_KEYS = ctlItemKeys("F");
/**
 * Item 6 of the I/O tab, while 6 on the CTL tab is Repeat, so the two helpers can't be swapped.
 * The row comes before the column: 4,12 puts HI in row 4 of 8, at columns 12 and 13 of 26, which
 * is the middle. The bracket opens with the item and is closed in the typed text.
 */
const OUTPUT_KEYS = ioItemKeys("6");
/**
 * Gives a value instead of asking for one, so KEY stores it with →K in the same line. It doesn't
 * wait: without a key it gives 0, and that is why it stands inside a loop. The key 5 is third in
 * the eighth row, so K becomes 83.
 */
const GETKEY_KEYS = ioItemKeys("7");
/**
 * Used as a whole line, with nothing typed behind it. POS runs it before Output(, so that HI
 * stands on an empty screen. In the other order it would wipe HI away at once.
 */
const CLRHOME_KEYS = ioItemKeys("8");

/** Stays in the editor behind the last line, so that the picture shows the whole program. */
const writtenKeys = (name: string, ...lines: readonly Keys[]): string[] =>
  programKeys(name, ...lines).slice(0, -3);

/**
 * Expects the editor to be open, as writtenKeys leaves it, and so begins with 2nd mode. Answers
 * are sent in the order in which the program asks, and each must bring its own enter: "3 enter 4
 * enter" gives ADD its A and B, and "1 2 enter" types 12 as two keys. KEY and ASK get a single key
 * without enter, because getKey reads it directly and on breaks off the question. With no answers
 * the keys end once the program has been started.
 */
const leaveAndRunKeys = (name: string, ...answers: readonly Keys[]): string[] =>
  pressed("2nd mode", runNamedProgramKeys(name), ...answers);

/**
 * For programs that run to their end without any input, such as SUMN or CNT. The name goes into
 * both the sentence and the keys, so the two can't differ, but it must still be the name given to
 * writtenKeys. A program that asks or waits needs leaveAndRunKeys with its own text.
 */
const leaveAndRun = (name: string): MethodStep =>
  step(`Leave with 2nd mode and run ${name} by its name.`, leaveAndRunKeys(name));

/**
 * One entry for each line of GRADE, in the order in which the program runs them. Two examples
 * share the list, so that the pass and the fail come from the same program: 70 ≥ 50 holds and
 * shows PASS, 30 ≥ 50 doesn't and shows FAIL, and 50 itself would pass. The first example spreads
 * it into writtenKeys and stays in the editor; the second uses programKeys, which leaves it, and
 * so runs GRADE without another 2nd mode. A changed line here also changes the step text that
 * quotes it.
 */
const gradeLines = [
  pressed(PROMPT_KEYS, typedKeys("S")),
  pressed(IF_KEYS, typedKeys("S"), GE_KEYS, "5 0"),
  THEN_KEYS,
  pressed(DISP_KEYS, typedKeys('"PASS"')),
  ELSE_KEYS,
  pressed(DISP_KEYS, typedKeys('"FAIL"')),
  END_KEYS,
];

/**
 * Screen lines follow from the answers sent: ADD gets 3 and 4 and shows 7, AGE gets 12 and shows
 * 13. shownStep stands where the screen at the end of a step matters, such as a whole program or a
 * waiting menu. In SQS the keys 2nd stat right 5 bring seq( with its bracket, so the typed text
 * starts at X². JOIN presses vars 7 1 because Str1 is a menu item, not four typed characters. Key
 * codes are ten times the row plus the place: enter, row 10 and place 5, is 105.
 */
export const programming: ManualChapter = {
  id: "programming",
  title: "Programming",
  summary: "Write programs that ask, calculate, decide and repeat, and run them.",
  sections: [
    {
      id: "what-is-a-program",
      title: "What a program is",
      blocks: [
        {
          p: "A program is a list of lines that the calculator works through from top to bottom. Its name has up to 8 letters and digits and begins with a letter. It stays in the calculator until you reset it.",
        },
        {
          diagram: {
            kind: "flow",
            caption: "From an idea to a running program.",
            steps: [
              "{{prgm}}, then NEW",
              "Type a name, {{enter}}",
              "Type the lines",
              "{{2nd mode}} leaves the editor",
              "{{prgm}}, then EXEC",
              "{{enter}} runs it",
            ],
          },
        },
        screen("prgm", "The program menu. EXEC and EDIT list your programs as soon as there are some."),
      ],
    },
    {
      id: "create-program",
      title: "Write and run a program",
      blocks: [
        {
          p: "Choose Create New on the NEW tab of {{prgm}} and type a name: letters are already switched on. {{enter}} opens the editor, where {{prgm}} holds the commands. A letter needs {{alpha}} before it; {{2nd alpha}} keeps letters on until you press {{alpha}}.",
        },
        {
          p: "{{2nd mode}} leaves the editor, and the program is stored. To run it, choose it on the EXEC tab, where your programs stand in order of their names. {{enter}} starts it, and Done shows that it has ended. To run it by its name, press {{2nd 0}} and {{alpha 9}}, go up to prgm, press {{enter}} and type the name.",
        },
        example(
          "A greeting",
          [
            shownStep(
              "Press prgm, move right to NEW and press enter. Type HI with the keys ^ and x², then press enter.",
              newProgramKeys("HI"),
            ),
            shownStep(
              'Press prgm, move right to I/O and press 3 for Disp. Type "HELLO" with its quotation marks, each character after alpha.',
              pressed(DISP_KEYS, typedKeys('"HELLO"')),
            ),
            step(
              "Leave the editor with 2nd mode. Press prgm, choose HI by its number and press enter.",
              pressed("2nd mode", runProgramKeys()),
            ),
          ],
          ["prgmHI", "HELLO", "Done"],
        ),
        {
          note: "{{enter}} begins a new line. {{alpha add}} types a quotation mark, {{alpha 0}} a space, and {{alpha dot}} a colon, which puts two commands on one line.",
        },
      ],
    },
    {
      id: "edit-program",
      title: "Change a program",
      blocks: [
        {
          p: "Choose a program on the EDIT tab of {{prgm}}, or type its name again under NEW, and move to the place with the arrow keys. What you type replaces what stands there. Each change is stored at once.",
        },
        table(
          ["In the editor", "Key"],
          [
            ["Go to the next line", "{{enter}}"],
            ["Type in between", "{{2nd del}}"],
            ["Put in a line below", "{{2nd right}} {{2nd del}} {{enter}}"],
            ["Delete a character or an empty line", "{{del}}"],
            ["Empty the line", "{{clear}}"],
            ["Jump to the start or the end of the line", "{{2nd left}} or {{2nd right}}"],
          ],
        ),
        {
          note: "A single program can't be deleted. Only a reset removes programs, and it erases everything else too.",
        },
      ],
    },
    {
      id: "ctl-commands",
      title: "Commands that control a program",
      blocks: [
        { p: "In the editor {{prgm}} opens the CTL tab. Its commands decide which line comes next." },
        screen(pressed(newProgramKeys("DEMO"), "prgm"), "The CTL tab. More items follow below 7."),
        table(
          ["Item", "Command", "What it does"],
          [
            ["1", "If", "Runs the next line only when the condition holds."],
            ["2", "Then", "Below If: begins several lines for the case that it holds."],
            ["3", "Else", "Begins the lines for the other case."],
            ["4", "For(", "Repeats the lines down to End and counts: For(variable, first, last, step)."],
            ["5", "While", "Repeats the lines down to End as long as the condition holds."],
            ["6", "Repeat", "Repeats the lines down to End until the condition holds."],
            ["7", "End", "Ends the lines of Then, Else, For(, While or Repeat."],
            ["8", "Pause", "Waits for {{enter}}. Shows the value that follows it, if any."],
            ["9", "Lbl", "Marks a place with a name of one or two letters or digits."],
            ["0", "Goto", "Goes on at the Lbl of that name."],
            ["A", "IS>(", "IS>(A,5) adds 1 to A and skips the next line when A is above 5."],
            ["B", "DS<(", "DS<(A,5) subtracts 1 from A and skips the next line when A is below 5."],
            ["C", "Menu(", "Shows a menu and goes on at the Lbl of the choice."],
            ["D", "prgm", "Runs the program whose name follows."],
            ["E", "Return", "Ends this program. A program that called it goes on."],
            ["F", "Stop", "Ends everything that runs."],
            ["G", "DelVar", "Deletes the variable that follows."],
          ],
        ),
      ],
    },
    {
      id: "io-commands",
      title: "Commands that ask and show",
      blocks: [
        screen(
          pressed(newProgramKeys("DEMO"), "prgm right"),
          "The I/O tab. 8:ClrHome and 9:ClrTable follow below.",
        ),
        table(
          ["Item", "Command", "What it does"],
          [
            ["1", "Input", "Asks for one value. A text before the variable is the question."],
            ["2", "Prompt", "Asks for one or more variables by their names."],
            ["3", "Disp", "Shows values and texts, each on a line of its own."],
            ["4", "DispGraph", "Shows the graph."],
            ["5", "DispTable", "Shows the table."],
            [
              "6",
              "Output(",
              "Writes at a place: Output(row, column, text), with rows 1 to 8 and columns 1 to 26.",
            ],
            ["7", "getKey", "Gives the code of the last key pressed, or 0."],
            ["8", "ClrHome", "Clears the home screen."],
            ["9", "ClrTable", "Clears the values of the table."],
          ],
        ),
      ],
    },
    {
      id: "program-prompt",
      title: "Ask for numbers",
      blocks: [
        example(
          "Add two numbers",
          [
            shownStep(
              "Create ADD with the lines Prompt A,B and Disp A+B. Prompt is 2 and Disp is 3 on the I/O tab of prgm.",
              writtenKeys(
                "ADD",
                pressed(PROMPT_KEYS, typedKeys("A,B")),
                pressed(DISP_KEYS, typedKeys("A+B")),
              ),
            ),
            step(
              "Leave with 2nd mode. Choose prgm in the CATALOG, type ADD and press enter, and answer 3 and 4, each with enter.",
              leaveAndRunKeys("ADD", "3 enter 4 enter"),
            ),
          ],
          ["A=?3", "B=?4", "7", "Done"],
        ),
        example(
          "A question in your own words",
          [
            shownStep(
              'Create AGE with the lines Input "AGE ",A and Disp A+1. Input is 1 on the I/O tab, and a space is alpha 0.',
              writtenKeys(
                "AGE",
                pressed(INPUT_KEYS, typedKeys('"AGE ",A')),
                pressed(DISP_KEYS, typedKeys("A+1")),
              ),
            ),
            step(
              "Leave with 2nd mode and run AGE by its name. Answer 12.",
              leaveAndRunKeys("AGE", "1 2 enter"),
            ),
          ],
          ["AGE 12", "13", "Done"],
        ),
      ],
    },
    {
      id: "program-for-loop",
      title: "Repeat with For(",
      blocks: [
        {
          p: "For(I,1,100) begins a loop. It runs the lines down to End with I = 1, then with I = 2, and so on up to 100. A fourth number sets another step.",
        },
        { math: String.raw`1+2+3+\dots+100=\frac{100\cdot 101}{2}=5050` },
        example(
          "Add the numbers from 1 to 100",
          [
            shownStep(
              "Create SUMN with the lines 0→S, For(I,1,100), S+I→S, End and Disp S. For( is 4 and End is 7 on the CTL tab.",
              writtenKeys(
                "SUMN",
                typedKeys("0→S"),
                pressed(FOR_KEYS, typedKeys("I,1,100)")),
                typedKeys("S+I→S"),
                END_KEYS,
                pressed(DISP_KEYS, typedKeys("S")),
              ),
            ),
            leaveAndRun("SUMN"),
          ],
          ["prgmSUMN", "5050", "Done"],
        ),
      ],
    },
    {
      id: "program-if",
      title: "Decide with If",
      blocks: [
        example(
          "Pass or fail",
          [
            shownStep(
              'Create GRADE with the lines Prompt S, If S≥50, Then, Disp "PASS", Else, Disp "FAIL" and End. The sign ≥ is 2nd math, then 4.',
              writtenKeys("GRADE", ...gradeLines),
            ),
            step(
              "Leave with 2nd mode and run GRADE by its name. Answer 70.",
              leaveAndRunKeys("GRADE", "7 0 enter"),
            ),
          ],
          ["S=?70", "PASS", "Done"],
        ),
        example(
          "The other case",
          [
            step(
              "Create GRADE as above, unless you still have it, and leave the editor.",
              programKeys("GRADE", ...gradeLines),
            ),
            step("Run it by its name and answer 30.", pressed(runNamedProgramKeys("GRADE"), "3 0 enter")),
          ],
          ["S=?30", "FAIL", "Done"],
        ),
      ],
    },
    {
      id: "program-while",
      title: "Repeat with While",
      blocks: [
        example(
          "Double until 100 is reached",
          [
            shownStep(
              "Create DBL with the lines 1→N, While N<100, 2N→N, End and Disp N. While is 5 on the CTL tab, and < is 2nd math, then 5.",
              writtenKeys(
                "DBL",
                typedKeys("1→N"),
                pressed(WHILE_KEYS, typedKeys("N"), LT_KEYS, "1 0 0"),
                typedKeys("2N→N"),
                END_KEYS,
                pressed(DISP_KEYS, typedKeys("N")),
              ),
            ),
            leaveAndRun("DBL"),
          ],
          ["prgmDBL", "128", "Done"],
        ),
      ],
    },
    {
      id: "program-goto",
      title: "Jump with Lbl and Goto",
      blocks: [
        example(
          "Count to 10",
          [
            shownStep(
              "Create CNT with the lines 0→C, Lbl A, C+1→C, If C<10, Goto A and Disp C. Lbl is 9 and Goto is 0 on the CTL tab.",
              writtenKeys(
                "CNT",
                typedKeys("0→C"),
                pressed(LBL_KEYS, typedKeys("A")),
                typedKeys("C+1→C"),
                pressed(IF_KEYS, typedKeys("C"), LT_KEYS, "1 0"),
                pressed(GOTO_KEYS, typedKeys("A")),
                pressed(DISP_KEYS, typedKeys("C")),
              ),
            ),
            leaveAndRun("CNT"),
          ],
          ["prgmCNT", "10", "Done"],
        ),
      ],
    },
    {
      id: "program-menu",
      title: "Let people choose",
      blocks: [
        {
          p: "Menu( takes a title, then for each choice a text and the name of a Lbl. The program goes on there. Stop keeps it from running on into the lines of the next choice.",
        },
        example(
          "A menu with two choices",
          [
            shownStep(
              'Create PICK with the lines Menu("PICK","ONE",A,"TWO",B), Lbl A, Disp "ONE", Stop, Lbl B and Disp "TWO". Menu( is C and Stop is F on the CTL tab, each after alpha.',
              writtenKeys(
                "PICK",
                pressed(MENU_KEYS, typedKeys('"PICK","ONE",A,"TWO",B)')),
                pressed(LBL_KEYS, typedKeys("A")),
                pressed(DISP_KEYS, typedKeys('"ONE"')),
                STOP_KEYS,
                pressed(LBL_KEYS, typedKeys("B")),
                pressed(DISP_KEYS, typedKeys('"TWO"')),
              ),
            ),
            shownStep(
              "Leave with 2nd mode and run PICK by its name. The menu appears.",
              leaveAndRunKeys("PICK"),
            ),
            step("Press 2 for the second choice.", "2"),
          ],
          ["prgmPICK", "TWO", "Done"],
        ),
      ],
    },
    {
      id: "program-output",
      title: "Place text and pause",
      blocks: [
        example(
          "Write in the middle of the screen",
          [
            shownStep(
              'Create POS with the lines ClrHome and Output(4,12,"HI"). ClrHome is 8 and Output( is 6 on the I/O tab.',
              writtenKeys("POS", CLRHOME_KEYS, pressed(OUTPUT_KEYS, typedKeys('4,12,"HI")'))),
            ),
            leaveAndRun("POS"),
          ],
          ["HI", "Done"],
        ),
        example(
          "Wait before going on",
          [
            shownStep(
              "Create WAIT with the lines Disp 11, Pause and Disp 22. Pause is 8 on the CTL tab.",
              writtenKeys("WAIT", pressed(DISP_KEYS, "1 1"), PAUSE_KEYS, pressed(DISP_KEYS, "2 2")),
            ),
            shownStep(
              "Leave with 2nd mode and run WAIT by its name. It stops after 11.",
              leaveAndRunKeys("WAIT"),
            ),
            step("Press enter to go on.", "enter"),
          ],
          ["11", "22", "Done"],
        ),
      ],
    },
    {
      id: "program-subprogram",
      title: "Run one program from another",
      blocks: [
        {
          p: "A program that another one runs is called a subroutine. In the editor the third tab of {{prgm}} lists your programs. Choosing one writes a line that runs it, as prgm from the CTL tab does with the name behind it. Both programs use the same variables. At its end, or at Return, the first program goes on. Stop ends both.",
        },
        example(
          "A program that uses another",
          [
            step(
              "Create SUB with the line 2A→A. Leave with 2nd mode.",
              programKeys("SUB", typedKeys("2A→A")),
            ),
            shownStep(
              "Create MAIN with the lines 5→A, prgmSUB and Disp A. For prgmSUB choose prgm, item D on the CTL tab, and type SUB.",
              writtenKeys(
                "MAIN",
                typedKeys("5→A"),
                pressed(CALL_KEYS, typedKeys("SUB")),
                pressed(DISP_KEYS, typedKeys("A")),
              ),
            ),
            leaveAndRun("MAIN"),
          ],
          ["prgmMAIN", "10", "Done"],
        ),
        {
          note: "A program may call a second one, that a third, and so on up to 39. One more gives ERR:MEMORY, which also happens when a program keeps calling itself.",
        },
      ],
    },
    {
      id: "program-strings",
      title: "Work with texts",
      blocks: [
        {
          p: "A text stands in quotation marks. Str1 to Str0 keep ten texts: press {{vars}} and 7 for their names. + joins two texts. The CATALOG, {{2nd 0}}, has sub( for a part of a text, length( and inString( to search.",
        },
        example(
          "Join two texts",
          [
            shownStep(
              'Create JOIN with the lines "SUN"→Str1, "DAY"→Str2 and Disp Str1+Str2. For Str1 press vars, 7 and 1.',
              writtenKeys(
                "JOIN",
                pressed(typedKeys('"SUN"→'), "vars 7 1"),
                pressed(typedKeys('"DAY"→'), "vars 7 2"),
                pressed(DISP_KEYS, "vars 7 1 add vars 7 2"),
              ),
            ),
            leaveAndRun("JOIN"),
          ],
          ["prgmJOIN", "SUNDAY", "Done"],
        ),
      ],
    },
    {
      id: "program-lists",
      title: "Work with lists",
      blocks: [
        example(
          "The first five squares",
          [
            shownStep(
              "Create SQS with the lines seq(X²,X,1,5)→L1 and Disp L1. For seq( press 2nd stat, move right to OPS and press 5; L1 is 2nd 1.",
              writtenKeys(
                "SQS",
                pressed("2nd stat right 5", typedKeys("X²,X,1,5)→@1")),
                pressed(DISP_KEYS, typedKeys("@1")),
              ),
            ),
            leaveAndRun("SQS"),
          ],
          ["prgmSQS", "{1 4 9 16 25}", "Done"],
        ),
      ],
    },
    {
      id: "stop-program",
      title: "Stop a running program",
      blocks: [
        {
          p: "{{on}} stops a program that runs or waits, with the message ERR:BREAK. 1:Quit goes to the home screen, 2:Goto to the line where it stopped. While a program asks for a value, {{2nd mode}} stops it the same way.",
        },
        example(
          "Stop at a question",
          [
            shownStep(
              "Create ASK with the lines Input A and Disp A.",
              writtenKeys("ASK", pressed(INPUT_KEYS, typedKeys("A")), pressed(DISP_KEYS, typedKeys("A"))),
            ),
            step(
              "Leave with 2nd mode and run ASK by its name. Press on instead of an answer.",
              leaveAndRunKeys("ASK", "on"),
            ),
          ],
          ["ERR:BREAK", "1:Quit", "2:Goto"],
        ),
      ],
    },
    {
      id: "getkey-codes",
      title: "Read single keys",
      blocks: [
        {
          p: "getKey gives a number for the last key pressed: ten times its row plus its place in the row, counted from the top left. Only {{right}} differs: it counts as the last key of the second row. Without a key it gives 0, so a loop can wait until there is one.",
        },
        table(
          ["Key", "Code", "Key", "Code", "Key", "Code"],
          [
            ["{{left}}", "24", "{{up}}", "25", "{{right}}", "26"],
            ["{{down}}", "34", "{{enter}}", "105", "{{clear}}", "45"],
            ["{{0}}", "102", "{{1}}", "92", "{{2}}", "93"],
            ["{{3}}", "94", "{{4}}", "82", "{{5}}", "83"],
            ["{{6}}", "84", "{{7}}", "72", "{{8}}", "73"],
            ["{{9}}", "74", "{{add}}", "95", "{{sub}}", "85"],
            ["{{mul}}", "75", "{{div}}", "65", "{{2nd}}", "21"],
            ["{{alpha}}", "31", "{{yeq}}", "11", "{{graph}}", "15"],
          ],
        ),
        example(
          "Show the code of a key",
          [
            shownStep(
              "Create KEY with the lines 0→K, Repeat K, getKey→K, End and Disp K. Repeat is 6 on the CTL tab, getKey is 7 on the I/O tab.",
              writtenKeys(
                "KEY",
                typedKeys("0→K"),
                pressed(REPEAT_KEYS, typedKeys("K")),
                pressed(GETKEY_KEYS, typedKeys("→K")),
                END_KEYS,
                pressed(DISP_KEYS, typedKeys("K")),
              ),
            ),
            step(
              "Leave with 2nd mode and run KEY by its name. Press the key 5.",
              leaveAndRunKeys("KEY", "5"),
            ),
          ],
          ["prgmKEY", "83", "Done"],
        ),
      ],
    },
  ],
};
