/*
 * What the server uses of PocketSphinx. The model lies in /model; /work holds the dictionary and language models
 * that the server writes. Each search has a name, under which it is set up once and then used for many takes.
 */
#include <stdio.h>
#include <string.h>
#include <pocketsphinx.h>
#include <sphinxbase/err.h>
#include "pocketsphinx_internal.h"
#include "ear.h"
#include "words.h"

#define EXPORT(name) __attribute__((export_name(name)))

static ps_decoder_t *decoder;

static void say_nothing(void *data, err_lvl_t level, const char *format, ...) {}

/*
 * Scores of different searches can only be compared where every sound of the model is scored, which is slower, and
 * where the take is taken as it is.
 */
EXPORT("start") int start(int comparable)
{
    err_set_callback(say_nothing, NULL);
    cmd_ln_t *config = cmd_ln_init(NULL, ps_args(), TRUE, "-hmm", "/model", "-dict", "/work/words.dict",
                                   "-mmap", "no", "-compallsen", comparable ? "yes" : "no",
                                   "-remove_silence", comparable ? "no" : "yes",
                                   "-remove_noise", comparable ? "no" : "yes", NULL);
    decoder = ps_init(config);
    return decoder != NULL && open_ears("/model/ear", "/model/second-ear", "/model/feat.params");
}

/* Sentences as a language model (an ARPA file) expects them. */
EXPORT("expectSentences") int expect_sentences(const char *name, const char *path)
{
    return ps_set_lm_file(decoder, name, path) == 0;
}

/* Only what a JSGF grammar allows: a text to be read aloud, for instance. */
EXPORT("expectGrammar") int expect_grammar(const char *name, const char *grammar)
{
    return ps_set_jsgf_string(decoder, name, grammar) == 0;
}

/* Words to be compared: a line with the sounds of each. */
EXPORT("learn") int learn_words(char *lines)
{
    return learn(decoder->acmod, lines);
}

/* How much better than silence each of these words explains a take, as one of the ears hears it. */
EXPORT("weigh") const int32 *weigh_words(int ear, const int16 *sound, int samples)
{
    return weigh(decoder->acmod, ear, sound, samples);
}

/* One line for each word, pause or noise heard: text, first frame, last frame (100 a second), acoustic score. */
EXPORT("hear") const char *hear(const char *name, const int16 *sound, int samples)
{
    static char lines[1 << 16];
    size_t length = 0;

    lines[0] = 0;
    ps_start_stream(decoder); /* what is noise in this take does not follow from the last one */
    if (ps_set_search(decoder, name) != 0 || ps_start_utt(decoder) != 0)
        return lines;
    int frames;
    float **heard = listen(0, sound, samples, &frames);
    ps_process_cep(decoder, heard, frames, FALSE, TRUE);
    ckd_free_2d(heard);
    ps_end_utt(decoder);
    for (ps_seg_t *part = ps_seg_iter(decoder); part; part = ps_seg_next(part)) {
        int first, last;
        int32 score;
        ps_seg_frames(part, &first, &last);
        ps_seg_prob(part, &score, NULL, NULL);
        if (length < sizeof lines - 200)
            length += snprintf(lines + length, 200, "%.100s %d %d %d\n", ps_seg_word(part), first, last, score);
    }
    return lines;
}
