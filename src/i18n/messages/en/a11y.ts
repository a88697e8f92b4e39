export const a11y = {
  "a11y.languageSwitcher": "Switch language",
  "a11y.themeSwitcher": "Switch theme",
} as const;
