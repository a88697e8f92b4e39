import { InkLandscape } from "../layout/InkLandscape";
import { PublicLayout } from "../layout/PublicLayout";
import { DownloadSection } from "./DownloadSection";
import { WordPicture } from "./pictures/WordPicture";

/** What a stranger sees first. Also drawn, without any script, as the served landing page. */
export default function GuestHomePage() {
  return (
    <PublicLayout
      backdrop={<InkLandscape />}
      className="grid content-start items-center gap-x-12 gap-y-14 pt-8 pb-20 md:pt-14 md:pb-44 lg:grid-cols-[minmax(0,1fr)_24rem]"
    >
      <DownloadSection />
      <WordPicture className="mx-auto h-auto lg:rotate-1" />
    </PublicLayout>
  );
}
