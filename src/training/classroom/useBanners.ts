import { computed } from 'vue';
import { $http } from '@/core/http.ts';
import { useLoad } from '@/widgets/loading/useLoad.ts';

/** The pictures of the organiser's banners. */
export function useBanners() {
  const banners = useLoad(() => $http.getBanner());
  return computed(() => (banners.data ?? []).filter(({ status }) => status).map(({ img }) => img));
}
