interface Embedded {
  appid: string
  /** The service's address, as `WebURL` has it. */
  address: string
  /** The host that serves the loader. */
  host: string
  /** A widget language; without it the widget takes that of the visitor's device. */
  lng?: string
}

/** Nothing in a text ends the script around it. */
const quoted = (text: string) => JSON.stringify(text).replaceAll('<', '\\u003c')

/** What a company puts on its pages to have a widget there. The loader reads the values from `_QVTLINK`. */
export function embedCode({ appid, address, host, lng }: Embedded): string {
  const domain = address.replace(/https?:\/\//, '').replace(/\/$/, '')
  const given = Object.entries({ appid, domain, ...(lng && { lng }) })
  return `<script>
(function (w, d, n, q) {
  if (typeof w[q] !== 'function') w[q] = function (k, v) { w[q][k] = v };
  var s = d.createElement(n), f = d.getElementsByTagName(n)[0];
  s.async = true;
  s.charset = 'UTF-8';
  s.src = (d.location.protocol === 'https:' ? 'https://' : 'http://') + ${quoted(`${host}/Web/js/loader.js`)};
  f.parentNode.insertBefore(s, f);
})(window, document, 'script', '_QVTLINK');
${given.map(([key, value]) => `_QVTLINK(${quoted(key)}, ${quoted(value)});`).join('\n')}
</script>`
}
