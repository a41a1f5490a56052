/** An example word for a root. */
export interface RootWord {
  /**
   * Also serves as an identifier: the addresses of the definition and sentence clips are built
   * from it, as in "unit-define.mp3", and the quiz looks up pictures by it. Changing the spelling
   * therefore means renaming those clips and the picture's key too.
   */
  word: string;
  /** As in a dictionary, without the slashes. */
  phonetic: string;
  /** The word cut into its root and the rest, each with its meaning. */
  split: string;
  /** Parts of speech and meanings. */
  define: string;
  /** A phrase in which the word has its first meaning. */
  phrase: string;
  /**
   * An English sentence that uses the word. It has a clip of its own, "<word>-sentence.mp3", so a
   * new text here needs a new recording as well. It may contain commas, colons and quotation
   * marks, but not the character "|", which ends a field in the tables below.
   */
  sentence: string;
  /** The Chinese translation of the sentence. */
  meaning: string;
}

/**
 * The order gives the tables their meaning: the first block of lines in a table is stored under
 * level1, the second under level2 and the third under level3. Each table therefore needs exactly
 * three blocks. With two, level3 would be undefined although the type promises an array, and a
 * fourth would land under the key "undefined". The first entry is also the level that a word's
 * page falls back to.
 */
export const levelKeys = ['level1', 'level2', 'level3'] as const;
/**
 * Derived from the list above, so a level added there joins the type by itself. The tables then
 * need a further block each, which the compiler can't check, because levelsOf casts its result.
 */
export type LevelKey = (typeof levelKeys)[number];

/** Reads a table with one word per line and the fields in the order above. Empty lines separate the levels. */
const levelsOf = (table: string) =>
  Object.fromEntries(
    table
      .trim()
      .split(/\n\s*\n/)
      .map((level, index) => [
        levelKeys[index],
        level.split('\n').map((line): RootWord => {
          // Fields are told apart by position alone, so a line needs all seven in this order.
          // Trimming each one removes the spaces around "|" and the indentation of the line. For
          // "unit | ˈjuːnɪt | …" the word is "unit" and the phonetic text "ˈjuːnɪt". A "|" too
          // many inside a text would shift the fields after it, and whatever comes after the
          // seventh is dropped without an error.
          const [word, phonetic, split, define, phrase, sentence, meaning] = line
            .split('|')
            .map((field) => field.trim());
          // The cast takes the place of a check: a line with too few fields still gives an object,
          // with its last fields undefined. Such a gap shows only where the field is used, for
          // example when meaningsOf calls replace on a missing define.
          return { word, phonetic, split, define, phrase, sentence, meaning } as RootWord;
        }),
      ]),
  ) as Record<LevelKey, RootWord[]>;

/** The graded words of each root. The key is the language and the root. */
export const gradedWords = {
  'latin uni-': levelsOf(`
    uniform | ˈjuːnɪfɔːm | uni(单一)+form(外形) | adj.统一的；一致的 n.校服、制服 | school uniform | All students must wear school uniform at school. | 所有学生在校都必须穿校服。
    unit | ˈjuːnɪt | uni(单一)+名词后缀t | n.单元；单位 | the first unit | This is a small unit. | 这是一个小单元。
    unite | juˈnaɪt | uni(单一)+动词后缀te | v.联合；团结 | unite against the enemy | The two small clubs will unite next year. | 这两个小俱乐部明年将合并。
    unique | juˈniːk | uni(单一)+形容词后缀que | adj.独一无二的；独特的 | a unique voice | Every snowflake is unique. | 每片雪花都是独一无二的。
    unity | ˈjuːnəti | uni(单一)+名词后缀ty | n.团结；统一 | unity is strength | The team won because of its unity. | 这支队伍因为团结而获胜。
    union | ˈjuːniən | uni(单一)+名词后缀on | n.联盟；工会 | a student union | The workers joined a union. | 工人们加入了工会。

    unilateral | ˌjuːnɪˈlætrəl | uni(单一)+later(边)+al | adj.单边的；单方面的 | a unilateral decision | It was a unilateral decision, and nobody else was asked. | 这是单方面的决定，没有问过别人。
    unify | ˈjuːnɪfaɪ | uni(单一)+fy(使成为) | v.统一；使成为一体 | unify the country | The king wanted to unify the country. | 国王想要统一这个国家。
    universe | ˈjuːnɪvɜːs | uni(单一)+verse(转) | n.宇宙 | the stars of the universe | There are billions of stars in the universe. | 宇宙中有无数颗恒星。
    universal | ˌjuːnɪˈvɜːsl | universe+al形容词后缀，核心词根uni | adj.普遍的；全世界的 | a universal language | Music is a universal language. | 音乐是全世界通用的语言。
    unison | ˈjuːnɪsn | uni(单一)+son(声音) | n.齐声；一致 | sing in unison | The children answered in unison. | 孩子们齐声回答。

    unicycle | ˈjuːnɪsaɪkl | uni(单一)+cycle(轮子) | n.独轮车 | ride a unicycle | The clown rides a unicycle in the circus. | 小丑在马戏团里骑独轮车。
    unicorn | ˈjuːnɪkɔːn | uni(单一)+corn(角) | n.独角兽 | a white unicorn | The unicorn has one long horn on its head. | 独角兽头上长着一只长角。
    unicellular | ˌjuːnɪˈseljələ | uni(单一)+cellul(细胞)+ar | adj.单细胞的 | a unicellular animal | Some unicellular animals live in water. | 有些单细胞动物生活在水里。
  `),
  'greek mono-': levelsOf(`
    monologue | ˈmɒnəlɒɡ | mono(单一)+logue(说话) | n.独白 | a long monologue | The actor learned his monologue by heart. | 这位演员把他的独白背了下来。
    monopoly | məˈnɒpəli | mono(单一)+poly(卖) | n.垄断；专卖 | a monopoly on salt | One company had a monopoly on salt. | 一家公司垄断了食盐生意。

    monotonous | məˈnɒtənəs | mono(单一)+ton(音调)+ous | adj.单调乏味的 | a monotonous voice | His monotonous voice made everyone sleepy. | 他单调的声音让大家昏昏欲睡。

    monocycle | ˈmɒnəsaɪkl | mono(单一)+cycle(轮子) | n.独轮车 | an old monocycle | My uncle built a monocycle out of an old bike. | 我叔叔用旧自行车造了一辆独轮车。
  `),
  'latin bi-': levelsOf(`
    bicycle | ˈbaɪsɪkl | bi(两个)+cycle(轮子) | n.自行车 | ride a bicycle | He goes to school by bicycle. | 他骑自行车上学。
    billion | ˈbɪljən | bi(两个)+llion(来自million) | num.十亿 | a billion people | More than a billion people live in China. | 中国有十多亿人口。

    bilingual | ˌbaɪˈlɪŋɡwəl | bi(两个)+lingu(语言)+al | adj.会说两种语言的；双语的 | a bilingual dictionary | My cousin is bilingual: she speaks Chinese and French. | 我表妹会说两种语言：中文和法语。
    bilateral | ˌbaɪˈlætərəl | bi(两个)+later(边)+al | adj.双边的；双方的 | bilateral talks | The two countries began bilateral talks. | 两国开始了双边会谈。
    biennial | baɪˈeniəl | bi(两个)+enn(年)+ial | adj.两年一次的 | a biennial show | The biennial art show opens again in two years. | 两年一度的艺术展两年后再次开幕。

    biplane | ˈbaɪpleɪn | bi(两个)+plane(机翼) | n.双翼飞机 | an old biplane | The old biplane has two wings on each side. | 这架老式双翼飞机每侧有两片机翼。
    biped | ˈbaɪped | bi(两个)+ped(脚) | n.两足动物 | walk like a biped | A chicken is a biped, and so are you. | 鸡是两足动物，你也是。
    bisect | baɪˈsekt | bi(两个)+sect(切) | v.一分为二；平分 | bisect a line | Use your ruler to bisect this line. | 用尺子把这条线一分为二。
  `),
  'greek di-': levelsOf(`
    dilemma | dɪˈlemə | di(两个)+lemma(前提) | n.进退两难；困境 | be in a dilemma | I am in a dilemma: both friends have a party tonight. | 我左右为难：两个朋友今晚都办聚会。
    diploma | dɪˈpləʊmə | di(两个)+ploma(折叠) | n.文凭；毕业证书 | a high school diploma | My sister got her diploma last summer. | 我姐姐去年夏天拿到了毕业证书。

    dioxide | daɪˈɒksaɪd | di(两个)+oxide(氧化物) | n.二氧化物 | carbon dioxide | Trees take carbon dioxide out of the air. | 树木从空气中吸收二氧化碳。
    digraph | ˈdaɪɡrɑːf | di(两个)+graph(写) | n.二合字母（两个字母发一个音） | the digraph "sh" | The word "ship" begins with a digraph. | 单词“ship”以二合字母开头。

    diphthong | ˈdɪfθɒŋ | di(两个)+phthong(声音) | n.双元音 | the diphthong in "boy" | The word "boy" ends with a diphthong. | 单词“boy”以双元音结尾。
    diptych | ˈdɪptɪk | di(两个)+ptych(折叠) | n.双联画 | a small diptych | The artist painted a diptych of the sun and the moon. | 画家画了一幅太阳和月亮的双联画。
  `),
  'latin tri-': levelsOf(`
    triangle | ˈtraɪæŋɡl | tri(三个)+angle(角) | n.三角形 | draw a triangle | A triangle has three sides. | 三角形有三条边。
    triple | ˈtrɪpl | tri(三个)+ple(倍) | adj.三倍的；三重的 | a triple ice cream | I would like a triple ice cream, please. | 请给我一份三球冰淇淋。

    trio | ˈtriːəʊ | tri(三个)+o | n.三重奏；三人组合 | a piano trio | The three sisters play in a trio. | 三姐妹一起演奏三重奏。
    trivial | ˈtrɪviəl | tri(三个)+vi(路)+al | adj.琐碎的；不重要的 | a trivial mistake | Don't worry about such a trivial mistake. | 别为这样一个小错误担心。

    trident | ˈtraɪdnt | tri(三个)+dent(牙齿) | n.三叉戟 | the sea god's trident | The god of the sea carries a trident. | 海神手持三叉戟。
    triplet | ˈtrɪplət | triple+t名词后缀，核心词根tri | n.三胞胎之一 | one of the triplets | Tom is a triplet: he has two brothers of the same age. | 汤姆是三胞胎之一：他有两个同龄的兄弟。
  `),
  'greek tri-': levelsOf(`
    tricycle | ˈtraɪsɪkl | tri(三个)+cycle(轮子) | n.三轮车 | a red tricycle | My little brother rides his tricycle in the garden. | 我弟弟在花园里骑三轮车。
    tripod | ˈtraɪpɒd | tri(三个)+pod(脚) | n.三脚架 | a camera on a tripod | Put the camera on a tripod. | 把照相机放在三脚架上。

    trilogy | ˈtrɪlədʒi | tri(三个)+logy(故事) | n.三部曲 | the last book of the trilogy | I have read all three books of the trilogy. | 这套三部曲的三本书我都读过。
    triathlon | traɪˈæθlən | tri(三个)+athlon(比赛) | n.铁人三项 | win the triathlon | In a triathlon you swim, ride and run. | 铁人三项要游泳、骑车和跑步。

    trigonometry | ˌtrɪɡəˈnɒmətri | tri(三个)+gono(角)+metry(测量) | n.三角学 | a trigonometry lesson | With trigonometry you can find the height of a tree. | 用三角学可以算出树的高度。
    triptych | ˈtrɪptɪk | tri(三个)+ptych(折叠) | n.三联画 | an old triptych | There is an old triptych in the museum. | 博物馆里有一幅古老的三联画。
  `),
};

/**
 * The union of the six keys above, such as "latin uni-". A new table extends it, and the compiler
 * then asks for the matching facts in roots.ts. The new root appears in the lookups there only
 * once it is also put into a pair. Keys need exactly one space, between language and root, because
 * they are split at it.
 */
export type RootKey = keyof typeof gradedWords;

/**
 * One flat list, 44 words at present, root after root in the order of the tables and from level1
 * to level3 within each root. Nothing removes duplicates, so a word entered under two roots would
 * appear twice. The list is new, but its entries are the same objects as in gradedWords, so they
 * should be treated as read-only.
 */
export const allWords = Object.values(gradedWords).flatMap((levels) => Object.values(levels).flat());

/** The meanings of a word, without the parts of speech. */
export const meaningsOf = ({ define }: RootWord) => define.replace(/[a-z]+\./g, '');
