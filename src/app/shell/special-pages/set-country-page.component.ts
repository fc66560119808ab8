import { Component } from '@angular/core';

@Component({ selector: 'app-set-country-page', template: '' })
export class SetCountryPageComponent {}
