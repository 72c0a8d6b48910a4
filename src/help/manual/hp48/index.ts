/*
 * Gathers the chapters into the manual for one calculator model and exports it as a single object.
 * Each chapter comes from its own module as finished data, so nothing is computed here.
 */
import type { Manual } from "../../records.ts";
import { algebra } from "./chapters/algebra.ts";
import { base } from "./chapters/base.ts";
import { calculations } from "./chapters/calculations.ts";
import { commandLine } from "./chapters/commandLine.ts";
import { complex } from "./chapters/complex.ts";
import { errors } from "./chapters/errors.ts";
import { functions } from "./chapters/functions.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { lists } from "./chapters/lists.ts";
import { modes } from "./chapters/modes.ts";
import { objects } from "./chapters/objects.ts";
import { programming } from "./chapters/programming.ts";
import { reference } from "./chapters/reference.ts";
import { stack } from "./chapters/stack.ts";
import { statistics } from "./chapters/statistics.ts";
import { strings } from "./chapters/strings.ts";
import { tests } from "./chapters/tests.ts";
import { variables } from "./chapters/variables.ts";
import { vectorsMatrices } from "./chapters/vectorsMatrices.ts";

/**
 * The array sets the order of the chapters; the imports are alphabetical and have no say in it. An
 * imported chapter becomes part of the manual only when it is listed here as well. The order also
 * matters for the contents: vectorsMatrices comes before statistics, whose examples enter pairs of
 * numbers as a matrix.
 */
const manual: Manual = {
  model: "hp48",
  intro:
    "A programmable calculator that works in RPL, a language built on a stack. The values come first, the operation last. A value can be a number, a complex number, a text, a list, a vector or matrix, a name, a formula or a program, and the stack has room for as many as you like. The calculator differentiates, integrates and solves equations with letters, and runs programs written between « and ». Every key, menu and message is covered here, with worked examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    stack,
    objects,
    calculations,
    functions,
    modes,
    variables,
    commandLine,
    complex,
    lists,
    vectorsMatrices,
    statistics,
    strings,
    algebra,
    programming,
    tests,
    base,
    errors,
    reference,
  ],
};

/**
 * The manual is the default export, so an importing module picks its own name for it.
 */
export default manual;
