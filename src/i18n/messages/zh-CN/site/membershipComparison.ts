/**
 * Simplified Chinese text for the membership price comparison; its ids are checked in
 * ZH_CN_SITE_MESSAGES.
 */
export const membershipComparison = {
  "membershipComparison.featureColumn": "功能",
  "membershipComparison.manageCta": "管理会员",
  "membershipComparison.registerCta": "免费注册",
  "membershipComparison.subtitle": "先免费使用，需要更多功能时再升级。",
  "membershipComparison.title": "会员价格",
  "membershipComparison.upgradeCta": "升级会员",
};
