#include <sphinxbase/prim_type.h>

enum { cepstra = 13, ear_count = 2 };

int open_ears(const char *first, const char *second, const char *features);

/* The cepstra of a take as one of the ears hears it, a hundred a second; to be given back with ckd_free_2d. */
float **listen(int ear, const int16 *sound, int samples, int *frames);
