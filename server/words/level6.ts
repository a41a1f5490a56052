/*
 * Evaluates a fixed series of word calls at import time and exports the results as a single array
 * of harder vocabulary. Data flows one way: literals go into the helper, and whatever it returns
 * becomes the element at that position. Each call pairs a headword and its language details with a
 * topic and a learner-style definition and example. Topic runs are a layout convention only,
 * because the array is flat and the topic travels as an argument of each call. Modules importing
 * the list share the same array instance, so a change made to it by one is seen by the others.
 */
import { word } from './word.ts';

/**
 * Topic and part of speech are independent: 'feelings' holds the noun 'conscience', the verb
 * 'embarrass', the adjective 'berserk' and the adverb 'unfortunately', so neither value can be
 * worked out from the other. Source languages are exact strings too, with 'English' for
 * 'knowledge' but 'Old English' for 'twelfth'. Pictures are rare here: 'croissant', 'ninja' and
 * 'bouquet' have one, each with a key equal to its headword. Examples use the headword unchanged,
 * so 'ransack' appears as "came to ransack", not "ransacked"; an inflected form would break that
 * pattern. Inserting an entry shifts the index of those after it.
 */
export const level6 = [
  word('armadillo', 'noun', '/ˌɑːrməˈdɪloʊ/', '犰狳', 'animals', 'Spanish', {
    definition: 'An American animal with a shell of bony plates that can roll into a ball.',
    example: 'The armadillo rolled up to protect its soft belly.',
  }),
  word('dachshund', 'noun', '/ˈdɑːkshʊnd/', '腊肠犬', 'animals', 'German', {
    definition: 'A small dog with a long body and very short legs.',
    example: 'Our dachshund cannot jump onto the sofa.',
  }),

  word('mayonnaise', 'noun', '/ˈmeɪəneɪz/', '蛋黄酱', 'food', 'French', {
    definition: 'A thick, pale sauce made from egg yolks, oil and vinegar.',
    example: 'Do you want mayonnaise on your sandwich?',
  }),
  word('croissant', 'noun', '/kwɑːˈsɑːnt/', '羊角面包', 'food', 'French', {
    definition: 'A light, buttery roll in the shape of a new moon.',
    example: 'I ate a warm croissant for breakfast in Paris.',
    picture: 'croissant',
  }),
  word('macaroni', 'noun', '/ˌmækəˈroʊni/', '通心粉', 'food', 'Italian', {
    definition: 'Pasta in the shape of short, curved tubes.',
    example: 'We baked the macaroni with plenty of cheese.',
  }),
  word('vanilla', 'noun', '/vəˈnɪlə/', '香草', 'food', 'Spanish', {
    definition: 'A sweet flavor from the pods of a tropical plant, often used in white ice cream.',
    example: 'I would like vanilla ice cream with strawberries.',
  }),

  word('ninja', 'noun', '/ˈnɪndʒə/', '忍者', 'people', 'Japanese', {
    definition: 'A Japanese fighter of long ago who dressed in black and moved secretly.',
    example: 'The ninja climbed over the castle wall at night.',
    picture: 'ninja',
  }),
  word('samurai', 'noun', '/ˈsæmʊraɪ/', '日本武士', 'people', 'Japanese', {
    definition: 'A Japanese soldier of high rank in former times who carried two swords.',
    example: 'The old samurai never took off his sword.',
  }),
  word('ghoul', 'noun', '/ɡuːl/', '食尸鬼；恶鬼', 'people', 'Arabic', {
    definition: 'An evil spirit in stories that visits graves.',
    example: 'He dressed up as a ghoul for the party.',
  }),

  word('environment', 'noun', '/ɪnˈvaɪrənmənt/', '环境', 'nature', 'English', {
    definition: 'The air, water and land around people, animals and plants.',
    example: 'Plastic bags are bad for the environment.',
  }),

  word('cafeteria', 'noun', '/ˌkæfəˈtɪriə/', '自助餐厅；食堂', 'school', 'Spanish', {
    definition: 'A place in a school or an office where you carry your own food to a table.',
    example: 'We always have lunch in the school cafeteria.',
  }),
  word('questionnaire', 'noun', '/ˌkwestʃəˈner/', '调查问卷', 'school', 'French', {
    definition: 'A list of things that many people are asked, to find out what they think.',
    example: 'Please fill in this questionnaire about your reading habits.',
  }),
  word('pronunciation', 'noun', '/prəˌnʌnsiˈeɪʃən/', '发音', 'school', 'Latin', {
    definition: 'The way in which a word is said.',
    example: 'The dictionary shows the pronunciation of each word.',
  }),
  word('vocabulary', 'noun', '/vəˈkæbjəleri/', '词汇', 'school', 'Latin', {
    definition: 'All the words that a person knows.',
    example: 'Reading is a good way to build your vocabulary.',
  }),
  word('knowledge', 'noun', '/ˈnɑːlɪdʒ/', '知识', 'school', 'English', {
    definition: 'All the facts that you have learned and understood.',
    example: 'Her knowledge of history surprised the teacher.',
  }),
  word('certificate', 'noun', '/sərˈtɪfɪkət/', '证书', 'school', 'French', {
    definition: 'An official paper that shows that you have passed a test or finished a course.',
    example: 'Every swimmer received a certificate.',
  }),

  word('souvenir', 'noun', '/ˌsuːvəˈnɪr/', '纪念品', 'travel', 'French', {
    definition: 'A thing that you buy or keep to remember a trip.',
    example: 'I bought a little panda as a souvenir.',
  }),
  word('dinghy', 'noun', '/ˈdɪŋi/', '小艇', 'travel', 'Hindi', {
    definition: 'A small open boat, often one that you blow up with air.',
    example: 'We rowed the dinghy from the yacht to the beach.',
  }),

  word('delicatessen', 'noun', '/ˌdelɪkəˈtesən/', '熟食店', 'city', 'German', {
    definition: 'A shop that sells cold meats, cheeses and special foods from other countries.',
    example: 'The delicatessen sells twelve kinds of sausage.',
  }),
  word('restaurant', 'noun', '/ˈrestərɑːnt/', '餐馆', 'city', 'French', {
    definition: 'A place where you order a meal, eat it at a table and pay for it.',
    example: 'We went to a restaurant for my birthday.',
  }),
  word('parliament', 'noun', '/ˈpɑːrləmənt/', '议会', 'city', 'French', {
    definition: 'The group of people who are chosen to make the laws of a country.',
    example: 'The new law was passed by parliament in May.',
  }),
  word('government', 'noun', '/ˈɡʌvərnmənt/', '政府', 'city', 'French', {
    definition: 'The group of people who run a country.',
    example: 'The government is building a new railway.',
  }),
  word('boulevard', 'noun', '/ˈbʊləvɑːrd/', '林荫大道', 'city', 'French', {
    definition: 'A wide city street, often with trees on both sides.',
    example: 'Cafes and shops line the boulevard.',
  }),
  word('headquarters', 'noun', '/ˈhedkwɔːrtərz/', '总部', 'city', 'English', {
    definition: 'The main office of a company or an organization.',
    example: 'The company moved its headquarters to Shenzhen.',
  }),

  word('chauffeur', 'noun', '/ʃoʊˈfɜːr/', '专职司机', 'jobs', 'French', {
    definition: "A person whose job is to drive a rich or important person's car.",
    example: 'The chauffeur opened the car door for the actress.',
  }),
  word('colleague', 'noun', '/ˈkɑːliːɡ/', '同事', 'jobs', 'French', {
    definition: 'A person who works with you.',
    example: 'My father had lunch with a colleague.',
  }),
  word('secretary', 'noun', '/ˈsekrəteri/', '秘书', 'jobs', 'Latin', {
    definition: 'A person who answers the phone, writes letters and plans meetings in an office.',
    example: 'The secretary wrote down the time of the meeting.',
  }),
  word('entrepreneur', 'noun', '/ˌɑːntrəprəˈnɜːr/', '企业家', 'jobs', 'French', {
    definition: 'A person who starts a new business and takes the risk of losing money.',
    example: 'The young entrepreneur opened her third shop.',
  }),
  word('politician', 'noun', '/ˌpɑːləˈtɪʃən/', '政治家', 'jobs', 'English', {
    definition: 'A person whose job is in government or who wants to be elected.',
    example: 'The politician promised to build more schools.',
  }),

  word('immediately', 'adverb', '/ɪˈmiːdiətli/', '立刻', 'time', 'English', {
    definition: 'At once, without waiting.',
    example: 'You must call the doctor immediately.',
  }),

  word('twelfth', 'number', '/twelfθ/', '第十二', 'numbers', 'Old English', {
    definition: 'Coming after eleven others.',
    example: 'December is the twelfth month of the year.',
  }),

  word('bonsai', 'noun', '/ˈbɑːnsaɪ/', '盆景；盆栽', 'art', 'Japanese', {
    definition: 'A tree that is kept very small in a pot by careful cutting.',
    example: 'This bonsai is fifty years old and only knee-high.',
  }),
  word('haiku', 'noun', '/ˈhaɪkuː/', '俳句', 'art', 'Japanese', {
    definition: 'A very short Japanese poem of seventeen syllables in three lines.',
    example: 'I wrote a haiku about the first snow.',
  }),
  word('silhouette', 'noun', '/ˌsɪluˈet/', '剪影；轮廓', 'art', 'French', {
    definition: 'The dark shape of something that you see against a bright background.',
    example: 'We saw the silhouette of a camel against the sunset.',
  }),
  word('bouquet', 'noun', '/buˈkeɪ/', '花束', 'art', 'French', {
    definition: 'A bunch of flowers that is given as a present.',
    example: 'The singer got a bouquet of roses after the show.',
    picture: 'bouquet',
  }),
  word('graffiti', 'noun', '/ɡrəˈfiːti/', '涂鸦', 'art', 'Italian', {
    definition: 'Words or pictures that people paint on walls in public places without permission.',
    example: 'The old train was covered with graffiti.',
  }),
  word('confetti', 'noun', '/kənˈfeti/', '五彩纸屑', 'art', 'Italian', {
    definition: 'Tiny pieces of colored paper that people throw at weddings and parties.',
    example: 'There was confetti in her hair after the party.',
  }),
  word('glockenspiel', 'noun', '/ˈɡlɑːkənspiːl/', '钟琴', 'art', 'German', {
    definition: 'An instrument with a row of metal bars that you hit with two small hammers.',
    example: 'The notes of the glockenspiel sound like little bells.',
  }),
  word('literature', 'noun', '/ˈlɪtərətʃər/', '文学', 'art', 'Latin', {
    definition: 'Stories, poems and plays that people value highly.',
    example: 'She studies English literature at college.',
  }),
  word('saga', 'noun', '/ˈsɑːɡə/', '英雄传奇', 'art', 'Old Norse', {
    definition: 'A long story about heroes and their adventures over many years.',
    example: 'The saga tells of brave sailors in icy seas.',
  }),
  word('henna', 'noun', '/ˈhenə/', '散沫花染剂', 'art', 'Arabic', {
    definition: 'A red-brown dye made from leaves, used to color hair or draw patterns on the skin.',
    example: 'The bride had henna patterns on her hands.',
  }),

  word('photosynthesis', 'noun', '/ˌfoʊtoʊˈsɪnθəsɪs/', '光合作用', 'science', 'Greek', {
    definition: 'The way in which green plants use sunlight to make their own food.',
    example: 'Leaves need light for photosynthesis.',
  }),
  word('hypothesis', 'noun', '/haɪˈpɑːθəsɪs/', '假设', 'science', 'Greek', {
    definition: 'An idea that you have not yet proved and want to test.',
    example: 'The experiment showed that our hypothesis was right.',
  }),
  word('kaleidoscope', 'noun', '/kəˈlaɪdəskoʊp/', '万花筒', 'science', 'Greek', {
    definition:
      'A tube with mirrors and bits of colored glass that shows changing patterns when you turn it.',
    example: 'Each turn of the kaleidoscope makes a new pattern.',
  }),
  word('laboratory', 'noun', '/ˈlæbrətɔːri/', '实验室', 'science', 'Latin', {
    definition: 'A room where scientists do experiments.',
    example: 'Wear safety glasses in the laboratory.',
  }),
  word('equator', 'noun', '/ɪˈkweɪtər/', '赤道', 'science', 'Latin', {
    definition: 'The imaginary line around the middle of the Earth.',
    example: 'It is hot all year round near the equator.',
  }),

  word('accommodate', 'verb', '/əˈkɑːmədeɪt/', '容纳', 'actions', 'Latin', {
    definition: 'To have enough room for a number of people.',
    example: 'The hotel can accommodate two hundred guests.',
  }),
  word('exaggerate', 'verb', '/ɪɡˈzædʒəreɪt/', '夸张', 'actions', 'Latin', {
    definition: 'To say that something is bigger, better or worse than it really is.',
    example: 'Do not exaggerate; the fish was not that big!',
  }),
  word('congratulate', 'verb', '/kənˈɡrætʃəleɪt/', '祝贺', 'actions', 'Latin', {
    definition: 'To tell somebody that you are glad about their success.',
    example: 'We want to congratulate you on winning first prize.',
  }),
  word('participate', 'verb', '/pɑːrˈtɪsɪpeɪt/', '参加', 'actions', 'Latin', {
    definition: 'To join in with others who are doing an activity.',
    example: 'Forty schools will participate in the contest.',
  }),
  word('recommend', 'verb', '/ˌrekəˈmend/', '推荐', 'actions', 'Latin', {
    definition: 'To tell somebody that a thing is good and worth trying.',
    example: 'Can you recommend a good book?',
  }),
  word('interrupt', 'verb', '/ˌɪntəˈrʌpt/', '打断', 'actions', 'Latin', {
    definition: 'To start talking while somebody else is still speaking.',
    example: 'It is rude to interrupt people.',
  }),
  word('communicate', 'verb', '/kəˈmjuːnɪkeɪt/', '交流；沟通', 'actions', 'Latin', {
    definition: 'To share news, ideas or feelings with others.',
    example: 'Dolphins communicate with clicks and whistles.',
  }),
  word('ransack', 'verb', '/ˈrænsæk/', '洗劫；翻遍', 'actions', 'Old Norse', {
    definition: 'To search a place roughly and leave it in a mess.',
    example: 'Thieves came to ransack the castle at night.',
  }),
  word('persuade', 'verb', '/pərˈsweɪd/', '说服', 'actions', 'Latin', {
    definition: 'To make somebody agree to do something by giving good reasons.',
    example: 'I will persuade my parents to get a dog.',
  }),

  word('necessary', 'adjective', '/ˈnesəseri/', '必要的', 'describing', 'Latin', {
    definition: 'Needed; that you cannot do without.',
    example: 'Water is necessary for all living things.',
  }),
  word('mischievous', 'adjective', '/ˈmɪstʃɪvəs/', '淘气的', 'describing', 'French', {
    definition: 'Liking to play tricks and cause a little trouble.',
    example: 'The mischievous monkey stole my hat.',
  }),
  word('conscious', 'adjective', '/ˈkɑːnʃəs/', '清醒的；有意识的', 'describing', 'Latin', {
    definition: 'Awake and able to notice what is happening.',
    example: 'The player was hurt but still conscious.',
  }),
  word('gorgeous', 'adjective', '/ˈɡɔːrdʒəs/', '华丽的；极美的', 'describing', 'French', {
    definition: 'Extremely beautiful.',
    example: 'The princess wore a gorgeous golden dress.',
  }),
  word('ridiculous', 'adjective', '/rɪˈdɪkjələs/', '荒谬的；可笑的', 'describing', 'Latin', {
    definition: 'So silly that people laugh at it.',
    example: 'The clown wore a ridiculous hat.',
  }),
  word('extraordinary', 'adjective', '/ɪkˈstrɔːrdəneri/', '非凡的', 'describing', 'Latin', {
    definition: 'Very unusual and surprising.',
    example: 'She has an extraordinary memory for numbers.',
  }),
  word('independent', 'adjective', '/ˌɪndɪˈpendənt/', '独立的', 'describing', 'English', {
    definition: 'Able to decide and do things without help from others.',
    example: 'My grandmother is ninety and still independent.',
  }),
  word('courteous', 'adjective', '/ˈkɜːrtiəs/', '有礼貌的', 'describing', 'French', {
    definition: 'Polite and showing respect.',
    example: 'The waiter was courteous to every guest.',
  }),
  word('miscellaneous', 'adjective', '/ˌmɪsəˈleɪniəs/', '各种各样的', 'describing', 'Latin', {
    definition: 'Of many different kinds that do not belong together.',
    example: 'The drawer was full of miscellaneous buttons and coins.',
  }),
  word('definitely', 'adverb', '/ˈdefɪnətli/', '肯定地', 'describing', 'English', {
    definition: 'Without any doubt.',
    example: 'I will definitely come to your party.',
  }),
  word('awkward', 'adjective', '/ˈɔːkwərd/', '笨拙的', 'describing', 'English', {
    definition: 'Clumsy and not graceful.',
    example: 'The young giraffe looked awkward on its long legs.',
  }),

  word('conscience', 'noun', '/ˈkɑːnʃəns/', '良心', 'feelings', 'French', {
    definition: 'The voice inside you that tells you what is right and what is wrong.',
    example: 'He told the truth because his conscience troubled him.',
  }),
  word('embarrass', 'verb', '/ɪmˈbærəs/', '使尴尬', 'feelings', 'French', {
    definition: 'To make somebody feel shy, silly or ashamed in front of others.',
    example: 'Please do not embarrass me in front of my friends.',
  }),
  word('disappointed', 'adjective', '/ˌdɪsəˈpɔɪntɪd/', '失望的', 'feelings', 'French', {
    definition: 'Sad because something was not as good as you had hoped.',
    example: 'She was disappointed when the picnic was canceled.',
  }),
  word('berserk', 'adjective', '/bərˈzɜːrk/', '狂怒的；失控的', 'feelings', 'Old Norse', {
    definition: 'Wildly angry and out of control.',
    example: 'The elephant went berserk and broke the fence.',
  }),
  word('unfortunately', 'adverb', '/ʌnˈfɔːrtʃənətli/', '不幸地；遗憾地', 'feelings', 'English', {
    definition: 'Sadly; not as you hoped.',
    example: 'The train had unfortunately left before we arrived.',
  }),

  word('nevertheless', 'adverb', '/ˌnevərðəˈles/', '尽管如此', 'grammar', 'English', {
    definition: 'In spite of what was just said.',
    example: 'It was raining hard; nevertheless, the match went on.',
  }),
  word('whenever', 'conjunction', '/wenˈevər/', '每当；无论何时', 'grammar', 'English', {
    definition: 'Every time that.',
    example: 'Come and see us whenever you like.',
  }),
  word('throughout', 'preposition', '/θruːˈaʊt/', '自始至终；遍及', 'grammar', 'Old English', {
    definition: 'During the whole of a time or in every part of a place.',
    example: 'It snowed throughout the night.',
  }),
  word('whoever', 'pronoun', '/huːˈevər/', '无论谁', 'grammar', 'English', {
    definition: 'Any person that.',
    example: 'Give this ticket to whoever wants it.',
  }),
];
