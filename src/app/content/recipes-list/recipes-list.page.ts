/*
 * Draws the picture of each recipe in the resolved data, or an empty page with a way to the shop
 * if there are none. The page keeps one piece of state, the recipes whose pictures failed to load.
 * The events of the img elements change it through mark(), and the template reads it to swap a
 * picture for a notice and back.
 */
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
            @let isLost = $lost().includes(recipe);
            @if (isLost) {
              <p class="card"><img src="img/is-not-photo.svg" alt="" />Рецепт не загрузился</p>
            }
            @if (recipe.card_image) {
              <!-- Stays when it is lost, as the app asks for it again. -->
              <img
                class="recipe-img card"
                alt="Рецепт"
                [hidden]="isLost"
                [src]="recipe.card_image"
                (error)="mark(recipe, true)"
                (load)="mark(recipe, false)"
              />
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
  /**
   * Required, as the template reads its list in the first rendering.
   */
  readonly data = input.required<RecipesListLoaderTarget>();

  protected readonly navigationService = inject(NavigationService);
  /** Those whose pictures didn't come. */
  protected readonly $lost = signal<readonly RecipeEntry[]>([]);

  /**
   * Takes the recipe out before it may add it again, so it is listed at most once however often
   * its picture fails. With [a, b] lost, another failure of a gives [b, a], and a late success of
   * a gives [b].
   */
  protected mark(recipe: RecipeEntry, isLost: boolean): void {
    // Recipes are told apart by identity, since a picture's address may be absent or occur twice.
    // The signal needs a new array to notice the change.
    this.$lost.update((lost) => [...lost.filter((other) => other !== recipe), ...(isLost ? [recipe] : [])]);
  }
}
