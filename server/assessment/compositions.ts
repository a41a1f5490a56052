import type { Subject } from './scenes.ts';

export interface Composition extends Subject {
  /** Short, because the title field on the page starts with it. */
  title: string;
  /** The instructions, in Chinese and in English. */
  task: string;
  enTask: string;
  /** The number of words in a complete answer. */
  length: number;
}

/** The subjects of compositions, one for each grade. */
export const compositions: Composition[] = [
  {
    title: 'My Pet',
    task: '写一写你的宠物，或者你想养的宠物。两三句就够了。',
    enTask: 'Write two or three sentences about your pet, or a pet that you would like to have.',
    length: 12,
    keyWords: ['pet', 'is'],
    answer: 'I have a pet cat. It is white. It has big eyes. I like my cat.',
    more: [
      'I have a little dog.',
      'It is brown and it can run fast.',
      'My fish is red and it can swim.',
      'My pet is a rabbit.',
      'It likes milk.',
      'My bird can sing.',
      'I want a dog.',
      'We play with the ball.',
    ],
  },
  {
    title: 'My Family',
    task: '介绍一下你的家人：有谁？他们喜欢什么？',
    enTask: 'Who is in your family, and what do they like?',
    length: 20,
    keyWords: ['family', 'mother', 'father', 'love'],
    answer:
      'This is my family. I have a father, a mother and a little sister. My father is tall. My mother likes flowers. My sister likes to sing. I love my family.',
    more: [
      'There are four people in my family.',
      'My grandmother lives with us.',
      'My mother is a teacher and my father is a doctor.',
      'My brother is eight years old.',
      'We are very happy.',
      'My father likes to read and my mother can cook very well.',
    ],
  },
  {
    title: 'My Room',
    task: '你的房间里有什么？你在那里做什么？',
    enTask: 'What is in your room, and what do you do there?',
    length: 30,
    keyWords: ['room', 'bed', 'desk', 'there'],
    answer:
      'I have a small room. There is a bed, a desk and a chair in my room. My books are on the desk. The window is big and I can see a tree. I read and sleep there. I like my room very much.',
    more: [
      'My room is not big but it is clean.',
      'There are some pictures on the wall.',
      'My toys are in a box under the bed.',
      'I do my homework at the desk.',
      'The walls are blue because blue is my favourite colour.',
      'I share the room with my brother.',
    ],
  },
  {
    title: 'My Best Friend',
    task: '你最好的朋友是谁？他（她）是什么样的？你们一起做什么？',
    enTask: 'Who is your best friend? What is he or she like, and what do you do together?',
    length: 40,
    keyWords: ['friend', 'name', 'play', 'together'],
    answer:
      'My best friend is a girl in my class. Her name is Amy and she is ten years old. She has long hair and she is very kind. We go to school together every day. After school we play games or read books. She helps me when I have a problem. I am happy to have a friend like her.',
    more: [
      'His name is Tom and he is taller than me.',
      'He is funny and he always makes me laugh.',
      'We like to play football in the park.',
      'She is good at drawing and singing.',
      'We share our books and our food.',
      'We have been friends for three years.',
    ],
  },
  {
    title: 'My Weekend',
    task: '上个周末你做了什么？和谁在一起？你觉得怎么样？',
    enTask: 'What did you do last weekend? Who was with you, and how was it?',
    length: 50,
    keyWords: ['weekend', 'went', 'day', 'with'],
    answer:
      'Last weekend I had a lot of fun. On Saturday morning I did my homework and cleaned my room. In the afternoon I went to the park with my parents. We flew a kite and had a picnic under a tree. On Sunday it rained, so I stayed at home. I watched a film and made dumplings with my grandmother. It was a wonderful weekend.',
    more: [
      'I got up late because I was tired.',
      'We went to the zoo and saw many animals.',
      'I played basketball with my friends.',
      'My mother and I went shopping and bought some clothes.',
      'In the evening we ate dinner in a restaurant.',
      'I visited my grandparents in the country.',
    ],
  },
  {
    title: 'My Dream Job',
    task: '你长大了想做什么工作？为什么？你要怎样努力？',
    enTask: 'What do you want to be when you grow up? Why, and what will you do for it?',
    length: 60,
    keyWords: ['want', 'be', 'because', 'will'],
    answer:
      'When I grow up, I want to be a doctor. Doctors are important because they help people who are sick. My aunt is a doctor and she works very hard. Last year I was ill, and a kind doctor looked after me. I want to help people in the same way. I will study science and read many books. I will also do sports, because doctors must be strong. I hope my dream will come true.',
    more: [
      'I am going to be a teacher because I like children.',
      'I would like to be a pilot and fly around the world.',
      'A good cook can make people happy.',
      'I will practise every day.',
      'My parents think it is a good idea.',
      'It is not easy, but I will never give up.',
      'Scientists discover new things.',
    ],
  },
  {
    title: 'My School Day',
    task: '向外国朋友介绍你普通的一天：几点做什么？最喜欢哪一部分？',
    enTask: 'Tell a friend in another country about your school day. Which part do you like best?',
    length: 70,
    keyWords: ['school', 'classes', 'after', 'favourite'],
    answer:
      "I get up at half past six and have breakfast with my family. Then I ride my bike to school. Classes start at eight o'clock. In the morning we have four lessons, and my favourite subject is English because our teacher tells us interesting stories. At noon I have lunch with my classmates. In the afternoon we have two more classes. After school I often play basketball. In the evening I do my homework, and I go to bed at ten. I am busy every day, but I enjoy my life at school.",
    more: [
      'It takes me twenty minutes to get to school.',
      'We do eye exercises between the lessons.',
      'I usually take the bus with my friends.',
      'Math is difficult but useful.',
      'On Wednesdays I have a music club.',
      'The best part of the day is the break, when we can talk and play.',
    ],
  },
  {
    title: 'A Trip to Remember',
    task: '写一次难忘的旅行：去了哪里？发生了什么？你学到了什么？',
    enTask:
      'Write about a trip that you will never forget. Where did you go, what happened, and what did you learn?',
    length: 80,
    keyWords: ['trip', 'went', 'saw', 'learned'],
    answer:
      'Last summer my family went on a trip to the mountains. We took the train early in the morning and arrived at noon. The air was fresh and the view was beautiful. On the second day we started to climb the highest mountain. After two hours I was so tired that I wanted to give up, but my father encouraged me. When we finally got to the top, we saw a sea of clouds below us. I had never felt so proud before. From this trip I learned that the most beautiful views are for those who keep going.',
    more: [
      'We stayed in a small hotel near the lake.',
      'I took many photos and tried the local food.',
      'It suddenly began to rain and we lost our way.',
      'A friendly old man helped us to find the road.',
      'We visited a museum and learned a lot about history.',
      'It was the best holiday that I have ever had.',
    ],
  },
  {
    title: 'Saving Our Planet',
    task: '我们怎样保护环境？说说问题，再说说你能做的事情。',
    enTask: 'How can we protect the environment? Describe the problem, and what you can do yourself.',
    length: 90,
    keyWords: ['environment', 'should', 'plastic', 'protect'],
    answer:
      'Our planet is in trouble. The air in many cities is dirty, rivers are polluted, and plastic bags are found even in the sea. If we do not protect the environment, many animals will lose their homes. Everyone should do something. First, we should save water and turn off the lights when we leave a room. Second, we can walk or ride a bike instead of taking a car. Third, we should take our own bags when we go shopping. In my family we sort the rubbish every day. These are small things, but if everybody does them, they will make a big difference.',
    more: [
      'Planting trees makes the air cleaner.',
      'We should not waste food, paper or energy.',
      'People throw away too much plastic.',
      'Waste can be recycled and used again.',
      'It is our duty to keep the earth clean.',
      'The weather is getting warmer every year.',
    ],
  },
  {
    title: 'My New School Life',
    task: '刚上高中，生活有什么变化？你遇到了什么困难，又怎么解决？',
    enTask:
      'How has your life changed since you started senior high school? Which difficulties have you met, and how do you deal with them?',
    length: 100,
    keyWords: ['school', 'changed', 'difficult', 'time'],
    answer:
      'Since I started senior high school, my life has changed a lot. I live at school now, so I have to wash my clothes and plan my time by myself. The lessons are faster and more difficult than before. In the first weeks I could not finish my homework on time, and I felt lonely without my parents. Then I talked to my teacher, who advised me to make a list of my tasks every morning. I also joined the running club, where I made some good friends. Now I feel more confident. I have realised that every new beginning is hard, but it gives us a chance to grow.',
    more: [
      'There are more subjects, and we have to study until late in the evening.',
      'I miss my old classmates, but the new ones are friendly.',
      'I have learned to ask for help when I do not understand something.',
      'Physics was the biggest challenge for me.',
      'My roommates and I help each other.',
      'Living away from home has made me more independent.',
    ],
  },
  {
    title: 'Phones at School',
    task: '学生可以带手机上学吗？说出双方的理由，再说出你的看法。',
    enTask:
      'Should students be allowed to take phones to school? Give reasons for both sides, and your own opinion.',
    length: 110,
    keyWords: ['phone', 'students', 'however', 'opinion'],
    answer:
      'Whether students should take their phones to school is a question that is often discussed. On the one hand, a phone can be a useful tool. Students can look up new words, read the news and call their parents in an emergency. On the other hand, many students cannot control themselves. They play games or chat with friends during the lessons, which is bad for their studies and for their eyes. In my opinion, students may take a phone to school, but they should hand it in before the first lesson and get it back in the afternoon. However useful a phone is, it cannot replace a good teacher, real friends and our own thinking.',
    more: [
      'Some people believe that phones should be forbidden.',
      'Others think that phones help students to learn.',
      'It is important to use them in a sensible way.',
      'Messages disturb the whole class.',
      'Schools should make clear rules with the students.',
      'As far as I am concerned, the disadvantages are greater than the advantages.',
    ],
  },
  {
    title: 'A Letter to My Future Self',
    task: '给十年后的自己写一封信：现在的你是什么样的？有什么希望和建议？',
    enTask: 'Write a letter to yourself in ten years. Who are you now, and what do you hope for?',
    length: 120,
    keyWords: ['future', 'hope', 'years', 'remember'],
    answer:
      'Dear future me, I am writing this letter in my last year of school. At the moment I am preparing for the most important exam of my life, and I often study until midnight. Sometimes I doubt whether all this effort is worth it. However, I believe that you know the answer by now. I hope that you have found a job that you love, and that you still play the guitar. Have you travelled to the places on my list? Do not forget the friends who stood by you in these difficult years. If you are tired or disappointed, remember the girl who never gave up. Whatever you have achieved, stay curious, be kind to others and call your parents more often. Yours, with love.',
    more: [
      'In ten years I will be twenty eight years old.',
      'I wonder where you live and what you do every day.',
      'Success does not mean having a lot of money.',
      'I hope that you are healthy and that our family is well.',
      'Remember that failure is part of every success.',
      'Technology will have changed our lives by then.',
      'I am looking forward to meeting you.',
    ],
  },
];
