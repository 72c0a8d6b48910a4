import { lowerDigits } from "./raisedDigits.ts";

export const raisedNumber = "[⁺⁻]?[⁰¹²³⁴-⁹]{1,3}";

/** ×10^-3, × 10⁻³ and, as a copy often has it, × 10−3 behind a number. */
const writtenPower = new RegExp(
  `(?<=[\\d.,])\\p{Zs}?(?:[×·*x]\\p{Zs}?10(?:\\^\\(?([-+−⁻]?\\d{1,3})\\)?|(${raisedNumber}))|[×·]\\p{Zs}?10([-−]\\d\\d?))(?!\\d)`,
  "gu",
);

/** A whole cell with 10^-3 or 10⁻³, as in a series of dilutions. */
const lonePower = new RegExp(
  `(?<=(?:^|[\\t;,|"])\\p{Zs}?[-+−⁻]?)10(?:\\^\\(?[-+−⁻]?\\d{1,3}\\)?|${raisedNumber})(?=[\\s;,|"]|$)`,
  "gmu",
);

/** 1.5 × 10⁻³ and 10⁻³ as 1.5e-3 and 1e-3, in a text of mere numbers: in a formula, 2×10−3 can be 17. */
export const withWrittenPowers = (text: string): string =>
  text.replace(lonePower, "1×$&").replace(writtenPower, (_, typed = "", raised = "", lost = "") => {
    const exponent = lowerDigits(`${typed}${raised}${lost}`).replace("−", "-").replace("⁺", "");
    return `e${exponent}`;
  });
