/*
 * Gathers the chapters of the BA2 manual into one object, together with the model's id and an
 * introduction, and exports it as the default. The chapters hold the content; what this adds is
 * their order.
 */
import type { Manual } from "../../records.ts";
import { amortization } from "./chapters/amortization.ts";
import { bonds } from "./chapters/bonds.ts";
import { businessMath } from "./chapters/businessMath.ts";
import { calculations } from "./chapters/calculations.ts";
import { cashFlows } from "./chapters/cashFlows.ts";
import { dates } from "./chapters/dates.ts";
import { depreciation } from "./chapters/depreciation.ts";
import { errors } from "./chapters/errors.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { reference } from "./chapters/reference.ts";
import { statistics } from "./chapters/statistics.ts";
import { tvm } from "./chapters/tvm.ts";
import { worksheets } from "./chapters/worksheets.ts";

/**
 * Importing a chapter isn't enough: it belongs to the manual once it stands in `chapters`. The
 * imports are alphabetical, but this list follows the introduction, which promises the keys first,
 * then the worksheets, then settings, errors and limits. Moving a chapter can make that sentence
 * untrue.
 */
const manual: Manual = {
  model: "ba2",
  intro:
    "A financial calculator with a one-line display. Five money keys solve loans and savings, and worksheets take cash flows, bonds, depreciation, statistics and dates. The first chapters are about the keys and everyday calculations, the next ones about one worksheet each, and the last ones about settings, errors and limits.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    memory,
    worksheets,
    tvm,
    amortization,
    cashFlows,
    bonds,
    depreciation,
    statistics,
    businessMath,
    dates,
    modes,
    errors,
    reference,
  ],
};

export default manual;
