/** What strangers may send instead of a message. Wherever one of these is drawn, it is a text like any other. */
export const hostileTexts: string[] = [
  '<script>document.title = "taken"</script>',
  '<img src=x onerror="document.title = \'taken\'">',
  '<svg onload=document.title="taken"><a href="javascript:document.title=\'taken\'">x</a></svg>',
  '"><iframe srcdoc="<script>parent.document.title = \'taken\'</script>"></iframe>',
  '</textarea></template><form action="javascript:alert(1)"><button>x</button></form>',
  'javascript:document.title="taken"',
  'http://x.cn/"onmouseover="document.title=\'taken\'"',
  '<style>* { display: none }</style>',
  '&lt;b&gt; is not &amp;lt;b&amp;gt;',
  '{{ constructor.constructor("document.title = \'taken\'")() }}',
  '$& {0} %s ${document.title}',
  '\u202Egnp.exe\u202C',
  'ส็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็็',
  'x'.repeat(2_000),
]

/** Names of files that would be something else, or stand somewhere else, if they were taken at their word. */
export const hostileNames: string[] = [
  '../../../../etc/passwd.txt',
  '..\\..\\autorun.txt',
  '<img src=x onerror=document.title="taken">.txt',
  'a"; filename="b.exe".txt',
  'C:\\x.txt',
  `${'n'.repeat(300)}.txt`,
]

/** Frames that no page sends; the service cuts off who does, and goes on for all others. */
export const brokenFrames: (string | Uint8Array)[] = [
  '',
  'null',
  '[]',
  '{',
  '{"kind":"constructor"}',
  '{"kind":"send"}',
  '{"kind":"visit","lng":{},"page":[]}',
  '{"kind":"send","clientmsgid":"v1234567","body":{"form":"txt","text":""}}',
  '{"kind":"send","clientmsgid":"v1234567","body":{"form":"img","file":"../service.db"}}',
  '{"kind":"send","clientmsgid":"1","body":{"form":"txt","text":"a number of the service"}}',
  `{"kind":"typing","text":"${'x'.repeat(3_000)}"}`,
  '{"kind":"read","id":1e400}',
  '['.repeat(20_000),
  'x'.repeat(100_000),
  new Uint8Array([0xff, 0xfe, 0x00]),
]
