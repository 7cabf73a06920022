import type { Trade } from './trade'

/** A company that rents out cars. */
export const carRental: Trade = {
  known: {
    'What do I need to bring?': [
      'Your driving licence, held for at least a year, your passport and a credit card in your name.',
      'which documents',
      'got my licence 3 months ago, is that ok',
      'do you need to see my passport',
    ],
    'How old do I have to be?': [
      'At least 21. Drivers under 25 pay €15 a day more.',
      'im 19 can i rent',
      'young driver fee',
      'minimum age?',
    ],
    'How much is the deposit?': [
      '€300. We block it on your card and release it within seven days of the return.',
      'when do i get my deposit back',
      'how much do you block on my card',
      'still havent got my 300 back',
    ],
    'What does the insurance cover?': [
      'Damage and theft, with an excess of €1200. For €14 a day there is no excess.',
      'is insurance included',
      'how high is the excess',
      'full cover please',
    ],
    'What do I do after an accident or a breakdown?': [
      'Call 555 0177, day and night. If another car is involved, call the police as well. We bring you a new car.',
      'car wont start',
      'someone drove into me',
      'flat tyre, what now',
    ],
    'Do I have to fill up the tank?': [
      'You get the car with a full tank and return it full. Otherwise we charge the fuel and €25.',
      'is petrol included',
      'didnt have time to refuel',
      'fuel policy',
    ],
    'How far can I drive?': [
      '250 km a day are included, each further one is 20 cents. From seven days on there is no limit.',
      'unlimited mileage?',
      'whats an extra km',
      'we want to drive around the whole country, about 2000 km',
    ],
    'Can I return the car at another branch?': [
      'Yes, in Dublin, Cork, Galway and Shannon. One-way rentals are €50 more.',
      'pick up in cork, drop off in dublin',
      'one way',
      'do i have to bring it back to the same place',
    ],
    'Can I return the car when you are closed?': [
      'Park it in our yard and put the key in the box next to the door.',
      'my flight is at 5am, where do i leave the key',
      'is there a key box',
      'drop off at night',
    ],
    'What if I bring the car back late?': [
      'The first hour is free, after that we charge another day. Call us if you want to keep it longer.',
      'stuck in traffic, will be half an hour late',
      'can i have it 2 more days',
      'extend my rental',
    ],
    'Can I cancel or change my booking?': [
      'Free of charge until 24 hours before pick-up. After that you pay for the first day.',
      'we are not coming anymore',
      'cancelation',
      'booked the wrong dates',
    ],
    'Can somebody else drive as well?': [
      'Each additional driver is €8 a day and has to show a licence at the desk.',
      'can my wife drive too',
      'second driver',
      'we want to take turns driving',
    ],
    'Do you have child seats?': [
      'Baby seats, child seats and boosters for €6 a day. Please order them with the car.',
      'travelling with a 2 year old',
      'booster',
      'baby seat price',
    ],
    'Can I take the car abroad?': [
      'Northern Ireland is fine. For the ferry to Britain or France we need to know a week before, it is €60.',
      'can we go to belfast',
      'ferry to france with your car?',
      'crossing the border',
    ],
    'Do you have automatic cars?': [
      'In every size, for €10 a day more. In summer they are gone early.',
      'i cant drive stick',
      'is it manual',
    ],
    'Where do I find you at the airport?': [
      'Our desk is in the arrivals hall of Terminal 1. A shuttle takes you to the cars every ten minutes.',
      'just landed, where do i go',
      'which terminal',
      'how do i get to the cars',
    ],
    'Which cars do you have and what do they cost?': [
      'Small cars from €35 a day, estates and SUVs from €60, minibuses with nine seats and vans from €95.',
      'cheapest car for a weekend',
      'we are 8 people',
      'need a van to move house',
      'suv',
    ],
    'Who pays tolls and fines?': [
      'You do. The M50 toll has to be paid online by 8 pm the next day. For each fine we pass on we charge €30.',
      'got a parking ticket',
      'how do i pay the toll',
      'speeding fine came in the post',
    ],
  },
  unknown: [
    'is my dog allowed in the car',
    'do you rent bikes',
    'do you sell your old cars',
    'i think i left my sunglasses in the car',
    'any jobs going?',
    'can you book me a hotel',
    'whats the weather like tomorrow',
    'how do i get red wine out of a shirt',
  ],
}
