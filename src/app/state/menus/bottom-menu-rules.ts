import { MenuItem } from './menu-item';

interface BottomMenuRule {
  /** The action whose entry is replaced. */
  replaced: string;
  by: Pick<MenuItem, 'action' | 'class' | 'title'>;
}

/** At a table the customer needs the waiter more than his profile. */
export const BottomMenuRules: Readonly<Record<'waiter' | 'profile', BottomMenuRule>> = {
  waiter: {
    replaced: 'profile',
    by: { action: 'call_waiter', class: 'app-icon-dinner', title: 'Официант' },
  },
  profile: {
    replaced: 'call_waiter',
    by: { action: 'profile', class: 'app-icon-user', title: 'Профиль' },
  },
};
