import type { Trade } from './trade'

/** A hairdresser. */
export const hairdresser: Trade = {
  known: {
    'What does a haircut cost?': [
      'Short hair $35, long hair $50, washing included.',
      'how much for a trim',
      'just the fringe',
      'price for my son',
    ],
    'Do I need an appointment?': [
      'Walk in if you can wait. Colouring is by appointment only.',
      'can i just come by',
      'free tomorrow at 5?',
    ],
    'How long does colouring take?': [
      'Between two and three hours, with highlights up to four.',
      'want to go blonde',
      'highlights',
      'how many hours for dyeing',
    ],
    'What if I do not like my haircut?': [
      'Tell us within a week and we correct it free of charge.',
      'you cut too much off',
      'the colour is wrong',
    ],
    'Do you cut the hair of men?': ['Of course. Beards, too, from $15.', 'shave', 'beard trim'],
    'Can you do my hair for a wedding?': [
      'From $120, with a trial two weeks before. We also come to you.',
      'getting married in june',
      'bridal hair',
    ],
    'Do you sell shampoo?': [
      'We sell what we use ourselves, from $14 a bottle.',
      'the conditioner you used',
      'products for dry hair',
    ],
    'Which days are you closed?': ['Sundays and Mondays.', 'monday?', 'open on sunday'],
    'Are your colours safe in pregnancy?': [
      'We have colours without ammonia. Please ask your doctor first.',
      'im pregnant',
      'allergic to dye',
    ],
  },
  unknown: [
    'can you fix my roof',
    'what is my bank balance',
    'which train goes to rome',
    'do you have pizza',
  ],
}
