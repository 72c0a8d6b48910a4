/** Letters that formulas have, and no Arabic, Indian or East Asian ones, which may stand right beside a formula. */
const sign = String.raw`[^\s():\u0590-\u1fff\u3000-\uffff]`;
const group = String.raw`\((?:[^()]|\([^()]*\))*\)`;
/** No word: "price × 100" is as good on two lines. */
const operand = String.raw`(?!\p{L}{5})(?:${sign}|${group})+`;
const operation = String.raw`${operand}(?:\s[-=<>≤≥≈+−×·÷]\s${operand})+`;
const formula = new RegExp(String.raw`(?<!${sign})(${operation}(?<![.,;])|\(${operation}\))`, "u");

/** A longer one wouldn't fit beside anything, nor always on a phone. */
const longestWhole = 16;

/** A text in which a formula such as y = -x goes to the next line as a whole. */
export function WholeFormulas({ children: text }: { readonly children: string }) {
  return text.split(formula).map((piece, index) =>
    index % 2 === 1 ? (
      <bdi key={index} dir="ltr" className={piece.length > longestWhole ? undefined : "whole-formula"}>
        {piece}
      </bdi>
    ) : (
      piece
    ),
  );
}
