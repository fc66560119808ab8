import { Component } from '@angular/core';

@Component({ selector: 'app-redirect-update-page', template: '' })
export class RedirectUpdatePageComponent {}
