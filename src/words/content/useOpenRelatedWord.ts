import { useEffect, useRef } from "react";
import { useNavigate } from "react-router";
import { getWordByText } from "../api/wordService";

/** Opens the page of a word, or the dictionary with it when there is no such word yet. */
export function useOpenRelatedWord() {
  const navigate = useNavigate();
  const wanted = useRef("");
  // Whoever has left by the time the word is found stays where they are.
  useEffect(() => () => void (wanted.current = ""), []);

  const openRelatedWord = async (text: string) => {
    wanted.current = text;
    try {
      const word = await getWordByText(text);
      if (wanted.current !== text) return;
      await navigate(
        word ? `/words/${encodeURIComponent(word.id)}` : `/words?add=${encodeURIComponent(text)}`,
      );
    } catch (error) {
      console.warn("Related word could not be looked up:", error);
    }
  };
  return (text: string) => void openRelatedWord(text);
}
