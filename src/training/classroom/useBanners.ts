import { ref } from 'vue';
import { $http } from '@/core/http.ts';

/** The pictures of the organiser's banners. */
export function useBanners() {
  const banners = ref<string[]>([]);
  void $http.getBanner().then(({ code, data }) => {
    if (code === 200) banners.value = data.filter(({ status }) => status).map(({ img }) => img);
  });
  return banners;
}
