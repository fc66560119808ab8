/** Addresses of pictures, which the backend sends as a list or as the JSON text of one. */
export function readPictures(pictures: string | string[] | null | undefined): string[] {
  if (typeof pictures !== 'string') return pictures ?? [];
  try {
    const list: unknown = JSON.parse(pictures);
    return Array.isArray(list) ? (list as string[]) : [];
  } catch {
    // What belongs to pictures that cannot be read is still worth showing.
    return [];
  }
}
