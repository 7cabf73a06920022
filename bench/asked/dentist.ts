import type { Trade } from './trade'

/** A dentist's practice. */
export const dentist: Trade = {
  known: {
    'How do I make an appointment?': [
      'Call 555 0199 or book on our website. New patients usually get one within a week.',
      'can i come in tomorrow',
      'i need an apointment',
    ],
    'What should I do in an emergency?': [
      'Call us at once, we keep two places free every day. At night call the emergency service.',
      'terrible toothache',
      'broke a tooth on a nut',
    ],
    'What does a cleaning cost?': [
      'A professional cleaning is $90 and takes 45 minutes.',
      'teeth cleaning price',
      'how long does the cleaning take',
    ],
    'Do you accept my insurance?': [
      'We work with all public insurances and most private ones. Please bring your card.',
      'does insurance pay for it',
      'which insurances',
    ],
    'Do you treat children?': [
      'From the age of three. The first visit is only for getting to know us.',
      'my daughter is 5',
      'kids ok?',
    ],
    'Does the treatment hurt?': [
      'You get a local anaesthetic, and laughing gas if you like.',
      'im scared of the drill',
      'is it painful',
    ],
    'How can I cancel an appointment?': [
      'Please tell us 24 hours before, otherwise we charge $40.',
      'cant make it on friday',
      'need to reschedule',
    ],
    'Do you do implants?': [
      'Yes, from $1,800 for a tooth. It takes three visits in four months.',
      'missing tooth replacement',
      'implant price',
    ],
    'Can my teeth be whitened?': [
      'Bleaching is $300 and lasts about two years.',
      'yellow teeth',
      'whitening',
    ],
    'When are you open?': ['Monday to Thursday from 8 to 18, Friday until 13.', 'opening times', 'saturday?'],
    'How do I get to you?': [
      'Mill Street 4, second floor with a lift. Bus 12 stops in front of the house, parking is behind it.',
      'wheelchair access?',
      'is there parking',
      'where are you',
    ],
    'Do you offer braces for adults?': [
      'We have clear aligners from $2,500, payable in 12 instalments.',
      'straighten my teeth',
      'can i pay it monthly',
    ],
  },
  unknown: [
    'do you test eyes',
    'can you recommend a pizza place',
    'my cat is ill',
    'how do i bake bread',
    'do you sell shoes',
  ],
}
