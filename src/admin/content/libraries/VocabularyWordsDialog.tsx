/*
 * Lets the listed words be ticked in or out of a vocabulary and saves the changes. Only changes
 * are held: ticks maps a word's id to its new state, and withTicks lays them over the vocabulary
 * to give the set behind the checkboxes and the save button's count. The search narrows the rows
 * on show without touching the ticks, so a change is still saved when its row is filtered out. A
 * successful save closes the dialog.
 */
import { useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Checkbox } from "@/ui/Checkbox";
import { Dialog } from "@/ui/Dialog";
import { GrowingList } from "@/ui/GrowingList";
import type { Load } from "@/ui/load";
import { Loaded } from "@/ui/Loaded";
import { SearchInput } from "@/ui/SearchInput";
import type { VocabularyList, WordV2 } from "@/words/api/records";
import { vocabularyWordsWrite, withTicks, type WordTicks } from "../api/vocabularies";

/**
 * Cuts at the first Chinese or Latin separator or line break, so "苹果；苹果树" gives "苹果". The limit of
 * 1 makes split return just that piece.
 */
const firstPiece = (text: string | null | undefined) => text?.split(/[；;，,\n]/, 1)[0];

/**
 * A card translation goes before translation, and that before definition. definition is used when
 * the whole translation is empty, not when only its first piece is.
 */
const hintOf = ({ card_translations, translation, definition }: WordV2): string =>
  card_translations?.[0]?.translation_zh || firstPiece(translation || definition) || "";

interface VocabularyWordsDialogProps {
  vocabulary: VocabularyList;
  words: Load<WordV2[]>;
  onClose: () => void;
}

/** Only some of all words can be listed; those of the vocabulary that are not stay in it. */
export function VocabularyWordsDialog(props: VocabularyWordsDialogProps) {
  const { vocabulary, words, onClose } = props;
  const { t } = useI18n();
  // An entry remains when a word is ticked and then unticked again. The size therefore tells
  // whether anything was touched, not whether the outcome differs, and from the first touch on the
  // dialog is no longer dismissible.
  const [ticks, setTicks] = useState<WordTicks>(new Map());
  const [search, setSearch] = useState("");
  const save = useAction(vocabularyWordsWrite, {
    done: t("admin.vocabularies.updated"),
    failed: messageFirst("保存失败"),
    onDone: onClose,
  });
  // Builds a new Map, because React skips the render when the state is the same object. The old
  // entry is taken out before set, which moves the id to the end: touching a, b and a again leaves
  // b, a.
  const toggle = (id: string, isChosen: boolean) =>
    setTicks((current) =>
      new Map([...current].filter(([other]) => other !== id)).set(id, isChosen),
    );
  const chosen = new Set(withTicks(vocabulary, ticks));
  const wanted = search.toLowerCase();
  // Searches the word and its hint together, whatever the case. An empty search is contained in
  // any text and so finds all words.
  const isFound = (word: WordV2) =>
    `${word.word ?? ""} ${hintOf(word)}`.toLowerCase().includes(wanted);
  return (
    <Dialog
      open
      onOpenChange={onClose}
      dismissible={ticks.size === 0}
      title={t("admin.vocabularies.editDialogTitle", { name: vocabulary.name ?? "" })}
      footer={
        <>
          <Button variant="outline" onClick={onClose}>
            {t("common.cancel")}
          </Button>
          <Button busy={save.busy} onClick={() => save.run({ id: vocabulary.id, ticks })}>
            {t("admin.vocabularies.save", { count: chosen.size })}
          </Button>
        </>
      }
    >
      <div className="sticky top-0 z-1 bg-popover pt-1 pb-3">
        <SearchInput
          placeholder={t("admin.vocabularies.searchWords")}
          restMs={0}
          value={search}
          onSearch={setSearch}
        />
      </div>
      <Loaded query={words}>
        {(all) => {
          const found = all.filter(isFound);
          return found.length === 0 ? (
            <p className="py-8 text-center text-muted-foreground">
              {t("admin.vocabularies.noWords")}
            </p>
          ) : (
            <GrowingList items={found}>
              {(word) => (
                <Checkbox
                  label={
                    <>
                      <strong className="font-semibold">{word.word}</strong>{" "}
                      <span className="text-sm text-muted-foreground">{hintOf(word)}</span>
                    </>
                  }
                  checked={chosen.has(word.id)}
                  onCheckedChange={(isChosen) => toggle(word.id, isChosen)}
                />
              )}
            </GrowingList>
          );
        }}
      </Loaded>
    </Dialog>
  );
}
