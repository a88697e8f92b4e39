export default function ChallengePlayPage() { return null; }
