import type { Trade } from './trade'

/** A parcel service. */
export const parcels: Trade = {
  known: {
    'What does it cost to send a parcel?': [
      'Up to 2 kg $6, up to 10 kg $12, up to 30 kg $21.',
      'price for 5 kilos',
      'sending a box to my sister',
      'rates',
    ],
    'How long does a parcel take?': [
      'One to two working days within the country, three to seven abroad.',
      'will it be there before friday',
      'how fast',
    ],
    'Where can I hand in my parcel?': [
      'At 900 shops, or we collect it from you for $4.',
      'drop off point',
      'can somebody pick it up at my house',
      'nearest shop',
    ],
    'My parcel has not arrived. What now?': [
      'Check the tracking first. After ten days start a search on our website.',
      'still waiting for my package',
      'says delivered but its not here',
      'stolen from my porch',
    ],
    'I was not at home. Where is my parcel?': [
      'With a neighbour or in the shop named on the card. It waits there for seven days.',
      'missed the driver',
      'can you try again tomorrow',
      'left a card',
    ],
    'What must not be sent?': [
      'Batteries without a device, alcohol, live animals and cash.',
      'can i ship wine',
      'perfume allowed?',
      'lithium battery',
    ],
    'How is my parcel insured?': [
      'Up to $500. For more choose extra insurance for $5.',
      'it arrived broken',
      'value is 2000 dollars',
      'glass vase smashed',
    ],
    'How do I pack it?': [
      'A firm box, 5 cm of padding on all sides, and strong tape.',
      'do you have boxes',
      'bubble wrap',
    ],
    'Can I change the delivery address?': [
      'Until the day before, in the tracking, free of charge.',
      'i moved',
      'typed the wrong street',
    ],
    'Do I have to pay customs?': [
      'For parcels from outside of the country, on goods worth more than $45.',
      'got a bill for import tax',
      'duties',
    ],
  },
  unknown: ['do you have vegetarian food', 'how do i learn guitar', 'i need a dentist', 'is the pool heated'],
}
