/*
 * Shows the teachers' settings: a button that opens the class setup form in place, a row about the
 * presenter outside the native app, and a link to the page for schools.
 */
import { useId, useState } from "react";
import { Row } from "../../ui/controls/index.ts";
import { componentOnDemand } from "../../ui/page/index.ts";
import { informationPageAddress } from "../../ui/services/informationPages.ts";
import { isNativeApp } from "../../ui/services/platform.ts";
import { translate } from "../../ui/services/texts.ts";
import "./teacherSection.css";

/**
 * The form's code is loaded on demand, so settings that are merely looked at don't need it. This
 * stays outside the component, since a new component type at each render would reset the form.
 */
const ClassSetupForm = componentOnDemand(async () => (await import("./ClassSetupForm.tsx")).ClassSetupForm);

/** The teachers' group of the settings. */
export function TeacherSection() {
  // Closing removes the form from the page, and with it all that was typed there.
  const [isOpen, setOpen] = useState(false);
  const title = useId();
  return (
    <section aria-labelledby={title}>
      <h3 id={title}>{translate("teacher.title")}</h3>
      <Row label={translate("teacher.setup.title")} hint={translate("teacher.setup.rowHint")}>
        <button
          type="button"
          className="btn"
          aria-expanded={isOpen}
          aria-label={translate(isOpen ? "a11y.classLinkHide" : "a11y.classLinkCreate")}
          onClick={() => setOpen(!isOpen)}
        >
          {translate(isOpen ? "teacher.setup.hide" : "teacher.setup.create")}
        </button>
      </Row>
      {isOpen && <ClassSetupForm />}
      {!isNativeApp() && (
        <Row label={translate("teacher.presenter.title")} hint={translate("teacher.presenter.hint")} />
      )}
      <a
        className="setup-schools"
        href={informationPageAddress("schools")}
        target="_blank"
        rel="noopener noreferrer"
      >
        {translate("teacher.schoolsLink")}
      </a>
    </section>
  );
}
