/*
 * Checks that `OrgService` compares the page's organisation id with the known lists at each
 * reading, not once at creation.
 */
import { TestBed } from '@angular/core/testing';
import { GlobalWindowToken } from '../start/tokens';
import { OrgService } from './org.service';
import { organizationIds } from './organization-ids';

it('follows the organisation of the page', () => {
  // The same object is changed throughout, while the service is created only once.
  const page = { ORGANIZATION_ID: '' };
  TestBed.configureTestingModule({ providers: [{ provide: GlobalWindowToken, useValue: page }] });
  const orgService = TestBed.inject(OrgService);
  expect([orgService.isDorrisk, orgService.isKetto, orgService.isRibellonOrRibellonPyrelle]).toEqual([
    false,
    false,
    false,
  ]);

  for (const id of organizationIds.dorrisk) {
    page.ORGANIZATION_ID = id;
    expect([orgService.isDorrisk, orgService.isKetto]).toEqual([true, false]);
  }
  // This id belongs to the joint check but not to `isRibellon` alone.
  page.ORGANIZATION_ID = organizationIds.ribellonPyrelle[0];
  expect([orgService.isRibellonOrRibellonPyrelle, orgService.isRibellon, orgService.isDorrisk]).toEqual([
    true,
    false,
    false,
  ]);

  // Ids are compared with regard to case.
  page.ORGANIZATION_ID = organizationIds.ketto[0].toUpperCase();
  expect(orgService.isKetto).toBe(false);
});
