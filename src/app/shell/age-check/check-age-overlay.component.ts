import { Component } from '@angular/core';

@Component({ selector: 'app-check-age-overlay', template: '' })
export class CheckAgeOverlayComponent {}
