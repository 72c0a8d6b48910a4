/**
 * Who publishes the application. FILL IN BEFORE PUBLISHING: the information pages, the not-found page and the
 * native shell's links take these details from here and from nowhere else.
 */
export const site = {
  /** The folder on the web that holds the start page, with a slash at its end. */
  address: "https://varnolt.example/",
  /** The e-mail address that answers questions about privacy and accessibility. */
  contact: "contact@varnolt.example",
} as const;
