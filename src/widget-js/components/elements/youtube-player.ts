import { getAddress } from '../../constants/addresses';
import { makeElement } from '../../services/make-element';

interface Player {
  playVideo(): void;
}

interface PlayerApi {
  Player: new (
    frame: HTMLIFrameElement,
    options: { events: { onStateChange: (change: { data: number; target: Player }) => void } },
  ) => Player;
}

const ENDED = 0;
const PAUSED = 2;

const page = window as Window & { YT?: PlayerApi; onYouTubeIframeAPIReady?: () => void };
let api: Promise<PlayerApi> | undefined;

/** The video service's own script, which says when it is ready through a function of the page. */
function loadApi(): Promise<PlayerApi> {
  return new Promise((resolve) => {
    if (page.YT) return resolve(page.YT);
    const { onYouTubeIframeAPIReady: tellOthers } = page;
    page.onYouTubeIframeAPIReady = () => {
      tellOthers?.();
      resolve(page.YT!);
    };
    document.head.append(makeElement('script', { src: getAddress('youtubeApiUrl') }));
  });
}

/** Starts a film again when it has ended, or when somebody has paused one that isn't to be paused. */
export function watchPlayer(
  frame: HTMLIFrameElement,
  { repeat, playerDisabled }: { repeat: boolean; playerDisabled: boolean },
): void {
  api ??= loadApi();
  void api.then(({ Player }) => {
    new Player(frame, {
      events: {
        onStateChange: ({ data, target }) => {
          if ((data === ENDED && repeat) || (data === PAUSED && playerDisabled)) target.playVideo();
        },
      },
    });
  });
}
