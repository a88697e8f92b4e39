export const membershipComparison = {
  "membershipComparison.featureColumn": "",
  "membershipComparison.manageCta": "",
  "membershipComparison.registerCta": "",
  "membershipComparison.subtitle": "",
  "membershipComparison.title": "",
  "membershipComparison.upgradeCta": "",
};
