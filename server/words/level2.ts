/*
 * Builds one list of beginner English vocabulary with Chinese translations by calling the imported
 * helper once per headword, in written order, while the module loads. Each call passes the
 * headword, part of speech, pronunciation, translation, topic and language of origin by position,
 * then an object holding the learner texts. Importers therefore receive the finished results of
 * those calls, and an exception in a single call would make the whole import fail. No logic here
 * filters, sorts or checks the entries, so array order is simply source order.
 */
import { word } from './word.ts';

/**
 * The blank lines only group entries for the reader; the topic comes from the fifth argument, so
 * moving a call to another group does not change its topic. Each example uses the headword exactly
 * as spelled in the first argument, and no definition contains it: 'grape' appears in its example,
 * while its definition says only "fruit". The picture key is optional, as 'sugar' shows, and is
 * separate from the headword: 'sheep' uses 'ewe' and 'football' uses 'soccer-ball', so it can't be
 * derived from the word. Several translations share one string, split by a full-width semicolon,
 * as in '鸡；鸡肉'.
 */
export const level2 = [
  word('goat', 'noun', '/ɡoʊt/', '山羊', 'animals', 'Old English', {
    definition: 'A farm animal with horns and a little beard under its chin.',
    example: 'The goat ate the paper bag.',
    picture: 'goat',
  }),
  word('wolf', 'noun', '/wʊlf/', '狼', 'animals', 'Old English', {
    definition: 'A wild animal like a big dog that hunts in a group and howls.',
    example: 'We heard a gray wolf in the mountains.',
    picture: 'wolf',
  }),
  word('mouse', 'noun', '/maʊs/', '老鼠', 'animals', 'Old English', {
    definition: 'A tiny animal with a long tail that cats love to chase.',
    example: 'A mouse ran under the fridge.',
    picture: 'mouse',
  }),
  word('owl', 'noun', '/aʊl/', '猫头鹰', 'animals', 'Old English', {
    definition: 'A bird with big round eyes that hunts at night.',
    example: 'We heard an owl in the dark forest.',
    picture: 'owl',
  }),
  word('chicken', 'noun', '/ˈtʃɪkɪn/', '鸡；鸡肉', 'animals', 'Old English', {
    definition: 'A farm bird that people keep for its eggs and its meat.',
    example: 'Grandma gives the chicken some corn.',
    picture: 'chicken',
  }),
  word('rabbit', 'noun', '/ˈræbɪt/', '兔子', 'animals', 'French', {
    definition: 'A soft animal with long ears that hops and eats carrots.',
    example: 'The rabbit hopped across the grass.',
    picture: 'rabbit',
  }),
  word('snake', 'noun', '/sneɪk/', '蛇', 'animals', 'Old English', {
    definition: 'A long, thin animal without legs that moves along the ground.',
    example: 'There is a snake in the long grass.',
    picture: 'snake',
  }),
  word('spider', 'noun', '/ˈspaɪdər/', '蜘蛛', 'animals', 'Old English', {
    definition: 'A small animal with eight legs that makes a web.',
    example: 'The spider caught a fly in its web.',
    picture: 'spider',
  }),
  word('sheep', 'noun', '/ʃiːp/', '绵羊', 'animals', 'Old English', {
    definition: 'A farm animal that gives us wool.',
    example: 'The farmer cut the wool off the sheep.',
    picture: 'ewe',
  }),
  word('panda', 'noun', '/ˈpændə/', '熊猫', 'animals', 'French', {
    definition: 'A large black and white animal of China that eats bamboo.',
    example: 'The panda is eating bamboo again.',
    picture: 'panda',
  }),
  word('crab', 'noun', '/kræb/', '螃蟹', 'animals', 'Old English', {
    definition: 'A sea animal with a hard shell and two claws that walks sideways.',
    example: 'A crab pinched my toe on the beach.',
    picture: 'crab',
  }),
  word('wing', 'noun', '/wɪŋ/', '翅膀', 'animals', 'Old Norse', {
    definition: "One of the parts of a bird's body that it flies with.",
    example: 'The little bird has hurt its wing.',
    picture: 'wing',
  }),

  word('lemon', 'noun', '/ˈlemən/', '柠檬', 'food', 'French', {
    definition: 'A yellow fruit that tastes very sour.',
    example: 'She put some lemon in her tea.',
    picture: 'lemon',
  }),
  word('orange', 'noun', '/ˈɔːrɪndʒ/', '橙子；橘子', 'food', 'French', {
    definition: 'A round, juicy fruit with a thick skin that has the same name as its color.',
    example: 'Would you like an orange or a banana?',
    picture: 'tangerine',
  }),
  word('banana', 'noun', '/bəˈnænə/', '香蕉', 'food', 'Spanish', {
    definition: 'A long, curved fruit with yellow skin that you peel.',
    example: 'The monkey peeled a banana and ate it.',
    picture: 'banana',
  }),
  word('peach', 'noun', '/piːtʃ/', '桃子', 'food', 'French', {
    definition: 'A soft, round, sweet fruit with furry skin and one big stone inside.',
    example: 'This peach is sweet and juicy.',
    picture: 'peach',
  }),
  word('grape', 'noun', '/ɡreɪp/', '葡萄', 'food', 'French', {
    definition: 'A small, round, green or purple fruit that grows in bunches.',
    example: 'He threw a grape into his mouth.',
    picture: 'grapes',
  }),
  word('tomato', 'noun', '/təˈmeɪtoʊ/', '西红柿', 'food', 'Spanish', {
    definition: 'A soft, round, red fruit that is eaten in salads and made into ketchup.',
    example: 'Put some tomato on your sandwich.',
    picture: 'tomato',
  }),
  word('potato', 'noun', '/pəˈteɪtoʊ/', '土豆', 'food', 'Spanish', {
    definition: 'A hard, brown vegetable that grows under the ground and is made into chips.',
    example: 'I would like a hot potato with butter.',
    picture: 'potato',
  }),
  word('corn', 'noun', '/kɔːrn/', '玉米', 'food', 'Old English', {
    definition: 'A tall plant with rows of sweet, yellow seeds.',
    example: 'They grow corn in the field next to the river.',
    picture: 'ear-of-corn',
  }),
  word('cookie', 'noun', '/ˈkʊki/', '曲奇；饼干', 'food', 'Dutch', {
    definition: 'A small, flat, sweet snack that is baked in an oven.',
    example: 'There is only one cookie left.',
    picture: 'cookie',
  }),
  word('candy', 'noun', '/ˈkændi/', '糖果', 'food', 'French', {
    definition: 'Small, sweet things made of sugar that children love.',
    example: 'Too much candy is bad for your teeth.',
    picture: 'candy',
  }),
  word('honey', 'noun', '/ˈhʌni/', '蜂蜜', 'food', 'Old English', {
    definition: 'The sweet, yellow food that bees make.',
    example: 'I put honey on my bread.',
    picture: 'honey-pot',
  }),
  word('salt', 'noun', '/sɔːlt/', '盐', 'food', 'Old English', {
    definition: 'White grains, often from the sea, that we put on food to give it more taste.',
    example: 'The soup needs a little salt.',
    picture: 'salt',
  }),
  word('sugar', 'noun', '/ˈʃʊɡər/', '糖', 'food', 'French', {
    definition: 'The white or brown powder that makes food and drinks sweet.',
    example: 'Do you take sugar in your tea?',
  }),
  word('juice', 'noun', '/dʒuːs/', '果汁', 'food', 'French', {
    definition: 'The liquid that comes out of fruit when you press it.',
    example: 'She drinks a glass of apple juice.',
  }),
  word('cheese', 'noun', '/tʃiːz/', '奶酪', 'food', 'Latin', {
    definition: 'A yellow or white food made from milk, sometimes with holes in it.',
    example: 'He put some cheese on the pizza.',
    picture: 'cheese-wedge',
  }),
  word('pizza', 'noun', '/ˈpiːtsə/', '比萨饼', 'food', 'Italian', {
    definition: 'A flat, round bread baked with tomato and other things on top.',
    example: 'We shared a large pizza for lunch.',
    picture: 'pizza',
  }),

  word('finger', 'noun', '/ˈfɪŋɡər/', '手指', 'body', 'Old English', {
    definition: 'One of the long, thin parts at the end of your hand.',
    example: 'I cut my finger with a knife.',
  }),
  word('tooth', 'noun', '/tuːθ/', '牙齿', 'body', 'Old English', {
    definition: 'One of the hard, white things in your mouth that you bite with.',
    example: 'My little brother lost a tooth today.',
    picture: 'tooth',
  }),
  word('neck', 'noun', '/nek/', '脖子', 'body', 'Old English', {
    definition: 'The part of your body between your head and your shoulders.',
    example: 'A giraffe has a very long neck.',
  }),
  word('skin', 'noun', '/skɪn/', '皮肤', 'body', 'Old Norse', {
    definition: 'The soft layer that covers the whole outside of your body.',
    example: 'The sun can burn your skin.',
  }),
  word('knee', 'noun', '/niː/', '膝盖', 'body', 'Old English', {
    definition: 'The place in the middle of your leg where it bends.',
    example: 'I fell and hurt my knee.',
  }),
  word('bone', 'noun', '/boʊn/', '骨头', 'body', 'Old English', {
    definition: 'One of the hard, white parts inside your body that hold you up.',
    example: 'The dog hid its bone in the garden.',
    picture: 'bone',
  }),

  word('window', 'noun', '/ˈwɪndoʊ/', '窗户', 'home', 'Old Norse', {
    definition: 'A glass part of a wall that lets in light and air.',
    example: 'Look out of the window at the snow.',
    picture: 'window',
  }),
  word('spoon', 'noun', '/spuːn/', '勺子', 'home', 'Old English', {
    definition: 'A tool with a handle and a small, round end, for eating soup.',
    example: 'You need a spoon to eat your soup.',
    picture: 'spoon',
  }),
  word('knife', 'noun', '/naɪf/', '刀', 'home', 'Old Norse', {
    definition: 'A tool with a sharp edge for cutting food.',
    example: 'Be careful; that knife is very sharp.',
    picture: 'kitchen-knife',
  }),
  word('soap', 'noun', '/soʊp/', '肥皂', 'home', 'Old English', {
    definition: 'You use this with water to wash your hands.',
    example: 'This soap smells of roses.',
    picture: 'soap',
  }),
  word('lamp', 'noun', '/læmp/', '灯；台灯', 'home', 'French', {
    definition: 'A thing that stands on a table and gives you light for reading.',
    example: 'Turn on the lamp next to your bed.',
  }),
  word('clock', 'noun', '/klɑːk/', '时钟', 'home', 'Dutch', {
    definition: 'A thing on a wall or shelf that shows the time.',
    example: 'The clock on the wall says ten past three.',
    picture: 'mantelpiece-clock',
  }),
  word('garden', 'noun', '/ˈɡɑːrdən/', '花园', 'home', 'French', {
    definition: 'A piece of land by a house, where plants and vegetables grow.',
    example: 'Grandpa grows tomatoes in his garden.',
  }),
  word('roof', 'noun', '/ruːf/', '屋顶', 'home', 'Old English', {
    definition: 'The top of a building that keeps out the rain.',
    example: 'A cat is sitting on the roof.',
  }),

  word('friend', 'noun', '/frend/', '朋友', 'people', 'Old English', {
    definition: 'A person you know well and like to spend time with.',
    example: 'My best friend sits next to me.',
  }),
  word('uncle', 'noun', '/ˈʌŋkəl/', '叔叔；舅舅', 'people', 'French', {
    definition: 'The brother of your mother or father.',
    example: 'My uncle works in Beijing.',
  }),
  word('woman', 'noun', '/ˈwʊmən/', '女人', 'people', 'Old English', {
    definition: 'A girl becomes this when she grows up.',
    example: 'The woman with the red bag is my teacher.',
    picture: 'woman',
  }),
  word('child', 'noun', '/tʃaɪld/', '孩子', 'people', 'Old English', {
    definition: 'A young person who is not yet grown up.',
    example: 'Every child in the class got a book.',
  }),
  word('king', 'noun', '/kɪŋ/', '国王', 'people', 'Old English', {
    definition: 'A man who rules a country and wears a crown.',
    example: 'The king lived in a large castle.',
  }),
  word('queen', 'noun', '/kwiːn/', '女王；王后', 'people', 'Old English', {
    definition: 'A woman who rules a country, or the wife of a king.',
    example: 'The queen waved to the people.',
  }),

  word('grass', 'noun', '/ɡræs/', '草', 'nature', 'Old English', {
    definition: 'The thin, green plant that covers fields and parks.',
    example: 'Please do not walk on the grass.',
  }),
  word('river', 'noun', '/ˈrɪvər/', '河流', 'nature', 'French', {
    definition: 'Water that flows in a long line across the land to the sea.',
    example: 'They swim in the river in summer.',
  }),
  word('sand', 'noun', '/sænd/', '沙子', 'nature', 'Old English', {
    definition: 'The very small, yellow grains that cover a beach.',
    example: 'The children made a castle out of sand.',
  }),
  word('stone', 'noun', '/stoʊn/', '石头', 'nature', 'Old English', {
    definition: 'A small, hard piece of rock.',
    example: 'He threw a stone into the lake.',
  }),
  word('ice', 'noun', '/aɪs/', '冰', 'nature', 'Old English', {
    definition: 'Water that is so cold that it has become hard.',
    example: 'There is ice on the lake in winter.',
    picture: 'ice',
  }),

  word('cloud', 'noun', '/klaʊd/', '云', 'weather', 'Old English', {
    definition: 'A white or gray shape in the sky that can bring rain.',
    example: 'That cloud looks like a rabbit.',
    picture: 'cloud',
  }),
  word('rainbow', 'noun', '/ˈreɪnboʊ/', '彩虹', 'weather', 'Old English', {
    definition: 'Seven bands of color that make an arch in the sky after a shower.',
    example: 'We saw a rainbow after the storm.',
    picture: 'rainbow',
  }),

  word('shirt', 'noun', '/ʃɜːrt/', '衬衫', 'clothes', 'Old English', {
    definition: 'You wear this on the top part of your body; it has buttons and sleeves.',
    example: 'His white shirt has a blue pocket.',
  }),
  word('skirt', 'noun', '/skɜːrt/', '裙子', 'clothes', 'Old Norse', {
    definition: 'A piece of clothing for girls and women that hangs down from the waist.',
    example: 'Her skirt has flowers on it.',
  }),

  word('pencil', 'noun', '/ˈpensəl/', '铅笔', 'school', 'French', {
    definition: 'A thin wooden stick for writing or drawing; you can erase its marks.',
    example: 'Write your name with a pencil.',
    picture: 'pencil',
  }),
  word('paper', 'noun', '/ˈpeɪpər/', '纸', 'school', 'French', {
    definition: 'The thin, flat material that you write on and that books are made of.',
    example: 'Draw your house on this piece of paper.',
  }),
  word('lesson', 'noun', '/ˈlesən/', '课', 'school', 'French', {
    definition: 'A time when you are taught something.',
    example: 'Our first lesson today is English.',
  }),

  word('football', 'noun', '/ˈfʊtbɔːl/', '足球', 'play', 'English', {
    definition: 'A team game in which players score goals but must not use their hands.',
    example: 'The boys play football after school.',
    picture: 'soccer-ball',
  }),

  word('map', 'noun', '/mæp/', '地图', 'travel', 'Latin', {
    definition: 'A drawing that shows where towns, roads and rivers are.',
    example: 'Can you find China on the map?',
    picture: 'world-map',
  }),
  word('train', 'noun', '/treɪn/', '火车', 'travel', 'French', {
    definition: 'A long vehicle that runs on rails and stops at stations.',
    example: 'The train leaves at half past nine.',
    picture: 'train',
  }),
  word('ship', 'noun', '/ʃɪp/', '轮船', 'travel', 'Old English', {
    definition: 'A very large boat that carries people or things across the sea.',
    example: 'A big ship is coming into the harbor.',
    picture: 'ship',
  }),
  word('bridge', 'noun', '/brɪdʒ/', '桥', 'travel', 'Old English', {
    definition: 'You go over this to get to the other side of a river.',
    example: 'We walked across the bridge to the park.',
    picture: 'bridge-at-night',
  }),

  word('doctor', 'noun', '/ˈdɑːktər/', '医生', 'jobs', 'French', {
    definition: 'A person who helps you get well when you are ill.',
    example: 'The doctor looked at my throat.',
    picture: 'health-worker',
  }),
  word('nurse', 'noun', '/nɜːrs/', '护士', 'jobs', 'French', {
    definition: 'A person who looks after sick people in a hospital.',
    example: 'The nurse gave me some medicine.',
  }),
  word('teacher', 'noun', '/ˈtiːtʃər/', '老师', 'jobs', 'English', {
    definition: 'A person who gives lessons to a class.',
    example: 'Our teacher writes the new words on the board.',
    picture: 'teacher',
  }),

  word('today', 'adverb', '/təˈdeɪ/', '今天', 'time', 'Old English', {
    definition: 'On this very date, not earlier or later.',
    example: 'We have no homework today.',
  }),
  word('year', 'noun', '/jɪr/', '年', 'time', 'Old English', {
    definition: 'Twelve months.',
    example: 'They visit their grandparents every year.',
  }),
  word('month', 'noun', '/mʌnθ/', '月；月份', 'time', 'Old English', {
    definition: 'One of the twelve parts of a year, such as May or June.',
    example: 'My birthday is next month.',
  }),
  word('summer', 'noun', '/ˈsʌmər/', '夏天', 'time', 'Old English', {
    definition: 'The hottest season, between spring and autumn.',
    example: 'We go to the beach in summer.',
  }),
  word('winter', 'noun', '/ˈwɪntər/', '冬天', 'time', 'Old English', {
    definition: 'The coldest season, between autumn and spring.',
    example: 'It often snows here in winter.',
  }),

  word('eleven', 'number', '/ɪˈlevən/', '十一', 'numbers', 'Old English', {
    definition: 'The number between ten and twelve.',
    example: 'A football team has eleven players.',
  }),
  word('twelve', 'number', '/twelv/', '十二', 'numbers', 'Old English', {
    definition: 'The number of months in a year.',
    example: 'There are twelve eggs in this box.',
  }),

  word('dance', 'verb', '/dæns/', '跳舞', 'art', 'French', {
    definition: 'To move your body to music.',
    example: 'We sing and dance at the party.',
  }),
  word('drum', 'noun', '/drʌm/', '鼓', 'art', 'Dutch', {
    definition: 'A round musical instrument that you hit with sticks.',
    example: 'We could hear the drum from far away.',
    picture: 'drum',
  }),
  word('song', 'noun', '/sɔːŋ/', '歌曲', 'art', 'Old English', {
    definition: 'Music with words.',
    example: 'She taught us a new song today.',
  }),

  word('walk', 'verb', '/wɔːk/', '走路', 'actions', 'Old English', {
    definition: 'To go somewhere on foot, not fast.',
    example: 'I walk to school with my sister.',
    picture: 'person-walking',
  }),
  word('jump', 'verb', '/dʒʌmp/', '跳', 'actions', 'English', {
    definition: 'To push yourself off the ground into the air with your legs.',
    example: 'Can you jump over that puddle?',
  }),
  word('listen', 'verb', '/ˈlɪsən/', '听', 'actions', 'Old English', {
    definition: 'To pay attention to a sound or to what a person says.',
    example: 'Please listen to the teacher.',
  }),
  word('laugh', 'verb', '/læf/', '笑', 'actions', 'Old English', {
    definition: 'To make happy sounds because something is funny.',
    example: 'His funny stories make us laugh.',
  }),
  word('wash', 'verb', '/wɑːʃ/', '洗', 'actions', 'Old English', {
    definition: 'To make something clean with soap and water.',
    example: 'We wash our hands before dinner.',
  }),

  word('fast', 'adjective', '/fæst/', '快的', 'describing', 'Old English', {
    definition: 'Moving at a high speed.',
    example: 'This is a very fast train.',
  }),
  word('short', 'adjective', '/ʃɔːrt/', '短的；矮的', 'describing', 'Old English', {
    definition: 'Not long or not tall.',
    example: 'She has short, black hair.',
  }),
  word('young', 'adjective', '/jʌŋ/', '年轻的', 'describing', 'Old English', {
    definition: 'Having lived for only a few years; not old.',
    example: 'You are too young to drive a car.',
  }),

  word('hungry', 'adjective', '/ˈhʌŋɡri/', '饥饿的', 'feelings', 'Old English', {
    definition: 'Wanting to eat something.',
    example: 'The hungry children ran into the kitchen.',
  }),
  word('love', 'verb', '/lʌv/', '爱', 'feelings', 'Old English', {
    definition: 'To like a person or thing very, very much.',
    example: 'I love my family and my dog.',
  }),

  word('behind', 'preposition', '/bɪˈhaɪnd/', '在……后面', 'grammar', 'Old English', {
    definition: 'At the back of something.',
    example: 'The cat is hiding behind the sofa.',
  }),
];
