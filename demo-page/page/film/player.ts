/** Plays the script by which a page hears of the films in its frames; the films are those of the page beside it. */
interface Change {
  data: number;
  target: Player;
}

class Player {
  private readonly frame: HTMLIFrameElement;

  constructor(frame: HTMLIFrameElement, { events }: { events: { onStateChange: (change: Change) => void } }) {
    this.frame = frame;
    window.addEventListener('message', ({ source, data }: MessageEvent<{ film?: number }>) => {
      if (source === frame.contentWindow && typeof data.film === 'number')
        events.onStateChange({ data: data.film, target: this });
    });
  }

  playVideo(): void {
    this.frame.contentWindow?.postMessage('play', '*');
  }
}

const page = window as Window & { YT?: { Player: typeof Player }; onYouTubeIframeAPIReady?: () => void };
page.YT = { Player };
page.onYouTubeIframeAPIReady?.();
