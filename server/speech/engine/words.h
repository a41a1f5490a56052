#include "acmod.h"

int learn(acmod_t *model, char *lines);
const int32 *weigh(acmod_t *model, int ear, const int16 *sound, int samples);
