import type { Trade } from './trade'

/** A restaurant. */
export const restaurant: Trade = {
  known: {
    'Can I book a table?': [
      'Online or by phone, up to 60 days ahead. We keep it for 15 minutes.',
      'table for 4 tonight',
      'reservation please',
    ],
    'Do you have vegetarian dishes?': [
      'Half of our menu is vegetarian, and five dishes are vegan.',
      'something without meat',
      'vegan?',
    ],
    'When are you open?': [
      'Every day except Monday, 12 to 22. The kitchen closes at 21.',
      'how late can we come',
      'open on monday?',
    ],
    'Do you deliver?': [
      'Within five kilometres, from $20. It takes about 40 minutes.',
      'can you bring it to my office',
      'takeaway',
    ],
    'Can we celebrate a birthday with you?': [
      'Our back room has space for 30. We can order a cake for you.',
      'party for 25 people',
      'bringing my own cake',
    ],
    'Can I bring my dog?': [
      'Dogs are welcome on the terrace.',
      'are dogs allowed',
      'i have a small puppy with me',
    ],
    'Do you have a menu for children?': [
      'Small portions for half the price, and high chairs.',
      'my kids are picky',
      'high chair',
    ],
    'Is there parking?': ['Free parking behind the house.', 'where can i leave the car', 'parkin'],
    'Can I pay by card?': ['We take all cards, and cash of course.', 'cash only?', 'amex'],
    'What about allergies?': [
      'Tell your waiter. Our menu lists nuts, gluten and milk.',
      'gluten free',
      'my son cant eat nuts',
    ],
    'Do you sell gift vouchers?': [
      'From $25 at the counter or by email.',
      'want to give a dinner as a present',
    ],
  },
  unknown: [
    'can you repair my laptop',
    'do you rent out bikes',
    'what does a haircut cost',
    'i lost my passport',
    'is the museum nice',
  ],
}
