/*
 * Puts a video service's player into a frame and ties it to the showing of its page. When the page
 * appears the frame gets its address, and when it goes the address is taken away. Events of other
 * pages change nothing.
 */
import { keepInside } from '../../../markup/foreign-markup';
import type { VideoProps } from '../../records/display-props';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';
import { getVideoSrc, isYoutube } from './video-address';
import { watchPlayer } from './youtube-player';

/** A film from one of two video services. It loads only while its page is to be seen. */
export class VideoElementComponent extends WidgetElementComponent<VideoProps> {
  /**
   * The frame starts without an address, so nothing is loaded before the page is shown.
   */
  private readonly frame = makeElement('iframe', {
    id: `frame-${this.getElementId()}`,
    title: this.props.label || 'Видео',
    width: this.props.size.width,
    height: this.props.size.height,
    frameborder: 0,
    allow: 'accelerometer; autoplay; clipboard-write; encrypted-media; gyroscope; picture-in-picture',
    allowfullscreen: true,
  });

  protected createElementContent(): HTMLElement {
    keepInside(this.frame);
    return makeElement('div', {}, this.frame);
  }

  protected override listen(): void {
    this.listeners.hear(this.page.widget, 'togglePage', ({ pageId, visible }) => {
      if (pageId !== this.page.id) return;
      if (visible) this.addVideoSrc();
      else this.removeVideoSrc();
    });
  }

  private addVideoSrc(): void {
    const { video } = this.props;
    const src = getVideoSrc(video);
    // A link to neither service gives no address, and the frame stays empty.
    if (!src) return;
    this.frame.src = src;
    // Comes after the address, because YouTube's script works with a player that is already in the
    // frame. Without repeating or a ban on pausing there is nothing to watch for.
    if (isYoutube(video.link) && (video.repeat || video.playerDisabled)) watchPlayer(this.frame, video);
  }

  private removeVideoSrc(): void {
    this.frame.removeAttribute('src');
  }
}
