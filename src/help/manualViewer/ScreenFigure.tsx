/*
 * Draws a live screen with its caption and, for a device frame, the explanations of its parts and
 * the keys to notice.
 */
import { KeySequence } from "../../keypad/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { ManualRichText } from "../ManualRichText.tsx";
import type { ManualScreen } from "../records.ts";
import { LiveScreen } from "./LiveScreen.tsx";

export interface ScreenFigureProps {
  readonly model: string;
  readonly screen: ManualScreen;
}

export function ScreenFigure({ model, screen }: ScreenFigureProps) {
  // Callouts and highlights are read from device screens only. For other frames the empty object
  // makes both default to empty lists, so neither block is drawn.
  const isDevice = screen.frame === "device";
  // A callout's place is either the word "screen", which gets a tag, or a key, which is drawn as
  // one. It also serves as the list key, so a place should occur once per figure.
  const { callouts = [], highlight = [] } = isDevice ? screen : {};
  return (
    <figure className={isDevice ? "hm-device" : undefined}>
      <LiveScreen model={model} keys={screen.keys} />
      <figcaption>
        <ManualRichText model={model} text={screen.caption} />
      </figcaption>
      {callouts.length > 0 && (
        <ol>
          {callouts.map(({ at, label }) => (
            <li key={at}>
              {at === "screen" ? (
                <span className="hm-tag">{translate("manual.display")}</span>
              ) : (
                <KeySequence model={model} keys={[at]} />
              )}{" "}
              <ManualRichText model={model} text={label} />
            </li>
          ))}
        </ol>
      )}
      {highlight.length > 0 && (
        <p className="hm-highlight">
          <span className="hm-tag">{translate("manual.keys")}</span>
          {highlight.map((key) => (
            <KeySequence key={key} model={model} keys={[key]} />
          ))}
        </p>
      )}
    </figure>
  );
}
