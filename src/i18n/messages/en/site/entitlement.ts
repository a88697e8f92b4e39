export const entitlement = {
  "entitlement.benefitType.discount_fixed": "Discount voucher",
  "entitlement.benefitType.discount_percentage": "Percentage discount",
  "entitlement.benefitType.membership_month": "Monthly membership card",
  "entitlement.benefitType.membership_year": "Yearly membership card",
  "entitlement.status.available": "Available",
  "entitlement.status.claimed": "Received",
  "entitlement.status.expired": "Expired",
  "entitlement.status.frozen": "Frozen",
  "entitlement.status.gift_pending": "Being given",
  "entitlement.status.redeemed": "Used",
  "entitlement.status.revoked": "Revoked",
};
