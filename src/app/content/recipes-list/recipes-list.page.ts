import { Component, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyPageComponent } from '../../core/error-page/empty-page.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { RecipeEntry, RecipesListLoaderTarget } from './recipes-list.resolver';

/** The recipes that the organisation has picked for the customer, each drawn as one picture. */
@Component({
  selector: 'app-recipes-list',
  imports: [EmptyPageComponent, IonContent, PageHeaderComponent, VarTextPipe],
  template: `
    <app-page-header textKey="recipeListPage.title" />
    <ion-content id="recipe-page">
      <!-- Pictures alone leave a keyboard nothing to scroll by. -->
      <div class="page-blocks" tabindex="0">
        @for (recipe of data().list; track $index) {
          <div id="recipe-page-item" class="recipe-container">
            @if ($lost().includes(recipe)) {
              <p class="card"><img src="img/is-not-photo.svg" alt="" />Рецепт не загрузился</p>
            } @else if (recipe.card_image) {
              <img class="recipe-img card" [src]="recipe.card_image" alt="Рецепт" (error)="lose(recipe)" />
            }
          </div>
        } @empty {
          <app-empty-page
            icon="cook_1"
            heading="Рецептов пока нет"
            [nextStep]="'shop.cart.emptyCartError.acceptLabel' | var_text"
            (nextStepEvent)="navigationService.shop()"
          />
        }
      </div>
    </ion-content>
  `,
  styleUrl: './recipes-list.page.scss',
})
export class RecipesListPage {
  readonly data = input.required<RecipesListLoaderTarget>();

  protected readonly navigationService = inject(NavigationService);
  /** Those whose pictures didn't come. */
  protected readonly $lost = signal<readonly RecipeEntry[]>([]);

  protected lose(recipe: RecipeEntry): void {
    this.$lost.update((lost) => [...lost, recipe]);
  }
}
