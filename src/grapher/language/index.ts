export type {
  BinaryOperator,
  CallNode,
  GraphConstantName,
  GraphNode,
  NumberNode,
  PieceNode,
  RelationNode,
  RelationSymbol,
} from "./graphNode.ts";
export {
  binary,
  FLIPPED_RELATION,
  isIdNode,
  mapParts,
  numberValueOf,
  partsOf,
  scientificProduct,
} from "./graphNode.ts";
export type { GraphErrorKey, GraphErrorVars } from "./graphParseError.ts";
export { GraphParseError } from "./graphParseError.ts";
export { parseLine } from "./graphParser.ts";
export { tokenizableText } from "./tokenizableText.ts";
export { type GraphToken, tokenizeGraphLine } from "./tokenizeGraphLine.ts";
export { userFunctionSignatures } from "./userFunctions.ts";
export {
  BRACKETLESS_FUNCTIONS,
  FUNCTION_ALIASES,
  GRAPH_BUILTINS,
  PREFIX_FUNCTIONS,
} from "./vocabulary.ts";
