// Imported before anything else: an older Node.js would end in a stack trace instead of a sentence.
const [major = 0, minor = 0] = process.versions.node.split(".").map(Number);
const isSupported = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19);

if (!isSupported) {
  console.error(
    `Varnolt Calculator is built with Node.js 20.19 or later, or 22.12 or later. This is ${process.versions.node}.`,
  );
  process.exit(1);
}
