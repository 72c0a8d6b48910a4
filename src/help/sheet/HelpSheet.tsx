/*
 * Shows the help one page at a time, from a stack of routes whose last entry is the page on
 * screen. Links inside the pages end in `open`, which empties the search and adds a route, and
 * going back takes the last one off. The route is then turned into a view, unless exam practice
 * narrows the choice to key references. Once another route is shown, an effect brings the focus
 * and the scroll position along.
 */
import { type ReactNode, useEffect, useRef, useState } from "react";
import { LineIcon } from "../../ui/icons/LineIcon.tsx";
import { shapes } from "../../ui/icons/shapes.ts";
import { componentOnDemand } from "../../ui/page/index.ts";
import { useBackHandler } from "../../ui/services/backNavigation.ts";
import { translate } from "../../ui/services/texts.ts";
import { useGuideTranslations } from "../guideTexts.ts";
import { Formula } from "../ManualRichText.tsx";
import { hasManual } from "../manuals.ts";
import type { PlaybackMode } from "../playback/playback.ts";
import type { Method } from "../records.ts";
import type { HelpRoute } from "../route.ts";
import { guidesById, modelRefs } from "../search/index.ts";
import { CoursePage } from "./CoursePage.tsx";
import { GuideView } from "./GuideView.tsx";
import { HelpHome } from "./HelpHome.tsx";
import { ModelRefView } from "./ModelRefView.tsx";
import "./help.css";

/**
 * Both downloads run side by side, so the wait is as long as the slower one, and a failure of
 * either fails the whole load.
 */
const ManualView = componentOnDemand(async () => {
  // Manuals are full of formulas, which would jump when the typesetter came after them.
  const [viewer] = await Promise.all([import("../manualViewer/ManualView.tsx"), Formula.fetch()]);
  return viewer.ManualView;
});

export interface HelpSheetProps {
  /**
   * Read once, when the sheet is first drawn. Another value later doesn't move a sheet that is
   * already open.
   */
  readonly start: HelpRoute;
  /** The model in use. */
  readonly active: string;
  /** Exam practice leaves only the key reference. */
  readonly limited: boolean;
  /**
   * `back` is the route to return to after the playback; for a guide it is the one on screen.
   */
  readonly onTry: (method: Method, back: HelpRoute, mode: PlaybackMode) => void;
  readonly onTour: () => void;
  readonly onGraphs?: () => void;
}

const homeRoute: HelpRoute = { v: "home" };

/** The pages behind the one that is shown, and that one. Going through a manual's chapters leaves no trail. */
function withRoute(stack: readonly HelpRoute[], next: HelpRoute): readonly HelpRoute[] {
  const shown = stack.at(-1);
  // A hop needs the same manual and a chapter on both sides. From home, manual, chapter 1, opening
  // chapter 2 gives home, manual, chapter 2, so one step back leaves the chapters. Going from the
  // manual's own page to a chapter is no hop and adds an entry.
  const isHop = shown?.v === "manual" && next.v === "manual" && shown.id === next.id && shown.ch && next.ch;
  return [...(isHop ? stack.slice(0, -1) : stack), next];
}

/** The help centre's pages, one at a time with a way back. */
export function HelpSheet({ start, active, limited, onTry, onTour, onGraphs }: HelpSheetProps) {
  useGuideTranslations();
  // A start on any other page gets the home page beneath it, so that there is a way back from the
  // first moment.
  const [stack, setStack] = useState<readonly HelpRoute[]>(() =>
    start.v === "home" ? [start] : [homeRoute, start],
  );
  const [query, setQuery] = useState("");
  const route = stack.at(-1) ?? homeRoute;
  const page = useRef<HTMLDivElement>(null);

  // The query is emptied so that coming back to the home page shows the ways to browse, not the
  // old results. The updater form lets two calls before a drawing build on each other.
  const open = (next: HelpRoute) => {
    setQuery("");
    setStack((current) => withRoute(current, next));
  };
  const hasBack = stack.length > 1;
  // The length is checked again inside the updater, since two quick presses may both come before
  // the next drawing. The last entry always stays.
  const goBack = () => setStack((current) => (current.length > 1 ? current.slice(0, -1) : current));
  useBackHandler(
    hasBack,
    () => {
      goBack();
      return true;
    },
    { prio: 2, within: () => page.current },
  );

  // Holds the route the effect saw last. It starts with the first one, so opening the sheet
  // neither moves the focus nor scrolls here. Routes are compared as objects, so a new route with
  // the same content counts as another page.
  const shown = useRef(route);
  useEffect(() => {
    if (shown.current === route) return;
    shown.current = route;
    // The button that was pressed is gone, and the keyboard would begin at the sheet's top again.
    page.current?.focus({ preventScroll: true });
    // A route to a section of a manual isn't scrolled to the top, which is not the place it asks
    // for.
    if (route.v !== "manual" || !route.sec) page.current?.scrollIntoView({ block: "start" });
  }, [route]);

  const openGuide = (id: string) => open({ v: "guide", id });
  const openModel = (id: string) => open({ v: "model", id });

  // The key makes a new view for each model; otherwise the key filter typed for one would still be
  // set for the next. Without a callback the view shows no button for the manual.
  const modelPage = (model: string, isLimited: boolean) => (
    <ModelRefView
      key={model}
      model={model}
      onOpenManual={isLimited || !hasManual(model) ? undefined : () => open({ v: "manual", id: model })}
    />
  );
  const content = (): ReactNode => {
    // Any other route gives way to a notice and the key reference of the model in use, if it has
    // one. The stack is left as it is.
    if (limited && route.v !== "model") {
      return (
        <>
          <p className="help-note">{translate("help.examLimited")}</p>
          {modelRefs.has(active) && modelPage(active, true)}
        </>
      );
    }
    // "graphs" has no page of its own here and shows the home page.
    switch (route.v) {
      case "home":
      case "graphs":
        return (
          <HelpHome
            active={active}
            query={query}
            onQuery={setQuery}
            onOpen={open}
            onTour={onTour}
            onGraphs={onGraphs}
          />
        );
      case "course":
        return <CoursePage id={route.id} active={active} onGuide={openGuide} />;
      case "guide": {
        // A route may name a guide that isn't there, which gives a notice. The key on the view
        // starts each guide afresh.
        const guide = guidesById.get(route.id);
        if (!guide) return <p className="help-note">{translate("help.notFound")}</p>;
        return (
          <GuideView
            key={guide.id}
            guide={guide}
            active={active}
            onTry={(method, mode) => onTry(method, route, mode)}
            onGuide={openGuide}
            onModel={openModel}
          />
        );
      }
      case "model":
        return modelPage(route.id, limited);
      case "manual":
        return (
          <ManualView
            model={route.id}
            chapterId={route.ch}
            sectionId={route.sec}
            onOpen={open}
            onTry={onTry}
            onGuide={openGuide}
          />
        );
    }
  };

  // The negative `tabIndex` lets the effect focus this element from code while the Tab key passes
  // over it.
  return (
    <div ref={page} className="help" tabIndex={-1}>
      {hasBack && (
        <button type="button" className="btn help-back" onClick={goBack}>
          <LineIcon path={shapes.chevronLeft} size={18} />
          {translate("help.back")}
        </button>
      )}
      {content()}
    </div>
  );
}
