import { fileSlug, pickFiles, saveFile } from "../../ui/services/files.ts";
import { translate } from "../../ui/services/texts.ts";
import { GRAPH_FILE_EXT, type GraphDocument } from "../document/graphDocument.ts";
import { normalizeGraphDoc } from "../document/normalizeGraphDoc.ts";

const nameOf = ({ title }: GraphDocument): string =>
  fileSlug(title || translate("grapher.untitled"), "graph");

/** Something true when the file was saved. */
export function saveGraphFile(document: GraphDocument): Promise<unknown> {
  const text = JSON.stringify(document, null, 1);
  return saveFile(nameOf(document) + GRAPH_FILE_EXT, new Blob([text], { type: "application/json" }));
}

/** Something true when the picture was saved. */
export async function saveGraphPicture(
  document: GraphDocument,
  picture: Promise<Blob | null>,
): Promise<unknown> {
  const png = await picture;
  return png ? saveFile(`${nameOf(document)}.png`, png) : false;
}

/** The graph in a file that the person chooses; undefined without a choice. Fails for any other file. */
export async function openGraphFile(): Promise<GraphDocument | undefined> {
  const [file] = await pickFiles(`${GRAPH_FILE_EXT},application/json,.json`);
  return file && normalizeGraphDoc(JSON.parse(await file.text()));
}
