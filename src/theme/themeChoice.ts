export const THEME_STORAGE_KEY = "quillmere:theme";

const THEME_OPTIONS = ["light", "dark", "system"] as const;

export type Theme = (typeof THEME_OPTIONS)[number];
export type ResolvedTheme = Exclude<Theme, "system">;

export function isTheme(value: unknown): value is Theme {
  return THEME_OPTIONS.some((option) => option === value);
}

export function resolveTheme(theme: Theme, deviceIsDark: boolean): ResolvedTheme {
  if (theme === "system") return deviceIsDark ? "dark" : "light";
  return theme;
}
