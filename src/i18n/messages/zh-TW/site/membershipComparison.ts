/**
 * Titles the membership comparison and its buttons; the key check happens in ZH_TW_SITE_MESSAGES,
 * not here.
 */
export const membershipComparison = {
  "membershipComparison.featureColumn": "功能",
  "membershipComparison.manageCta": "管理會員",
  "membershipComparison.registerCta": "免費註冊",
  "membershipComparison.subtitle": "先免費使用，需要更多功能時再升級。",
  "membershipComparison.title": "會員價格",
  "membershipComparison.upgradeCta": "升級會員",
};
