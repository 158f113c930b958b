// biome-ignore-all lint/correctness/noUnusedVariables: the host and the mini-program call them by name
// Provides the functions and objects that a mini-program expects. This file runs in the context of the mini-program,
// before the scripts of its package. Then the host calls `installShims`. Messages to the host go through `postMessage`,
// with the type of their receiver. Everything is on the global object, because compiled scripts look for it there.
const self = globalThis

/** Receives the messages of the host. The mini-program sets `engineScope.postMessage` to get them. */
function onMessage(message, type) {
  if (type === '$engine') engineScope.postMessage(message)
}

function installShims({ initParams, window, contextName, storedValues }) {
  const post = (type, message) => postMessage(JSON.stringify(message), type)
  /** Returns any value as text. Never throws, because printing must not stop the script. */
  const textOf = (value) => {
    if (typeof value !== 'object') return String(value)
    try {
      if (!(value instanceof Error)) return JSON.stringify(value)
      // Only some browsers begin the stack with the message.
      return value.stack.includes(value.message) ? value.stack : `${value}\n${value.stack}`
    } catch {
      return Object.prototype.toString.call(value)
    }
  }
  const print = (level) => [level, (...args) => post('$console', { level, args: args.map(textOf) })]
  const { width, height, padding } = window.window

  Object.assign(globalThis, {
    engineScope: { onMessage: (text) => postMessage(text, '$engine') },
    initParams,
    console: Object.fromEntries(Object.keys(console).map(print)),
    document: {
      currentScript: '',
      body: {
        clientWidth: width,
        clientHeight: height,
        windowPaddingTop: padding.top,
        windowPaddingBottom: padding.bottom,
      },
    },
    disableVLProxy: true,
    devicePixelRatio: window.devicePixelRatio,
    storageValues: storedValues,
    wxRequestHandlers: {},
    dartDeferredLoaderPromiser: {},
    VLJSWindow: globalThis,
    VLJS: { instance: vljs },
  })

  let requests = 0
  globalThis.wx = {
    /** The host sends the bytes of a reply as base64 text already. */
    arrayBufferToBase64: (value) => (typeof value === 'string' ? value : undefined),

    request(options) {
      const seqId = `${contextName}_${requests++}`
      wxRequestHandlers[seqId] = options
      post('$wx.request', { ...options, func: 'request', seqId })
      return { seqId, abort: () => post('$wx.request', { func: 'abort', seqId }) }
    },

    getStorageSync: (key) => storageValues[key],
    setStorageSync(key, value) {
      storageValues[key] = value
      post('$wx.storage', { func: 'setStorageSync', key, value })
    },
    removeStorageSync(key) {
      delete storageValues[key]
      post('$wx.storage', { func: 'removeStorageSync', key })
    },
    getStorageInfoSync: () => ({ keys: Object.keys(storageValues) }),
  }
}

// ---- answers to requests ----

function onWxRequestCallback(seqId, reply) {
  takeWxRequest(seqId)?.success?.(reply)
}

function onWxRequestFail(seqId, failure) {
  takeWxRequest(seqId)?.fail?.(failure)
}

function onWxRequestAbort(seqId) {
  takeWxRequest(seqId)
}

function takeWxRequest(seqId) {
  const options = wxRequestHandlers[seqId]
  delete wxRequestHandlers[seqId]
  return options
}

// ---- scripts of the package that are loaded later ----

function dartDeferredLibraryLoader(fileName, resolver, rejector) {
  dartDeferredLoaderPromiser[fileName] = { resolver, rejector }
  postMessage(fileName, '$engine.dartDeferredLibraryLoader')
}

function settleDeferredPart(fileName, outcome) {
  dartDeferredLoaderPromiser[fileName][outcome](null)
}

// ---- calls of the host on objects of the script ----

const vljs = {
  objectRefs: {},

  handleMessage({ event, params }, callback, funcCallback) {
    const { objectHandler, callChain = [], method, args = [], key, value } = params
    let target = this.objectRefs[objectHandler] ?? VLJSWindow
    for (const step of callChain) target = target?.[step]
    const answer = (value) => callback(JSON.stringify({ value }))
    const exists = target !== undefined && target !== null
    if (event === 'callMethod' && /object|function/.test(typeof target) && exists) {
      try {
        answer(this.wrap(target[method](...args.map((arg) => this.unwrap(arg, funcCallback)))))
      } catch (error) {
        // biome-ignore lint/suspicious/noConsole: the one above, which hands it to the host
        console.error(String(error))
      }
    } else if (event === 'getValue') answer(this.wrap(target?.[key]))
    else if (event === 'setValue') {
      target[key] = value
      answer(undefined)
    } else if (event === 'hasProperty') answer(exists && Object.hasOwn(target, key))
    else if (event === 'deleteProperty') {
      if (exists) delete target[key]
      answer(1)
    }
  },

  unwrap(value, funcCallback) {
    if (Array.isArray(value)) return value.map((item) => this.unwrap(item, funcCallback))
    if (typeof value === 'object' && value !== null) {
      const entries = Object.entries(value).map(([key, item]) => [key, this.unwrap(item, funcCallback)])
      return Object.fromEntries(entries)
    }
    if (typeof value !== 'string') return value
    if (value.startsWith('obj:')) return this.objectRefs[value.slice(4)]
    if (!value.startsWith('func:')) return value
    return (...given) =>
      funcCallback(JSON.stringify({ funcId: value, arguments: given.map((item) => this.wrap(item)) }))
  },

  /** Values that JSON can't express stay here. The host gets a name for them. */
  wrap(value) {
    if (/string|number|boolean/.test(typeof value)) return value
    if (typeof value === 'bigint') return String(value)
    const objectHandler = String(Math.random())
    this.objectRefs[objectHandler] = value
    return { objectHandler }
  },
}

/** Handles a call of the host, and answers with its `seqId`. A failed call has no `answer`. */
function callVLJS(seqId, message) {
  let answer
  try {
    vljs.handleMessage(
      message,
      (text) => {
        answer = text
      },
      (call) => postMessage(call, '$vljs.function'),
    )
  } finally {
    postMessage(JSON.stringify({ seqId, answer }), '$vljs')
  }
}
