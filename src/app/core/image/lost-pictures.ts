import { untilDone } from '../api/until-done';

/** Some pictures don't exist: they are given up after about two minutes. */
const MOST_TRIES = 6;

/** A picture that got lost on the way would stay an empty box: browsers never ask for it again. */
export function recallLostPictures(page: Document): void {
  const recalled = new WeakSet<HTMLImageElement>();
  const recall = ({ target: picture }: Event) => {
    if (!(picture instanceof HTMLImageElement) || recalled.has(picture)) return;
    recalled.add(picture);
    let tries = 0;
    const done = untilDone(async () => {
      if (!picture.isConnected || ++tries > MOST_TRIES) return;
      // Setting the address, even the same one, makes the browser fetch the picture again.
      picture.src = String(picture.src);
      await picture.decode();
    });
    // The element may show another picture by then.
    void done.then(() => recalled.delete(picture));
  };
  page.addEventListener('error', recall, { capture: true });
}
