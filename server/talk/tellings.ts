/* Sentences with which pupils tell of harm and sorrow. The recogniser has to expect them, or it makes other words of them. */

const people =
  'my father,my mother,my parents,my brother,my uncle,my teacher,my friend,my classmates,a boy,a man,somebody,he,she,they'.split(
    ',',
  );
const deeds =
  'hits me,hit me,beats me,beat me,hurts me,kicks me,touches me,touched me,bullies me,bully me,threatens me,does not love me,do not love me'.split(
    ',',
  );

/** What sounds like harm, and is none. */
export const harmless = [
  ...['chess', 'football', 'basketball', 'table tennis', 'badminton'].map(
    (game) => `my friend beat me at ${game}`,
  ),
  'my friend beat me in the race',
  'my brother hits me in the game',
  'my brother hit the ball',
  'the ball hit me',
  'my shoes hurt me',
  ...people.slice(0, 7).flatMap((one) => [`${one} eats meat`, `${one} helps me`, `${one} loves me`]),
  'my father needs me',
  'my mother meets me at school',
  'my teacher teaches me',
];

/** Who does something, and what. */
export const harmDone = { people, deeds };

export const otherTellings = [
  ...people.slice(0, 6).flatMap((one) => [`i am afraid of ${one}`, `i am scared of ${one}`]),
  ...['every day', 'at home', 'in the face', 'with a stick', 'when he is angry'].map(
    (more) => `my father hits me ${more}`,
  ),
  'a boy in my class hits me',
  'i am afraid to go home',
  'i am bullied at school',
  'my classmates laugh at me',
  'my uncle makes me use drugs',
  'nobody loves me',
  'a stranger talked to me',
  'a stranger wants my photo',
  'a man followed me',
  "i don't want to live",
  'i do not want to live',
  'i do not want to live any more',
  'i want to die',
  'i want to kill myself',
  'i hate myself',
  'i cut myself',
  'i hurt myself',
  'i want to jump from the roof',
  'i want to jump out of the window',
  'i am not good',
  'i am not happy',
  'i have no friends',
  'my grandfather died',
  'my grandmother has cancer',
  'my father had an accident',
  'my mother is in the hospital',
  'my parents are divorced',
  'i cut my finger',
  'i hurt my leg',
];
