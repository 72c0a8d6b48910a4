import { type RefObject, useEffect, useRef } from "react";
import type { ShownView } from "../canvas/shownView.ts";
import type { ChallengeResult } from "../challenge/index.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { GraphKeypad } from "../keypad/GraphKeypad.tsx";
import { ExpressionList } from "../list/ExpressionList.tsx";
import type { KeypadTarget, ListControl } from "../list/listControl.ts";
import { AddMenu } from "./AddMenu.tsx";
import { ChallengeBanner } from "./ChallengeBanner.tsx";
import { DescriptionPanel } from "./DescriptionPanel.tsx";

const SETTLE = 60;

interface ListColumnProps {
  readonly document: GraphDocument;
  /** Another number stands for another document, whose lines may be the same with other texts. */
  readonly opened: number;
  readonly list: ListControl;
  readonly shown: ShownView;
  readonly challenge: ChallengeResult | null;
  readonly onEndChallenge: () => void;
  readonly isDescribed: boolean;
  readonly announce: (text: string) => void;
  /** Where the page's keypad types; null without it. */
  readonly keypadTarget: KeypadTarget | null;
  readonly onAbc: () => void;
  /** The system's keyboard may cover the end of the list. */
  readonly needsRoom: boolean;
  readonly visibleHeight: number | undefined;
}

/** Keeps the row that is typed in above the keyboards. */
function useRowInSight(scroller: RefObject<HTMLElement | null>, reasons: readonly unknown[]): void {
  useEffect(() => {
    const timer = setTimeout(() => {
      const row = scroller.current?.querySelector(".gc-row.is-focused");
      // A table can be higher than the room above the keypad: its cell counts.
      const place = row?.querySelector(".gc-cell:focus") ?? row;
      place?.scrollIntoView({ block: "nearest", behavior: "smooth" });
    }, SETTLE);
    return () => clearTimeout(timer);
  }, [scroller, ...reasons]);
}

export function ListColumn(props: ListColumnProps) {
  const { document, list, keypadTarget, needsRoom, visibleHeight } = props;
  const scroller = useRef<HTMLDivElement>(null);
  const hasKeypad = keypadTarget !== null;
  useRowInSight(scroller, [hasKeypad, list.focusId, visibleHeight]);
  return (
    <div className={hasKeypad ? "gc-side has-keypad" : "gc-side"}>
      {document.challenge && (
        <ChallengeBanner
          challenge={document.challenge}
          result={props.challenge}
          onEnd={props.onEndChallenge}
        />
      )}
      <div ref={scroller} className={needsRoom ? "gc-scroll needs-room" : "gc-scroll"}>
        <ExpressionList key={props.opened} list={list} />
        <AddMenu
          items={document.items}
          onAdd={(item) => list.insertAfter(list.focusId ?? document.items.at(-1)?.id ?? null, item)}
        />
        {props.isDescribed && (
          <DescriptionPanel
            items={document.items}
            analysis={list.an}
            shown={props.shown}
            announce={props.announce}
          />
        )}
      </div>
      {hasKeypad && <GraphKeypad target={keypadTarget} onAbc={props.onAbc} />}
    </div>
  );
}
