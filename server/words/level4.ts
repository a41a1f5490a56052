/*
 * Builds a second fixed vocabulary list in the same shape as level3, using the same word helper
 * and no data from that list, so either can be edited without touching the other. The calls run in
 * source order while the module loads, and their results become the array elements in that order.
 * An error thrown by one call would therefore stop the module from loading, not just drop one
 * entry. The topics overlap with level3 but are not the same set: city and science appear here,
 * while body, people and time do not.
 */
import { word } from './word.ts';

/**
 * Importers share this single array, and const stops only reassignment of the name, so a push or
 * an in-place sort by one of them would be seen by the others; copy it before reordering. Each
 * headword occurs once here and none repeats one from level3, which is worth checking by hand
 * before adding a word, since nothing in this module detects duplicates. Picture names again need
 * not match the spelling: 'dinosaur' has 'sauropod', 'suitcase' has 'luggage' and 'planet' has
 * 'ringed-planet', while 'cheetah', 'squirrel' and 'wonton' have none. A gloss with two senses
 * stays one string, split by a full-width semicolon, as for 'uniform'.
 */
export const level4 = [
  word('octopus', 'noun', '/ˈɑːktəpəs/', '章鱼', 'animals', 'Greek', {
    definition: 'A soft sea animal with eight long arms.',
    example: 'The octopus hid between two rocks.',
    picture: 'octopus',
  }),
  word('cheetah', 'noun', '/ˈtʃiːtə/', '猎豹', 'animals', 'Hindi', {
    definition: 'A wild cat with small black spots that runs faster than any other land animal.',
    example: 'A cheetah can run faster than a car in town.',
  }),
  word('leopard', 'noun', '/ˈlepərd/', '豹', 'animals', 'French', {
    definition: 'A big wild cat with yellow fur and dark spots that often rests in trees.',
    example: 'The leopard carried its meal up a tree.',
    picture: 'leopard',
  }),
  word('lobster', 'noun', '/ˈlɑːbstər/', '龙虾', 'animals', 'Old English', {
    definition: 'A sea animal with a hard shell, eight legs and two large claws.',
    example: 'The lobster turned red in the hot water.',
    picture: 'lobster',
  }),
  word('hedgehog', 'noun', '/ˈhedʒhɔːɡ/', '刺猬', 'animals', 'English', {
    definition: 'A little animal covered with sharp spines that rolls into a ball in danger.',
    example: 'A hedgehog came into our garden to look for worms.',
    picture: 'hedgehog',
  }),
  word('peacock', 'noun', '/ˈpiːkɑːk/', '孔雀', 'animals', 'English', {
    definition: 'A large male bird with a long blue and green tail that opens like a fan.',
    example: 'The peacock opened its beautiful tail.',
    picture: 'peacock',
  }),
  word('poodle', 'noun', '/ˈpuːdəl/', '贵宾犬', 'animals', 'German', {
    definition: 'A dog with thick, curly hair that is often cut into shapes.',
    example: 'The poodle had a pink ribbon around its neck.',
    picture: 'poodle',
  }),
  word('lizard', 'noun', '/ˈlɪzərd/', '蜥蜴', 'animals', 'French', {
    definition: 'A small animal with four short legs, a long tail and dry, rough skin.',
    example: 'A green lizard was lying on the warm wall.',
    picture: 'lizard',
  }),
  word('mosquito', 'noun', '/məˈskiːtoʊ/', '蚊子', 'animals', 'Spanish', {
    definition: 'A small flying insect that bites people and drinks their blood.',
    example: 'A mosquito bit me on the arm last night.',
    picture: 'mosquito',
  }),
  word('squirrel', 'noun', '/ˈskwɜːrəl/', '松鼠', 'animals', 'French', {
    definition: 'A small animal with a big, furry tail that climbs trees and hides nuts.',
    example: 'A squirrel buried a nut under the tree.',
  }),
  word('dinosaur', 'noun', '/ˈdaɪnəsɔːr/', '恐龙', 'animals', 'Greek', {
    definition: 'One of the huge animals that died out millions of years ago.',
    example: 'This dinosaur was longer than two buses.',
    picture: 'sauropod',
  }),
  word('unicorn', 'noun', '/ˈjuːnɪkɔːrn/', '独角兽', 'animals', 'French', {
    definition: 'An animal in stories that looks like a white horse with one long horn.',
    example: 'The princess rode away on a unicorn.',
    picture: 'unicorn',
  }),

  word('spaghetti', 'noun', '/spəˈɡeti/', '意大利面', 'food', 'Italian', {
    definition: 'Long, thin strings of pasta.',
    example: 'We had spaghetti with tomato sauce for dinner.',
    picture: 'spaghetti',
  }),
  word('broccoli', 'noun', '/ˈbrɑːkəli/', '西兰花', 'food', 'Italian', {
    definition: 'A green vegetable that looks like a tiny tree.',
    example: 'Eat your broccoli before you have any cake.',
    picture: 'broccoli',
  }),
  word('pretzel', 'noun', '/ˈpretsəl/', '椒盐卷饼', 'food', 'German', {
    definition: 'A salty bread or snack in the shape of a loose knot.',
    example: 'He bought a warm pretzel at the station.',
    picture: 'pretzel',
  }),
  word('cucumber', 'noun', '/ˈkjuːkʌmbər/', '黄瓜', 'food', 'French', {
    definition: 'A long, green vegetable full of water that is eaten raw.',
    example: 'She put some cucumber in the salad.',
    picture: 'cucumber',
  }),
  word('avocado', 'noun', '/ˌævəˈkɑːdoʊ/', '牛油果', 'food', 'Spanish', {
    definition: 'A soft, green fruit with a dark, rough skin and one large stone.',
    example: 'I like avocado on toast.',
    picture: 'avocado',
  }),
  word('pineapple', 'noun', '/ˈpaɪnæpəl/', '菠萝', 'food', 'English', {
    definition: 'A large, sweet fruit with yellow flesh, a rough skin and spiky leaves on top.',
    example: 'This pineapple is sweet and juicy.',
    picture: 'pineapple',
  }),
  word('coconut', 'noun', '/ˈkoʊkənʌt/', '椰子', 'food', 'English', {
    definition: 'A large, brown, hairy fruit of a palm tree, with white flesh and juice inside.',
    example: 'We drank the water from a fresh coconut.',
    picture: 'coconut',
  }),
  word('wonton', 'noun', '/ˈwɑːntɑːn/', '馄饨', 'food', 'Chinese', {
    definition: 'A small Chinese parcel of thin dough filled with meat and served in soup.',
    example: 'There is one wonton left in my bowl.',
  }),
  word('sushi', 'noun', '/ˈsuːʃi/', '寿司', 'food', 'Japanese', {
    definition: 'Small Japanese rolls of cold rice, often with raw fish.',
    example: 'They ate sushi with chopsticks.',
    picture: 'sushi',
  }),
  word('taco', 'noun', '/ˈtɑːkoʊ/', '墨西哥玉米卷', 'food', 'Spanish', {
    definition: 'A flat piece of Mexican corn bread folded around meat, beans or cheese.',
    example: 'The beans fell out of my taco.',
    picture: 'taco',
  }),
  word('pasta', 'noun', '/ˈpɑːstə/', '意大利面食', 'food', 'Italian', {
    definition: 'An Italian food of flour and water that comes in many shapes and is boiled.',
    example: 'Boil the pasta for eight minutes.',
  }),
  word('waffle', 'noun', '/ˈwɑːfəl/', '华夫饼', 'food', 'Dutch', {
    definition: 'A crisp, flat cake with a pattern of little squares.',
    example: 'I had a waffle with honey for breakfast.',
    picture: 'waffle',
  }),
  word('vegetable', 'noun', '/ˈvedʒtəbəl/', '蔬菜', 'food', 'Latin', {
    definition: 'A plant, or a part of one, that we eat, such as a carrot or a potato.',
    example: 'My favorite vegetable is broccoli.',
  }),
  word('picnic', 'noun', '/ˈpɪknɪk/', '野餐', 'food', 'French', {
    definition: 'A meal that you take with you and eat outdoors.',
    example: 'We had a picnic by the lake.',
  }),

  word('shampoo', 'noun', '/ʃæmˈpuː/', '洗发水', 'home', 'Hindi', {
    definition: 'Liquid soap for washing your hair.',
    example: 'The shampoo got into my eyes.',
  }),
  word('balcony', 'noun', '/ˈbælkəni/', '阳台', 'home', 'Italian', {
    definition: 'A small place with a rail, high on the outside wall of a building, where you can stand.',
    example: 'She grows flowers on her balcony.',
  }),
  word('carpet', 'noun', '/ˈkɑːrpɪt/', '地毯', 'home', 'French', {
    definition: 'A thick, soft cover for a floor.',
    example: 'The cat is lying on the carpet.',
  }),
  word('furniture', 'noun', '/ˈfɜːrnɪtʃər/', '家具', 'home', 'French', {
    definition: 'Chairs, tables, beds and other such things.',
    example: 'They bought new furniture for the living room.',
  }),
  word('candle', 'noun', '/ˈkændəl/', '蜡烛', 'home', 'Latin', {
    definition: 'A stick of wax with a string inside that burns and gives light.',
    example: 'She lit a candle when the lights went out.',
    picture: 'candle',
  }),
  word('telephone', 'noun', '/ˈtelɪfoʊn/', '电话', 'home', 'Greek', {
    definition: 'You use this to speak to a person who is far away.',
    example: 'The telephone rang three times.',
    picture: 'telephone',
  }),

  word('volcano', 'noun', '/vɑːlˈkeɪnoʊ/', '火山', 'nature', 'Italian', {
    definition: 'A mountain with a hole at the top from which hot, melted rock can burst.',
    example: 'Smoke is coming out of the volcano.',
    picture: 'volcano',
  }),
  word('valley', 'noun', '/ˈvæli/', '山谷', 'nature', 'French', {
    definition: 'The low land between two hills or mountains.',
    example: 'A small river runs through the valley.',
  }),

  word('tornado', 'noun', '/tɔːrˈneɪdoʊ/', '龙卷风', 'weather', 'Spanish', {
    definition: 'A very strong wind that spins in the shape of a tall, thin cone.',
    example: 'The tornado lifted a car into the air.',
    picture: 'tornado',
  }),

  word('uniform', 'noun', '/ˈjuːnɪfɔːrm/', '制服；校服', 'clothes', 'French', {
    definition: 'The special clothes that all the people in one school or job wear.',
    example: 'We wear our school uniform on Mondays.',
  }),
  word('kimono', 'noun', '/kəˈmoʊnoʊ/', '和服', 'clothes', 'Japanese', {
    definition: 'A long, loose Japanese robe with wide sleeves and a wide belt.',
    example: 'She wore a silk kimono to the festival.',
    picture: 'kimono',
  }),
  word('necklace', 'noun', '/ˈnekləs/', '项链', 'clothes', 'English', {
    definition: 'A chain or a string of beads that hangs below your chin.',
    example: 'My mother has a silver necklace.',
  }),

  word('square', 'noun', '/skwer/', '正方形', 'school', 'French', {
    definition: 'A flat shape with four equal, straight sides.',
    example: 'Fold the paper into a square.',
  }),
  word('circle', 'noun', '/ˈsɜːrkəl/', '圆；圆圈', 'school', 'French', {
    definition: 'A perfectly round, flat shape.',
    example: 'The children sat down in a circle.',
  }),
  word('sentence', 'noun', '/ˈsentəns/', '句子', 'school', 'French', {
    definition: 'A group of words that begins with a capital letter and says something complete.',
    example: 'Write one sentence about your weekend.',
  }),
  word('dictionary', 'noun', '/ˈdɪkʃəneri/', '词典', 'school', 'Latin', {
    definition: 'A book that lists words from A to Z and tells you what they mean.',
    example: 'Look up the new word in a dictionary.',
  }),
  word('library', 'noun', '/ˈlaɪbreri/', '图书馆', 'school', 'French', {
    definition: 'A building or room full of books that people can borrow.',
    example: 'You must be quiet in the library.',
  }),
  word('kindergarten', 'noun', '/ˈkɪndərɡɑːrtən/', '幼儿园', 'school', 'German', {
    definition: 'A place where little children learn and play before they start primary lessons.',
    example: 'My little brother still goes to kindergarten.',
  }),
  word('pinyin', 'noun', '/ˌpɪnˈjɪn/', '拼音', 'school', 'Chinese', {
    definition: 'A way of writing the sounds of Chinese with the letters A to Z.',
    example: 'We learned pinyin before we learned Chinese characters.',
  }),

  word('karate', 'noun', '/kəˈrɑːti/', '空手道', 'play', 'Japanese', {
    definition: 'A Japanese way of fighting with quick kicks and hits of the open hand.',
    example: 'He has a brown belt in karate.',
  }),
  word('skateboard', 'noun', '/ˈskeɪtbɔːrd/', '滑板', 'play', 'English', {
    definition: 'A short, flat piece of wood on small wheels that you stand on and ride.',
    example: 'He jumped off his skateboard just in time.',
    picture: 'skateboard',
  }),
  word('champion', 'noun', '/ˈtʃæmpiən/', '冠军', 'play', 'French', {
    definition: 'The person or team that beats everyone else.',
    example: 'She is the school champion in chess.',
  }),
  word('trophy', 'noun', '/ˈtroʊfi/', '奖杯', 'play', 'French', {
    definition: 'A silver or gold cup that the winner of a contest gets.',
    example: 'The captain held up the gold trophy.',
    picture: 'trophy',
  }),

  word('bicycle', 'noun', '/ˈbaɪsɪkəl/', '自行车', 'travel', 'French', {
    definition: 'A vehicle with two wheels that you move by pushing pedals.',
    example: 'He rides his bicycle to school.',
    picture: 'bicycle',
  }),
  word('canoe', 'noun', '/kəˈnuː/', '独木舟', 'travel', 'Spanish', {
    definition: 'A light, narrow boat that you move with a paddle.',
    example: 'The canoe turned over and we all got wet.',
    picture: 'canoe',
  }),
  word('yacht', 'noun', '/jɑːt/', '游艇', 'travel', 'Dutch', {
    definition: 'A large, fast boat with sails or an engine, used for fun or racing.',
    example: 'Their yacht sailed around the island.',
  }),
  word('passenger', 'noun', '/ˈpæsɪndʒər/', '乘客', 'travel', 'French', {
    definition: 'A person who travels in a car, bus, train or plane but does not drive it.',
    example: 'Every passenger must wear a seat belt.',
  }),
  word('suitcase', 'noun', '/ˈsuːtkeɪs/', '手提箱', 'travel', 'English', {
    definition: 'A big box with a handle that you carry your clothes in when you go on a trip.',
    example: 'I packed my suitcase the night before.',
    picture: 'luggage',
  }),

  word('hospital', 'noun', '/ˈhɑːspɪtəl/', '医院', 'city', 'French', {
    definition: 'A large building where sick or hurt people are looked after.',
    example: 'The nurse works at the new hospital.',
    picture: 'hospital',
  }),
  word('museum', 'noun', '/mjuˈziːəm/', '博物馆', 'city', 'Latin', {
    definition: 'A building where old, rare or interesting things are shown to visitors.',
    example: 'We saw dinosaur bones in the museum.',
  }),
  word('castle', 'noun', '/ˈkæsəl/', '城堡', 'city', 'French', {
    definition: 'A large old building with thick walls and towers, where kings once lived.',
    example: 'The castle stands on a hill above the river.',
    picture: 'castle',
  }),
  word('market', 'noun', '/ˈmɑːrkɪt/', '市场', 'city', 'French', {
    definition: 'A place with many stalls where people buy and sell food and other things.',
    example: 'We buy fresh fish at the market.',
  }),

  word('detective', 'noun', '/dɪˈtektɪv/', '侦探', 'jobs', 'English', {
    definition: 'A person whose job is to find out who did a crime.',
    example: 'The detective found a clue under the carpet.',
    picture: 'detective',
  }),
  word('astronaut', 'noun', '/ˈæstrənɔːt/', '宇航员', 'jobs', 'Greek', {
    definition: 'A person who travels into space.',
    example: 'The astronaut looked down at the Earth.',
    picture: 'astronaut',
  }),
  word('sailor', 'noun', '/ˈseɪlər/', '水手', 'jobs', 'English', {
    definition: 'A person who works on a ship.',
    example: 'The sailor had been at sea for a year.',
  }),

  word('violin', 'noun', '/ˌvaɪəˈlɪn/', '小提琴', 'art', 'Italian', {
    definition: 'A small wooden instrument with four strings that is held under the chin.',
    example: 'He plays the violin in the school orchestra.',
    picture: 'violin',
  }),
  word('trumpet', 'noun', '/ˈtrʌmpɪt/', '小号', 'art', 'French', {
    definition: 'A loud, shiny metal instrument that you blow into, with three keys on top.',
    example: 'He practices the trumpet with his door closed.',
    picture: 'trumpet',
  }),
  word('cartoon', 'noun', '/kɑːrˈtuːn/', '动画片；漫画', 'art', 'Italian', {
    definition: 'A funny drawing, or a film made of drawings.',
    example: 'We watched a cartoon about a brave mouse.',
  }),
  word('sketch', 'noun', '/sketʃ/', '素描；草图', 'art', 'Dutch', {
    definition: 'A quick drawing without many details.',
    example: 'She made a quick sketch of the bridge.',
  }),

  word('planet', 'noun', '/ˈplænɪt/', '行星', 'science', 'French', {
    definition: 'A very large, round body in space that moves around a star, as the Earth does.',
    example: 'Mars is called the red planet.',
    picture: 'ringed-planet',
  }),
  word('telescope', 'noun', '/ˈtelɪskoʊp/', '望远镜', 'science', 'Greek', {
    definition: 'A long tube with special glass that makes the moon and stars look nearer.',
    example: 'You can see the rings of Saturn with a telescope.',
    picture: 'telescope',
  }),
  word('magnet', 'noun', '/ˈmæɡnɪt/', '磁铁', 'science', 'French', {
    definition: 'A piece of metal that pulls iron toward itself.',
    example: 'The magnet pulled the pins off the table.',
    picture: 'magnet',
  }),
  word('computer', 'noun', '/kəmˈpjuːtər/', '电脑', 'science', 'English', {
    definition: 'An electronic machine with a screen that can store facts, play games and send mail.',
    example: 'He writes his stories on a computer.',
    picture: 'desktop-computer',
  }),
  word('keyboard', 'noun', '/ˈkiːbɔːrd/', '键盘', 'science', 'English', {
    definition: 'The part of a computer with letters and numbers that you press to type.',
    example: 'Type your name on the keyboard.',
    picture: 'keyboard',
  }),
  word('battery', 'noun', '/ˈbætəri/', '电池', 'science', 'French', {
    definition: 'A small thing that gives power to a toy, a phone or a flashlight.',
    example: 'My phone needs a new battery.',
    picture: 'battery',
  }),

  word('explain', 'verb', '/ɪkˈspleɪn/', '解释', 'actions', 'Latin', {
    definition: 'To tell somebody about a thing so that they understand it.',
    example: 'Can you explain the rules to me?',
  }),
  word('discover', 'verb', '/dɪˈskʌvər/', '发现', 'actions', 'French', {
    definition: 'To find or learn something that nobody knew before.',
    example: 'How did people discover fire?',
  }),
  word('celebrate', 'verb', '/ˈseləbreɪt/', '庆祝', 'actions', 'Latin', {
    definition: 'To do something special and fun because it is an important day.',
    example: 'We celebrate the New Year with fireworks.',
  }),
  word('imagine', 'verb', '/ɪˈmædʒɪn/', '想象', 'actions', 'French', {
    definition: 'To make a picture of something in your mind.',
    example: 'Can you imagine a world without books?',
  }),
  word('whisper', 'verb', '/ˈwɪspər/', '低声说', 'actions', 'Old English', {
    definition: 'To speak very, very quietly.',
    example: 'You must whisper in the library.',
  }),
  word('swallow', 'verb', '/ˈswɑːloʊ/', '吞咽', 'actions', 'Old English', {
    definition: 'To make food go from your mouth down to your stomach.',
    example: 'Chew your food well before you swallow it.',
  }),

  word('dangerous', 'adjective', '/ˈdeɪndʒərəs/', '危险的', 'describing', 'French', {
    definition: 'Likely to hurt you; not safe.',
    example: 'It is dangerous to play on the road.',
  }),
  word('famous', 'adjective', '/ˈfeɪməs/', '著名的', 'describing', 'French', {
    definition: 'Known by very many people.',
    example: 'She wants to be a famous singer.',
  }),
  word('beautiful', 'adjective', '/ˈbjuːtɪfəl/', '美丽的', 'describing', 'English', {
    definition: 'Very, very pretty.',
    example: 'We saw a beautiful rainbow this morning.',
  }),
  word('careful', 'adjective', '/ˈkerfəl/', '小心的', 'describing', 'Old English', {
    definition: 'Thinking about what you do, so that nothing goes wrong.',
    example: 'Be careful when you cross the road.',
  }),

  word('thirsty', 'adjective', '/ˈθɜːrsti/', '口渴的', 'feelings', 'Old English', {
    definition: 'Wanting to drink something.',
    example: 'I was so thirsty that I drank three glasses.',
  }),
  word('curious', 'adjective', '/ˈkjʊriəs/', '好奇的', 'feelings', 'French', {
    definition: 'Wanting very much to know or learn about something.',
    example: 'The curious cat looked inside the box.',
  }),
  word('nervous', 'adjective', '/ˈnɜːrvəs/', '紧张的', 'feelings', 'Latin', {
    definition: 'Worried about what is going to happen, for example before a test.',
    example: 'I always feel nervous before a spelling contest.',
  }),
  word('surprise', 'noun', '/sərˈpraɪz/', '惊喜；惊讶', 'feelings', 'French', {
    definition: 'Something that you did not expect.',
    example: 'Mom has a surprise for you in the kitchen.',
  }),

  word('although', 'conjunction', '/ɔːlˈðoʊ/', '虽然', 'grammar', 'English', {
    definition: 'Even if it is true that.',
    example: 'We went out although it was raining.',
  }),
  word('everyone', 'pronoun', '/ˈevriwʌn/', '每个人', 'grammar', 'English', {
    definition: 'All the people.',
    example: 'Please ask everyone to sit down.',
  }),
  word('against', 'preposition', '/əˈɡenst/', '靠着；紧靠', 'grammar', 'English', {
    definition: 'Touching something and leaning on it.',
    example: 'He left his bike against the wall.',
  }),
];
