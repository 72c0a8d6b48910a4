export { describeItem, describeSentences } from "./describeItem.ts";
export {
  formatCoord,
  formatGraphNumber,
  formatPiMultiple,
  formatSliderBound,
  formatSliderNumber,
  formatValue,
  plainNumber,
  powerOfTen,
  snapToPixel,
} from "./numberFormat.ts";
export { type AudioSample, sampleForAudio } from "./sampleForAudio.ts";
