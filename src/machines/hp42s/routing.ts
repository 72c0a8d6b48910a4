/*
 * Sends each key to the part of the machine that is waiting for it. dispatch tries an open prompt,
 * alpha mode, the menu keys and number entry in that order, and leaves the rest to the key table.
 * Keys and menu items both yield an action, which run carries out, with functionKeys holding the
 * handlers of the named ones. The handlers share the machine's state and mostly finish a
 * half-typed number before they move, run or show something.
 */
import { setTarget } from "./addresses.ts";
import { alphaKey, startAlpha } from "./alpha.ts";
import { backKey, changeSign, digitKey, finishEntry, finishTyping, isTyping } from "./entry.ts";
import { type FunctionKey, type KeyAction, keyAction, MENU_KEYS } from "./keys.ts";
import type { Hp42s } from "./machine.ts";
import { nextElement, rowAbove, rowBelow } from "./matrixEditor.ts";
import type { ItemAction } from "./menus/items.ts";
import { openMenu, popMenu, pushMenu, topMenu } from "./menus/menuStack.ts";
import { currentRow, menuRows } from "./menus/registry.ts";
import { commitProgEntry, currentProgram, insertLine } from "./programs/editing.ts";
import { continueRun, singleStep } from "./programs/run.ts";
import { promptKey, startPrompt } from "./prompts.ts";
import { showText } from "./screen/valueText.ts";

/** Gives a key to whatever waits for one. */
export function dispatch(m: Hp42s, key: string, shifted: boolean): void {
  const isEditing = m.editor && !m.prgm && topMenu(m) === "edit";
  // The prompt has to be asked before alpha mode, because one opened from there leaves alphaOn
  // set. While a name is typed, the test fails and alpha mode gets the key.
  if (m.prompt && m.prompt.name === null) {
    promptKey(m, m.prompt, key, shifted);
  } else if (m.alphaOn) {
    alphaKey(m, key, shifted);
  } else if (!shifted && MENU_KEYS.includes(key) && m.menus.length > 0) {
    // A menu key without an item gives undefined, which run ignores; the key is still used up and
    // does not reach the key table.
    run(m, currentRow(m)[MENU_KEYS.indexOf(key)]?.action);
    m.hasNewNumber = false;
  } else if (!shifted && /^\d$/.test(key)) {
    digitKey(m, key);
  } else if (!shifted && key === "enter" && isEditing) {
    nextElement(m);
  } else {
    run(m, keyAction(key, shifted));
  }
}

function run(m: Hp42s, action: KeyAction | ItemAction | undefined): void {
  switch (action?.k) {
    case "ins":
      m.command({ op: action.op });
      break;
    case "prompt":
      startPrompt(m, action.op);
      break;
    case "menu":
      openMenu(m, action.id);
      break;
    case "sub":
      // The digits A to F belong to the number being typed.
      if (action.id !== "hexdig") finishEntry(m, true);
      pushMenu(m, action.id);
      break;
    case "fn":
      functionKeys[action.name](m);
      break;
    case "act":
      // The action is told whether a number is being typed, since nothing has finished the entry
      // for it here.
      action.run(m, isTyping(m));
  }
}

const message = (text: string) => (m: Hp42s) => {
  m.msg = text;
};

function showDigits(m: Hp42s): void {
  // Finishing comes first, so the text is made after the typed number has been dealt with.
  finishEntry(m, true);
  m.msg = showText(m);
}

/** Another row of the menu or of the matrix; without either another line of the program. */
function arrowKey(m: Hp42s, direction: 1 | -1): void {
  // Only the top menu counts. The matrix editor's menu uses the arrows for matrix rows, and a menu
  // with a single row lets them through to the program.
  const menu = m.menus.at(-1);
  if (menu?.id === "edit") {
    if (direction > 0) rowBelow(m);
    else rowAbove(m);
  } else if (menu && menuRows(m, menu.id).length > 1) {
    m.menus = [...m.menus.slice(0, -1), { id: menu.id, row: menu.row + direction }];
  } else if (direction > 0) stepForward(m);
  else stepBack(m);
}

function stepBack(m: Hp42s): void {
  commitProgEntry(m);
  // Position 0 stands before the first line, so a program of three lines has four places: going
  // back from 0 leads to 3.
  m.pc = m.pc > 0 ? m.pc - 1 : currentProgram(m).length;
}

/** The next line: shown while a program is written, and run otherwise. */
function stepForward(m: Hp42s): void {
  commitProgEntry(m);
  if (m.prgm) {
    m.pc = m.pc < currentProgram(m).length ? m.pc + 1 : 0;
    return;
  }
  // The value has to be stored before the step, since the next line may already use the variable.
  answerQuestion(m);
  singleStep(m);
}

/**
 * Each press leaves one layer only: a number typed as a program line, then a menu, then a
 * question, then program mode. A question left this way stores nothing.
 */
function exitKey(m: Hp42s): void {
  if (m.prgm && m.progEntry) commitProgEntry(m);
  else if (m.menus.length > 0) {
    finishEntry(m, true);
    popMenu(m);
  } else if (m.inputPrompt) m.inputPrompt = null;
  else if (m.prgm) m.prgm = false;
  else finishEntry(m, true);
}

/** Gives X to the program that waits for a value. */
function answerQuestion(m: Hp42s): void {
  // The typed number has to be finished before X is read below.
  finishEntry(m, true);
  const { inputPrompt } = m;
  // The question is cleared before the value is stored, so it stays closed even if storing fails.
  m.inputPrompt = null;
  if (inputPrompt) setTarget(m, inputPrompt.arg, m.st.x);
}

function runKey(m: Hp42s): void {
  if (m.prgm) {
    insertLine(m, { op: "STOP" });
    return;
  }
  // The program goes on from m.pc, so its variable must have the answer by then.
  answerQuestion(m);
  continueRun(m);
}

function togglePrograms(m: Hp42s): void {
  finishTyping(m);
  m.prgm = !m.prgm;
  m.inputPrompt = null;
}

const typeMark = (key: "dot" | "eex") => (m: Hp42s) => {
  // In another base the point and the exponent are ignored, except while a program is written.
  if (m.prgm || m.base === 10) digitKey(m, key);
};

function openCustom(m: Hp42s): void {
  openMenu(m, "custom");
  m.msg = "Custom Menu Empty";
}

/**
 * The record type demands a handler for every FunctionKey. message and typeMark are called while
 * this table is built, so these constants must stay above it.
 */
const functionKeys: Readonly<Record<FunctionKey, (m: Hp42s) => void>> = {
  alpha: startAlpha,
  assign: message("Not Available"),
  back: backKey,
  bst: stepBack,
  chs: changeSign,
  custom: openCustom,
  dot: typeMark("dot"),
  down: (m) => arrowKey(m, 1),
  eex: typeMark("eex"),
  exit: exitKey,
  integ: (m) => openMenu(m, "integ.sel"),
  off: message("Power Is Automatic"),
  prgm: togglePrograms,
  print: message("No Printer"),
  rs: runKey,
  show: showDigits,
  solver: (m) => openMenu(m, "solve.sel"),
  sst: stepForward,
  up: (m) => arrowKey(m, -1),
};
