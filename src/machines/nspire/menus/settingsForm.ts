/*
 * Shows the settings as a form of choices and hands the chosen ones to the machine. The tables
 * link labels to stored values in both directions: fieldOf turns the present value into an index,
 * and the form's callback turns the chosen indexes back into values.
 */
import { choiceField } from "../../natural/views/form.ts";
import type { NspireMachine } from "../machine.ts";
import { digitChoices, type NspireSettings } from "../settings.ts";

type Choices<Value> = readonly (readonly [label: string, value: Value])[];

const modes: Choices<NspireSettings["mode"]> = [
  ["Auto", "auto"],
  ["Exact", "exact"],
  ["Approximate", "approx"],
];
const angles: Choices<NspireSettings["angle"]> = [
  ["Radian", "RAD"],
  ["Degree", "DEG"],
  ["Gradian", "GRAD"],
];
const complexForms: Choices<NspireSettings["complex"]> = [
  ["Real", "real"],
  ["Rectangular", "rect"],
];
const digits: Choices<string> = digitChoices.map((text) => [text, text]);

/**
 * With the angle "DEG" the index is 1, the place of Degree in its table.
 */
const fieldOf = <Value>(label: string, choices: Choices<Value>, chosen: Value) =>
  choiceField(
    label,
    choices.map(([text]) => text),
    choices.findIndex(([, value]) => value === chosen),
  );

export function openSettings(machine: NspireMachine): void {
  const { set } = machine;
  // Position alone links a field to its setting, so this order must match the names that the
  // callback takes apart.
  const fields = [
    fieldOf("Calculation Mode", modes, set.mode),
    fieldOf("Angle", angles, set.angle),
    fieldOf("Display Digits", digits, set.digits),
    fieldOf("Real or Complex", complexForms, set.complex),
  ] as const;
  machine.form("Settings", fields, ([mode, angle, digit, complex]) => {
    // Assigning `set` directly would leave the graph's window in the old angle unit;
    // changeSettings converts it first.
    machine.changeSettings({
      mode: modes[mode]![1],
      angle: angles[angle]![1],
      digits: digits[digit]![1],
      complex: complexForms[complex]![1],
    });
    machine.pop();
  });
}
