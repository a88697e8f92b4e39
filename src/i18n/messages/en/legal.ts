export const legal = {
  "legal.backToApp": "Back to QuillMere",
  "legal.contactSupport": "Contact support",
  "legal.effectiveDate": "Effective date: {{date}}",
  "legal.privacyLink": "Privacy Policy",
  "legal.termsLink": "Terms of Service",
  "legal.privacy.title": "Privacy Policy",
  "legal.terms.title": "Terms of Service",
} as const;
