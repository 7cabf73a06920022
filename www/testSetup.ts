/** The test page's nodes name themselves, but not to who asks through `Node.prototype`, as the markup cleaner does. */
const inherited = Object.getOwnPropertyDescriptor(Node.prototype, 'nodeName')!

Object.defineProperty(Node.prototype, 'nodeName', {
  configurable: true,
  get(this: Node) {
    let prototype = Object.getPrototypeOf(this)
    while (!Object.hasOwn(prototype, 'nodeName')) prototype = Object.getPrototypeOf(prototype)
    const own =
      prototype === Node.prototype ? inherited : Object.getOwnPropertyDescriptor(prototype, 'nodeName')!
    return own.get!.call(this)
  },
})
