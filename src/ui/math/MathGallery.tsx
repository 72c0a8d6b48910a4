/*
 * Shows every sample once per colour scheme, strings through MathDisplay and trees through
 * MathNodeView. The tooltip of a tree holds its plain text and its spoken form, so all three
 * renderings can be compared in one place.
 */
import { MathDisplay } from "./MathInline.tsx";
import { MathNodeView } from "./MathNodeView.tsx";
import { mathNodeSpeech } from "./mathNodeSpeech.ts";
import { mathNodeText } from "./mathNodeText.ts";
import { sampleTexts, sampleTrees } from "./mathSamples.ts";
import "./math.css";
import "./mathGallery.css";

/**
 * The colours are set on the section around the samples, so math that inherits its colour follows
 * them. Names serve as keys and must differ.
 */
const screens = [
  { name: "light", colors: { background: "#c9d6b4", color: "#1b2a14" } },
  { name: "dark", colors: { background: "#10161c", color: "#d9e6c8" } },
];

/** Sample math on light and dark screens, for checking by eye. */
export function MathGallery() {
  // Each sample string is its own key, so the list must not hold the same string twice.
  return (
    <main className="math-gallery">
      <h1>Math gallery</h1>
      {screens.map(({ name, colors }) => (
        <section key={name} style={colors}>
          <h2>{name} — strings</h2>
          {sampleTexts.map((text) => (
            <MathDisplay key={text}>{text}</MathDisplay>
          ))}
          <h2>{name} — MathNode</h2>
          {sampleTrees.map((tree, index) => (
            <div
              key={index}
              className="math-gallery-tree"
              // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll a long number
              tabIndex={0}
              title={`${mathNodeText(tree)} | ${mathNodeSpeech(tree)}`}
            >
              <MathNodeView node={tree} />
            </div>
          ))}
        </section>
      ))}
    </main>
  );
}

export default MathGallery;
