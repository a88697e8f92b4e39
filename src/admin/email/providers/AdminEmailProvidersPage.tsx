/*
 * Gives ProvidersView a wide page of its own, with PageHeader in place of its default section
 * heading.
 */
import { Page } from "@/ui/Page";
import { PageHeader } from "@/ui/PageHeader";
import { ProvidersView } from "./ProvidersView";

export default function AdminEmailProvidersPage() {
  return (
    <Page width="wide">
      <ProvidersView Head={PageHeader} />
    </Page>
  );
}
