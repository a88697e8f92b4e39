export const siteMenu = {
  "store.title": "Points Store",
  "myCards.title": "My Cards",
  "resellerConsole.navLabel": "Reseller Console",
} as const;
