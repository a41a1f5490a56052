/*
 * The app records MP3 of 16 kbit/s. Nothing above 5,600 Hz is left in it, and whatever is faint has holes, so that a
 * quiet "o" looks like an "l". This small network has learnt from many voices what was there before. It turns the
 * sound into the cepstra that the engine would have had of the microphone itself.
 */
#include <math.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>
#include <pocketsphinx.h>
#include <sphinxbase/fe.h>
#include "ear.h"

enum { bands = 25, width = 256, reach = 4 };

/* What the cepstra are on average. A word is too short to tell the colour of a microphone from its own sounds. */
static const float average[cepstra] = { 34.5, 2.2, -7.3, 14.4, -8.1, 2.8, -1.8, 1.6, 1.9, 0.7, 1.1, -0.1, 3.5 };
enum { known_frames = 400 };

/* Each layer looks at some moments, so many apart, and turns a number of values of each into others. */
typedef struct { int moments, apart, in, out; float *weights, *bias; } layer;
static layer first = { 9, 1, bands, width }, second = { 3, 3, width, width }, third = { 1, 1, width, width },
             last = { 1, 1, width, cepstra }, direct = { 1, 1, bands, cepstra };
static float *usual, *spread;
static fe_t *spectrum;

/* Numbers are kept as 16-bit steps of one size a table. */
static float *read_table(FILE *file, int count)
{
    float step, *table = malloc(count * sizeof *table);
    int16 value;
    fread(&step, sizeof step, 1, file);
    for (int i = 0; i < count; i++)
        table[i] = fread(&value, sizeof value, 1, file) == 1 ? value * step : 0;
    return table;
}

int open_ear(const char *path, const char *features)
{
    layer *layers[] = { &first, &second, &third, &last, &direct };
    FILE *file = fopen(path, "rb");
    cmd_ln_t *config = cmd_ln_init(NULL, ps_args(), TRUE, "-logspec", "yes", "-remove_silence", "no",
                                   "-remove_noise", "no", NULL);
    if (!file || !cmd_ln_parse_file_r(config, ps_args(), features, FALSE))
        return 0;
    usual = read_table(file, bands);
    spread = read_table(file, bands);
    for (int i = 0; i < 5; i++) {
        layers[i]->weights = read_table(file, layers[i]->moments * layers[i]->in * layers[i]->out);
        layers[i]->bias = read_table(file, layers[i]->out);
    }
    fclose(file);
    cmd_ln_set_int_r(config, "-lifter", 0); /* that is for cepstra */
    spectrum = fe_init_auto_r(config);
    return spectrum != NULL;
}

/* Adds what a layer makes of `from` to `to`. */
static void apply(const layer *l, const float *from, float *to, int frames)
{
    for (int t = 0; t < frames; t++) {
        float *sum = to + t * l->out;
        for (int o = 0; o < l->out; o++)
            sum[o] += l->bias[o];
        for (int m = 0; m < l->moments; m++) {
            int at = t + (m - l->moments / 2) * l->apart;
            if (at < 0 || at >= frames)
                continue;
            for (int i = 0; i < l->in; i++) {
                const float value = from[at * l->in + i], *row = l->weights + (m * l->in + i) * l->out;
                if (value != 0)
                    for (int o = 0; o < l->out; o++)
                        sum[o] += value * row[o];
            }
        }
    }
}

/* What the layer finds is added to what was known before. */
static void extend(const layer *l, float *known, float *room, int frames)
{
    memset(room, 0, frames * width * sizeof *room);
    apply(l, known, room, frames);
    for (int i = 0; i < frames * width; i++)
        known[i] += fmaxf(room[i], 0);
}

float **listen(const int16 *sound, int samples, int *frames)
{
    const int16 *rest = sound;
    size_t left = samples;
    int32 most = samples / 160 + 3, count = most, ending;
    float **bandwise = (float **)ckd_calloc_2d(most, bands, sizeof(float));
    fe_start_stream(spectrum);
    fe_start_utt(spectrum);
    fe_process_frames(spectrum, &rest, &left, bandwise, &count, NULL);
    fe_end_utt(spectrum, bandwise[count], &ending);

    float *input = bandwise[0], *known = calloc(count * width, sizeof *known), *room = malloc(count * width * sizeof *room);
    for (int i = 0; i < count * bands; i++)
        /* What is fainter than any room says nothing. */
        input[i] = (logf(expf(input[i]) + 30) - usual[i % bands]) / spread[i % bands];
    apply(&first, input, known, count);
    for (int i = 0; i < count * width; i++)
        known[i] = fmaxf(known[i], 0);
    extend(&second, known, room, count);
    extend(&third, known, room, count);

    float **heard = (float **)ckd_calloc_2d(count, cepstra, sizeof(float));
    apply(&last, known, heard[0], count);
    apply(&direct, input, heard[0], count);
    for (int c = 0; c < cepstra; c++) {
        float sum = known_frames * average[c];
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
