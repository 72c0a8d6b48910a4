/*
 * Builds the programming guides for the ti84 model, from a first one-line program to menus and key
 * reading, framed by two guides that explain programs and their transfer in plain sentences
 * without key strings. A method that builds a program opens the editor, types a name, enters the
 * commands line by line, leaves, runs the program and answers its questions. Programs made in one
 * guide are still in the calculator's list during the next, so the order of the guides and the
 * names they use are tied to the keys that start a program. Expected display text closes each
 * method and depends on the answers typed.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/*
 * `prgm 1` runs the program that comes first in the alphabet, and the programs of earlier guides stay. So each new name
 * comes before the last one: HELLO, FIELD, DOUBLE, COUNT, CHECK, ASK, ANYKEY.
 */
const newProgram = "prgm right right 1";
/**
 * Works only from inside the editor, since 2nd and mode quit it before prgm opens the list of
 * programs to run. The 1 picks by place, not by name: with FIELD and HELLO stored it takes FIELD,
 * but a program called GREET added next would stand second, and FIELD would run instead. The last
 * enter starts the program, so keys that follow are answers to it. That is why CHECK can append
 * "neg 5 enter" and ANYKEY just "5". There is no space at the end, so a template that goes on must
 * put one in.
 */
const runFirst = "2nd mode prgm 1 enter";

/**
 * Keep the order of the guides, as each run relies on the programs made before it. While a name is
 * typed, letters are on already; in the editor, alpha gives one letter, and 2nd alpha holds
 * letters on for a text until the closing alpha. Without that last alpha, the comma after NUMBER?
 * would come out as a letter. COUNT sets S to 0 first, or a second run would show 10100 instead of
 * 5050. ANYKEY sets K to 0 so that its loop is entered, and leaves it once getKey gives a number
 * other than 0, such as 83. ASK needs Stop before label N, or LATER would follow KETTLE ON.
 */
export const classicPrograms: readonly Guide[] = [
  {
    id: "classic-programs-overview",
    title: "Find your way around programs",
    course: "programming",
    summary: "See how programs are made, run, stopped and changed on Classic Graphing 84.",
    tags: ["program", "prgm", "editor", "run", "stop", "edit", "new", "first steps"],
    intro: [
      "A program is a list of commands that the calculator works through from top to bottom. On Classic Graphing 84 all programs live behind the PRGM key.",
      "PRGM shows two different menus. Outside the editor you choose a program to run or edit, or make a new one. Inside the editor you choose commands for the line that you are writing.",
      "Among the Classic models, only Classic Graphing 84 has a program editor. Classic CAS keeps functions that you define, and the other two store no programs.",
    ],
    steps: [
      "Press PRGM, go right to NEW and choose Create New.",
      "Type a name of up to eight letters and digits and press ENTER. The letters are already switched on.",
      "Write one command on each line. Press PRGM for the commands: CTL holds If, For( and End, and I/O holds Input and Disp.",
      "Press 2nd and QUIT to leave the editor. Your program is saved as you type.",
      "To run it, press PRGM, choose its name under EXEC and press ENTER.",
      "To stop a program that runs too long, press ON and choose Quit.",
      "To change a program, press PRGM, go right to EDIT and choose its name.",
    ],
    tips: [
      "Choose commands from the PRGM menu. If you type DISP letter by letter, the calculator multiplies D, I, S and P.",
      "If an error stops your program, choose Goto. It takes you to the line with the mistake.",
      "Programs stand in the menu in alphabetical order.",
    ],
    related: [
      "classic-program-hello",
      "classic-program-input",
      "classic-program-for-loop",
      "classic-program-if-else",
      "classic-program-menu-getkey",
      "programs-import-export",
    ],
  },
  {
    id: "classic-program-hello",
    title: "Write your first program",
    course: "programming",
    summary: "Make a program that shows a short text, and run it.",
    tags: ["hello world", "disp", "first program", "coding", "text", "new program", "run"],
    intro: [
      "Your first program has one line. The command Disp shows what comes after it.",
      "The program is called HELLO, and it shows the text HI THERE.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Make a new program.", newProgram),
          step(
            "Type the name HELLO. The letters stand above the keys and are already on.",
            "pow sin rparen rparen 7 enter",
          ),
          step("Choose Disp in the I/O menu.", "prgm right 3"),
          step(
            "Switch the letters on and type HI THERE between quotation marks.",
            "2nd alpha add pow sq 0 4 pow sin mul sin add alpha",
          ),
          step("Leave the editor.", "2nd mode"),
          step("Run the program.", "prgm 1 enter"),
        ],
        expect: ["prgmHELLO", "HI THERE", "Done"],
        result: "The display shows HI THERE, and then Done.",
        notes: ["If you have other programs, choose HELLO from the list instead of pressing 1."],
      },
    ],
    tips: [
      "Press ENTER straight after a program to run it again.",
      "Disp shows numbers too. Leave out the quotation marks: Disp 2+3 shows 5.",
    ],
    related: ["classic-programs-overview", "classic-program-input", "classic-program-for-loop"],
  },
  {
    id: "classic-program-input",
    title: "Ask for numbers in a program",
    course: "programming",
    summary: "Let a program ask for values and work with the answers.",
    tags: ["input", "prompt", "ask", "variable", "rectangle", "area"],
    intro: [
      "Prompt asks for a variable by its letter. Input can ask with a text of your own.",
      "The first program works out the area of a rectangle. The second doubles a number.",
    ],
    methods: [
      {
        model: "ti84",
        label: "Prompt",
        steps: [
          step(
            "Make a new program called FIELD. The letters stand above the keys and are already on.",
            `${newProgram} cos sq sin rparen inv enter`,
          ),
          step("Ask for the length L and the width W.", "prgm right 2 alpha rparen comma alpha sub enter"),
          step("Show L times W.", "prgm right 3 alpha rparen mul alpha sub enter"),
          step("Leave the editor and run the program.", runFirst),
          step("Answer 5 for the length and 3 for the width.", "5 enter 3 enter"),
        ],
        expect: ["prgmFIELD", "L=?5", "W=?3", "15 Done"],
        result: "The area is 5 × 3 = 15.",
      },
      {
        model: "ti84",
        label: "Input with your own question",
        steps: [
          step(
            "Make a new program called DOUBLE. The letters stand above the keys and are already on.",
            `${newProgram} inv 7 5 apps rparen sin enter`,
          ),
          step(
            "Ask NUMBER? and keep the answer in N.",
            "prgm right 1 2nd alpha add log 5 div apps sin mul neg add alpha comma alpha log enter",
          ),
          step("Show 2N.", "prgm right 3 2 alpha log enter"),
          step("Leave the editor and run the program.", runFirst),
          step("Answer 7.", "7 enter"),
        ],
        expect: ["NUMBER?7", "14 Done"],
        result: "The program doubles 7 and shows 14.",
      },
    ],
    tips: [
      "The answers stay in their letters. After FIELD, L still holds the length.",
      "You can answer with a calculation, such as 12/5.",
    ],
    related: ["classic-program-hello", "classic-program-if-else", "classic-programs-overview"],
  },
  {
    id: "classic-program-for-loop",
    title: "Repeat commands with a loop",
    course: "programming",
    summary: "Add all whole numbers from 1 to 100 with a For( loop.",
    tags: ["for", "loop", "repeat", "end", "sum", "counter"],
    intro: [
      "A loop repeats the lines between For( and End. A counter tells it when to stop.",
      "Here the counter I runs from 1 to 100, and each time the program adds it to S. The sum is 100 × 101 ÷ 2 = 5050.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Make a new program called COUNT. The letters stand above the keys and are already on.",
            `${newProgram} prgm 7 5 log 4 enter`,
          ),
          step("Start with the sum S at 0.", "0 sto alpha ln enter"),
          step("Begin the loop: I goes from 1 to 100.", "prgm 4 alpha sq comma 1 comma 1 0 0 rparen enter"),
          step("Add I to S.", "alpha ln add alpha sq sto alpha ln enter"),
          step("End the loop.", "prgm 7 enter"),
          step("Show the sum.", "prgm right 3 alpha ln enter"),
          step("Leave the editor and run the program.", runFirst),
        ],
        expect: ["prgmCOUNT", "5050", "Done"],
        result: "The numbers from 1 to 100 add up to 5050.",
        notes: ["The line 0→S is important. Without it, a second run would go on from the old sum."],
      },
    ],
    tips: [
      "A fourth number sets the step. For(I,1,100,2) takes only the odd numbers.",
      "Try a loop with a small end first, such as 3. You can check 1 + 2 + 3 = 6 in your head.",
    ],
    related: ["classic-program-if-else", "classic-program-hello", "sequences-and-series"],
  },
  {
    id: "classic-program-if-else",
    title: "Let a program decide",
    course: "programming",
    summary: "Use If, Then and Else to do one thing or another.",
    tags: ["if", "then", "else", "condition", "decide", "negative", "test"],
    intro: [
      "If checks a condition. When it is true, the lines after Then run. When it isn't, the lines after Else run.",
      "This program asks for a number and tells you whether it is negative.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Make a new program called CHECK. The letters stand above the keys and are already on.",
            `${newProgram} prgm pow sin prgm lparen enter`,
          ),
          step("Ask for a number N.", "prgm right 2 alpha log enter"),
          step(
            "Check whether N is less than 0. The sign < is in the TEST menu.",
            "prgm 1 alpha log 2nd math 5 0 enter",
          ),
          step("Begin the part for a negative number.", "prgm 2 enter"),
          step("Show NEGATIVE.", "prgm right 3 2nd alpha add log sin tan math 4 sq 6 sin add alpha enter"),
          step("Begin the part for all other numbers.", "prgm 3 enter"),
          step(
            "Show ZERO OR MORE.",
            "prgm right 3 2nd alpha add 2 sin mul 7 0 7 mul 0 div 7 mul sin add alpha enter",
          ),
          step("End the decision.", "prgm 7 enter"),
          step("Leave the editor, run the program and answer −5.", `${runFirst} neg 5 enter`),
        ],
        expect: ["N=?⁻5", "NEGATIVE Done"],
        result: "−5 is less than 0, so the program shows NEGATIVE.",
      },
    ],
    tips: [
      "Press ENTER to run the program again, and try 5 and 0 as well.",
      "For a negative number, use the (−) key. The − key only subtracts.",
    ],
    related: ["classic-program-for-loop", "classic-program-input", "classic-program-menu-getkey"],
  },
  {
    id: "classic-program-menu-getkey",
    title: "Offer choices and read keys",
    course: "programming",
    summary: "Make a menu of your own, or find out which key was pressed.",
    tags: ["menu", "getkey", "lbl", "stop", "choice", "key code", "while"],
    intro: [
      "Menu( shows a title and some choices. Each choice has a label, and the program goes on at the line Lbl with that label.",
      "getKey tells you which key was pressed, as a number. It doesn't wait, so you ask again and again in a loop.",
    ],
    methods: [
      {
        model: "ti84",
        label: "menu with two choices",
        steps: [
          step(
            "Make a new program called ASK. The letters stand above the keys and are already on.",
            `${newProgram} math ln lparen enter`,
          ),
          step(
            "Make a menu with the title TEA? and two choices: YES leads to label Y, NO to label N.",
            [
              "prgm alpha prgm 2nd alpha add 4 sin math neg add alpha comma",
              "2nd alpha add 1 sin ln add alpha comma alpha 1 comma",
              "2nd alpha add log 7 add alpha comma alpha log rparen enter",
            ].join(" "),
          ),
          step(
            "At label Y, show KETTLE ON.",
            "prgm 9 alpha 1 enter prgm right 3 2nd alpha add lparen sin 4 4 rparen sin 0 7 log add alpha enter",
          ),
          step("Stop there, or the program would go on to the next label.", "prgm alpha cos enter"),
          step(
            "At label N, show LATER.",
            "prgm 9 alpha log enter prgm right 3 2nd alpha add rparen math 4 sin mul add alpha enter",
          ),
          step("Leave the editor and run the program.", runFirst),
          step("Choose YES.", "1"),
        ],
        expect: ["prgmASK", "KETTLE ON Done"],
        result: "The program goes to label Y and shows KETTLE ON.",
        notes: ["You can also move to a choice with the arrows and press ENTER."],
      },
      {
        model: "ti84",
        label: "getKey loop",
        steps: [
          step(
            "Make a new program called ANYKEY. The letters stand above the keys and are already on.",
            `${newProgram} math log 1 lparen sin 1 enter`,
          ),
          step("Start with K at 0. That means no key yet.", "0 sto alpha lparen enter"),
          step("Repeat as long as K is 0.", "prgm 5 alpha lparen 2nd math 1 0 enter"),
          step("Read a key into K and end the loop.", "prgm right 7 sto alpha lparen enter prgm 7 enter"),
          step("Show K.", "prgm right 3 alpha lparen enter"),
          step("Leave the editor, run the program and press 5.", `${runFirst} 5`),
        ],
        expect: ["prgmANYKEY", "83 Done"],
        result: "The key 5 has the code 83.",
        notes: ["The code tells you the place of the key: 83 is row 8, key 3."],
      },
    ],
    tips: [
      "Labels have one or two letters or digits. Use each label only once in a program.",
      "If a loop never ends, press ON and choose Quit.",
    ],
    related: ["classic-program-if-else", "classic-program-for-loop", "classic-programs-overview"],
  },
  {
    id: "programs-import-export",
    title: "Save and load programs",
    course: "programming",
    summary: "Keep your programs as files, copy them, or bring in programs from others.",
    tags: ["import", "export", "8xp", "file", "backup", "share", "paste", "transfer"],
    intro: [
      "You can save a program as a file and load it again later, or send it to a friend. This works on Classic Graphing 84, Classic CAS and all RPN models.",
      "All of it is on the Programs tab of the sheet Data and programs.",
    ],
    steps: [
      "Press Share and transfer at the top edge of the screen and choose Programs…",
      "To save a program as text, press Save .txt next to its name.",
      "On Classic Graphing 84, Save .8xp makes a program file for other tools that read this kind.",
      "Press Copy to take the text to the clipboard.",
      "To load a program, press Open file. From an .8xp file you get all the programs in it.",
      "Or paste the text under Program text, type a name if the page asks for one, and press Store program.",
      "If some lines can't be read, the page lists them and stores nothing. Correct them and try again.",
    ],
    tips: [
      "On RPN Scientific 15 and RPN Financial 12, an import replaces the whole program memory. Save your own program first.",
      "During exam practice you can save programs, but you can't load any.",
    ],
    related: ["classic-programs-overview", "classic-program-hello", "import-data-lists"],
  },
];
