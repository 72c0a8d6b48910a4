/*
 * Offers examples as a row of buttons under a heading; which one counts as chosen, and what
 * choosing does, is left to the caller.
 */
import { type LabKeyPart, labText } from "../../strings/labText.ts";
import { Chips } from "../../widgets/index.ts";

export interface PresetChipsProps<P> {
  readonly presets: readonly P[];
  readonly isChosen: (preset: P) => boolean;
  readonly onChoose: (preset: P) => void;
}

/**
 * The id is limited to known endings of lab.g3.p. keys, so a preset without a name fails to
 * compile.
 */
export function PresetChips<P extends { readonly id: LabKeyPart<"lab.g3.p."> }>(props: PresetChipsProps<P>) {
  const { presets, isChosen, onChoose } = props;
  return (
    <>
      <h3>{labText("lab.presets")}</h3>
      <Chips label={labText("lab.presets")}>
        {presets.map((preset) => (
          <button
            key={preset.id}
            type="button"
            aria-pressed={isChosen(preset)}
            onClick={() => onChoose(preset)}
          >
            {labText(`lab.g3.p.${preset.id}`)}
          </button>
        ))}
      </Chips>
    </>
  );
}
