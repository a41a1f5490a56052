/*
 * Builds one fixed list of vocabulary entries by calling the imported word helper once per
 * headword, so the whole list is made when the module is first loaded. Each call passes the
 * spelling, part of speech, a slash-delimited IPA pronunciation, a Chinese gloss, a topic and a
 * source language by position, then an object with an English definition, an example sentence and
 * sometimes a picture name. Control runs straight down the array literal, and nothing here sorts,
 * filters or checks the results. Entries are kept in runs by topic, from animals down to grammar
 * words, with a blank line between runs.
 */
import { word } from './word.ts';

/**
 * The first six arguments of an entry are all strings, so swapping two, such as topic and origin,
 * is easy to miss. Every example contains its headword exactly as spelled, lower case and
 * uninflected, while the definition never uses it: 'race' has "Our team won the race by one
 * second." but is defined as a contest. Keep both when editing. The picture key is left out where
 * there is none, as for 'kitten', and its value can differ from the headword: 'camel' uses
 * 'two-hump-camel', 'cherry' uses 'cherries', so it can't be derived from the spelling.
 * Definitions holding an apostrophe, as for 'daughter', need double quotes.
 */
export const level3 = [
  word('elephant', 'noun', '/ˈelɪfənt/', '大象', 'animals', 'French', {
    definition: 'The largest land animal, with a trunk and very big ears.',
    example: 'The elephant picked up a banana with its trunk.',
    picture: 'elephant',
  }),
  word('dolphin', 'noun', '/ˈdɑːlfɪn/', '海豚', 'animals', 'French', {
    definition: 'A clever gray sea animal that jumps out of the water and likes people.',
    example: 'A dolphin swam next to our boat.',
    picture: 'dolphin',
  }),
  word('turtle', 'noun', '/ˈtɜːrtəl/', '乌龟；海龟', 'animals', 'French', {
    definition: 'A slow animal that hides its head and legs inside a hard shell.',
    example: 'The turtle lay on a warm rock in the sun.',
    picture: 'turtle',
  }),
  word('butterfly', 'noun', '/ˈbʌtərflaɪ/', '蝴蝶', 'animals', 'Old English', {
    definition: 'An insect with four large, colorful wings that was once a caterpillar.',
    example: 'A yellow butterfly landed on the flower.',
    picture: 'butterfly',
  }),
  word('snail', 'noun', '/sneɪl/', '蜗牛', 'animals', 'Old English', {
    definition: 'A very slow little animal that carries a round shell on its back.',
    example: 'The snail moved slowly across the path.',
    picture: 'snail',
  }),
  word('parrot', 'noun', '/ˈpærət/', '鹦鹉', 'animals', 'French', {
    definition: 'A colorful bird that can copy the words people say.',
    example: 'My parrot can say my name.',
    picture: 'parrot',
  }),
  word('eagle', 'noun', '/ˈiːɡəl/', '鹰', 'animals', 'French', {
    definition: 'A large, strong bird with a curved beak that hunts small animals by day.',
    example: 'The eagle flew high above the mountain.',
    picture: 'eagle',
  }),
  word('zebra', 'noun', '/ˈziːbrə/', '斑马', 'animals', 'Italian', {
    definition: 'An African animal like a horse, with black and white stripes.',
    example: 'Every zebra has its own pattern of stripes.',
    picture: 'zebra',
  }),
  word('camel', 'noun', '/ˈkæməl/', '骆驼', 'animals', 'Latin', {
    definition: 'A desert animal with one or two humps on its back.',
    example: 'We rode a camel across the sand.',
    picture: 'two-hump-camel',
  }),
  word('hamster', 'noun', '/ˈhæmstər/', '仓鼠', 'animals', 'German', {
    definition: 'A small, round pet with a short tail that keeps food in its cheeks.',
    example: 'My hamster runs in its wheel all night.',
    picture: 'hamster',
  }),
  word('kitten', 'noun', '/ˈkɪtən/', '小猫', 'animals', 'French', {
    definition: 'A very young cat.',
    example: 'The kitten is playing with a piece of string.',
  }),
  word('dragon', 'noun', '/ˈdræɡən/', '龙', 'animals', 'French', {
    definition: 'A huge animal in old stories that flies and breathes fire.',
    example: 'The dragon in the story guards a cave of gold.',
    picture: 'dragon',
  }),
  word('feather', 'noun', '/ˈfeðər/', '羽毛', 'animals', 'Old English', {
    definition: 'One of the light, soft things that cover a bird.',
    example: 'I found a white feather in the grass.',
    picture: 'feather',
  }),

  word('onion', 'noun', '/ˈʌnjən/', '洋葱', 'food', 'French', {
    definition: 'A round vegetable that makes your eyes water when you cut it.',
    example: 'Dad fried an onion with the eggs.',
    picture: 'onion',
  }),
  word('sandwich', 'noun', '/ˈsænwɪtʃ/', '三明治', 'food', 'English', {
    definition: 'Two pieces of bread with meat, cheese or other food between them.',
    example: 'He made a cheese sandwich for his lunch.',
    picture: 'sandwich',
  }),
  word('chocolate', 'noun', '/ˈtʃɔːklət/', '巧克力', 'food', 'Spanish', {
    definition: 'A brown, sweet food made from cocoa beans.',
    example: 'She gave me a box of chocolate.',
    picture: 'chocolate-bar',
  }),
  word('noodle', 'noun', '/ˈnuːdəl/', '面条', 'food', 'German', {
    definition: 'A long, thin strip of dough that is often eaten in soup.',
    example: 'The baby dropped a noodle on the floor.',
  }),
  word('breakfast', 'noun', '/ˈbrekfəst/', '早餐', 'food', 'English', {
    definition: 'The first meal of the day.',
    example: 'I had eggs and milk for breakfast.',
  }),
  word('dinner', 'noun', '/ˈdɪnər/', '晚餐；正餐', 'food', 'French', {
    definition: 'The main meal of the day, which many families eat in the evening.',
    example: 'What are we having for dinner tonight?',
  }),
  word('mushroom', 'noun', '/ˈmʌʃruːm/', '蘑菇', 'food', 'French', {
    definition: 'A soft thing shaped like a little umbrella that grows in damp woods.',
    example: 'Never eat a wild mushroom from the forest.',
    picture: 'mushroom',
  }),
  word('cherry', 'noun', '/ˈtʃeri/', '樱桃', 'food', 'French', {
    definition: 'A small, round, red fruit with a long stem and one little stone inside.',
    example: 'There is a red cherry on top of the cake.',
    picture: 'cherries',
  }),
  word('strawberry', 'noun', '/ˈstrɔːberi/', '草莓', 'food', 'Old English', {
    definition: 'A soft, red, heart-shaped fruit with tiny seeds on the outside.',
    example: 'Would you like some strawberry ice cream?',
    picture: 'strawberry',
  }),
  word('watermelon', 'noun', '/ˈwɔːtərmelən/', '西瓜', 'food', 'English', {
    definition: 'A very big, green fruit that is red and juicy inside.',
    example: 'Cold watermelon is perfect on a hot day.',
    picture: 'watermelon',
  }),
  word('pancake', 'noun', '/ˈpænkeɪk/', '薄煎饼', 'food', 'English', {
    definition: 'A thin, round food made of flour, eggs and milk and fried on both sides.',
    example: 'Dad tossed the pancake into the air.',
    picture: 'pancakes',
  }),
  word('popcorn', 'noun', '/ˈpɑːpkɔːrn/', '爆米花', 'food', 'English', {
    definition: 'Yellow seeds that burst open into a light, white snack when you heat them.',
    example: 'We shared some popcorn at the movies.',
    picture: 'popcorn',
  }),
  word('salad', 'noun', '/ˈsæləd/', '沙拉', 'food', 'French', {
    definition: 'A cold dish of raw vegetables.',
    example: 'I made a salad with tomatoes and onions.',
    picture: 'green-salad',
  }),
  word('bottle', 'noun', '/ˈbɑːtəl/', '瓶子', 'food', 'French', {
    definition: 'A tall glass or plastic container with a narrow top, for drinks.',
    example: 'Please put the milk bottle in the fridge.',
  }),

  word('shoulder', 'noun', '/ˈʃoʊldər/', '肩膀', 'body', 'Old English', {
    definition: 'The part of your body where your arm begins.',
    example: 'The parrot sat on his shoulder.',
  }),
  word('stomach', 'noun', '/ˈstʌmək/', '胃；肚子', 'body', 'French', {
    definition: 'The part inside your body where food goes after you swallow it.',
    example: 'My stomach hurts because I ate too much.',
  }),
  word('tongue', 'noun', '/tʌŋ/', '舌头', 'body', 'Old English', {
    definition: 'The soft, pink part in your mouth that moves when you speak or taste.',
    example: 'The hot soup burned my tongue.',
    picture: 'tongue',
  }),
  word('brain', 'noun', '/breɪn/', '大脑', 'body', 'Old English', {
    definition: 'The part inside your head that you think with.',
    example: 'Your brain works even when you sleep.',
    picture: 'brain',
  }),
  word('elbow', 'noun', '/ˈelboʊ/', '胳膊肘', 'body', 'Old English', {
    definition: 'The place in the middle of your arm where it bends.',
    example: 'I hit my elbow on the door.',
  }),
  word('heart', 'noun', '/hɑːrt/', '心；心脏', 'body', 'Old English', {
    definition: 'The part inside your chest that pumps blood around your body.',
    example: 'My heart beats fast when I run.',
    picture: 'red-heart',
  }),
  word('thumb', 'noun', '/θʌm/', '拇指', 'body', 'Old English', {
    definition: 'The short, thick part at the side of your hand, next to four fingers.',
    example: 'The baby is sucking her thumb.',
  }),

  word('kitchen', 'noun', '/ˈkɪtʃɪn/', '厨房', 'home', 'Latin', {
    definition: 'The room where people cook.',
    example: 'Something smells good in the kitchen.',
  }),
  word('mirror', 'noun', '/ˈmɪrər/', '镜子', 'home', 'French', {
    definition: 'A piece of special glass in which you can see yourself.',
    example: 'She looked in the mirror and combed her hair.',
    picture: 'mirror',
  }),
  word('bedroom', 'noun', '/ˈbedruːm/', '卧室', 'home', 'English', {
    definition: 'The place in a house where you sleep.',
    example: 'My bedroom has a desk and two windows.',
  }),
  word('basket', 'noun', '/ˈbæskɪt/', '篮子', 'home', 'French', {
    definition: 'An open container made of thin strips of wood, for carrying things.',
    example: 'The basket is full of red apples.',
    picture: 'basket',
  }),
  word('blanket', 'noun', '/ˈblæŋkɪt/', '毯子', 'home', 'French', {
    definition: 'A thick, warm cover for a bed.',
    example: 'Grandma put a warm blanket over me.',
  }),
  word('bucket', 'noun', '/ˈbʌkɪt/', '水桶', 'home', 'French', {
    definition: 'A deep, round container with a handle, for carrying water.',
    example: 'He filled the bucket with water.',
    picture: 'bucket',
  }),
  word('ladder', 'noun', '/ˈlædər/', '梯子', 'home', 'Old English', {
    definition: 'Two long poles with steps between them, for climbing up a wall.',
    example: 'Dad climbed the ladder to reach the roof.',
    picture: 'ladder',
  }),
  word('hammer', 'noun', '/ˈhæmər/', '锤子', 'home', 'Old English', {
    definition: 'A tool with a heavy metal head, for hitting nails.',
    example: 'Use a hammer to hit the nail.',
    picture: 'hammer',
  }),
  word('toothbrush', 'noun', '/ˈtuːθbrʌʃ/', '牙刷', 'home', 'English', {
    definition: 'A little tool with a long handle that keeps your mouth clean.',
    example: 'Do not forget to pack your toothbrush.',
    picture: 'toothbrush',
  }),

  word('husband', 'noun', '/ˈhʌzbənd/', '丈夫', 'people', 'Old Norse', {
    definition: 'The man that a woman is married to.',
    example: 'My aunt and her husband have two sons.',
  }),
  word('cousin', 'noun', '/ˈkʌzən/', '堂（表）兄弟姐妹', 'people', 'French', {
    definition: 'A child of your uncle or aunt.',
    example: 'My cousin is two years older than me.',
  }),
  word('daughter', 'noun', '/ˈdɔːtər/', '女儿', 'people', 'Old English', {
    definition: "A person's female child.",
    example: 'Their daughter wants to be a doctor.',
  }),
  word('grandmother', 'noun', '/ˈɡrænmʌðər/', '祖母；外祖母', 'people', 'English', {
    definition: 'The mom of your mom or dad.',
    example: 'My grandmother tells wonderful stories.',
  }),

  word('mountain', 'noun', '/ˈmaʊntən/', '山；高山', 'nature', 'French', {
    definition: 'A very high piece of land, much higher than a hill.',
    example: 'There is snow on top of the mountain.',
    picture: 'mountain',
  }),
  word('island', 'noun', '/ˈaɪlənd/', '岛', 'nature', 'Old English', {
    definition: 'A piece of ground with water all around it.',
    example: 'You can only reach the island by boat.',
    picture: 'desert-island',
  }),
  word('jungle', 'noun', '/ˈdʒʌŋɡəl/', '丛林', 'nature', 'Hindi', {
    definition: 'A hot, wet place where trees and plants grow very close together.',
    example: 'Monkeys jump from tree to tree in the jungle.',
  }),
  word('forest', 'noun', '/ˈfɔːrɪst/', '森林', 'nature', 'French', {
    definition: 'A large area of land covered with trees.',
    example: 'They got lost in the dark forest.',
  }),

  word('umbrella', 'noun', '/ʌmˈbrelə/', '雨伞', 'weather', 'Italian', {
    definition: 'You hold this over your head to keep dry in the rain.',
    example: 'Take an umbrella; it is going to rain.',
    picture: 'umbrella',
  }),
  word('thunder', 'noun', '/ˈθʌndər/', '雷声', 'weather', 'Old English', {
    definition: 'The loud noise in the sky that comes after a flash in a storm.',
    example: 'The dog is afraid of thunder.',
  }),
  word('storm', 'noun', '/stɔːrm/', '暴风雨', 'weather', 'Old English', {
    definition: 'Very bad weather with strong winds and heavy rain.',
    example: 'The storm broke two trees in our garden.',
  }),

  word('jacket', 'noun', '/ˈdʒækɪt/', '夹克', 'clothes', 'French', {
    definition: 'A short coat.',
    example: 'His jacket has two deep pockets.',
  }),
  word('sweater', 'noun', '/ˈswetər/', '毛衣', 'clothes', 'English', {
    definition: 'A warm piece of clothing, often made of wool, that you pull over your head.',
    example: 'Grandma made me a warm red sweater.',
  }),
  word('button', 'noun', '/ˈbʌtən/', '纽扣', 'clothes', 'French', {
    definition: 'A small, round thing that you push through a hole to fasten your shirt.',
    example: 'A button came off my shirt.',
  }),

  word('scissors', 'noun', '/ˈsɪzərz/', '剪刀', 'school', 'French', {
    definition: 'A tool with two sharp blades for cutting paper.',
    example: 'Cut along the line with your scissors.',
    picture: 'scissors',
  }),
  word('homework', 'noun', '/ˈhoʊmwɜːrk/', '家庭作业', 'school', 'English', {
    definition: 'Exercises that a teacher gives you to do after school.',
    example: 'I finish my homework before dinner.',
  }),
  word('notebook', 'noun', '/ˈnoʊtbʊk/', '笔记本', 'school', 'English', {
    definition: 'Pages held together in a cover, in which you write things down.',
    example: 'Write the new words in your notebook.',
    picture: 'notebook',
  }),
  word('question', 'noun', '/ˈkwestʃən/', '问题', 'school', 'French', {
    definition: 'Something you ask when you want to know more.',
    example: 'Can I ask you a question?',
  }),
  word('answer', 'noun', '/ˈænsər/', '答案；回答', 'school', 'Old English', {
    definition: 'What you say or write when somebody asks you something.',
    example: 'Do you know the answer to number five?',
  }),
  word('letter', 'noun', '/ˈletər/', '字母；信', 'school', 'French', {
    definition: 'One of the signs that we write words with, such as A or B.',
    example: 'My name begins with the letter M.',
  }),
  word('student', 'noun', '/ˈstuːdənt/', '学生', 'school', 'Latin', {
    definition: 'A person who goes to a school or college to learn.',
    example: 'A new student joined our class today.',
  }),
  word('playground', 'noun', '/ˈpleɪɡraʊnd/', '操场；游乐场', 'school', 'English', {
    definition: 'An area outdoors where children can have fun, often with slides and swings.',
    example: 'The children run around in the playground.',
  }),

  word('basketball', 'noun', '/ˈbæskɪtbɔːl/', '篮球', 'play', 'English', {
    definition: 'A team game in which players shoot at a ring with a net, high above the floor.',
    example: 'He is tall and good at basketball.',
    picture: 'basketball',
  }),
  word('tennis', 'noun', '/ˈtenɪs/', '网球', 'play', 'French', {
    definition: 'A game for two or four players, who hit a small yellow ball over a low net.',
    example: 'They play tennis in the park on Sundays.',
    picture: 'tennis',
  }),
  word('skate', 'verb', '/skeɪt/', '滑冰', 'play', 'Dutch', {
    definition: 'To move quickly over ice in special boots.',
    example: 'We skate on the lake in winter.',
  }),
  word('race', 'noun', '/reɪs/', '赛跑；比赛', 'play', 'Old Norse', {
    definition: 'A contest to find out who is the fastest.',
    example: 'Our team won the race by one second.',
  }),
  word('judo', 'noun', '/ˈdʒuːdoʊ/', '柔道', 'play', 'Japanese', {
    definition: 'A Japanese sport in which you try to throw the other person to the floor.',
    example: 'He wears a white suit for judo.',
  }),

  word('airport', 'noun', '/ˈerpɔːrt/', '机场', 'travel', 'English', {
    definition: 'The place where planes land and take off.',
    example: 'We got to the airport two hours early.',
  }),
  word('ticket', 'noun', '/ˈtɪkɪt/', '票', 'travel', 'French', {
    definition: 'A small piece of paper that shows you have paid for a trip or a show.',
    example: 'Show your ticket to the driver.',
    picture: 'ticket',
  }),

  word('dentist', 'noun', '/ˈdentɪst/', '牙医', 'jobs', 'French', {
    definition: "A person whose job is to look after people's teeth.",
    example: 'The dentist told me to eat less candy.',
  }),
  word('farmer', 'noun', '/ˈfɑːrmər/', '农民', 'jobs', 'French', {
    definition: 'A person who grows food and keeps animals on a piece of land.',
    example: 'The farmer gets up before the sun.',
    picture: 'farmer',
  }),
  word('boss', 'noun', '/bɔːs/', '老板', 'jobs', 'Dutch', {
    definition: 'The person at work who tells the others what to do.',
    example: 'Her boss lets her go home early on Fridays.',
  }),

  word('yesterday', 'adverb', '/ˈjestərdeɪ/', '昨天', 'time', 'Old English', {
    definition: 'On the date just before this one.',
    example: 'It rained yesterday, but today is sunny.',
  }),
  word('birthday', 'noun', '/ˈbɜːrθdeɪ/', '生日', 'time', 'English', {
    definition: 'The date on which you become one year older.',
    example: 'I got a new bike for my birthday.',
  }),

  word('guitar', 'noun', '/ɡɪˈtɑːr/', '吉他', 'art', 'Spanish', {
    definition: 'A musical instrument with six strings that you pluck with your fingers.',
    example: 'She plays the guitar and sings.',
    picture: 'guitar',
  }),
  word('piano', 'noun', '/piˈænoʊ/', '钢琴', 'art', 'Italian', {
    definition: 'A large musical instrument with a row of black and white keys.',
    example: 'He practices the piano every day.',
    picture: 'musical-keyboard',
  }),
  word('music', 'noun', '/ˈmjuːzɪk/', '音乐', 'art', 'French', {
    definition: 'Sounds that people sing or play on instruments.',
    example: 'I like to listen to music on the bus.',
    picture: 'musical-notes',
  }),

  word('remember', 'verb', '/rɪˈmembər/', '记得；记住', 'actions', 'French', {
    definition: 'To keep something in your mind and not lose it.',
    example: 'Do you remember your first day at school?',
  }),
  word('forget', 'verb', '/fərˈɡet/', '忘记', 'actions', 'Old English', {
    definition: 'To lose something from your mind.',
    example: 'Do not forget to bring your book tomorrow.',
  }),
  word('borrow', 'verb', '/ˈbɑːroʊ/', '借入；借用', 'actions', 'Old English', {
    definition: 'To take something that belongs to another person and give it back later.',
    example: 'May I borrow your ruler, please?',
  }),

  word('heavy', 'adjective', '/ˈhevi/', '重的', 'describing', 'Old English', {
    definition: 'Hard to lift, like a box full of books.',
    example: 'This box is too heavy for me.',
  }),
  word('empty', 'adjective', '/ˈempti/', '空的', 'describing', 'Old English', {
    definition: 'With nothing inside.',
    example: 'The cookie box was empty again.',
  }),
  word('ugly', 'adjective', '/ˈʌɡli/', '丑陋的', 'describing', 'Old Norse', {
    definition: 'Not pretty at all.',
    example: 'The ugly duckling became a beautiful swan.',
  }),

  word('brave', 'adjective', '/breɪv/', '勇敢的', 'feelings', 'French', {
    definition: 'Ready to face danger or pain without running away.',
    example: 'The brave girl climbed up to save the kitten.',
  }),

  word('because', 'conjunction', '/bɪˈkɔːz/', '因为', 'grammar', 'English', {
    definition: 'For the reason that.',
    example: 'I stayed in bed because I was ill.',
  }),
  word('until', 'conjunction', '/ənˈtɪl/', '直到……为止', 'grammar', 'English', {
    definition: 'Up to the time when.',
    example: 'Wait here until I come back.',
  }),
  word('something', 'pronoun', '/ˈsʌmθɪŋ/', '某事；某物', 'grammar', 'Old English', {
    definition: 'An item or a fact that you do not name.',
    example: 'There is something in my shoe.',
  }),
];
