export const membershipComparison = {
  "membershipComparison.featureColumn": "Feature",
  "membershipComparison.manageCta": "Manage membership",
  "membershipComparison.registerCta": "Sign up free",
  "membershipComparison.subtitle": "Start free. Upgrade when you need more.",
  "membershipComparison.title": "Memberships and prices",
  "membershipComparison.upgradeCta": "Upgrade",
};
