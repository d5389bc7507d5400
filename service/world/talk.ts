import type { Family } from '../networks';
import type { Sentiment } from './inboxRecords';

/** What customers of the tea house write, and what it answers: customer and house speak in turn. */
export type Talk = {
  families: Family[];
  sentiment: Sentiment;
  lines: string[];
  stars?: number;
  title?: string;
  picture?: boolean;
  /** For this network only. */
  network?: string;
};

const talk = (families: Family[], sentiment: Sentiment, lines: string[], more: Partial<Talk> = {}): Talk => ({
  families,
  sentiment,
  lines,
  ...more,
});

const OPEN: Family[] = ['comment', 'post', 'mention'];
const ANY: Family[] = ['comment', 'post', 'mention', 'message'];

export const ENGLISH: Talk[] = [
  talk(['review'], 'POSITIVE', ['The timer rings exactly when my {product} is ready. Simple and pretty.'], {
    stars: 5,
    network: 'playstore',
  }),
  talk(
    ['review'],
    'POSITIVE',
    ['Does one thing and does it well. A dark mode would be lovely for late cups.'],
    { stars: 4, network: 'playstore' },
  ),
  talk(
    ['review'],
    'NEGATIVE',
    [
      'Since the last update the timer stops when the screen goes dark. My tea was bitter three times in a row.',
      'Sorry about the bitter cups! Version 4.2.1 mends it and is on its way to the store.',
    ],
    { stars: 2, network: 'playstore' },
  ),
  talk(OPEN, 'POSITIVE', ['My grandmother had the same teapot. You just made my day.']),
  talk(OPEN, 'NEUTRAL', [
    'Loose leaf or bags at the office? Asking for a colleague who microwaves his water.',
    'Please send him to us. We will be gentle.',
  ]),
  talk(OPEN, 'NEUTRAL', [
    'Which one would you give to somebody who only drinks coffee?',
    'Hojicha, {first}: roasted, warm, no grass at all. It has converted many.',
  ]),
  talk(OPEN, 'POSITIVE', ['Finally made it to the shop. The smell alone is worth the trip to {city}.']),
  talk(OPEN, 'NEGATIVE', [
    '£9 for postage on a £12 tin? Really?',
    'We hear you, {first}. Two tins travel for the same £9, and from £40 on it is free.',
  ]),
  talk(OPEN, 'MIXED', [
    'The new label is pretty, but I can no longer read the brewing times without my glasses.',
  ]),
  talk(OPEN, 'POSITIVE', ['Cold brewed {product} overnight as you said. Why did nobody tell me earlier?']),
  talk(OPEN, 'NEUTRAL', [
    'Is the tasting on Saturday wheelchair accessible?',
    'It is, {first}: no steps, and we keep a wide table free. Shall we reserve it for you?',
    'That would be great, for two please.',
  ]),
  talk(OPEN, 'POSITIVE', ['Day 30 of a bowl every morning. Sleeping better, talking slower 😌']),
  talk(OPEN, 'NEUTRAL', ['Can I brew the leaves a third time?']),
  talk(OPEN, 'NEGATIVE', ['Your advert follows me everywhere since I bought one (1) cup.']),
  talk(['message'], 'NEUTRAL', [
    'Hi! Do you still have the blue cup from the window? I could pick it up in {city} today.',
    'One is left, {first}. I have put it behind the counter with your name on it.',
  ]),
  talk(['message'], 'POSITIVE', [
    'The gift set arrived and my father, who never writes, sent me three messages about it. Thank you!',
  ]),
  talk(['message'], 'NEUTRAL', [
    'Is there gluten in the {product}? My son has coeliac disease.',
    'None at all, {first}. Only genmaicha and the barley tea are made beside grain.',
  ]),
  talk(['message'], 'NEGATIVE', [
    'Your discount code TEA10 is refused, and the sale ends tonight.',
    'It works again, {first}. Should you have paid the full price already, I will send the difference back.',
    'It went through now, thanks for being so quick!',
  ]),
  talk(['message'], 'NEUTRAL', ['Could I get an invoice for order #{number} with our VAT number on it?']),
  talk(['message'], 'MIXED', [
    'We would like to come with eleven people next month. Is that too many for a tasting?',
    'Eleven is lovely. We would close the back room for you. Which days suit you?',
  ]),
  talk(['review'], 'POSITIVE', ['Third order, third time perfect. They remember what you like.'], {
    stars: 5,
  }),
  talk(['review'], 'MIXED', ['Excellent leaves, confusing website. I nearly bought twelve whisks.'], {
    stars: 4,
    title: 'Mind the quantity field',
  }),
  talk(['message'], 'NEGATIVE', [
    'Hello, my order #{number} was due on Tuesday and the tracking has not moved since. Could you have a look?',
    'Hello {first}, I am sorry about the wait. It is held at the {city} depot; I have asked them to send it on today.',
    'Thank you. It is a birthday present, so Friday would be the very latest.',
    'Understood. Should it not be out for delivery by noon tomorrow, I will send a second parcel by courier.',
    'It has just arrived! Beautifully wrapped. You saved the birthday 🎂',
  ]),
  talk(
    ['message'],
    'NEGATIVE',
    [
      'The lid of the {product} tin came dented and it no longer closes.',
      'Oh no, {first}. Could you send us a picture of it? A new one leaves today either way.',
      'Here it is. The tea itself is fine, by the way.',
    ],
    { picture: true },
  ),
  talk(ANY, 'NEUTRAL', [
    'How hot should the water be for {product}? Mine turns bitter every time.',
    'Try 70 °C and one minute only. If you have no thermometer: let the kettle stand open for five minutes.',
    'What a difference. Thank you!',
  ]),
  talk(ANY, 'NEUTRAL', [
    'Do you ship to {city}? And is there any duty to pay?',
    'We do, {first}, in four to six days. Duty is included in the price that you see at the checkout.',
  ]),
  talk(OPEN, 'POSITIVE', [
    'Tried the {product} this morning. Grassy, sweet, gone in three minutes 💚',
    'That makes our morning too. Have you tried a second infusion with cooler water?',
  ]),
  talk(OPEN, 'NEUTRAL', [
    'When will {product} be back? It has been sold out for weeks.',
    'The new harvest lands on the 14th. Shall we send you a message then?',
    'Yes please!',
  ]),
  talk(['message'], 'NEUTRAL', [
    'Good morning! We run a small café in {city} and would love to put {product} on our menu. Do you have prices for 5 kg a month?',
    'Good morning {first}, with pleasure. I am sending you our list for cafés; samples are on us.',
    'Perfect. Could you add the roasted ones as well?',
    'Added. They leave with the samples on Monday.',
  ]),
  talk(['message'], 'MIXED', [
    'I ordered the 100 g bag of {product} but was sent 50 g. The tea is lovely, so I would rather have the rest than a refund 🙂',
    'You are very kind about it. The other 50 g are on their way, with a little extra for the trouble.',
  ]),
  talk(ANY, 'NEUTRAL', [
    'Is {product} low in caffeine? I am looking for something for the evening.',
    'Not that one, {first}. Hojicha or our buckwheat tea would let you sleep.',
  ]),
  talk(OPEN, 'POSITIVE', [
    'The little paper crane in the parcel! My daughter has put it on the window sill 🥹',
  ]),
  talk(OPEN, 'NEGATIVE', [
    'Third time this month that the shop says “in stock” and then cancels. Please sort out your website.',
    'You are right to be annoyed, {first}. The stock count was wrong since the weekend; it is mended now. May we make it up to you?',
  ]),
  talk(OPEN, 'MIXED', [
    'Love the tea, not the plastic around it. Any plans for refills?',
    'Yes! Refill bags made of paper come in spring. We are testing which ones keep the scent.',
  ]),
  talk(['message'], 'NEUTRAL', [
    'Can I change the delivery address of order #{number}? I am moving to {city} on Saturday.',
    'Of course. Send me the new one and I will change it right away.',
    '14 Harbour Lane, second floor. The bell says “{last}”.',
    'Done. It arrives on Thursday between 2 and 4 pm.',
  ]),
  talk(['message'], 'NEGATIVE', [
    'I was charged twice for order #{number}.',
    'Thank you for telling us, {first}. One of the two was only reserved and falls away within three days.',
    'It is still there.',
  ]),
  talk(ANY, 'POSITIVE', [
    'Took your matcha class in {city} yesterday and now whisk like a professional. Well, almost.',
    'Your foam was the best of the evening, we all agreed on that!',
  ]),
  talk(OPEN, 'NEUTRAL', ['Is this the same cultivar as last year? It smells more of chestnut to me.']),
  talk(OPEN, 'POSITIVE', ['@{friend} this is the one I told you about!!']),
  talk(OPEN, 'POSITIVE', ['Beautiful picture. Where can I buy that cup? 😍']),
  talk(
    ['review'],
    'POSITIVE',
    [
      'Quick, careful and the {product} is the best I have had outside Japan. The handwritten note was a lovely touch.',
      'Thank you, {first}! The note was Emma’s, she is blushing.',
    ],
    { stars: 5, title: 'A treat from start to finish' },
  ),
  talk(
    ['review'],
    'POSITIVE',
    ['Great choice of green teas and people who know them. It gets crowded on Saturdays.'],
    { stars: 4 },
  ),
  talk(
    ['review'],
    'MIXED',
    [
      'Good tea, slow delivery: nine days to {city}. I would buy again, but not in a hurry.',
      'Fair words, {first}. From next month on parcels leave from a closer place, which saves four days.',
    ],
    { stars: 3, title: 'Worth the wait, mostly' },
  ),
  talk(
    ['review'],
    'NEGATIVE',
    ['Ordered {product}, received something else, and nobody answers the telephone.'],
    { stars: 1, title: 'Wrong tea, no answer' },
  ),
  talk(
    ['review'],
    'NEGATIVE',
    [
      'The teapot leaks at the spout. Sent back two weeks ago and still no refund.',
      'That must not take two weeks, {first}. The refund went out this morning, and I have written to you with a number to call.',
    ],
    { stars: 2 },
  ),
  talk(
    ['find'],
    'NEUTRAL',
    ['Which brand of {product} do you drink every day? I keep reading about Hoshino.'],
    { title: 'Everyday green tea under £20?' },
  ),
  talk(
    ['find'],
    'POSITIVE',
    ['The Japanese tea house opens its second shop abroad and brings a tasting room with it.'],
    { title: 'Hoshino Tea comes to {city}' },
  ),
  talk(
    ['find'],
    'MIXED',
    ['We brewed twelve green teas side by side. The {product} of Hoshino came second, and first for scent.'],
    { title: 'Twelve green teas in a blind tasting' },
  ),
];

export const JAPANESE: Talk[] = [
  talk(
    ['find'],
    'NEUTRAL',
    ['普段使いの{product}、どこのものを飲んでいますか？星野さんが気になっています。'],
    { title: '毎日飲むお茶のおすすめ' },
  ),
  talk(['find'], 'MIXED', ['十二種の煎茶を飲み比べました。香りは星野茶舗が一番、価格はやや高めです。'], {
    title: '煎茶の飲み比べ',
  }),
  talk(OPEN, 'POSITIVE', ['祖母の家と同じ急須です。懐かしくて涙が出ました。']),
  talk(OPEN, 'NEUTRAL', [
    'コーヒー派の友人に贈るなら、どれがおすすめですか？',
    'ほうじ茶はいかがでしょう。香ばしく、コーヒー好きの方にも喜ばれています。',
  ]),
  talk(OPEN, 'NEUTRAL', ['三煎目までおいしく飲めますか？']),
  talk(OPEN, 'POSITIVE', ['{city}から来ました。店内の香りだけで幸せな気持ちになりました。']),
  talk(OPEN, 'NEGATIVE', [
    '送料がもう少し安いと続けやすいのですが…。',
    'ご意見ありがとうございます。5,000円以上のご注文は送料無料です。',
  ]),
  talk(OPEN, 'MIXED', ['新しいラベルは素敵ですが、淹れ方の文字が小さくて読めません。']),
  talk(OPEN, 'POSITIVE', ['水出しで一晩。朝の一杯が楽しみになりました。']),
  talk(['message'], 'NEUTRAL', [
    '土曜日のお茶会、2名で予約できますか？',
    'はい、11時からの回にお席がございます。お名前を頂戴できますか。',
    '{last}です。よろしくお願いします。',
  ]),
  talk(['message'], 'POSITIVE', ['父の日に贈ったお茶、とても喜んでいました。ありがとうございました。']),
  talk(['message'], 'NEUTRAL', [
    '{product}に小麦は含まれていますか？子どもにアレルギーがあります。',
    '含まれておりません。安心してお召し上がりください。',
  ]),
  talk(['message'], 'NEGATIVE', [
    'クーポンが使えません。今日までなので困っています。',
    '{last}様、ただいま修正いたしました。もう一度お試しいただけますでしょうか。',
  ]),
  talk(['review'], 'POSITIVE', ['何度も通っています。好みを覚えていてくれるのがうれしいです。'], {
    stars: 5,
  }),
  talk(['review'], 'MIXED', ['お茶は絶品。日曜の午後は混むので、開店直後がおすすめです。'], { stars: 4 }),
  talk(['message'], 'NEGATIVE', [
    'お世話になっております。注文番号{number}の商品がまだ届かないのですが、いつ頃になりますでしょうか。',
    '{last}様、お待たせして申し訳ございません。本日{city}の営業所を出発し、明日の午前中にお届けいたします。',
    'ありがとうございます。母の誕生日なので安心しました。',
    'お母様のお誕生日おめでとうございます。ささやかですが、お干菓子を添えさせていただきました。',
  ]),
  talk(
    ['message'],
    'NEGATIVE',
    [
      '本日届いた{product}の缶がへこんでいました。贈り物なので交換をお願いできますか？',
      '{last}様、ご不便をおかけし申し訳ございません。お写真をお送りいただけますでしょうか。新しい品は本日発送いたします。',
      '写真です。よろしくお願いします。',
    ],
    { picture: true },
  ),
  talk(ANY, 'NEUTRAL', [
    '{product}は何度のお湯で淹れるのがいいですか？いつも渋くなってしまいます。',
    '70度ほどに冷ましたお湯で、1分だけお待ちください。湯冷ましを使うと簡単です。',
    'まろやかになりました！ありがとうございます。',
  ]),
  talk(OPEN, 'POSITIVE', [
    '今朝は{product}。香りだけで目が覚めます🍵',
    'うれしいお言葉をありがとうございます。二煎目もぜひお楽しみください。',
  ]),
  talk(OPEN, 'NEUTRAL', [
    '{product}の再入荷はいつ頃ですか？',
    '14日に新茶が入荷いたします。入りましたらご連絡いたしましょうか。',
    'ぜひお願いします！',
  ]),
  talk(ANY, 'NEUTRAL', [
    '銀座店は日曜日も営業していますか？ベビーカーでも入れますか？',
    'はい、日曜日は10時から18時までです。入口に段差はございませんので、どうぞそのままお越しください。',
  ]),
  talk(['message'], 'NEUTRAL', [
    '法事の引き出物に{product}を30箱お願いしたいのですが、のし紙は対応していただけますか。',
    '承ります。表書きとお名前、ご希望のお届け日をお知らせください。',
    '表書きは「志」、名前は「{last}」、来週の金曜日までにお願いします。',
  ]),
  talk(OPEN, 'POSITIVE', ['写真がきれいですね。この湯呑みはどちらで買えますか？']),
  talk(OPEN, 'MIXED', [
    'お茶は本当においしいのに、包装がちょっと多いかな…。簡易包装を選べるとうれしいです。',
    '貴重なご意見をありがとうございます。来月から簡易包装をお選びいただけるようになります。',
  ]),
  talk(OPEN, 'NEGATIVE', ['注文画面で何度もエラーになります。期間限定なのに買えません😢']),
  talk(ANY, 'POSITIVE', ['先日の{city}のお茶会に参加しました。丁寧に教えていただき、家でも楽しんでいます。']),
  talk(['message'], 'NEGATIVE', [
    '注文{number}をキャンセルしたのに請求が来ています。',
    '{last}様、確認いたしましたところ、返金の手続きが遅れておりました。3営業日以内にお戻しいたします。',
    '承知しました。確認できたら連絡します。',
  ]),
  talk(['message'], 'NEUTRAL', [
    '領収書の宛名を会社名に変更できますか？',
    'もちろんです。会社名をこちらにお送りください。',
  ]),
  talk(
    ['review'],
    'POSITIVE',
    [
      '店員さんがとても親切で、好みに合うお茶を一緒に選んでくれました。店内に漂うほうじ茶の香りが最高です。',
      'ご来店ありがとうございました。またのお越しを心よりお待ちしております。',
    ],
    { stars: 5 },
  ),
  talk(['review'], 'POSITIVE', ['玉露の試飲ができます。土曜の午後は少し並びます。'], { stars: 4 }),
  talk(['review'], 'MIXED', ['味は良いですが、席が狭くて落ち着きませんでした。'], { stars: 3 }),
  talk(['review'], 'NEGATIVE', ['電話がつながらず、予約の確認ができませんでした。残念です。'], { stars: 2 }),
  talk(['find'], 'POSITIVE', ['創業百二十年の茶舗が、若い世代に向けた淹れ方教室を始めた。'], {
    title: '星野茶舗、{city}に新しい茶房',
  }),
];

export const PRODUCTS = {
  en: [
    'sencha',
    'gyokuro',
    'genmaicha',
    'hojicha',
    'first flush',
    'ceremonial matcha',
    'kabusecha',
    'wakocha',
    'cold brew sencha',
  ],
  ja: ['煎茶', '玉露', '玄米茶', 'ほうじ茶', '新茶', '抹茶', 'かぶせ茶', '和紅茶', '水出し煎茶'],
};

export const CITIES = {
  en: [
    'Leeds',
    'Bristol',
    'Edinburgh',
    'Dublin',
    'Lyon',
    'Hamburg',
    'Copenhagen',
    'Porto',
    'Toronto',
    'Melbourne',
  ],
  ja: ['札幌', '仙台', '横浜', '金沢', '名古屋', '京都', '神戸', '広島', '福岡', '那覇'],
};

const split = (text: string) => text.split(' ');

export const FIRST_NAMES = {
  en: split(
    'Amelia Noah Isla Theo Freya Oscar Maya Leo Zara Finn Chloé Mateo Ingrid Jonas Priyanka Samuel Aoife Luca Nadia Tomasz Grace Elias Yusuf Hannah Olu Beatriz Callum Sofia Anders Ruth',
  ),
  ja: split('美咲 大輔 陽子 拓也 千尋 翔太 由美 健太 彩香 誠 直樹 恵子 優斗 真由美 葵 悠真 香織 浩二 凛 亮'),
};

export const LAST_NAMES = {
  en: split(
    'Walker Okafor Lindqvist Murphy Rossi Patel Schneider Novak Fernandes Campbell Dubois Haddad Jensen Kowalski Bennett Achterberg Singh Moreau Doyle Eriksen Whitfield Costa Farouk Hughes',
  ),
  ja: split(
    '山本 中村 小林 加藤 吉田 山田 佐々木 松本 井上 木村 林 斎藤 清水 山崎 森 池田 橋本 阿部 石川 前田',
  ),
};

/** Names as people really give them to a network. */
export const ODD_NAMES = [
  '🌿 Green Tea Diaries 🍵',
  'Maximiliane Katharina von Hohenlohe-Langenburg zu Schillingsfürst',
  'm.',
  '',
  'TeaTime with Uncle Bob & the Kettle Club of South Yorkshire',
  '茶々丸🐱',
];

/** Posts of the house below which people comment. */
export const HOUSE_POSTS = {
  en: [
    'The first flush is here. Picked by hand before sunrise, steamed within the hour, and on its way to you from today.',
    'Five minutes, one bowl, no telephone. How do you take your break? 🍵',
    'New in the shop: cups by Mariko Arai, thrown in Tokoname and no two alike.',
    'What is the difference between sencha and gyokuro? Three weeks of shade. Our short film shows the rest.',
    'Our tasting room in Bristol opens on Friday. The first fifty guests take home a tin of hojicha.',
    'Cold brew, overnight: 10 g of sencha, one litre of water, eight hours. That is all.',
  ],
  ja: [
    '新茶の季節になりました。夜明け前に手摘みし、その日のうちに蒸し上げた一番茶です。',
    '一杯のお茶で、ほっと一息。皆さまの休憩時間を教えてください🍵',
    '常滑の作家、新井真理子さんの湯呑みが入荷しました。ひとつひとつ表情が違います。',
    '水出し煎茶の作り方。茶葉10グラムに水1リットル、冷蔵庫で8時間。それだけです。',
  ],
};
