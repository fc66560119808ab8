/*
 * Tests when a waiting request goes out, and what a form looks like when it is sent. The first
 * test replaces the helper and the platform with stubs; the second lets `HttpService` run against
 * Angular's testing backend.
 */
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { PlatformService } from '../platform/platform.service';
import { ApiHelperService } from './api-helper.service';
import { ApiService } from './api.service';
import { HttpService } from './http.service';

describe('ApiService', () => {
  it('sends nothing that waits before the address and the device are known', async () => {
    // Assigned inside the promise's callback, which the compiler cannot follow, hence the `!`.
    // Until the test calls it, the helper counts as not ready.
    let finishStart!: () => void;
    const helper = {
      ready: () => new Promise<void>((resolve) => (finishStart = resolve)),
      postCached: vi.fn(),
    };
    const platform = { ready: () => Promise.resolve(), width: 390, height: 844 };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiHelperService, useValue: helper },
        { provide: PlatformService, useValue: platform },
      ],
    });
    const products = TestBed.inject(ApiService).productList({ city_id: '1' });
    // Lets pending promise callbacks run, so that a request sent too early would show up in the
    // next check.
    await Promise.resolve();
    expect(helper.postCached).not.toHaveBeenCalled();
    finishStart();
    await products;
    // `force: true` is the default of `productList`, and the sizes are those of the platform stub.
    expect(helper.postCached).toHaveBeenCalledWith({
      url: 'product-list-no-auth-hierarchical',
      requestData: { city_id: '1', device_screen_width: 390, device_screen_height: 844 },
      force: true,
    });
  });
});

describe('HttpService', () => {
  it('leaves the type of a picture’s form to the browser, which knows its boundary', () => {
    TestBed.configureTestingModule({ providers: [provideHttpClientTesting()] });
    const form = new FormData();
    // Not awaited, because the test never answers the request.
    void TestBed.inject(HttpService).post({ url: '/upload-image', data: form, headers: { AppVersion: '1' } });
    const { request } = TestBed.inject(HttpTestingController).expectOne('/upload-image');
    expect(request.body).toBe(form);
    // Angular can also derive a type from the body, so both the set header and the derived one
    // have to be absent.
    expect(request.headers.has('Content-Type') || request.detectContentTypeHeader()).toBeFalsy();
  });
});
