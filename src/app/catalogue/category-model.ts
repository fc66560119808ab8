/*
 * Renames a category's active and hidden to is_active and is_hidden, and copies its other fields
 * unchanged.
 */
import type { Category, CategoryData } from '../core/api/records/category';

export function toCategory({ active, hidden, ...category }: CategoryData): Category {
  return { ...category, is_active: active, is_hidden: hidden };
}
