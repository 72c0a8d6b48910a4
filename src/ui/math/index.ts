export { drawableText, type Notation } from "./drawableText.ts";
export { fitWidth } from "./fitWidth.ts";
export { HeardText } from "./HeardText.tsx";
export { MathDisplay, MathInline } from "./MathInline.tsx";
export {
  BoundedView,
  FractionView,
  MathNodeView,
  OperatorView,
  RadicalView,
  ScriptView,
} from "./MathNodeView.tsx";
export { mathNodeSpeech, SPEECH_WORDS } from "./mathNodeSpeech.ts";
export { mathNodeText } from "./mathNodeText.ts";
export { looksLikeMath, prettifyMath } from "./prettifyMath.tsx";
