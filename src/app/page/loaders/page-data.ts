import { inject } from '@angular/core';
import { Params, ResolveFn } from '@angular/router';
import { catchError, defer, from, ignoreElements, lastValueFrom, map, switchMap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AlertService, ErrorRecord } from '../../core/overlay/alert.service';
import { StartProgressService } from '../../core/start/start-progress.service';
import { LoaderHolder } from './loader-holder';
import { PageLoadingService } from './page-loading.service';

export interface PageRequest {
  /** What the page's address names: `:id` and the like. */
  params: Params;
  /** The customer wants what is true now, not what the phone has kept. */
  isReloading: boolean;
}

/**
 * Holds a navigation until the page's data are there; refused, they end in an alert, and the customer stays where
 * he is. In the route table it stands under `resolve: { data: … }`, and the page takes `data` as an input.
 */
export function pageData<Holder extends LoaderHolder, Answer>(
  holderClass: new () => Holder,
  request: (api: ApiService, about: PageRequest) => Promise<Answer>,
  fill: (holder: Holder, answer: Answer) => void,
): ResolveFn<Holder> {
  return ({ params }) => {
    const alert = inject(AlertService);
    const api = inject(ApiService);
    const pageLoading = inject(PageLoadingService);
    const { started } = inject(StartProgressService);
    const holder = new holderClass();

    const load = (isReloading: boolean) =>
      pageLoading
        .during(() => request(api, { params, isReloading }))
        .pipe(
          map((answer) => {
            fill(holder, answer);
            holder.setLoader(() => lastValueFrom(load(true), { defaultValue: null }));
            return holder;
          }),
          // Ends without a value, which calls the navigation off.
          catchError((error: ErrorRecord) => defer(() => alert.error(error)).pipe(ignoreElements())),
        );
    return from(started.ready()).pipe(switchMap(() => load(false)));
  };
}
