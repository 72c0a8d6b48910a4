export {
  buildGraphLink,
  decodeGraphLink,
  encodeGraphLink,
  readGraphHash,
} from "./graphLink.ts";
