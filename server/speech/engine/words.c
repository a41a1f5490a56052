/*
 * Compares a recording with all words at once, without dropping unlikely ones early. The score of each word is relative
 * to the score of silence, so the scores can be compared with each other.
 */
#include <stdlib.h>
#include <string.h>
#include <pocketsphinx.h>
#include "pocketsphinx_internal.h"
#include "ear.h"
#include "words.h"

enum { parts = 3, never = -1 << 29 };

/* A third of a sound, as it is pronounced between its neighbours. */
typedef struct { uint16 sound; uint8 stay, go, starts, ends; } state;
static state *states;
static int32 *fits, *best;
static int count, ways;

static void add_sound(acmod_t *model, const char **names, int at, int length)
{
    bin_mdef_t *sounds = model->mdef;
    int id[3], place = length == 1 ? WORD_POSN_SINGLE : at == 0 ? WORD_POSN_BEGIN
                     : at == length - 1 ? WORD_POSN_END : WORD_POSN_INTERNAL;
    for (int i = 0; i < 3; i++)
        id[i] = bin_mdef_ciphone_id(sounds, at + i > 0 && at + i <= length ? names[at + i - 1] : "SIL");
    int sound = bin_mdef_phone_id_nearest(sounds, id[1], id[0], id[2], place);
    uint8 **moves = model->tmat->tp[bin_mdef_pid2tmatid(sounds, sound)];
    for (int i = 0; i < parts; i++)
        states[count++] = (state){ bin_mdef_sseq2sen(sounds, bin_mdef_pid2ssid(sounds, sound), i), moves[i][i],
                                   moves[i][i + 1], at == 0 && i == 0, at == length - 1 && i == parts - 1 };
}

/* Each line has the sounds of one word. */
int learn(acmod_t *model, char *lines)
{
    states = malloc(strlen(lines) * parts * sizeof *states);
    count = ways = 0;
    for (char *line = strtok(lines, "\n"); line; line = strtok(NULL, "\n"), ways++) {
        const char *names[100];
        int length = 0;
        for (char *at = line; at && length < 100; at = strchr(at, ' ')) {
            if (at != line)
                *at++ = 0;
            names[length++] = at;
        }
        for (int i = 0; i < length; i++)
            add_sound(model, names, i, length);
    }
    fits = malloc(count * sizeof *fits);
    best = malloc(ways * sizeof *best);
    return ways;
}

const int32 *weigh(acmod_t *model, int ear, const int16 *sound, int samples)
{
    int frames, silent = parts * bin_mdef_ciphone_id(model->mdef, "SIL");
    float **heard = listen(ear, sound, samples, &frames), **rest = heard;
    acmod_start_stream(model);
    acmod_start_utt(model);
    acmod_set_grow(model, TRUE);
    int usual = model->compallsen;
    model->compallsen = TRUE;
    acmod_process_cep(model, &rest, &frames, TRUE);
    acmod_end_utt(model);
    ckd_free_2d(heard);

    for (int i = 0; i < count; i++)
        fits[i] = never;
    for (int i = 0; i < ways; i++)
        best[i] = never;
    for (; model->n_feat_frame > 0; acmod_advance(model)) {
        int frame = model->output_frame;
        const int16 *cost = acmod_score(model, &frame);
        int silence = cost[silent];
        for (int i = 1; i < parts; i++)
            silence = cost[silent + i] < silence ? cost[silent + i] : silence;
        for (int i = count - 1, way = ways; i >= 0; i--) {
            const state *s = states + i;
            int32 stay = fits[i] - s->stay, come = s->starts ? 0 : fits[i - 1] - s[-1].go;
            fits[i] = (stay > come ? stay : come) + silence - cost[s->sound];
            if (s->ends && fits[i] > best[--way])
                best[way] = fits[i];
        }
    }
    model->compallsen = usual;
    return best;
}
