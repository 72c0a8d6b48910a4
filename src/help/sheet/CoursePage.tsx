/*
 * Shows one course: a banner in its colour with the blurb and the number of guides, then a row for
 * each guide. It keeps no state; `active` goes on to the rows, which show the first keys for that
 * model, and a click on a row comes back through `onGuide`.
 */
import { translate } from "../../ui/services/texts.ts";
import { CourseIcon } from "../art/glyphs.tsx";
import { courseBlurb, courseTitle } from "../guideTexts.ts";
import { allGuides, courseColors, courses } from "../search/index.ts";
import { Banner } from "./Banner.tsx";
import { GuideListItem } from "./GuideListItem.tsx";

export interface CoursePageProps {
  readonly id: string;
  readonly active: string;
  readonly onGuide: (id: string) => void;
}

export function CoursePage({ id, active, onGuide }: CoursePageProps) {
  const course = courses.find((candidate) => candidate.id === id);
  // The id is a plain string, so one that no course has ends in a note.
  if (!course) return <p className="help-note">{translate("help.notFound")}</p>;
  // Filtering keeps the order of `allGuides`.
  const guides = allGuides.filter((guide) => guide.course === course.id);
  return (
    <section className="help-page">
      <Banner
        color={courseColors[course.id]}
        art={
          <span className="help-tile">
            <CourseIcon id={course.id} size={34} />
          </span>
        }
        title={courseTitle(course)}
      >
        <p>{courseBlurb(course)}</p>
        <p>{translate("help.guideCount", { n: guides.length })}</p>
      </Banner>
      <ul className="help-rows">
        {guides.map((guide) => (
          <GuideListItem key={guide.id} id={guide.id} model={active} onOpen={onGuide} />
        ))}
      </ul>
    </section>
  );
}
