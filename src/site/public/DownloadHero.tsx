import { InkLandscape } from "../layout/InkLandscape";
import { WideColumn } from "../layout/PublicLayout";
import { DownloadSection } from "./DownloadSection";
import { WordPicture } from "./pictures/WordPicture";

/** The ways in, beside a first look. Also drawn, without any script, as the served landing page. */
export function DownloadHero() {
  return (
    <div className="relative isolate">
      <InkLandscape />
      <WideColumn className="grid items-center gap-x-12 gap-y-14 pt-8 pb-20 md:pt-14 md:pb-44 lg:grid-cols-[minmax(0,1fr)_24rem]">
        <DownloadSection />
        <WordPicture className="mx-auto h-auto lg:rotate-1" />
      </WideColumn>
    </div>
  );
}
