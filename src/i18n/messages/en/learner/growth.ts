export const growth = {
  "growth.demoPreviewBadge": "Sample data",
} as const;
