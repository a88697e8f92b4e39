export const frequency = {
  "frequency.high": "High Frequency",
  "frequency.low": "Low Frequency",
  "frequency.medium": "Medium Frequency",
  "frequency.mediumHigh": "Medium-High Frequency",
  "frequency.veryHigh": "Very High Frequency",
} as const;
