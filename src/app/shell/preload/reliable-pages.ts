import { Type, inject } from '@angular/core';
import { Routes } from '@angular/router';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';

/** The same pages, but one that could not be fetched is tried again, and the customer is told if it stays away. */
export function reliablePages(routes: Routes): Routes {
  return routes.map((route) => {
    const fetchPage = route.loadComponent as (() => Promise<Type<unknown>>) | undefined;
    if (!fetchPage) return route;
    const loadComponent = async () => {
      const page = await inject(CodeLoaderService).load(fetchPage);
      // Keeps the customer on the page where he is.
      if (!page) throw new Error(`The page "${route.path}" could not be fetched`);
      return page;
    };
    return { ...route, loadComponent };
  });
}
