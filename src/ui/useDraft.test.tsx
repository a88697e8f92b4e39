// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { useDraft } from "./useDraft";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

interface Template {
  subject: string;
  body: string;
  variables: string[];
}

test("a record that is read again takes nothing away, and a save leaves only what came after it", async () => {
  let draft!: ReturnType<typeof useDraft<Template>>;
  function Editor({ record }: { record: Template }) {
    draft = useDraft(record);
    return null;
  }
  const root = createRoot(document.createElement("div"));
  const read = (record: Template) => act(async () => root.render(<Editor record={record} />));
  const change = (fields: Partial<Template>) => act(async () => draft.change(fields));

  await read({ subject: "Hi", body: "one", variables: ["name"] });
  await change({ subject: "Hello " });
  await change({ variables: ["name"] });
  expect(draft.changed).toEqual({ subject: "Hello " });

  // Someone else has changed the body meanwhile.
  await read({ subject: "Hi", body: "two", variables: ["name"] });
  expect(draft.value).toEqual({ subject: "Hello ", body: "two", variables: ["name"] });

  const sent = draft.changed;
  await change({ body: "three" });
  await act(async () => draft.markSaved(sent));
  expect(draft.changed).toEqual({ body: "three" });
  expect(draft.value.subject).toBe("Hello ");

  // The backend has trimmed the subject.
  await read({ subject: "Hello", body: "two", variables: ["name"] });
  expect(draft.value).toEqual({ subject: "Hello", body: "three", variables: ["name"] });
  await change({ body: "two" });
  expect(draft.isDirty).toBe(false);

  // Someone has undone what was saved here, and written on where the old text had been typed back.
  await read({ subject: "Hi", body: "four", variables: ["name"] });
  expect(draft.value).toEqual({ subject: "Hi", body: "four", variables: ["name"] });

  // Typed back while another text was being saved, the old one is a change.
  await change({ body: "five" });
  const sentBody = draft.changed;
  await change({ body: "four" });
  await act(async () => draft.markSaved(sentBody));
  await read({ subject: "Hi", body: "five", variables: ["name"] });
  expect(draft.changed).toEqual({ body: "four" });
});
