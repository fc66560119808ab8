// Offers `resizeFile` to everything that runs in the page: photos are shrunk before anybody sends or shows them.
{
  // Phones give a canvas no more than this; beyond it, it stays empty without a word.
  const MAX_AREA = 5_000_000;
  const MAX_SIDE = 4096;

  /** The page answers taps between two steps. */
  const nextTask = () => new Promise((resolve) => setTimeout(resolve));

  const imageLoader = async (file) => {
    const picture = new Image();
    const address = URL.createObjectURL(file);
    try {
      await new Promise((resolve, reject) => {
        picture.onload = resolve;
        picture.onerror = () => reject(picture);
        picture.src = address;
      });
    } finally {
      URL.revokeObjectURL(address);
    }
    return picture;
  };

  /** Takes the memory of the old picture back at once: two large ones are too many for a small phone. */
  const redraw = (picture, width, height) => {
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    canvas.getContext('2d').drawImage(picture, 0, 0, width, height);
    Object.assign(picture, { src: '', width: 1, height: 1 });
    return canvas;
  };

  const protect = (picture) => {
    const { width, height } = picture;
    const ratio = Math.max(width, height) / Math.min(width, height);
    let long = Math.floor(Math.sqrt(MAX_AREA * ratio));
    let short = Math.floor(MAX_AREA / Math.sqrt(MAX_AREA * ratio));
    if (long > MAX_SIDE) [long, short] = [MAX_SIDE, Math.round(MAX_SIDE / ratio)];
    if (Math.max(width, height) <= long) return picture;
    return width > height ? redraw(picture, long, short) : redraw(picture, short, long);
  };

  /** Halves the picture again and again: shrunk at once, it would lose its fine lines. */
  const resize = async (original, width, height) => {
    await nextTask();
    let picture = protect(original);
    const steps = Math.ceil(Math.log2(picture.width / width));
    for (let step = steps - 1; step >= 0; step--) {
      await nextTask();
      picture = redraw(picture, width * 2 ** step, height * 2 ** step);
    }
    return picture;
  };

  let lastResize = Promise.resolve();

  /** Gives a canvas of this width, or the picture itself when it is no wider. Fails with the unreadable picture. */
  window.resizeFile = (file, width) => {
    const result = lastResize.then(async () => {
      const picture = await imageLoader(file);
      return resize(picture, width, Math.round((width * picture.height) / picture.width));
    });
    // One at a time; and whoever waits must not keep the picture of the one before.
    lastResize = result.then(
      () => {},
      () => {},
    );
    return result;
  };
}
