import { reactive } from 'vue';
import type { Numeric } from '@contract/records/room.ts';
import { pageEvents } from '@/core/events.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';

/**
 * The stars of a page's words. A star changes when the server has confirmed it, and then on all open pages.
 *
 *     const favourites = useFavourite('word_id', thesaurus_id);
 *     favourites.note(word.wordId, word.isFavorite); // for each response with a word
 */
export function useFavourite(
  /** The name of the request field with the word's id. */
  field: 'word_id' | 'wordId',
  thesaurus_id: Numeric = '',
) {
  const stars = reactive(new Map<string, boolean>());
  const underWay = new Set<string>();
  pageEvents.use('favouriteWord', ({ id, isFavorite }) => void stars.set(id, isFavorite));

  const has = (id: Numeric | undefined) => stars.get(String(id)) ?? false;
  return {
    has,
    note: (id: Numeric | undefined, isFavorite = false) => void stars.set(String(id), isFavorite),
    /** Resolves to true if the star has changed. */
    async toggle(id: Numeric) {
      const key = String(id);
      if (underWay.has(key)) return false;
      underWay.add(key);
      try {
        const isFavorite = !has(id);
        const user_id = stored.get('USER_INFO')?.id ?? 0;
        const word = field === 'word_id' ? { user_id, word_id: id } : { user_id, wordId: id };
        const { code } = await (isFavorite
          ? $http.favoriteWord({ ...word, thesaurus_id })
          : $http.unFavoriteWord(word));
        if (code === 200) pageEvents.emit('favouriteWord', { id: key, isFavorite });
        return code === 200;
      } catch {
        return false; // `$http` has already shown a message
      } finally {
        underWay.delete(key);
      }
    },
  };
}
