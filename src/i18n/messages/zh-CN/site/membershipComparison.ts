export const membershipComparison = {
  "membershipComparison.featureColumn": "功能",
  "membershipComparison.manageCta": "管理会员",
  "membershipComparison.registerCta": "免费注册",
  "membershipComparison.subtitle": "先免费用，需要更多时再升级。",
  "membershipComparison.title": "会员价格",
  "membershipComparison.upgradeCta": "升级会员",
};
