export const appUpdate = {
  "appUpdate.description": "QuillMere {{version}} is ready to install.",
  "appUpdate.later": "Later",
  "appUpdate.title": "Update available",
  "appUpdate.updateNow": "Update now",
} as const;
