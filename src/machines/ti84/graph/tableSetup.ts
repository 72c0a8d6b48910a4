/*
 * Builds the form that edits the machine's table settings. Its getters read `machine.tbl` anew on
 * each call, and its setters share `change`, which replaces the whole record and raises `gver`.
 */
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { FormScreen } from "../screens/form.ts";
import { choiceField, numberField } from "../screens/formFields.ts";
import type { TableSettings } from "../state.ts";

/**
 * The order counts: index 0 stands for true, both when a field is read and when it is set.
 */
const automatic = ["AUTO", "ASK"];

/** The TABLE SETUP form. */
export function createTableSetup(machine: Ti84Machine): FormScreen {
  const change = (changes: Partial<TableSettings>): void => {
    machine.tbl = { ...machine.tbl, ...changes };
    machine.gver++;
  };
  const automaticField = (label: string, field: "indAuto" | "depAuto") =>
    choiceField(
      label,
      automatic,
      () => (machine.tbl[field] ? 0 : 1),
      (index) => change({ [field]: index === 0 }),
    );
  const fields = [
    numberField(
      machine,
      "TblStart=",
      () => machine.tbl.start,
      (start) => change({ start }),
    ),
    numberField(
      machine,
      "ΔTbl=",
      () => machine.tbl.step,
      (step) => {
        // The check comes before `change`, so a refused zero leaves the old step in place.
        // Negative steps pass.
        if (step === 0) throw new Ti84Error("DOMAIN");
        change({ step });
      },
    ),
    automaticField("Indpnt: ", "indAuto"),
    automaticField("Depend: ", "depAuto"),
  ];
  return new FormScreen(machine, "tblset", () => fields, { title: () => "TABLE SETUP" });
}
