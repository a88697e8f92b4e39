export const frequency = {
  "frequency.high": "",
  "frequency.low": "",
  "frequency.medium": "",
  "frequency.mediumHigh": "",
  "frequency.veryHigh": "",
} as const;
