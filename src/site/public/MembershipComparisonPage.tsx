export default function MembershipComparisonPage() {
  return null;
}
