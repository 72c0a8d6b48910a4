import type { Material, Mesh, Object3D, Texture } from "./three.ts";

/** Frees what an object and its children hold on the graphics card. */
export function disposeObject(object: Object3D): void {
  object.traverse((part) => {
    const { geometry, material } = part as Mesh;
    geometry?.dispose();
    for (const one of [material ?? []].flat() as (Material & { map?: Texture | null })[]) {
      one.map?.dispose();
      one.dispose();
    }
  });
}
