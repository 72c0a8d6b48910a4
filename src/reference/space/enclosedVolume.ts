import { type BufferGeometry, Vector3 } from "./three.ts";

/** Adds up the pyramids from the origin to each face: right only if every face is turned outward. */
export function enclosedVolume(geometry: BufferGeometry): number {
  const faces = geometry.index ? geometry.toNonIndexed() : geometry;
  const positions = faces.getAttribute("position");
  const corner = (place: number) => new Vector3().fromBufferAttribute(positions, place);
  let volume = 0;
  for (let place = 0; place < positions.count; place += 3)
    volume += corner(place).dot(corner(place + 1).cross(corner(place + 2))) / 6;
  return volume;
}
