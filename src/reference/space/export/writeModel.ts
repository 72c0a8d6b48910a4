/*
 * Turns a finished scene into the bytes of one model file, with the exporter chosen by the format
 * and the matching media type on the Blob.
 */
import { GLTFExporter } from "three/addons/exporters/GLTFExporter.js";
import { USDZExporter } from "three/addons/exporters/USDZExporter.js";
import type { Scene } from "../three.ts";
import type { ModelFormat } from "./exportScene.ts";

// Import this module on demand: only few pictures ever leave as a file.

const types: Readonly<Record<ModelFormat, string>> = {
  glb: "model/gltf-binary",
  usdz: "model/vnd.usdz+zip",
};

export async function writeModel(scene: Scene, format: ModelFormat): Promise<Blob> {
  // Without `binary` the GLTF exporter answers a JSON object, not the ArrayBuffer that a .glb file
  // consists of.
  const content =
    format === "glb"
      ? ((await new GLTFExporter().parseAsync(scene, { binary: true })) as ArrayBuffer)
      : await new USDZExporter().parseAsync(scene);
  return new Blob([content as BlobPart], { type: types[format] });
}
