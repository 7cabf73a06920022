const EVENTS = ['--installed', '--updated', '--removed']

/**
 * Whether the Windows installer started the program to tell it of an installation, an update or a removal.
 * The program keeps nothing outside its data folder, so there is nothing more to do then.
 */
export function isInstallerEvent(args: string[], platform = process.platform): boolean {
  return platform === 'win32' && args.some((arg) => EVENTS.includes(arg))
}
