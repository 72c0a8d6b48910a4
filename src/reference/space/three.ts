/** The only import of the 3D library, which is fetched with the first picture that needs it. */
export * from "three";
export { OrbitControls } from "three/addons/controls/OrbitControls.js";
export { mergeGeometries } from "three/addons/utils/BufferGeometryUtils.js";
