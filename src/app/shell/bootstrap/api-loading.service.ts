import { Injectable, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';

/** Keeps one loading overlay at hand for the whole run. */
@Injectable({ providedIn: 'root' })
export class ApiLoadingService {
  loading?: HTMLIonLoadingElement;
  private readonly controller = inject(LoadingController);

  async init(): Promise<void> {
    this.loading ??= await this.controller.create({ animated: false, mode: 'ios', duration: 1000 });
  }
}
