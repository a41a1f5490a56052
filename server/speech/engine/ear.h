#include <sphinxbase/prim_type.h>

enum { cepstra = 13 };

int open_ear(const char *weights, const char *features);

/* The cepstra of a take, a hundred a second; to be given back with ckd_free_2d. */
float **listen(const int16 *sound, int samples, int *frames);
