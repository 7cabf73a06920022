import type { Trade } from './trade'

/** A company that supplies homes with electricity. */
export const electricity: Trade = {
  known: {
    'How do I switch to you?': [
      'Sign up on our website with your address and your last bill. We cancel with your old supplier. It takes five working days, and your power stays on.',
      'id like to change to you',
      'do i have to tell my old supplier',
      'will the lights go out when i switch',
    ],
    'What do I do when I move house?': [
      'Tell us the new address and the date two weeks before. Read both meters on the day you get the keys.',
      'im moving out on the 30th',
      'got a new flat, can i take my contract with me',
      'change of address',
    ],
    'How do I send you my meter reading?': [
      'In the app or on 555 0142, in the last week of each month. A photo of the meter will do.',
      'my meter says 48213',
      'where do i enter the reading',
      'can i just send a picture of it',
    ],
    'Can I get a smart meter?': [
      'Yes, free of charge. The engineer needs about an hour, and your power is off for 20 minutes.',
      'how long will the engineer be here',
      'what does a smart metre cost',
      'i want one of those meters that read themselves',
    ],
    'Why is my bill so high?': [
      'If it says "estimated", send us a reading and we correct it. Otherwise it is often an electric heater or an old freezer. We lend you a device that measures what each one uses.',
      '310 pounds?? that cant be right',
      'my bill has doubled',
      'how do i find out what uses so much',
    ],
    'Can I change my monthly payment?': [
      'Yes, in the app under "Payments", by up to a fifth either way. It applies from the next month.',
      'id rather pay 10 quid more every month',
      'can you lower my direct debit',
    ],
    'What if I cannot pay my bill?': [
      'Call us before it is due. You can spread it over up to twelve months, and we never cut anybody off in winter.',
      'lost my job and cant afford this',
      'can i pay in instalments',
      'are you going to cut me off',
    ],
    'What do I do in a power cut?': [
      'Look at your fuse box first. If your neighbours are in the dark too, call 105, day and night.',
      'no power',
      'everything just went dark',
      'the whole street is out',
      'fuse keeps tripping',
    ],
    'What does your electricity cost?': [
      '27p a unit, fixed for a year, or 25p with a price that can change every three months. The standing charge is 50p a day.',
      'price per kwh',
      'how much is the standing charge',
      'fixed or variable, whats the difference',
    ],
    'Is there a cheaper rate at night?': [
      'Yes, 9p a unit from midnight to 5 am. You need a smart meter for it.',
      'just bought an electric car, when should i charge it',
      'is it cheaper to run the washing machine late',
      'night tariff',
    ],
    'Do you buy power from my solar panels?': [
      'We pay 12p for each unit you feed in. Send us the certificate your installer gave you.',
      'we have panels on the roof now',
      'what do i get for the power i dont use myself',
      'solar',
    ],
    'How do I cancel my contract?': [
      'Write to us two weeks before. Leaving a fixed price early costs £50. In the first 14 days you can change your mind for free.',
      'i want to leave',
      'is there an exit fee',
      'signed up yesterday but changed my mind',
    ],
    'Where does your electricity come from?': [
      'All of it from wind and water, most of it from Scotland.',
      'is it green',
      'do you use coal',
      'any nuclear in there?',
    ],
    'When do I get my credit back?': [
      'If you have paid too much, we transfer it within ten days of your yearly bill. Ask us if you need it earlier.',
      'im 180 in credit, can i have that',
      'where is my refund',
    ],
    'How do I change my bank details?': [
      'In the app under "Payments", at least five days before the next direct debit.',
      'i have a new bank account',
      'switched banks last week',
      'new sort code',
    ],
    'I cannot log in. What now?': [
      'Tap "Forgotten password" and we text you a code. Your customer number is at the top right of every bill.',
      'forgot my pasword',
      'app wont let me in',
      'where do i find my customer number',
    ],
    'Can you put the contract in another name?': [
      'Yes, free of charge. Send us the new name and, after a death or a wedding, a copy of the certificate.',
      'my dad passed away and the bills still come to him',
      'got married, new surname',
      'my ex moved out, it should be just me on the bill',
    ],
    'Do you help people who depend on electricity?': [
      'If you use medical devices at home, are over 75 or have a baby, we put you on a list. You hear about planned cuts first and get a battery if it takes longer.',
      'my husband is on a breathing machine at home',
      'my mum is 82 and lives on her own',
    ],
  },
  unknown: [
    'do you do gas as well',
    'can you put a new socket in my kitchen',
    'do you have broadband too',
    'i want to buy shares in your company',
    'any jobs in customer service?',
    'can you fix my boiler',
    'whats on tv tonight',
    'how do i get rid of ants',
  ],
}
