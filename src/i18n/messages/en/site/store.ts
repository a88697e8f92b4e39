export const store = {
  "store.buyWithCash": "Buy now",
  "store.checkoutFailed": "Could not start the payment. Please try again.",
  "store.claimValidity": "Days to use it once you have it: {{days}}",
  "store.demoBuyBlocked": "The demo account cannot buy cards. Sign up for free to get your own.",
  "store.demoRedeemBlocked":
    "The demo account cannot redeem points. Sign up for free to earn your own.",
  "store.insufficientSuffix": " (not enough points)",
  "store.noProducts": "Nothing in the store right now",
  "store.notEnabled": "The points store is not open yet",
  "store.redeemFailed": "Could not redeem your points. Please try again.",
  "store.redeemSuccess": "Redeemed. Your new card is in My Cards.",
  "store.redeemWithPoints": "Redeem {{amount}} points",
  "store.remainingStock.one": "{{count}} left",
  "store.remainingStock.other": "{{count}} left",
  "store.soldOutSuffix": " (sold out)",
  "store.subtitle": "Trade the points you earn by studying for membership and discount cards",
};
