import type { Trade } from './trade'

/** A shop for plants that delivers. */
export const plants: Trade = {
  known: {
    'How long does delivery take?': [
      'Plants leave us on Monday and Wednesday and are with you two days later.',
      'when will my parcel arrive',
      'delivry time',
      '多久能到',
    ],
    'How much is shipping?': [
      'It is $6, and free for orders over $50. Trees are $25.',
      'postage',
      'do you ship for free',
    ],
    'My plant arrived damaged. What now?': [
      'Send us a picture within three days and we replace it or return your money.',
      'leaves are broken',
      'pot was smashed',
      'came dead',
    ],
    'Can I return a plant?': [
      'You can return healthy plants within 14 days in their box. Return postage is yours.',
      'changed my mind, send it back',
      'i dont like it, refund?',
    ],
    'How often should I water my plants?': [
      'Most need water once a week. Succulents and cacti only once a month.',
      'watering',
      'cactus water how much',
    ],
    'Which plants are safe for cats and dogs?': [
      'Spider plants, calatheas and palms are harmless. Lilies are poisonous for cats.',
      'i have a kitten',
      'is a lily toxic',
      'pet friendly ones?',
    ],
    'What grows in a dark room?': [
      'Snake plants, ZZ plants and ferns do well with little light.',
      'my flat has no sun',
      'low light plants',
    ],
    'Why are the leaves turning yellow?': [
      'Mostly it is too much water. Let the soil dry and check that the pot has holes.',
      'yelow leaves',
      'my fern looks sick',
    ],
    'When should I repot?': [
      'In spring, every two years, into a pot that is two fingers wider.',
      'need a bigger pot?',
      'how to change the soil',
    ],
    'Do you sell pots?': [
      'Clay and ceramic pots from 8 to 40 cm, with saucers.',
      'got ceramic ones',
      'flower pots',
    ],
    'How do I track my order?': [
      'The link is in the email that says your order has left us.',
      'where is my package',
      'tracking number',
    ],
    'Can I change or cancel my order?': [
      'Until it is packed: reply to the confirmation email. After that it can only be returned.',
      'ordered the wrong one',
      'cancle order',
    ],
    'Do you offer gift cards?': [
      'From $10 to $200, by email or printed. They are valid for three years.',
      'voucher for my mum',
      'present for a friend',
    ],
    'Where is your shop?': [
      '12 Garden Lane, next to the station. There is parking behind the house.',
      'adress please',
      'can i park there',
      '你们店在哪里',
    ],
    'What are your opening hours?': [
      'Monday to Saturday from 9 am to 6 pm.',
      'open on sunday?',
      'when do you close',
    ],
    'How do I get rid of insects?': [
      'Wash the leaves with soapy water and repeat after a week. Neem oil helps, too.',
      'little flies in the soil',
      'bugs!!',
    ],
    'Do you deliver to other countries?': [
      'To all of the EU. We cannot ship plants to the UK or Switzerland.',
      'ship to france?',
      'international',
    ],
    'How can I pay?': [
      'By card, PayPal or invoice. In the shop we take cash as well.',
      'do you accept visa',
      'cash ok?',
    ],
    'Do you plant balconies and offices?': [
      'Our gardeners plan and plant them from $300. The first visit is free.',
      'can someone do my balcony',
      'greenery for our company',
    ],
    'Do you have fertiliser?': [
      'Liquid fertiliser for green plants, orchids and tomatoes. Use it from March to October.',
      'plant food',
      'fertilizer for orchids',
    ],
  },
  unknown: [
    'can you fix my bike',
    'how tall is mount everest',
    'do you have hotel rooms',
    'i need a lawyer',
    'what is the capital of peru',
    'sell me a phone',
  ],
}
