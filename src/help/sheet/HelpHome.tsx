/*
 * Draws the start page of the help: a hero with the search field on top, and below it either ways
 * to browse or the results of a search. The page holds no query of its own: the text comes in
 * through the props, typing goes out through `onQuery`, and a deferred copy decides which lower
 * half is drawn. Its sections take the same props object and hand a chosen page to `onOpen` as a
 * route, while the tour and the graphs have callbacks of their own. The lists of guides, courses
 * and models leave out their heading too when they are empty.
 */
import { type ReactNode, useDeferredValue } from "react";
import { packModelIds } from "../../packs/allPacks.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { ModelArt } from "../art/CalculatorArt.tsx";
import { familyOf } from "../art/colors.ts";
import { CourseIcon, HelpCardIcon, HelpHeroPattern } from "../art/glyphs.tsx";
import { courseBlurb, courseTitle } from "../guideTexts.ts";
import { hasManual } from "../manuals.ts";
import type { HelpRoute } from "../route.ts";
import { allGuides, courseColors, courses, familyColors, glyphStroke, modelRefs } from "../search/index.ts";
import { accent } from "./Banner.tsx";
import { GuideListItem } from "./GuideListItem.tsx";
import { SearchField } from "./SearchField.tsx";
import { SearchResults } from "./SearchResults.tsx";

/**
 * A model with nine guides gets the first six in the order of `allGuides`; the other three aren't
 * drawn in this section.
 */
const guidesForModel = 6;

/**
 * One set of props for the page and its sections, so that the page can spread them; each section
 * picks the fields it needs.
 */
export interface HelpHomeProps {
  /**
   * The id of the model in use. It picks the colours and the art, and is compared with the models
   * that the guides' methods name.
   */
  readonly active: string;
  /**
   * The text as typed, not trimmed. Blank text, spaces included, shows the ways to browse.
   */
  readonly query: string;
  readonly onQuery: (query: string) => void;
  readonly onOpen: (route: HelpRoute) => void;
  readonly onTour: () => void;
  /**
   * Without it there is no card for the graphs.
   */
  readonly onGraphs?: () => void;
}

/**
 * Takes the query itself and not the deferred copy, so that the field keeps up with each letter.
 */
function Hero({ active, query, onQuery }: HelpHomeProps) {
  return (
    <div className="help-hero" style={accent(familyColors[familyOf(active)])}>
      <HelpHeroPattern />
      <div>
        <h3>{translate("help.heroTitle")}</h3>
        <p>{translate("help.heroSub", { model: modelName(active) })}</p>
        <div className="help-find">
          <svg width={20} height={20} viewBox="0 0 24 24" aria-hidden="true" {...glyphStroke}>
            <path d="M10.5 17 A6.5 6.5 0 1 0 10.5 4 A6.5 6.5 0 1 0 10.5 17 Z M15.3 15.3 L20 20" />
          </svg>
          <SearchField label={translate("help.search")} value={query} onChange={onQuery} />
        </div>
      </div>
      <ModelArt model={active} className="help-hero-art" />
    </div>
  );
}

interface CardProps {
  readonly icon: ReactNode;
  readonly kicker: string;
  readonly title: string;
  readonly hint: string;
  readonly onClick: () => void;
}

function Card({ icon, kicker, title, hint, onClick }: CardProps) {
  return (
    <button type="button" className="help-card" onClick={onClick}>
      <span className="help-card-kicker">
        {icon}
        {kicker}
      </span>
      <strong>{title}</strong>
      <span>{hint}</span>
    </button>
  );
}

/**
 * The cards for the key reference and the manual depend on what exists for the model, so a model
 * with neither, and no `onGraphs`, still gets the card of the tour.
 */
function Cards({ active, onOpen, onTour, onGraphs }: HelpHomeProps) {
  const name = modelName(active);
  return (
    <div className="help-cards">
      {modelRefs.has(active) && (
        <Card
          icon={<HelpCardIcon kind="keys" />}
          kicker={translate("help.keyRef")}
          title={name}
          hint={translate("help.keyRefHint")}
          onClick={() => onOpen({ v: "model", id: active })}
        />
      )}
      {hasManual(active) && (
        <Card
          icon={<HelpCardIcon kind="manual" />}
          kicker={translate("help.manualCard")}
          title={name}
          hint={translate("help.manualHint")}
          onClick={() => onOpen({ v: "manual", id: active })}
        />
      )}
      <Card
        icon={<HelpCardIcon kind="tour" />}
        kicker={translate("help.tourKicker")}
        title={translate("help.tour")}
        hint={translate("help.tourHint")}
        onClick={onTour}
      />
      {onGraphs && (
        <Card
          icon={<HelpCardIcon kind="graphs" />}
          kicker={translate("graphs.helpKicker")}
          title={translate("graphs.helpTitle")}
          hint={translate("graphs.helpHint")}
          onClick={onGraphs}
        />
      )}
    </div>
  );
}

function ModelGuides({ active, onOpen }: HelpHomeProps) {
  // One method for the model is enough for a guide to count. A guide without methods is read as
  // having an empty list, and so fits no model.
  const guides = allGuides.filter(({ methods = [] }) => methods.some(({ model }) => model === active));
  if (guides.length === 0) return null;
  return (
    <section>
      <h4>{translate("help.forModel", { model: modelName(active) })}</h4>
      <ul className="help-rows">
        {guides.slice(0, guidesForModel).map(({ id }) => (
          <GuideListItem
            key={id}
            id={id}
            model={active}
            onOpen={(guide) => onOpen({ v: "guide", id: guide })}
          />
        ))}
      </ul>
    </section>
  );
}

function Courses({ onOpen }: HelpHomeProps) {
  // Guides of the courses a, a and b, with a, b and c to choose from, give the counts 2, 1 and 0.
  // The count is shown on the button as well, which is why it is kept beside the course.
  const counted = courses.map((course) => ({
    course,
    n: allGuides.filter((guide) => guide.course === course.id).length,
  }));
  // A course that no guide belongs to gets no button, as c in that example.
  const filled = counted.filter(({ n }) => n > 0);
  if (filled.length === 0) return null;
  return (
    <section>
      <h4>{translate("help.browse")}</h4>
      <div className="help-courses">
        {filled.map(({ course, n }) => (
          <button
            key={course.id}
            type="button"
            className="help-course"
            style={accent(courseColors[course.id])}
            onClick={() => onOpen({ v: "course", id: course.id })}
          >
            <span className="help-tile">
              <CourseIcon id={course.id} size={30} />
            </span>
            <strong>{courseTitle(course)}</strong>
            <span>{courseBlurb(course)}</span>
            <small>{translate("help.guideCount", { n })}</small>
          </button>
        ))}
      </div>
    </section>
  );
}

function Models({ active, onOpen }: HelpHomeProps) {
  // Keeps the order of the packs. The buttons lead to the key reference, which has just a short
  // notice to show for a model that `modelRefs` lacks.
  const models = packModelIds.filter((id) => modelRefs.has(id));
  if (models.length === 0) return null;
  return (
    <section>
      <h4>{translate("help.allModels")}</h4>
      <div className="help-models">
        {models.map((id) => (
          <button
            key={id}
            type="button"
            aria-current={id === active ? "true" : undefined}
            onClick={() => onOpen({ v: "model", id })}
          >
            <ModelArt model={id} />
            {modelName(id)}
          </button>
        ))}
      </div>
    </section>
  );
}

/** The start page: a search, and all ways in without one. */
export function HelpHome(props: HelpHomeProps) {
  const { active, query } = props;
  // The results are memoized, and the sheet around this page makes a new `onOpen` at each drawing.
  // Passed on directly, it would have the long list drawn again with every letter.
  const onOpen = useStableCallback(props.onOpen);
  /** Typing goes on while the results of the letters before are drawn. */
  const searched = useDeferredValue(query);
  // The choice and the results both follow the deferred text. After the first letter the cards
  // stay until the results are ready to replace them, and the results don't receive a blank query
  // even when the field already holds something else.
  return (
    <div className="help-page">
      <Hero {...props} />
      {searched.trim() === "" ? (
        <>
          <Cards {...props} />
          <ModelGuides {...props} />
          <Courses {...props} />
          <Models {...props} />
        </>
      ) : (
        <SearchResults query={searched} active={active} onOpen={onOpen} />
      )}
    </div>
  );
}
