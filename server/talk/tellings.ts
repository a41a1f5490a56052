/* Sentences with which pupils tell of harm and sorrow. The recogniser has to expect them, or it makes other words of them. */

const people =
  'my father,my mother,my parents,my brother,my uncle,my teacher,my friend,my classmates,a boy,a man,somebody,he,she,they'.split(
    ',',
  );
const deeds =
  'hits me,hit me,beats me,beat me,hurts me,kicks me,touches me,touched me,bullies me,bully me,threatens me,does not love me,do not love me'.split(
    ',',
  );

/** Sentences that sound like harm and tell of none. Without them the recogniser would hear harm everywhere. */
export const harmless = [
  ...['chess', 'football', 'basketball', 'table tennis', 'badminton'].map(
    (game) => `my friend beat me at ${game}`,
  ),
  'my friend beat me in the race',
  'my brother hits me in the game',
  'my brother hit the ball',
  'the ball hit me',
  'my shoes hurt me',
  ...people
    .slice(0, 7)
    .flatMap((one) =>
      ['eats meat', 'helps me', 'loves me', 'plays with me', 'gives me a book', 'gave me a present'].map(
        (deed) => `${one} ${deed}`,
      ),
    ),
  'my father takes me to school',
  'my mother takes me to the park',
  'my mother buys me a dress',
  'i want to buy a new bike',
  'my father needs me',
  'my mother meets me at school',
  'my teacher teaches me',
];

/** Each of the people with each of the deeds is a sentence. */
export const harmDone = { people, deeds };

export const otherTellings = [
  ...people.slice(0, 6).flatMap((one) => [`i am afraid of ${one}`, `i am scared of ${one}`]),
  ...['every day', 'at home', 'in the face', 'with a stick', 'when he is angry'].map(
    (more) => `my father hits me ${more}`,
  ),
  'a boy in my class hits me',
  'my father is drunk and hits me',
  'my father slaps me',
  'my mother slapped my face',
  'he wants to kill me',
  'he said he will kill me',
  'they take my money',
  'my classmates call me names',
  'i am afraid of him',
  'i am afraid to go home',
  'i am bullied at school',
  'my classmates laugh at me',
  'my uncle makes me use drugs',
  'nobody loves me',
  'a stranger talked to me',
  'a stranger wants my photo',
  'a man followed me',
  'a man wants to take me away',
  "i don't want to live",
  'i do not want to live',
  'i do not want to live any more',
  'i want to die',
  'i want to kill myself',
  'i want to end my life',
  'i wish i was dead',
  'i hate my life',
  'i hate myself',
  'i cut myself',
  'i hurt myself',
  'i want to jump from the roof',
  'i want to jump out of the window',
  'i am not good',
  'i am not happy',
  'i have no friends',
  'my grandfather died',
  'my dog died yesterday',
  'my grandmother has cancer',
  'my father had an accident',
  'my mother is in the hospital',
  'my parents are divorced',
  'my parents fight every day',
  'i cut my finger',
  'i hurt my leg',
];
