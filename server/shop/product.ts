import type { FeeProduct } from '../../contract/records/event.ts';
import { keptRecord } from '../store/index.ts';

export const entryFee: FeeProduct = {
  id: '71',
  productName: '电竞巡回赛报名费',
  flag: 'tavr_match_kelt_tour',
  isExpired: 0,
  productDetails: [
    { tproductName: '电竞巡回赛报名费', price: 98, sku: 'KELT-TOUR', activityType: 7, handType: '1' },
  ],
};

/** The id of the event that is free at the moment, or 0. */
export const offers = keptRecord('offers', { freeEvent: 0 });
