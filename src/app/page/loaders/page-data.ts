import { inject } from '@angular/core';
import { Params, ResolveFn } from '@angular/router';
import { EMPTY, Observable, catchError, defer, from, lastValueFrom, map, switchMap } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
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
 * Holds a navigation until the page's data are there. Without them the customer is offered another try, and else stays
 * where he is. In the route table it stands under `resolve: { data: … }`, and the page takes `data` as an input.
 */
export function pageData<Holder extends LoaderHolder, Answer>(
  holderClass: new () => Holder,
  request: (api: ApiService, about: PageRequest) => Promise<Answer>,
  fill: (holder: Holder, answer: Answer) => void,
): ResolveFn<Holder> {
  return ({ params }) => {
    const alertService = inject(AlertService);
    const apiService = inject(ApiService);
    const pageLoadingService = inject(PageLoadingService);
    const { started } = inject(StartProgressService);
    const holder = new holderClass();

    const load = (isReloading: boolean): Observable<Holder> =>
      pageLoadingService
        .during(() => request(apiService, { params, isReloading }))
        .pipe(
          map((answer) => {
            fill(holder, answer);
            holder.setLoader(() => lastValueFrom(load(true), { defaultValue: null }));
            return holder;
          }),
          catchError((error: unknown) =>
            defer(() => alertService.error(error, true)).pipe(
              // Without a value the navigation is called off.
              switchMap((answer) => (answer === 'repeat' ? load(isReloading) : EMPTY)),
            ),
          ),
        );
    return from(started.ready()).pipe(switchMap(() => load(false)));
  };
}
