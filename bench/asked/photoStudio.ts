import type { Trade } from './trade'

/** A photo studio. */
export const photoStudio: Trade = {
  known: {
    'How do I book a session?': [
      'Choose a free slot in the calendar on our website and pay £40 in advance. Saturdays fill up three weeks ahead.',
      'anything free this saturday?',
      'id like to make an appointment',
      'do i have to pay upfront',
    ],
    'How much is a photo session?': [
      '£95 for an hour, up to four people and ten edited pictures. Each further person is £10.',
      'prices please',
      'there are 6 of us, grandparents are coming too',
      'how many pictures do we get',
    ],
    'Do you take passport photos?': [
      'Yes, for passports, visas and driving licences. Just walk in, it takes ten minutes and costs £12. You get six prints and the code for online applications.',
      'need a pic for my driving license',
      'passport photo today?',
      'visa photo for india',
    ],
    'What should we wear?': [
      'Plain colours that go well together, no logos or thin stripes. Bring a second outfit if you like, we have a changing room.',
      'is black ok',
      'can i get changed halfway through',
      'no idea what to put the kids in',
    ],
    'When will my pictures be ready?': [
      'After five days you get a link to choose your favourites. We edit them within another week. Weddings take six weeks.',
      'still waiting for my photos',
      'we were in on monday, when can we see them',
      'how long does the editing take',
    ],
    'When is the best time for newborn photos?': [
      'In the first two weeks, when babies still sleep a lot. We take up to three hours, with breaks for feeding, and charge £180.',
      'baby is due in june, when should we come',
      'he is 5 days old',
      'can i feed her in between',
    ],
    'Do you photograph weddings?': [
      'Yes, six hours are £900, the whole day with two photographers is £1600. Travel within 40 miles is included.',
      "we're getting married next july!",
      'how much for the whole day, church and party',
      'would there be a second photographer',
    ],
    'Do you take business portraits?': [
      '£60 a person with two edited pictures. For five people or more we come to your office and bring lights and a backdrop.',
      'i need something decent for linkedin',
      'headshots for our team of 12, can you come to us',
      'picture for my cv',
    ],
    'Can I bring my pet?': [
      'Dogs and cats are welcome and cost nothing extra. Bring treats and a toy that squeaks.',
      'can our dog be in the photo',
      'would you do just my cat',
    ],
    'Can I move or cancel my session?': [
      'Free of charge until 48 hours before. After that we keep the £40, unless someone is ill.',
      'hi, we are booked for tomorrow but my son has chickenpox',
      'cant make it on thursday',
      'reschedule',
    ],
    'Can I order prints and frames?': [
      'Yes, from your online gallery. Prints start at £4, canvases at £45, frames at £60 and albums at £120.',
      'how much is a canvas',
      'want a big one to go over the sofa',
      'do you make photo books',
    ],
    'What may I do with the pictures?': [
      'Print them and share them as you like, online as well. To advertise with them you need a licence for £80.',
      'can i put them on instagram',
      'we would like to use one on our flyers',
      'am i allowed to print them myself somewhere else',
    ],
    'What do you retouch?': [
      'Spots, stray hairs and creases in clothes are always included. Swapping a face or removing a person is £15 a picture.',
      'ive got a massive spot on my chin',
      'one of the kids has his eyes closed in the group one',
      'can you take my ex out of a picture',
    ],
    'Can you restore old photos?': [
      'Torn or faded pictures from £25. We also scan slides and negatives, 60p each.',
      'found a ripped photo of my gran',
      'can you digitise slides',
      'got a shoebox full of negatives',
    ],
    'Do you sell gift vouchers?': [
      'From £50, by email or on a card in the post. They are valid for two years.',
      'looking for a present for my mum',
      'does my voucher run out',
      'gift card',
    ],
    'How long do you keep my pictures?': [
      'For three years. If you have lost them, we send you a new link for £10.',
      'my laptop died and all the photos are gone',
      'do you still have the ones from last year',
      'download link doesnt work anymore',
    ],
    'Where is the studio?': [
      '12 Mill Lane, first floor, with a lift. You can park in the yard behind the house.',
      'address?',
      'where can i park',
      'my mum is in a wheelchair, can she get up to you',
    ],
  },
  unknown: [
    'can i hire the studio for my own shoot',
    'do you repair cameras',
    'do you run photography courses',
    'is there someone who does makeup',
    'do you take on interns',
    'which phone takes the best pictures',
    'what time do you close',
    'how long do you boil an egg',
  ],
}
