/*
 * Shows a whole guide: banner, introduction, steps, keystrokes by model, tips and related guides.
 * `GuideView` passes all its props to `Keystrokes`, which holds the one piece of state, the index
 * of the chosen method. `MethodTabs` changes that index, and `MethodSteps` and the buttons below
 * it follow the method it points to. Trying a method, opening another guide or a key reference is
 * left to the parent's callbacks.
 */
import { useId, useState } from "react";
import { KeySequence } from "../../keypad/index.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { familyOf } from "../art/colors.ts";
import { CourseIcon } from "../art/glyphs.tsx";
import { courseTitle, guideSummary, guideTitle, pickMethodIndex } from "../guideTexts.ts";
import type { PlaybackMode } from "../playback/playback.ts";
import type { Guide, Method } from "../records.ts";
import { courseColors, courses, familyColors, modelRefs } from "../search/index.ts";
import { accent, Banner } from "./Banner.tsx";
import { GuideListItem } from "./GuideListItem.tsx";
import { HomeKeys } from "./HomeKeys.tsx";

export interface GuideViewProps {
  readonly guide: Guide;
  /** The model in use. */
  readonly active: string;
  /**
   * The mode is "guide" when the person presses the keys and "show" for the demonstration. The
   * method may be for another model than `active`, so the receiver has to go by `method.model`.
   */
  readonly onTry: (method: Method, mode: PlaybackMode) => void;
  readonly onGuide: (id: string) => void;
  readonly onModel: (id: string) => void;
}

/**
 * Takes a whole method but uses just its model and label. The coloured dot is hidden from screen
 * readers because the name beside it already tells the model.
 */
function MethodName({ model, label }: Method) {
  return (
    <>
      <span className="help-dot" style={accent(familyColors[familyOf(model)])} aria-hidden="true" />
      {modelName(model)}
      {label && ` · ${label}`}
    </>
  );
}

interface MethodTabsProps {
  readonly methods: readonly Method[];
  readonly chosen: number;
  /**
   * Id of the one panel that all tabs control; its content changes with the chosen tab.
   */
  readonly panel: string;
  readonly onChoose: (index: number) => void;
}

/** One tab a method; the arrow keys go from one to the next. */
function MethodTabs({ methods, chosen, panel, onChoose }: MethodTabsProps) {
  return (
    <div
      role="tablist"
      className="help-tabs"
      aria-label={translate("help.keystrokesFor")}
      onKeyDown={(event) => {
        // On a right-to-left page the next tab lies to the left, so the arrows swap their
        // directions.
        const isMirrored = getComputedStyle(event.currentTarget).direction === "rtl";
        const step = { ArrowRight: 1, ArrowLeft: -1 }[event.key];
        // Other keys, Tab among them, keep their usual effect, since this return comes before
        // `preventDefault`.
        if (!step) return;
        event.preventDefault();
        // Adding the length keeps the remainder from going negative: of three tabs, left from the
        // first gives (0 - 1 + 3) % 3 = 2, the last one.
        const next = (chosen + (isMirrored ? -step : step) + methods.length) % methods.length;
        onChoose(next);
        // Focus has to move along, as just the chosen tab can be reached with Tab. All tabs are in
        // the page already, and a `tabIndex` of -1 still allows focus from code, so this need not
        // wait for the next render.
        event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')[next]?.focus();
      }}
    >
      {methods.map((method, index) => (
        <button
          key={index}
          type="button"
          role="tab"
          aria-selected={index === chosen}
          aria-controls={panel}
          tabIndex={index === chosen ? 0 : -1}
          onClick={() => onChoose(index)}
        >
          <MethodName {...method} />
        </button>
      ))}
    </div>
  );
}

function MethodSteps({ method }: { readonly method: Method }) {
  // A model without a key reference gets no line about where to start.
  const home = modelRefs.get(method.model)?.home;
  return (
    <>
      {home && (
        <p className="help-start">
          <HomeKeys text="help.start" how={home} />
        </p>
      )}
      <ol className="help-steps" lang="en">
        {method.steps.map(({ say, keys = [] }, index) => (
          <li key={index}>
            {say} {keys.length > 0 && <KeySequence model={method.model} keys={keys} />}
          </li>
        ))}
      </ol>
      <p className="help-result">
        {translate("help.result")} <strong>{method.result ?? method.expect.join("   ")}</strong>
      </p>
      {method.notes?.map((note) => (
        <p key={note} lang="en">
          {note}
        </p>
      ))}
    </>
  );
}

function Keystrokes({ guide, active, onTry, onModel }: GuideViewProps) {
  const { methods = [] } = guide;
  // The starting method is picked once, when the component mounts. A later change of `active`
  // therefore does not take the reader away from the chosen tab.
  const [chosen, choose] = useState(() => pickMethodIndex(guide, active));
  const panel = useId();
  const method = methods[chosen];
  // Covers a guide without methods, such as one about the application. It stands after the hooks
  // because React needs them called in the same order on each render.
  if (!method) return null;
  const name = { model: modelName(method.model) };
  // A single method gets a plain line in place of tabs, and its container then goes without the
  // panel role and id, which make sense only together with tabs.
  const hasTabs = methods.length > 1;
  return (
    <section className="help-method" aria-label={translate("help.keystrokes")}>
      {hasTabs ? (
        <MethodTabs methods={methods} chosen={chosen} panel={panel} onChoose={choose} />
      ) : (
        <p className="help-only-method">
          <MethodName {...method} />
        </p>
      )}
      <div {...(hasTabs && { id: panel, role: "tabpanel", "aria-label": name.model })}>
        <MethodSteps method={method} />
        <div className="help-buttons">
          <button type="button" className="btn primary" onClick={() => onTry(method, "guide")}>
            {method.model === active ? translate("help.tryYourself") : translate("help.switchTry", name)}
          </button>
          <button type="button" className="btn" onClick={() => onTry(method, "show")}>
            {translate("help.showMe")}
          </button>
          <button type="button" className="btn link" onClick={() => onModel(method.model)}>
            {translate("help.keyRefFor", name)}
          </button>
        </div>
      </div>
    </section>
  );
}

/** A guide: what to know, the keys on each calculator, tips. */
export function GuideView(props: GuideViewProps) {
  const { guide, onGuide } = props;
  const { intro = [], steps = [], methods = [], tips = [], related } = guide;
  const course = courses.find(({ id }) => id === guide.course);
  // Those four parts are shown in English whatever the page's language, and this decides whether
  // the note saying so is needed. `related` does not count, because its rows have translated
  // titles and summaries.
  const hasBody = [intro, steps, methods, tips].some((part) => part.length > 0);
  // Ties the article to the banner's heading, so that screen readers announce the guide by its
  // title.
  const title = useId();
  return (
    <article className="help-page" aria-labelledby={title}>
      <Banner
        color={courseColors[guide.course]}
        art={
          <span className="help-tile">
            <CourseIcon id={guide.course} size={34} />
          </span>
        }
        kicker={course && courseTitle(course)}
        title={guideTitle(guide)}
        titleId={title}
      >
        <p>{guideSummary(guide)}</p>
      </Banner>
      {getLanguage() !== "en" && hasBody && <p className="help-note">{translate("help.englishOnly")}</p>}
      {intro.map((paragraph) => (
        <p key={paragraph} lang="en">
          {paragraph}
        </p>
      ))}
      {steps.length > 0 && (
        <ol className="help-steps" lang="en">
          {steps.map((step) => (
            <li key={step}>{step}</li>
          ))}
        </ol>
      )}
      <Keystrokes {...props} />
      {tips.length > 0 && (
        <>
          <h4>{translate("help.tips")}</h4>
          <ul lang="en">
            {tips.map((tip) => (
              <li key={tip}>{tip}</li>
            ))}
          </ul>
        </>
      )}
      {related.length > 0 && (
        <>
          <h4>{translate("help.related")}</h4>
          <ul className="help-rows">
            {related.map((id) => (
              <GuideListItem key={id} id={id} onOpen={onGuide} />
            ))}
          </ul>
        </>
      )}
    </article>
  );
}
