/** Saves a text as a file. Spreadsheets take a file for Chinese only with a byte-order mark (`bom`). */
export function downloadText(
  name: string,
  text: string,
  { type = "text/plain", bom = false } = {},
) {
  const blob = new Blob([bom ? "\uFEFF" : "", text], { type: `${type};charset=utf-8` });
  const url = URL.createObjectURL(blob);
  const link = document.createElement("a");
  link.href = url;
  link.download = name;
  link.click();
  // Some browsers begin to read the file only after the click has been dealt with.
  setTimeout(() => URL.revokeObjectURL(url), 10_000);
}
