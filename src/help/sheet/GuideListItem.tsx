/*
 * Draws a guide as a clickable row, looked up by its id, with title and summary in the page's
 * language. Given a model the guide has a method for, the row also previews the first keys and the
 * number of steps. The click hands the id back and leaves the navigation to the parent.
 */
import { KeySequence } from "../../keypad/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { CourseIcon } from "../art/glyphs.tsx";
import { guideSummary, guideTitle } from "../guideTexts.ts";
import { methodKeys } from "../playback/run.ts";
import { courseColors, guidesById } from "../search/index.ts";
import { accent } from "./Banner.tsx";

export interface GuideListItemProps {
  readonly id: string;
  readonly onOpen: (id: string) => void;
  /** Shows how the guide begins on this model, if it has a method for it. */
  readonly model?: string;
}

const shownKeys = 5;

/** A guide in a list. */
export function GuideListItem({ id, onOpen, model }: GuideListItemProps) {
  const guide = guidesById.get(id);
  // An id without a guide leaves no row at all, so a list can be shorter than its ids.
  if (!guide) return null;
  // Without `model` nothing matches and the key preview is left out; of several methods for one
  // model, the first counts.
  const method = guide.methods?.find((candidate) => candidate.model === model);
  const keys = method ? methodKeys(method) : [];
  return (
    <li>
      <button
        type="button"
        className="help-row"
        style={accent(courseColors[guide.course])}
        onClick={() => onOpen(id)}
      >
        <span className="help-tile">
          <CourseIcon id={guide.course} size={20} />
        </span>
        <span className="help-row-words">
          <strong>{guideTitle(guide)}</strong>
          <span>{guideSummary(guide)}</span>
          {method && keys.length > 0 && (
            <span className="help-row-keys">
              <KeySequence model={method.model} keys={keys.slice(0, shownKeys)} />{" "}
              <span>{translate("help.stepCount", { n: method.steps.length })}</span>
            </span>
          )}
        </span>
      </button>
    </li>
  );
}
