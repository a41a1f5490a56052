/*
 * Builds one list of vocabulary entries for language learners while the module loads, passing each
 * headword through the imported word helper. The six positional arguments give spelling, part of
 * speech, IPA pronunciation between slashes, Chinese meaning, topic and source language; a final
 * object carries an English definition, an example sentence and sometimes a picture key. The
 * helper's results go into the array in source order, with nothing sorted, filtered or checked for
 * duplicates here. Entries sharing a topic sit together, separated by blank lines. Since the calls
 * run during import, an exception from any of them would stop importing modules from loading.
 */
import { word } from './word.ts';

/**
 * The first six arguments are plain strings, so swapping two may go unnoticed: 'forty' has part of
 * speech 'number' but topic 'numbers'. Definitions avoid their own headword, verb definitions
 * start with "To", and examples contain the headword exactly as spelled, in lower case; keep this
 * when editing. The picture key is separate from the headword: 'caterpillar' uses 'bug',
 * 'rucksack' uses 'backpack' and 'mahjong' uses 'mahjong-red-dragon', so it can't be derived from
 * the spelling. Entries without a picture omit the property. Two Chinese senses share one string,
 * split by a full-width semicolon, as in '骨骼；骨架'.
 */
export const level5 = [
  word('alligator', 'noun', '/ˈælɪɡeɪtər/', '短吻鳄', 'animals', 'Spanish', {
    definition: 'A large reptile of America and China with a long, wide mouth and many teeth.',
    example: 'The alligator lay still in the muddy water.',
  }),
  word('scorpion', 'noun', '/ˈskɔːrpiən/', '蝎子', 'animals', 'French', {
    definition: 'A small desert creature with eight legs, two claws and a poisonous sting in its tail.',
    example: 'Shake out your boots; a scorpion may be inside.',
    picture: 'scorpion',
  }),
  word('caterpillar', 'noun', '/ˈkætərpɪlər/', '毛毛虫', 'animals', 'French', {
    definition: 'A small creature like a worm with many legs that turns into a butterfly.',
    example: 'A hairy caterpillar is eating the cabbage.',
    picture: 'bug',
  }),
  word('reindeer', 'noun', '/ˈreɪndɪr/', '驯鹿', 'animals', 'Old Norse', {
    definition: 'A northern animal with large horns that pulls sleds across the snow.',
    example: 'A reindeer can find food under deep snow.',
  }),
  word('orangutan', 'noun', '/əˈræŋətæn/', '红毛猩猩', 'animals', 'Malay', {
    definition: 'A large ape with long, red-brown hair from the forests of Borneo and Sumatra.',
    example: 'The orangutan built a nest of branches.',
    picture: 'orangutan',
  }),
  word('gecko', 'noun', '/ˈɡekoʊ/', '壁虎', 'animals', 'Malay', {
    definition: 'A little reptile with sticky feet that can walk up walls and across ceilings.',
    example: 'A gecko ran across the ceiling.',
  }),
  word('llama', 'noun', '/ˈlɑːmə/', '美洲驼', 'animals', 'Spanish', {
    definition: 'A woolly South American animal with a long neck that carries loads.',
    example: 'The llama carried our bags up the mountain.',
    picture: 'llama',
  }),

  word('burrito', 'noun', '/bəˈriːtoʊ/', '墨西哥卷饼', 'food', 'Spanish', {
    definition: 'A soft, flat Mexican bread rolled around beans, rice or meat.',
    example: 'This burrito is too big for me to finish.',
    picture: 'burrito',
  }),
  word('kebab', 'noun', '/kəˈbɑːb/', '烤肉串', 'food', 'Arabic', {
    definition: 'Pieces of meat grilled on a stick.',
    example: 'We bought a lamb kebab from the night market.',
  }),
  word('hummus', 'noun', '/ˈhʌməs/', '鹰嘴豆泥', 'food', 'Arabic', {
    definition: 'A thick, creamy dip made from crushed chickpeas.',
    example: 'She dipped a piece of carrot in the hummus.',
  }),
  word('falafel', 'noun', '/fəˈlɑːfəl/', '炸豆丸子', 'food', 'Arabic', {
    definition: 'A small fried ball of crushed chickpeas or beans.',
    example: 'He put the last falafel in his sandwich.',
    picture: 'falafel',
  }),
  word('kumquat', 'noun', '/ˈkʌmkwɑːt/', '金橘', 'food', 'Chinese', {
    definition: 'A tiny orange fruit that you can eat with its skin on.',
    example: 'Each kumquat on the little tree was bright orange.',
  }),
  word('ginseng', 'noun', '/ˈdʒɪnseŋ/', '人参', 'food', 'Chinese', {
    definition: 'A plant whose root is used in Chinese medicine.',
    example: 'Grandpa put some ginseng in the chicken soup.',
  }),
  word('durian', 'noun', '/ˈdʊriən/', '榴莲', 'food', 'Malay', {
    definition: 'A large fruit with a spiky shell and a very strong smell.',
    example: 'You may not take a durian on the train.',
  }),
  word('tofu', 'noun', '/ˈtoʊfuː/', '豆腐', 'food', 'Japanese', {
    definition: 'A soft, white food made from soybeans.',
    example: 'My sister cooked tofu with green onions.',
  }),
  word('cinnamon', 'noun', '/ˈsɪnəmən/', '肉桂', 'food', 'French', {
    definition: 'A sweet, brown spice made from the bark of a tree.',
    example: 'The apple cake smells of cinnamon.',
  }),
  word('vinegar', 'noun', '/ˈvɪnɪɡər/', '醋', 'food', 'French', {
    definition: 'A sour liquid that people put on salads and dumplings.',
    example: 'Dip your dumplings in a little vinegar.',
  }),
  word('recipe', 'noun', '/ˈresəpi/', '食谱', 'food', 'Latin', {
    definition: 'A list of the things you need and the steps to follow when you cook a dish.',
    example: 'Follow the recipe step by step.',
  }),
  word('chutney', 'noun', '/ˈtʃʌtni/', '酸辣酱', 'food', 'Hindi', {
    definition: 'A thick Indian sauce of fruit, sugar, vinegar and spices.',
    example: 'Mango chutney tastes good with rice.',
  }),

  word('skeleton', 'noun', '/ˈskelɪtən/', '骨骼；骨架', 'body', 'Greek', {
    definition: 'All the bones of a body together.',
    example: 'There is a whale skeleton in the museum.',
  }),
  word('freckle', 'noun', '/ˈfrekəl/', '雀斑', 'body', 'Old Norse', {
    definition: 'One of the small brown spots that some people have on their face.',
    example: 'She has one big freckle on her nose.',
  }),

  word('iceberg', 'noun', '/ˈaɪsbɜːrɡ/', '冰山', 'nature', 'Dutch', {
    definition: 'A huge piece of frozen water that floats in the sea.',
    example: 'Most of an iceberg is hidden under the water.',
  }),
  word('tsunami', 'noun', '/tsuːˈnɑːmi/', '海啸', 'nature', 'Japanese', {
    definition: 'A giant sea wave caused by an earthquake under the water.',
    example: 'People ran up the hill to escape the tsunami.',
  }),
  word('lava', 'noun', '/ˈlɑːvə/', '熔岩', 'nature', 'Italian', {
    definition: 'Hot, melted rock that flows out of a volcano.',
    example: 'The lava moved slowly toward the village.',
  }),
  word('earthquake', 'noun', '/ˈɜːrθkweɪk/', '地震', 'nature', 'English', {
    definition: 'A sudden, strong shaking of the ground.',
    example: 'The earthquake broke all the windows.',
  }),

  word('hurricane', 'noun', '/ˈhɜːrəkeɪn/', '飓风', 'weather', 'Spanish', {
    definition: 'A violent storm with very strong winds that starts over a warm ocean.',
    example: 'The hurricane blew the roof off the school.',
  }),

  word('bangle', 'noun', '/ˈbæŋɡəl/', '手镯', 'clothes', 'Hindi', {
    definition: 'A stiff ring of metal or glass that you wear around your wrist.',
    example: 'She wore a gold bangle on each arm.',
  }),

  word('marathon', 'noun', '/ˈmærəθɑːn/', '马拉松', 'play', 'Greek', {
    definition: 'A running race of about forty-two kilometers.',
    example: 'Thousands of people ran in the city marathon.',
  }),
  word('badminton', 'noun', '/ˈbædmɪntən/', '羽毛球', 'play', 'English', {
    definition: 'A game in which players hit a small, light thing with feathers over a high net.',
    example: 'It is too windy to play badminton outside.',
    picture: 'badminton',
  }),
  word('volleyball', 'noun', '/ˈvɑːlibɔːl/', '排球', 'play', 'English', {
    definition: 'A game played with the hands by two teams of six, one on each side of a high net.',
    example: 'Our volleyball team practices on the beach.',
    picture: 'volleyball',
  }),
  word('stadium', 'noun', '/ˈsteɪdiəm/', '体育场', 'play', 'Latin', {
    definition: 'A very large sports ground with rows of seats all around it.',
    example: 'The stadium was full of cheering fans.',
    picture: 'stadium',
  }),
  word('tournament', 'noun', '/ˈtʊrnəmənt/', '锦标赛', 'play', 'French', {
    definition: 'A contest with many games, in which the winners play on until one is left.',
    example: 'Our school won the chess tournament.',
  }),
  word('mahjong', 'noun', '/mɑːˈʒɑːŋ/', '麻将', 'play', 'Chinese', {
    definition: 'A Chinese game for four players with small tiles.',
    example: 'Grandma plays mahjong with her neighbors.',
    picture: 'mahjong-red-dragon',
  }),

  word('parachute', 'noun', '/ˈpærəʃuːt/', '降落伞', 'travel', 'French', {
    definition: 'A large piece of cloth that lets a person fall slowly from a plane.',
    example: 'The parachute opened and he floated down.',
    picture: 'parachute',
  }),
  word('helicopter', 'noun', '/ˈhelɪkɑːptər/', '直升机', 'travel', 'French', {
    definition: 'A flying machine without wings that has long blades turning on top.',
    example: 'The helicopter landed on the roof of the hospital.',
    picture: 'helicopter',
  }),
  word('submarine', 'noun', '/ˈsʌbməriːn/', '潜水艇', 'travel', 'English', {
    definition: 'A ship that can travel under the water.',
    example: 'The submarine went down to the bottom of the ocean.',
  }),
  word('ambulance', 'noun', '/ˈæmbjələns/', '救护车', 'travel', 'French', {
    definition: 'A special van that takes sick or hurt people to the hospital.',
    example: 'The ambulance arrived in five minutes.',
    picture: 'ambulance',
  }),
  word('motorcycle', 'noun', '/ˈmoʊtərsaɪkəl/', '摩托车', 'travel', 'English', {
    definition: 'A heavy vehicle with two wheels and an engine.',
    example: 'You must wear a helmet on a motorcycle.',
    picture: 'motorcycle',
  }),
  word('rucksack', 'noun', '/ˈrʌksæk/', '背包', 'travel', 'German', {
    definition: 'A bag that hikers carry on their shoulders.',
    example: 'He carried a tent in his rucksack.',
    picture: 'backpack',
  }),

  word('bungalow', 'noun', '/ˈbʌŋɡəloʊ/', '平房', 'city', 'Hindi', {
    definition: 'A house that is all on one floor.',
    example: 'Their white bungalow is near the sea.',
  }),
  word('skyscraper', 'noun', '/ˈskaɪskreɪpər/', '摩天大楼', 'city', 'English', {
    definition: 'An extremely tall building.',
    example: 'From the top of the skyscraper, people looked like ants.',
  }),

  word('architect', 'noun', '/ˈɑːrkɪtekt/', '建筑师', 'jobs', 'French', {
    definition: 'A person who plans and draws new buildings.',
    example: 'The architect showed us a model of the new library.',
  }),
  word('engineer', 'noun', '/ˌendʒɪˈnɪr/', '工程师', 'jobs', 'French', {
    definition: 'A person who plans and builds machines, roads or bridges.',
    example: 'The engineer checked every part of the bridge.',
  }),
  word('scientist', 'noun', '/ˈsaɪəntɪst/', '科学家', 'jobs', 'English', {
    definition: 'A person who studies nature and does experiments to find out how things work.',
    example: 'The scientist looked at the stars every night.',
    picture: 'scientist',
  }),
  word('carpenter', 'noun', '/ˈkɑːrpəntər/', '木匠', 'jobs', 'French', {
    definition: 'A person who makes and repairs things of wood.',
    example: 'The carpenter made us a new door.',
  }),
  word('musician', 'noun', '/mjuˈzɪʃən/', '音乐家', 'jobs', 'French', {
    definition: 'A person who plays an instrument very well, often as a job.',
    example: 'The musician played a sad song on her violin.',
  }),

  word('calendar', 'noun', '/ˈkæləndər/', '日历', 'time', 'French', {
    definition: 'A chart of all the days, weeks and months of a year.',
    example: 'I marked my birthday on the calendar.',
    picture: 'spiral-calendar',
  }),
  word('century', 'noun', '/ˈsentʃəri/', '世纪', 'time', 'Latin', {
    definition: 'One hundred years.',
    example: 'This bridge was built in the last century.',
  }),

  word('forty', 'number', '/ˈfɔːrti/', '四十', 'numbers', 'Old English', {
    definition: 'Four times ten.',
    example: 'There are forty students in our class.',
  }),
  word('thousand', 'number', '/ˈθaʊzənd/', '一千', 'numbers', 'Old English', {
    definition: 'Ten times one hundred.',
    example: 'The stadium has seats for ten thousand people.',
  }),

  word('photograph', 'noun', '/ˈfoʊtəɡræf/', '照片', 'art', 'Greek', {
    definition: 'A picture that you take with a camera.',
    example: 'This is an old photograph of my grandparents.',
  }),
  word('yodel', 'verb', '/ˈjoʊdəl/', '用约德尔调唱', 'art', 'German', {
    definition: 'To sing as people do in the Alps, jumping quickly between low and very high notes.',
    example: 'The shepherd can yodel from one mountain to the next.',
  }),
  word('orchestra', 'noun', '/ˈɔːrkɪstrə/', '管弦乐队', 'art', 'Latin', {
    definition: 'A large group of people who play violins, drums and other instruments together.',
    example: 'She plays the flute in an orchestra.',
  }),
  word('trombone', 'noun', '/trɑːmˈboʊn/', '长号', 'art', 'Italian', {
    definition: 'A large brass instrument with a long tube that the player slides in and out.',
    example: 'The trombone is too long for his little brother.',
  }),
  word('opera', 'noun', '/ˈɑːprə/', '歌剧', 'art', 'Italian', {
    definition: 'A play in which the actors sing almost all the words.',
    example: 'We heard a famous singer at the opera.',
  }),
  word('waltz', 'noun', '/wɔːlts/', '华尔兹舞', 'art', 'German', {
    definition: 'A dance for two people to music with three beats.',
    example: 'The king and queen danced a slow waltz.',
  }),
  word('landscape', 'noun', '/ˈlændskeɪp/', '风景；风景画', 'art', 'Dutch', {
    definition: 'Everything you can see when you look across the countryside.',
    example: 'Snow covered the whole landscape.',
  }),
  word('easel', 'noun', '/ˈiːzəl/', '画架', 'art', 'Dutch', {
    definition: 'A stand that holds a picture while an artist is painting it.',
    example: 'She put a clean sheet of paper on her easel.',
  }),
  word('gong', 'noun', '/ɡɔːŋ/', '锣', 'art', 'Malay', {
    definition: 'A round piece of metal that makes a deep, ringing sound when you hit it.',
    example: 'Somebody hit the gong, and the dragon dance began.',
  }),
  word('karaoke', 'noun', '/ˌkæriˈoʊki/', '卡拉OK', 'art', 'Japanese', {
    definition: 'A kind of fun in which people sing well-known songs while a machine plays the music.',
    example: 'My parents love to sing karaoke with friends.',
  }),
  word('emoji', 'noun', '/ɪˈmoʊdʒi/', '表情符号', 'art', 'Japanese', {
    definition: 'A tiny picture, such as a smiling face, that you put in a message.',
    example: 'She ended her message with a funny emoji.',
  }),

  word('microscope', 'noun', '/ˈmaɪkrəskoʊp/', '显微镜', 'science', 'Greek', {
    definition: 'An instrument that makes very tiny things look big.',
    example: 'We looked at a drop of water under the microscope.',
    picture: 'microscope',
  }),
  word('microphone', 'noun', '/ˈmaɪkrəfoʊn/', '麦克风', 'science', 'Greek', {
    definition: 'You speak or sing into this to record your voice or make it louder.',
    example: 'Speak clearly into the microphone.',
    picture: 'microphone',
  }),
  word('satellite', 'noun', '/ˈsætəlaɪt/', '卫星', 'science', 'French', {
    definition: 'A machine that is sent into space to move around the Earth and send back signals.',
    example: 'The satellite sends us pictures of the weather.',
    picture: 'satellite',
  }),
  word('temperature', 'noun', '/ˈtemprətʃər/', '温度；体温', 'science', 'Latin', {
    definition: 'How hot or cold something is.',
    example: 'The temperature fell below zero last night.',
  }),
  word('oxygen', 'noun', '/ˈɑːksɪdʒən/', '氧气', 'science', 'French', {
    definition: 'The gas in the air that people and animals need to stay alive.',
    example: 'Fish take oxygen from the water.',
  }),
  word('experiment', 'noun', '/ɪkˈsperɪmənt/', '实验', 'science', 'French', {
    definition: 'A test that you do to find out whether an idea is true.',
    example: 'We did an experiment with ice and salt.',
  }),
  word('zinc', 'noun', '/zɪŋk/', '锌', 'science', 'German', {
    definition: 'A blue-white metal that is put on iron to stop it from rusting.',
    example: 'The bucket is covered with a thin layer of zinc.',
  }),

  word('describe', 'verb', '/dɪˈskraɪb/', '描述', 'actions', 'Latin', {
    definition: 'To say what somebody or something is like.',
    example: 'Can you describe the man you saw?',
  }),
  word('protect', 'verb', '/prəˈtekt/', '保护', 'actions', 'Latin', {
    definition: 'To keep somebody or something safe.',
    example: 'A helmet will protect your head.',
  }),
  word('disappear', 'verb', '/ˌdɪsəˈpɪr/', '消失', 'actions', 'English', {
    definition: 'To go out of sight suddenly, as if by magic.',
    example: 'The magician made a rabbit disappear.',
  }),
  word('translate', 'verb', '/trænzˈleɪt/', '翻译', 'actions', 'Latin', {
    definition: 'To put words into another language.',
    example: 'Can you translate this sentence into Chinese?',
  }),
  word('hesitate', 'verb', '/ˈhezɪteɪt/', '犹豫', 'actions', 'Latin', {
    definition: 'To wait for a moment before you do something because you are not sure.',
    example: 'Do not hesitate to ask for help.',
  }),

  word('enormous', 'adjective', '/ɪˈnɔːrməs/', '巨大的', 'describing', 'Latin', {
    definition: 'Very, very big.',
    example: 'An enormous whale swam under our boat.',
  }),
  word('ancient', 'adjective', '/ˈeɪnʃənt/', '古代的；古老的', 'describing', 'French', {
    definition: 'Thousands of years old.',
    example: 'They found an ancient coin in the field.',
  }),
  word('delicious', 'adjective', '/dɪˈlɪʃəs/', '美味的', 'describing', 'French', {
    definition: 'Tasting very, very good.',
    example: 'These dumplings are really delicious!',
  }),
  word('comfortable', 'adjective', '/ˈkʌmfərtəbəl/', '舒适的', 'describing', 'French', {
    definition: 'Soft and pleasant to sit on, lie on or wear.',
    example: 'This chair is so comfortable that I fell asleep.',
  }),
  word('popular', 'adjective', '/ˈpɑːpjələr/', '受欢迎的', 'describing', 'Latin', {
    definition: 'Liked by a lot of people.',
    example: 'Basketball is very popular at our school.',
  }),
  word('expensive', 'adjective', '/ɪkˈspensɪv/', '昂贵的', 'describing', 'English', {
    definition: 'Costing a lot of money.',
    example: 'That phone is too expensive for me.',
  }),
  word('suddenly', 'adverb', '/ˈsʌdənli/', '突然', 'describing', 'English', {
    definition: 'Quickly, when nobody expects it.',
    example: 'The lights suddenly went out.',
  }),

  word('courage', 'noun', '/ˈkɜːrɪdʒ/', '勇气', 'feelings', 'French', {
    definition: 'The strength to do something that frightens you.',
    example: 'It takes courage to speak in front of the class.',
  }),
  word('anger', 'noun', '/ˈæŋɡər/', '愤怒', 'feelings', 'Old Norse', {
    definition: 'The strong feeling you have when somebody is unfair or rude to you.',
    example: 'His face turned red with anger.',
  }),
  word('jealous', 'adjective', '/ˈdʒeləs/', '嫉妒的', 'feelings', 'French', {
    definition: 'Unhappy because you want what another person has.',
    example: "He was jealous of his friend's new bike.",
  }),

  word('together', 'adverb', '/təˈɡeðər/', '一起', 'grammar', 'Old English', {
    definition: 'With each other.',
    example: 'We walk home together after school.',
  }),
  word('beneath', 'preposition', '/bɪˈniːθ/', '在……下方', 'grammar', 'Old English', {
    definition: 'In a lower place than something.',
    example: 'The submarine moved silently beneath the ice.',
  }),
  word('unless', 'conjunction', '/ənˈles/', '除非', 'grammar', 'English', {
    definition: 'If not.',
    example: 'You cannot go in unless you have a ticket.',
  }),
  word('themselves', 'pronoun', '/ðəmˈselvz/', '他们自己', 'grammar', 'English', {
    definition: 'Those same people and nobody else.',
    example: 'The children made dinner all by themselves.',
  }),
];
