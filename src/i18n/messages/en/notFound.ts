export const notFound = {
  "notFound.adminNoteDescription":
    "This could mean that the AI hasn't implemented this page yet. Ask it to implement it in the chat.",
  "notFound.adminNoteTitle": "Admin Note",
  "notFound.description": 'The page "{{page}}" could not be found in this application.',
  "notFound.goHome": "Go Home",
  "notFound.title": "Page Not Found",
} as const;
