export const membershipUpsell = {
  "membershipUpsell.defaultDescription": "Upgrade to a paid membership to unlock this feature.",
  "membershipUpsell.title": "This is a paid membership feature",
  "membershipUpsell.upgradeButton": "Upgrade Now",
} as const;
