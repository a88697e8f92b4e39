export const growth = {
  "growth.demoPreviewBadge": "",
} as const;
