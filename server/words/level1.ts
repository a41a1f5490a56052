import { word } from './word.ts';

export const level1 = [
  word('cat', 'noun', '/kæt/', '猫', 'animals', 'Old English', {
    definition: 'A small furry pet that says meow and hunts mice.',
    example: 'The cat is asleep on my chair.',
    picture: 'cat',
  }),
  word('dog', 'noun', '/dɔːɡ/', '狗', 'animals', 'Old English', {
    definition: 'A pet that barks and wags its tail.',
    example: 'Our dog runs to the door to meet us.',
    picture: 'dog',
  }),
  word('pig', 'noun', '/pɪɡ/', '猪', 'animals', 'Old English', {
    definition: 'A fat farm animal with a flat nose and a curly tail.',
    example: 'The pig is rolling in the mud.',
    picture: 'pig',
  }),
  word('cow', 'noun', '/kaʊ/', '奶牛；母牛', 'animals', 'Old English', {
    definition: 'A large farm animal that gives us milk.',
    example: 'A brown cow is eating grass in the field.',
    picture: 'cow',
  }),
  word('duck', 'noun', '/dʌk/', '鸭子', 'animals', 'Old English', {
    definition: 'A water bird with a wide, flat beak that says quack.',
    example: 'The duck swims across the pond.',
    picture: 'duck',
  }),
  word('hen', 'noun', '/hen/', '母鸡', 'animals', 'Old English', {
    definition: 'A female farm bird that lays eggs for us.',
    example: 'The hen sits on her eggs all day.',
  }),
  word('fox', 'noun', '/fɑːks/', '狐狸', 'animals', 'Old English', {
    definition: 'A wild animal like a small dog, with orange fur and a thick tail.',
    example: 'A fox ran across the field last night.',
    picture: 'fox',
  }),
  word('frog', 'noun', '/frɔːɡ/', '青蛙', 'animals', 'Old English', {
    definition: 'A small green animal with long back legs that jumps and is found near ponds.',
    example: 'The frog jumped into the pond.',
    picture: 'frog',
  }),
  word('fish', 'noun', '/fɪʃ/', '鱼', 'animals', 'Old English', {
    definition: 'An animal with fins that swims and breathes under water.',
    example: 'We saw a big fish in the river.',
    picture: 'fish',
  }),
  word('bird', 'noun', '/bɜːrd/', '鸟', 'animals', 'Old English', {
    definition: 'An animal with feathers, two wings and two legs.',
    example: 'A little bird is singing in the tree.',
    picture: 'bird',
  }),
  word('lion', 'noun', '/ˈlaɪən/', '狮子', 'animals', 'French', {
    definition: 'A big wild cat of Africa; the male has long hair around his head.',
    example: 'The lion sleeps under a tree at noon.',
    picture: 'lion',
  }),
  word('tiger', 'noun', '/ˈtaɪɡər/', '老虎', 'animals', 'French', {
    definition: 'The biggest wild cat, with orange fur and black stripes.',
    example: 'The tiger walked slowly through the tall grass.',
    picture: 'tiger',
  }),

  word('egg', 'noun', '/eɡ/', '蛋；鸡蛋', 'food', 'Old Norse', {
    definition: 'The round thing with a thin shell that a hen lays.',
    example: 'I eat an egg for breakfast.',
    picture: 'egg',
  }),
  word('milk', 'noun', '/mɪlk/', '牛奶', 'food', 'Old English', {
    definition: 'The white drink that we get from cows.',
    example: 'She drinks a glass of milk every morning.',
    picture: 'glass-of-milk',
  }),
  word('cake', 'noun', '/keɪk/', '蛋糕', 'food', 'Old Norse', {
    definition: 'A soft, sweet food that people put candles on for a birthday.',
    example: 'Mom made a chocolate cake for my birthday.',
    picture: 'birthday-cake',
  }),
  word('apple', 'noun', '/ˈæpəl/', '苹果', 'food', 'Old English', {
    definition: 'A round, hard fruit with red or green skin and small brown seeds.',
    example: 'He has an apple in his lunch box.',
    picture: 'red-apple',
  }),
  word('tea', 'noun', '/tiː/', '茶', 'food', 'Chinese', {
    definition: 'A drink made by pouring hot water on dried green or black leaves.',
    example: 'Grandpa drinks a cup of tea after dinner.',
    picture: 'teacup-without-handle',
  }),
  word('rice', 'noun', '/raɪs/', '米饭；大米', 'food', 'French', {
    definition: 'Small white grains that grow in wet fields and are eaten all over Asia.',
    example: 'Would you like some more rice?',
    picture: 'cooked-rice',
  }),
  word('soup', 'noun', '/suːp/', '汤', 'food', 'French', {
    definition: 'A hot, liquid food that you eat from a bowl with a spoon.',
    example: 'This soup is too hot to eat.',
  }),

  word('hand', 'noun', '/hænd/', '手', 'body', 'Old English', {
    definition: 'The part of your body with four fingers and a thumb.',
    example: 'Put up your hand if you know the answer.',
    picture: 'hand-with-fingers-splayed',
  }),
  word('leg', 'noun', '/leɡ/', '腿', 'body', 'Old Norse', {
    definition: 'A long part of your body that helps you to stand and walk.',
    example: 'He hurt his leg in the race.',
    picture: 'leg',
  }),
  word('foot', 'noun', '/fʊt/', '脚', 'body', 'Old English', {
    definition: 'The part of your body that you put into a shoe.',
    example: 'She stood on one foot for a minute.',
    picture: 'foot',
  }),
  word('arm', 'noun', '/ɑːrm/', '手臂', 'body', 'Old English', {
    definition: 'The long part of your body between your shoulder and your hand.',
    example: 'He carries the baby on one arm.',
  }),
  word('ear', 'noun', '/ɪr/', '耳朵', 'body', 'Old English', {
    definition: 'One of the two parts of your head that catch sounds.',
    example: 'She said something quietly in my ear.',
    picture: 'ear',
  }),
  word('head', 'noun', '/hed/', '头', 'body', 'Old English', {
    definition: 'The top part of your body, where your eyes, nose and mouth are.',
    example: 'He has a red cap on his head.',
  }),
  word('mouth', 'noun', '/maʊθ/', '嘴', 'body', 'Old English', {
    definition: 'You eat and speak with this part of your face.',
    example: 'Open your mouth wide for the dentist.',
    picture: 'mouth',
  }),
  word('face', 'noun', '/feɪs/', '脸', 'body', 'French', {
    definition: 'The front of your head, from your forehead to your chin.',
    example: 'Wash your face before you go to bed.',
  }),

  word('bed', 'noun', '/bed/', '床', 'home', 'Old English', {
    definition: 'The piece of furniture that you sleep on.',
    example: "She is still in bed at ten o'clock.",
    picture: 'bed',
  }),
  word('door', 'noun', '/dɔːr/', '门', 'home', 'Old English', {
    definition: 'You open this to go into a room.',
    example: 'Please close the door behind you.',
    picture: 'door',
  }),
  word('house', 'noun', '/haʊs/', '房子', 'home', 'Old English', {
    definition: "A building that is a family's home.",
    example: 'Their house has a small garden.',
    picture: 'house',
  }),
  word('bag', 'noun', '/bæɡ/', '包；袋子', 'home', 'Old Norse', {
    definition: 'You put your things into this soft container to carry them.',
    example: 'My school bag is very heavy today.',
  }),
  word('key', 'noun', '/kiː/', '钥匙', 'home', 'Old English', {
    definition: 'A small piece of metal that opens a lock.',
    example: 'I cannot find the key to my bike.',
    picture: 'key',
  }),
  word('table', 'noun', '/ˈteɪbəl/', '桌子', 'home', 'French', {
    definition: 'A piece of furniture with legs and a flat top, where people eat together.',
    example: 'Dinner is on the table.',
  }),
  word('chair', 'noun', '/tʃer/', '椅子', 'home', 'French', {
    definition: 'A seat for one person, with four legs and a back.',
    example: 'Pull up a chair and sit with us.',
    picture: 'chair',
  }),

  word('mother', 'noun', '/ˈmʌðər/', '母亲；妈妈', 'people', 'Old English', {
    definition: 'A woman who has a child.',
    example: 'My mother works in a hospital.',
  }),
  word('father', 'noun', '/ˈfɑːðər/', '父亲；爸爸', 'people', 'Old English', {
    definition: 'A man who has a child.',
    example: 'Her father drives a big truck.',
  }),
  word('sister', 'noun', '/ˈsɪstər/', '姐姐；妹妹', 'people', 'Old English', {
    definition: 'A girl who has the same parents as you.',
    example: 'My little sister is four years old.',
  }),
  word('brother', 'noun', '/ˈbrʌðər/', '哥哥；弟弟', 'people', 'Old English', {
    definition: 'A boy who has the same parents as you.',
    example: 'His brother plays football every day.',
  }),
  word('baby', 'noun', '/ˈbeɪbi/', '婴儿；宝宝', 'people', 'English', {
    definition: 'A very young child that cannot walk or talk yet.',
    example: 'The baby is crying for some milk.',
    picture: 'baby',
  }),
  word('man', 'noun', '/mæn/', '男人', 'people', 'Old English', {
    definition: 'A boy becomes this when he grows up.',
    example: 'The man at the gate is our teacher.',
    picture: 'man',
  }),

  word('moon', 'noun', '/muːn/', '月亮', 'nature', 'Old English', {
    definition: 'The bright, round thing that goes around the Earth and shines at night.',
    example: 'The moon is very bright tonight.',
    picture: 'crescent-moon',
  }),
  word('star', 'noun', '/stɑːr/', '星星', 'nature', 'Old English', {
    definition: 'One of the many tiny lights that you see in the sky at night.',
    example: 'One bright star shone above the house.',
    picture: 'star',
  }),
  word('tree', 'noun', '/triː/', '树', 'nature', 'Old English', {
    definition: 'A very tall plant with a hard trunk, branches and leaves.',
    example: 'We sat under a tree to eat our lunch.',
    picture: 'deciduous-tree',
  }),
  word('sky', 'noun', '/skaɪ/', '天空', 'nature', 'Old Norse', {
    definition: 'The space above you where you see clouds, birds and stars.',
    example: 'There is not one cloud in the sky.',
  }),
  word('leaf', 'noun', '/liːf/', '叶子', 'nature', 'Old English', {
    definition: 'A flat, green part of a plant that grows from a branch.',
    example: 'A yellow leaf fell on my book.',
  }),
  word('fire', 'noun', '/ˈfaɪər/', '火', 'nature', 'Old English', {
    definition: 'The hot, bright flames that come from burning wood.',
    example: 'We sat around the fire and told stories.',
    picture: 'fire',
  }),
  word('water', 'noun', '/ˈwɔːtər/', '水', 'nature', 'Old English', {
    definition: 'The clear liquid in rivers and rain that everyone needs to drink.',
    example: 'Can I have a glass of water, please?',
  }),

  word('snow', 'noun', '/snoʊ/', '雪', 'weather', 'Old English', {
    definition: 'Soft, white pieces of frozen water that fall from the clouds in winter.',
    example: 'The children are playing in the snow.',
  }),
  word('hot', 'adjective', '/hɑːt/', '热的', 'weather', 'Old English', {
    definition: 'Very warm, like fire or boiling water.',
    example: 'It is too hot to play outside.',
    picture: 'hot-face',
  }),
  word('cold', 'adjective', '/koʊld/', '冷的', 'weather', 'Old English', {
    definition: 'Like ice or a winter day; not warm.',
    example: 'My hands are cold without gloves.',
    picture: 'cold-face',
  }),

  word('hat', 'noun', '/hæt/', '帽子', 'clothes', 'Old English', {
    definition: 'You wear this on your head.',
    example: 'She wears a hat when it is sunny.',
    picture: 'top-hat',
  }),
  word('dress', 'noun', '/dres/', '连衣裙', 'clothes', 'French', {
    definition: 'A piece of clothing for girls and women, with a top and a skirt in one.',
    example: 'She wore a green dress to the party.',
    picture: 'dress',
  }),
  word('coat', 'noun', '/koʊt/', '外套；大衣', 'clothes', 'French', {
    definition: 'You wear this warm thing over your other clothes when you go out in winter.',
    example: 'Put on your coat; it is cold outside.',
  }),

  word('pen', 'noun', '/pen/', '钢笔；笔', 'school', 'French', {
    definition: 'A thing for writing with ink.',
    example: 'May I use your blue pen?',
    picture: 'pen',
  }),
  word('book', 'noun', '/bʊk/', '书', 'school', 'Old English', {
    definition: 'Many pages with words or pictures, held together inside a cover.',
    example: 'I am reading a book about dinosaurs.',
    picture: 'open-book',
  }),
  word('bell', 'noun', '/bel/', '铃；钟', 'school', 'Old English', {
    definition: 'A metal thing that makes a ringing sound.',
    example: 'The bell rings at the end of each lesson.',
    picture: 'bell',
  }),
  word('school', 'noun', '/skuːl/', '学校', 'school', 'Latin', {
    definition: 'The place where children go to learn.',
    example: 'We walk to school together every morning.',
    picture: 'school',
  }),
  word('desk', 'noun', '/desk/', '书桌', 'school', 'Latin', {
    definition: 'A table where you sit to write or study.',
    example: 'There are three books on my desk.',
  }),

  word('kite', 'noun', '/kaɪt/', '风筝', 'play', 'Old English', {
    definition: 'A light toy on a long string that flies in the wind.',
    example: 'My kite is stuck in a tree.',
    picture: 'kite',
  }),
  word('swim', 'verb', '/swɪm/', '游泳', 'play', 'Old English', {
    definition: 'To move through water by using your arms and legs.',
    example: 'I can swim across the pool now.',
    picture: 'person-swimming',
  }),

  word('car', 'noun', '/kɑːr/', '小汽车', 'travel', 'French', {
    definition: 'A machine with four wheels and an engine that takes a few people along the road.',
    example: 'Dad washes the car on Sundays.',
    picture: 'automobile',
  }),
  word('boat', 'noun', '/boʊt/', '小船', 'travel', 'Old English', {
    definition: 'A small vehicle that carries people on water.',
    example: 'They crossed the lake in a little boat.',
    picture: 'sailboat',
  }),

  word('day', 'noun', '/deɪ/', '一天；白天', 'time', 'Old English', {
    definition: 'Twenty-four hours, from one midnight to the next.',
    example: 'It rained for the whole day.',
  }),

  word('three', 'number', '/θriː/', '三', 'numbers', 'Old English', {
    definition: 'The number after two.',
    example: 'I have three cousins in Shanghai.',
    picture: 'keycap-3',
  }),
  word('five', 'number', '/faɪv/', '五', 'numbers', 'Old English', {
    definition: 'The number of fingers on one hand.',
    example: "The shop opens at five o'clock.",
    picture: 'keycap-5',
  }),
  word('six', 'number', '/sɪks/', '六', 'numbers', 'Old English', {
    definition: 'The number of legs that an ant has.',
    example: 'My little brother is six years old.',
    picture: 'keycap-6',
  }),
  word('seven', 'number', '/ˈsevən/', '七', 'numbers', 'Old English', {
    definition: 'The number of days in a week.',
    example: 'There are seven apples in the basket.',
    picture: 'keycap-7',
  }),
  word('nine', 'number', '/naɪn/', '九', 'numbers', 'Old English', {
    definition: 'The number before ten.',
    example: "School starts at nine o'clock today.",
    picture: 'keycap-9',
  }),
  word('ten', 'number', '/ten/', '十', 'numbers', 'Old English', {
    definition: 'The number of all your fingers and thumbs together.',
    example: 'Count to ten and then open your eyes.',
    picture: 'keycap-10',
  }),

  word('sing', 'verb', '/sɪŋ/', '唱歌', 'art', 'Old English', {
    definition: 'To make music with your voice.',
    example: 'The birds sing early in the morning.',
  }),

  word('run', 'verb', '/rʌn/', '跑', 'actions', 'Old English', {
    definition: 'To move on your legs faster than when you walk.',
    example: 'Do not run in the classroom.',
    picture: 'person-running',
  }),
  word('sit', 'verb', '/sɪt/', '坐', 'actions', 'Old English', {
    definition: 'To rest with your bottom on a chair or on the floor.',
    example: 'You can sit next to me.',
  }),
  word('eat', 'verb', '/iːt/', '吃', 'actions', 'Old English', {
    definition: 'To put food in your mouth, chew it and swallow it.',
    example: "We eat dinner at six o'clock.",
  }),
  word('drink', 'verb', '/drɪŋk/', '喝', 'actions', 'Old English', {
    definition: 'To take water, milk or juice into your mouth and swallow it.',
    example: 'Always drink some water after a race.',
  }),
  word('sleep', 'verb', '/sliːp/', '睡觉', 'actions', 'Old English', {
    definition: 'To rest in bed with your eyes closed until morning.',
    example: 'Babies sleep for most of the day.',
    picture: 'sleeping-face',
  }),
  word('play', 'verb', '/pleɪ/', '玩；玩耍', 'actions', 'Old English', {
    definition: 'To have fun with toys, games or friends.',
    example: 'They play chess after school.',
  }),
  word('help', 'verb', '/help/', '帮助', 'actions', 'Old English', {
    definition: 'To do something for a person so that a job becomes easier.',
    example: 'Can you help me with this box?',
  }),
  word('open', 'verb', '/ˈoʊpən/', '打开', 'actions', 'Old English', {
    definition: 'To move a door or a lid so that you can get in.',
    example: 'Please open the window a little.',
  }),
  word('stop', 'verb', '/stɑːp/', '停止；停下', 'actions', 'Old English', {
    definition: 'To finish moving or doing something.',
    example: 'Cars must stop at a red light.',
  }),

  word('green', 'adjective', '/ɡriːn/', '绿色的', 'describing', 'Old English', {
    definition: 'Having the color of fresh grass.',
    example: 'The traffic light is green now.',
  }),
  word('yellow', 'adjective', '/ˈjeloʊ/', '黄色的', 'describing', 'Old English', {
    definition: 'Having the color of lemons.',
    example: 'She has a yellow raincoat.',
  }),
  word('black', 'adjective', '/blæk/', '黑色的', 'describing', 'Old English', {
    definition: 'Very dark, like the sky at night.',
    example: 'He wears black shoes to school.',
  }),
  word('white', 'adjective', '/waɪt/', '白色的', 'describing', 'Old English', {
    definition: 'Having the color of milk or snow.',
    example: 'The white rabbit has pink eyes.',
  }),
  word('old', 'adjective', '/oʊld/', '老的；旧的', 'describing', 'Old English', {
    definition: 'Having lived or been there for many years.',
    example: 'An old man is feeding the birds.',
  }),
  word('small', 'adjective', '/smɔːl/', '小的', 'describing', 'Old English', {
    definition: 'Little; not big.',
    example: 'This shirt is too small for me.',
  }),
  word('good', 'adjective', '/ɡʊd/', '好的', 'describing', 'Old English', {
    definition: 'Nice or right; not bad.',
    example: 'That was a good idea.',
  }),

  word('happy', 'adjective', '/ˈhæpi/', '快乐的', 'feelings', 'English', {
    definition: 'Feeling good and wanting to smile.',
    example: 'The happy children sang all the way home.',
    picture: 'smiling-face-with-smiling-eyes',
  }),
  word('sad', 'adjective', '/sæd/', '难过的', 'feelings', 'Old English', {
    definition: 'Feeling that you want to cry.',
    example: 'She was sad when her friend moved away.',
  }),

  word('they', 'pronoun', '/ðeɪ/', '他们；她们；它们', 'grammar', 'Old Norse', {
    definition: 'Two or more people or things, but not you or me.',
    example: 'Tom and Ann said they would come.',
  }),
  word('under', 'preposition', '/ˈʌndər/', '在……下面', 'grammar', 'Old English', {
    definition: 'Below something or covered by it.',
    example: 'The cat is hiding under the bed.',
  }),
];
