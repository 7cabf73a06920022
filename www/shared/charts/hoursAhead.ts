import { format } from '@/www/common/util/date'

/** How many places of a trend are hours of today that still lie ahead, named as "03-01 16:00": nothing can have happened in them. */
export function hoursAhead(places: readonly string[]): number {
  const now = format(null, 'MM-DD hh:00')
  const [day = ''] = now.split(' ')
  return places.filter((place) => place.startsWith(`${day} `) && place > now).length
}
