import type { Trade } from './trade'

/** A garage that repairs cars. */
export const garage: Trade = {
  known: {
    'What does a service cost?': [
      'A small one is $150, a large one $280, oil included.',
      'oil change price',
      'yearly check how much',
    ],
    'How long do you need my car?': [
      'For a service half a day. You can wait here or take a courtesy car.',
      'when is my car ready',
      'can i wait while you do it',
      'loan car?',
    ],
    'Do you change tyres?': [
      '$45 for all four, and we store the others for $30 a season.',
      'winter tires',
      'got a flat',
      'can you keep my summer wheels',
    ],
    'My car does not start. Can you help?': [
      'We come with the tow truck, every day until 22. Call 555 0142.',
      'broke down on the highway',
      'battery dead',
      'need a tow',
    ],
    'Which brands do you repair?': [
      'All except sports cars. We have the original parts of VW, Toyota and Ford.',
      'do you do bmw',
      'i drive a toyota',
    ],
    'Is there a guarantee on repairs?': [
      'Two years on parts and work.',
      'same noise again after you fixed it',
      'warranty?',
    ],
    'Can you repair dents and scratches?': [
      'Small dents from $80 without painting. Send us a picture for an estimate.',
      'someone hit my door',
      'scratched bumper',
    ],
    'Do you buy used cars?': [
      'Yes, if they are younger than ten years. Bring the papers, we pay at once.',
      'want to sell my old car',
      'what would you give me for my golf',
    ],
    'What do I need for the inspection?': [
      'Only the car and its papers. It is done every Tuesday and costs $90.',
      'inspection due next month',
      'mot',
    ],
    'Do you also repair electric cars?': [
      'Since 2022 we are certified for high voltage.',
      'tesla',
      'ev battery check',
    ],
  },
  unknown: [
    'do you cut hair',
    'what time is the concert',
    'i need new glasses',
    'where can i buy bread',
    'my laptop is slow',
  ],
}
