import {
  Box3,
  BufferAttribute,
  BufferGeometry,
  Color,
  FrontSide,
  Group,
  type Material,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  Scene,
  Vector3,
} from "../three.ts";
import { paintByHeight } from "./paintByHeight.ts";

export type ModelFormat = "glb" | "usdz";

/** How long a model's longest side is in the room, in metres. */
const modelSize = 0.3;

/**
 * Every face once more, turned around, for viewers that draw one side only. Faces without an area are left out:
 * their corners may have no normals, which is an error in a model's file.
 */
export function doubleSidedGeometry(geometry: BufferGeometry): BufferGeometry {
  if (!geometry.getAttribute("normal")) geometry.computeVertexNormals();
  const faces = geometry.index ? geometry.toNonIndexed() : geometry;
  const positions = faces.getAttribute("position");
  const [a, b, c] = [new Vector3(), new Vector3(), new Vector3()];
  const shown: number[] = [];
  for (let corner = 0; corner + 2 < positions.count; corner += 3) {
    a.fromBufferAttribute(positions, corner);
    b.fromBufferAttribute(positions, corner + 1).sub(a);
    c.fromBufferAttribute(positions, corner + 2).sub(a);
    if (b.cross(c).lengthSq() > 0) shown.push(corner, corner + 1, corner + 2);
  }
  const turned = shown.map((corner, place) => corner + 2 - 2 * (place % 3));
  const doubled = new BufferGeometry();
  const corners = [...shown, ...turned];
  for (const [name, attribute] of Object.entries(faces.attributes)) {
    const { itemSize } = attribute;
    const values = new Float32Array(corners.length * itemSize);
    for (const [place, corner] of corners.entries()) {
      const sign = name === "normal" && place >= shown.length ? -1 : 1;
      for (let item = 0; item < itemSize; item++)
        values[place * itemSize + item] = sign * attribute.getComponent(corner, item);
    }
    doubled.setAttribute(name, new BufferAttribute(values, itemSize));
  }
  return doubled;
}

function exportedMaterial({ material }: Mesh, geometry: BufferGeometry, format: ModelFormat): Material {
  const exported = new MeshStandardMaterial({ roughness: 0.55, metalness: 0.05, side: FrontSide });
  if (!geometry.getAttribute("color")) {
    const [first] = [material].flat() as (Material & { color?: Color })[];
    exported.color = first?.color?.clone() ?? new Color("#2f6fed");
  } else if (format === "usdz") exported.map = paintByHeight(geometry);
  else exported.vertexColors = true;
  return exported;
}

/** What a lab shows, as a model that stands on the floor; null when there is nothing but lines and letters. */
export function buildExportScene(content: Object3D | null, format: ModelFormat): Scene | null {
  if (!content) return null;
  content.updateWorldMatrix(true, true);
  const model = new Group();
  content.traverseVisible((object) => {
    const mesh = object as Mesh;
    if (!mesh.isMesh || mesh.userData.noExport || !mesh.geometry.getAttribute("position")) return;
    const placed = mesh.geometry.clone().applyMatrix4(mesh.matrixWorld);
    const geometry = doubleSidedGeometry(placed);
    if (geometry.getAttribute("position").count === 0) return;
    model.add(new Mesh(geometry, exportedMaterial(mesh, geometry, format)));
  });
  if (model.children.length === 0) return null;
  const box = new Box3().setFromObject(model);
  const size = box.getSize(new Vector3());
  const middle = box.getCenter(new Vector3());
  const scale = modelSize / Math.max(size.x, size.y, size.z, 1e-9);
  model.scale.setScalar(scale);
  model.position.set(-middle.x, -box.min.y, -middle.z).multiplyScalar(scale);
  // The writer for .usdz files takes the matrix as it is.
  model.updateMatrix();
  return new Scene().add(model);
}
