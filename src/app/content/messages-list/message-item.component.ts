/*
 * Prepares one message for its bubble: its date, cover picture, photos and button. All of them are
 * computed from the `message` input, so they follow when it changes. A tap on the button does
 * nothing here but hand the action to the parent through `emitCloseModal`.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { registerLocaleData } from '@angular/common';
import russian from '@angular/common/locales/ru';
import { ImageService } from '../../core/image/image.service';
import { PlatformService } from '../../core/platform/platform.service';
import { readBackendDate } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { LinkyTextExtPipe } from '../../core/texts/linky-text-ext.pipe';
import type { NavigationActionRequest } from '../../page/navigation-action/navigation-action-request';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { FormatOrderHeaderPipe } from './format-order-header.pipe';
import type { PushMessage } from './push-message';

// Gives the date pipe the Russian names of the months.
registerLocaleData(russian);
/**
 * Made by hand with its locale, outside the class, so all bubbles share one pipe.
 */
const dates = new DatexPipe('ru');

/** One message as a bubble: the café's on the left, the customer's own feedback on the right. */
@Component({
  selector: 'app-message-item',
  imports: [FormatOrderHeaderPipe, LinkyTextExtPipe],
  templateUrl: './message-item.component.html',
  styleUrl: './message-item.component.scss',
})
export class MessageItemComponent {
  readonly message = input.required<PushMessage>();
  /** Asks to close the list, and then to do what the message's button stands for. */
  readonly emitCloseModal = output<NavigationActionRequest>();

  private readonly imageService = inject(ImageService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly platformService = inject(PlatformService);

  protected readonly stars = [1, 2, 3, 4, 5];
  /**
   * Each bubble has its own, and starts with the full picture closed.
   */
  protected readonly $showFullImg = signal(false);

  protected readonly $date = computed(() => {
    const date = readBackendDate(this.message().created_at);
    // Where no date can be read from `created_at`, the bubble gets an empty text instead of a
    // failing format.
    return date instanceof Date ? dates.transform(date, 'd MMMM y, HH:mm') : '';
  });
  /**
   * A quarter of the platform's width serves as the height: 100 for a width of 400.
   */
  protected readonly $imageUrl = computed(() =>
    this.imageService.resizeCoverH({
      height: this.platformService.width / 4,
      url: this.message().push_image_url,
    }),
  );
  /**
   * Images without an address are left out, as `flatMap` drops the empty array. The preview is
   * asked for in reduced measures, for example 100 by 75 for a photo of 640 by 480, and the full
   * picture in its own. Width and height go along unreduced.
   */
  protected readonly $photos = computed(() =>
    this.message().images.flatMap(({ src: url, width, height }) =>
      url
        ? {
            preview: this.imageService.resizeCover({
              ...this.libraryFunctionService.getCorrectgabarites(width, height),
              url,
            }),
            full: this.imageService.resizeCover({ width, height, url }),
            width,
            height,
          }
        : [],
    ),
  );

  protected clickButton(): void {
    const { push_button_action_code, push_button_action_params, push_button_title } = this.message();
    // Meant for messages that have a button: the exclamation marks check nothing at run time, so a
    // missing code or title would be passed on as it is.
    this.emitCloseModal.emit({
      action: push_button_action_code!,
      action_param: push_button_action_params,
      title: push_button_title!,
    });
  }
}
