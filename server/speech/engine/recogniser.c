/*
 * The functions of PocketSphinx that the server uses. The model is in /model. The server writes the dictionary and the
 * language models to /work. Each search has a name. It is set up once and then used for many recordings.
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
 * Scores of different searches can only be compared if every sound of the model is scored, which is slower, and if
 * silence and noise are not removed.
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

/* Sets up a search for sentences with a language model (an ARPA file). */
EXPORT("expectSentences") int expect_sentences(const char *name, const char *path)
{
    return ps_set_lm_file(decoder, name, path) == 0;
}

/* Sets up a search for texts that a JSGF grammar allows, such as a text to read aloud. */
EXPORT("expectGrammar") int expect_grammar(const char *name, const char *grammar)
{
    return ps_set_jsgf_string(decoder, name, grammar) == 0;
}

/* Sets up the words to compare. Each line has the sounds of one word. */
EXPORT("learn") int learn_words(char *lines)
{
    return learn(decoder->acmod, lines);
}

/* How much better each of these words fits a recording than silence does, according to one of the ears. */
EXPORT("weigh") const int32 *weigh_words(int ear, const int16 *sound, int samples)
{
    return weigh(decoder->acmod, ear, sound, samples);
}

/*
 * Returns one line for each recognised word, pause or noise: text, first frame, last frame (100 a second), acoustic
 * score.
 */
EXPORT("hear") const char *hear(const char *name, const int16 *sound, int samples)
{
    static char lines[1 << 16];
    size_t length = 0;

    lines[0] = 0;
    ps_start_stream(decoder); /* the noise of this recording is independent of the one before */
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
