/** The manuals of the other stack models take these from here. */
export { flowDiagram, stackDiagram } from "../../writing.ts";
