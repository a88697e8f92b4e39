export const verifyEmail = {
  "verifyEmail.backHome": "Back to Home",
  "verifyEmail.errorGeneric": "We couldn't verify your email. Please try again later.",
  "verifyEmail.errorTokenAlreadyUsed": "This verification link has already been used.",
  "verifyEmail.errorTokenExpired":
    "This verification link has expired. Links are valid for 24 hours.",
  "verifyEmail.errorTokenNotFound": "This verification link is not valid.",
  "verifyEmail.goAccountToResend": "Resend from your account page",
  "verifyEmail.goLogin": "Go to sign in",
  "verifyEmail.missingToken":
    "This link is incomplete. Please open the full link from your verification email.",
  "verifyEmail.success": "Your email has been verified.",
  "verifyEmail.title": "Email verification",
} as const;
