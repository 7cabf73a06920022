import type { Trade } from './trade'

/** A maker of bookkeeping software. */
export const software: Trade = {
  known: {
    'How do I reset my password?': [
      'Choose "Forgot password" on the sign-in page. You get an email with a link that is valid for one hour.',
      'forgot my pasword',
      'cant log in anymore',
    ],
    'What does a subscription cost?': [
      'The Basic plan is $12 a month, Pro is $29. If you pay for a year, two months are free.',
      'pricing?',
      '多少钱一个月',
      'how much is pro',
      'any discount for yearly payment',
    ],
    'How can I cancel my subscription?': [
      'Open Settings, Billing and choose "Cancel plan". It runs until the end of the paid month.',
      'i want to unsubscribe',
      'stop my plan',
    ],
    'Do you give refunds?': [
      'Within 14 days of the first payment we return the full amount to your card.',
      'can i get my money back',
      'refund pls',
      '可以退款吗',
    ],
    'Is there a free trial?': [
      'You can try everything for 30 days. No credit card is needed.',
      'can i test it first',
      'do i need a card for the trial',
    ],
    'Which operating systems are supported?': [
      'Windows 10 and later, macOS 12 and later. On Linux use the version in the browser.',
      'does it run on a mac',
      'linux?',
    ],
    'Is there a mobile app?': [
      'Yes, for iPhone and Android. Receipts can be scanned with the camera.',
      'can I use it on my phone',
      'scan reciepts',
    ],
    'How do I import data from another program?': [
      'Export a CSV or Excel file there, then choose File, Import. Up to 50,000 rows are read at once.',
      'moving from excel',
      'upload csv',
    ],
    'Where is my data stored?': [
      'On servers in Frankfurt and Dublin, encrypted, with a backup every night.',
      'is my data safe',
      'do you make backups',
    ],
    'Can several people work in one account?': [
      'Pro has five users included, each further one is $5 a month. You decide what each may see.',
      'add a colleague',
      'how many users',
    ],
    'How do I get an invoice for my payment?': [
      'Every invoice is in Settings, Billing as a PDF, and is sent by email on the first of the month.',
      'need a receipt for my company',
      'where are my bills',
    ],
    'Which payment methods do you accept?': [
      'Credit card, PayPal and bank transfer. Bank transfer is for yearly plans only.',
      'can i pay with paypal',
      'do you take visa',
    ],
    'How can I reach support?': [
      'Write to help@books.example or call from Monday to Friday, 9 am to 6 pm.',
      'phone number?',
      'are you open on saturday',
    ],
    'The program is slow. What can I do?': [
      'Close other programs, clear the cache under Help, Repair, and install the latest update.',
      'it keeps freezing',
      'takes forever to load',
    ],
    'Can I change the language?': [
      'Settings, General, Language. English, German, Spanish and French are available.',
      'is it available in german',
      'switch to spanish',
    ],
    'Does it work offline?': [
      'The desktop program does. Changes are synchronised as soon as you are connected again.',
      'no internet on the train, still usable?',
    ],
    'Is there an API?': [
      'Pro and higher have a REST API with webhooks. Keys are in Settings, Developers.',
      'connect with my own system',
      'webhook support',
    ],
    'Do you offer discounts for non-profits?': [
      'Charities and schools pay half. Send us proof of your status.',
      'we are a charity',
      'student price',
    ],
    'How do I delete my account?': [
      'Settings, Account, Delete. Everything is erased after 30 days.',
      'remove all my data',
      'close my acount',
    ],
    'Do you have training videos?': [
      'There are 40 short films in the Academy, and a live webinar every Thursday.',
      'any tutorial',
      'how do i learn to use this',
    ],
  },
  unknown: [
    'do you sell printers',
    'what is the weather today',
    'who won the match',
    'can you file my divorce',
    'are you hiring drivers',
    'recipe for pancakes',
  ],
}
