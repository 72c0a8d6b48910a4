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
