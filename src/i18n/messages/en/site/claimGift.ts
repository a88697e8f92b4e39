export const claimGift = {
  "claimGift.backHome": "Back to home",
  "claimGift.claimButton": "Claim the card",
  "claimGift.demoBlocked":
    "The demo account cannot claim gifts. Sign in with the account that the gift was sent to.",
  "claimGift.errorClosed":
    "This gift has already been claimed or taken back. If you claimed it yourself, you will find it in My Cards.",
  "claimGift.errorExpired": "This link has expired. Ask your friend to send it again.",
  "claimGift.errorGeneric": "Something went wrong. Please try again later.",
  "claimGift.errorInvalid": "This link is not valid. Open the newest one from your email.",
  "claimGift.errorUnverified": "Verify your email address first, then claim the card.",
  "claimGift.errorWrongAccount":
    "This gift was sent to another address. Sign in with that one to claim it.",
  "claimGift.giftLine": "A gift from {{name}}: {{benefit}}",
  "claimGift.goLogin": "Sign in with another account",
  "claimGift.goMyCards": "Go to My Cards",
  "claimGift.missingToken": "The link is incomplete. Open the whole link from your email.",
  "claimGift.sentTo": "Sent to {{email}}",
  "claimGift.success": "The card is yours now",
  "claimGift.title": "A gift for you",
  "claimGift.verifyNote": "Your account needs this address, and it must be verified.",
};
