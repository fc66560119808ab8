import { Component } from '@angular/core';

@Component({ selector: 'app-left-menu', template: '' })
export class LeftMenuComponent {}
