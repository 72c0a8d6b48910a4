/*
 * Shows the buttons that act on the whole arrangement: presets, reset and done. It holds no state;
 * the callbacks make the change, and announce speaks a confirmation for a preset or a reset.
 */
import { translate } from "../../../services/texts.ts";
import type { SpreadPreset } from "../spread/solveSpreadLayout.ts";

/**
 * The buttons appear in this order, and each name also completes a translation key, so a new
 * preset needs a text under arrange.preset.
 */
const presets: readonly SpreadPreset[] = ["top", "left", "big", "compact"];

export interface ArrangeToolbarProps {
  readonly onDone: () => void;
  readonly onReset: () => void;
  readonly onPreset: (preset: SpreadPreset) => void;
  /** Has a sentence read to people who can't see the tiles move. */
  readonly announce: (text: string) => void;
}

export function ArrangeToolbar({ onDone, onReset, onPreset, announce }: ArrangeToolbarProps) {
  return (
    <div className="arrange-bar" role="toolbar" aria-label={translate("arrange.title")}>
      <strong>{translate("arrange.title")}</strong>
      {/* biome-ignore lint/a11y/useSemanticElements: a field set would announce a form */}
      <div className="arrange-presets" role="group" aria-label={translate("arrange.presets")}>
        {presets.map((preset) => {
          const name = translate(`arrange.preset.${preset}`);
          return (
            <button
              key={preset}
              type="button"
              onClick={() => {
                // The confirmation follows the callback without waiting for a result, so onPreset
                // has no way to report a refusal here.
                onPreset(preset);
                announce(translate("arrange.presetApplied", { name }));
              }}
            >
              {name}
            </button>
          );
        })}
      </div>
      <button
        type="button"
        onClick={() => {
          onReset();
          announce(translate("arrange.resetDone"));
        }}
      >
        {translate("arrange.reset")}
      </button>
      <button type="button" className="arrange-done" onClick={onDone}>
        {translate("arrange.done")}
      </button>
    </div>
  );
}
