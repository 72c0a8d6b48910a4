/*
 * Works out how the screen is divided on a device with two halves, and draws what the half away
 * from the calculator shows. useScreenShape joins the viewport with the posture, and its result is
 * handed to DualScreenPanes as props, so both work with the same widths. Both panes load on
 * demand. The book page needs a width above 0, which bookWidthOf gives only without a face-off, so
 * the two panes don't appear together for one shape.
 */
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { type LayoutKind, pickLayoutKind, type Size, useViewportSize } from "../../display/index.ts";
import { componentOnDemand } from "../../page/index.ts";
import { type PostureState, usePosture } from "../../services/posture.ts";
import { useHistory, usePage, useShownCalculator } from "../page.ts";

const DuoFarPane = componentOnDemand(async () => (await import("../layouts/duo/DuoFarPane.tsx")).DuoFarPane);
const DuoBookPage = componentOnDemand(
  async () => (await import("../layouts/duo/DuoBookPage.tsx")).DuoBookPage,
);

export interface ScreenShape {
  readonly viewport: Size;
  readonly kind: LayoutKind;
  /** The width of the page beside the calculator on a device held like a book; otherwise 0. */
  readonly bookWidth: number;
  /** Two people use the two halves of the device. */
  readonly isFaceoff: boolean;
}

function bookWidthOf({ posture, foldY, faceoff }: PostureState, { w, h }: Size): number {
  // The fold counts only in the middle part of the width; elsewhere the page takes half. With w =
  // 1000, a fold at 480 gives 480, but one at 0 or 900 gives 500.
  if (posture !== "book" || w <= h || faceoff) return 0;
  return Math.round(foldY > 0.3 * w && foldY < 0.7 * w ? foldY : w / 2);
}

export function useScreenShape(): ScreenShape {
  const viewport = useViewportSize();
  const posture = usePosture();
  const bookWidth = bookWidthOf(posture, viewport);
  // The layout is chosen for what the book page leaves over: 1000 wide with a page of 480 is laid
  // out as 520.
  const kind = pickLayoutKind(viewport.w - bookWidth, viewport.h, posture);
  return { viewport, kind, bookWidth, isFaceoff: posture.faceoff };
}

/** What the other half of a dual-screen device shows. */
export function DualScreenPanes({ viewport, bookWidth, isFaceoff }: ScreenShape) {
  const { exam, reuse, stepsInput, showSteps } = usePage();
  const { machine } = useShownCalculator();
  const history = useHistory();
  const { foldY } = usePosture();
  return (
    <>
      {isFaceoff && <DuoFarPane width={viewport.w} foldY={foldY} entries={history} allowSteps={!exam} />}
      {bookWidth > 0 && (
        <DuoBookPage
          width={bookWidth}
          entries={isFeatureAllowed("history", exam) ? history : null}
          canReuse={machine?.input !== undefined}
          onReuse={reuse}
          stepsInput={exam ? null : stepsInput}
          onSteps={exam ? undefined : showSteps}
          onCloseSteps={() => showSteps(null)}
        />
      )}
    </>
  );
}
