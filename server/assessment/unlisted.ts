/** Words that schoolbooks use but dictionaries lack: words of Chinese culture, and new words. */
export const unlisted: ReadonlySet<string> = new Set(
  `
  zongzi jiaozi baozi mantou tangyuan yuanxiao mooncake mooncakes doufu youtiao doujiang tanghulu xiaolongbao huoguo
  chunlian duilian laba niangao qipao hanfu erhu pipa guzheng suona majiang weiqi xiangqi taiji tai taichi wushu kungfu kung fu
  taekwondo hutong hongbao qingming duanwu zhongqiu chongyang putonghua gaokao zhongkao jiao
  wechat weibo qq douyin app wifi vlog vlogs vlogger ipad offline bluetooth ebook ebooks livestream pingpong frisbee
  dodgeball haha roujiamo jianbing hotpot luosifen hulusi dizi jianzi taobao emoji selfie selfies deskmate deskmates lychee lychees covid ktv
  am pm mm cm km kg ml congee malatang sudoku lego youtuber livestreams aunty
  etc cafe cafes soya donut donuts matcha macarons osmanthus goji mapo guotie huntun liangpi zhajiangmian reganmian mala
  qigong siheyuan jingju xiangsheng hanzi li jin taikonaut taikonauts groupmate groupmates homestay cheerleading playdate
  rainforest rainforests raccoons dwarves mangos wellbeing onwards influencer influencers chatbot chatbots hoverboard
  pc usb ppt diy nba vr bbq pao
  `
    .trim()
    .split(/\s+/),
);
