// Runs in the browser: fills the device's store and times answers that come from it.
import '@angular/compiler';
import { provideHttpClient } from '@angular/common/http';
import { provideZonelessChangeDetection } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { ApiHelperService } from '../src/app/core/api/api-helper.service';
import { CacheService } from '../src/app/core/api/cache.service';
import { answerKey } from '../src/app/core/api/answer-cache.service';
import { AuthService } from '../src/app/core/auth/auth.service';
import { PreferencesPlugin } from '../src/app/core/platform/preferences.plugin';
import { SetData } from '../src/app/state/app-settings/app-settings.state';
import { Store } from '../src/app/state/store/store';

const operation = 'shop-product-list-page';
const body = (number) => ({ category_id: String(number), order_time: null });

/** Products as a catalogue page gets them, until the answer has the size. */
function answerOf(size) {
  const answer = { success: true, product_list: {} };
  for (let id = 1; JSON.stringify(answer).length < size; id++) {
    answer.product_list[id] = {
      id: String(id),
      name: `Капучино с корицей ${id}`,
      description: 'Двойной эспрессо, взбитое молоко и корица.',
      price: 210 + id,
      features: [
        { name: 'S', price: 210 },
        { name: 'L', price: 290 },
      ],
      raw_image_url: `https://pictures.example/products/${id}.jpg`,
    };
  }
  return answer;
}

window.measure = async ({ answers, size, hits }) => {
  const loggedOut = { isLogged: false, getToken: () => '', ready: () => Promise.resolve() };
  const { injector } = await createApplication({
    providers: [
      provideZonelessChangeDetection(),
      provideHttpClient(),
      { provide: AuthService, useValue: loggedOut },
    ],
  });
  injector.get(Store).dispatch(SetData({ data: { cache_ttl: 3600 } }));
  const api = injector.get(ApiHelperService);
  await api.ready();

  const cache = injector.get(CacheService);
  const response = answerOf(size);
  for (let number = 0; number < answers; number++) {
    await cache.set(answerKey(operation, body(number)), { cacheStart: Date.now(), response });
  }

  // The store's own work is not ours: it is taken off every hit.
  const preferences = injector.get(PreferencesPlugin);
  const read = preferences.get.bind(preferences);
  let readTime = 0;
  preferences.get = async (options) => {
    const start = performance.now();
    const result = await read(options);
    readTime += performance.now() - start;
    return result;
  };
  const times = [];
  for (let hit = 0; hit < hits; hit++) {
    readTime = 0;
    const start = performance.now();
    await api.postCached({ url: operation, requestData: body((hit * 7) % answers) });
    times.push(performance.now() - start - readTime);
  }
  return times;
};
