import { PublicLayout } from "../layout/PublicLayout";
import { DownloadHero } from "./DownloadHero";

/** What a stranger sees first. */
export default function GuestHomePage() {
  return (
    <PublicLayout width="full">
      <DownloadHero />
    </PublicLayout>
  );
}
