/**
 * Texts of the vector lab, with two labels for the cross product, because for flat vectors only
 * its z-component can differ from 0.
 */
export const vectors = {
  "lab.vec.intro": "Enter two vectors a and b. The diagram updates as you type.",
  "lab.vec.dim": "Dimensions",
  "lab.vec.aria": "Arrow diagram of the vectors",
  "lab.vec.show": "Show in the diagram",
  "lab.vec.projShort": "Projection",
  "lab.vec.dot": "Dot product",
  "lab.vec.cross": "Cross product",
  "lab.vec.cross2": "Cross product (z-component)",
  "lab.vec.angle": "Angle between a and b",
  "lab.vec.proj": "Projection of a onto b",
  "lab.vec.comp": "component",
} as const;
