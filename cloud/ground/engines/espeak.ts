import { spawn, spawnSync } from 'node:child_process'
import type { Speaker } from '.'

const PROGRAM = 'espeak-ng'
const PATIENCE = 20_000

/** Languages by the voice that reads them, as the voice library sorts them. */
const languages = [
  { code: 'cmn', name: '普通话', nameEn: 'Mandarin', category: '中文' },
  { code: 'yue', name: '粤语', nameEn: 'Cantonese', category: '方言' },
  { code: 'en-us', name: '美式英语', nameEn: 'American English', category: '英文' },
  { code: 'en-gb', name: '英式英语', nameEn: 'British English', category: '英文' },
  { code: 'ja', name: '日语', nameEn: 'Japanese', category: '小语种' },
  { code: 'ko', name: '韩语', nameEn: 'Korean', category: '小语种' },
  { code: 'th', name: '泰语', nameEn: 'Thai', category: '小语种' },
  { code: 'vi', name: '越南语', nameEn: 'Vietnamese', category: '小语种' },
]

const timbres = [
  { variant: 'f3', name: '清亮女声', nameEn: 'Clear woman', gender: '女声', age: '青年', scene: '语音助手' },
  { variant: 'm3', name: '平稳男声', nameEn: 'Calm man', gender: '男声', age: '青年', scene: '电话客服' },
  { variant: 'f5', name: '温和女声', nameEn: 'Gentle woman', gender: '女声', age: '中年', scene: '陪伴聊天' },
  { variant: 'm7', name: '低沉男声', nameEn: 'Deep man', gender: '男声', age: '中年', scene: '有声书' },
]

const face = (gender: string) => {
  const [colour, sign] = gender === '女声' ? ['#C2557A', '♀'] : ['#3D6FB6', '♂']
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><rect width="48" height="48" fill="${colour}"/>
    <text x="24" y="33" font-size="26" fill="#fff" text-anchor="middle">${sign}</text></svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}

const voices = languages.flatMap((language) =>
  timbres.map(({ variant, name, nameEn, ...timbre }) => ({
    ...timbre,
    voice: `${language.code}+${variant}`,
    name: `${language.name} · ${name}`,
    nameEn: `${language.nameEn}, ${nameEn}`,
    profile: `${timbre.age} · ${timbre.scene}`,
    remoteImage: face(timbre.gender),
    remoteAudio: '',
    languageCategories: [language.category],
  })),
)

let isInstalled: boolean | undefined

/** The speech program of this machine, where it is installed. */
export function localSpeaker(): Speaker | undefined {
  isInstalled ??= spawnSync(PROGRAM, ['--version']).status === 0
  return isInstalled ? { voices, speak } : undefined
}

function speak(text: string, voice: string): Promise<Buffer> {
  return new Promise((resolve, reject) => {
    // The text goes in as input: as an argument it could pass for an option.
    const child = spawn(PROGRAM, ['-v', voice, '--stdin', '--stdout'], { timeout: PATIENCE })
    const chunks: Buffer[] = []
    child.stdout.on('data', (chunk: Buffer) => chunks.push(chunk))
    child.once('error', reject)
    child.once('close', (code) => {
      if (code === 0) resolve(withLengths(Buffer.concat(chunks)))
      else reject(new Error(`${PROGRAM} ended with ${code}`))
    })
    child.stdin.on('error', () => undefined)
    child.stdin.end(text)
  })
}

const HEADER = 44

/** The program writes before it knows how much: players need the true lengths. */
function withLengths(wav: Buffer): Buffer {
  wav.writeUInt32LE(wav.length - 8, 4)
  wav.writeUInt32LE(wav.length - HEADER, HEADER - 4)
  return wav
}

/** Seconds of sound, by the bytes for each second that the file names. */
export const wavSeconds = (wav: Buffer): number => (wav.length - HEADER) / wav.readUInt32LE(28)
