/*
 * Renders the root component with an empty route table and checks that its template holds an
 * ion-router-outlet, without which the router has nowhere to draw a page.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AppRootComponent } from './app-root.component';

it('draws the place where pages appear', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), provideIonicAngular()] });
  const root = TestBed.createComponent(AppRootComponent);
  await root.whenStable();
  expect((root.nativeElement as HTMLElement).querySelector('ion-router-outlet')).not.toBeNull();
});
