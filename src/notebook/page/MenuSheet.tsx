/*
 * Shows the notebook's menu: commands for files and for the notebook, its settings, and examples
 * of what can be typed. Commands arrive as lists of a label and a function, so a new one needs no
 * change here. Settings are shown as the owner holds them, and each choice is reported as a change
 * that the owner must store before it appears.
 */
import type { ReactNode } from "react";
import { ChoiceGroup, Row, ToggleRow } from "../../ui/controls/index.ts";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import { ANGLES, type NotebookSettings, RESULT_MODES } from "../document/notebook.ts";
import { AdvancedBadge } from "../render/AdvancedLineOutput.tsx";

/** Lines to type, by cell. */
const syntax: readonly (readonly string[])[] = [
  ["a:=5", "Define f(x)=x^2", "solve(f(x)=4,x)"],
  ["plot(f(x), x, -5, 5)", "plot3d(x^2-y^2)"],
  ["scatter(t.x, t.y, lin)", "hist(t.x)", "linreg(t.x, t.y)"],
  ["table(L1, L2)", "mean(t.x)"],
];
/**
 * Kept apart from the other examples because this line is drawn behind the badge of the advanced
 * engine.
 */
const advancedSyntax = ["dsolve(y''+y=0, y(x))", "series(e^x, x, 0, 6)", "eigenvects([[2,1][1,2]])"];

interface MenuCommand {
  /**
   * Serves as the React key too, so a label may occur only once in a list of commands.
   */
  readonly label: MessageKey;
  /**
   * Running a command doesn't close the sheet from here; a command that should do so has to see to
   * it itself.
   */
  readonly run: () => void;
}

export interface MenuSheetProps {
  readonly isOpen: boolean;
  readonly onClose: () => void;
  readonly fileCommands: readonly MenuCommand[];
  readonly notebookCommands: readonly MenuCommand[];
  readonly settings: NotebookSettings;
  /**
   * Gets just the setting that was touched, such as { showApprox: true }, to be merged with the
   * others.
   */
  readonly onSettings: (change: Partial<NotebookSettings>) => void;
}

function Section({ title, children }: { readonly title: MessageKey; readonly children: ReactNode }) {
  return (
    <section className="nb-menu">
      <h3>{translate(title)}</h3>
      {children}
    </section>
  );
}

function Commands({ commands }: { readonly commands: readonly MenuCommand[] }) {
  return commands.map(({ label, run }) => (
    <button key={label} type="button" className="command-button" onClick={run}>
      {translate(label)}
    </button>
  ));
}

/**
 * T is inferred from the values, so onChoose receives one of the listed modes or angles and not
 * just any string, and no cast is needed.
 */
interface ChoiceRowProps<T extends string> {
  readonly title: MessageKey;
  readonly values: readonly T[];
  readonly chosen: T;
  readonly onChoose: (value: T) => void;
  readonly nameOf: (value: T) => string;
}

/**
 * The rest, choice, holds values, chosen and onChoose and goes on unchanged. nameOf is taken out
 * because ChoiceGroup expects it as its child: a function, not an element.
 */
function ChoiceRow<T extends string>({ title, nameOf, ...choice }: ChoiceRowProps<T>) {
  const label = translate(title);
  return (
    <Row label={label}>
      <ChoiceGroup className="segments" label={label} {...choice}>
        {nameOf}
      </ChoiceGroup>
    </Row>
  );
}

/**
 * Formulas read from left to right even where the interface runs the other way. The first example
 * of a line is also its key in the list below, so no two lines may start alike.
 */
const SyntaxLine = ({ examples }: { readonly examples: readonly string[] }) => (
  <code dir="ltr">{examples.join(" · ")}</code>
);

export function MenuSheet(props: MenuSheetProps) {
  const { settings, onSettings } = props;
  return (
    <Sheet open={props.isOpen} onClose={props.onClose} title={translate("nb.menu")}>
      <Section title="nb.file">
        <Commands commands={props.fileCommands} />
      </Section>
      <Section title="nb.title">
        <Commands commands={props.notebookCommands} />
      </Section>
      <Section title="nb.settings">
        <ChoiceRow
          title="nb.angle"
          values={ANGLES}
          chosen={settings.angle}
          onChoose={(angle) => onSettings({ angle })}
          nameOf={(angle) => angle}
        />
        <ChoiceRow
          title="nb.mode"
          values={RESULT_MODES}
          chosen={settings.mode}
          onChoose={(mode) => onSettings({ mode })}
          nameOf={(mode) => translate(`nb.mode.${mode}`)}
        />
        <ToggleRow
          label={translate("nb.showApprox")}
          checked={settings.showApprox}
          onChange={(showApprox) => onSettings({ showApprox })}
        />
      </Section>
      <Section title="nb.help">
        <ul className="nb-syntax">
          {syntax.map((examples) => (
            <li key={examples[0]}>
              <SyntaxLine examples={examples} />
            </li>
          ))}
          <li>
            <AdvancedBadge /> <SyntaxLine examples={advancedSyntax} />
          </li>
        </ul>
      </Section>
    </Sheet>
  );
}
