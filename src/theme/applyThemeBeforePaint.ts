/**
 * The build writes this function as text into the head of the host page, where it runs before anything is drawn.
 * It therefore stands alone: no imports, nothing from outside of it.
 */
export function applyThemeBeforePaint(): void {
  try {
    const stored = localStorage.getItem("quillmere:theme");
    const followsDevice = stored !== "light" && stored !== "dark";
    const dark = followsDevice
      ? matchMedia("(prefers-color-scheme: dark)").matches
      : stored === "dark";
    const root = document.documentElement;
    if (dark) root.classList.add("dark");
    root.style.colorScheme = dark ? "dark" : "light";
  } catch {
    // Without storage the page starts light.
  }
}
