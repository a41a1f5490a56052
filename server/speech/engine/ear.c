/*
 * The app records MP3 at 16 kbit/s. This removes everything above 5,600 Hz and leaves gaps in faint sounds, so that a
 * quiet "o" looks like an "l". The small neural networks in this file ("ears") were trained with many voices to restore
 * what is missing. They turn the sound into the cepstra that the engine would have computed from the microphone itself.
 * The two ears were trained separately and make different mistakes, so together they make fewer. The second ear also
 * uses the average of the whole recording. That describes the speaker and the microphone, and makes children sound like
 * adults.
 */
#include <math.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <pocketsphinx.h>
#include <sphinxbase/fe.h>
#include "ear.h"

enum { bands = 25, width = 256 };

/*
 * Before the average is subtracted, it is reduced as if the recording had this many more frames of 0. A single word is
 * too short to separate the sound of the microphone from the word itself.
 */
enum { known_frames = 400 };

/*
 * A layer combines `in` values of each of `moments` frames into `out` values. The frames are `apart` frames from each
 * other.
 */
typedef struct { int moments, apart, in, out; float *weights, *bias; } layer;
typedef struct { float *usual, *spread; layer first, whole, second, third, fourth, last, direct; } ear;
static ear ears[ear_count];
static fe_t *spectrum;

/*
 * Tables are stored as 16-bit numbers with one step size per table. A step size of 0 means that the ear does not have
 * this table.
 */
static float *read_table(FILE *file, int count)
{
    float step;
    int16 value;
    if (fread(&step, sizeof step, 1, file) != 1 || step == 0)
        return NULL;
    float *table = malloc(count * sizeof *table);
    for (int i = 0; i < count; i++)
        table[i] = fread(&value, sizeof value, 1, file) == 1 ? value * step : 0;
    return table;
}

static int open_ear(ear *e, const char *path)
{
    *e = (ear){ .first = { 9, 1, bands, width }, .whole = { 1, 1, width, width }, .second = { 3, 3, width, width },
                .third = { 3, 6, width, width }, .fourth = { 1, 1, width, width }, .last = { 1, 1, width, cepstra },
                .direct = { 1, 1, bands, cepstra } };
    layer *layers[] = { &e->first, &e->whole, &e->second, &e->third, &e->fourth, &e->last, &e->direct };
    FILE *file = fopen(path, "rb");
    if (!file)
        return 0;
    e->usual = read_table(file, bands);
    e->spread = read_table(file, bands);
    for (int i = 0; i < sizeof layers / sizeof *layers; i++) {
        layers[i]->weights = read_table(file, layers[i]->moments * layers[i]->in * layers[i]->out);
        layers[i]->bias = read_table(file, layers[i]->out);
    }
    fclose(file);
    return 1;
}

int open_ears(const char *first, const char *second, const char *features)
{
    cmd_ln_t *config = cmd_ln_init(NULL, ps_args(), TRUE, "-logspec", "yes", "-remove_silence", "no",
                                   "-remove_noise", "no", NULL);
    if (!open_ear(ears, first) || !open_ear(ears + 1, second) ||
        !cmd_ln_parse_file_r(config, ps_args(), features, FALSE))
        return 0;
    cmd_ln_set_int_r(config, "-lifter", 0); /* only for cepstra */
    spectrum = fe_init_auto_r(config);
    return spectrum != NULL;
}

/*
 * Adds the output of a layer for `from` to `to`. Values of 0 are skipped, and the others are processed four at a time.
 */
static void apply(const layer *l, const float *from, float *to, int frames)
{
    static const float nothing[width];
    const float *rows[3 * width + 4];
    float values[3 * width + 4];

    for (int t = 0; t < frames; t++) {
        float *restrict sum = to + t * l->out;
        int count = 0;
        for (int o = 0; o < l->out; o++)
            sum[o] += l->bias[o];
        for (int m = 0; m < l->moments; m++) {
            int at = t + (m - l->moments / 2) * l->apart;
            if (at < 0 || at >= frames)
                continue;
            for (int i = 0; i < l->in; i++)
                if (from[at * l->in + i] != 0) {
                    values[count] = from[at * l->in + i];
                    rows[count++] = l->weights + (m * l->in + i) * l->out;
                }
        }
        while (count % 4) {
            values[count] = 0;
            rows[count++] = nothing;
        }
        for (int i = 0; i < count; i += 4) {
            const float a = values[i], b = values[i + 1], c = values[i + 2], d = values[i + 3];
            const float *p = rows[i], *q = rows[i + 1], *r = rows[i + 2], *s = rows[i + 3];
            for (int o = 0; o < l->out; o++)
                sum[o] += a * p[o] + b * q[o] + c * r[o] + d * s[o];
        }
    }
}

/* Adds the output of a layer to the values that are already known. */
static void extend(const layer *l, float *known, float *room, int frames)
{
    if (!l->weights)
        return;
    apply(l, known, room, frames);
    for (int i = 0; i < frames * width; i++) {
        known[i] += fmaxf(room[i], 0);
        room[i] = 0;
    }
}

float **listen(int which, const int16 *sound, int samples, int *frames)
{
    const ear *e = ears + which;
    const int16 *rest = sound;
    size_t left = samples;
    int32 most = samples / 160 + 3, count = most, ending;
    float **bandwise = (float **)ckd_calloc_2d(most, bands, sizeof(float));
    fe_start_stream(spectrum);
    fe_start_utt(spectrum);
    fe_process_frames(spectrum, &rest, &left, bandwise, &count, NULL);
    fe_end_utt(spectrum, bandwise[count], &ending);

    float *input = bandwise[0], *known = calloc(count * width, sizeof *known), *room = calloc(count * width, sizeof *room);
    for (int i = 0; i < count * bands; i++)
        /* Levels below the noise of any room contain no information. */
        input[i] = (logf(expf(input[i]) + 30) - e->usual[i % bands]) / e->spread[i % bands];
    apply(&e->first, input, known, count);
    for (int i = 0; i < count * width; i++)
        known[i] = fmaxf(known[i], 0);
    if (e->whole.weights) {
        float average[width] = { 0 }, found[width] = { 0 };
        for (int i = 0; i < count * width; i++)
            average[i % width] += known[i] / count;
        apply(&e->whole, average, found, 1);
        for (int i = 0; i < count * width; i++)
            room[i] = found[i % width];
    }
    extend(&e->second, known, room, count);
    extend(&e->third, known, room, count);
    extend(&e->fourth, known, room, count);

    float **heard = (float **)ckd_calloc_2d(count, cepstra, sizeof(float));
    apply(&e->last, known, heard[0], count);
    apply(&e->direct, input, heard[0], count);
    for (int c = 0; c < cepstra; c++) {
        float sum = 0;
        for (int t = 0; t < count; t++)
            sum += heard[t][c];
        for (int t = 0; t < count; t++)
            heard[t][c] -= sum / (known_frames + count);
    }
    free(known);
    free(room);
    ckd_free_2d(bandwise);
    *frames = count;
    return heard;
}
