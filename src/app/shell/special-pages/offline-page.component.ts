import { Component } from '@angular/core';

@Component({ selector: 'app-offline-page', template: '' })
export class OfflinePageComponent {}
