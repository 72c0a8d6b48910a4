/*
 * Assembles the chapters of the hp12c manual into one Manual object and exports it as the default.
 * Each chapter is a ready-made constant from its own module, so nothing is computed here: the
 * object adds the model id and the introduction, and the chapters array fixes their sequence.
 */
import type { Manual } from "../../records.ts";
import { amortization } from "./chapters/amortization.ts";
import { bonds } from "./chapters/bonds.ts";
import { calculations } from "./chapters/calculations.ts";
import { cashFlows } from "./chapters/cashFlows.ts";
import { dates } from "./chapters/dates.ts";
import { depreciation } from "./chapters/depreciation.ts";
import { errors } from "./chapters/errors.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { programming } from "./chapters/programming.ts";
import { reference } from "./chapters/reference.ts";
import { rpnStack } from "./chapters/rpnStack.ts";
import { statistics } from "./chapters/statistics.ts";
import { timeValue } from "./chapters/timeValue.ts";

/**
 * The order of this array is independent of the alphabetical imports: the stack and the keyboard
 * come before the financial chapters that rely on them, and the error list and reference close the
 * manual. A new chapter needs both an import and an entry here, since an import alone doesn't put
 * it in the manual.
 */
const manual: Manual = {
  model: "hp12c",
  intro:
    "A business calculator that works in RPN: the numbers come first, the operation last. Five keys, n, i, PV, PMT and FV, solve loans, savings, leases and annuities. It also does repayment schedules, cash flows with NPV and IRR, bond prices and yields, depreciation, dates, statistics and a keystroke program of up to 99 lines. Every key is covered here, with worked examples to follow key by key.",
  chapters: [
    gettingStarted,
    rpnStack,
    keyboard,
    calculations,
    modes,
    memory,
    timeValue,
    amortization,
    cashFlows,
    bonds,
    depreciation,
    dates,
    statistics,
    programming,
    errors,
    reference,
  ],
};

export default manual;
