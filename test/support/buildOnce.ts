/** The browser tests run what is built; it is built once, before the first of them. */
export default async function buildOnce(): Promise<void> {
  const { buildChanged } = (await import('../../scripts/parts/build.mjs' as string)) as {
    buildChanged: () => Promise<void>
  }
  await buildChanged()
}
