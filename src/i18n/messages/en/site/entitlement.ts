export const entitlement = {
  "entitlement.benefitType.discount_fixed": "",
  "entitlement.benefitType.discount_percentage": "",
  "entitlement.benefitType.membership_month": "",
  "entitlement.benefitType.membership_year": "",
  "entitlement.status.available": "",
  "entitlement.status.claimed": "",
  "entitlement.status.expired": "",
  "entitlement.status.frozen": "",
  "entitlement.status.gift_pending": "",
  "entitlement.status.redeemed": "",
  "entitlement.status.revoked": "",
};
