import { takeOrders } from '../thread.ts';
import { patternOf } from './likeness.ts';

takeOrders(patternOf);
