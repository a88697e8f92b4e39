import { useNavigate } from "react-router";

/** To where one has come from. A page that was opened in a tab of its own leads to `home`. */
export function useStepBack(home: string): () => void {
  const navigate = useNavigate();
  return () => void (window.history.length > 1 ? navigate(-1) : navigate(home));
}
