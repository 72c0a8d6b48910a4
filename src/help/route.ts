/** A page of the help centre. "graphs" is none of them: it is where the way back from a graph example leads. */
export type HelpRoute =
  | { readonly v: "home" | "graphs" }
  | { readonly v: "course" | "guide" | "model"; readonly id: string }
  | {
      readonly v: "manual";
      /** The model. */
      readonly id: string;
      readonly ch?: string;
      readonly sec?: string;
    };
