import type { Trade } from './trade'

/** A theatre that sells tickets for its plays. */
export const theatre: Trade = {
  known: {
    'How do I buy tickets?': [
      'On our website, by phone on 555 0120 or at the box office, which opens an hour before each show.',
      'can i get tickets at the door',
      'want to book 2 seats for saturday',
      'do you sell tikets online',
    ],
    'How much are tickets?': [
      'From £15 in the upper circle to £48 in the stalls. Afternoon shows are £5 less.',
      'price',
      'whats the cheapest seat',
      'how much in the stalls',
    ],
    'Do you have reduced prices?': [
      'Students and over-65s pay half, children under 12 pay £8. Please bring your card.',
      'student discount',
      'im a pensioner',
      'do kids pay less',
    ],
    'Can I exchange or return my tickets?': [
      'Until two days before the show we change them to another date for £2. We cannot refund them.',
      'cant make it on friday',
      'can i get my money back if i dont come',
      'swap to the week after',
    ],
    'What happens if a show is cancelled?': [
      'We write to everyone with a ticket, and your money is back on your card within ten days.',
      'you called off the show, what about my money',
      'is it cancelled because of the snow?',
    ],
    'I have no ticket in my email. What now?': [
      'Please look in your spam folder. If it is not there, give your name at the box office and we print it.',
      'paid but got nothing',
      'deleted the mail with my ticket',
      'lost my ticket',
    ],
    'What if I arrive late?': [
      'We let you in at the first pause, mostly after 20 minutes. You may have to sit at the back.',
      'my train is delayed',
      'can i still get in after it started',
      'running 10 min late!!',
    ],
    'When do shows start and end?': [
      'At 7:30 pm, in the afternoon at 2:30 pm. They last about two and a half hours with an interval.',
      'what time does it finish',
      'is there a break',
      'how long is the play',
    ],
    'From what age can children come?': [
      'From six years, to family shows from three. Babies cannot come in.',
      'is it ok for a 4 year old',
      'can i bring my baby',
      'age limit',
    ],
    'Can I come in a wheelchair?': [
      'The entrance on Mill Street has no steps and there is a lift. Book one of the six spaces by phone, your companion is free.',
      'my mum cant do stairs',
      'is there a lift',
      'disabled access',
    ],
    'What do you offer people who are hard of hearing?': [
      'Free headsets at the cloakroom, and every first Tuesday of the month a show with captions.',
      'my dad is a bit deaf',
      'hearing loop?',
      'any shows with subtitles',
    ],
    'Can I eat and drink at the theatre?': [
      'The bar in the foyer has wine, coffee and sandwiches. You can take drinks to your seat, but no food.',
      'is there a bar',
      'can i take my wine in',
      'popcorn allowed?',
    ],
    'How do I get there?': [
      '3 Mill Street, five minutes on foot from Central Station. The car park behind the house is £4 in the evening.',
      'parking',
      'whats your adress',
      'nearest station',
    ],
    'Where can I leave my coat and bags?': [
      'The cloakroom next to the stairs is free. Suitcases and backpacks have to stay there.',
      'coming straight from the airport with a suitcase',
      'cloakroom',
      'can i keep my backpack with me',
    ],
    'Can I take pictures?': [
      'Before the show and during the applause, without flash. Filming is not allowed.',
      'photos ok?',
      'can i film a bit for my grandma',
    ],
    'What should I wear?': [
      'Whatever you like. Some people dress up for first nights, most come as they are.',
      'jeans ok?',
      'dress code',
      'do i need a suit',
    ],
    'Do groups get a discount?': [
      'From ten people on you pay 15% less. School classes pay £7 a pupil, and teachers come for free.',
      'we are 25 colleagues',
      'coming with my class',
      'group booking',
    ],
    'Do you sell gift vouchers?': [
      'From £20, by email or in an envelope from the box office. They are valid for two years.',
      'christmas present for my parents',
      'gift card',
      'got a voucher from last year, still good?',
    ],
  },
  unknown: [
    'do you do backstage tours',
    'can we rent the hall for a wedding',
    'when are the next auditions',
    'i think my scarf is still on my seat from last night',
    'who won the match yesterday',
    'my sink is blocked',
    'can you recommend a good dentist',
  ],
}
