/*
 * Builds the form of a test from its definition and runs it when a button is pressed. The rows are
 * made by a function rather than once, so they can follow the choice between lists and summary
 * numbers. A run reads the form's memory through a fresh context, adds the lines to the history
 * and then either draws the result or opens a result screen.
 */
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { type FormField, FormScreen } from "../screens/form.ts";
import { wizardChoice } from "../screens/formFields.ts";
import { drawTestResult } from "./distributionGraph.ts";
import { alternatives, TestContext } from "./testContext.ts";
import { alternativeSigns, type TestDef, TestDefs } from "./testDefinitions.ts";
import { wizardRows } from "./wizardRows.ts";

/**
 * Form and run both take their key from here; with different keys a run wouldn't see what was
 * typed.
 */
const memoryOf = (test: string): string => `test:${test}`;

function runTest(machine: Ti84Machine, test: string, definition: TestDef, asDrawing: boolean): void {
  // Comes before any change of screen or history, so a test that throws leaves no entry.
  const { lines, draw } = definition.run(new TestContext(machine, memoryOf(test)));
  machine.addHistory(test, lines, "left");
  if (asDrawing) {
    drawTestResult(machine, draw);
  } else {
    machine.goHome();
    machine.push(machine.make("result", test, lines));
  }
}

function testRows(machine: Ti84Machine, test: string, definition: TestDef): FormField[] {
  const memory = memoryOf(test);
  const choice = (id: string, label: string, ...options: readonly string[]): FormField =>
    wizardChoice(machine, memory, id, label, options);
  const { common = [], data = [], stats = [], after = [], alt } = definition;
  const input = definition.inpt ? [choice("inpt", "Inpt:", "Data", "Stats")] : [];
  // Read anew at each call, so changing Inpt swaps the data rows for the stats rows.
  const fromLists = new TestContext(machine, memory).data;
  return [
    ...input,
    ...wizardRows(machine, memory, [...common, ...(fromLists ? data : stats)]),
    ...(definition.clevel ? wizardRows(machine, memory, [["cl", "C-Level:", ".95"]]) : []),
    ...(alt ? [choice("alt", alt[0], ...alternatives.map((kind) => alternativeSigns[kind] + alt[1]))] : []),
    ...(definition.pooled ? [choice("pooled", "Pooled:", "No", "Yes")] : []),
    ...wizardRows(machine, memory, after),
    {
      k: "action",
      label: "",
      opts: definition.draw ? ["Calculate", "Draw"] : ["Calculate"],
      // Buttons count from 0, so 1 is Draw, which exists only where the definition allows it.
      run: (button) => runTest(machine, test, definition, button === 1),
    },
  ];
}

/** Asks for the data of a test or interval and shows or draws its result. */
export class TestWizard extends FormScreen {
  constructor(machine: Ti84Machine, test: string) {
    const definition = TestDefs[test];
    // An unknown name is refused before the form is set up.
    if (!definition) throw new Ti84Error("INVALID");
    super(machine, "testwiz", () => testRows(machine, test, definition), { title: () => test });
  }
}
