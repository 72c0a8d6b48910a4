import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";

const port = Number(process.env.PORT);

export default defineConfig({
  // Relative addresses let the page run from a folder of a larger site.
  base: "./",
  plugins: [react()],
  server: { host: "127.0.0.1", port: port || 5173, strictPort: port > 0 },
});
