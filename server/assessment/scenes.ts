/** A subject that pupils speak about, with possible answers. */
export interface Subject {
  keyWords: string[];
  /** The reference answer. */
  answer: string;
  /** Further right sentences, which count as much as the reference answer. */
  more: string[];
  /** The question, if the subject is one and not a description. */
  question?: string;
  /** Answers on this subject contain at least one of these words. */
  names?: string[];
}

/** One row of a list of tasks. */
export interface Listed {
  /** Answers are stored by this number, so it must never change or be used again. */
  id: number;
  title: string;
}

export interface Scene extends Subject, Listed {
  topic: string;
  ground: Ground;
  /** One thing per line, from back to front: its icon, its position and its size. The picture is 600 by 400. */
  things: string;
}

export type Ground = 'meadow' | 'beach' | 'room' | 'street' | 'snow' | 'night' | 'rain' | 'table';

/** Pictures that the pupil describes, from easy to hard. */
export const scenes: Scene[] = [
  {
    id: 1,
    title: '早餐桌上',
    topic: 'What is on the breakfast table? 早餐桌上有什么？',
    keyWords: ['milk', 'egg', 'bread', 'apple', 'breakfast'],
    answer:
      'This is my breakfast. There is a glass of milk on the table. I can see an egg and some bread. There is a red apple, too. I like apples.',
    more: [
      'I have bread and milk for breakfast.',
      'I can see a yellow banana on the table.',
      'The banana is yellow and the apple is red.',
      'The breakfast is very good and I am hungry.',
      'I drink milk every morning.',
      'There is some honey for the bread.',
    ],
    ground: 'table',
    things: `
      glass-of-milk 110 250 120
      honey-pot 490 245 110
      bread 300 255 140
      red-apple 190 355 100
      white-circle 322 372 130
      egg 322 352 80
      banana 450 360 110`,
  },
  {
    id: 2,
    title: '农场里的动物',
    topic: 'Which animals live on the farm? 农场里有哪些动物？',
    keyWords: ['farm', 'cow', 'pig', 'sheep', 'duck'],
    answer:
      'This is a farm. There is a big cow near the house. I can see a pink pig and two white sheep. The duck is small. The farmer has a green tractor.',
    more: [
      'There are many animals on the farm.',
      'The cow is black and white and it gives us milk.',
      'The sheep are eating grass.',
      'The pig is fat and the duck is small.',
      'The farmer works on the farm every day.',
      'I like the animals very much.',
      'The sun is shining and the sky is blue.',
    ],
    ground: 'meadow',
    things: `
      sun 530 90 80
      house 95 215 130
      deciduous-tree 190 215 100
      tractor 480 245 130
      cow 300 270 130
      ewe 110 330 90
      ewe 200 345 90
      pig 330 375 100
      duck 450 375 70
      farmer 550 375 100`,
  },
  {
    id: 3,
    title: '公园里',
    topic: 'What are the people doing in the park? 大家在公园里做什么？',
    keyWords: ['park', 'running', 'dog', 'kite', 'bike'],
    answer:
      'It is a sunny day. The people are in the park. A man is running with his dog. A woman is riding a bike. There is a kite in the sky. They are very happy.',
    more: [
      'There are many trees and flowers in the park.',
      'The dog likes to run in the park.',
      'The kite is flying high in the sky.',
      'A man is running and a woman is riding her bike.',
      'The weather is fine and the sun is shining.',
      'I often play in the park with my friends.',
    ],
    ground: 'meadow',
    things: `
      sun 70 90 80
      kite 330 130 90
      deciduous-tree 90 240 140
      deciduous-tree 520 240 150
      fountain 300 250 80
      woman-biking 440 320 130
      man-running 250 370 130
      dog 120 375 90
      tulip 350 385 45
      sunflower 560 385 60`,
  },
  {
    id: 4,
    title: '海边的一天',
    topic: 'Tell us about this day at the beach. 说一说海边的这一天。',
    keyWords: ['beach', 'sea', 'sun', 'swimming', 'sand'],
    answer:
      'It is a hot day and the sun is shining. We are at the beach. A man is swimming in the sea. There is a white boat on the water. A crab is walking on the sand. I like the beach.',
    more: [
      'There is an umbrella on the beach.',
      'The water is blue and the sand is yellow.',
      'I can see a boat on the sea.',
      'The crab is red and it is very small.',
      'We can swim and play with a ball.',
      'The people are having a good time in the summer.',
      'There is a palm tree on the beach.',
    ],
    ground: 'beach',
    things: `
      sun 520 95 85
      sailboat 150 190 100
      man-swimming 350 250 100
      palm-tree 60 340 170
      beach-with-umbrella 480 365 150
      crab 330 375 75
      volleyball 230 380 55`,
  },
  {
    id: 5,
    title: '下雨天',
    topic: 'What is the weather like? What can you see? 天气怎么样？你看到了什么？',
    keyWords: ['rain', 'umbrella', 'wet', 'frog', 'walking'],
    answer:
      'It is raining today. The sky is grey. A woman is walking home and she has a purple umbrella. The street is wet. A green frog is sitting in the grass. The frog likes the rain.',
    more: [
      'There are dark clouds in the sky.',
      'She takes an umbrella because it is raining.',
      'The snail is very slow.',
      'The frog is happy in the rain.',
      'The ground is wet and there is a lot of water.',
      'I stay at home when it rains.',
    ],
    ground: 'rain',
    things: `
      cloud-with-rain 120 130 130
      cloud-with-rain 330 110 120
      cloud-with-rain 510 140 130
      house 100 290 140
      evergreen-tree 530 290 120
      woman-walking 320 370 150
      umbrella 318 245 95
      frog 470 380 70
      snail 200 385 55`,
  },
  {
    id: 6,
    title: '在教室里',
    topic: 'What is happening in the classroom? 教室里正在做什么？',
    keyWords: ['classroom', 'teacher', 'students', 'books', 'listening'],
    answer:
      "The students are in the classroom. The teacher is standing in front of the class. She is telling a story and the students are listening. There are some books on the desk. It is nine o'clock.",
    more: [
      'There is a clock on the wall.',
      'There is a globe on the desk next to the books.',
      'The students are learning English.',
      'The teacher is very kind and we like her.',
      'I can see a school bag on the floor.',
      'They have an English lesson in the morning.',
    ],
    ground: 'room',
    things: `
      nine-oclock 90 130 70
      world-map 480 170 130
      woman-teacher 290 250 170
      books 110 290 90
      globe-showing-asia-australia 500 290 80
      boy 140 390 100
      girl 290 390 100
      child 440 390 100
      backpack 560 390 70`,
  },
  {
    id: 7,
    title: '生日聚会',
    topic: 'Whose birthday is it? What do the children have? 谁过生日？孩子们有什么？',
    keyWords: ['birthday', 'cake', 'presents', 'balloons', 'friends'],
    answer:
      "It is the little girl's birthday today. Her friends are at the party. There is a big cake with candles on the table. She has two presents and many balloons. They sing a song for her. Everybody is happy.",
    more: [
      'The children are having a party at home.',
      'There are red balloons in the room.',
      'She gets presents from her friends.',
      'They eat cake and drink juice.',
      'Happy birthday to you.',
      'They are going to play games after the cake.',
    ],
    ground: 'room',
    things: `
      balloon 80 190 110
      balloon 520 180 110
      balloon 180 150 90
      party-popper 430 190 80
      girl 300 230 120
      boy 170 270 110
      child 430 270 110
      birthday-cake 300 370 150
      wrapped-gift 130 385 90
      wrapped-gift 480 385 100`,
  },
  {
    id: 8,
    title: '去动物园',
    topic: 'Which animals can you see, and what are they like? 你看到哪些动物？它们是什么样的？',
    keyWords: ['zoo', 'elephant', 'giraffe', 'monkey', 'lion'],
    answer:
      'We are at the zoo. The elephant is big and grey, and it has a long nose. The giraffe has a long neck. It is taller than the elephant. A monkey is playing and a lion is sleeping. My favourite animal is the monkey.',
    more: [
      'There are a lot of animals at the zoo.',
      'The lion is strong and it has big teeth.',
      'The monkey likes bananas.',
      'The giraffe is eating leaves from the tree.',
      'The panda is black and white and it comes from China.',
      'We must not feed the animals.',
      'The elephant is the biggest animal here.',
    ],
    ground: 'meadow',
    things: `
      deciduous-tree 520 230 150
      giraffe 430 275 170
      elephant 180 280 180
      panda 60 375 85
      monkey 330 370 95
      lion 500 380 110
      banana 265 385 40`,
  },
  {
    id: 9,
    title: '繁忙的街道',
    topic: 'Describe the busy street. 说一说这条繁忙的街道。',
    keyWords: ['street', 'bus', 'car', 'police', 'shop'],
    answer:
      'This is a busy street in the city. There is a yellow bus in front of the school, and I can see a red car. A police officer is standing in the street. A man is walking to the shop. People must look left and right before they cross.',
    more: [
      'There are tall buildings and a small shop.',
      'The bus is full of people.',
      'A boy is riding his bike to school.',
      'We must stop when the light is red.',
      'The police officer is helping the people.',
      'There are many cars in the city.',
      'It is dangerous to play in the street.',
    ],
    ground: 'street',
    things: `
      office-building 80 230 170
      school 270 230 170
      convenience-store 470 230 150
      bus 170 310 140
      automobile 400 310 120
      police-officer 70 390 100
      man-walking 290 390 110
      woman-biking 490 390 110`,
  },
  {
    id: 10,
    title: '冬天的快乐',
    topic: 'What do people do in winter? 冬天里人们做些什么？',
    keyWords: ['winter', 'snow', 'snowman', 'cold', 'skiing'],
    answer:
      'It is winter and it is very cold. The trees and the mountains are white with snow. The children have made a snowman. A man is skiing down the mountain. You should wear a warm coat and a scarf when you play in the snow.',
    more: [
      'The snowman has a hat and a long nose.',
      'Everything is white because it snowed last night.',
      'The people are wearing warm clothes.',
      'They are playing in the snow with a sled.',
      'Winter is the coldest season of the year.',
      'I like to make a snowman with my father.',
      'After that they will drink hot chocolate.',
    ],
    ground: 'snow',
    things: `
      evergreen-tree 460 260 130
      evergreen-tree 555 280 150
      skier 210 300 140
      snowman 400 380 150
      sled 110 385 95
      snowflake 530 90 50
      snowflake 390 70 40`,
  },
  {
    id: 11,
    title: '夜晚露营',
    topic: 'Tell the story of this night in the forest. 讲一讲森林里这个夜晚的故事。',
    keyWords: ['camping', 'tent', 'fire', 'moon', 'guitar'],
    answer:
      'A family went camping in the forest. They put up their tent under the trees. When it was dark, they made a fire and cooked some fish. Father played the guitar and everybody sang. The moon and the stars were bright. An owl was watching them.',
    more: [
      'It was a beautiful night and the sky was full of stars.',
      'They sat around the fire because it was cold.',
      'They slept in the tent and heard the owl.',
      'The children were not afraid of the dark.',
      'In the morning they went home.',
      'They told stories and ate fish for dinner.',
      'The family had a wonderful time in the forest.',
    ],
    ground: 'night',
    things: `
      crescent-moon 500 110 80
      star 120 80 30
      star 230 50 24
      star 370 90 28
      evergreen-tree 60 280 170
      evergreen-tree 540 290 180
      owl 480 190 55
      camping 210 340 200
      fire 390 365 90
      fish 330 385 45
      guitar 500 385 100`,
  },
  {
    id: 12,
    title: '学校运动会',
    topic: 'What happened on sports day? What do you think about sport? 运动会上发生了什么？你怎么看运动？',
    keyWords: ['sports', 'race', 'basketball', 'won', 'healthy'],
    answer:
      'Last Friday was sports day at our school. Two students ran a race, and the girl in front won a gold medal. The boys played basketball and the teachers watched the game. I think sport is important because it keeps us healthy and strong.',
    more: [
      'She was faster than all the others.',
      'The winner got a gold medal and a cup.',
      'Everybody was tired but happy after the race.',
      'We should do sport every day to stay healthy.',
      'The team that works together can win the game.',
      'Some students were playing football.',
      'It does not matter who wins the race.',
    ],
    ground: 'meadow',
    things: `
      sun 70 90 75
      school 300 210 170
      chequered-flag 75 290 100
      man-running 180 335 120
      woman-running 320 340 130
      basketball 420 385 60
      soccer-ball 250 390 50
      trophy 520 290 110
      1st-place-medal 540 390 80`,
  },
];
