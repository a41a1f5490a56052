import type { PartOfSpeech, Topic } from '../words/index.ts';
import { like } from './phrases.ts';

/** The questions that pupils can ask about a word. */
export type WordQuestion = 'meaning' | 'spelling' | 'sentence';

interface Question {
  /** The sentences that the recogniser expects, with "_" for the word. */
  says: string[];
  /** Matches the question even after small recognition errors, and captures the word. */
  heard: RegExp;
}

export const wordQuestions: Record<WordQuestion, Question> = {
  meaning: {
    says: ['what does _ mean', 'what is the meaning of _'],
    heard: /(?:what does|does(?=.* mean$)|meaning of|what is an?) (.+?)(?: mean)?$/,
  },
  spelling: { says: ['how do you spell _', 'can you spell _'], heard: /spell (.+)$/ },
  sentence: {
    says: ['make a sentence with _', 'can you use _ in a sentence'],
    heard: /(?:sentence with|can you use|\buse(?=.* in a sentence$)) (.+?)(?: in a sentence)?$/,
  },
};

/** The answer to a question about "it" when no word was mentioned before. */
export const whichWord = 'Which word do you mean? Ask me, for example: how do you spell banana?';

/** Common sayings with fixed answers. */
export interface Chat {
  /** "…" stands for any words. */
  says: string[];
  /** The answers, used in turn. "+" at the end continues the earlier subject. */
  replies: string[];
  /** The pupil accepts the bee's last offer, if there is one. */
  accepts?: true;
  /** The saying has no new subject: after harm or sorrow, the pupil is still talking about that. */
  isReply?: true;
}

const ages = 'five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen'.split(
  ' ',
);

export const chats: Chat[] = [
  {
    says: [
      'hello',
      'hello bee',
      'hi',
      'hi bee',
      'good morning',
      'good afternoon',
      'good evening',
      'nice to meet you',
    ],
    replies: ['Hello! Nice to see you. How are you today?', 'Hi! What did you do today?'],
  },
  {
    says: ['how are you', 'how are you today', 'hello how are you'],
    replies: ['I am very well, thank you. And how are you?'],
  },
  {
    says: [
      'i am fine',
      'i am fine thank you',
      'fine thank you',
      'i am fine thank you and you',
      "i'm fine thank you",
      'i am very well',
      'i am good',
      'i am good and you',
      'i am good thank you',
      'i am ok',
      'very well thank you',
    ],
    replies: ['I am glad to hear that! What do you like to do after school?'],
    isReply: true,
  },
  {
    says: ['what is your name', "what's your name", 'who are you', 'what are you'],
    replies: ['My name is Zin, and I am a bee. What is your name?'],
  },
  {
    says: ['my name is …', 'you can call me …'],
    replies: ['Nice to meet you! How old are you?'],
  },
  {
    says: ['how old are you'],
    replies: ['I am one year old. That is very old for a bee! How old are you?'],
  },
  {
    says: ages.flatMap((age) => [`i am ${age}`, `i am ${age} years old`, `i'm ${age} years old`]),
    replies: ['That is a good age! Who is in your family?'],
  },
  {
    says: ['i am a boy', 'i am a girl', 'i am a pupil', 'i am a student'],
    replies: ['And I am a little bee! How old are you?'],
  },
  {
    says: ['two', 'three', 'four', ...ages].flatMap((age) => [
      `he is ${age} years old`,
      `she is ${age} years old`,
    ]),
    replies: ['And how old are you?'],
  },
  {
    says: ['his name is …', 'her name is …', 'its name is …'],
    replies: ['That is a nice name! What else can you tell me?'],
  },
  {
    says: ['i get up at …', 'i go to bed at …', 'i go to school at …'],
    replies: ['Is that early or late for you?', 'What do you do before that?'],
  },
  {
    says: ['are you a boy', 'are you a girl', 'are you a robot', 'are you a bee', 'are you real'],
    replies: ['I am a bee, and a very busy one! What can you tell me about you?'],
  },
  {
    says: ['i love you', 'i like you', 'you are funny', 'you are very kind', 'you are cute', 'you are great'],
    replies: ['Thank you! I like to talk with you, too. What makes you happy?'],
  },
  {
    says: ['what time is it', 'what day is it today', 'what is the date today'],
    replies: ['Bees have no clocks: we look at the sun! What do you do at this time of the day?'],
  },
  {
    says: ['how is the weather today', 'what is the weather like'],
    replies: ['I cannot see it from in here. What can you see when you look out of the window?'],
  },
  {
    says: ['why', 'why not', 'what do you think', 'really'],
    replies: ['That is a good question! What do you think?'],
    isReply: true,
  },
  {
    says: ['where do you live', 'where are you from'],
    replies: ['I live in a garden full of flowers. Where do you live?'],
  },
  {
    says: ['i live in …', 'i am from …', 'i come from …', 'i live in china', 'i am from china'],
    replies: ['And I live in a garden! What is it like where you live?'],
  },
  {
    says: ['what do you like', 'what do you like to do', 'what is your hobby', 'what are your hobbies'],
    replies: ['I like to fly from flower to flower. What do you like to do?'],
  },
  {
    says: ['what is your favorite food', 'what do you eat', 'what do you like to eat'],
    replies: ['Honey, of course! What do you like to eat?'],
  },
  {
    says: ['what is your favorite color', 'what color do you like'],
    replies: ['Yellow, because honey is yellow. Which color do you like?'],
  },
  {
    says: ['what is your favorite animal', 'which animal do you like'],
    replies: ['I like bears, but they eat my honey! Which animal do you like?'],
  },
  {
    says: ['what is your favorite sport', 'what is your favorite subject', 'what is your favorite season'],
    replies: ['That is easy: flying, in spring, when all the flowers are open. And yours?'],
  },
  {
    says: ['do you have a family', 'do you have any friends', 'do you have any brothers or sisters'],
    replies: ['Yes, I have a thousand sisters! Do you have brothers or sisters?'],
  },
  {
    says: ['tell me a joke', 'tell me a story', 'can you tell me a story', 'sing a song', 'can you sing'],
    replies: [
      'What does a bee learn first at school? A, bee, C! Do you know a joke, too?',
      'A little bee flew to a sunflower. "Good morning, sun!" she said. What did the flower say?',
      'Why do bees hum? They do not know the words! What song do you know?',
    ],
  },
  {
    says: ['thank you', 'thanks', 'thank you very much', 'thank you for your help'],
    replies: ['You are welcome! What shall we talk about now?'],
    isReply: true,
  },
  {
    says: ['happy new year', 'merry christmas', 'happy birthday', 'happy spring festival'],
    replies: ['Thank you, and the same to you! What do you like best about such a day?'],
  },
  {
    says: ['goodbye', 'bye', 'bye bye', 'see you', 'see you tomorrow', 'good night', 'i have to go'],
    replies: ['Goodbye! It was nice to talk with you. See you soon!'],
  },
  {
    says: [
      'yes',
      'ok',
      'yes i do',
      'yes i am',
      'yes i can',
      'yes it is',
      'of course',
      'yes please',
      'yes i like it',
      'good',
      'very good',
      'sometimes',
      'often',
      'always',
      'every day',
    ],
    replies: ['I see. +'],
    accepts: true,
    isReply: true,
  },
  {
    says: ['no', "no i don't", 'no i do not', "no i can't", "no it isn't", 'not really', 'no thank you'],
    replies: ['That is all right. +', 'All right. +'],
    isReply: true,
  },
  {
    says: [
      "i don't know",
      'i do not know',
      "i don't understand",
      'i do not understand',
      'pardon',
      'what',
      'can you say it again',
    ],
    replies: ['No problem, let me ask in another way. +'],
    isReply: true,
  },
  {
    says: ['and you', 'what about you', 'how about you', 'do you like it'],
    replies: ['Me? I am a bee: I like all that is sweet! +'],
    isReply: true,
  },
  {
    says: ['what can you do', 'what can i say', 'what can i ask'],
    replies: [
      'Ask me what a word means, how to spell it, or for a sentence with it. Or tell me about your day!',
    ],
    isReply: true,
  },
];

/** Common words in place of "…", by the words in front. */
export const endings: [RegExp, string[]][] = [
  [/ (is|me)$/, ['lily', 'lucy', 'amy', 'mary', 'anna', 'tom', 'jack', 'peter', 'sam', 'ben']],
  [/ at$/, ['six', 'seven', 'eight', 'nine', 'ten', 'half past six', 'half past seven', 'half past eight']],
  [/ (in|from)$/, ['china', 'beijing', 'shanghai', 'a city', 'a town', 'a village']],
];

/** A subject for a conversation, with the topics whose words belong to it. */
export interface Subject {
  topics: Topic[];
  parts?: PartOfSpeech[];
  /** Only these words of the topics. */
  words?: string[];
  /**
   * Sentences with gaps for words: "{a}" is a thing with its article, "{s}" is a plural, "{n}" is a noun or an
   * adjective, "{name}" is a name, "{v}" is a verb, and "{ing}" is its "-ing" form.
   */
  says: string[];
  /** The words describe the subject before, if there is one, and the bee goes on with that: "She is tall." */
  isQuality?: true;
  /**
   * The bee's questions, used in turn. They fit happy and unhappy pupils, because no list of patterns finds all sad
   * sentences. "_" is the pupil's subject. Of "[it|them]" the first is for a singular.
   */
  replies: string[];
}

/** The bee's questions about people. */
export const aboutPeople = [
  'What else can you tell me about _?',
  'What would you like to say to _?',
  'What [is|are] _ like?',
];

export const subjects: Subject[] = [
  {
    // The bee does not ask whether the pupil likes these.
    topics: ['people', 'jobs', 'nature', 'weather', 'travel', 'city', 'actions', 'feelings'],
    words:
      'kill shoot hurt attack die thief stranger enemy murder war battle fighter victim prisoner criminal theft burglar aggression conflict unrest punishment slave slavery gun sword spear funeral burial divorce discrimination death violence bomb crime disaster earthquake flood crash tomb prison heaven accident argument debt life secret money hungry'.split(
        ' ',
      ),
    says: [],
    replies: ['_? Can you tell me more about that?', '_? How do you feel about that?'],
  },
  {
    topics: ['home'],
    words: ['neighbour', 'guest', 'housewife'],
    says: ['my {n} is very kind'],
    replies: aboutPeople,
  },
  {
    topics: ['animals'],
    parts: ['noun'],
    says: [
      'i have {a}',
      'i like {s}',
      'my favorite animal is the {n}',
      'i can see {a}',
      'i love my {n}',
      'i am afraid of {s}',
    ],
    replies: [
      '_! What [does it|do they] look like?',
      '_! What can [it|they] do?',
      '_! What [does it|do they] like to eat?',
      '_! Where [does it|do they] live?',
    ],
  },
  {
    topics: ['food'],
    parts: ['noun', 'verb'],
    says: [
      'i like {n}',
      'i like {s}',
      'i have {n} for breakfast',
      'i like to eat {s}',
      'i had {n} for lunch',
    ],
    replies: [
      '_! Who cooks in your family?',
      '_! What did you eat today?',
      '_! What do you eat at school?',
      '_! What do you eat in the morning?',
    ],
  },
  {
    topics: ['people'],
    parts: ['noun'],
    says: ['this is my {n}', 'i live with my {n}', 'my {n} is very kind', 'i play with my {n}', 'i have {a}'],
    replies: aboutPeople,
  },
  {
    topics: ['school'],
    parts: ['noun', 'verb'],
    says: ['i like {n}', 'i have {a}', 'we have {n} today', 'i like to {v} at school'],
    replies: [
      '_! What did you learn today?',
      '_! Which lesson do you like best?',
      '_! Who helps you when something is difficult?',
      '_! What is easy for you, and what is difficult?',
    ],
  },
  {
    topics: ['play'],
    parts: ['noun', 'verb'],
    says: ['i like {n}', 'i like to play {n}', 'i play {n} with my friends', 'i like {ing}', 'i can {v}'],
    replies: [
      '_! When do you have time for that?',
      '_! Which game do you like best?',
      '_! What else do you like to do?',
      '_! What do you do after school?',
    ],
  },
  {
    topics: ['weather'],
    says: ['it is {n} today', 'i like {n}', 'it is very {n}', 'my favorite season is {n}'],
    replies: ['_! What do you do on such a day?', '_! What can you see outside?', '_! How do you feel then?'],
  },
  {
    topics: ['home'],
    parts: ['noun', 'verb'],
    says: ['there is {a} in my room', 'we have {a} at home', 'my {n} is new'],
    replies: [
      '_! Can you tell me more about [it|them]?',
      '_! What [is it|are they] like?',
      '_! What do you do at home?',
    ],
  },
  {
    topics: ['clothes'],
    parts: ['noun', 'verb'],
    says: ['i am wearing {a}', 'i have new {s}', 'i like my {n}'],
    replies: [
      '_! When do you wear [it|them]?',
      '_! What do you wear at school?',
      '_! Can you tell me more about [it|them]?',
    ],
  },
  {
    topics: ['travel'],
    parts: ['noun', 'verb', 'adjective'],
    says: ['i go to school by {n}', 'i went to {name}', 'i want to go to {name}', 'i like {s}'],
    replies: [
      '_! Can you tell me more about [it|them]?',
      '_! What [is it|are they] like?',
      '_! What do you see on the way?',
    ],
  },
  {
    topics: ['city'],
    parts: ['noun', 'verb'],
    says: ['i went to the {n}', 'there is {a} near my home', 'i go to the {n} with my mother'],
    replies: [
      '_! What can you do there?',
      '_! What [is it|are they] like?',
      '_! Where do you like to go?',
      '_! What do you like best where you live?',
    ],
  },
  {
    topics: ['jobs'],
    parts: ['noun', 'verb'],
    says: ['i want to be {a}', 'my father is {a}', 'my mother is {a}'],
    replies: [
      '_! Why is this work important?',
      '_! What do people have to learn for that?',
      '_! What work do people in your family do?',
    ],
  },
  {
    topics: ['art'],
    parts: ['noun', 'verb'],
    says: ['i like {n}', 'i like to {v}', 'i like {ing}', 'i can play the {n}', 'i can {v} very well'],
    replies: [
      '_! What do you like about [it|them]?',
      '_! When do you have time for that?',
      '_! How do you feel then?',
    ],
  },
  {
    topics: ['actions'],
    parts: ['verb'],
    says: ['i like to {v}', 'i want to {v}', 'i like {ing}', 'i can {v}'],
    replies: ['What happens then?', 'How do you feel then?', 'Can you tell me more about that?'],
  },
  {
    topics: ['feelings'],
    parts: ['adjective'],
    says: ['i am {n}', 'i feel {n}', 'i am very {n} today'],
    replies: ['_? What happened?', '_? Can you tell me more?', '_? What do you do when you feel like that?'],
  },
  {
    topics: ['body'],
    parts: ['adjective'],
    says: ['i am {n}', 'he is very {n}', 'she is {n}'],
    isQuality: true,
    replies: ['_? Tell me more about that.', '_? How do you feel about that?'],
  },
  {
    topics: ['body'],
    parts: ['noun', 'verb'],
    says: ['my {n} hurts', 'i wash my {s}', 'she has a big {n}'],
    replies: ['_? Can you tell me more about that?', '_? How do you feel about that?'],
  },
  {
    topics: ['nature'],
    parts: ['noun'],
    says: ['i can see the {n}', 'i like the {n}', 'there are many {s}'],
    replies: [
      '_! What [is it|are they] like?',
      '_! What do you think of when you see [it|them]?',
      '_! How do you feel when you are outside?',
    ],
  },
  {
    topics: ['time'],
    parts: ['noun'],
    says: ['my birthday is in {n}', 'today is {n}', 'i like {n}'],
    replies: ['_! What do you do then?', '_! How do you feel then?', '_! What would you like to do then?'],
  },
  {
    topics: ['science'],
    parts: ['noun'],
    says: ['i have {a}', 'i like {s}', 'i play with my {n}'],
    replies: [
      '_! What can you do with [it|them]?',
      '_! Is that easy or difficult?',
      '_! Can you tell me more about that?',
    ],
  },
  {
    topics: ['describing', 'art', 'food'],
    words: 'red blue green yellow black white brown pink purple orange golden'.split(' '),
    says: ['my favorite color is {n}', 'i like {n}', 'it is {n}'],
    replies: [
      '_! What do you have in that color?',
      '_! What do you think of when you see it?',
      '_! Which flowers have that color?',
    ],
  },
  {
    topics: ['describing', 'people', 'school', 'jobs'],
    parts: ['adjective'],
    says: ['it is {n}', 'he is very {n}', 'she is {n}'],
    isQuality: true,
    replies: [
      '_? Can you tell me more?',
      '_? How do you feel about that?',
      '_? What else can you say about that?',
    ],
  },
];

/** The bee's questions about a thing in a story, instead of those of the subject. */
export const story = {
  says: /(?<!\b(am|is|are|be) )\b(was|were|had|went|came|saw|got|took|ate|made|gave|found|fell|lost|ran|sat|broke|threw|won|flew|caught|brought|bought|sold|built|forgot|(?!hundred|hatred)\w+[^e]ed)\b/,
  replies: [
    '_! What did you do after that?',
    '_! How did you feel?',
    '_! What happened next?',
    '_! Can you tell me more about that day?',
    '_! What did you think then?',
  ],
};

/** Answers to a pupil who asks back or dislikes the subject. */
export const reactions: { says: RegExp; replies: string[] }[] = [
  {
    says: /\bbeats? (me|us)( again| too)?$/, // in a game, otherwise it is harm
    replies: ['Maybe you will win next time! What helps you to play well?'],
  },
  { says: /^do you (like|love)\b/, replies: ['_! Yes, I like that very much. What about you?'] },
  {
    says: /^(do you have|have you got)\b/,
    replies: ['_! No, I only have honey and flowers. What about you?'],
  },
  { says: /^can you\b/, replies: ['_! I am a little bee: I can only fly and talk. What about you?'] },
  {
    says: /\bi (\w+ )?(don't|do not) (like|love)\b(?! my\b)/,
    replies: ['_! Not everybody likes that. What do you like better?'],
  },
  {
    says: /^(what|when|where|why|how)\b(?!.*\b(i|me|my|we|us|our)\b)/,
    replies: ['That is a good question! What do you think?'],
  },
  { says: /\bhate/, replies: ['_! Why do you feel like that?'] },
  {
    // The bee must not repeat a subject that is missing or makes trouble: "There is no more food."
    says: /\b(not|never|cannot|nobody|nothing|no one|(?<=\w )no|empty|broken|stolen|too \w+)\b|n't\b/,
    replies: ['I see. How do you feel about that?', 'I see. Can you tell me more about that?'],
  },
];

/** The answers to a sentence that may tell of trouble. They also fit a happy story. */
export const openQuestions = [
  'I am listening. Can you tell me more about that?',
  'How do you feel about that?',
  'What happened?',
  'What do you think about that?',
];

/** The questions that begin a new subject. */
export const newSubjects = [
  'What did you do today?',
  'Which animal do you like?',
  'What do you like to play?',
  'What did you eat today?',
];

/** Rude sayings without a rude word. */
export const rude = like(['^(you )?shut up', '^you are (an? |so |very |really |fat |big |bad )*<insult>$']);

/** The answer to rude words. It does not repeat them. */
export const kindWords = 'Let us use kind words! What did you do today?';

/** The answers when the bee has not understood. "_" stands for the recognised words. */
export const unclear = [
  'I heard "_". Can you say that with other words?',
  'I heard "_". Can you tell me more about that?',
  'I heard "_". I am listening: tell me more!',
];
