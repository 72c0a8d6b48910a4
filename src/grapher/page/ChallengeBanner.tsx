/*
 * Shows a challenge's prompt, its progress and a button to end it. Progress is announced through a
 * status role, and once the result is done, the count gives way to a message and the button
 * changes its text and style.
 */
import { GraphCheckIcon, GraphTargetIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { ChallengeResult } from "../challenge/index.ts";
import type { Challenge } from "../document/graphDocument.ts";

interface ChallengeBannerProps {
  readonly challenge: Challenge;
  readonly result: ChallengeResult | null;
  readonly onEnd: () => void;
}

export function ChallengeBanner({ challenge, result, onEnd }: ChallengeBannerProps) {
  // Without a result the challenge counts as unfinished, with nothing matched.
  const isDone = result?.done ?? false;
  // Counts the true entries: matched values of true, false, true give 2, shown against the number
  // of targets.
  const n = result?.matched.filter(Boolean).length ?? 0;
  return (
    <section
      className={isDone ? "gc-challenge is-done" : "gc-challenge"}
      aria-label={translate("grapher.ch.region")}
    >
      <GraphTargetIcon />
      <div>
        <p dir="auto">{challenge.prompt || translate("grapher.ch.default")}</p>
        <p role="status" className="gc-progress">
          {isDone && <GraphCheckIcon size={18} />}
          {isDone
            ? translate("grapher.ch.done")
            : translate("grapher.ch.progress", { n, total: challenge.targets.length })}
        </p>
      </div>
      <button type="button" className={isDone ? "btn primary" : "btn"} onClick={onEnd}>
        {translate(isDone ? "grapher.ch.finish" : "grapher.ch.quit")}
      </button>
    </section>
  );
}
