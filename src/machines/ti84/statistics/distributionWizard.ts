import type { KeyAction } from "../keys.ts";
import { splitArgs } from "../lineExecution.ts";
import type { Ti84Machine } from "../machine.ts";
import { type FormField, FormScreen } from "../screens/form.ts";
import { wizardChoice } from "../screens/formFields.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";
import { type WizardRow, wizardRows, wizardTexts } from "./wizardRows.ts";

const named = (...labels: readonly string[]): WizardRow[] => labels.map((label) => [label, `${label}:`]);

const normalRows: readonly WizardRow[] = [
  ["μ", "μ:", "0"],
  ["σ", "σ:", "1"],
];
const bounds = named("lower", "upper");
const fDegrees = named("numerator df", "denominator df");

/** The rows of each function, in the order of its arguments. */
const distrWizardFields: Readonly<Record<Token, readonly WizardRow[]>> = {
  "normalpdf(": [...named("x"), ...normalRows],
  "normalcdf(": [...bounds, ...normalRows],
  "invNorm(": [...named("area"), ...normalRows],
  "invT(": named("area", "df"),
  "tpdf(": named("x", "df"),
  "tcdf(": [...bounds, ...named("df")],
  "χ²pdf(": named("x", "df"),
  "χ²cdf(": [...bounds, ...named("df")],
  "Fpdf(": [...named("x"), ...fDegrees],
  "Fcdf(": [...bounds, ...fDegrees],
  "binompdf(": named("trials", "p", "x value"),
  "binomcdf(": named("trials", "p", "x value"),
  "poissonpdf(": named("μ", "x value"),
  "poissoncdf(": named("μ", "x value"),
  "geometpdf(": named("p", "x value"),
  "geometcdf(": named("p", "x value"),
};

const tails = ["LEFT", "CENTER", "RIGHT"];

/** Whether a comma or parenthesis typed behind these tokens would belong to the call itself. */
const isOutsideBrackets = (tokens: readonly Token[]): boolean =>
  splitArgs([...tokens, ","]).at(-1)?.length === 0;

/** Asks for the arguments of a probability function and types the call into the home screen's entry. */
export class DistrWizard extends FormScreen {
  private readonly paste: (tail?: string) => void;

  constructor(machine: Ti84Machine, functionToken: Token) {
    const memory = `distr:${functionToken}`;
    const rows = distrWizardFields[functionToken] ?? [];
    const tailRows = () =>
      functionToken === "invNorm(" ? [wizardChoice(machine, memory, "tail", "Tail:", tails)] : [];
    const paste = (tail?: string): void => {
      const args = wizardTexts(machine, memory, rows);
      while (args.at(-1) === "") args.pop();
      if (tail) args.push(tail);
      machine.goHome();
      for (const token of [functionToken, ...tokenizeEntry(args.join(",")), ")"]) {
        machine.home().key({ t: "tok", v: token });
      }
    };
    const pasteWithTail = (): void => {
      const tail = tailRows()[0]?.get() ?? 0;
      paste(tail > 0 ? tails[tail] : undefined);
    };
    const fields = (): FormField[] => [
      ...wizardRows(machine, memory, rows),
      ...tailRows(),
      { k: "action", label: "", opts: ["Paste"], run: pasteWithTail },
    ];
    super(machine, "distrwiz", fields, { title: () => functionToken.slice(0, -1) });
    this.paste = paste;
  }

  /** Whoever types the arguments as in a line, `⁻1,1,0,1)`, gets that call. */
  override key(action: KeyAction): boolean {
    const closes = action.t === "tok" && action.v === ")";
    const separates = action.t === "tok" && action.v === ",";
    if (!this.ed || !(closes || separates) || !isOutsideBrackets(this.ed.toks.slice(0, this.ed.cur)))
      return super.key(action);
    if (separates) {
      this.move(1);
    } else {
      this.commit();
      // A call that is typed to its end has no tail, whichever was chosen the last time.
      this.paste();
    }
    return true;
  }
}
