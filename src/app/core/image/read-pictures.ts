import { json, list, text } from '../api/read';

/** Addresses of pictures, which the backend sends as a list or as the JSON text of one. */
export const readPictures = json(list(text));
