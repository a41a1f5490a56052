#include <sphinxbase/prim_type.h>

enum { cepstra = 13, ear_count = 2 };

int open_ears(const char *first, const char *second, const char *features);

/* Returns the cepstra of a recording according to one of the ears, a hundred a second. Free them with ckd_free_2d. */
float **listen(int ear, const int16 *sound, int samples, int *frames);
